#pragma once

#include <string_view>

#include "engine/scene/game_object.h"
#include "game/weapons/behaviours/weapon_stats_component.h"

namespace Game {
class WeaponComponent;
}

// The templates "Weapons/<name>" and "Tools/<name>", with all that flashes and flies when they are used.
namespace Game::Armoury {

// For the template of an enemy or a tower: the weapon becomes a child, and the first is the one that it begins with.
// Throws std::invalid_argument for an unknown name.
WeaponComponent& AddWeapon(Engine::GameObject& holder, std::string_view name);

// A weapon that is no thing in a hand: teeth, a spell. It stays at its holder's feet, and takes its item from the rows
// of that subcategory.
template <class Behaviour>
Behaviour& AddAbility(Engine::GameObject& root, std::string_view subCategory) {
  root.Add<WeaponStatsComponent>().WeaponID = subCategory;
  auto& ability = root.Add<Behaviour>();
  ability.AttachToCharacterBoneParent = false;
  return ability;
}

}  // namespace Game::Armoury
