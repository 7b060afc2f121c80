#pragma once

#include <optional>

#include "game/effects/events/gameplay_event_handler.h"
#include "game/effects/gameplay_cue_handler_component.h"

namespace Game {

// Plays the cues of gameplay events on an object that has no effect host.
// Waiting: for level designers.
class GenericGameplayEventHandler : public Engine::Component, public GameplayEffects::IGameplayEventHandler {
 public:
  void OnGameplayEvent(Engine::GameObject* instigator, const GameplayEventData& gameplayEvent) override;

 private:
  GameplayEffects::CueHandlers cueHandlers_;
};

}  // namespace Game
