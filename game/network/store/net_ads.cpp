/*
 * Shows rewarded adverts and turns their outcome into a purchase or a failed one. The service
 * starts when the configuration arrives. From then on its results pass through AdsListener, which
 * restores the sound and raises OnAdWatch, to NetAds, which acts on the product remembered by
 * ShowAd.
 */
#include "game/network/store/net_ads.h"

#include "game/core/global_components_accessor.h"
#include "game/network/client/net_configuration.h"
#include "game/network/store/net_store.h"
#include "game/network/store/sound_muting.h"

namespace Game {

void AdsListener::OnAdFinished(const std::string&, Engine::ShowResult result) {
  Mute(false);
  OnAdWatch.Raise(result);
}

void AdsListener::OnAdError(const std::string&) {
  // An error can come without an advert playing; the sound is left as it is then.
  if (isPlaying_) Mute(false);
  OnAdWatch.Raise(Engine::ShowResult::Failed);
}

void AdsListener::Mute(bool mute) {
  isPlaying_ = mute;
  auto* sound = GlobalComponentsAccessor::GetGlobalComponent<ISoundMuting>();
  if (!sound) return;
  sound->MuteSound(/*isSFX=*/true, mute);
  sound->MuteSound(/*isSFX=*/false, mute);
}

NetAds::NetAds(NetConnection& connection, NetConfiguration& configuration, NetStore& store)
    : NetArea(connection), configuration_(configuration), store_(store) {
  configuration.OnConfigReceived.Subscribe<&NetAds::ConfigReceived>(*this);
}

void NetAds::ConfigReceived() {
  // Configuration may arrive again, and the listener must not be added twice.
  configuration_.OnConfigReceived.Unsubscribe<&NetAds::ConfigReceived>(*this);
  Engine::RewardedAds::AddListener(adsListener_);
  Engine::RewardedAds::Initialize(AdsGameId, configuration_.AdsTestMode);
  adsListener_.OnAdWatch.Subscribe<&NetAds::AdsListener_OnAdWatch>(*this);
}

bool NetAds::IsAdReady(const std::string& location) const {
  return Engine::RewardedAds::IsReady(location);
}

void NetAds::ShowAd(const std::string& productId, const std::string& location) {
  // The result doesn't name the product, so it is kept here, before the check, as the failure
  // reports it too.
  advertisedProductId_ = productId;
  if (!IsAdReady(location)) return AdsListener_OnAdWatch(Engine::ShowResult::Failed);
  Engine::RewardedAds::Show(location);
}

void NetAds::AdsListener_OnAdWatch(Engine::ShowResult result) {
  // An advert that was skipped counts as failed: nothing is bought.
  if (result != Engine::ShowResult::Finished) {
    return store_.OnPurchaseFailed.Raise({}, {Ware::shop, advertisedProductId_});
  }
  store_.PurchaseItem(advertisedProductId_);
}

}  // namespace Game
