/*
 * Ties a component's stats to the effect host of its object: changes reach the component from its
 * construction on, while the host gets the stats in OnCreated.
 */
#include "game/effects/stats/gameplay_stat_component.h"

#include "game/effects/active_effects_component.h"
#include "game/effects/active_effects_container.h"

namespace Game::GameplayEffects {

GameplayStatComponent::GameplayStatComponent() {
  statsCollection_->OnStatChanged.Subscribe<&GameplayStatComponent::PostEffectStatChanged>(*this);
}

ActiveEffectsContainer* GameplayStatComponent::ParentActiveEffects() const {
  auto* owner = Object().Get<IActiveEffectsComponent>();
  return owner ? owner->ActiveEffects() : nullptr;
}

void GameplayStatComponent::OnCreated() {
  // Must come first, so that ParentActiveEffects finds a host component below.
  if (!Object().Get<IActiveEffectsComponent>()) Object().Add<ActiveEffectsComponent>();
  ParentActiveEffects()->AddStats(statsCollection_);
}

}  // namespace Game::GameplayEffects
