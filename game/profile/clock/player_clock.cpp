/*
 * Keeps the server time going between the backend's answers. Run adds the time of each frame once
 * a first answer has come, and asks again about every 30 seconds while the player is logged in.
 * TakeServerTime then replaces the reckoned time with the answered one.
 */
#include "game/profile/clock/player_clock.h"

#include <cmath>

#include "engine/base/log.h"
#include "engine/scene/frame_loop.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/profile/clock/server_clock.h"

namespace Game {

static constexpr double serverTimeInterval = 30;  // seconds between two questions
static constexpr std::chrono::seconds toleratedVariance{60};

// "26:03:06"
static std::string TimeSpanText(Engine::TimeSpan span) {
  const std::chrono::hh_mm_ss parts(span);
  return Engine::Format("{0:00}:{1:00}:{2:00}", parts.hours().count(), parts.minutes().count(),
                        parts.seconds().count());
}

void PlayerClock::UpdateServerTime(std::function<void()> callback) {
  NetManager* net = FindNet();
  // Without a connection nothing is sent and the callback is dropped; it is dropped after an error
  // too.
  if (!net || !net->Connection.ConnectedToBackend()) return;
  net->Connection.Send(
      Backend::GetTime{},
      [self = Engine::Ref(this), callback](Engine::DateTime time) {
        // The clock may be gone when the answer comes. The callback is then skipped as well, which
        // keeps the bare this that Run captures valid.
        if (!self) return;
        self->TakeServerTime(time);
        if (callback) callback();
      },
      [](const Backend::Error& error) { Engine::Log::Error("UpdateServerTime(): {0}", error.Report()); });
}

void PlayerClock::GoOnFromSave() {
  ServerClock::SkipServerTime(lastServerTime_);
}

void PlayerClock::TakeServerTime(Engine::DateTime time) {
  fetchedServerTime_ = true;
  // Compared before lastServerTime_ is overwritten. Going back 45 seconds is tolerated; going back
  // 90 raises the event with 90.
  if (lastServerTime_ > time + toleratedVariance) WasSetBack.Raise(lastServerTime_ - time);
  lastServerTime_ = time;
  ServerClock::SkipServerTime(time);
  const Engine::TimeSpan variance = Engine::DeviceClock::Utc() - time;
  if (variance > toleratedVariance) {
    Engine::Log::Error("UpdateServerTime(): Got a variance of {0} from servertime!!!", TimeSpanText(variance));
  }
}

void PlayerClock::Run(bool isLoggedIn) {
  // Not the frame's own step, which is bounded: timers must not lose the time of a frame that took long.
  const double seconds = static_cast<double>(Engine::Time::UnscaledDelta() * Engine::Time::Scale());
  if (fetchedServerTime_) {
    ServerClock::SkipServerTime(ServerClock::GetServerTime() + Engine::TimeSpanFromSeconds(seconds));
  }
  if (!isLoggedIn) return;

  secondsToNextServerTime_ -= seconds;
  if (secondsToNextServerTime_ > 0) return;
  // The overshoot counts towards the next interval: -2 gives 28, and -65 gives 25, so a long frame
  // asks once and not three times.
  secondsToNextServerTime_ = serverTimeInterval + std::fmod(secondsToNextServerTime_, serverTimeInterval);
  UpdateServerTime([this] {
    IsTimerSyncWithServer = true;
    onServerTimeUpdated.Raise();
  });
}

}  // namespace Game
