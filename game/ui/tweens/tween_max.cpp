/*
 * Runs tweens from one list of live ones, which is gone through once a frame. A tween reads its
 * start values when it is made; Start applies the first step at once and only then lists it. In
 * each update Advance turns the clock into a ratio, Write puts the values into the target, and the
 * callbacks follow. A completed run is dealt with one update later: it either begins again or
 * leaves the list and calls OnComplete.
 */
#include "game/ui/tweens/tween_max.h"

#include <algorithm>

#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/frame_system.h"

namespace Game {

static Engine::GameStatic<std::vector<std::shared_ptr<ITween>>> liveTweens;
static const Engine::FrameSystem tweenMaxSystem(Engine::FramePhase::Tweens, &TweenMax::UpdateAll);

std::shared_ptr<TweenMax> TweenMax::To(Engine::Referable& target, float duration, TweenVars vars, int tagNum,
                                       const void* cancellationToken) {
  std::shared_ptr<TweenMax> tween(
      new TweenMax(target, duration, std::move(vars), /*isBackward=*/false, tagNum, cancellationToken));
  // Not done by the constructor, because shared_from_this needs the shared pointer to exist
  // already.
  tween->Start();
  return tween;
}

std::shared_ptr<TweenMax> TweenMax::From(Engine::Referable& target, float duration, TweenVars vars, int tagNum,
                                         const void* cancellationToken) {
  std::shared_ptr<TweenMax> tween(
      new TweenMax(target, duration, std::move(vars), /*isBackward=*/true, tagNum, cancellationToken));
  tween->Start();
  return tween;
}

TweenMax::TweenMax(Engine::Referable& target, float duration, TweenVars vars, bool isBackward, int tagNum,
                   const void* token)
    : Vars(std::move(vars)), Duration(duration), target_(target), tagNum_(tagNum) {
  // A token given as an argument wins over the one in the variables; null leaves that one in
  // place.
  if (token) Vars.CancellationToken = token;
  for (const auto& [name, value] : Vars.Values) {
    TweenPropertyInfo property = ReadProperty(name);
    property.factor = value - property.originalValue;
    // Backwards the ends are swapped: with 10 in the target and 30 given, it starts at 30 with a
    // factor of -20 and ends at 10.
    if (isBackward) {
      property.originalValue = value;
      property.factor = -property.factor;
    }
    properties_.push_back(std::move(property));
  }
}

static bool IsLive(const std::shared_ptr<ITween>& tween) {
  return std::ranges::find(*liveTweens, tween) != liveTweens->end();
}

void TweenMax::UpdateAll() {
  // The copy keeps the loop valid and the tweens alive while callbacks change the list. Tweens
  // added meanwhile wait for the next frame.
  const std::vector<std::shared_ptr<ITween>> newestFirst(liveTweens->rbegin(), liveTweens->rend());
  for (const std::shared_ptr<ITween>& tween : newestFirst) {
    // A callback earlier in this pass may have taken it out, as KillAll does.
    if (!IsLive(tween)) continue;
    // It leaves the list before its last update, so OnComplete can start the same tween again and
    // have it listed.
    if (!tween->Target() || (tween->IsComplete() && tween->Repeat() == 0)) Remove(*tween);
    try {
      tween->Update();
    } catch (...) {
      // Otherwise it would fail again each frame; the other tweens go on.
      Remove(*tween);
      Engine::Log::Error("A tween has failed: {0}", Engine::CaughtErrorText());
    }
  }
}

void TweenMax::Add(std::shared_ptr<ITween> tween) {
  if (!IsLive(tween)) liveTweens->push_back(std::move(tween));
}

void TweenMax::Remove(const ITween& tween) {
  std::erase_if(*liveTweens, [&](const auto& live) { return live.get() == &tween; });
}

void TweenMax::KillAll() {
  liveTweens->clear();
}

void TweenMax::KillAllByTag(int tagNum) {
  for (const auto& tween : std::vector(*liveTweens)) {
    if (tween->TagNum() == tagNum) tween->Kill();
  }
}

void TweenMax::KillAllByCancelationToken(const void* token) {
  for (const auto& tween : std::vector(*liveTweens)) {
    if (tween->CancellationToken() == token) tween->Kill();
  }
}

void TweenMax::Start() {
  isStartFrame_ = isUpdateFrame_ = false;
  Rewind();
  Update();
  Add(shared_from_this());
}

void TweenMax::Kill() {
  // Complete with no repeats left is the state in which UpdateAll removes a tween and Update calls
  // OnComplete.
  Vars.Repeat = 0;
  isComplete_ = true;
}

void TweenMax::Rewind() {
  frameCount_ = 0;
  isComplete_ = false;
  // The delay is part of the start, so the current time is negative until it is over. Each repeat
  // waits for it again.
  startAndDelayTime_ = (Vars.UseFrame ? 0 : Engine::Time::UnscaledNow()) + static_cast<double>(Vars.Delay);
}

void TweenMax::Update() {
  if (isComplete_) {
    if (Vars.Repeat == 0) return Call(Vars.OnComplete, Vars.OnCompleteParam);
    ++repeatCount_;
    // A count of 2 makes three runs in all; a negative one is never counted down.
    if (Vars.Repeat > 0) --Vars.Repeat;
    Rewind();
    Call(Vars.OnRepeat, Vars.OnRepeatParam);
    if (isComplete_) return;  // that has killed it
  }
  if (!Advance()) return;
  for (const TweenPropertyInfo& property : properties_) Write(property);
  if (std::exchange(isStartFrame_, false)) Call(Vars.OnStart, Vars.OnStartParam);
  if (isUpdateFrame_) Call(Vars.OnUpdate, Vars.OnUpdateParam);
}

bool TweenMax::Advance() {
  // With UseFrame, a delay of 2 and a duration of 3, the updates give -1, 0, 1, 2 and 3: the third
  // is the first to move.
  const double clock = Vars.UseFrame ? ++frameCount_ : Engine::Time::UnscaledNow();
  currentTime_ = static_cast<float>(clock - startAndDelayTime_);
  if (currentTime_ >= Duration) {
    currentTime_ = Duration;
    isComplete_ = true;
    ratio_ = 1;
  } else if (currentTime_ <= 0) {
    ratio_ = 0;
    if (Vars.Delay > 0) return false;
  } else {
    // True only for the first moving update after Start, so repeats don't call OnStart again.
    isStartFrame_ = !std::exchange(isUpdateFrame_, true);
    const EaseFunction ease{Vars.Ease};
    if (ease.IsKnown()) ratio_ = static_cast<float>(ease(currentTime_, 0, 1, Duration));
  }
  // Applied after the easing, so odd repeats retrace the same curve: 0.25 becomes 0.75.
  if (Vars.UseYoyo && repeatCount_ % 2 == 1) ratio_ = 1 - ratio_;
  return true;
}

// By value, because a callback may replace itself.
void TweenMax::Call(TweenDelegate callback, std::any parameter) {
  if (callback && target_) callback(*this, parameter);
}

}  // namespace Game
