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
  for (const auto& part : KeptInView) {
    if (part && part->IsActive()) KeepInView(*part);
  }
}

void UiBinderComponent::KeepInView(const Engine::RectTransform& part) const {
  constexpr float margin = 28;  // in which there is room for a caption
  const std::optional<Engine::Rect> area = part.ScreenArea();
  if (!area) return;
  const Engine::Rect taken = area->Grown(margin * part.RootCanvas()->ScaleFactor());
  const Engine::Screen::Area screen = Engine::Screen::SafeArea();
  const Engine::Vector2 push = glm::max(screen.Minimum - taken.Minimum, Engine::Vector2(0)) +
                               glm::min(screen.Maximum - taken.Maximum, Engine::Vector2(0));
  Object().Transform.SetPosition(Object().Transform.Position() + Engine::Vector3(push, 0));
}

}  // namespace Game
