/*
 * Checks the connection and the version on each frame, and the length of a pause on resuming, and
 * forces a change to the splash when one of them calls for it.
 */
#include "game/loading/return_to_splash.h"

#include "engine/base/log.h"
#include "game/core/async/more_async.h"
#include "game/loading/scene_changer.h"
#include "game/network/client/net_configuration.h"
#include "game/network/net_manager.h"

namespace Game {

static constexpr std::chrono::seconds longestPause{600};

static void ShowSplashScreen() {
  MoreAsync::FireAndForgetTask(SceneChanger().LoadSplash(/*force=*/true));
}

void ReturnToSplash::OnFrame() {
  const NetManager* net = FindNet();
  if (!net || SceneChanger().IsInSplashScreen()) return;
  // This may ask again on each frame until the splash is there; LoadSplash refuses the repeats
  // while its change runs.
  if (!net->Configuration.IsVersionAvailable()) return ShowSplashScreen();
  if (net->IsDisconnected() && !SceneChanger().IsLoading()) {
    Engine::Log::Error("Disconnected for too long, redirecting to splash screen.");
    ShowSplashScreen();
  }
}

void ReturnToSplash::OnPaused(bool paused) {
  if (paused) {
    // A pause of 601 seconds leads to the splash, one of exactly 600 doesn't.
    pauseTime_ = Engine::DeviceClock::Utc();
  } else if (Engine::DeviceClock::Utc() - pauseTime_ > longestPause) {
    ShowSplashScreen();
  }
}

}  // namespace Game
