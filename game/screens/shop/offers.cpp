/*
 * Judges whether an offer may be shown or bought, and carries one purchase at a time from request
 * to answer. The checks join the offer's own conditions with the catalog and the inventory known
 * from the server. Begin keeps the offer and listens to the store; an answer is matched by its
 * ware, and End frees the place before listeners are told. A wait that runs out leaves the offer
 * in place, so a late answer still reaches them.
 */
#include "game/screens/shop/offers.h"

#include "engine/base/game_static.h"
#include "game/core/events/shop_event_dispatcher.h"
#include "game/data/records/shops/store_data.h"
#include "game/network/net_manager.h"
#include "game/network/store/net_ads.h"
#include "game/network/store/net_catalog.h"
#include "game/network/store/net_inventory.h"
#include "game/network/store/net_store.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/store/player_shop.h"
#include "game/ui/time/string_utilities.h"

namespace Game {

// As the server knows them.
static std::vector<std::string> ItemsIn(const StoreData& offer) {
  const NetManager* net = FindNet();
  const Backend::CatalogItem* entry = net ? net->Catalog.CatalogItems().Find(offer.BundleID()) : nullptr;
  // Without a connection, a catalog entry or a bundle the list is empty, and the offer then counts
  // as not owned.
  return entry && entry->Bundle ? entry->Bundle->ItemIds : std::vector<std::string>();
}

// What is never used up, as a season's pass, is sold once.
static bool IsOwned(const StoreData& offer) {
  // net needs no test: if there is none, ItemsIn is empty and the lambda isn't run. One owned item
  // that isn't consumable is enough to make the whole offer owned.
  return std::ranges::any_of(ItemsIn(offer), [net = FindNet()](const std::string& id) {
    const Backend::CatalogItem* item = net->Catalog.CatalogItems().Find(id);
    return item && !item->IsConsumable &&
           std::ranges::count(net->Inventory.Inventory(), id, &Backend::ItemInstance::ItemId) > 0;
  });
}

// Cooldown and purchase limit are left out on purpose of showing: such an offer stays visible, and
// CanBeBought refuses it.
bool Offers::IsMeantForPlayer(const StoreData& offer) {
  return offer.Enabled() && !IsOwned(offer) && offer.MeetRequirements(Profile()) &&
         offer.IsAvailable(ServerClock::GetServerTime());
}

bool Offers::IsOnSale(const std::string& itemId) {
  return std::ranges::any_of(Profile().Shop.Stores, [&](const auto& store) {
    return std::ranges::any_of(store.second, [&](const auto& offer) {
      return std::ranges::count(ItemsIn(*offer), itemId) > 0 && IsMeantForPlayer(*offer);
    });
  });
}

bool Offers::CanBeBought(const StoreData& offer) {
  // One reading of the clock serves both availability and cooldown, so they can't disagree about
  // the moment.
  const Engine::DateTime now = ServerClock::GetServerTime();
  if (!offer.IsAvailable(now) || !offer.MeetRequirements(Profile()) || IsOwned(offer)) return false;
  if (offer.HasCooldown() && StringUtilities::GetRemainingCooldown(Profile().Shop, now, offer) != 0) return false;
  return !offer.HasPurchaseLimit() || StringUtilities::IsLimitedPurchasesAvailable(Profile().Shop, offer);
}

// The order decides: an advert with a limit is Ad, and a limited offer with a cooldown is Limited.
// Free is left for a cooldown alone.
static EShopBundleType KindOf(const StoreData& offer) {
  if (offer.IsAd()) return EShopBundleType::Ad;
  if (offer.HasPurchaseLimit()) return EShopBundleType::Limited;
  return offer.HasCooldown() ? EShopBundleType::Free : EShopBundleType::Regular;
}

static Ware WareOf(const StoreData& offer) {
  return {Ware::shop, offer.BundleID()};
}

static Engine::GameStatic<OfferPurchase> offerPurchase;

OfferPurchase& CurrentPurchase() {
  return *offerPurchase;
}

void OfferPurchase::Begin(Offer offer) {
  // offer_ stays set until its own answer arrives, even after the wait has given up.
  if (offer_) return ShowNetworkError();
  offer_ = offer;
  NetManager& net = Net();
  // Subscribed before the request goes out, or a prompt answer could be missed.
  net.Store.OnPurchaseSucceeded.Subscribe<&OfferPurchase::OnPurchaseSucceeded>(*this, answer_);
  net.Store.OnPurchaseFailed.Subscribe<&OfferPurchase::OnPurchaseFailed>(*this, answer_);
  if (!offer->IsAd()) {
    wait_.Begin(&ShowNetworkError);
    return net.Store.PurchaseItem(offer->BundleID());
  }
  Engine::RewardedAds::AddListener(*this);
  wait_.BeginWithoutLimit();
  // An advert's offer must have custom data, since the location is read from it.
  net.Ads.ShowAd(offer->BundleID(), offer->CustomData()->Location);
}

// An advert takes as long as it takes: the server is asked only now.
void OfferPurchase::OnAdFinished(const std::string&, Engine::ShowResult) {
  if (offer_) wait_.Begin(&ShowNetworkError);
}

void OfferPurchase::OnPurchaseSucceeded(bool success, const Items& lootInstances, const LootList& stackables,
                                        bool addedToBackpackStashSuccess, const Ware& ware) {
  // Answers for other wares are passed over. offer_ can't be null here, as End drops it together
  // with the subscriptions.
  if (ware != WareOf(*offer_)) return;
  // Ended before the events are raised, so a listener may begin the next purchase; the local
  // pointer keeps the offer alive meanwhile.
  const Offer offer = End();
  if (success) Event::ShopEventDispatcher::RaisePackBought(KindOf(*offer), offer.get());
  // Raised for an unsuccessful answer too, so listeners have to read the flag.
  Succeeded.Raise(offer, success,
                  {.resourcesList = stackables,
                   .UsableItemInstanceList = lootInstances,
                   .ShowTargetInventoryMessage = true,
                   .AddedToBackpackStashSuccess = success && addedToBackpackStashSuccess});
  // IsOwned reads the inventory, so a lasting item counts as owned once this has brought it in.
  if (success) Net().Inventory.ForceInventoryRefresh();
}

void OfferPurchase::OnPurchaseFailed(const Engine::Backend::Error& error, const Ware& ware) {
  if (ware == WareOf(*offer_)) Failed.Raise(End(), error);
}

OfferPurchase::Offer OfferPurchase::End() {
  wait_.End();
  answer_.End();
  return std::exchange(offer_, nullptr);
}

}  // namespace Game
