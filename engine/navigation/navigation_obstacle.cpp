/*
 * Reports an obstacle's changes to the navigation world, which asks Hole for the shape to cut.
 * Moves and new shapes go through OnMoved, which queues the obstacle only if it isn't waiting
 * already, so many moves cost one cut.
 */
#include "engine/navigation/navigation_obstacle.h"

#include "engine/navigation/recast/navigation_world.h"

namespace Engine {

void NavigationObstacle::SetShape(Form form, Vector3 size, Vector3 center) {
  form_ = form;
  room_ = {center - glm::abs(size) * 0.5f, center + glm::abs(size) * 0.5f};
  OnMoved();
}

void NavigationObstacle::OnEnabled() {
  isCutting_ = true;
  Object().Transform.Watch(*this);
  OnMoved();
}

void NavigationObstacle::OnDisabled() {
  isCutting_ = false;
  Leave();
  NavigationWorld::Get().Mend(*this);
}

void NavigationObstacle::OnMoved() {
  if (!std::exchange(isWaitingToCut_, true)) NavigationWorld::Get().CutLater(*this);
}

Prism NavigationObstacle::Hole() const {
  const Transform& transform = Object().Transform;
  if (form_ == Form::Box) return Prism::Square(transform, room_);
  const Vector3 center = transform.ToWorld(room_.Center());
  // The size follows the scale but not the rotation; abs keeps mirrored objects from turning the
  // box inside out.
  const Vector3 half = glm::abs(room_.Size() * transform.Scale()) * 0.5f;
  return Prism::Round({center - half, center + half});
}

}  // namespace Engine
