/*
 * Draws the path anew whenever a camera begins, from each child of the path object to the next.
 */
#include "game/presentation/objects/spline_drawer.h"

#include "engine/render/cameras/camera.h"
#include "engine/render/drawing/immediate_lines.h"

namespace Game {

void SplineDrawer::OnCreated() {
  Engine::Camera::Beginning().Subscribe<&SplineDrawer::Draw>(*this);
}

void SplineDrawer::Draw(Engine::Camera&) {
  if (!IsActive() || !PathObject) return;
  // Zero stands for no point yet: three children away from the origin give two lines.
  Engine::Vector3 previous(0);
  for (const auto& point : PathObject->Children()) {
    if (previous != Engine::Vector3(0)) Engine::ImmediateLines::Draw(previous, point->Transform.Position(), {});
    previous = point->Transform.Position();
  }
}

}  // namespace Game
