#pragma once

#include "game/effects/active_effects_container.h"

namespace Game::GameplayEffects {

// A component with an effect host: an entity, a weapon. Others find an object's host through the first of them.
class IActiveEffectsComponent : public virtual Engine::Referable {
 public:
  virtual ActiveEffectsContainer* ActiveEffects() = 0;  // can be missing
};

// The host of an object that is nothing else, and its tick: stat components add one where they find none.
class ActiveEffectsComponent : public Engine::Component, public IActiveEffectsComponent, public IGameplayEventHandler {
 public:
  ActiveEffectsContainer* ActiveEffects() override;
  void OnGameplayEvent(Engine::GameObject* instigator, const GameplayEventData& gameplayEvent) override {
    ActiveEffects()->OnGameplayEvent(instigator, gameplayEvent);
  }

 private:
  void OnFrame() override { ActiveEffects()->Update(); }

  std::unique_ptr<ActiveEffectsContainer> activeEffects_;
};

// Marks its object as the one that effects are meant for.
class ActiveEffectsComponentHelper : public Engine::Component {
 public:
  Engine::GameObject& GetTargetObject() const { return Object(); }
};

}  // namespace Game::GameplayEffects
