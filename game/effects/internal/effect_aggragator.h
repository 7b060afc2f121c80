#pragma once

#include <memory>
#include <vector>

#include "engine/base/ordered_map.h"
#include "game/effects/effect_context.h"
#include "game/effects/stats/game_stat_modifier_calculation.h"

namespace Game::GameplayEffects::Internal {

// The applications that shape the current values of one host's stats as long as they last.
//
// Magnitudes are taken once, when an application is added. Whether they count is asked every time, of the tags that the
// host has then.
class EffectAggragator {
 public:
  void AddEffect(std::shared_ptr<EffectContext> context);
  // Answers the application that was held, or none.
  std::shared_ptr<EffectContext> RemoveEffect(const EffectContext& context);
  AffectedStatCollection RemoveAllEffects();
  bool Holds(const EffectContext& context) const;

  float EvaluateWithBase(GameplayStat stat, float base) const;
  // Adds the stats whose modifiers may begin or cease to count when the host gets or loses the tag.
  void CollectedAffectedStats(const GameplayTag& tag, AffectedStatCollection& affected) const;

 private:
  // What a modifier or a calculation of one application does to one stat.
  struct Snapshot {
    const EffectContext* Context;                         // one of activeContexts_
    const GameplayTagRequirements* ModifierRequirements;  // none for a calculation
    ModifierOp Operation;
    StatSumModifierOp Sum;
    float EvaluatedMagnitude;
    bool HasRequirements;  // most haven't, and asking their effects costs more than all else

    bool Counts() const { return !HasRequirements || MeetsRequirements(); }
    bool MeetsRequirements() const;
  };
  struct StatChannel {
    std::vector<Snapshot> Modifiers;
    std::vector<Snapshot> Calculations;
  };

  static std::vector<std::pair<GameplayStat, Snapshot>> TakeSnapshots(EffectContext& context);

  std::vector<std::shared_ptr<EffectContext>> activeContexts_;
  Engine::OrderedMap<GameplayStat, StatChannel> statChannels_;
};

}  // namespace Game::GameplayEffects::Internal
