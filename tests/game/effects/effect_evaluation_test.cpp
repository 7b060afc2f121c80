/*
 * Checks how the modifiers and calculations of an effect become one change of a stat. Magnitudes
 * are computed from a context, joined by operation and applied to the target's stats, either
 * directly through ApplyInstantEffect or through an effects container. Further tests cover which
 * value of a backing stat is read, how long a calculated magnitude is reused, and which stats an
 * effect is reported to read and write. Effects hold plain pointers to calculations, so a
 * calculation must outlive the effects that use it.
 */
#include "game/effects/internal/effect_evaluation.h"

#include <gtest/gtest.h>

#include "game/core/log/slog.h"
#include "game/effects/active_effects_container.h"
#include "log_lines.h"

namespace Game::GameplayEffects::Internal {
namespace {

// Coefficient and backing stat keep their defaults, with which the magnitude is just the number
// passed in.
GameStatModifier Change(ModifierOp operation, float magnitude) {
  return {.Stat = GameplayStat::Health, .Operation = operation, .PreCoefficientAdd = magnitude};
}

// A context that brings its own target, so that an effect can be evaluated without objects or a
// host. It has no source stats.
struct Application : EffectContext {
  explicit Application(std::vector<GameStatModifier> modifiers,
                       std::vector<GameStatModifierCalculation*> calculations = {})
      : EffectContext(MakeEffect(std::move(modifiers), std::move(calculations))) {
    TargetStats = std::make_shared<GameplayStatCollection>();
    TargetTags = std::make_shared<GameplayTagCollection>();
    TargetStats->CreateStat(GameplayStat::Health, 100);
    TargetStats->CreateStat(GameplayStat::HealthMax, 0);
    // Base and current value differ, so that a result tells which of them was read.
    TargetStats->InitializeStat(GameplayStat::HealthMax, /*base=*/200, /*current=*/150);
  }
  static std::shared_ptr<GameplayEffect> MakeEffect(std::vector<GameStatModifier> modifiers,
                                                    std::vector<GameStatModifierCalculation*> calculations) {
    auto effect = std::make_shared<GameplayEffect>();
    effect->DurationPolicy = GameplayEffectDurationPolicy::Instant;
    effect->Modifiers = std::move(modifiers);
    effect->Calculations = std::move(calculations);
    return effect;
  }
  float HealthAfter() {
    ApplyInstantEffect(*this);
    return (*TargetStats)[GameplayStat::Health].Base;
  }
};

// Returns a fixed magnitude and counts how often it was asked. The captures declare what it
// changes and reads; the list of affected stats is built from them.
struct Calculation : GameStatModifierCalculation {
  Calculation(ModifierOp operation, float magnitude, StatSumModifierOp sum = StatSumModifierOp::Add)
      : magnitude_(magnitude) {
    CaptureForModify(GameplayStat::Health, operation);
    CaptureForRead(GameplayStat::CriticalChance, BackingStatSource::Source);
    SetSumModifierOp(sum);
  }
  Magnitudes ExecuteCalculateMagnitude(EffectContext&) override {
    ++executions;
    return {{GameplayStat::Health, magnitude_}};
  }
  float magnitude_;
  int executions = 0;
};

// An effect without an end makes of the current value what an instant one makes of the base value.
float HealthAfter(std::vector<GameStatModifier> modifiers,
                  std::vector<GameStatModifierCalculation*> calculations = {}) {
  const auto effect = Application::MakeEffect(std::move(modifiers), std::move(calculations));
  float health[2];
  for (const auto policy : {GameplayEffectDurationPolicy::Instant, GameplayEffectDurationPolicy::Infinite}) {
    effect->DurationPolicy = policy;
    // Both policies start from fresh stats and a fresh host, otherwise the second would build on
    // the result of the first.
    const auto stats = std::make_shared<GameplayStatCollection>();
    stats->CreateStat(GameplayStat::Health, 100);
    ActiveEffectsContainer host("Host");
    host.AddStats(stats);
    host.ApplyEffect(EffectContext::Create(effect, nullptr));
    // The policy is the index, so Instant and Infinite must have the values 0 and 1.
    health[static_cast<int>(policy)] = (*stats)[GameplayStat::Health];
  }
  EXPECT_FLOAT_EQ(health[0], health[1]);
  return health[0];
}

TEST(EffectEvaluation, JoinsMagnitudesByOperation) {
  const auto add = Change(ModifierOp::Add, 10), subtract = Change(ModifierOp::Subtract, 20);
  const auto half = Change(ModifierOp::Multiply, 1.5f), fifth = Change(ModifierOp::Multiply, 1.2f);
  Calculation doubles(ModifierOp::Multiply, 2, StatSumModifierOp::Multiply), adds(ModifierOp::Add, 7);
  Calculation overrides(ModifierOp::Override, 1);

  // Additions come first: 100 + 10 + 5 - 20 = 95. The multipliers add up their shares, 1 + 0.5 +
  // 0.2 = 1.7, instead of compounding to 1.8, which gives 161.5.
  EXPECT_FLOAT_EQ(HealthAfter({add, Change(ModifierOp::Add, 5), subtract, half, fifth}), 161.5f);
  // 100 * 1.7 * 2 = 340.
  EXPECT_FLOAT_EQ(HealthAfter({half, fifth}, {&doubles}), 340);  // only this one compounds
  EXPECT_EQ(HealthAfter({}, {&adds}), 107);
  EXPECT_EQ(HealthAfter({Change(ModifierOp::Divide, 4)}), 25);
  // An override discards the additions, and the first of several wins. In the next case the
  // override of a calculation beats that of a modifier.
  EXPECT_EQ(HealthAfter({add, Change(ModifierOp::Override, 7), Change(ModifierOp::Override, 8)}), 7);
  EXPECT_EQ(HealthAfter({Change(ModifierOp::Override, 7)}, {&adds, &overrides}), 1);
}

TEST(EffectEvaluation, ReadsBackingStats) {
  const GameStatModifier share{.Stat = GameplayStat::Health,
                               .Operation = ModifierOp::Override,
                               .Coefficient = 0.5f,
                               .BackingStat = GameplayStat::HealthMax};
  Application instant({share});
  // An instant effect reads the current value: 150 * 0.5 = 75. The lasting one below reads the
  // base value: 200 * 0.5 = 100.
  EXPECT_EQ(instant.HealthAfter(), 75);
  auto lasting = std::make_shared<GameplayEffect>(*instant.Effect);
  lasting->DurationPolicy = GameplayEffectDurationPolicy::Infinite;
  // The policy is taken from the effect of the context, so from here on this context counts as a
  // lasting one, whatever its name says.
  instant.Effect = lasting;
  EXPECT_EQ(share.CalculateMagnitude(instant), 100);

  GameStatModifier formula{.Coefficient = 3, .PreCoefficientAdd = 2, .PostCoefficientAdd = 1};
  formula.BackingStat = GameplayStat::One;
  // One stands for the constant 1: (1 + 2) * 3 + 1 = 10.
  EXPECT_EQ(formula.CalculateMagnitude(instant), 10);
  formula.BackingStat = GameplayStat::Damage;
  // A stat missing on the target throws, whereas one missing on the source is logged and counts as
  // 0: (0 + 2) * 3 + 1 = 7.
  EXPECT_THROW(formula.CalculateMagnitude(instant), std::out_of_range);

  LogLines log;
  SLog::SetPrettyLogging(false);
  formula.BackingStatSource = BackingStatSource::Source;
  EXPECT_EQ(formula.CalculateMagnitude(instant), 7);  // there is no source
  EXPECT_EQ(log.lines, std::vector<std::string>{"Modifier None + ((Source.Damage.Automatic + 2) * 3) + 1  expects the "
                                                "backing stat Damage to be present on the effect source"});
}

TEST(EffectEvaluation, CalculatesOnceForAnApplication) {
  Calculation calculation(ModifierOp::Add, 1);
  Application first({}, {&calculation}), second({}, {&calculation});
  first.HealthAfter();
  // The second run reuses the magnitude of the first.
  first.HealthAfter();
  EXPECT_EQ(calculation.executions, 1);
  second.HealthAfter();
  // The result for first was replaced by that for second, so it is calculated again: a calculation
  // remembers just its latest application.
  first.HealthAfter();
  EXPECT_EQ(calculation.executions, 3);
}

TEST(EffectEvaluation, KnowsWhatAnEffectReadsAndWrites) {
  GameStatModifier fromSource{.Stat = GameplayStat::Range, .BackingStat = GameplayStat::Damage};
  fromSource.BackingStatSource = BackingStatSource::Source;
  GameStatModifier constant = fromSource;
  // Reading One needs nothing from the source, so this modifier adds no captured stat, even though
  // its backing source is Source.
  constant.BackingStat = GameplayStat::One;
  Calculation calculation(ModifierOp::Add, 1);
  const Application application({fromSource, constant}, {&calculation});
  const auto list = [](const AffectedStatCollection& stats) { return std::vector(stats.begin(), stats.end()); };
  // Range is changed by two modifiers but listed once. Stats of modifiers come before those of
  // calculations.
  EXPECT_EQ(list(GetAffectedStats(*application.Effect)), (std::vector{GameplayStat::Range, GameplayStat::Health}));
  EXPECT_EQ(list(GetCapturedSourceStats(*application.Effect)),
            (std::vector{GameplayStat::Damage, GameplayStat::CriticalChance}));
}

}  // namespace
}  // namespace Game::GameplayEffects::Internal
