#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace Engine {
struct RayHit;
}

namespace Game {

// A tap on its collider leads into the battle for the base.
// Waiting: for level designers.
class BaseDoor final : public Engine::Component {
  void OnCreated() override;
  void OnTapped(const std::vector<Engine::RayHit>& hits);
};

}  // namespace Game
