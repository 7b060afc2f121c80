#pragma once

#include "engine/online/services/rewarded_ads.h"
#include "game/network/client/net_area.h"

namespace Game {

class NetConfiguration;
class NetStore;

// Keeps the game silent while an advert plays, and tells how it ended.
class AdsListener : public Engine::IAdsListener {
 public:
  Engine::Event<Engine::ShowResult> OnAdWatch;

 private:
  void OnAdStarted(const std::string&) override { Mute(true); }
  void OnAdFinished(const std::string&, Engine::ShowResult result) override;
  void OnAdError(const std::string&) override;
  void Mute(bool mute);

  bool isPlaying_ = false;
};

// Offers of the shop that are paid for by watching an advert.
class NetAds : public NetArea {
 public:
  NetAds(NetConnection& connection, NetConfiguration& configuration, NetStore& store);

  std::string AdsGameId = "rovazoda";

  bool IsAdReady(const std::string& location) const;
  // Buys the item once the advert was watched to its end. Either way one of the purchase's events follows.
  void ShowAd(const std::string& productId, const std::string& location);

 private:
  void ConfigReceived();  // starts the service, and listens no further
  void AdsListener_OnAdWatch(Engine::ShowResult result);

  NetConfiguration& configuration_;
  NetStore& store_;
  AdsListener adsListener_;
  std::string advertisedProductId_;
};

}  // namespace Game
