#pragma once

#include <span>

#include "engine/online/backend/records.h"
#include "game/data/values/loot_list.h"
#include "game/profile/profile_part.h"
#include "game/profile/quest_book/delivered_rewards.h"
#include "game/profile/store/store_time_limit.h"

namespace Game {

class IInventoryItem;
class PlayerInbox;
class PlayerStock;
class StoreData;

// Its dates are the server's.
struct SavedShop {
  ProfilePart::ByID<ProfilePart::List<StoreData>> Stores;  // what each store offers
  ProfilePart::List<StoreData> Store;                      // stays empty
  Engine::DateTime LastTimeWatchedAd;
  ProfilePart::ByID<Engine::DateTime> LastTimeGotFreePack;  // by bundle, like all that follows
  ProfilePart::ByID<Engine::DateTime> LastTimeSawOffer;
  ProfilePart::ByID<int> LimitedPurchaseCount;
  ProfilePart::ByID<StoreTimeLimit> TimeLimitedPurchases;
  // Of an item in the backend's inventory that has been given to the player, wholly or in part.
  ProfilePart::ByID<int> UntakenUses;
};

// The shop's offers, and what arrives in the player's inventory on the backend.
class PlayerShop : public ProfilePart, public SavedShop {
 public:
  PlayerShop(ProfileChanges& changes, PlayerStock& stock, PlayerInbox& inbox);

  const List<StoreData>* GetStore(const std::string& storeID) const;  // for an unknown one none, and an error is logged
  void LoadStore(const std::string& storeID, std::span<const Engine::Backend::CatalogItem> storeItems,
                 const ByID<Engine::Backend::CatalogItem>& catalog,
                 std::span<const Engine::Backend::StoreItem> entries);
  static List<IInventoryItem> CreateStoreItems(const ByID<int>& items);
  DeliveredRewards HandleStoreBundlePopUp(const LootList& itemDatas);  // all but gacha boxes

  using BackendItems = std::vector<Engine::Backend::ItemInstance>;
  // When and how often an offer was taken says whether it can be had again. Other items are passed over.
  void BookPurchasesAmong(const BackendItems& granted);

  // Bundles are granted, gifts and containers become messages. Answers what the backend need no longer keep.
  BackendItems LoadItems(const BackendItems& items);
  void HandleStoreBundles(const BackendItems& items);
  void HandleServerSingleItems(const Engine::Backend::ItemInstance& item);
  void HandleStoreContainer(const std::string& instanceId, const std::string& itemId, const Engine::Backend::Texts&);
  void HandleServerBundleItems(const BackendItems& bundle);
  static Items CreateItemList(const BackendItems& bundle);

 private:
  void BookPurchase(const StoreData& offer);

  PlayerStock& stock_;
  PlayerInbox& inbox_;
};

}  // namespace Game
