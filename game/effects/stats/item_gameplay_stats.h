/*
 * Gives the stats of each kind of item a type of its own, with named properties over one shared
 * collection. A property passes its stat and a fallback to Read, which looks the value up at that
 * moment, so nothing is cached and a change of a stat shows at the next call. The classes form a
 * chain from usable item to weapon to ammo weapon, and code that takes a WeaponGameplayStats works
 * with each kind below it. What such code needs beyond the weapon's properties it looks up in the
 * collection itself, as DamagePerSecond does for the magazine.
 */
#pragma once

#include <limits>

#include "game/effects/stats/gameplay_stat_collection.h"

namespace Game {
// Declarations are enough here because the rows are only referred to. Passing a GearData or
// WeaponData on as a UsableItemData needs the full types, which the .cpp file includes.
class GearData;
class UsableItemData;
class WeaponData;
}  // namespace Game

// The stats of items. They begin with the values of the item's row; effects on the item change them.
namespace Game::GameplayEffects {

// Each property reads the current value of the stat of its name. An item without that stat has the value stated there,
// and the log says so.
class UsableItemGameplayStats : public GameplayStatCollection {
 public:
  explicit UsableItemGameplayStats(const UsableItemData& data);

  float MaximumDurability() const { return Read(GameplayStat::MaximumDurability, 0); }
  float DurabilityLostByHit() const { return Read(GameplayStat::DurabilityLostByHit, 0); }
  float DurabilityThreshold() const { return Read(GameplayStat::DurabilityThreshold, 0); }

 protected:
  // Protected, so that the fallback is chosen once, beside the property, and not by each caller.
  float Read(GameplayStat stat, float otherwise) const;

 private:
  // Not owned. As a reference it can't be bound to another row later, which also rules out
  // assigning one of these objects to another.
  const UsableItemData& data_;
};

// Has no property for the health it adds: that stat is read through the collection's own lookup,
// without the fallback and the warning of Read.
class GearGameplayStats : public UsableItemGameplayStats {
 public:
  explicit GearGameplayStats(const GearData& data);
};

class WeaponGameplayStats : public UsableItemGameplayStats {
 public:
  explicit WeaponGameplayStats(const WeaponData& data);

  float Damage() const { return Read(GameplayStat::Damage, 0); }
  float MinDamage() const { return Read(GameplayStat::MinDamage, 0); }
  float ZoneDamage() const { return Read(GameplayStat::ZoneDamage, 0); }
  float HitChance() const { return Read(GameplayStat::HitChance, 0); }
  // Falls back to 1, unlike HitChance, so that a missing value leaves the result of
  // DamagePerSecond unscaled.
  float OptimalHitChance() const { return Read(GameplayStat::OptimalHitChance, 1); }

  float Range() const { return Read(GameplayStat::Range, 1); }
  // Squared for comparison with squared distances, which saves a square root: a range of 5 gives
  // 25. It reads the stat twice, so a missing one is logged twice and gives 1 * 1 = 1.
  float RangeSq() const { return Range() * Range(); }
  float OptimalRange() const { return Read(GameplayStat::OptimalRange, 1); }
  float OptimalRangeSq() const { return OptimalRange() * OptimalRange(); }
  float AutoTargetRange() const { return Read(GameplayStat::AutoTargetRange, 1); }
  float AoeRange() const { return Read(GameplayStat::AoeRange, 0); }
  float AlertRange() const { return Read(GameplayStat::AlertRange, 1); }
  float AggroMultiplierWeapon() const { return Read(GameplayStat::AggroMultiplierWeapon, 1); }
  float EffectiveAngle() const { return Read(GameplayStat::EffectiveAngle, -2); }

  // Attacks per second, as DamagePerSecond takes 1 / AttackSpeed for the time of one attack. The
  // fallback of 0 makes that function answer 0 instead of dividing.
  float AttackSpeed() const { return Read(GameplayStat::AttackSpeed, 0); }
  float AttackDuration() const { return Read(GameplayStat::AttackDuration, 2); }
  float DelayAttack() const { return Read(GameplayStat::DelayAttack, 1); }
  float Cooldown() const { return Read(GameplayStat::Cooldown, 0); }
  float TelegraphedTargetFollowSpeed() const { return Read(GameplayStat::TelegraphedTargetFollowSpeed, -1); }
  float TelegraphedStartDelay() const { return Read(GameplayStat::TelegraphedStartDelay, 0); }
  float TelegraphedDuration() const { return Read(GameplayStat::TelegraphedDuration, -1); }

  float StunnedTime() const { return Read(GameplayStat::StunnedTime, 0); }
  float FlinchStop() const { return Read(GameplayStat::FlinchStop, 0); }
  float KnockBackDistance() const { return Read(GameplayStat::KnockBackDistance, 0); }
  float KnockBackTotalSteps() const { return Read(GameplayStat::KnockBackTotalSteps, 1); }
  float RecoilDistance() const { return Read(GameplayStat::RecoilDistance, 0); }
  float CameraShake() const { return Read(GameplayStat::CameraShake, 0); }
  float ShakeDuration() const { return Read(GameplayStat::ShakeDuration, 0.1f); }
  float ShakeFrequency() const { return Read(GameplayStat::ShakeFrequency, 0.1f); }

  float DamageAreaDamageStep() const { return Read(GameplayStat::DamageAreaDamageStep, 0); }
  float DamageAreaTimeStep() const { return Read(GameplayStat::DamageAreaTimeStep, 0); }
  float DamageAreaDuration() const { return Read(GameplayStat::DamageAreaDuration, 0); }
};

// Adds no stats. The inherited constructor stays explicit, so a row doesn't turn into stats
// unasked.
class ToolGameplayStats : public WeaponGameplayStats {
 public:
  using WeaponGameplayStats::WeaponGameplayStats;
};

// Its constructor creates no magazine stats; those begin with AmmoWeaponGameplayStats. Without
// them DamagePerSecond counts no pause for reloading.
class AmmoGameplayStats : public WeaponGameplayStats {
 public:
  using WeaponGameplayStats::WeaponGameplayStats;
};

class AmmoWeaponGameplayStats : public AmmoGameplayStats {
 public:
  explicit AmmoWeaponGameplayStats(const WeaponData& data);

  // Out of reach for code that holds a WeaponGameplayStats, which has to look up the stat
  // ReloadTime instead.
  float ReloadTime() const { return Read(GameplayStat::ReloadTime, 0); }
  float BulletSpeed() const { return Read(GameplayStat::BulletSpeed, 0); }
  // What can be carried has no limit. How much the weapon holds between two reloads is the stat of this name.
  float MaximumAmmoQuantity() const { return std::numeric_limits<float>::infinity(); }
};

class ConsumableGameplayStats : public WeaponGameplayStats {
 public:
  explicit ConsumableGameplayStats(const WeaponData& data);

  // Reads the stat Heal, which the constructor fills from the row's HealAmount.
  float Healt() const { return Read(GameplayStat::Heal, 0); }
  float HealthMax() const { return Healt(); }  // what a use can heal
};

}  // namespace Game::GameplayEffects
