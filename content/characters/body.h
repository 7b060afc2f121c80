#pragma once

#include <optional>
#include <string>

#include "engine/online/rooms/network_view.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/character_stats_component.h"
#include "game/characters/entity/network_placement_component.h"

// What the templates of all characters have in common.
namespace Game::Characters {

struct Body {
  std::string Figure;       // one of the kit's
  std::string CharacterID;  // the subcategory of its rows in the tables
  Game::TargetClass TargetClass = Game::TargetClass::Enemy;
  float Radius = 0.4f;
  float Height = 1.8f;
  std::optional<float> Room{};  // the radius that others leave it, where its own is too narrow
};

// Health, a collider, a navigation agent, the figure with its animator, outline and steps, and what makes it a target.
void AddBody(CharacterComponent& character, CharacterStatsComponent& stats, const Body& body);

// The same character serves alone and in a room. Controls and weapons are the caller's to add.
template <class Character, class Stats = CharacterStatsComponent>
Character& AddCharacter(Engine::GameObject& root, const Body& body) {
  root.Add<Engine::NetworkView>();
  root.Add<NetworkPlacementComponent>();
  auto& character = root.Add<Character>();
  AddBody(character, root.Add<Stats>(), body);
  return character;
}

// What a player and the members of his party act with: controls, the places of their traps, and feet that
// raise dust.
void AddHands(CharacterComponent& character);

}  // namespace Game::Characters
