#pragma once

#include <string>

namespace Game {

namespace GameplayEffects {
class GameplayTagCollection;
}

// "Shotgun", by the weapon's tag; empty for what is no weapon. Its texts and icons are called after it.
std::string WeaponGroupOf(const GameplayEffects::GameplayTagCollection& tags);
std::string IconOfWeaponGroup(const std::string& group);
std::string DescriptionOfWeaponGroup(const std::string& group);  // what weapons of that kind are good at

}  // namespace Game
