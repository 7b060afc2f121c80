/*
 * Puts a named figure into a place and hangs a trigger sphere on it that carries the same name for
 * dialogue.
 */
#include "content/figures/neighbour.h"

#include "content/figures/figure.h"
#include "content/kit/model.h"
#include "engine/physics/colliders.h"
#include "game/core/game_layers.h"
#include "game/quests/dialogue/dialogue_manager.h"

namespace Game::Figures {

void AddEarshot(Engine::GameObject& speaker, const std::string& name, float metres) {
  Engine::GameObject& zone = speaker.AddChild("Earshot");
  // The layer is set on the child alone, so the speaker keeps its own layer and its own colliders
  // stay as they were.
  zone.SetLayer(GameLayers::IgnoreRaycast);
  auto& sphere = zone.Add<Engine::SphereCollider>();
  sphere.SetRadius(metres);
  sphere.SetTrigger(true);
  zone.Add<TriggerDialogueComponent>().ObjectName = name;
}

Engine::GameObject& AddNeighbour(Engine::GameObject& place, const std::string& name, const Kit::Placement& where,
                                 float earshot) {
  Engine::GameObject& neighbour = Kit::AddPart(place, name, where);
  AddFigure(neighbour, name);
  AddEarshot(neighbour, name, earshot);
  return neighbour;
}

}  // namespace Game::Figures
