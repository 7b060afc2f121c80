#pragma once

#include <memory>
#include <string_view>

#include "game/presentation/lighting_data.h"
#include "game/presentation/lighting_manager.h"

namespace Engine {
class Scene;
}

// The light, weather and sound of every place: profiles.cpp has them all.
namespace Game::Lighting {

std::shared_ptr<LightingData> Profile(std::string_view name);  // throws std::invalid_argument for an unknown one

// A child "Sun" with its manager, the haze and the outline effect. The profile counts unless the place names its own.
LightingManager& AddLight(Engine::GameObject& parent, std::string_view profile = "Forest_Day");

// Makes the object a virtual camera that follows the player and shakes. Somebody else's main camera shows its view.
void AddFollowCamera(Engine::GameObject& camera);

// All that an action scene is seen with: the light, a main camera that follows the player, and the vignettes.
LightingManager& AddActionView(Engine::Scene& scene, std::string_view profile = "Forest_Day");

// Lamps that shine in the dark profiles only. Each adds a child and answers it.
Engine::GameObject& AddLamp(Engine::GameObject& parent, Engine::Vector3 position, float range = 6);
Engine::GameObject& AddHeadlight(Engine::GameObject& player);

}  // namespace Game::Lighting
