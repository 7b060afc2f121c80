/*
 * Boils a weapon's current stats down to two numbers, a range and a damage rate. In both, an
 * OptimalRange of 0 or less marks a weapon without a best range.
 */
#include "game/effects/stats/weapon_strength.h"

#include "game/effects/stats/item_gameplay_stats.h"

namespace Game::GameplayEffects {

// What has no best range is swung, and never misses.
float BestRange(const WeaponGameplayStats& weapon) {
  return weapon.OptimalRange() > 0 ? weapon.OptimalRange() : weapon.Range();
}

float DamagePerSecond(const WeaponGameplayStats& weapon) {
  if (weapon.AttackSpeed() <= 0) return 0;
  const float hitChance = weapon.OptimalRange() > 0 ? weapon.OptimalHitChance() : 1;
  // Found directly, since a weapon without a magazine is normal and shouldn't be logged.
  const GameplayStatData* magazine = weapon.Find(GameplayStat::MaximumAmmoQuantity);
  const bool isReloaded = magazine && *magazine > 0;
  // The reload is shared among the shots of a magazine: at speed 2, with 3 seconds for 6 shots, an
  // attack takes 0.5 + 0.5 = 1 second.
  const float secondsForAnAttack =
      1 / weapon.AttackSpeed() + (isReloaded ? weapon[GameplayStat::ReloadTime] / *magazine : 0);
  return weapon.Damage() * hitChance / secondsForAnAttack;
}

}  // namespace Game::GameplayEffects
