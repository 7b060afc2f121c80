#pragma once

#include <memory>
#include <string>

#include "engine/base/subscriptions.h"
#include "engine/online/backend/error.h"
#include "engine/online/services/rewarded_ads.h"
#include "game/core/owned_things.h"
#include "game/items/gacha/reward_popups.h"
#include "game/network/store/ware.h"
#include "game/ui/hub/server_wait.h"

namespace Game {

class StoreData;

// What holds for an offer, whichever button the player finds it behind.
namespace Offers {

bool IsMeantForPlayer(const StoreData& offer);  // others aren't shown
bool CanBeBought(const StoreData& offer);
bool IsOnSale(const std::string& itemId);  // alone or with others

}  // namespace Offers

// The one offer that is being bought. The wait for the server gives up, the purchase doesn't: its answer may come when
// the shop is long closed.
class OfferPurchase final : public Engine::IAdsListener {
 public:
  using Offer = std::shared_ptr<StoreData>;

  Engine::Event<const Offer&, bool /*success*/, const RewardsLootParam&> Succeeded;
  Engine::Event<const Offer&, const Engine::Backend::Error&> Failed;

  // An advert is shown first. Refused while another is unanswered.
  void Begin(Offer offer);

 private:
  void OnAdFinished(const std::string& placement, Engine::ShowResult result) override;
  void OnPurchaseSucceeded(bool success, const Items& lootInstances, const LootList& stackables,
                           bool addedToBackpackStashSuccess, const Ware& ware);
  void OnPurchaseFailed(const Engine::Backend::Error& error, const Ware& ware);
  Offer End();

  Offer offer_;
  Engine::Subscriptions answer_;  // to the purchase
  ServerWait wait_;
};

OfferPurchase& CurrentPurchase();

}  // namespace Game
