#pragma once

#include "game/effects/events/gameplay_event_handler.h"
#include "game/effects/tags/gameplay_tag.h"

namespace Game::GameplayEffects {

// Something that happened to an object: it died, its aggro started, an item broke. The table "GameplayEvents" says what
// comes of it.
class GameplayEvent {
 public:
  // The row of the tag counts, or else one of a tag above it. The target's tags must meet the row's requirements.
  // Nothing happens without a row, or without a handler on the target or below it.
  static void Raise(Engine::GameObject& target, Engine::GameObject* instigator, const GameplayTag& gameplayEventTag);
  static void Raise(Engine::GameObject& target, Engine::GameObject* instigator, const GameplayEventData& gameplayEvent);
};

}  // namespace Game::GameplayEffects
