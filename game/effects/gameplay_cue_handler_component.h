#pragma once

#include <optional>

#include "engine/scene/game_object.h"
#include "game/effects/tags/gameplay_tag.h"

namespace Game::GameplayEffects {

// Shows or plays the tags below "Cue" that its object, or one above it, has. Times are seconds of the effect that
// grants the tag.
class GameplayCueHandlerComponent : public Engine::Component {
 public:
  virtual void OnTagApplied(const GameplayTag& tag, float elapsed, float duration) = 0;
  virtual void OnTagUpdated(const GameplayTag& tag, float elapsed, float duration) = 0;
  virtual void OnTagRemoved(const GameplayTag& tag) = 0;
};

// The handlers on an object and below it, found when they are first needed. Those that come later are not seen.
class CueHandlers {
 public:
  const std::vector<Engine::Ref<GameplayCueHandlerComponent>>& Find(const Engine::GameObject& object) {
    if (!found_) {
      const auto handlers = object.GetAllBelow<GameplayCueHandlerComponent>();
      found_.emplace(handlers.begin(), handlers.end());
    }
    return *found_;
  }

 private:
  std::optional<std::vector<Engine::Ref<GameplayCueHandlerComponent>>> found_;
};

}  // namespace Game::GameplayEffects
