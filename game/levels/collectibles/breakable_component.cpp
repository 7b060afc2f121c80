/*
 * Takes a prop from intact to broken and shows the same state to all players of a room. When the
 * health runs out, OnDeathEvent calls Break, through the NetworkView if there is one and directly
 * if not. OnCreated registers the call before OnStarted reads the state, so a prop that was broken
 * earlier starts broken and gets no health.
 */
#include "game/levels/collectibles/breakable_component.h"

#include "engine/navigation/navigation_obstacle.h"
#include "engine/online/rooms/network_view.h"
#include "engine/physics/colliders.h"
#include "game/characters/health/health_component.h"
#include "game/core/log/slog.h"
#include "game/effects/active_effects_component.h"
#include "game/effects/active_effects_container.h"
#include "game/effects/code_built_effects.h"

namespace Game {

GameplayEffects::ActiveEffectsContainer* BreakableComponent::ActiveEffects() const {
  auto* host = Object().Get<GameplayEffects::IActiveEffectsComponent>();
  return host ? host->ActiveEffects() : nullptr;
}

void BreakableComponent::OnCreated() {
  if (auto* view = Object().Get<Engine::NetworkView>()) view->Receive<&BreakableComponent::Break>("Break", *this);
}

// Who joins a room later hears "Break" before this.
void BreakableComponent::OnStarted() {
  ShowState();
  if (breakVFX) breakVFX->SetActive(false);
  if (auto* health = Object().Get<HealthComponent>(); health && !broken) InitializeHealth(*health);
}

void BreakableComponent::InitializeHealth(HealthComponent& health) {
  using namespace GameplayEffects;
  // Brings in maxHealth, so it comes before the health is filled up to its maximum.
  ActiveEffects()->ApplyEffect(EffectContext::Create(InitBreakableStats(maxHealth), &Object(), this));
  health.RestoreToFullHealth();
  health.DeathEvent.Subscribe<&BreakableComponent::OnDeathEvent>(*this);
}

void BreakableComponent::OnDeathEvent(HealthComponent&, const DamageReceivedEventArgs&) {
  auto* view = Object().Get<Engine::NetworkView>();
  if (!view) return Break();
  // Reaches this client as well, so Break isn't called here directly. Buffering keeps the call for
  // those who join later.
  view->Call<&BreakableComponent::Break>(Engine::CallTarget::AllBuffered);
  SLog::Verbose(LogCat::Synch, "Breaking harvestable via RPC");
}

void BreakableComponent::Break() {
  // Nothing sets this back. A second call only repeats the same settings.
  broken = true;
  ShowState();
  if (!disableCollidersOnBreak) return;
  for (auto* collider : Object().GetAllBelow<Engine::Collider>()) collider->SetEnabled(false);
  // Colliders stop bodies and obstacles shape the paths, so both have to go before characters can
  // walk through.
  for (auto* obstacle : Object().GetAllBelow<Engine::NavigationObstacle>()) obstacle->SetEnabled(false);
}

void BreakableComponent::ShowState() {
  if (intactGo) intactGo->SetActive(!broken);
  if (baseGo) baseGo->SetActive(broken);
}

}  // namespace Game
