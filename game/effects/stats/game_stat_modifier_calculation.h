#pragma once

#include <span>
#include <vector>

#include "engine/base/guid.h"
#include "engine/base/ordered_map.h"
#include "game/effects/stats/game_stat_modifier.h"

namespace Game::GameplayEffects {

class EffectContext;

GAME_ENUM(StatSumModifierOp, Add, Multiply)

// Code that works out what an effect does to one or more stats, from whatever it finds in the application.
//
// Data names calculations by their class, and all effects share the one instance of a class.
class GameStatModifierCalculation {
 public:
  struct TargetStatOperation {
    GameplayStat Stat;
    ModifierOp Operation;
  };
  struct CapturedStat {
    GameplayStat Stat;
    BackingStatSource Source;
  };
  virtual ~GameStatModifierCalculation() = default;

  // Worked out once for an application, so that the dice are thrown once, as long as no other one comes in between.
  float CalculateMagnitude(EffectContext& context, GameplayStat forStat);

  // The stats that it changes.
  const std::vector<TargetStatOperation>& TargetStats() const { return targetStats_; }
  bool Targets(GameplayStat stat, ModifierOp operation) const;
  // The stats that it reads. Those of the source travel with the application.
  const std::vector<CapturedStat>& CapturedStats() const { return capturedStats_; }
  // How its magnitude joins the others of its operation.
  StatSumModifierOp SumModifierOp() const { return sumModifierOp_; }

 protected:
  using Magnitudes = Engine::OrderedMap<GameplayStat, float>;
  virtual Magnitudes ExecuteCalculateMagnitude(EffectContext& context) = 0;

  // What the constructor of a calculation declares.
  void CaptureForModify(GameplayStat stat, ModifierOp operation);
  void CaptureForRead(GameplayStat stat, BackingStatSource source) { capturedStats_.push_back({stat, source}); }
  void SetSumModifierOp(StatSumModifierOp operation) { sumModifierOp_ = operation; }

 private:
  void ValidateCalculatedMagnitudes(const Magnitudes& magnitudes) const;

  std::vector<TargetStatOperation> targetStats_;
  std::vector<CapturedStat> capturedStats_;
  StatSumModifierOp sumModifierOp_ = StatSumModifierOp::Add;
  Engine::Guid cachedContext_;
  Magnitudes cachedMagnitudes_;
};

std::string ToText(const GameStatModifierCalculation& calculation);

}  // namespace Game::GameplayEffects
