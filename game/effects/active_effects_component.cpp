/*
 * Makes an object's effect host when it is first asked for, by a caller, an event or the tick, and
 * passes events and frames on to it.
 */
#include "game/effects/active_effects_component.h"

#include "game/effects/active_effects_container.h"

namespace Game::GameplayEffects {

ActiveEffectsComponent::ActiveEffectsComponent() = default;
// Defined here because unique_ptr needs the complete container type to delete it.
ActiveEffectsComponent::~ActiveEffectsComponent() = default;

ActiveEffectsContainer* ActiveEffectsComponent::ActiveEffects() {
  if (!activeEffects_) activeEffects_ = std::make_unique<ActiveEffectsContainer>(Object());
  return activeEffects_.get();
}

void ActiveEffectsComponent::OnGameplayEvent(Engine::GameObject* instigator, const GameplayEventData& gameplayEvent) {
  ActiveEffects()->OnGameplayEvent(instigator, gameplayEvent);
}

void ActiveEffectsComponent::OnFrame() {
  ActiveEffects()->Update();
}

}  // namespace Game::GameplayEffects
