#include "game/effects/active_effects_component.h"

namespace Game::GameplayEffects {

ActiveEffectsContainer* ActiveEffectsComponent::ActiveEffects() {
  if (!activeEffects_) activeEffects_ = std::make_unique<ActiveEffectsContainer>(Object());
  return activeEffects_.get();
}

}  // namespace Game::GameplayEffects
