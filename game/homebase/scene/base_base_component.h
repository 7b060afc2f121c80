#pragma once

#include <vector>

#include "engine/scene/game_object.h"
#include "game/core/owned_things.h"

namespace Game {

class PlayerHomebase;

// What the homebase and the base of the defences have in common.
class BaseBaseComponent : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> referenceBuilding;  // that the camera shows first; else the placement chooses one
  Engine::Vector2 referencePlaceCameraGrid{0, 0};     // near this cell new buildings appear, without headquarters
  std::vector<Building> Buildings;                    // those of the profile that belong here

  virtual void InitializeListBuildings(const PlayerHomebase&) { Buildings.clear(); }
};

}  // namespace Game
