#pragma once

#include <string>
#include <vector>

#include "content/characters/body.h"
#include "game/characters/enemies/enemy_component.h"

namespace Game::Characters {

struct EnemyKind {
  Characters::Body Body;
  std::vector<std::string> Weapons;  // of the armoury; it begins with the first
  std::string Impact;                // the effect of hits on it
  bool Flinches = true;
};

// What it drops when a player kills it: by the row that it is spawned as, else by that of its kind.
void AddLoot(EnemyComponent& enemy, const std::string& entityID);

// Weapons, loot, ears and a round to walk, which stays empty unless its spawner gives it waypoints.
void ArmEnemy(EnemyComponent& enemy, const EnemyKind& kind);

// The driver is one of the enemies' AI components.
template <class Driver>
EnemyComponent& AddEnemy(Engine::GameObject& root, const EnemyKind& kind) {
  auto& enemy = AddCharacter<EnemyComponent>(root, kind.Body);
  ArmEnemy(enemy, kind);
  root.Add<Driver>();
  return enemy;
}

}  // namespace Game::Characters
