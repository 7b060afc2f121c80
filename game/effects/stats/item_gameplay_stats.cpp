/*
 * Fills a stat collection from an item's row and reads it back with a fallback. Construction runs
 * from the base down: the durability stats come first, then those of gear or of a weapon, and last
 * the ones for a magazine or for healing. Each constructor hands the same row to its base, so a
 * derived class creates just what it adds. Later reads go through Read, which takes the current
 * value from the collection and not from the row.
 */
#include "game/effects/stats/item_gameplay_stats.h"

#include "engine/base/log.h"
#include "game/data/records/items/gear_data.h"
#include "game/data/records/weapons/weapon_data.h"

namespace Game::GameplayEffects {

// Keeps a reference to the row besides taking its numbers, because Read names the item in the log.
// The row must therefore outlive the stats.
UsableItemGameplayStats::UsableItemGameplayStats(const UsableItemData& data) : data_(data) {
  CreateStat(GameplayStat::MaximumDurability, static_cast<float>(data.MaximumDurability()));
  CreateStat(GameplayStat::DurabilityLostByHit, static_cast<float>(data.DurabilityLostByHit()));
  CreateStat(GameplayStat::DurabilityThreshold, static_cast<float>(data.DurabilityThreshold()));
}

float UsableItemGameplayStats::Read(GameplayStat stat, float otherwise) const {
  // The test is for the presence of the stat, not for its value: a stat whose Current is 0 gives 0
  // even when the fallback is 1, and nothing is logged.
  if (const GameplayStatData* found = Find(stat)) return found->Current;
  // A miss isn't remembered, so every further read of the absent stat logs again.
  Engine::Log::Warning("Item ID:[{0}] with stat:[{1}] not found fall back to default value:[{2}]", data_.ID(), stat,
                       otherwise);
  return otherwise;
}

GearGameplayStats::GearGameplayStats(const GearData& data) : UsableItemGameplayStats(data) {
  CreateStat(GameplayStat::MaxHealthAdded, data.MaxHealthAdded());
}

WeaponGameplayStats::WeaponGameplayStats(const WeaponData& data) : UsableItemGameplayStats(data) {
  CreateStat(GameplayStat::Damage, data.Damage());
  CreateStat(GameplayStat::MinDamage, data.MinDamage());
  CreateStat(GameplayStat::Range, data.Range());
  CreateStat(GameplayStat::OptimalRange, data.OptimalRange());
  CreateStat(GameplayStat::HitChance, data.HitChance());
  CreateStat(GameplayStat::OptimalHitChance, data.OptimalHitChance());
  CreateStat(GameplayStat::AutoTargetRange, data.AutoTargetRange());
  CreateStat(GameplayStat::EffectiveAngle, data.EffectiveAngle());
  CreateStat(GameplayStat::AttackSpeed, data.AttackSpeed());
  CreateStat(GameplayStat::DelayAttack, data.DelayAttack());
  CreateStat(GameplayStat::StunnedTime, data.StunnedTime());
  CreateStat(GameplayStat::CameraShake, data.CameraShake());
  CreateStat(GameplayStat::ShakeDuration, data.ShakeDuration());
  CreateStat(GameplayStat::ShakeFrequency, data.ShakeFrequency());
  CreateStat(GameplayStat::KnockBackDistance, data.KnockBackDistance());
  CreateStat(GameplayStat::KnockBackTotalSteps, data.KnockBackTotalSteps());
  // The category becomes a number so that it can lie among the other stats; whoever reads it has
  // to cast it back.
  CreateStat(GameplayStat::WeaponCategory, static_cast<float>(data.WeaponCategory()));
  CreateStat(GameplayStat::Cooldown, data.Cooldown());
  CreateStat(GameplayStat::RecoilDistance, data.RecoilDistance());
  CreateStat(GameplayStat::AttackDuration, data.AttackDuration());
  CreateStat(GameplayStat::TelegraphedTargetFollowSpeed, data.TelegraphedTargetFollowSpeed());
  CreateStat(GameplayStat::TelegraphedStartDelay, data.TelegraphedStartDelay());
  CreateStat(GameplayStat::TelegraphedDuration, data.TelegraphedDuration());
  CreateStat(GameplayStat::FlinchStop, data.FlinchStop());
  CreateStat(GameplayStat::AggroMultiplierWeapon, data.AggroMultiplierWeapon());
  CreateStat(GameplayStat::AlertRange, data.AlertRange());
  CreateStat(GameplayStat::DamageAreaDamageStep, data.DamageAreaDamageStep());
  CreateStat(GameplayStat::DamageAreaTimeStep, data.DamageAreaTimeStep());
  CreateStat(GameplayStat::DamageAreaDuration, data.DamageAreaDuration());
  CreateStat(GameplayStat::ZoneDamage, data.ZoneDamage());
  CreateStat(GameplayStat::AoeRange, data.AoeRange());
  CreateStat(GameplayStat::CriticalChance, data.CriticalChance());
}

// AmmoGameplayStats has already created the durability and weapon stats through the constructor it
// inherits. DamagePerSecond needs the first two stats added here to spread a reload over the
// magazine.
AmmoWeaponGameplayStats::AmmoWeaponGameplayStats(const WeaponData& data) : AmmoGameplayStats(data) {
  CreateStat(GameplayStat::MaximumAmmoQuantity, static_cast<float>(data.MaximumAmmoQuantity()));
  CreateStat(GameplayStat::ReloadTime, data.ReloadTime());
  CreateStat(GameplayStat::BulletSpeed, data.BulletSpeed());
}

ConsumableGameplayStats::ConsumableGameplayStats(const WeaponData& data) : WeaponGameplayStats(data) {
  CreateStat(GameplayStat::Heal, data.HealAmount());
}

}  // namespace Game::GameplayEffects
