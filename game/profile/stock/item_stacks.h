// Stacks that lie nowhere yet, for what is granted or charged by its record.
#pragma once

#include <memory>
#include <string>
#include <vector>

namespace Game {

class LootList;
class ResourceList;
class UsableItemData;
class UsableItemInstance;

// So many units: one stack, or one item for each unit of what doesn't stack. None below one unit, and none of a record
// that the factory refuses.
std::vector<std::shared_ptr<UsableItemInstance>> CreateItems(UsableItemData* item, int quantity);
std::vector<std::shared_ptr<UsableItemInstance>> CreateItems(const ResourceList& resources);
std::vector<std::shared_ptr<UsableItemInstance>> CreateItems(const LootList& loot);

// One object that stands for so many units, whether they stack or not. It says what is to be taken away, and must not
// be stored.
std::shared_ptr<UsableItemInstance> CreateDemand(UsableItemData* item, int quantity);

// A new item as its record has it. The identifier is that of the same item in the backend's inventory.
std::shared_ptr<UsableItemInstance> CreateItem(UsableItemData* item, const std::string& itemInstanceID = {});

}  // namespace Game
