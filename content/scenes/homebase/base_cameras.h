#pragma once

#include "engine/scene/scene.h"
#include "game/homebase/camera/homebase_camera_component.h"

namespace Game::Homebase {

inline constexpr char walkingCameraTemplate[] = "Cameras/Homebase";  // follows the player's character

void AddMainCamera(Engine::Scene& scene);  // which the virtual ones of the base and the map steer
HomebaseCameraComponent& AddOverviewCamera(Engine::Scene& scene);

}  // namespace Game::Homebase
