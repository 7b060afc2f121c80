#include "game/worldmap/fog/fog_of_war_object.h"

#include "game/profile/player_profile_component.h"

namespace Game {

float FogOfWarObject::GetBiomeWeight(BiomeType biome) {
  const std::vector<float>& weights = Profile().FactionWeight;
  const auto slot = static_cast<size_t>(biome);
  return slot < weights.size() ? weights[slot] : 0;
}

BiomeType FogOfWarObject::GetFactionBiomeAtPoint(Engine::Vector3 point) const {
  constexpr float weightPerUnit = 20;
  float leastDistance = 4, leastScore = 1000;  // so near to an epicentre no weight counts
  std::optional<BiomeType> nearest;
  BiomeType strongest = BiomeType::Tundra;
  for (size_t slot = 0; slot < FactionEpicenter.size(); ++slot) {
    if (!FactionEpicenter[slot]) continue;
    const auto biome = static_cast<BiomeType>(slot);
    const float distance = glm::distance(point, FactionEpicenter[slot]->Transform.Position());
    const float score = distance - GetBiomeWeight(biome) / weightPerUnit;
    if (distance < leastDistance) nearest = biome;
    if (score < leastScore) strongest = biome;
    leastDistance = std::min(leastDistance, distance);
    leastScore = std::min(leastScore, score);
  }
  return nearest.value_or(strongest);
}

void FogOfWarObject::SetBirdsEyeView(bool active) {
  for (const auto& epicentre : FactionEpicenter) {
    if (epicentre) epicentre->SetActive(active);
  }
}

}  // namespace Game
