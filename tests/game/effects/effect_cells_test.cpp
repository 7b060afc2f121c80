/*
 * Checks how text becomes effects, first a single modifier cell and then whole table rows.
 * EffectTable ships the rows Burn and Slow and hands them to metaData_; the tests build effects
 * from them through FromData or name them in a list. Faulty parts of a cell or list are logged and
 * left out, not thrown, so LogLines is set up before the reading.
 */
#include "game/effects/effect_cells.h"

#include <gtest/gtest.h>

#include "engine/json/serializer.h"
#include "engine/reflect/description.h"
#include "game/data/record_columns.h"
#include "game/data/tables/effect_tables.h"
#include "game/effects/gameplay_damage_data.h"
#include "game/effects/gameplay_effect_data.h"
#include "game/effects/stats/game_stat_modifier_calculation.h"
#include "game/effects/tags/gameplay_tags.h"
#include "log_lines.h"

namespace Game {
namespace {

using namespace GameplayEffects;

TEST(StatModifierCell, SetsWhatItNames) {
  Engine::Serializer serializer;
  GameplayTags::RegisterTag("Status.Burning");
  LogLines log;
  // A repeated name keeps its last value, -1.5e1 or -15, and a stat may be given by number, as 72.
  // Spaces do no harm. Parts without a name or without a value, the last two, are passed over and
  // not logged.
  const auto burns = serializer.Read<GameStatModifier>(
      "Stat:Health, Operation : Multiply,Coefficient:2,Coefficient:-1.5e1,BackingStat:72,BackingStatSource:Source,"
      "BackingStatValue:Base,PreCoefficientAdd:1,PostCoefficientAdd:2,require:Status.Burning,:5,Coefficient");
  EXPECT_EQ(burns.Stat, GameplayStat::Health);
  EXPECT_EQ(burns.Operation, ModifierOp::Multiply);
  EXPECT_EQ(burns.Coefficient, -15);
  EXPECT_EQ(burns.PreCoefficientAdd, 1);
  EXPECT_EQ(burns.PostCoefficientAdd, 2);
  EXPECT_EQ(burns.BackingStat, GameplayStat::CriticalChance);
  EXPECT_EQ(burns.BackingStatSource, BackingStatSource::Source);
  EXPECT_EQ(burns.BackingStatValue, BackingStatValue::Base);
  EXPECT_TRUE(burns.ApplicationTagRequirements.RequireTags.HasTagExact(GameplayTag("Status.Burning")));
  EXPECT_TRUE(log.lines.empty());

  // Names are matched with their case, so operation fails. Each faulty part costs a log line and
  // leaves its field at the default, such as None or 1, without stopping the parts after it.
  const auto wrong = serializer.Read<GameStatModifier>("Stat:Helth,operation:Add,Coefficient:much");
  EXPECT_EQ(wrong.Stat, GameplayStat::None);
  EXPECT_EQ(wrong.Coefficient, 1);
  EXPECT_EQ(log.lines,
            (std::vector<std::string>{"Failed to parse (Stat:Helth) while parsing a GameStatModifier",
                                      "Failed to parse (operation:Add) while parsing a GameStatModifier",
                                      "Failed to parse (Coefficient:much) while parsing a GameStatModifier"}));
}

class HalvingCalculation : public GameStatModifierCalculation {
 public:
  HalvingCalculation() { CaptureForModify(GameplayStat::Health, ModifierOp::Multiply); }
  static void Describe(Engine::ClassDescription<HalvingCalculation>& about) {
    about.Interface<GameStatModifierCalculation>();
  }

