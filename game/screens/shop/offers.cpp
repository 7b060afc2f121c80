#include "game/screens/shop/offers.h"

#include "game/data/records/store_data.h"
#include "game/items/gacha/reward_popups.h"
#include "game/network/net_manager.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/time/string_utilities.h"

namespace Game::Offers {

bool CanBeBought(const StoreData& offer) {
  const Engine::DateTime now = ServerClock::GetServerTime();
  if (!offer.IsAvailable(now) || !offer.MeetRequirements(Profile())) return false;
  if (offer.HasCooldown() && StringUtilities::GetRemainingCooldown(Profile(), now, offer) != 0) return false;
  return !offer.HasPurchaseLimit() || StringUtilities::IsLimitedPurchasesAvailable(Profile(), offer);
}

void Buy(const StoreData& offer) {
  NetManager& net = *Engine::Ref(NetManager::Instance());
  RewardPopups().ShowServerWait();
  if (!offer.IsAd()) return net.PurchaseItem(offer.BundleID());

  const std::string& location = offer.CustomData()->Location;
  if (net.IsAdReady(location)) return net.ShowAd(offer.BundleID(), location);
  net.OnPurchaseFailed.Raise({});
}

}  // namespace Game::Offers
