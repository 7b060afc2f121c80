/*
 * Loads the store of rewards, buys rewards from it for the player and translates their contents
 * into items of the game. GetRewardsStore needs a loaded catalogue, since it keeps only what it
 * finds there, and GrantReward needs the answer to GetRewardsStore. A successful grant goes
 * through NetStore and then has the inventory fetched again.
 */
#include "game/network/store/net_rewards.h"

#include <algorithm>

#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/item_data.h"
#include "game/network/store/item_classes.h"
#include "game/network/store/net_catalog.h"
#include "game/network/store/net_inventory.h"
#include "game/network/store/net_store.h"
#include "game/profile/stock/item_stacks.h"

namespace Game {

void NetRewards::GetRewardsStore() {
  connection_.Send(Backend::GetStoreItems{Ware::rewards}, [this](const std::vector<Backend::StoreItem>& items) {
    // Cleared only when the answer is here, so the old rewards can be found until then.
    rewardStoreItems_.clear();
    rewardCatalog_.clear();
    for (const Backend::StoreItem& item : items) {
      const Backend::CatalogItem* entry = catalog_.CatalogItems().Find(item.ItemId);
      if (!entry) continue;
      // Both lists grow together, as FindReward uses the position in one as the index into the
      // other.
      rewardStoreItems_.push_back(item);
      rewardCatalog_.push_back(*entry);
    }
    OnRewardsStoreLoaded.Raise();
  });
}

std::optional<NetRewards::Reward> NetRewards::FindReward(const std::string& rewardID) const {
  const auto entry = std::ranges::find(rewardCatalog_, rewardID, &Backend::CatalogItem::ItemId);
  if (entry == rewardCatalog_.end()) return std::nullopt;
  return Reward{*entry, rewardStoreItems_[static_cast<size_t>(entry - rewardCatalog_.begin())]};
}

Engine::Task<bool> NetRewards::GrantReward(std::string rewardID, std::string transactorId, Engine::Json customData) {
  // A reward that isn't in the loaded store is turned down without asking the backend.
  if (!FindReward(rewardID)) co_return false;
  const bool isGranted = co_await store_.Buy({{Ware::rewards, rewardID}, transactorId, customData});
  if (isGranted) inventory_.ForceInventoryRefresh();  // its price, and the currencies in it
  co_return isGranted;
}

// The catalogue's identifier may differ from the game's, so GameItemID derives that from the item
// class. Gives null for what the catalogue lacks.
UsableItemData* NetRewards::GetItemDataByID(const std::string& itemId) const {
  const Backend::CatalogItem* entry = catalog_.CatalogItems().Find(itemId);
  return entry ? MetaData().GetItemByID(GameItemID(itemId, entry->ItemClass)) : nullptr;
}

Items NetRewards::GetRewards(const Backend::CatalogItem& rewardCatalogItem) const {
  if (!rewardCatalogItem.Bundle) return {};
  Engine::OrderedMap<std::string, int> rewards;
  for (const std::string& itemId : rewardCatalogItem.Bundle->ItemIds) ++rewards[itemId];
  return GetRewards(rewards);
}

Items NetRewards::GetRewards(const Engine::OrderedMap<std::string, int>& rewards) const {
  Engine::OrderedMap<UsableItemData*, int> counts;
  for (const auto& [itemId, quantity] : rewards) {
    // Counted by item data, since two identifiers may lead to the same one: 2 of one and 3 of the
    // other make 5.
    if (UsableItemData* data = GetItemDataByID(itemId)) counts[data] += quantity;
  }
  Items items;
  for (const auto& [data, count] : counts) {
    items.push_back(data->IsStackable() ? CreateDemand(data, count) : CreateItem(data));
  }
  std::erase(items, nullptr);
  return items;
}

// Looks the identifiers up in the game's data as they are, without GameItemID, and skips those
// that either the data or the catalogue lacks. Repeated identifiers are added one at a time.
LootList NetRewards::ConvertBundleToIIventoryItem(const std::vector<std::string>& bundleContents) const {
  LootList counts;
  for (const std::string& itemId : bundleContents) {
    UsableItemData* data = MetaData().GetItemByID(itemId);
    if (data && catalog_.CatalogItems().Contains(itemId)) counts.AddItem(data, 1);
  }
  return counts;
}

}  // namespace Game
