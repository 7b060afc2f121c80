/*
 * Answers questions about the stacks in an inventory by type, rarity and id, and uses items up by
 * id. The lists are made by handing a small test to Where, while counting walks the slots
 * directly. Both forms of HasEnoughItemOfType rest on that count.
 */
#include "game/items/inventories/inventory.h"

#include <algorithm>

#include "engine/reflect/description.h"
#include "game/items/usable_item_instance.h"

namespace Game {

static const Engine::Described<Inventory> inventoryClass("Game.Inventory");

void Inventory::Describe(Engine::ClassDescription<Inventory>& about) {
  about.Base<InventoryBase>();
  about.Field<&Inventory::AutoResize>("AutoResize").Saved();
  about.Field<&Inventory::Type>("Type").Saved();
}

// The type is captured by value, since the returned test outlives this call.
static auto IsOfType(EItemType type) {
  return [type](const UsableItemInstance& item) { return item.ItemType() == type; };
}
static auto IsEquipped(EItemType type) {
  return [type](const UsableItemInstance& item) { return item.ItemType() == type && item.IsEquipped(); };
}

Items Inventory::GetAllWeapons() const {
  return Where(IsOfType(EItemType::Weapon));
}
Items Inventory::GetAllGears() const {
  return Where(IsOfType(EItemType::Gear));
}
Items Inventory::GetAllTools() const {
  return Where(IsOfType(EItemType::Tool));
}
Items Inventory::GetAllConsumables() const {
  return Where(IsOfType(EItemType::Consumable));
}
Items Inventory::GetEquippedWeapons() const {
  return Where(IsEquipped(EItemType::Weapon));
}
Items Inventory::GetEquippedGears() const {
  return Where(IsEquipped(EItemType::Gear));
}
Items Inventory::GetEquippedTools() const {
  return Where(IsEquipped(EItemType::Tool));
}
Items Inventory::GetEquippedConsumables() const {
  return Where(IsEquipped(EItemType::Consumable));
}

Items Inventory::GetItemsByRarity(Rarity rarity) const {
  return Where([=](const UsableItemInstance& item) { return item.Rarity() == rarity; });
}

Rarity Inventory::GetBestRarity() const {
  // This is also the answer for an empty inventory.
  Rarity best = Rarity::None;
  for (const Item& item : GetAllItems()) best = std::max(best, item->Rarity());
  return best;
}

// Every check of a cost comes here, so it makes no list of the stacks.
int Inventory::GetQuantityByItemID(std::string_view itemID) const {
  int units = 0;
  for (const Item& stack : slots_) {
    // Empty slots hold null and are skipped. The sum stops at the largest int, because wrapping
    // round to a negative number would make a huge stock look too small for any cost.
    if (stack && stack->ID() == itemID) units = Engine::SaturatingAdd(units, stack->Quantity());
  }
  return units;
}

bool Inventory::HasEnoughItemOfType(const IInventoryItem& item, int quantity) const {
  return HasEnoughItemOfType(item.ID(), quantity);
}
bool Inventory::HasEnoughItemOfType(std::string_view itemID, int quantity) const {
  // A quantity of zero is met even when there is no such item.
  return GetQuantityByItemID(itemID) >= quantity;
}

// Takes what there is, so a caller that needs the full amount must ask HasEnoughItemOfType first.
bool Inventory::TryRemoveType(const IInventoryItem& item, int quantity) {
  const InventoryChange change;
  Items stacks = GetStacks(item.ID());
  // Stacks of 5, 2 and 9 become 2, 5 and 9, so using up 6 empties the 2, takes 4 from the 5 and
  // leaves the 9 whole. The stable sort keeps equal stacks in the order in which they were found.
  std::ranges::stable_sort(stacks, {}, &UsableItemInstance::Quantity);
  TakeFrom(stacks, quantity);
  return !stacks.empty();
}

}  // namespace Game
