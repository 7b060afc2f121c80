/*
 * Works out which stats an effect writes, which it reads from its source, and what an instant
 * effect makes of its target. ApplyInstantEffect lists the affected stats and evaluates them one
 * by one: an override is the answer at once, otherwise the magnitudes are gathered in
 * OperationSums and applied to the base. Each result is written before the next stat is evaluated,
 * so a later stat may read what an earlier one has become.
 */
#include "game/effects/internal/effect_evaluation.h"

namespace Game::GameplayEffects::Internal {

// Tag requirements aren't asked here, so a stat is listed even if its modifier turns out not to
// count.
AffectedStatCollection GetAffectedStats(const GameplayEffect& effect) {
  AffectedStatCollection stats;
  for (const GameStatModifier& modifier : effect.Modifiers) stats.Add(modifier.Stat);
  for (const GameStatModifierCalculation* calculation : effect.Calculations) {
    for (const auto& target : calculation->TargetStats()) stats.Add(target.Stat);
  }
  return stats;
}

AffectedStatCollection GetCapturedSourceStats(const GameplayEffect& effect) {
  AffectedStatCollection stats;
  const auto add = [&](BackingStatSource source, GameplayStat stat) {
    const bool isConstant = stat == GameplayStat::None || stat == GameplayStat::One;
    if (source == BackingStatSource::Source && !isConstant) stats.Add(stat);
  };
  for (const GameStatModifier& modifier : effect.Modifiers) add(modifier.BackingStatSource, modifier.BackingStat);
  for (const GameStatModifierCalculation* calculation : effect.Calculations) {
    for (const auto& captured : calculation->CapturedStats()) add(captured.Source, captured.Stat);
  }
  return stats;
}

static float EvaluateWithBase(EffectContext& context, GameplayStat stat, float base) {
  const GameplayEffect& effect = *context.Effect;
  for (GameStatModifierCalculation* calculation : effect.Calculations) {
    // An overriding calculation wins over all modifiers, and the first one in the list over those
    // after it.
    if (calculation->Targets(stat, ModifierOp::Override)) return calculation->CalculateMagnitude(context, stat);
  }
  OperationSums sums;
  for (const GameStatModifier& modifier : effect.Modifiers) {
    if (modifier.Stat != stat || !modifier.ApplicationTagRequirements.RequirementsMet(*context.TargetTags)) continue;
    const float magnitude = modifier.CalculateMagnitude(context);
    // What was joined so far is dropped. A modifier whose tags aren't met was skipped above, so it
    // can't override.
    if (modifier.Operation == ModifierOp::Override) return magnitude;
    sums.Join(modifier.Operation, magnitude);
  }
  // The order changes the result. If a modifier multiplies by 1.5, an adding calculation gives 1.2
  // and a multiplying one 2, the factor is (1.5 + 0.2) * 2 = 3.4; the other way round it would be
  // 3.2.
  for (const StatSumModifierOp sum : {StatSumModifierOp::Add, StatSumModifierOp::Multiply}) {
    for (GameStatModifierCalculation* calculation : effect.Calculations) {
      if (calculation->SumModifierOp() != sum) continue;
      for (const auto& target : calculation->TargetStats()) {
        if (target.Stat == stat) sums.Join(target.Operation, calculation->CalculateMagnitude(context, stat), sum);
      }
    }
  }
  return sums.Apply(base);
}

AffectedStatCollection ApplyInstantEffect(EffectContext& context) {
  const AffectedStatCollection affected = GetAffectedStats(*context.Effect);
  for (const GameplayStat stat : affected) {
    // Throws when the target lacks the stat, so Find below can't answer null. Only the base is
    // written; Current stays as it was.
    const float value = EvaluateWithBase(context, stat, (*context.TargetStats)[stat].Base);
    context.TargetStats->Find(stat)->Base = value;
  }
  return affected;
}

}  // namespace Game::GameplayEffects::Internal
