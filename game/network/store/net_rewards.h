#pragma once

#include "engine/base/scope_exit.h"
#include "game/core/owned_things.h"
#include "game/data/values/loot_list.h"
#include "game/network/client/net_area.h"

namespace Game {

class NetCatalog;
class NetInventory;
class NetStore;
class UsableItemData;

// The store "rewards", whose bundles pay out the milestones of leaderboards and seasons.
class NetRewards : public NetArea {
 public:
  NetRewards(NetConnection& connection, NetCatalog& catalog, NetInventory& inventory, NetStore& store)
      : NetArea(connection), catalog_(catalog), inventory_(inventory), store_(store) {}

  static constexpr const char* TRANSACTOR_ID_LEADERBOARD = "leaderboardReward";
  static constexpr const char* TRANSACTOR_ID_SEASON = "seasonClaim";

  Engine::Event<> OnRewardsStoreLoaded;
  void GetRewardsStore();
  // Two lists in the same order
  const std::vector<Backend::StoreItem>& RewardStoreItems() const { return rewardStoreItems_; }
  const std::vector<Backend::CatalogItem>& RewardCatalog() const { return rewardCatalog_; }
  struct Reward {
    const Backend::CatalogItem& Bundle;
    const Backend::StoreItem& Offer;
  };
  std::optional<Reward> FindReward(const std::string& rewardID) const;  // good until the store is loaded again

  // A claim takes several requests, and goes on when the screen that has begun it is long closed.
  auto BeginClaim() {
    ++claimsUnderWay_;
    return Engine::ScopeExit([this] { --claimsUnderWay_; });
  }
  bool IsClaiming() const { return claimsUnderWay_ > 0; }

  // Buys the bundle, with the events of any purchase, and loads the purse anew. False at once, and without them, when
  // the store lacks it.
  Engine::Task<bool> GrantReward(std::string rewardID, std::string transactorId, Engine::Json customData = {});

  // Things of the catalogue as things of the game; what isn't both is left out. What doesn't stack comes once.
  UsableItemData* GetItemDataByID(const std::string& itemId) const;
  Items GetRewards(const Backend::CatalogItem& rewardCatalogItem) const;
  Items GetRewards(const Engine::OrderedMap<std::string, int>& rewards) const;
  LootList ConvertBundleToIIventoryItem(const std::vector<std::string>& bundleContents) const;

 private:
  NetCatalog& catalog_;
  NetInventory& inventory_;
  NetStore& store_;
  std::vector<Backend::StoreItem> rewardStoreItems_;
  std::vector<Backend::CatalogItem> rewardCatalog_;
  int claimsUnderWay_ = 0;
};

}  // namespace Game
