#pragma once

#include <functional>
#include <string>

#include "engine/async/task.h"
#include "engine/base/enumeration.h"
#include "engine/base/handle.h"

namespace Engine {

GAME_ENUM(ShowResult, Failed, Skipped, Finished)

// Told in a later frame, never inside a call.
class IAdsListener : public virtual Referable {
 public:
  virtual void OnAdsReady() {}
  virtual void OnAdStarted(const std::string& /*placement*/) {}
  virtual void OnAdFinished(const std::string& /*placement*/, ShowResult) {}
  virtual void OnAdError(const std::string& /*message*/) {}  // in place of OnAdFinished, before or after the start
};

// Adverts that the player watches for a reward, one at a time.
class RewardedAds {
 public:
  // Shows an advert until the player has seen or skipped it. Content sets one; without it no advert is ever ready.
  using Presenter = std::function<Task<ShowResult>(std::string placement)>;
  static void SetPresenter(Presenter presenter);

  static void AddListener(IAdsListener& listener);
  static void Initialize(const std::string& gameId, bool isTestMode);  // only the first call counts
  static bool IsReady(const std::string& placement);
  static void Show(const std::string& placement);
};

}  // namespace Engine
