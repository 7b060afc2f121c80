/*
 * Hooks the line drawing of the homebase's grid to the beginning of each camera, and skips it
 * while that grid is gone or inactive.
 */
#include "game/homebase/grid/grid_renderer_component.h"

#include "engine/render/cameras/camera.h"
#include "game/homebase/scene/components_accessors.h"

namespace Game {

void GridRendererComponent::OnCreated() {
  grid_ = HomebaseComponentsAccessor::GetHomebaseComponent<GridComponent>();
  Engine::Camera::Beginning().Subscribe(*this, [this](Engine::Camera&) {
    if (grid_ && grid_->IsActive()) grid_->DrawGrid();
  });
}

}  // namespace Game
