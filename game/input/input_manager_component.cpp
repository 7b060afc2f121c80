/*
 * Turns the frame's touches, or the mouse on a desktop, into begin, move, hold, end and tap
 * events, and casts rays for the colliders under them. OnFrame drives it: ReadTouch and ReadMouse
 * lead to the same TouchBegin, TouchMove, Hold and TouchEnd. A touch that begins over the UI is
 * not entered in touches_, so its later moves, holds and end find no TouchInfo and raise nothing.
 * touchDownTime_ and tapCancelled_ are shared by all fingers.
 */
#include "game/input/input_manager_component.h"

#include <algorithm>

#include "engine/base/find.h"
#include "engine/device/screen.h"
#include "engine/input/input.h"
#include "engine/render/cameras/camera.h"
#include "engine/scene/frame_loop.h"
#include "engine/ui/events/event_system.h"
#include "engine/ui/events/pointer_event.h"
#include "game/core/services.h"

namespace Game {

// In seconds, as it is compared with the summed frame times.
static constexpr float touchDownThreshold = 0.8f;
static constexpr int mouseTouchID = 1;

static InputManagerComponent::Hits HitsUnder(Engine::Vector2 position) {
  const Engine::Camera* camera = Engine::Camera::Main();
  if (!camera) return {};
  return Engine::Physics::RaycastAll(camera->ScreenToRay(position), Engine::Physics::endless, Engine::allLayers);
}

InputManagerComponent* FindWorldInput() {
  return GlobalService<InputManagerComponent>();
}

InputManagerComponent& WorldInput() {
  return Existing(FindWorldInput());
}

void InputManagerComponent::OnStarted() {
  Engine::Input::SetMouseSimulated(true);
  SetUpThreshold();
}

void InputManagerComponent::SetUpThreshold() {
  // At 160 dots per inch, 1600 / 140 is cut to 11 and doubled to 22 pixels. IsDragging goes by the
  // whole of it, while a tap may stray by half, 11 pixels on each axis.
  TapTreshold = Engine::Vector2(2 * std::trunc(Engine::Screen::DotsPerInch() * 10 / 140));
}

TouchInfo* InputManagerComponent::GetTouchByID(int id) {
  return Engine::FirstOrNone(touches_, id, &TouchInfo::TouchID);
}

bool InputManagerComponent::IsDragging() const {
  return std::ranges::any_of(touches_, [this](const TouchInfo& touch) {
    return glm::any(glm::greaterThan(glm::abs(touch.CurrentPosition - touch.StartPosition), TapTreshold));
  });
}

void InputManagerComponent::OnFrame() {
  if (!IsInputManagerActive) return;
  if (Engine::Input::Platform() == Engine::PlatformKind::Desktop) return ReadMouse();

  const std::span<const Engine::Touch> touches = Engine::Input::Touches();
  if (touches.empty()) ResetInputs();
  for (const Engine::Touch& touch : touches) ReadTouch(touch);
}

void InputManagerComponent::ReadTouch(const Engine::Touch& touch) {
  switch (touch.Phase) {
    case Engine::TouchPhase::Began:
      return TouchBegin(touch.Finger, touch.Finger, touch.Position);
    case Engine::TouchPhase::Moved:
      return TouchMove(GetTouchByID(touch.Finger), touch.Position);
    case Engine::TouchPhase::Stationary:
      // A resting finger adds to the hold time only if TouchBegin took it up; a moving one adds
      // none.
      if (GetTouchByID(touch.Finger)) Hold(touch.Position);
      return;
    case Engine::TouchPhase::Ended:
      return TouchEnd(touch.Finger, GetTouchByID(touch.Finger), touch.Position, touch.TapCount == 1);
    case Engine::TouchPhase::Cancelled:
      return TouchReset();
  }
}

void InputManagerComponent::ReadMouse() {
  const Engine::ButtonState button = Engine::Input::Mouse();
  const Engine::Vector2 position = Engine::Input::MousePosition();
  const size_t entry = MouseDebugTouchActivated ? 1 : 0;
  TouchInfo* touch = entry < touches_.size() ? &touches_[entry] : nullptr;

  if (button.WasPressed) {
    startMouseDown_ = Engine::Time::Now();
    TouchBegin(mouseTouchID, Engine::PointerEvent::mouse, position);
  } else if (button.IsHeld) {
    if (!touch) return;
    TouchMove(touch, position);
    Hold(position);
  } else {
    // TouchEnd comes before ResetInputs, since it still needs the touch to raise its events.
    if (button.WasReleased) TouchEnd(mouseTouchID, touch, position, Engine::Time::Now() - startMouseDown_ < ClickDelay);
    ResetInputs();
  }
}

// Listeners get copies: they may reset the list.
void InputManagerComponent::TouchBegin(int id, int pointer, Engine::Vector2 position) {
  const Engine::EventSystem* ui = Engine::EventSystem::Current();
  if (ui && ui->IsPointerOverUi(pointer)) return;

  TouchInfo* touch = GetTouchByID(id);
  if (!touch) touch = &touches_.emplace_back(id);
  touch->StartPosition = touch->CurrentPosition = position;
  tapCancelled_ = false;
  OnTouchBegin.Raise(TouchInfo(*touch));
}

void InputManagerComponent::TouchMove(TouchInfo* touch, Engine::Vector2 position) {
  if (!touch) return;
  // The old position minus the new: a move from 100 to 130 gives -30, opposite to the finger's
  // way.
  touch->DeltaSinceLastMove = std::exchange(touch->CurrentPosition, position) - position;
  OnTouchMove.Raise(TouchInfo(*touch));
}

void InputManagerComponent::Hold(Engine::Vector2 position) {
  touchDownTime_ += Engine::Time::Delta();
  if (!Engine::Camera::Main()) return;
  const Hits hits = HitsUnder(position);
  if (!hits.empty()) OnColliderHold.Raise(touchDownTime_, touchDownThreshold, hits);
  // While a joystick is held the time runs on, but the hold does not complete.
  if (touchDownTime_ < touchDownThreshold || IsJoystickHeld()) return;

  if (!hits.empty()) OnColliderHoldComplete.Raise(hits);
  // Counting starts again from 0, so a finger that stays down completes a further hold after
  // another 0.8 seconds. tapCancelled_ keeps its release from counting as a tap.
  touchDownTime_ = 0;
  tapCancelled_ = true;
}

void InputManagerComponent::TouchEnd(int id, const TouchInfo* touch, Engine::Vector2 position, bool isTap) {
  touchDownTime_ = 0;
  if (!touch) return;
  // With a joystick held, the touch leaves the list without an end or tap event.
  if (!IsJoystickHeld()) {
    // Copied, because a listener of OnTouchEnd may reset the list that touch points into; the
    // erasing below goes by id for the same reason.
    const TouchInfo ended = *touch;
    const Engine::Vector2 strayed = glm::abs(position - ended.StartPosition);
    OnTouchEnd.Raise(ended);
    if (isTap && !tapCancelled_ && strayed.x <= TapTreshold.x / 2 && strayed.y <= TapTreshold.y / 2) {
      Tap(ended, position);
    }
  }
  std::erase_if(touches_, [id](const TouchInfo& any) { return any.TouchID == id; });
}

void InputManagerComponent::Tap(const TouchInfo& touch, Engine::Vector2 position) {
  OnTouchTap.Raise(touch);
  if (const Hits hits = HitsUnder(position); !hits.empty()) OnColliderClick.Raise(hits);
}

void InputManagerComponent::TouchReset() {
  touchDownTime_ = 0;
  ResetInputs();
  OnTouchReset.Raise();
}

}  // namespace Game
