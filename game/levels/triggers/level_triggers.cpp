/*
 * Turns deaths, interactions and elapsed time into OnTriggered, which encounter spawners listen
 * to. The death trigger gathers health components at its start and from later spawns, and
 * remembers them in watched_ so that UnregisterEvent can let go of them.
 */
#include "game/levels/triggers/level_triggers.h"

#include <algorithm>

#include "engine/scene/frame_loop.h"
#include "game/characters/health/health_component.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/levels/spawning/encounter_spawner.h"

namespace Game {

void TriggerDeathComponent::RegisterEvent() {
  for (const auto& spawner : encounterSpawners) {
    if (!spawner) continue;
    for (HealthComponent* health : spawner->Object().GetAllBelow<HealthComponent>()) Watch(*health);
    // A spawner with a random delay detaches its placing, so its objects may still come after it
    // counts as spawned.
    if (!spawner->Spawned() || spawner->RandomSpawnDelay > 0) {
      spawner->OnSpawnEncounter.Subscribe<&TriggerDeathComponent::OnSpawnEncounter>(*this);
    }
  }
  for (const auto& health : healthComponents) {
    if (health) Watch(*health);
  }
}

void TriggerDeathComponent::UnregisterEvent() {
  for (const auto& spawner : encounterSpawners) {
    if (spawner) spawner->OnSpawnEncounter.Unsubscribe<&TriggerDeathComponent::OnSpawnEncounter>(*this);
  }
  for (const auto& health : std::exchange(watched_, {})) {
    if (health) health->DeathEvent.Unsubscribe<&TriggerDeathComponent::Health_DeathEvent>(*this);
  }
}

void TriggerDeathComponent::OnSpawnEncounter(Engine::GameObject& placed, EncounterSpawner&) {
  if (auto* health = placed.Get<HealthComponent>()) Watch(*health);
}

void TriggerDeathComponent::Watch(HealthComponent& health) {
  // The same component can come from a spawner and from healthComponents; subscribed twice, one
  // death would fire twice.
  if (std::ranges::count(watched_, Engine::Ref(&health)) > 0) return;
  watched_.emplace_back(health);
  health.DeathEvent.Subscribe<&TriggerDeathComponent::Health_DeathEvent>(*this);
}

void TriggerDeathComponent::Health_DeathEvent(HealthComponent& dead, const DamageReceivedEventArgs&) {
  // It stays in watched_, so Watch won't take it up again.
  dead.DeathEvent.Unsubscribe<&TriggerDeathComponent::Health_DeathEvent>(*this);
  OnTriggered.Raise();
}

void TriggerInteractableCompoment::RegisterEvent() {
  for (const auto& interactable : interactableComponents) {
    if (interactable) {
      interactable->Interaction.Subscribe<&TriggerInteractableCompoment::OnInteraction>(*this, listeners_);
    }
  }
}

void TriggerInteractableCompoment::OnInteraction(CharacterComponent&, Item) {
  // All are let go before raising, so nothing that a listener does can fire this again.
  UnregisterEvent();
  OnTriggered.Raise();
}

void TriggerTimerComponent::OnFrame() {
  if (timeLeft_ <= 0) return;
  timeLeft_ -= Engine::Time::Delta();
  // A Timer of 1 with frames of 0.4 goes 0.6, 0.2, -0.2 and fires in the third frame; after that
  // the check above returns.
  if (timeLeft_ <= 0) OnTriggered.Raise();
}

}  // namespace Game
