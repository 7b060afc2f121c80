/*
 * Applies the effects that are built in code to a small patient and reads back the stats they
 * leave. After hands the source stats to the context, applies one effect and returns a stat of the
 * target. The character effect is checked mainly by the modifiers it gets from a filled row.
 */
#include "game/effects/code_built_effects.h"

#include <gtest/gtest.h>

#include "engine/json/serializer.h"
#include "engine/reflect/class.h"
#include "game/data/records/characters/character_data.h"
#include "game/effects/active_effects_container.h"

namespace Game::GameplayEffects {
namespace {

// Health 50 of 80, hurt by something that heals 7 and hits for 9.
struct Patient {
  ActiveEffectsContainer host{"Patient"};
  std::shared_ptr<GameplayStatCollection> stats = std::make_shared<GameplayStatCollection>();
  std::shared_ptr<GameplayStatCollection> source = std::make_shared<GameplayStatCollection>();

  Patient() {
    stats->CreateStat(GameplayStat::Health, 50);
    stats->CreateStat(GameplayStat::HealthMax, 80);
    stats->CreateStat(GameplayStat::DamageToApply, 0);
    source->CreateStat(GameplayStat::Heal, 7);
    source->CreateStat(GameplayStat::Damage, 9);
    host.AddStats(stats);
  }
  float After(const NewEffect& effect, GameplayStat stat = GameplayStat::Health) {
    host.ApplyEffect(EffectContext::Create(effect, nullptr, nullptr, source));
    return (*stats)[stat];
  }
};

TEST(CodeBuiltEffects, ChangeHealth) {
  // Each line has a Patient of its own, so every result starts from health 50: healing gives 50 +
  // 7, damage 50 - 9, and the scale effect 80 * 0.5.
  EXPECT_EQ(Patient().After(ForceHealth(12)), 12);
  EXPECT_EQ(Patient().After(ResetHealthToMax()), 80);
  EXPECT_EQ(Patient().After(ReviveEffect(30)), 30);
  // Zero stands for the full maximum here, not for a revival with no health.
  EXPECT_EQ(Patient().After(ReviveEffect(0)), 80);
  EXPECT_EQ(Patient().After(GenericHealEffect()), 57);
  EXPECT_EQ(Patient().After(GenericDamageEffect()), 41);
  EXPECT_EQ(Patient().After(GenericScaleEffect(GameplayStat::Health, GameplayStat::HealthMax, 0.5f)), 40);
  EXPECT_EQ(Patient().After(NetworkSynchronizeHealthEffect(60, 200)), 60);
  EXPECT_EQ(Patient().After(NetworkSynchronizeHealthEffect(60, 200), GameplayStat::HealthMax), 200);
}

TEST(CodeBuiltEffects, SpreadDamageOverTime) {
  Patient patient;
  // 30 damage over 3 seconds with a period of 1 makes 10 each time. The first share falls on
  // application, so one second later the sum is 20.
  EXPECT_EQ(patient.After(TempDamageOverTimeEffect(30, 3, 1), GameplayStat::DamageToApply), 10);
  patient.host.UpdateWithTimeDelta(1);
  EXPECT_EQ((*patient.stats)[GameplayStat::DamageToApply], 20);
}

// The cell "ResistBow" holds the resistance to the weapon group of bows.
std::string CellOf(GameplayStat stat) {
  const std::string name = Engine::ToText(stat);
  if (Engine::ClassOf<CharacterData>()->FindMember(name)) return name;
  // A name like DamageResistance_WG_SMG loses _WG_ first and then becomes ResistSMG.
  return Engine::Replace(Engine::Replace(name, "_WG_", ""), "DamageResistance", "Resist");
}

TEST(CodeBuiltEffects, GiveCharactersTheStatsOfTheirRow) {
  CharacterData enemy;
  const auto blank = InitializeCharacterStatsEffect(enemy);
  EXPECT_EQ(blank->Modifiers.size(), 23u);
  EXPECT_THROW(Patient().After(blank), std::out_of_range);  // a crate has no walking speed

  Engine::Json row;
  for (const GameStatModifier& modifier : blank->Modifiers) {
    // Each cell holds the number of its own stat, so a value that ends up in another stat is
    // noticed.
    row[CellOf(modifier.Stat)] = static_cast<int>(modifier.Stat);
  }
  Engine::Serializer().Fill(row, enemy);
  const auto effect = InitializeCharacterStatsEffect(enemy);
  for (const GameStatModifier& modifier : effect->Modifiers) {
    EXPECT_EQ(modifier.PreCoefficientAdd, static_cast<float>(modifier.Stat)) << CellOf(modifier.Stat);
  }
}

}  // namespace
}  // namespace Game::GameplayEffects
