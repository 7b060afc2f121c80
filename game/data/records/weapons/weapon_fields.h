#pragma once

#include <string>
#include <vector>

#include "engine/reflect/described.h"
#include "game/data/enumerations/target_class.h"
#include "game/data/enumerations/weapon_enumerations.h"
#include "game/effects/gameplay_effect.h"

namespace Game {

// The cells of a weapon, tool or consumable. The record of one level has them, and so has the control row from which
// the records of all levels are made.
struct WeaponFields {
  EWeaponType WeaponType = EWeaponType::Weapon;
  Game::WeaponCategory WeaponCategory = Game::WeaponCategory::Gather;
  std::string Group;
  std::string Class;
  std::vector<TargetClass> TargetedClasses;

  // What a hit does. Damage and MinDamage grow with the level.
  float Damage = 0;
  float MinDamage = 0;
  float ZoneDamage = 0;
  float AoeAttack = 0;
  float CriticalChance = 0;
  GameplayEffects::GameplayEffectList DamageEffects;
  float StunnedTime = 0;
  float FlinchStop = 0;
  float FlinchID = 0;
  float KnockBackDistance = 0;
  float KnockBackTotalSteps = 0;
  float RecoilDistance = 0;  // of the attacker
  int DeathExplosion = 0;    // 1 when a kill sets one off

  // Whom it reaches. The chance to hit is OptimalHitChance up to OptimalRange and falls evenly to HitChance at Range;
  // without an optimal range it never misses.
  float OptimalRange = 0;
  float OptimalHitChance = 1;
  float Range = 0;
  float HitChance = 0;
  float AutoTargetRange = 0;
  float AoeRange = 0;
  float EffectiveAngle = 0;
  float AlertRange = 0;
  float AggroMultiplierWeapon = 0;

  // Timing. -1 is not set.
  float AttackSpeed = 0;
  float DelayAttack = 0;  // before the hit lands
  float AimingTime = 0;
  float Cooldown = 0;
  float StartAttackDelay = -1;
  float AttackDuration = -1;
  float TelegraphedStartDelay = -1;
  float TelegraphedDuration = -1;
  float TelegraphedTargetFollowSpeed = -1;

  // Ammunition
  float ReloadTime = 0;
  float BulletSpeed = 0;
  int MaximumAmmoQuantity = 0;
  int AmmoQuantity = 0;

  // Consumables, and what is placed or spawned with a use
  float HealAmount = 0;
  float TimeRevive = 0;
  float TimerAnim = 0;
  float NumberOfSpawn = 0;
  int SpawnCount = 0;
  int SpawnMaxCount = 0;  // alive at once
  float DamageAreaDuration = 0;
  float DamageAreaTimeStep = 0;
  float DamageAreaDamageStep = 0;

  // One of the attacks from which a boss chooses by weight
  int AttackDataID = 0;
  float AttackDataWeight = 0;
  float AttackDataWaitTimeAfter = 0;

  // Sounds, pictures and movements
  std::string FireSFX;
  std::string ReloadSFX;
  std::string SFX_Attack;
  std::string EquipSFX;
  std::string PrimaryVFX;
  std::string SecondaryVFX;
  int AnimShootingID = 0;
  int AnimTypeID = 0;
  int AnimReloadID = 0;
  float CameraShake = 0;
  float ShakeDuration = 0;
  float ShakeFrequency = 0;

  static void Describe(Engine::ClassDescription<WeaponFields>& about);
};

}  // namespace Game
