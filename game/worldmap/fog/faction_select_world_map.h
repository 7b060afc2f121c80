#pragma once

#include "game/worldmap/fog/fog_of_war_object.h"

namespace Game {

// For a globe on which a faction is chosen: the border between the two gives way to the one that is selected.
// Waiting: for screen designers.
class FactionSelectWorldMap final : public Engine::Component, public FactionTerritories {
 public:
  Engine::Vector2 FactionWeight{0, 0};  // tundra, forest

  void SelectTundraBiome(float transitionTime) { ShiftTo({65, 49.9f}, transitionTime); }
  void SelectForestBiome(float transitionTime) { ShiftTo({45, 65}, transitionTime); }

 private:
  void OnStarted() override { ShiftTo({50, 50}, 1); }
  void OnDisabled() override { SetOnMaterials("_FrontierWidth", 0); }
  void ShiftTo(Engine::Vector2 targets, float seconds);
  Engine::Routine Shift(Engine::Vector2 targets, float seconds);
  void ShowBorder() const;
};

}  // namespace Game
