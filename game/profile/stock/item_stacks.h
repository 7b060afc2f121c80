// Stacks that lie nowhere yet, for what is granted or charged by its record.
#pragma once

#include <string>

#include "game/core/owned_things.h"

namespace Game {

class LootList;
class ResourceList;
class UsableItemData;

// So many units: one stack, or one item for each unit of what doesn't stack. None below one unit, and none of a record
// that the factory refuses.
Items CreateItems(UsableItemData* item, int quantity);
Items CreateItems(const ResourceList& resources);
Items CreateItems(const LootList& loot);

// One object that stands for so many units, whether they stack or not. It says what is to be taken away, and must not
// be stored.
Item CreateDemand(UsableItemData* item, int quantity);

// A new item as its record has it. The identifier is that of the same item in the backend's inventory.
Item CreateItem(UsableItemData* item, const std::string& itemInstanceID = {});

}  // namespace Game
