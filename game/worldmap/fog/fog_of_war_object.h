#pragma once

#include <array>
#include <optional>
#include <vector>

#include "engine/json/json.h"
#include "engine/scene/game_object.h"
#include "game/data/enumerations/biome_type.h"

namespace Engine {
class Material;
class PropertyBlock;
}  // namespace Engine

namespace Game {

// The epicentres of the factions, by biome, and the materials that draw their borders.
struct FactionTerritories {
  std::vector<std::shared_ptr<Engine::Material>> FoWMaterials;
  std::array<Engine::Ref<Engine::GameObject>, 4> FactionEpicenter;  // an empty slot holds no land

 protected:
  void WriteEpicentre(Engine::PropertyBlock& values, size_t slot, float weight) const;  // "_PosA" to "_PosD"
  void SetOnMaterials(const char* property, float value) const;
};

// How the factions share the globe: each biome spreads from an epicentre, as far as its weight in the profile carries.
// The weights follow the backend's standings.
class FogOfWarObject final : public Engine::Component, public FactionTerritories {
 public:
  bool getNetworkData = true;
  // If there is such a list, the renderers below these get the epicentres, in place of the materials.
  std::optional<std::vector<Engine::Ref<Engine::GameObject>>> WorldmapRendererRoot;
  Engine::Ref<Engine::GameObject> FogOfWar;
  float BiomeTransitionSeconds = 3, BiomeWarmupSeconds = 1;

  static float GetBiomeWeight(BiomeType biome);  // in percent
  void SetBiomeWeight(BiomeType biome, float weight);
  BiomeType GetFactionBiomeAtPoint(Engine::Vector3 point) const;
  void TakeInfluence(const Engine::Json& influence);  // points by faction
  void UpdateBiomes() const;
  void SetWorldmapWaves(bool active) const { SetOnMaterials("_Waves", active ? 1 : 0); }
  void SetBirdsEyeView(bool active);

 private:
  void OnEnabled() override;
  void OnStarted() override { SetBirdsEyeView(false); }
  void OnFrame() override;
  void FetchInfluence();
  void WriteEpicentres(Engine::PropertyBlock& values) const;
  Engine::Routine ShiftWeights(std::vector<float> targets);

  std::optional<std::vector<float>> queuedBiomeUpdate_;  // until the map is in view
};

// Reveals the land around a marker: a base can be moved there.
class FoWEffector : public Engine::Component {
 public:
  float VisibilityRadius = 0;
};

// The same in a box.
// Waiting: for level designers.
class FoWEffectorBox final : public FoWEffector {
 public:
  Engine::Vector3 Size() const { return Object().Transform.LocalScale(); }
};

// Of its children with a PrefabBiomeIndex it shows those of the faction in whose land it stands.
class World_PrefabsControl final : public Engine::Component {
  void OnStarted() override;
  void OnEnabled() override;

  Engine::Ref<FogOfWarObject> fog_;
};

}  // namespace Game
