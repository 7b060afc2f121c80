// The offers of the shop, made from the backend's catalogue.
#include "game/profile/store/player_shop.h"

#include <algorithm>

#include "engine/base/find.h"
#include "engine/base/log.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/shops/gacha_data.h"
#include "game/data/records/shops/store_data.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/items/usable_item_instance.h"
#include "game/network/store/item_classes.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_stock.h"

namespace Game {

using Engine::Backend::CatalogItem;
using Engine::Backend::StoreItem;

PlayerShop::PlayerShop(ProfileChanges& changes, PlayerStock& stock, PlayerInbox& inbox)
    : ProfilePart(changes), stock_(stock), inbox_(inbox) {}

const PlayerShop::List<StoreData>* PlayerShop::GetStore(const std::string& storeID) const {
  // A null answer means that LoadStore has stored nothing under this ID. A store that was loaded
  // without any offer is found and gives an empty list, so callers must tell the two apart. The
  // pointer leads to the list kept in Stores, not to a copy, and shouldn't be held across another
  // LoadStore.
  const List<StoreData>* offers = Stores.Find(storeID);
  if (!offers) Engine::Log::Error("Store ID:[{0}] not found !", storeID);
  return offers;
}

PlayerShop::List<IInventoryItem> PlayerShop::CreateStoreItems(const ByID<int>& items) {
  List<IInventoryItem> stacks;
  for (const auto& [id, quantity] : items) {
    UsableItemData* data = MetaData().GetItemByID(id);  // the battle pass, for one, is no item of the game
    // One entry can add several instances, as CreateItems returns a range, so the result may be
    // longer than the map.
    if (data) std::ranges::copy(CreateItems(data, quantity), std::back_inserter(stacks));
  }
  return stacks;
}

// Adds up what a bundle holds under the game's own IDs. An item listed three times counts 3, and
// two catalogue items that map to the same game ID share one count. What the catalogue doesn't
// know is left out.
static ProfilePart::ByID<int> CountContents(const Engine::Backend::Contents& bundle,
                                            const ProfilePart::ByID<CatalogItem>& catalog) {
  ProfilePart::ByID<int> counts;
  // A new ID starts from 0, and the saturating sum stays at the limit of int where a plain one
  // would overflow.
  const auto count = [&](const std::string& id, int amount) { counts[id] = Engine::SaturatingAdd(counts[id], amount); };
  for (const std::string& id : bundle.ItemIds) {
    if (const CatalogItem* item = catalog.Find(id)) count(GameItemID(item->ItemId, item->ItemClass), 1);
  }
  for (const auto& [code, amount] : bundle.Currencies) {
    // Only these two codes stand for a resource; an amount in another currency is dropped without
    // a word.
    const ResourceData* currency = code == "HC"   ? MetaData().Resources.HardCurrency
                                   : code == "SC" ? MetaData().Resources.FoodCurrency
                                                  : nullptr;
    if (currency) count(currency->ID(), amount);
  }
  return counts;
}

static std::shared_ptr<StoreData> MakeOffer(const CatalogItem& item, const ProfilePart::ByID<CatalogItem>& catalog,
                                            std::span<const StoreItem> entries) {
  auto offer = std::make_shared<StoreData>();
  offer->SetBundleID(item.ItemId);
  offer->SetName(item.DisplayName);
  offer->SetDescription(item.Description);
  offer->SetImage(ResourcePath{item.ImageUrl});
  StoreData::Prices prices;
  // The price is narrowed to 32 unsigned bits here.
  for (const auto& [code, price] : item.Prices) prices.Set(code, static_cast<uint32_t>(price));
  offer->SetCurrencyPrices(std::move(prices));
  if (item.Bundle) {
    offer->SetGuaranteeItems(PlayerShop::CreateStoreItems(CountContents(*item.Bundle, catalog)));
  }
  // What the store itself says about an item goes before what the catalogue says. An entry with
  // empty custom data counts as silent, so the catalogue's is used then too.
  const auto entry = std::ranges::find(entries, item.ItemId, &StoreItem::ItemId);
  offer->SetCustomData(entry != entries.end() && !entry->CustomData.empty() ? entry->CustomData : item.CustomData);
  return offer;
}

// A limit that has begun keeps its start, whatever becomes of its length.
static void UpdateTimeLimit(ProfilePart::ByID<StoreTimeLimit>& limits, const std::string& id, std::string_view limit) {
  // Without a limit the old entry goes as well, so a limit that is set again later begins afresh.
  if (limit.empty()) {
    limits.Remove(id);
  } else if (StoreTimeLimit* running = limits.Find(id)) {
    // Only the length changes. A limit begun at 12:00 with "1h" and now given as "3h" ends at
    // 15:00, however late the change is seen.
    running->TimeLimitSeconds = StoreTimeLimit::LimitToSeconds(limit);
  } else {
    limits.Set(id, StoreTimeLimit(limit));
  }
}

void PlayerShop::LoadStore(const std::string& storeID, std::span<const CatalogItem> storeItems,
                           const ByID<CatalogItem>& catalog, std::span<const StoreItem> entries) {
  List<StoreData> offers;
  for (const CatalogItem& storeItem : storeItems) {
    // The full catalogue's record is preferred; the store's own copy serves only when the
    // catalogue lacks the item.
    const CatalogItem* item = catalog.Find(storeItem.ItemId);
    const std::shared_ptr<StoreData> offer = MakeOffer(item ? *item : storeItem, catalog, entries);
    // An offer that isn't available now is left out of the list, and its time limit, if it has
    // one, stays as it is.
    if (!offer->IsAvailable(ServerClock::GetServerTime())) continue;
    // The clock starts only once the player meets the requirements, so an offer he can't have yet
    // doesn't run out on him. It is listed all the same.
    if (offer->CustomData() && offer->MeetRequirements(PlayerFacts())) {
      UpdateTimeLimit(TimeLimitedPurchases, storeItem.ItemId, offer->CustomData()->TimeLimit);
    }
    offers.push_back(offer);
  }
  // The whole list is replaced, so offers from an earlier load don't linger.
  Stores.Set(storeID, std::move(offers));
}

// Each granted instance is booked by itself: two of the same bundle raise its count by 2.
void PlayerShop::BookPurchasesAmong(const BackendItems& granted) {
  for (const Engine::Backend::ItemInstance& item : granted) {
    for (const auto& [store, offers] : Stores) {
      const auto offer = Engine::FirstOrNone(offers, item.ItemId, &StoreData::BundleID);
      if (!offer) continue;
      BookPurchase(*offer);
      // A bundle may be on sale in several stores, and one purchase must count once, so the first
      // store that has it ends the search.
      break;
    }
  }
}

void PlayerShop::BookPurchase(const StoreData& offer) {
  const Engine::DateTime now = ServerClock::GetServerTime();
  MarkProfileAsChanged();
  // Ads share a single date and are booked by nothing else: the return keeps them out of the
  // cooldowns and the purchase counts.
  if (offer.IsAd()) {
    LastTimeWatchedAd = now;
    return;
  }
  if (offer.HasCooldown()) LastTimeGotFreePack[offer.BundleID()] = now;
  // The entry starts at 0, so the first purchase makes it 1. An offer can have both a cooldown and
  // a limit, and then both are booked.
  if (offer.HasPurchaseLimit()) ++LimitedPurchaseCount[offer.BundleID()];
}

DeliveredRewards PlayerShop::HandleStoreBundlePopUp(const LootList& itemDatas) {
  LootList granted;
  for (const auto& [item, quantity] : itemDatas) {
    // An empty item or one without bundle data gives null and is skipped, while the rest of the
    // list is still granted.
    UsableItemData* data = item ? MetaData().Items.GetBundleItemData(item->ID(), 1) : nullptr;
    if (data && !dynamic_cast<GachaData*>(data)) granted.AddItem(data, quantity);  // the caller opens boxes
  }
  return stock_.HandleQuestRewardPopup(granted, /*forceInbox=*/false);
}

}  // namespace Game
