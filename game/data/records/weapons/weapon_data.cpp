/*
 * Makes the weapon record of one level from a control row and the record of the level before. The
 * row's cells are copied whole, then the two damage values are replaced by scaled ones, so levels
 * must be made in ascending order.
 */
#include "game/data/records/weapons/weapon_data.h"

#include <cmath>
#include <functional>
#include <numeric>

#include "engine/reflect/description.h"
#include "game/data/records/weapons/weapon_data_control.h"

namespace Game {

static const Engine::Described<WeaponData> weaponDataClass("Game.WeaponData");

void WeaponData::Describe(Engine::ClassDescription<WeaponData>& about) {
  about.Base<UsableItemData>()
      .Interface<IWeaponItem>()
      .Interface<IDamage>()
      .Interface<IRange>()
      .Interface<IAmmo>()
      .Interface<IKnockback>()
      .Interface<IHealing>()
      .Interface<IMultipleSpawn>()
      .Fields<&WeaponData::weapon_>();
}

TargetClass WeaponData::TargetClass() const {
  const std::vector<Game::TargetClass>& all = weapon_.TargetedClasses;
  // Joins the listed classes bit by bit into one mask; an empty list gives None.
  return std::accumulate(all.begin(), all.end(), Game::TargetClass::None, std::bit_or());
}

// Up to the next whole number, unless the value is above one by no more than a trace of its calculation.
static float RoundUp(float value) {
  const float whole = std::trunc(value);
  // 12.0005 becomes 12, and 12.3 becomes 13. Without the tolerance, float error alone could add a
  // whole point.
  return value - whole < 0.001f ? whole : std::ceil(value);
}

void WeaponData::GenerateFrom(const UsableItemDataControl& control, int atLevel, const std::vector<float>& levelScaling,
                              const UsableItemData* previousItem) {
  UsableItemData::GenerateFrom(control, atLevel, levelScaling, previousItem);
  const auto* weaponControl = dynamic_cast<const WeaponDataControl*>(&control);
  // A control of another kind leaves the weapon's cells untouched.
  if (!weaponControl) return;
  weapon_ = weaponControl->Weapon;
  // Level 1 and tools keep the damage of the row.
  if (atLevel == 1 || ItemType() == EItemType::Tool) return;
  const float factor = ScalingFactor(atLevel, levelScaling, previousItem);
  // From here on previousItem must be a weapon; it is dereferenced without a check, and another
  // type of item throws std::bad_cast.
  const auto& previousWeapon = dynamic_cast<const WeaponData&>(*previousItem);
  // Scales the rounded value of the level before, not the row's, so rounding carries on: 10 at a
  // factor of 1.15 gives 11.5, so 12, and the next level 13.8, so 14.
  weapon_.Damage = RoundUp(previousWeapon.Damage() * factor);
  weapon_.MinDamage = RoundUp(previousWeapon.MinDamage() * factor);
}

}  // namespace Game
