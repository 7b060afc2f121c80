// What becomes of the player's things when he falls.
#include "engine/base/find.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/stock/player_inventories.h"

namespace Game {

static bool BelongsToQuest(const IInventoryItem& item) {
  return item.Category() && (item.Category()->ID() == "ResourceQuest" || item.Category()->ID() == "QuestItem");
}

static bool IsTool(const IInventoryItem& item) {
  return IsCategory(CategoryRoles().Tool(), item.Category());
}

PlayerInventories::TakenStacks PlayerInventories::TakeByFall() {
  List<CategoryInventory> carried = Backpack;
  carried.insert(carried.end(), {EquippedWeapons, EquippedGears});
  TakenStacks taken;
  for (const InventoryPointer& inventory : carried) {
    if (!inventory) continue;
    for (const Item& item : inventory->GetAllItems()) {
      if (!item->IsMovable() || BelongsToQuest(*item) || !inventory->HasItem(item.get())) continue;
      taken.push_back({inventory, item->Index(), item->IsEquipped(), IsTool(*item), item->Clone(-1)});
      if (IsTool(*item)) OnGainOrLoss.Raise(item->ID(), -item->Quantity());
      inventory->TryRemoveItem(*item, -1);
    }
  }
  return taken;
}

PlayerInventories::Items PlayerInventories::AmongThese(const TakenStacks& taken, bool tools) {
  Items items;
  for (const TakenStack& stack : taken) {
    if (stack.IsTool == tools) items.push_back(stack.Copy);
  }
  return items;
}

// What an earlier fall has left is marked as dropped.
void PlayerInventories::LoseByFall(const Items& items) {
  if (items.empty()) return;
  for (const Item& earlier : lostInventory->GetAllItems()) {
    if (std::exchange(earlier->LastItemOperationExecuted, ItemOperation::Drop) != ItemOperation::Drop) continue;
    OnGainOrLoss.Raise(earlier->ID(), -earlier->Quantity());
    lostInventory->TryRemoveItem(*earlier, -1);
  }
  lostInventory->TryAddRange(items);
  for (const Item& stack : lostInventory->GetAllItems()) {
    const bool hasGrown = stack->IsStackable() && Engine::FirstOrNone(items, stack->ID(), &UsableItemInstance::ID);
    if (hasGrown) stack->LastItemOperationExecuted = ItemOperation::None;
  }
}

void PlayerInventories::ForgiveFall() {
  for (const Item& item : lostInventory->GetAllItems()) item->LastItemOperationExecuted = ItemOperation::None;
}

}  // namespace Game
