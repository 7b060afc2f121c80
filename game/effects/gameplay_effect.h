#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/effects/stats/game_stat_modifier.h"

namespace Game {
class GameplayEffectData;
}

namespace Game::GameplayEffects {

class GameStatModifierCalculation;

GAME_ENUM(GameplayEffectDurationPolicy, Instant, Infinite, HasDuration)
GAME_ENUM(GameplayEffectStackingType, None, ByTarget)
GAME_ENUM(GameplayEffectStackDurationPolicy, Refresh, Extend)

// What an effect does and how long. Applying one doesn't change it: each application is an EffectContext of its own.
class GameplayEffect {
 public:
  static std::shared_ptr<GameplayEffect> FromData(const GameplayEffectData& data);

  std::string ID = "GameplayEffect";
  std::string Description;
  GameplayEffectDurationPolicy DurationPolicy = GameplayEffectDurationPolicy::Infinite;
  float Duration = 0;  // seconds
  float Period = 0;    // seconds between two applications of a periodic effect
  float Range = 0;     // of the zone that spreads it
  bool ApplyPeriodicEffectOnApplication = true;
  std::vector<GameStatModifier> Modifiers;
  std::vector<GameStatModifierCalculation*> Calculations;  // shared by all effects, for the whole run
  // What a second application of the same ID does to a timed one that is running.
  GameplayEffectStackingType StackingType = GameplayEffectStackingType::None;
  GameplayEffectStackDurationPolicy StackDurationPolicy = GameplayEffectStackDurationPolicy::Refresh;
  GameplayTagCollection EffectTags;   // describe the effect
  GameplayTagCollection GrantedTags;  // the target has them as long as the effect lasts
  // Asked when it is applied, and as long as it lasts.
  GameplayTagRequirements ApplicationTagRequirements;
  GameplayTagRequirements OngoingTagRequirements;

  bool IsPeriodic() const { return Period > 0; }
  // A permanent effect writes base values, once or every period. Any other shapes current values as long as it lasts.
  bool IsPermanent() const { return DurationPolicy == GameplayEffectDurationPolicy::Instant || IsPeriodic(); }

  friend bool operator==(const GameplayEffect& a, const GameplayEffect& b) { return a.ID == b.ID; }
};

// What a table cell with the identifiers of effects reads into.
using GameplayEffectList = std::vector<std::shared_ptr<const GameplayEffect>>;

inline std::string ToText(const GameplayEffect& effect) {
  return effect.ID;
}

}  // namespace Game::GameplayEffects
