#pragma once

#include "engine/base/enumeration.h"
#include "game/effects/stats/gameplay_stat.h"
#include "game/effects/tags/gameplay_tag_requirements.h"

namespace Game::GameplayEffects {

class EffectContext;

GAME_ENUM(ModifierOp, Add, Subtract, Multiply, Divide, Override)
std::string GetSymbol(ModifierOp operation);  // "+", "-", "*", "/", "="

GAME_ENUM(BackingStatSource, Target, Source)
GAME_ENUM(BackingStatValue, Automatic, Current, Base)

// One change that an effect makes to a stat: an operation with the magnitude
//   (backing stat + PreCoefficientAdd) * Coefficient + PostCoefficientAdd
struct GameStatModifier {
  GameplayStat Stat = GameplayStat::None;
  ModifierOp Operation = ModifierOp::Add;
  float Coefficient = 1;
  float PreCoefficientAdd = 0;
  float PostCoefficientAdd = 0;
  GameplayStat BackingStat = GameplayStat::None;
  Game::GameplayEffects::BackingStatSource BackingStatSource = Game::GameplayEffects::BackingStatSource::Target;
  // Automatic reads the current value for a permanent change, the base value for a temporary one.
  Game::GameplayEffects::BackingStatValue BackingStatValue = Game::GameplayEffects::BackingStatValue::Automatic;
  // Of the target, or the modifier doesn't count.
  GameplayTagRequirements ApplicationTagRequirements = {};

  // For an application that has its target. Without a source, the source's stats count as 0.
  float CalculateMagnitude(const EffectContext& context) const;
};

std::string ToText(const GameStatModifier& modifier);

}  // namespace Game::GameplayEffects
