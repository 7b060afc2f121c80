/*
 * Connects a spawner to what sets it off: trigger components, deaths, or a character in its zone.
 * Triggers that another spawner has yet to bring wait in triggerDelays_ until its OnSpawn, and
 * those already subscribed to stand in heardTriggers_. All ways end in OnTriggered, which drops
 * the subscriptions and starts the spawning.
 */
#include <algorithm>

#include "engine/physics/colliders.h"
#include "engine/scene/contact.h"
#include "game/characters/character/character_component.h"
#include "game/core/async/more_async.h"
#include "game/levels/spawning/encounter_spawner.h"
#include "game/levels/triggers/level_triggers.h"

// What a spawner waits for. The level's start comes here several times; each trigger is heard once.
namespace Game {

// Taken by value on purpose: OnRegisterTriggers passes triggerDelays_ itself, which the loop
// erases from and appends to.
void EncounterSpawner::RegisterTriggers(std::vector<Engine::Ref<Engine::Component>> triggers) {
  if (TriggerCondition == Condition::None || TriggerCondition == Condition::TriggerZone) return;
  for (const auto& element : triggers) {
    if (!element) continue;
    // Taken out first and put back below if its bringer still hasn't spawned, so an element waits
    // there at most once.
    std::erase(triggerDelays_, element);
    auto* bringer = element->Object().Get<EncounterSpawner>();
    if (auto* trigger = element->Object().Get<TriggerBaseComponent>()) {
      ListenTo(*trigger);
    } else if (bringer && bringer->Spawned()) {
      if (auto* brought = element->Object().GetBelow<TriggerBaseComponent>()) ListenTo(*brought);
    } else if (bringer) {
      // Unsubscribing first keeps it to one subscription, however often the same bringer is
      // registered.
      bringer->OnSpawn.Unsubscribe<&EncounterSpawner::OnRegisterTriggers>(*this);
      bringer->OnSpawn.Subscribe<&EncounterSpawner::OnRegisterTriggers>(*this);
      triggerDelays_.push_back(element);
    }
  }
}

void EncounterSpawner::OnRegisterTriggers() {
  RegisterTriggers(triggerDelays_);
}

void EncounterSpawner::ListenTo(TriggerBaseComponent& trigger) {
  if (std::ranges::count(heardTriggers_, Engine::Ref(&trigger)) > 0) return;
  heardTriggers_.emplace_back(trigger);
  trigger.OnTriggered.Subscribe<&EncounterSpawner::OnTriggered>(*this);
}

void EncounterSpawner::UnregisterTriggers() {
  for (const auto& trigger : std::exchange(heardTriggers_, {})) {
    if (trigger) trigger->OnTriggered.Unsubscribe<&EncounterSpawner::OnTriggered>(*this);
  }
}

void EncounterSpawner::AddTriggerDeath() {
  if (!triggerDeathParent) return;
  if (auto* trigger = triggerDeathParent->GetBelow<TriggerDeathComponent>()) {
    // The trigger may know this spawner from an earlier call; a second entry would also double it
    // in TriggerList.
    if (std::ranges::count(trigger->encounterSpawners, Engine::Ref(this)) == 0) {
      trigger->encounterSpawners.emplace_back(this);
      TriggerList.emplace_back(trigger);
    }
    // Called directly because RegisterTriggers returns at once for the conditions None and
    // TriggerZone.
    ListenTo(*trigger);
    RegisterTriggers(TriggerList);
  } else if (auto* bringer = triggerDeathParent->Get<EncounterSpawner>()) {
    bringer->OnSpawn.Unsubscribe<&EncounterSpawner::OnAddTriggerDeath>(*this);
    bringer->OnSpawn.Subscribe<&EncounterSpawner::OnAddTriggerDeath>(*this);
  }
}

void EncounterSpawner::OnAddTriggerDeath() {
  // Let go before the new attempt, as AddTriggerDeath subscribes again if there is still no
  // trigger.
  triggerDeathParent->Get<EncounterSpawner>()->OnSpawn.Unsubscribe<&EncounterSpawner::OnAddTriggerDeath>(*this);
  AddTriggerDeath();
}

void EncounterSpawner::OnTriggered() {
  // Set before the spawning starts, because PrepareEnemy reads it to choose a first target.
  isTrigger_ = true;
  UnregisterTriggers();
  MoreAsync::FireAndForgetTask(InternalSpawnAllEncounters());
}

void EncounterSpawner::OnContactBegan(const Engine::Contact& contact) {
  const auto* character = contact.Other.Get<CharacterComponent>();
  if (!contact.IsTrigger || !character || character->TargetClass == TargetClass::Enemy) return;
  // With the zone off, the next character to walk in doesn't spawn everything again.
  if (auto* zone = Object().Get<Engine::Collider>()) zone->SetEnabled(false);
  OnTriggered();
}

}  // namespace Game
