/*
 * Compares the chest's real content with a running count whenever the chest or the backpack gains
 * something. The difference tells how many units moved between the two, and the deposits tell
 * which of them were the player's own.
 */
#include "game/levels/loot/chest_trade.h"

#include <algorithm>

#include "game/characters/character/character_component.h"
#include "game/core/events/entity_event_dispatcher.h"
#include "game/data/records/items/resource_data.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"

namespace Game {

template <auto OnGain>
void ChestTrade::Follow(InventoryBase& inventory) {
  // A new stack counts with its whole quantity, a grown one only with the units that joined it.
  inventory.onItemInsert.Subscribe(*this, [this](Item item, auto) { (this->*OnGain)(item->ID(), item->Quantity()); });
  inventory.onItemAddQuantity.Subscribe(*this, [this](Item item, int units) { (this->*OnGain)(item->ID(), units); });
}

ChestTrade::ChestTrade(std::shared_ptr<Inventory> chest, CharacterComponent& opener, Amounts& deposits)
    : chest_(std::move(chest)), opener_(opener), deposits_(deposits) {
  for (const Item& item : chest_->GetAllItems()) counted_[item->ID()] += item->Quantity();
  Follow<&ChestTrade::OnChestGained>(*chest_);
  for (const auto& pocket : Profile().Inventories.Backpack) Follow<&ChestTrade::OnBackpackGained>(*pocket);
  Profile().Resources.Currencies.onResourcesAdded.Subscribe(
      *this, [this](ResourceData* currency, int amount, int) { OnBackpackGained(currency->ID(), amount); });
}

void ChestTrade::OnChestGained(const std::string& itemID, int quantity) {
  // The count lags behind the chest by what was just put in; the clamp keeps it between none and
  // the units reported.
  const int putIn = std::clamp(chest_->GetQuantityByItemID(itemID) - counted_[itemID], 0, quantity);
  counted_[itemID] += putIn;
  deposits_[itemID] += putIn;
}

void ChestTrade::OnBackpackGained(const std::string& itemID, int quantity) {
  // Gains from elsewhere leave the chest unchanged and give 0. With 5 counted, 2 of them
  // deposited, and 2 left in the chest after 3 were taken, taken is 3 and takenBack 2, so 1 is
  // reported as loot.
  const int taken = std::clamp(counted_[itemID] - chest_->GetQuantityByItemID(itemID), 0, quantity);
  const int takenBack = std::min(taken, deposits_[itemID]);
  counted_[itemID] -= taken;
  deposits_[itemID] -= takenBack;
  if (taken > takenBack) Event::EntityEventDispatcher::RaiseLootItem(opener_.Get(), itemID, taken - takenBack);
}

}  // namespace Game
