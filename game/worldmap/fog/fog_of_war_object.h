#pragma once

#include <array>

#include "engine/scene/game_object.h"
#include "game/data/enumerations/biome_type.h"

namespace Game {

// How the factions share the globe: each biome spreads from an epicentre, as far as its weight in the profile carries.
class FogOfWarObject final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> FogOfWar;
  std::array<Engine::Ref<Engine::GameObject>, 4> FactionEpicenter;  // by biome; an empty slot holds no land

  static float GetBiomeWeight(BiomeType biome);  // in percent
  BiomeType GetFactionBiomeAtPoint(Engine::Vector3 point) const;
  void SetBirdsEyeView(bool active);

 private:
  void OnStarted() override { SetBirdsEyeView(false); }
};

// Reveals the land around a marker: a base can be moved there.
class FoWEffector : public Engine::Component {
 public:
  float VisibilityRadius = 0;
};

}  // namespace Game
