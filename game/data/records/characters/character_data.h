/*
 * Holds everything that the data says about one character at one level: sounds, looks, movement,
 * aggro, life and resistances. Describe ties the private fields to their columns, and the getters
 * then return them unchanged, partly through the interfaces in the class heading. The exceptions
 * are BaseColor and TriggerColor, which build a colour from a stored list on each call. After
 * loading, only the spawn prefab can be replaced through a setter. PlayerData inherits all of this
 * and adds no values, but gives the player's character a type and a registered name of its own.
 */
#pragma once

#include "engine/base/vectors.h"
#include "game/data/character_contracts.h"
#include "game/data/records/items/item_data.h"
#include "game/effects/tags/gameplay_tag.h"

namespace Game {

// A kind of character at one level: an enemy, a boss, anybody whom the computer plays.
class CharacterData : public UpgradableItemData,
                      public virtual ISpawnableItem,
                      public virtual IWalkingSpeed,
                      public virtual IAggroable,
                      public virtual IPatrol,
                      public virtual IDamageableItem {
 public:
  // Sounds and effects
  float MinibossID() const { return minibossID_; }  // of the music layer that a miniboss has for itself
  const std::string& SFX_Aggro() const { return sfxAggro_; }
  const std::string& SFX_Death() const { return sfxDeath_; }
  const std::string& SFX_FootStep() const { return sfxFootStep_; }
  const std::string& SFX_Hurt() const { return sfxHurt_; }
  const std::string& SFX_Idle() const { return sfxIdle_; }
  const std::string& SFX_Spawn() const { return sfxSpawn_; }
  const std::string& SFX_Trapped() const { return sfxTrapped_; }
  const std::string& VFX_Impact() const { return vfxImpact_; }  // of hits on the character

  // Looks
  const std::string& SpawnPrefab() const override { return spawnPrefab_; }
  // Changes the record itself and not one spawned character, so whoever reads this record
  // afterwards gets the new prefab.
  void SetSpawnPrefab(const std::string& prefab) override { spawnPrefab_ = prefab; }
  const std::string& CharacterClassIcon() const { return characterClassIcon_; }
  // Refers to the list inside the record. Copy it if it has to outlive the record.
  const std::vector<GameplayEffects::GameplayTag>& GameplayTags() const { return gameplayTags_; }

  // Moving
  float WalkSpeed() const override { return walkSpeed_; }
  float RunSpeed() const override { return runSpeed_; }
  float SprintSpeed() const { return sprintSpeed_; }
  // The speeds at which the animations play as they were made.
  float BaseAnimWalkSpeed() const override { return baseAnimWalkSpeed_; }
  float BaseAnimRunSpeed() const override { return baseAnimRunSpeed_; }
  float SpeedTransitionTime() const override { return speedTransitionTime_; }
  float SprintStamina() const { return sprintStamina_; }                  // when rested
  // SprintStamina divided by this is a time in seconds: 10 of stamina at 2 a second is used up in
  // 5.
  float StaminaDepletionSpeed() const { return staminaDepletionSpeed_; }  // a second
  float StaminaRechargeSpeed() const { return staminaRechargeSpeed_; }    // a second
  float StaminaRechargeDelay() const { return staminaRechargeDelay_; }
  float StaminaFullRechargeDelay() const { return staminaFullRechargeDelay_; }
  float MaxPatrolMultiplier() const override { return maxPatrolMultiplier_; }
  float MinPatrolMultiplier() const override { return minPatrolMultiplier_; }
  float DifferentPatrolSpeed() const override { return differentPatrolSpeed_; }

  // Aggro
  float AggroRange() const override { return aggroRange_; }
  float AggroMultiplier() const override { return aggroMultiplier_; }          // of the aggro that it causes
  float BroadcastAggroRange() const override { return broadcastAggroRange_; }  // within which others join in
  float BroadcastAggroDelay() const { return broadcastAggroDelay_; }
  float WalkByAggroRange() const { return walkByAggroRange_; }
  float MaxAggroVisibility() const { return maxAggroVisibility_; }
  float RangePlayerAggroBase() const { return rangePlayerAggroBase_; }
  float RangeEnemyAggroBase() const { return rangeEnemyAggroBase_; }
  // The parts as the row gives them, in the order red, green, blue, with no check of how many
  // there are. BaseColor is the form that fills in missing parts.
  const std::vector<float>& BaseAggroCircleColor() const { return baseAggroCircleColor_; }
  const std::vector<float>& TriggerAggroCircleColor() const { return triggerAggroCircleColor_; }
  // Converts the list anew on each call. The parts 1 and 0.5 give red 1, green 0.5, blue 0 and
  // alpha 1, and also an error in the log. As that error comes back with each call, keep the
  // result instead of asking for it repeatedly.
  Engine::Color BaseColor() const { return ToColor(baseAggroCircleColor_); }
  Engine::Color TriggerColor() const { return ToColor(triggerAggroCircleColor_); }

  // Life and death
  int Health() const override { return health_; }
  float KnockbackResistance() const { return knockbackResistance_; }  // 1 and more cancels every knock-back
  int XPGain() const { return xpGain_; }                              // for who kills it
  const std::string& LootTable() const { return lootTable_; }
  float TimeEndDeath() const { return timeEndDeath_; }        // until the dead character is cleared
  float TimeEndDeathVFX() const { return timeEndDeathVFX_; }  // until its death effect is
  float ReviveTime() const { return reviveTime_; }            // of a boss
  float ReviveWaitTime() const { return reviveWaitTime_; }
  float IntroWaitTime() const { return introWaitTime_; }

  // The share of damage that it resists: all together, by kind, by role, race and weapon class of the attacker
  float DamageResistanceMin() const { return damageResistanceMin_; }
  float DamageResistanceMax() const { return damageResistanceMax_; }
  float ResistPhysical() const { return resistPhysical_; }
  float ResistFire() const { return resistFire_; }
  float ResistFrost() const { return resistFrost_; }
  float ResistBleed() const { return resistBleed_; }
  float ResistAcid() const { return resistAcid_; }
  float ResistTank() const { return resistTank_; }
  float ResistSniper() const { return resistSniper_; }
  float ResistStealth() const { return resistStealth_; }
  float ResistKiter() const { return resistKiter_; }
  float ResistAoE() const { return resistAoE_; }
  float ResistUndead() const { return resistUndead_; }
  float ResistHuman() const { return resistHuman_; }
  float ResistMagical() const { return resistMagical_; }
  float ResistCritter() const { return resistCritter_; }
  float ResistMelee() const { return resistMelee_; }
  float ResistSMG() const { return resistSMG_; }
  float ResistShotgun() const { return resistShotgun_; }
  float ResistPistol() const { return resistPistol_; }
  float ResistHeavy() const { return resistHeavy_; }
  float ResistSniperRifle() const { return resistSniperRifle_; }
  float ResistBow() const { return resistBow_; }
  float ResistAssaultRifle() const { return resistAssaultRifle_; }

  // Has to be a member in order to name the private fields. A new field needs an entry there too,
  // or the description won't know its column.
  static void Describe(Engine::ClassDescription<CharacterData>& about);

 private:
  // A member and not a free function, because its error message names the character by ID(). It
  // changes nothing in the record.
  Engine::Color ToColor(const std::vector<float>& parts) const;

  float minibossID_ = 0;
  std::string sfxAggro_;
  std::string sfxDeath_;
  std::string sfxFootStep_;
  std::string sfxHurt_;
  std::string sfxIdle_;
  std::string sfxSpawn_;
  std::string sfxTrapped_;
  std::string vfxImpact_;

  std::string spawnPrefab_;
  std::string characterClassIcon_;
  // Starts empty, which means a character without tags and not an error.
  std::vector<GameplayEffects::GameplayTag> gameplayTags_;

  float walkSpeed_ = 0;
  float runSpeed_ = 0;
  float sprintSpeed_ = 0;
  float baseAnimWalkSpeed_ = 0;
  float baseAnimRunSpeed_ = 0;
  float speedTransitionTime_ = 0;
  float sprintStamina_ = 0;
  float staminaDepletionSpeed_ = 0;
  float staminaRechargeSpeed_ = 0;
  float staminaRechargeDelay_ = 0;
  float staminaFullRechargeDelay_ = 0;
  float maxPatrolMultiplier_ = 0;
  float minPatrolMultiplier_ = 0;
  float differentPatrolSpeed_ = 0;

  float aggroRange_ = 0;
  float aggroMultiplier_ = 0;
  float broadcastAggroRange_ = 0;
  float broadcastAggroDelay_ = 0;
  float walkByAggroRange_ = 0;
  float maxAggroVisibility_ = 0;
  float rangePlayerAggroBase_ = 0;
  float rangeEnemyAggroBase_ = 0;
  // Kept as lists of any length because each fills a single column. The length is looked at only
  // in ToColor, so a short list goes unnoticed until somebody asks for the colour.
  std::vector<float> baseAggroCircleColor_;
  std::vector<float> triggerAggroCircleColor_;

  int health_ = 0;
  float knockbackResistance_ = 0;
  int xpGain_ = 0;
  std::string lootTable_;
  float timeEndDeath_ = 0;
  float timeEndDeathVFX_ = 0;
  float reviveTime_ = 0;
  float reviveWaitTime_ = 0;
  float introWaitTime_ = 0;

  // The two limits don't start at 0 like the resistances below. With both at 0 the range between
  // them would hold nothing but 0, while -1 to 1 leaves room on both sides, negative shares
  // included.
  float damageResistanceMin_ = -1;
  float damageResistanceMax_ = 1;
  // A share of 0 resists nothing, so a kind of damage or attacker that the row doesn't mention has
  // no effect here. Another resistance takes a field, a getter and an entry in
  // CharacterData::Describe.
  float resistPhysical_ = 0;
  float resistFire_ = 0;
  float resistFrost_ = 0;
  float resistBleed_ = 0;
  float resistAcid_ = 0;
  float resistTank_ = 0;
  float resistSniper_ = 0;
  float resistStealth_ = 0;
  float resistKiter_ = 0;
  float resistAoE_ = 0;
  float resistUndead_ = 0;
  float resistHuman_ = 0;
  float resistMagical_ = 0;
  float resistCritter_ = 0;
  float resistMelee_ = 0;
  float resistSMG_ = 0;
  float resistShotgun_ = 0;
  float resistPistol_ = 0;
  float resistHeavy_ = 0;
  float resistSniperRifle_ = 0;
  float resistBow_ = 0;
  float resistAssaultRifle_ = 0;
};

// The player's own character at one player level.
class PlayerData : public CharacterData {
 public:
  // The inherited function can't stand in for this one, because it takes a description of
  // CharacterData and not of PlayerData.
  static void Describe(Engine::ClassDescription<PlayerData>& about);
};

}  // namespace Game
