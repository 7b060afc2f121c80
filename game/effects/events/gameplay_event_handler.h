#pragma once

#include "engine/scene/game_object.h"

namespace Game {
class GameplayEventData;
}

namespace Game::GameplayEffects {

// Whoever does something when a gameplay event happens to its object.
class IGameplayEventHandler : public virtual Engine::Referable {
 public:
  virtual void OnGameplayEvent(Engine::GameObject* instigator, const GameplayEventData& gameplayEvent) = 0;
};

}  // namespace Game::GameplayEffects
