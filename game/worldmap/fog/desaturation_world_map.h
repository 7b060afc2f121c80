#pragma once

#include <array>
#include <vector>

#include "engine/base/subscriptions.h"
#include "engine/scene/game_object.h"

namespace Engine {
class Material;
}

namespace Game {

class MapRegionComponent;
class WorldCameraComponent;

// Above the regions: tells the materials of the land where they lie, so that what is locked looks pale.
class DesaturationWorldMap final : public Engine::Component {
 public:
  static constexpr size_t mostRegions = 25;

  // The last is the water. A level's material is that of the first renderer in it; slots may be empty.
  std::array<Engine::Ref<Engine::GameObject>, 7> worldmapLv;
  float amountDesaturation = 1, shaderMaxDistance = 19.5f;
  float waterDesaturation = 1, waterShaderDistance = 15;

  void FindAllRegionsCenterPoints();
  void FindAllRegions();
  void GetClosest();  // sends the centres, the nearest to the top of the screen first; w is 1 where it is unlocked

 private:
  void OnEnabled() override { FindAllRegionsCenterPoints(); }
  void OnStarted() override { GetClosest(); }
  void OnFrame() override;
  void OnDisabled() override;
  Engine::Material* MaterialOf(size_t level) const;

  std::vector<Engine::Ref<MapRegionComponent>> regions_;
  std::vector<Engine::Vector4> regionCenterPos_;
  Engine::Vector4 sentSettings_{0};
  Engine::Ref<WorldCameraComponent> camera_;
  Engine::Subscriptions cameraListeners_;
};

}  // namespace Game
