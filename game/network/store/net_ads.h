#pragma once

#include "engine/online/services/rewarded_ads.h"
#include "game/network/client/net_core.h"

namespace Game {

// How an advert silences the game. The sound's front answers, as a global component.
class ISoundMuting : public virtual Engine::Referable {
 public:
  virtual void MuteSound(bool /*effects*/, bool /*mute*/) {}  // the effects, or else the music
};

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
class NetAds : public virtual NetCore {
 public:
  std::string AdsGameId = "rovazoda";

  bool IsAdReady(const std::string& location) const;
  // Buys the item once the advert was watched to its end. Either way one of the purchase's events follows.
  void ShowAd(const std::string& productId, const std::string& location);

 protected:
  void ConfigReceived();  // starts the service, and listens no further

 private:
  void AdsListener_OnAdWatch(Engine::ShowResult result);

  AdsListener adsListener_;
  std::string advertisedProductId_;
};

}  // namespace Game
