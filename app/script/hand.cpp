/*
 * Turns the moves of a script into events for the input feed and runs frames until the feed has
 * handed them on. Mouse and finger go through the same methods, and usesFinger_ decides which
 * events are sent. Time passes only through runFrame_, which Pass and LetInputArrive call in a
 * loop.
 */
#include "app/script/hand.h"

#include <algorithm>

#include "engine/input/input_feed.h"
#include "engine/scene/frame_loop.h"

namespace App {

using Engine::InputFeed;

static constexpr int64_t scriptFinger = -1;

// The copy holds its own runFrame_, so it doesn't need this hand to live on, and watched hands can
// be watched again.
Hand Hand::WatchedBy(std::function<void()> look) const {
  Hand watched = *this;
  watched.runFrame_ = [runFrame = runFrame_, look = std::move(look)] {
    runFrame();
    look();
  };
  return watched;
}

// Change it only while nothing is pressed: Release goes by usesFinger_ and would end the wrong
// one.
void Hand::UseFinger(bool usesFinger) {
  usesFinger_ = usesFinger;
  InputFeed::SetPlatform(usesFinger ? Engine::PlatformKind::TouchScreen : Engine::PlatformKind::Desktop);
}

void Hand::Press(Engine::Vector2 point) {
  if (usesFinger_) {
    InputFeed::BeginTouch(scriptFinger, point);
  } else {
    // The mouse has to be there before its button goes down, whereas a touch brings its point
    // along.
    InputFeed::MoveMouse(point);
    InputFeed::SetMouseButton(Engine::MouseButton::Primary, true);
  }
  LetInputArrive();
}

void Hand::MoveTo(Engine::Vector2 point) {
  usesFinger_ ? InputFeed::MoveTouch(scriptFinger, point) : InputFeed::MoveMouse(point);
  LetInputArrive();
}

void Hand::Release() {
  usesFinger_ ? InputFeed::EndTouch(scriptFinger) : InputFeed::SetMouseButton(Engine::MouseButton::Primary, false);
  LetInputArrive();
}

void Hand::LetGo() {
  InputFeed::SetKey(Engine::KeyCode::LeftShift, false);
  Release();
}

// With 0 seconds Pass runs no frame, but Press has already let its input arrive before Release
// sends more.
void Hand::Hold(Engine::Vector2 point, double seconds) {
  Press(point);
  Pass(seconds);
  Release();
}

void Hand::HoldKeys(std::span<const Engine::KeyCode> keys, double seconds) {
  using enum Engine::KeyCode;
  // Modifiers are sought in the whole list, so W+LeftShift and LeftShift+W both type W with shift.
  const auto has = [keys](Engine::KeyCode key) { return std::ranges::count(keys, key) > 0; };
  for (const Engine::KeyCode key : keys) {
    InputFeed::SetKey(key, true);
    InputFeed::Type({.Key = key,
                     .WithShift = has(LeftShift) || has(RightShift),
                     .WithControl = has(LeftControl) || has(RightControl)});
  }
  LetInputArrive();
  Pass(seconds);
  for (const Engine::KeyCode key : keys) InputFeed::SetKey(key, false);
  LetInputArrive();
}

void Hand::Pass(double seconds) const {
  constexpr double rounding = 1e-6;  // sixty frames are a second, however their times add up
  // Sixty times 1/60 may add up to just under 1. As the end lies at 0.999999, no frame too many is
  // run. The frames must move the unscaled time on, or this never ends.
  for (const Patience time(seconds - rounding); !time.IsOver();) runFrame_();
}

void Hand::LetInputArrive() const {
  while (InputFeed::IsWaiting()) runFrame_();
}

// The time runs from here, so make one just when the waiting begins.
Patience::Patience(double seconds) : seconds_(seconds), end_(Engine::Time::UnscaledNow() + seconds) {}

bool Patience::IsOver() const {
  return Engine::Time::UnscaledNow() >= end_;
}

}  // namespace App
