/*
 * Counts time down in two widgets, frame by frame. RemainingTimeUI runs on a timer or on a bare
 * number of seconds, and hides itself when done; CountdownUI runs on a timer alone and fills bars.
 * Both remember the last whole second they wrote and touch the text only when it changes.
 */
#include "game/ui/time/countdowns.h"

#include "engine/base/numbers.h"
#include "engine/scene/frame_loop.h"
#include "game/profile/clock/player_clock.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/time/string_utilities.h"

namespace Game {

// Its copy of a timer is set back with the profile's own.
static void FollowClock(Engine::Component& widget, std::optional<TimerInstance>& timer) {
  if (!FindProfile()) return;
  // The lambda refers to the widget's own optional, so that must live as long as the subscription.
  // It is tested at each event because it may be empty, as after a set-up with bare seconds.
  Profile().Clock.WasSetBack.Subscribe(widget, [&timer](Engine::TimeSpan time) {
    if (timer) timer->StartTime -= time;
  });
}

void RemainingTimeUI::OnCreated() {
  FollowClock(*this, timerInstance_);
}

void RemainingTimeUI::OnEnabled() {
  if (!canvasGroup_) canvasGroup_ = Object().Get<Engine::CanvasGroup>();
  // Invisible until OnFrame finds a count running, and at no time in the way of taps.
  canvasGroup_->Alpha = 0;
  canvasGroup_->IsInteractable = canvasGroup_->TakesRaycasts = false;
}

void RemainingTimeUI::Setup(const Game::TimerInstance& timerInstance, std::string labelTxt, bool showLongFormat,
                            std::function<void()> completeCallback) {
  Setup(timerInstance.RemainingSec(ServerClock::GetServerTime()), std::move(labelTxt), showLongFormat,
        std::move(completeCallback));
  // The other set-up empties timerInstance_, so the timer can be stored only after it.
  timerInstance_ = timerInstance;
  initialTime_ = timerInstance.DurationSec;
}

void RemainingTimeUI::Setup(double timeLeft, std::string labelTxt, bool showLongFormat,
                            std::function<void()> completeCallback) {
  WritePart(TimeTxt, std::move(labelTxt));
  timerInstance_.reset();
  timeLeft_ = timeLeft;
  showLongFormat_ = showLongFormat;
  completeCallback_ = std::move(completeCallback);
  // Forgetting the last second forces a write, even if the new count starts at the number the old
  // one showed.
  writtenSeconds_.reset();
  isRunning_ = true;
}

void RemainingTimeUI::OnFrame() {
  if (!isRunning_) {
    canvasGroup_->Alpha = 0;
    // The callback is taken out before it runs, so it runs once, and a set-up made inside it can
    // leave a new one.
    if (const auto callback = std::exchange(completeCallback_, nullptr)) callback();
    return;
  }
  Count();
  Write();
  if (timeLeft_ > 0) {
    canvasGroup_->Alpha = 1;
    return;
  }
  // Cleared before the event: a listener may call Setup, and clearing the flag afterwards would
  // stop the new count.
  isRunning_ = false;
  TimerComplete.Raise();
}

void RemainingTimeUI::Count() {
  if (!timerInstance_) {
    timeLeft_ -= Engine::Time::Delta();
    return;
  }
  // With a timer the clock is read about once a second and timeLeft_ stands still in between, so
  // the end can be noticed up to about a second late.
  oneSec_ -= Engine::Time::Delta();
  if (oneSec_ >= 0) return;
  oneSec_ = 1;
  timeLeft_ = timerInstance_->RemainingSec(ServerClock::GetServerTime());
}

void RemainingTimeUI::Write() {
  const int64_t seconds = Engine::ToLongInteger(timeLeft_);
  if (std::exchange(writtenSeconds_, seconds) == seconds) return;
  const auto format = showLongFormat_ ? &StringUtilities::GetLongCountdown : &StringUtilities::GetShortCountdown;
  countdownTxt->SetText(format(static_cast<double>(seconds)));
}

void CountdownUI::OnCreated() {
  FollowClock(*this, timerInstance_);
}

void CountdownUI::Setup(const Game::TimerInstance& timerInstance) {
  timerInstance_ = timerInstance;
  writtenSeconds_.reset();
  // OnFrame reads the timer without a test, which holds because isRunning_ becomes true only here,
  // after the timer is stored.
  isRunning_ = timerInstance.RemainingSec(ServerClock::GetServerTime()) > 0;
}

void CountdownUI::OnFrame() {
  if (!isRunning_) return;
  const int seconds = timerInstance_->RemainingSec(ServerClock::GetServerTime());
  if (std::exchange(writtenSeconds_, seconds) == seconds) return;

  // With 30 of 120 seconds left this is 1 - 30 / 120 = 0.75. A timer without a duration counts as
  // full, which avoids dividing by zero.
  const float done = InitialTime() > 0 ? static_cast<float>(1 - seconds / InitialTime()) : 1;
  if (progressBar) progressBar->SetAmount(done);
  if (circularBar) circularBar->SetAmount(done);
  WritePart(countdownTxt, StringUtilities::GetShortCountdown(seconds));
  if (seconds > 0) return;
  isRunning_ = false;
  TimerComplete.Raise();
}

}  // namespace Game
