/*
 * Gives read access to the cells of one weapon at one level. All of them lie in a single
 * WeaponFields, the same type that the control row holds, so GenerateFrom can take over a row with
 * one assignment. Methods marked override also answer through the small contracts such as IDamage
 * or IRange, so code that needs just one aspect can do without this class; the others need the
 * concrete type. Virtual inheritance keeps a base that several contracts might share from
 * appearing twice.
 */
#pragma once

#include "game/data/records/items/item_data.h"
#include "game/data/records/weapons/weapon_fields.h"
#include "game/data/weapon_contracts.h"

namespace Game {

// A weapon, tool or consumable at one level and rarity. WeaponFields tells what its values mean.
class WeaponData final : public UsableItemData,
                         public virtual IWeaponItem,
                         public virtual IDamage,
                         public virtual IRange,
                         public virtual IAmmo,
                         public virtual IKnockback,
                         public virtual IHealing,
                         public virtual IMultipleSpawn {
 public:
  EWeaponType WeaponType() const override { return weapon_.WeaponType; }
  // Inside the class the plain name means this method, so the type needs its Game:: in front; the
  // same holds for TargetClass.
  Game::WeaponCategory WeaponCategory() const { return weapon_.WeaponCategory; }
  const std::string& Group() const { return weapon_.Group; }
  const std::string& Class() const { return weapon_.Class; }
  // The reference leads into the record itself, so its content changes when GenerateFrom runs
  // again.
  const std::vector<Game::TargetClass>& TargetedClasses() const { return weapon_.TargetedClasses; }
  // Worked out at each call from the list above, so there is no second copy to keep in step.
  Game::TargetClass TargetClass() const;  // all of them in one

  // What a hit does
  float Damage() const override { return weapon_.Damage; }
  // Scaled with the same factor as Damage but rounded up by itself, so the ratio of the two may
  // shift a little from level to level.
  float MinDamage() const override { return weapon_.MinDamage; }
  // Unlike the two values above, this one and the rest of the cells come from the control row
  // unchanged, whatever the level.
  float ZoneDamage() const override { return weapon_.ZoneDamage; }
  float AoeAttack() const override { return weapon_.AoeAttack; }
  float CriticalChance() const { return weapon_.CriticalChance; }
  const GameplayEffects::GameplayEffectList& DamageEffects() const { return weapon_.DamageEffects; }
  float StunnedTime() const { return weapon_.StunnedTime; }
  float FlinchStop() const { return weapon_.FlinchStop; }
  float FlinchID() const { return weapon_.FlinchID; }
  float KnockBackDistance() const override { return weapon_.KnockBackDistance; }
  float KnockBackTotalSteps() const { return weapon_.KnockBackTotalSteps; }
  float RecoilDistance() const override { return weapon_.RecoilDistance; }
  int DeathExplosion() const { return weapon_.DeathExplosion; }

  // Whom it reaches
  float OptimalRange() const override { return weapon_.OptimalRange; }
  // Defaults to 1, whereas HitChance defaults to 0, so a row that leaves both out doesn't have
  // equal chances.
  float OptimalHitChance() const { return weapon_.OptimalHitChance; }
  float Range() const override { return weapon_.Range; }
  float HitChance() const { return weapon_.HitChance; }
  float AutoTargetRange() const override { return weapon_.AutoTargetRange; }
  float AoeRange() const override { return weapon_.AoeRange; }
  float EffectiveAngle() const override { return weapon_.EffectiveAngle; }
  float AlertRange() const { return weapon_.AlertRange; }
  float AggroMultiplierWeapon() const override { return weapon_.AggroMultiplierWeapon; }

  // Timing
  float AttackSpeed() const override { return weapon_.AttackSpeed; }
  float DelayAttack() const override { return weapon_.DelayAttack; }
  float AimingTime() const override { return weapon_.AimingTime; }
  float Cooldown() const { return weapon_.Cooldown; }
  // From here to TelegraphedTargetFollowSpeed the values are -1 when not set. Test for that before
  // using one as a time or speed; the timings above start at 0 instead.
  float StartAttackDelay() const { return weapon_.StartAttackDelay; }
  float AttackDuration() const { return weapon_.AttackDuration; }
  float TelegraphedStartDelay() const { return weapon_.TelegraphedStartDelay; }
  float TelegraphedDuration() const { return weapon_.TelegraphedDuration; }
  float TelegraphedTargetFollowSpeed() const { return weapon_.TelegraphedTargetFollowSpeed; }

  // Ammunition
  float ReloadTime() const override { return weapon_.ReloadTime; }
  float BulletSpeed() const override { return weapon_.BulletSpeed; }
  int MaximumAmmoQuantity() const override { return weapon_.MaximumAmmoQuantity; }
  int AmmoQuantity() const override { return weapon_.AmmoQuantity; }

  // Consumables, and what is placed or spawned with a use
  float HealAmount() const override { return weapon_.HealAmount; }
  float TimeRevive() const override { return weapon_.TimeRevive; }
  float TimerAnim() const { return weapon_.TimerAnim; }
  // A cell of its own and a float, not derived from SpawnCount or SpawnMaxCount, which are whole
  // numbers.
  float NumberOfSpawn() const override { return weapon_.NumberOfSpawn; }
  int SpawnCount() const { return weapon_.SpawnCount; }
  int SpawnMaxCount() const { return weapon_.SpawnMaxCount; }
  float DamageAreaDuration() const { return weapon_.DamageAreaDuration; }
  float DamageAreaTimeStep() const { return weapon_.DamageAreaTimeStep; }
  float DamageAreaDamageStep() const { return weapon_.DamageAreaDamageStep; }

  // One of the attacks from which a boss chooses by weight
  int AttackDataID() const { return weapon_.AttackDataID; }
  float AttackDataWeight() const { return weapon_.AttackDataWeight; }
  float AttackDataWaitTimeAfter() const { return weapon_.AttackDataWaitTimeAfter; }

  // Sounds, pictures and movements
  const std::string& FireSFX() const { return weapon_.FireSFX; }
  const std::string& ReloadSFX() const { return weapon_.ReloadSFX; }
  const std::string& SFX_Attack() const { return weapon_.SFX_Attack; }
  const std::string& EquipSFX() const { return weapon_.EquipSFX; }
  const std::string& PrimaryVFX() const { return weapon_.PrimaryVFX; }
  const std::string& SecondaryVFX() const { return weapon_.SecondaryVFX; }
  int AnimShootingID() const { return weapon_.AnimShootingID; }
  int AnimTypeID() const { return weapon_.AnimTypeID; }
  int AnimReloadID() const { return weapon_.AnimReloadID; }
  float CameraShake() const { return weapon_.CameraShake; }
  float ShakeDuration() const { return weapon_.ShakeDuration; }
  float ShakeFrequency() const { return weapon_.ShakeFrequency; }

  // Above level 1, and except for tools, previousItem must be the weapon made for the level
  // before, because its damage is the base of the new one. A control that isn't a
  // WeaponDataControl fills in just the part of the base class.
  void GenerateFrom(const UsableItemDataControl& control, int atLevel, const std::vector<float>& levelScaling,
                    const UsableItemData* previousItem) override;

  static void Describe(Engine::ClassDescription<WeaponData>& about);

 private:
  // Described through Fields, which is given no key, unlike the single members of other records. A
  // new cell therefore belongs in WeaponFields, where the control row gets it too and the
  // assignment in GenerateFrom carries it over.
  WeaponFields weapon_;
};

}  // namespace Game
