/*
 * Once a frame, Step reads the touches, or the mouse when there are none, and passes them to the
 * Pointer kept for each number, which calls the handlers. Only the system enabled last is read.
 * Move comes before Press and Release, as those work with the hit that it has stored.
 */
#include "engine/ui/events/event_system.h"

#include <algorithm>

#include "engine/base/game_static.h"
#include "engine/input/input.h"
#include "engine/scene/frame_system.h"
#include "engine/ui/canvas/shown_graphics.h"
#include "engine/ui/events/handlers.h"
#include "engine/ui/events/hits.h"
#include "engine/ui/graphics/graphic.h"

namespace Engine {
namespace {

GameStatic<std::vector<Ref<EventSystem>>> activeEventSystems;
GameStatic<ShownGraphics> graphicsToHit;

const FrameSystem pointerSystem(FramePhase::Input, &EventSystem::Step, /*order=*/1);

}  // namespace

EventSystem* EventSystem::Current() {
  return activeEventSystems->empty() ? nullptr : activeEventSystems->back().Get();
}

void EventSystem::OnEnabled() {
  // Step looks at the current system alone, so the one before drops its pointers when it is
  // current again.
  if (EventSystem* before = Current()) before->mustLetGo_ = true;
  activeEventSystems->emplace_back(this);
}

void EventSystem::OnDisabled() {
  mustLetGo_ = true;  // with its next frame: a handler may be running
  std::erase_if(*activeEventSystems, [this](const Ref<EventSystem>& system) { return !system || system == this; });
}

GameObject* EventSystem::HitAt(Vector2 screenPoint) {
  Layouts::Update();
  return HitAmong(graphicsToHit->OnScreen(), screenPoint);
}

bool EventSystem::IsPointerOverUi(int pointer) const {
  return std::ranges::count(overUi_, pointer) > 0;
}

void EventSystem::Step() {
  EventSystem* system = Current();
  if (!system) return;
  if (std::exchange(system->mustLetGo_, false)) {
    // The list is emptied before handlers run. A finger still down gets a new Pointer, which isn't
    // pressed, so it can't click until it goes down anew.
    for (Pointer& pointer : std::exchange(system->pointers_, {})) pointer.Leave();
  }
  system->overUi_.clear();
  if (Input::Touches().empty()) {
    system->ReadMouse();
  } else {
    system->ReadTouches();
  }
}

void EventSystem::ReadTouches() {
  PointerOf(PointerEvent::mouse, Input::MousePosition()).Leave();
  position_ = Input::Touches().front().Position;
  for (const Touch& touch : Input::Touches()) {
    Pointer& finger = PointerOf(touch.Finger, touch.Position);
    Move(finger, touch.Position);
    if (touch.Phase == TouchPhase::Began) Press(finger);
    // Release comes before Leave, or there would be no click or drop. A cancelled touch only
    // leaves.
    if (touch.Phase == TouchPhase::Ended) finger.Release();
    if (touch.Phase == TouchPhase::Ended || touch.Phase == TouchPhase::Cancelled) finger.Leave();
  }
  // The first finger moves the mouse too.
  if (IsPointerOverUi(Input::Touches().front().Finger)) overUi_.push_back(PointerEvent::mouse);
}

void EventSystem::ReadMouse() {
  if (Input::Platform() == PlatformKind::TouchScreen) return;  // it only lies where the last finger was
  position_ = Input::MousePosition();
  Pointer& mouse = PointerOf(PointerEvent::mouse, position_);
  Move(mouse, position_);
  if (Input::Mouse().WasPressed) Press(mouse);
  // A press and release within one frame do both, and so can still click.
  if (!Input::Mouse().IsHeld) mouse.Release();
  if (Input::Wheel() != Vector2(0)) mouse.TurnWheel(Input::Wheel());
}

Pointer& EventSystem::PointerOf(int number, Vector2 position) {
  const auto known =
      std::ranges::find(pointers_, number, [](const Pointer& pointer) { return pointer.State().Pointer; });
  // A new pointer starts where it is first seen, so its first Delta is zero. The reference holds
  // until another pointer is added.
  return known != pointers_.end() ? *known : pointers_.emplace_back(number, position);
}

void EventSystem::Move(Pointer& pointer, Vector2 position) {
  Layouts::Update();
  const auto threshold = static_cast<float>(DragThreshold);
  // With a threshold of 10, a press at x = 100 still counts as on its object at x = 106, even if
  // that has shrunk away; at x = 110 the plain hit test decides.
  GameObject* hit = HitAmong(graphicsToHit->OnScreen(), position, pointer.HeldStillAt(position, threshold));
  // Noted before MoveTo, so that handlers it calls already find this pointer over the UI.
  if (hit) overUi_.push_back(pointer.State().Pointer);
  pointer.MoveTo(position, hit, threshold);
}

// A control belongs to the finger that holds it: a second one would tear a stick about, and let a button go.
void EventSystem::Press(Pointer& pointer) {
  Pressed.Raise(pointer.State().Hit.Get());
  const GameObject* control = HandlerAbove<IPressHandler>(pointer.State().Hit.Get());
  // A refused pointer isn't down, so its moves and its release cause no drag or click.
  if (control && std::ranges::count(pointers_, control, &Pointer::HeldControl) > 0) return;
  pointer.Press();
}

}  // namespace Engine
