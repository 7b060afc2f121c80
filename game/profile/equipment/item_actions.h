#pragma once

#include "game/items/equip_usable_item_event_args.h"

namespace Game {

// What the player can do with an item of the backpack.
GAME_ENUM(ItemSlotAction, equip, unequip, repair, drop, destroy)

// What an action is called when it is done to this kind of item.
EquipableOperation GetCraftingType(const UsableItemInstance& item);
EquipableOperation GetRepairType(const UsableItemInstance* item);
EquipableOperation GetDropType(const UsableItemInstance& item);
EquipableOperation GetDestroyType(const UsableItemInstance& item);

}  // namespace Game
