#pragma once

#include "game/effects/effect_context.h"
#include "game/effects/stats/game_stat_modifier_calculation.h"

namespace Game::GameplayEffects::Internal {

AffectedStatCollection GetAffectedStats(const GameplayEffect& effect);        // those that it writes
AffectedStatCollection GetCapturedSourceStats(const GameplayEffect& effect);  // those that it reads from its source

// Writes what the effect makes of the target's stats now. The context must have a target.
AffectedStatCollection ApplyInstantEffect(EffectContext& context);

// Joins the magnitudes of all that changes a stat to its new value. Modifiers come first, then the calculations whose
// magnitudes are added, then those that multiply. An override doesn't come here: it is the new value.
class OperationSums {
 public:
  void Join(ModifierOp operation, float magnitude, StatSumModifierOp sum = StatSumModifierOp::Add) {
    const auto join = [&](float& joined, float bias) {
      joined = sum == StatSumModifierOp::Multiply ? joined * magnitude : joined + (magnitude - bias);
    };
    if (operation == ModifierOp::Add) join(added_, 0);
    if (operation == ModifierOp::Subtract) join(subtracted_, 0);
    if (operation == ModifierOp::Multiply) join(multiplied_, 1);
    if (operation == ModifierOp::Divide) join(divided_, 1);
  }
  float Apply(float base) const { return (added_ + base - subtracted_) * multiplied_ / divided_; }

 private:
  float added_ = 0, subtracted_ = 0, multiplied_ = 1, divided_ = 1;
};

}  // namespace Game::GameplayEffects::Internal
