/*
 * Turns a drag over the stick's background into a direction and moves the handle along. OnDrag
 * measures the point in radii, drops a locked axis, applies the dead zone and the limit, and then
 * tells its listeners. ResetInput returns to rest and raises the same event. The floating kind
 * first moves its background to the finger.
 */
#include "game/hud/input/joystick.h"

#include "engine/base/log.h"
#include "engine/scene/game_object.h"
#include "engine/ui/canvas/canvas.h"

namespace Game {

using Engine::Vector2;

void Joystick::OnStarted() {
  if (auto* input = FindWorldInput()) input->Joystick = this;
  if (!Rectangle().RootCanvas()) Engine::Log::Error("The Joystick is not placed inside a canvas");
  // Drags are measured from the pivot, so it must be the centre for the middle to mean no input.
  background->SetPivot(Engine::Anchor::centre);
  handle->Pin(Engine::Anchor::centre);
  ResizeInputArea(inputAreaOffset());
}

void Joystick::OnDrag(const Engine::PointerEvent& event) {
  const std::optional<Vector2> point = background->ScreenToLocal(event.Position);
  if (!point || !background->Object().IsActive()) return ResetInput();

  isClicked_ = true;
  const Vector2 radius = background->Size() / 2.f;
  // With a background of 200 by 200 the radius is 100, and a point at (50, 0) gives (0.5, 0).
  input_ = *point / radius;
  if (AxisOptions == Game::AxisOptions::Horizontal) input_.y = 0;
  if (AxisOptions == Game::AxisOptions::Vertical) input_.x = 0;
  const float magnitude = length(input_);
  HandleInput(magnitude, magnitude > 0 ? input_ / magnitude : input_);
  handle->SetAnchoredPosition(input_ * radius * handleRange_);
  DragStarted.Raise(Direction());
}

void Joystick::HandleInput(float magnitude, Vector2 normalised) {
  // In between, the length is kept, so half a drag is half the strength. Beyond the rim only the
  // direction counts: (1.2, 1.6) has length 2 and becomes (0.6, 0.8).
  if (magnitude <= deadZone_) {
    input_ = {0, 0};
  } else if (magnitude > 1) {
    input_ = normalised;
  }
}

float Joystick::Snapped(Engine::Axis axis) const {
  const float value = input_[axis];
  // Makes eight directions of the two axes. For (1, 0.3) y is 16.7 degrees off and snaps to 0; for
  // (1, 0.5) it is 26.6, and both axes give 1.
  const float degreesOffOtherAxis = glm::degrees(std::atan2(std::abs(value), std::abs(input_[1 - axis])));
  return degreesOffOtherAxis < 22.5f ? 0 : glm::sign(value);
}

void Joystick::ResetInput() {
  isClicked_ = false;
  input_ = {0, 0};
  if (handle) handle->SetAnchoredPosition({0, 0});
  DragStarted.Raise(Direction());
}

Vector2 Joystick::ScreenPointToAnchoredPosition(Vector2 screenPoint) const {
  const std::optional<Vector2> point = Rectangle().ScreenToLocal(screenPoint);
  if (!point) return {0, 0};
  return InputAreaPointToDisplayAreaPoint(*point - Rectangle().Area().At(background->AnchorMaximum()),
                                          inputAreaOffset());
}

void FloatingJoystick::OnPointerDown(const Engine::PointerEvent& event) {
  // Comes before the base class takes the press, which then finds the background under the finger.
  background->SetAnchoredPosition(ScreenPointToAnchoredPosition(event.Position));
  Joystick::OnPointerDown(event);
}

void FloatingJoystick::ResizeInputArea(Vector2 offset) {
  Engine::RectTransform& area = Rectangle();
  // Grows by the offset in all, split by the pivot so that this stays in place: 100 at a pivot of
  // 0.5 adds 50 on each side.
  area.SetOffsets(area.LowerOffset() - offset * area.Pivot(), area.UpperOffset() + offset * (1.f - area.Pivot()));
}

Vector2 FloatingJoystick::InputAreaPointToDisplayAreaPoint(Vector2 point, Vector2 offset) const {
  const Vector2 corner = Rectangle().AnchoredPosition();
  // Keeps the point at least the offset away from the edges: for a corner at 0, a size of 400 and
  // an offset of 50 it lies within 50 and 350.
  return glm::min(glm::max(point, corner + offset), corner + Rectangle().Size() - offset);
}

}  // namespace Game
