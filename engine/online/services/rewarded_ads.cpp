/*
 * Runs adverts one at a time and tells the listeners how each goes. Show passes a placement to the
 * presenter if the adverts are initialized, a presenter is set and none is showing; otherwise the
 * listeners get an error. They are told a frame later, or, for the end of an advert, once the
 * presenter is done.
 */
#include "engine/online/services/rewarded_ads.h"

#include <vector>

#include "engine/async/waits.h"
#include "engine/base/game_static.h"
#include "engine/online/line/guarded.h"

namespace Engine {

namespace {

struct Adverts : TaskOwner {
  RewardedAds::Presenter presenter;
  std::vector<Ref<IAdsListener>> listeners;
  bool isInitialized = false;
  bool isShowing = false;

  bool IsReady() const { return isInitialized && presenter && !isShowing; }

  Task<> TellSoon(std::function<void(IAdsListener&)> call) {
    co_await NextFrame{};
    Tell(call);
  }

  void Tell(const std::function<void(IAdsListener&)>& call) {
    // Goes through a copy, since a listener may add another while it is told, which would change
    // the list under the loop.
    for (const Ref<IAdsListener>& listener : std::vector(listeners)) {
      if (listener) Guarded("A listener of the adverts", [&] { call(*listener); });
    }
  }

  Task<> Show(std::string placement) {
    isShowing = true;
    co_await TellSoon([&](IAdsListener& listener) { listener.OnAdStarted(placement); });
    std::function<void(IAdsListener&)> tellEnd;
    try {
      const ShowResult result = co_await presenter(placement);
      tellEnd = [&, result](IAdsListener& listener) { listener.OnAdFinished(placement, result); };
    } catch (...) {
      // The text is fetched here, while the exception is still being handled.
      tellEnd = [message = CaughtErrorText()](IAdsListener& listener) { listener.OnAdError(message); };
    }
    // Freed before the listeners are told, so that one of them can show the next advert from its
    // call.
    isShowing = false;
    Tell(tellEnd);
  }
};

}  // namespace

static GameStatic<Adverts> adverts;

void RewardedAds::SetPresenter(Presenter presenter) {
  adverts->presenter = std::move(presenter);
}

void RewardedAds::AddListener(IAdsListener& listener) {
  // Adding a listener twice moves it to the end rather than have it told twice.
  std::erase(adverts->listeners, &listener);
  adverts->listeners.emplace_back(listener);
}

void RewardedAds::Initialize(const std::string& /*gameId*/, bool /*isTestMode*/) {
  if (std::exchange(adverts->isInitialized, true)) return;
  if (adverts->IsReady()) (void)adverts->TellSoon(&IAdsListener::OnAdsReady);
}

bool RewardedAds::IsReady(const std::string& /*placement*/) {
  return adverts->IsReady();
}

void RewardedAds::Show(const std::string& placement) {
  if (adverts->IsReady()) {
    (void)adverts->Show(placement);
  } else {
    (void)adverts->TellSoon([](IAdsListener& listener) { listener.OnAdError("No advert is ready."); });
  }
}

}  // namespace Engine