 private:
  Magnitudes ExecuteCalculateMagnitude(EffectContext&) override { return {{GameplayStat::Health, 0.5f}}; }
};
// Registers the class so that a cell can find it. The cell writes HalvingCalculation, without the
// leading Game.
const Engine::Described<HalvingCalculation> halvingCalculationClass("Game.HalvingCalculation");

struct EffectTable : RecordFixture {
  EffectTable() {
    // Burn leaves out Modifier_2 and Calculation_1, and Slow names a calculation that is not
    // found; the tests below rely on these gaps.
    Ship("GameplayEffects", R"([
      {"ID": "Burn", "DurationPolicy": "HasDuration", "Duration": "4", "Period": 1, "Modifier_1": "Stat:Health",
       "Modifier_3": "Stat:Range", "Calculation_2": "HalvingCalculation", "GrantedTags": "Cue.Visual",
       "EffectTags": "Event", "ApplicationTagRequirements": "ignore:Event", "OngoingTagRequirements": "ignore:Cue"},
      {"ID": "Slow", "Enabled": false, "Calculation_1": "HalvingCalculation", "Calculation_2": "NoCalculation"}])");
    metaData_->Effects.gameplayEffectData =
        Initialized().GetDictionary<GameplayEffectData>("GameplayEffects", &GameplayEffectData::ID);
  }
};

TEST_F(EffectTable, HasItsColumns) {
  EXPECT_COLUMNS(GameplayEffectData, Description, Duration, Period, Range);
  EXPECT_COLUMNS(GameplayDamageData, GlancingColor, GlancingScale, NormalColor, NormalScale, CriticalColor,
                 CriticalScale);
  // The cells come in reverse, so counting upward proves that the modifiers follow the column
  // numbers. The check for 5 makes sure that none was missing.
  const auto& full = Read<GameplayEffectData>(R"({"Modifier_5": "Coefficient:5", "Modifier_4": "Coefficient:4",
      "Modifier_3": "Coefficient:3", "Modifier_2": "Coefficient:2", "Modifier_1": "Coefficient:1"})");
  float place = 0;
  for (const GameStatModifier& modifier : full.Modifiers()) EXPECT_EQ(modifier.Coefficient, ++place);
  EXPECT_EQ(place, 5);
}

TEST_F(EffectTable, MakesEffectsOfItsRows) {
  const auto burn = GameplayEffect::FromData(*metaData_->Effects.GetGameplayEffectData("Burn"));
  EXPECT_EQ(burn->ID, "Burn");
  EXPECT_EQ(burn->DurationPolicy, GameplayEffectDurationPolicy::HasDuration);
  EXPECT_EQ(burn->Duration, 4);
  EXPECT_TRUE(burn->ApplyPeriodicEffectOnApplication);
  // Modifier_3 moves up to index 1, as the gap at Modifier_2 is not kept.
  ASSERT_EQ(burn->Modifiers.size(), 2u);
  EXPECT_EQ(burn->Modifiers[1].Stat, GameplayStat::Range);
  EXPECT_TRUE(burn->GrantedTags.HasTagExact(GameplayTag("Cue.Visual")));
  EXPECT_TRUE(burn->EffectTags.HasTagExact(GameplayTag("Event")));
  EXPECT_FALSE(burn->ApplicationTagRequirements.RequirementsMet({GameplayTag("Event")}));
  EXPECT_FALSE(burn->OngoingTagRequirements.RequirementsMet({GameplayTag("Cue")}));

  const auto slow = GameplayEffect::FromData(*metaData_->Effects.GetGameplayEffectData("Slow"));
  // Slow has no DurationPolicy and becomes instant. Its unknown calculation is dropped, and it is
  // built although Enabled is false.
  EXPECT_EQ(slow->DurationPolicy, GameplayEffectDurationPolicy::Instant);
  ASSERT_EQ(slow->Calculations.size(), 1u);
  EXPECT_EQ(slow->Calculations, burn->Calculations);  // one instance for all
}

TEST_F(EffectTable, IsNamedByListsOfEffects) {
  Engine::Serializer serializer;
  serializer.Register(std::make_unique<StringToGameplayEffectListConverter>());
  LogLines log;
  // The space is trimmed, and the gap between the two commas is logged with its blank name and
  // skipped. Burn named twice gives two objects.
  const auto effects = serializer.Read<GameplayEffectList>("Burn, Slow,,Burn");
  ASSERT_EQ(effects.size(), 3u);
  EXPECT_NE(effects[0], effects[2]);
  EXPECT_EQ(serializer.Write(effects), "Burn,Slow,Burn");
  EXPECT_EQ(log.lines, std::vector<std::string>{" doesn't exist"});
}

}  // namespace
}  // namespace Game
