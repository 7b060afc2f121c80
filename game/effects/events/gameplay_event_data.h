#pragma once

#include "game/data/records/overridable_data.h"
#include "game/effects/gameplay_effect.h"

namespace Game {

// What happens to an object when a gameplay event is raised on it. The ID is the event's tag.
class GameplayEventData : public OverridableData {
 public:
  GameplayEventData() = default;
  GameplayEventData(const std::string& id, GameplayEffects::GameplayTagCollection cueTags,
                    GameplayEffects::GameplayEffectList effects = {});

  const GameplayEffects::GameplayTag& GameplayTag() const { return gameplayTag_; }
  // Of the object's tags.
  const GameplayEffects::GameplayTagRequirements& TagRequirements() const { return tagRequirements_; }
  // Each is applied and taken back at once, so that its cue plays.
  const GameplayEffects::GameplayTagCollection& GameplayCueTags() const { return gameplayCueTags_; }
  const GameplayEffects::GameplayEffectList& Effects() const { return gameplayEffects_; }

  void UpdateValue(const std::string& id) override;
  static void Describe(Engine::ClassDescription<GameplayEventData>& about);

 private:
  GameplayEffects::GameplayTag gameplayTag_;
  GameplayEffects::GameplayTagRequirements tagRequirements_;
  GameplayEffects::GameplayTagCollection gameplayCueTags_;
  GameplayEffects::GameplayEffectList gameplayEffects_;
};

}  // namespace Game
