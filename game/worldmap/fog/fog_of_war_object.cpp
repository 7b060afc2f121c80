/*
 * Shares the globe among the factions by their weights in the profile and hands epicentres and
 * weights to whatever draws the borders. The backend's answer passes from FetchInfluence to
 * TakeInfluence, which only queues the new shares; OnFrame picks them up and starts a routine that
 * moves the profile's weights there. The same weights decide in whose land a point lies, and by
 * that a prefab shows the children that suit its biome.
 */
#include "game/worldmap/fog/fog_of_war_object.h"

#include "engine/async/waits.h"
#include "engine/base/log.h"
#include "engine/render/renderers/renderer.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/core/json/json.h"
#include "game/network/client/net_connection.h"
#include "game/network/live/net_world_status.h"
#include "game/network/net_manager.h"
#include "game/presentation/terrain/poly_terrain_parts.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"

namespace Game {

void FactionTerritories::WriteEpicentre(Engine::PropertyBlock& values, size_t slot, float weight) const {
  constexpr const char* properties[] = {"_PosA", "_PosB", "_PosC", "_PosD"};
  // For an empty slot nothing is written, so the property keeps the value that it had.
  if (FactionEpicenter[slot]) {
    values.SetVector(properties[slot], Engine::Vector4(FactionEpicenter[slot]->Transform.Position(), weight));
  }
}

void FactionTerritories::SetOnMaterials(const char* property, float value) const {
  for (const auto& material : FoWMaterials) {
    if (material) material->SetFloat(property, value);
  }
}

void FogOfWarObject::OnEnabled() {
  UpdateBiomes();
  // The weights of the profile are drawn first, and the map doesn't have to wait for the answer.
  if (getNetworkData && FindNet()) FetchInfluence();
}

void FogOfWarObject::FetchInfluence() {
  Net().WorldStatus.FetchFactionInfluence(
      [self = Engine::Ref(*this)](const Backend::FunctionResult& answer) {
        // The answer comes later, when this object may be gone, so the reference is tested first.
        if (self) self->TakeInfluence(answer.Result);
      },
      [](const auto& error) { Engine::Log::Information("{0}", error.Report()); });
}

void FogOfWarObject::TakeInfluence(const Engine::Json& influence) {
  try {
    // The points may come as an object or as text that holds one.
    const Engine::Json points = influence.is_string() ? Json::Load(influence.get<std::string>()) : influence;
    double sum = 0;
    for (const Engine::Json& each : points) sum += std::trunc(each.get<double>());
    // Without any points there is nothing to divide by, and the weights stay as they are.
    if (sum == 0) return;
    // Points of 30 for tundra and 10 for forest give 75 and 25. A faction that isn't listed gets
    // 0.
    const auto share = [&](const char* faction) { return static_cast<float>(100 * points.value(faction, 0.0) / sum); };
    queuedBiomeUpdate_ = {share("tundra"), share("forest")};
    if (!IsActive()) queuedBiomeUpdate_->resize(FactionEpicenter.size());
  } catch (const std::exception& error) {
    // Text that can't be parsed or points that aren't numbers end here; the weights of the profile
    // are untouched.
    Engine::Log::Error("Failed to read the faction influence from the backend: {0}", error.what());
  }
}

void FogOfWarObject::OnFrame() {
  if (!queuedBiomeUpdate_) return;
  // A running transition is stopped, since both would write the same weights. Emptying the queue
  // lets each update start only once.
  StopRoutines();
  (void)StartRoutine(ShiftWeights(*std::exchange(queuedBiomeUpdate_, std::nullopt)));
}

Engine::Routine FogOfWarObject::ShiftWeights(std::vector<float> targets) {
  const auto approach = [&](float share) {
    // The weights are fetched from the profile at each step, so no reference to them is held
    // across the waits.
    std::vector<float>& weights = Profile().Identity.FactionWeight;
    for (size_t slot = 0; slot < std::min(targets.size(), weights.size()); ++slot) {
      weights[slot] = std::lerp(weights[slot], targets[slot], share);
    }
    UpdateBiomes();
  };
  co_await Engine::Seconds{BiomeWarmupSeconds};
  for (float time = 0; time < BiomeTransitionSeconds; time += Engine::Time::Delta()) {
    approach(time / BiomeTransitionSeconds);
    co_await Engine::NextFrame{};
  }
  // The loop ends before the share reaches 1, so this last step puts the weights exactly on their
  // targets.
  approach(1);
}

void FogOfWarObject::UpdateBiomes() const {
  // What counts is whether there is a list, not what is in it: with an empty one, nothing is
  // written at all.
  if (!WorldmapRendererRoot) {
    for (const auto& material : FoWMaterials) WriteEpicentres(*material);
    return;
  }
  for (const auto& root : *WorldmapRendererRoot) {
    if (!root) continue;
    for (Engine::Renderer* renderer : root->GetAllBelow<Engine::Renderer>()) WriteEpicentres(renderer->Overrides());
  }
}

void FogOfWarObject::WriteEpicentres(Engine::PropertyBlock& values) const {
  for (size_t slot = 0; slot < FactionEpicenter.size(); ++slot) {
    WriteEpicentre(values, slot, GetBiomeWeight(static_cast<BiomeType>(slot)));
  }
}

void FogOfWarObject::SetBiomeWeight(BiomeType biome, float weight) {
  // Throws if the profile has no weight for this biome, while GetBiomeWeight answers 0 for it.
  Profile().Identity.FactionWeight.at(static_cast<size_t>(biome)) = weight;
  UpdateBiomes();
}

float FogOfWarObject::GetBiomeWeight(BiomeType biome) {
  const std::vector<float>& weights = Profile().Identity.FactionWeight;
  const auto slot = static_cast<size_t>(biome);
  return slot < weights.size() ? weights[slot] : 0;
}

// Each 20 percent of weight brings an epicentre one unit nearer: at distance 6 with weight 60 the
// score is 3, which beats distance 4.5 with weight 10 and its score of 4. An epicentre less than 4
// units away wins over any score.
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
    // Both comparisons must come before the minima are updated, or they would compare a value with
    // itself.
    if (distance < leastDistance) nearest = biome;
    if (score < leastScore) strongest = biome;
    leastDistance = std::min(leastDistance, distance);
    leastScore = std::min(leastScore, score);
  }
  // If all slots are empty, this is Tundra.
  return nearest.value_or(strongest);
}

void FogOfWarObject::SetBirdsEyeView(bool active) {
  SetWorldmapWaves(active);
  for (const auto& epicentre : FactionEpicenter) {
    if (epicentre) epicentre->SetActive(active);
  }
}

void World_PrefabsControl::OnStarted() {
  fog_ = Engine::Scenes::FindFirst<FogOfWarObject>();
  // OnEnabled does nothing while fog_ is unset, so its work is done from here as soon as the fog
  // is found.
  if (fog_) return OnEnabled();
  const Engine::GameObject* above = Object().Parent() ? Object().Parent()->Parent() : nullptr;
  Engine::Log::Warning("FogOfWarObject script not found for {0}", (above ? *above : Object()).Name);
}

void World_PrefabsControl::OnEnabled() {
  if (!fog_) return;
  const auto biome = static_cast<int>(fog_->GetFactionBiomeAtPoint(Object().Transform.Position()));
  for (const auto& child : Object().Children()) {
    // Children without an index stay as they are.
    if (const auto* index = child->Get<PrefabBiomeIndex>()) child->SetActive(index->myBiome == biome);
  }
}

}  // namespace Game
