/*
 * Finds the inventory that can take an item, by the item's category, and plays the sound of
 * collecting. The backpack is preferred to the stash, and callers must be ready for null when
 * neither will do.
 */
#include "game/profile/buildings/collecting.h"

#include "game/core/global_components_accessor.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"

namespace Game {

std::shared_ptr<CategoryInventory> BackpackWithRoomFor(const UsableItemInstance& item) {
  const auto backpack = Profile().Inventories.GetBackpackByCategory(item.Category());
  // IsFull is asked about this very item, not about slots in general.
  return backpack && !backpack->IsFull(item) ? backpack : nullptr;
}

std::shared_ptr<CategoryInventory> StashWithRoomFor(const UsableItemInstance& item) {
  const auto stash = Profile().Inventories.GetStashByCategory(item.Category());
  return stash && Profile().Inventories.IsStashAvailble() && !stash->IsFull(item) ? stash : nullptr;
}

std::shared_ptr<CategoryInventory> BackpackOrStashWithRoomFor(const UsableItemInstance& item) {
  const auto backpack = BackpackWithRoomFor(item);
  return backpack ? backpack : StashWithRoomFor(item);
}

std::shared_ptr<CategoryInventory> BackpackOrStashWithFreeSlotFor(const UsableItemInstance& item) {
  for (const auto& inventory : {Profile().Inventories.GetBackpackByCategory(item.Category()),
                                Profile().Inventories.GetStashByCategory(item.Category())}) {
    // Here just the slots count: an inventory with all slots taken is refused, even if the item
    // could join a stack in it.
    if (inventory && inventory->CurrentCapacity() < inventory->DefaultMaximumCapacity()) return inventory;
  }
  return nullptr;
}

void PlayCollectSound() {
  if (auto* sounds = GlobalComponentsAccessor::GetGlobalComponent<IInterfaceSounds>()) {
    sounds->PlayInterfaceSound("CollectWeapon");
  }
}

}  // namespace Game
