/*
 * Runs a calculation for an application and checks the outcome against the stats that it declared.
 * The first request computes the magnitudes of all its stats together, and requests for the other
 * stats are answered from that result. The instance keeps one result only, under the application's
 * UniqueID, so a request for another application replaces it.
 */
#include "game/effects/stats/game_stat_modifier_calculation.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/log.h"
#include "engine/base/type_name.h"
#include "game/core/log/pretty_print.h"
#include "game/effects/effect_context.h"

namespace Game::GameplayEffects {

float GameStatModifierCalculation::CalculateMagnitude(EffectContext& context, GameplayStat forStat) {
  // An empty result counts as none, so a calculation that yields nothing runs again at each
  // request.
  if (cachedMagnitudes_.empty() || cachedContext_ != context.UniqueID) {
    // The ID is set after the run, so if the run throws, the old result and its ID still belong
    // together.
    cachedMagnitudes_ = ExecuteCalculateMagnitude(context);
    cachedContext_ = context.UniqueID;
    ValidateCalculatedMagnitudes(cachedMagnitudes_);
  }
  const float* magnitude = cachedMagnitudes_.Find(forStat);
  if (!magnitude) {
    throw std::out_of_range(
        Engine::Format("{0} has no magnitude for {1}", Engine::ShortTypeName(typeid(*this)), forStat));
  }
  return *magnitude;
}

// Both must match in one entry: a stat declared for Add is no target for Override.
bool GameStatModifierCalculation::Targets(GameplayStat stat, ModifierOp operation) const {
  return std::ranges::any_of(targetStats_, [&](const TargetStatOperation& target) {
    return target.Stat == stat && target.Operation == operation;
  });
}

// Also declares the stat as read from the target. Entries aren't merged, so a stat declared for
// two operations has its one magnitude joined to both.
void GameStatModifierCalculation::CaptureForModify(GameplayStat stat, ModifierOp operation) {
  targetStats_.push_back({stat, operation});
  capturedStats_.push_back({stat, BackingStatSource::Target});
}

// Only logs. A magnitude for an undeclared stat stays unused by evaluation, which goes by the
// declared targets, while a declared stat without a magnitude makes CalculateMagnitude throw when
// it is asked for.
void GameStatModifierCalculation::ValidateCalculatedMagnitudes(const Magnitudes& magnitudes) const {
  // The class has virtual methods, so this names the derived calculation.
  const std::string name = Engine::ShortTypeName(typeid(*this));
  const auto isTarget = [&](GameplayStat stat) {
    return std::ranges::any_of(targetStats_, [&](const auto& target) { return target.Stat == stat; });
  };
  for (const auto& [stat, magnitude] : magnitudes) {
    if (isTarget(stat)) continue;
    Engine::Log::Error("The calculation '{0} modified the stat {1}, but it wasn't on the list of target stats!", name,
                       stat);
  }
  for (const TargetStatOperation& target : targetStats_) {
    if (magnitudes.Contains(target.Stat)) continue;
    Engine::Log::Error("The calculation '{0} indicated a modification for {1}, but didn't actually modify it!", name,
                       target.Stat);
  }
}

std::string ToText(const GameStatModifierCalculation& calculation) {
  std::string text;
  for (const auto& target : calculation.TargetStats()) {
    text += PrettyPrint(target.Stat) + " " + GetSymbol(target.Operation);
  }
  return text + "  " + PrettyPrint(Engine::ShortTypeName(typeid(calculation)));
}

}  // namespace Game::GameplayEffects
