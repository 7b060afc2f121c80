#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/game_object.h"
#include "engine/scene/layer_mask.h"

namespace Engine {
class Collider;
}

namespace Game {

namespace ObjectsFinderUtils {

// An empty tag or name lets all pass. Names are compared whatever their case.
std::vector<Engine::Collider*> FindObjects(Engine::Vector3 position, float areaRadius, Engine::LayerMask layerMask,
                                           std::string_view tag, std::string_view name);
Engine::GameObject* FindObjectInsideTransform(const Engine::GameObject& parent, std::string_view name);

}  // namespace ObjectsFinderUtils

// Says what an area effect looks for.
// Waiting: for level designers.
class ObjectsFinder final : public Engine::Component {
 public:
  float Radius = 0;
  Engine::LayerMask LayerMask = Engine::allLayers;
  std::string Tag, Name;

  std::vector<Engine::Collider*> FindObjects(Engine::Vector3 position) const {
    return ObjectsFinderUtils::FindObjects(position, Radius, LayerMask, Tag, Name);
  }
};

}  // namespace Game
