/*
 * Moves two weights towards those of the chosen faction over some frames, and writes them with the
 * epicentres into the fog materials at each step.
 */
#include "game/worldmap/fog/faction_select_world_map.h"

#include "engine/async/waits.h"
#include "engine/render/materials/material.h"
#include "engine/scene/frame_loop.h"

namespace Game {

void FactionSelectWorldMap::ShiftTo(Engine::Vector2 targets, float seconds) {
  // An earlier shift must end first, or two routines would pull FactionWeight towards different
  // targets.
  StopRoutines();
  (void)StartRoutine(Shift(targets, seconds));
}

Engine::Routine FactionSelectWorldMap::Shift(Engine::Vector2 targets, float seconds) {
  constexpr float asGoodAsThere = 1e-4f;
  for (float time = 0; time < seconds; time += Engine::Time::Delta()) {
    // It mixes from the present weight, not from the first one: halfway through the time, half of
    // what is left is covered.
    FactionWeight = glm::mix(FactionWeight, targets, time / seconds);
    ShowBorder();
    const Engine::Vector2 left = glm::abs(targets - FactionWeight);
    if (std::min(left.x, left.y) < asGoodAsThere) co_return;
    co_await Engine::NextFrame{};
  }
}

void FactionSelectWorldMap::ShowBorder() const {
  SetOnMaterials("_Waves", 0);
  SetOnMaterials("_FrontierWidth", 0.5f);
  for (const auto& material : FoWMaterials) {
    if (!material) continue;
    WriteEpicentre(*material, 0, FactionWeight.x);
    WriteEpicentre(*material, 1, FactionWeight.y);
  }
}

}  // namespace Game
