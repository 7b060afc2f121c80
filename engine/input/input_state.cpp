/*
 * Holds the input of the current frame. BeginFrame clears what lasts for one frame only, then runs
 * the waiting changes until one answers false. That one is called again from its start in the next
 * frame, so a change that has to wait must leave the state fit for a second try. The map fingers_
 * leads from the feeder's numbers to those in Touches and holds only fingers that are down.
 */
#include "engine/input/input_state.h"

#include <algorithm>

#include "engine/base/game_static.h"
#include "engine/device/screen.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/frame_system.h"

namespace Engine {

static constexpr double doubleTapSeconds = 0.2;
static constexpr float doubleTapInches = 0.25f;
static constexpr int beforeAllReaders = -100;

static GameStatic<InputState> inputState;
static const FrameSystem inputSystem(FramePhase::Input, [] { inputState->BeginFrame(); }, beforeAllReaders);

InputState& InputState::Current() {
  return *inputState;
}

void InputState::BeginFrame() {
  std::erase_if(Touches, [](const Touch& touch) {
    return touch.Phase == TouchPhase::Ended || touch.Phase == TouchPhase::Cancelled;
  });
  for (Touch& touch : Touches) {
    touch.Phase = TouchPhase::Stationary;
    touch.Delta = {0, 0};
  }
  MouseButtons.BeginFrame();
  Keys.BeginFrame();
  ControllerButtons.BeginFrame();
  Wheel = {0, 0};
  Keystrokes.clear();
  while (!Waiting.empty() && Waiting.front()(*this)) Waiting.pop_front();
}

bool InputState::BeginTouch(int64_t fedFinger, Vector2 position) {
  if (fingers_.contains(fedFinger)) return MoveTouch(fedFinger, position);
  const int32_t finger = FreeFinger();
  if (IsMouseSimulated && fingers_.empty()) {
    // Asked before anything else is altered, since false repeats the whole change in the next
    // frame.
    if (!MouseButtons.Set(MouseButton::Primary, true)) return false;
    MousePosition = position;
    mouseFinger_ = finger;
  }
  Platform = PlatformKind::TouchScreen;
  fingers_[fedFinger] = finger;
  Touches.push_back({.Finger = finger, .Position = position, .TapCount = TapCountAt(position)});
  return true;
}

bool InputState::MoveTouch(int64_t fedFinger, Vector2 position) {
  Touch* touch = FindTouch(fedFinger);
  if (!touch || touch->Position == position) return true;
  // The beginning is shown for a frame before the finger moves. Later moves within one frame add
  // up: from x 10 to 14 to 20 gives a Delta of 10.
  if (touch->Phase == TouchPhase::Began) return false;
  touch->Phase = TouchPhase::Moved;
  touch->Delta += position - touch->Position;
  touch->Position = position;
  if (mouseFinger_ == touch->Finger) MousePosition = position;
  return true;
}

bool InputState::EndTouch(int64_t fedFinger, TouchPhase how) {
  Touch* touch = FindTouch(fedFinger);
  if (!touch) return true;
  // Only BeginFrame makes a touch Stationary, so even the quickest tap shows Began in one frame
  // and Ended in a later one.
  if (touch->Phase != TouchPhase::Stationary) return false;
  if (mouseFinger_ == touch->Finger) {
    if (!MouseButtons.Set(MouseButton::Primary, false)) return false;
    mouseFinger_.reset();
  }
  touch->Phase = how;
  fingers_.erase(fedFinger);
  lastLifted_ = *touch;
  lastLiftedAt_ = Time::UnscaledNow();
  return true;
}

bool InputState::ReleaseAll() {
  while (!fingers_.empty()) {
    // Fingers that have been ended are out of fingers_ already, so the next try goes on with the
    // rest.
    if (!EndTouch(fingers_.begin()->first, TouchPhase::Cancelled)) return false;
  }
  return MouseButtons.ReleaseAll() && Keys.ReleaseAll() && ControllerButtons.ReleaseAll();
}

Touch* InputState::FindTouch(int64_t fedFinger) {
  const auto found = fingers_.find(fedFinger);
  // A finger in the map has its entry in Touches: BeginTouch adds both, and BeginFrame erases only
  // touches that EndTouch has taken out of the map.
  return found == fingers_.end() ? nullptr : &*std::ranges::find(Touches, found->second, &Touch::Finger);
}

int32_t InputState::FreeFinger() const {
  int32_t finger = 0;
  while (std::ranges::count(Touches, finger, &Touch::Finger) > 0) ++finger;
  return finger;
}

int32_t InputState::TapCountAt(Vector2 position) const {
  // At 160 dots an inch the next touch may lie up to 40 pixels away. A third quick tap counts 3;
  // after a cancelled touch the count starts again at 1.
  const bool followsTap = lastLifted_ && lastLifted_->Phase == TouchPhase::Ended &&
                          Time::UnscaledNow() - lastLiftedAt_ <= doubleTapSeconds &&
                          glm::distance(lastLifted_->Position, position) <= doubleTapInches * Screen::DotsPerInch();
  return followsTap ? lastLifted_->TapCount + 1 : 1;
}

}  // namespace Engine
