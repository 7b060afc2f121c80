/*
 * Describes a weapon's control row as the base control plus the same cells that a finished weapon
 * record has.
 */
#include "game/data/records/weapons/weapon_data_control.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<WeaponDataControl> weaponDataControlClass("Game.WeaponDataControl");

void WeaponDataControl::Describe(Engine::ClassDescription<WeaponDataControl>& about) {
  about.Base<UsableItemDataControl>().Fields<&WeaponDataControl::Weapon>();
}

}  // namespace Game
