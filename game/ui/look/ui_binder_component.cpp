/*
 * Places a UI element at the screen position of a world object in each layout step, then shifts it
 * so that chosen parts stay within the safe area.
 */
#include "game/ui/look/ui_binder_component.h"

#include "engine/device/screen.h"
#include "engine/render/cameras/camera.h"
#include "engine/ui/canvas/canvas.h"

namespace Game {

void UiBinderComponent::Follow() {
  const Engine::Camera* camera = Engine::Camera::Main();
  if (!camera || !targetObject) return;
  const Engine::Vector3 point = camera->WorldToScreen(targetObject->Transform.Position() + Offset3d);
  if (point.x != 0 || point.y != 0) Object().Transform.SetPosition({point.x + OffsetX, point.y + OffsetY, 0});
  // Comes after the move, since each part is measured where it now lies. A push moves the whole
  // element, and with it the parts still to be checked.
  for (const auto& part : KeptInView) {
    if (part && part->IsActive()) KeepInView(*part);
  }
}

void UiBinderComponent::KeepInView(const Engine::RectTransform& part) const {
  const std::optional<Engine::Rect> area = part.ScreenArea();
  if (!area) return;
  // Turns the margin from canvas units into pixels: 28 at a scale of 2 keeps 56 pixels free.
  const float scale = part.RootCanvas()->ScaleFactor();
  const Engine::Screen::Area screen = Engine::Screen::SafeArea();
  const Engine::Vector2 lowest = screen.Minimum + scale * Engine::Vector2(ViewMargin.Left, ViewMargin.Bottom);
  const Engine::Vector2 highest = screen.Maximum - scale * Engine::Vector2(ViewMargin.Right, ViewMargin.Top);
  // A part whose left edge is at 20 where 56 is the lowest allowed is pushed 36 to the right. One
  // that fits has a push of zero.
  const Engine::Vector2 push =
      glm::max(lowest - area->Minimum, Engine::Vector2(0)) + glm::min(highest - area->Maximum, Engine::Vector2(0));
  Object().Transform.SetPosition(Object().Transform.Position() + Engine::Vector3(push, 0));
}

}  // namespace Game
