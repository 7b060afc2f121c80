/*
 * Checks that character rows fill their columns, that an empty row gets its defaults, and that
 * tags and circle colours are converted. The long list of columns is checked on PlayerData, while
 * the single values are read through CharacterData.
 */
#include "game/data/records/characters/character_data.h"
#include "game/effects/tags/gameplay_tags.h"
#include "record_columns.h"

namespace Game {
namespace {

class CharacterRecords : public RecordFixture {};

TEST_F(CharacterRecords, HaveTheirColumns) {
  EXPECT_COLUMNS(PlayerData, Level, RequiredXP, MinibossID, SFX_Aggro, SFX_Death, SFX_FootStep, SFX_Hurt, SFX_Idle,
                 SFX_Spawn, SFX_Trapped, KnockbackResistance, ReviveTime, ReviveWaitTime, IntroWaitTime, VFX_Impact,
                 TimeEndDeath, TimeEndDeathVFX, LootTable, CharacterClassIcon, SpawnPrefab, WalkSpeed, RunSpeed,
                 SprintSpeed, SprintStamina, StaminaDepletionSpeed, StaminaRechargeSpeed, StaminaRechargeDelay,
                 StaminaFullRechargeDelay, BaseAnimWalkSpeed, BaseAnimRunSpeed, SpeedTransitionTime, AggroRange,
                 AggroMultiplier, BroadcastAggroRange, WalkByAggroRange, MaxAggroVisibility, RangePlayerAggroBase,
                 RangeEnemyAggroBase, BroadcastAggroDelay, MaxPatrolMultiplier, MinPatrolMultiplier,
                 DifferentPatrolSpeed, Health, DamageResistanceMin, DamageResistanceMax, ResistPhysical, ResistFire,
                 ResistFrost, ResistBleed, ResistAcid, ResistTank, ResistSniper, ResistStealth, ResistKiter, ResistAoE,
                 ResistUndead, ResistHuman, ResistMagical, ResistCritter, ResistMelee, ResistSMG, ResistShotgun,
                 ResistPistol, ResistHeavy, ResistSniperRifle, ResistBow, ResistAssaultRifle, XPGain);
  // A row without columns shows the defaults: the resistance then ranges from -1 to 1, not from 0
  // to 0.
  const auto& plain = Read<CharacterData>("{}");
  EXPECT_EQ(plain.DamageResistanceMin(), -1);
  EXPECT_EQ(plain.DamageResistanceMax(), 1);

  // RegisterTag returns the tag that the reader has to yield for the same name, and the single
  // name still becomes a list.
  const auto undead = GameplayEffects::GameplayTags::RegisterTag("Enemy.Undead");
  EXPECT_EQ(Read<CharacterData>(R"({"GameplayTags": "Enemy.Undead"})").GameplayTags(), std::vector{undead});
}

TEST_F(CharacterRecords, HaveAColouredAggroCircle) {
  const auto& wolf =
      Read<CharacterData>(R"({"BaseAggroCircleColor": "1,0.5,0,0.2", "TriggerAggroCircleColor": "0.5,1"})");
  // The fourth number of the cell is not used: 0.2 is given, yet alpha is 1. The shorter cell
  // "0.5,1" leaves blue at 0 and gets the same alpha.
  EXPECT_EQ(wolf.BaseColor(), (Engine::Color{1, 0.5f, 0, 1}));
  EXPECT_EQ(wolf.TriggerColor(), (Engine::Color{0.5f, 1, 0, 1})) << "what is missing is 0";
}

}  // namespace
}  // namespace Game
