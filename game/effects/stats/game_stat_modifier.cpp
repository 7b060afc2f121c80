/*
 * Turns a modifier into its magnitude and into text for people. The magnitude starts from a
 * backing value, which is a constant or a stat of the source or the target, and goes through a
 * linear formula. ToText spells out the same formula, so the two must be changed together.
 */
#include "game/effects/stats/game_stat_modifier.h"

#include <stdexcept>

#include "engine/base/log.h"
#include "game/core/log/pretty_print.h"
#include "game/effects/effect_context.h"

namespace Game::GameplayEffects {

static const PrettyColor<BackingStatSource> sourceColor("#64edbc");
static const PrettyColor<BackingStatValue> valueColor("#64edbc");

std::string GetSymbol(ModifierOp operation) {
  switch (operation) {
    case ModifierOp::Add:
      return "+";
    case ModifierOp::Subtract:
      return "-";
    case ModifierOp::Multiply:
      return "*";
    case ModifierOp::Divide:
      return "/";
    case ModifierOp::Override:
      return "=";
  }
  // Reached only by a value that is none of the members.
  return Engine::ToText(operation);
}

static float ReadBackingValue(const GameStatModifier& modifier, const GameplayStatData& stat, bool isPermanent) {
  switch (modifier.BackingStatValue) {
    case BackingStatValue::Automatic:
      // With a base of 100 and a current value of 130, a permanent effect gets 130 and a temporary
      // one 100. If the latter read Current, it would build on what temporary effects, perhaps
      // itself, have already added.
      return isPermanent ? stat.Current : stat.Base;
    case BackingStatValue::Current:
      return stat.Current;
    case BackingStatValue::Base:
      return stat.Base;
  }
  throw std::out_of_range("Unexpected BackingStatValue");
}

static float BackingValue(const GameStatModifier& modifier, const EffectContext& context) {
  // The constants are answered before the stats are looked up, so they need neither a source nor a
  // target.
  if (modifier.BackingStat == GameplayStat::None) return 0;
  if (modifier.BackingStat == GameplayStat::One) return 1;
  const bool isFromSource = modifier.BackingStatSource == BackingStatSource::Source;
  const GameplayStatCollection* stats = (isFromSource ? context.SourceStats : context.TargetStats).get();
  // Only the backing value becomes 0; the rest of the formula still counts, so 5 before, a
  // coefficient of 2 and 1 after give 11. A collection that is there but lacks the stat throws
  // below instead.
  if (!stats) {
    Engine::Log::Warning("Modifier {0} expects the backing stat {1} to be present on the effect source", modifier,
                         modifier.BackingStat);
    return 0;
  }
  return ReadBackingValue(modifier, (*stats)[modifier.BackingStat], context.Effect->IsPermanent());
}

float GameStatModifier::CalculateMagnitude(const EffectContext& context) const {
  // A backing value of 80 with 20 before, a coefficient of 0.5 and 3 after gives 53. Without a
  // backing stat and with the other defaults, PostCoefficientAdd alone is the magnitude.
  return (BackingValue(*this, context) + PreCoefficientAdd) * Coefficient + PostCoefficientAdd;
}

// Asks in the same order as BackingValue, so that the text shows 0 or 1 where no stat is read.
static std::string NameOfBacking(const GameStatModifier& modifier) {
  if (modifier.BackingStat == GameplayStat::None) return PrettyPrint(0);
  if (modifier.BackingStat == GameplayStat::One) return PrettyPrint(1);
  return PrettyPrint(modifier.BackingStatSource) + "." + PrettyPrint(modifier.BackingStat) + "." +
         PrettyPrint(modifier.BackingStatValue);
}

std::string ToText(const GameStatModifier& modifier) {
  const GameplayTagRequirements& requirements = modifier.ApplicationTagRequirements;
  return Engine::Format("{0} {1} (({2} + {3}) * {4}) + {5} {6}", modifier.Stat, GetSymbol(modifier.Operation),
                        NameOfBacking(modifier), modifier.PreCoefficientAdd, modifier.Coefficient,
                        modifier.PostCoefficientAdd, requirements.IsEmpty() ? "" : ToText(requirements));
}

}  // namespace Game::GameplayEffects
