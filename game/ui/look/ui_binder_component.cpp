#include "game/ui/look/ui_binder_component.h"

#include "engine/render/cameras/camera.h"

namespace Game {

void UiBinderComponent::Follow() {
  const Engine::Camera* camera = Engine::Camera::Main();
  if (!camera || !targetObject) return;
  const Engine::Vector3 point = camera->WorldToScreen(targetObject->Transform.Position() + Offset3d);
  if (point.x != 0 || point.y != 0) Object().Transform.SetPosition({point.x + OffsetX, point.y + OffsetY, 0});
}

}  // namespace Game
