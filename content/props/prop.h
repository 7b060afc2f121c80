#pragma once

#include <string>

#include "game/characters/targeting/targetable_component.h"
#include "game/data/enumerations/target_class.h"

// What the templates of all props have in common.
namespace Game::Props {

struct Body {
  std::string Look;
  std::string EntityID;  // its rows in EncounterSpawnableEntities, by which it has loot where no spawner placed it
  Game::TargetClass TargetClass;
  bool StandsInTheWay = true;
};

// Health, without which nothing is a target, a look, a collider for taps, and a hole in the navigation mesh.
void AddBody(TargetableComponent& target, const Body& body);

template <class Target>
Target& AddProp(Engine::GameObject& root, const Body& body) {
  auto& target = root.Add<Target>();
  AddBody(target, body);
  return target;
}

}  // namespace Game::Props
