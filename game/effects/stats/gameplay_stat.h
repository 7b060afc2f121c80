#pragma once

#include "engine/base/enumeration.h"

namespace Game::GameplayEffects {

// Every number that effects read or change. Peers send the values, data names the members.
// None and One are never stored: as the backing stat of a modifier they stand for the constants 0 and 1.
GAME_ENUM(GameplayStat, None, One, Health, HealthMax, DamageToApply, DamageResistanceMin, DamageResistanceMax,
          DamageResistancePhysical, DamageResistanceFire, DamageResistanceFrost, DamageResistanceBleed,
          DamageResistanceAcid, DamageResistanceTank, DamageResistanceSniper, DamageResistanceStealth,
          DamageResistanceKiter, DamageResistanceAoE, DamageResistanceUndead, DamageResistanceHuman,
          DamageResistanceMagical, DamageResistanceCritter, DamageResistance_WG_Melee, DamageResistance_WG_SMG,
          DamageResistance_WG_Shotgun, DamageResistance_WG_Pistol, DamageResistance_WG_Heavy,
          DamageResistance_WG_SniperRifle, DamageResistance_WG_Bow, DamageResistance_WG_AssaultRifle, WalkSpeed,
          RunSpeed, SprintSpeed, BroadcastAggroRange, Heal, MaximumDurability, DurabilityLostByHit, DurabilityThreshold,
          Damage, HitChance, OptimalHitChance, MinDamage, Range, OptimalRange, MaximumAmmoQuantity, AutoTargetRange,
          EffectiveAngle, AttackSpeed, DelayAttack, StunnedTime, CameraShake, ShakeDuration, ShakeFrequency,
          KnockBackTotalSteps, WeaponCategory, KnockBackDistance, ReloadTime, Cooldown, RecoilDistance, BulletSpeed,
          AttackDuration, TelegraphedTargetFollowSpeed, TelegraphedStartDelay, TelegraphedDuration, FlinchStop,
          AggroMultiplierWeapon, AlertRange, DamageAreaDamageStep, DamageAreaTimeStep, DamageAreaDuration, ZoneDamage,
          AoeRange, MaxHealthAdded, CriticalChance, DamageResistance = 7)

inline constexpr size_t gameplayStatCount = static_cast<size_t>(GameplayStat::CriticalChance) + 1;
static_assert(gameplayStatCount == 73);  // a new stat goes to the end

}  // namespace Game::GameplayEffects
