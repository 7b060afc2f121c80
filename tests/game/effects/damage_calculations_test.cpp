/*
 * Tests three calculations that judge a blow: by distance, by resistance and by level. Hit is an
 * effect context with empty stats for both sides; Calculate runs a calculation on it, which
 * returns a magnitude and can leave its verdict as a tag in ContextTags. Where chance decides,
 * CountOfThousand repeats the blow and counts one verdict. Fighter goes on the game objects and
 * answers for weapon, level and radius.
 */
#include "game/effects/damage_calculations.h"

#include <gtest/gtest.h>

#include "engine/base/random.h"
#include "engine/scene/scene.h"
#include "game/data/records/characters/appearance_data.h"
#include "game/data/records/characters/level_difference_modifier_data.h"
#include "game/data/table_fixture.h"
#include "game/data/tables/effect_tables.h"
#include "game/effects/combatant.h"
#include "game/effects/effect_context.h"
#include "game/effects/tags/drovask_tags.h"

namespace Game::GameplayEffects {
namespace {

struct Fighter : Engine::Component, ICombatant {
  WeaponInHand weapon;
  int level = 1;
  float radius = 0;
  WeaponInHand GetWeaponLevelAndRarity() const override { return weapon; }
  int GetCharacterLevel() const override { return level; }
  float GetRadius() const override { return radius; }
};

struct Hit : EffectContext {
  // The tags belong to the effect, where resistance looks for the damage type and weapon group.
  // The stats start empty, so a test has to create those a calculation demands.
  explicit Hit(GameplayTagCollection effectTags = {}) : EffectContext(MakeEffect(std::move(effectTags))) {
    SourceStats = std::make_shared<GameplayStatCollection>();
    TargetStats = std::make_shared<GameplayStatCollection>();
  }
  static std::shared_ptr<GameplayEffect> MakeEffect(GameplayTagCollection tags) {
    auto effect = std::make_shared<GameplayEffect>();
    effect->EffectTags = std::move(tags);
    return effect;
  }
  float Calculate(GameStatModifierCalculation&& calculation) {
    return calculation.CalculateMagnitude(*this, GameplayStat::DamageToApply);
  }
};

// How many of a thousand hits carry the tag.
template <class Calculation>
int CountOfThousand(const GameplayTag& result, const std::function<void(Hit&)>& prepare,
                    GameplayTagCollection tags = {}) {
  int count = 0;
  for (int i = 0; i < 1000; ++i) {
    // A new Hit for each round, because the verdict stays in ContextTags and would be counted
    // again.
    Hit hit(tags);
    prepare(hit);
    hit.Calculate(Calculation());
    if (hit.ContextTags.HasTagExact(result)) ++count;
  }
  return count;
}

TEST(FalloffDamageCalculation, HitsLessOftenFartherAway) {
  // Up to 5 the chance is 1 and from 15 on it is 0.5. At 10, halfway, it is 1 - 0.5 * 0.5 = 0.75.
  const auto chance = [](float distance) { return FalloffDamageCalculation::GetHitChance(5, 15, 1, 0.5f, distance); };
  EXPECT_EQ(chance(5), 1);
  EXPECT_EQ(chance(10), 0.75f);
  EXPECT_EQ(chance(15), 0.5f);
  EXPECT_EQ(chance(99), 0.5f);
}

TEST(FalloffDamageCalculation, MeasuresFromTheEdgeOfTheTarget) {
  Engine::GameObject& attacker = Engine::Scenes::Active().Add("Attacker");
  Engine::GameObject& target = Engine::Scenes::Active().Add("Target");
  target.Add<Fighter>().radius = 2;
  const auto missesAt = [&](float distance, float optimalRange) {
    target.Transform.SetPosition({0, 0, distance});
    return CountOfThousand<FalloffDamageCalculation>(DrovaskTags::DamageResult::Miss, [&](Hit& hit) {
      hit.Instigator = &attacker;
      hit.Target = &target;
      for (const auto& [stat, value] :
           std::initializer_list<std::pair<GameplayStat, float>>{{GameplayStat::Damage, 7},
                                                                 {GameplayStat::MinDamage, 1},
                                                                 {GameplayStat::Range, 10},
                                                                 {GameplayStat::OptimalRange, optimalRange},
                                                                 {GameplayStat::HitChance, 0},
                                                                 {GameplayStat::OptimalHitChance, 1}}) {
        hit.SourceStats->CreateStat(stat, value);
      }
    });
  };
  // The radius of 2 comes off the distance: 7 counts as 5, still optimal, and 20 as 18, beyond the
  // range of 10, where the chance is 0. From 9.5 the 7.5 left lie halfway between 5 and 10, so
  // about half miss. The margin of 100 is some six standard deviations.
  EXPECT_EQ(missesAt(7, 5), 0);
  EXPECT_EQ(missesAt(20, 5), 1000);
  EXPECT_NEAR(missesAt(9.5f, 5), 500, 100);
  EXPECT_EQ(missesAt(20, 0), 0);  // without an optimal range nothing misses

  // A source without its stats makes the calculation throw; it does not count as zero damage.
  Hit unarmed;
  EXPECT_THROW(unarmed.Calculate(FalloffDamageCalculation()), std::out_of_range);
}

TEST(DamageResistanceCalculation, TakesTheGreatestResistanceThatFits) {
  const GameplayTag fire("DamageType.Fire"), gun("WeaponGroup.SMG.Light");
  const auto multiplier = [](GameplayTagCollection tags, std::map<GameplayStat, float> resistances) {
    Hit hit(std::move(tags));
    for (const auto& [stat, value] : resistances) hit.TargetStats->CreateStat(stat, value);
    const float result = hit.Calculate(DamageResistanceCalculation());
    return std::pair(result, hit.ContextTags.HasTag(DrovaskTags::DamageResult::Glancing));
  };
  const auto fireStat = GameplayStat::DamageResistanceFire, gunStat = GameplayStat::DamageResistance_WG_SMG;
  EXPECT_EQ(multiplier({fire}, {{fireStat, 0.25f}}), std::pair(0.75f, true));
  // The greatest resistance counts alone, 1 - 0.5, not the sum of both. SMG.Light falls under the
  // stat of its parent group.
  EXPECT_EQ(multiplier({fire, gun}, {{fireStat, 0.25f}, {gunStat, 0.5f}}), std::pair(0.5f, true));
  // A resistance over 1 counts as 1, or the multiplier would turn negative. DamageResistanceMax
  // lowers that ceiling: 0.75 becomes 0.5.
  EXPECT_EQ(multiplier({fire}, {{fireStat, 1.5f}}), std::pair(0.0f, true));
  EXPECT_EQ(multiplier({fire}, {{fireStat, 0.75f}, {GameplayStat::DamageResistanceMax, 0.5f}}), std::pair(0.5f, true));
  EXPECT_EQ(multiplier({fire}, {{fireStat, -0.5f}}), std::pair(1.0f, false));  // nobody strikes critically
  EXPECT_EQ(multiplier({fire}, {{gunStat, 0.5f}}), std::pair(1.0f, false));
  EXPECT_EQ(multiplier({GameplayTag("Event")}, {{fireStat, 0.5f}}), std::pair(1.0f, false));
}

TEST(DamageResistanceCalculation, FindsWeakSpotsByChance) {
  // The negative resistance opens the way to a critical hit, and CriticalChance decides how often:
  // 1000 * 0.25 = 250.
  const int critical = CountOfThousand<DamageResistanceCalculation>(
      DrovaskTags::DamageResult::Critical,
      [](Hit& hit) {
        hit.TargetStats->CreateStat(GameplayStat::DamageResistanceFire, -0.5f);
        hit.SourceStats->CreateStat(GameplayStat::CriticalChance, 0.25f);
      },
      {GameplayTag("DamageType.Fire")});
  EXPECT_NEAR(critical, 250, 90);
}

TEST_F(TableFixture, LevelResistCalculationLooksAtWeaponAndTarget) {
  Ship("RarityConstants", R"([{"ID": "rare", "RarityConstant": 1}])");
  Ship("LevelDifferenceModifiers",
       R"([{"LevelDifference": 0, "ResistChance": 0}, {"LevelDifference": -2, "ResistChance": 1}])");
  // Has to be asked before the tables are handed over below, as the row for 0 would then answer 0.
  EXPECT_EQ(LevelResistCalculation::GetResistChance(0), 1);  // no table resists everything

  metaData_->Effects.rarityConstantData = Initialized().GetTable<RarityConstantData>("RarityConstants");
  metaData_->Effects.levelDifferenceModifierData =
      metaData_->Database.GetTable<LevelDifferenceModifierData>("LevelDifferenceModifiers");
  // A difference below the lowest row still resists fully, while a rarity without a row has the
  // modifier 0.
  EXPECT_EQ(LevelResistCalculation::GetResistChance(-9), 1);
  EXPECT_EQ(LevelResistCalculation::GetRarityModifier(Rarity::Rare), 1);
  EXPECT_EQ(LevelResistCalculation::GetRarityModifier(Rarity::Epic), 0);

  Engine::GameObject& attacker = Engine::Scenes::Active().Add("Attacker");
  Engine::GameObject& target = Engine::Scenes::Active().Add("Target");
  attacker.Add<Fighter>().weapon = {.Level = 3, .Rarity = Rarity::Rare};
  Fighter& victim = target.Add<Fighter>();
  // One level of the target makes the difference between full damage and none. The table holds
  // just the chances 0 and 1, so luck plays no part.
  for (const auto& [level, damage] : {std::pair(4, 1.0f), std::pair(5, 0.0f)}) {
    victim.level = level;
    Hit hit;
    hit.Instigator = &attacker;
    hit.Target = &target;
    // Set beforehand, since a resisted blow must lose this tag and carry LevelResist instead.
    hit.ContextTags.AddTag(DrovaskTags::DamageResult::Hit);
    EXPECT_EQ(hit.Calculate(LevelResistCalculation()), damage);
    EXPECT_EQ(hit.ContextTags.HasTag(DrovaskTags::DamageResult::LevelResist), damage == 0);
    EXPECT_EQ(hit.ContextTags.HasTag(DrovaskTags::DamageResult::Hit), damage == 1);
  }
}

}  // namespace
}  // namespace Game::GameplayEffects
