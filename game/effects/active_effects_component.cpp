#include "game/effects/active_effects_component.h"

namespace Game::GameplayEffects {

ActiveEffectsContainer* ActiveEffectsComponent::ActiveEffects() {
  if (!activeEffects_) activeEffects_ = std::make_unique<ActiveEffectsContainer>(Object());
  return activeEffects_.get();
}

GameplayStatComponent::GameplayStatComponent() {
  statsCollection_->OnStatChanged.Subscribe<&GameplayStatComponent::PostEffectStatChanged>(*this);
}

ActiveEffectsContainer* GameplayStatComponent::ParentActiveEffects() const {
  auto* owner = Object().Get<IActiveEffectsComponent>();
  return owner ? owner->ActiveEffects() : nullptr;
}

void GameplayStatComponent::OnCreated() {
  if (!Object().Get<IActiveEffectsComponent>()) Object().Add<ActiveEffectsComponent>();
  ParentActiveEffects()->AddStats(statsCollection_);
}

}  // namespace Game::GameplayEffects
