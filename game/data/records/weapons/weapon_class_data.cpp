/*
 * Ties the name key and the two icons of a weapon class to their data keys, on top of what the
 * base record describes.
 */
#include "game/data/records/weapons/weapon_class_data.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<WeaponClassData> weaponClassDataClass("Game.WeaponClassData");

void WeaponClassData::Describe(Engine::ClassDescription<WeaponClassData>& about) {
  about.Base<OverridableData>()
      .Field<&WeaponClassData::stringID_>("StringID")
      .Field<&WeaponClassData::icon_>("Icon")
      .Field<&WeaponClassData::whiteIcon_>("WhiteIcon");
}

}  // namespace Game
