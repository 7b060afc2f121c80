#pragma once

#include <memory>
#include <vector>

#include "engine/scene/game_object.h"

namespace Game {

class HomebaseItemInstance;
class PlayerHomebase;

// What the homebase and the base of the defences have in common.
class BaseBaseComponent : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> referenceBuilding;  // that the camera shows first; else the placement chooses one
  Engine::Vector2 referencePlaceCameraGrid{0, 0};     // near this cell new buildings appear, without headquarters
  std::vector<std::shared_ptr<HomebaseItemInstance>> Buildings;  // those of the profile that belong here

  virtual void InitializeListBuildings(const PlayerHomebase&) { Buildings.clear(); }
};

}  // namespace Game
