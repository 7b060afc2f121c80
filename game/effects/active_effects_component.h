#pragma once

#include <memory>

#include "game/effects/events/gameplay_event_handler.h"

namespace Game::GameplayEffects {

class ActiveEffectsContainer;

// A component with an effect host: an entity, a weapon. Others find an object's host through the first of them.
class IActiveEffectsComponent : public virtual Engine::Referable {
 public:
  virtual ActiveEffectsContainer* ActiveEffects() = 0;  // can be missing
};

// The host of an object that is nothing else, and its tick: stat components add one where they find none.
class ActiveEffectsComponent : public Engine::Component, public IActiveEffectsComponent, public IGameplayEventHandler {
 public:
  ActiveEffectsComponent();
  ~ActiveEffectsComponent() override;

  ActiveEffectsContainer* ActiveEffects() override;
  void OnGameplayEvent(Engine::GameObject* instigator, const GameplayEventData& gameplayEvent) override;

 private:
  void OnFrame() override;

  std::unique_ptr<ActiveEffectsContainer> activeEffects_;
};

// Marks its object as the one that effects are meant for.
// Waiting: for level designers.
class ActiveEffectsComponentHelper : public Engine::Component {
 public:
  Engine::GameObject& GetTargetObject() const { return Object(); }
};

}  // namespace Game::GameplayEffects
