/*
 * Registers the rows for characters and for the player, ties the character's columns to private
 * fields and turns colour lists into engine colours. Registration happens when the two static
 * objects are constructed at program start, and each of them leads to the Describe of its class.
 * The columns are listed once, for CharacterData, and PlayerData refers to that class as its base.
 * ToColor works later, when BaseColor or TriggerColor is called, and reads the lists as they are
 * at that moment.
 */
#include "game/data/records/characters/character_data.h"

#include "engine/base/log.h"
#include "engine/reflect/description.h"

namespace Game {

// Nothing uses these objects by name: constructing them is what registers the classes, so they
// must stay although they look idle. Being static, their short names can't clash with those in
// other source files.
static const Engine::Described<CharacterData> character("Game.CharacterData");
static const Engine::Described<PlayerData> player("Game.PlayerData");

// C++ can't list the bases of a class at run time, so the base and the five interfaces of the
// class heading are repeated here; a change to the heading has to be made here as well. The quoted
// name is what identifies a column. Renaming a member leaves the data as it is, while changing the
// quoted name also means changing the data that uses it.
void CharacterData::Describe(Engine::ClassDescription<CharacterData>& about) {
  about.Base<UpgradableItemData>()
      .Interface<ISpawnableItem>()
      .Interface<IWalkingSpeed>()
      .Interface<IAggroable>()
      .Interface<IPatrol>()
      .Interface<IDamageableItem>()
      .Field<&CharacterData::minibossID_>("MinibossID")
      .Field<&CharacterData::sfxAggro_>("SFX_Aggro")
      .Field<&CharacterData::sfxDeath_>("SFX_Death")
      .Field<&CharacterData::sfxFootStep_>("SFX_FootStep")
      .Field<&CharacterData::sfxHurt_>("SFX_Hurt")
      .Field<&CharacterData::sfxIdle_>("SFX_Idle")
      .Field<&CharacterData::sfxSpawn_>("SFX_Spawn")
      .Field<&CharacterData::sfxTrapped_>("SFX_Trapped")
      .Field<&CharacterData::vfxImpact_>("VFX_Impact")
      .Field<&CharacterData::spawnPrefab_>("SpawnPrefab")
      .Field<&CharacterData::characterClassIcon_>("CharacterClassIcon")
      .Field<&CharacterData::gameplayTags_>("GameplayTags")
      .Field<&CharacterData::walkSpeed_>("WalkSpeed")
      .Field<&CharacterData::runSpeed_>("RunSpeed")
      .Field<&CharacterData::sprintSpeed_>("SprintSpeed")
      .Field<&CharacterData::baseAnimWalkSpeed_>("BaseAnimWalkSpeed")
      .Field<&CharacterData::baseAnimRunSpeed_>("BaseAnimRunSpeed")
      .Field<&CharacterData::speedTransitionTime_>("SpeedTransitionTime")
      .Field<&CharacterData::sprintStamina_>("SprintStamina")
      .Field<&CharacterData::staminaDepletionSpeed_>("StaminaDepletionSpeed")
      .Field<&CharacterData::staminaRechargeSpeed_>("StaminaRechargeSpeed")
      .Field<&CharacterData::staminaRechargeDelay_>("StaminaRechargeDelay")
      .Field<&CharacterData::staminaFullRechargeDelay_>("StaminaFullRechargeDelay")
      .Field<&CharacterData::maxPatrolMultiplier_>("MaxPatrolMultiplier")
      .Field<&CharacterData::minPatrolMultiplier_>("MinPatrolMultiplier")
      .Field<&CharacterData::differentPatrolSpeed_>("DifferentPatrolSpeed")
      .Field<&CharacterData::aggroRange_>("AggroRange")
      .Field<&CharacterData::aggroMultiplier_>("AggroMultiplier")
      .Field<&CharacterData::broadcastAggroRange_>("BroadcastAggroRange")
      .Field<&CharacterData::broadcastAggroDelay_>("BroadcastAggroDelay")
      .Field<&CharacterData::walkByAggroRange_>("WalkByAggroRange")
      .Field<&CharacterData::maxAggroVisibility_>("MaxAggroVisibility")
      .Field<&CharacterData::rangePlayerAggroBase_>("RangePlayerAggroBase")
      .Field<&CharacterData::rangeEnemyAggroBase_>("RangeEnemyAggroBase")
      .Field<&CharacterData::baseAggroCircleColor_>("BaseAggroCircleColor")
      .Field<&CharacterData::triggerAggroCircleColor_>("TriggerAggroCircleColor")
      .Field<&CharacterData::health_>("Health")
      .Field<&CharacterData::knockbackResistance_>("KnockbackResistance")
      .Field<&CharacterData::xpGain_>("XPGain")
      .Field<&CharacterData::lootTable_>("LootTable")
      .Field<&CharacterData::timeEndDeath_>("TimeEndDeath")
      .Field<&CharacterData::timeEndDeathVFX_>("TimeEndDeathVFX")
      .Field<&CharacterData::reviveTime_>("ReviveTime")
      .Field<&CharacterData::reviveWaitTime_>("ReviveWaitTime")
      .Field<&CharacterData::introWaitTime_>("IntroWaitTime")
      .Field<&CharacterData::damageResistanceMin_>("DamageResistanceMin")
      .Field<&CharacterData::damageResistanceMax_>("DamageResistanceMax")
      .Field<&CharacterData::resistPhysical_>("ResistPhysical")
      .Field<&CharacterData::resistFire_>("ResistFire")
      .Field<&CharacterData::resistFrost_>("ResistFrost")
      .Field<&CharacterData::resistBleed_>("ResistBleed")
      .Field<&CharacterData::resistAcid_>("ResistAcid")
      .Field<&CharacterData::resistTank_>("ResistTank")
      .Field<&CharacterData::resistSniper_>("ResistSniper")
      .Field<&CharacterData::resistStealth_>("ResistStealth")
      .Field<&CharacterData::resistKiter_>("ResistKiter")
      .Field<&CharacterData::resistAoE_>("ResistAoE")
      .Field<&CharacterData::resistUndead_>("ResistUndead")
      .Field<&CharacterData::resistHuman_>("ResistHuman")
      .Field<&CharacterData::resistMagical_>("ResistMagical")
      .Field<&CharacterData::resistCritter_>("ResistCritter")
      .Field<&CharacterData::resistMelee_>("ResistMelee")
      .Field<&CharacterData::resistSMG_>("ResistSMG")
      .Field<&CharacterData::resistShotgun_>("ResistShotgun")
      .Field<&CharacterData::resistPistol_>("ResistPistol")
      .Field<&CharacterData::resistHeavy_>("ResistHeavy")
      .Field<&CharacterData::resistSniperRifle_>("ResistSniperRifle")
      .Field<&CharacterData::resistBow_>("ResistBow")
      .Field<&CharacterData::resistAssaultRifle_>("ResistAssaultRifle");
}

// PlayerData has no fields of its own, so its base is all there is to name. A field added to that
// class would need its entry here, not in CharacterData::Describe.
void PlayerData::Describe(Engine::ClassDescription<PlayerData>& about) {
  about.Base<CharacterData>();
}

// Red, green and blue; a part that the row leaves out is 0.
Engine::Color CharacterData::ToColor(const std::vector<float>& parts) const {
  // Reports a short list but goes on, so the caller still gets a colour. An empty list gives
  // opaque black. The ID in the message tells which row to mend.
  if (parts.size() < 3) Engine::Log::Error("Character {0} has an aggro circle whose colour lacks parts", ID());
  // Compares the place with the size before reading, because the index operator of a vector does
  // no check and reading past the end is undefined.
  const auto part = [&](size_t place) { return place < parts.size() ? parts[place] : 0; };
  // Alpha is fixed at 1, and a fourth part in the row is ignored: 1, 0.5, 0, 0.3 gives red 1,
  // green 0.5, blue 0 and alpha 1.
  return {part(0), part(1), part(2), 1};
}

}  // namespace Game
