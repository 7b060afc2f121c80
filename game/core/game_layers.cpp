/*
 * Names the game's layers in the engine and, in the same pass, switches off contact between four
 * of them and the layers in the table.
 */
#include "game/core/game_layers.h"

#include <utility>

#include "engine/physics/physics.h"
#include "engine/scene/scene.h"

namespace Game::GameLayers {

// SetUp walks just these entries: a new layer that is left out gets no name and isn't kept apart
// from the aloof layers.
static constexpr std::pair<int, const char*> layerNames[] = {
    {Default, "Default"},
    {IgnoreRaycast, "Ignore Raycast"},
    {UI, "UI"},
    {SeeThrough, "SeeThrough"},
    {Ground, "Ground"},
    {MainGround, "MainGround"},
    {Homebase, "Homebase"},
    {CustomizableCharacter, "CustomizableCharacter"},
    {TouchInteract, "TouchInteract"},
    {WorldMap, "WorldMap"},
    {MapRegions, "MapRegions"},
    {PostProcess, "PostProcess"},
    {Targetable, "Targetable"},
    {Minimap, "Minimap"},
};

void SetUp() {
  for (const auto& [layer, name] : layerNames) {
    Engine::Layers::Name(layer, name);
    // What is only looked at or tapped sets off no trap and stops nothing that falls.
    for (const int aloof : {UI, CustomizableCharacter, TouchInteract, Minimap}) {
      // An aloof layer is also paired with itself, so two UI objects don't meet either. Pairs of
      // aloof layers come up twice, as UI with Minimap and Minimap with UI, with the same result.
      Engine::Physics::SetLayersMeet(layer, aloof, false);
    }
  }
}

}  // namespace Game::GameLayers
