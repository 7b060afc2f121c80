#pragma once

#include <vector>

#include "engine/base/subscriptions.h"
#include "engine/scene/component.h"
#include "game/core/owned_things.h"

// What tells an encounter spawner that its time has come.
namespace Game {

class CharacterComponent;
struct DamageReceivedEventArgs;
class EncounterSpawner;
class HealthComponent;
class InteractableComponent;

class TriggerBaseComponent : public Engine::Component {
 public:
  Engine::Event<> OnTriggered;
};

// Fires at each death of those whom it watches.
class TriggerDeathComponent : public TriggerBaseComponent {
 public:
  std::vector<Engine::Ref<EncounterSpawner>> encounterSpawners;  // all that they place
  std::vector<Engine::Ref<HealthComponent>> healthComponents;

  void RegisterEvent();
  void UnregisterEvent();

 private:
  void OnStarted() override { RegisterEvent(); }
  void OnSpawnEncounter(Engine::GameObject& placed, EncounterSpawner&);
  void Watch(HealthComponent& health);
  void Health_DeathEvent(HealthComponent& dead, const DamageReceivedEventArgs&);

  std::vector<Engine::Ref<HealthComponent>> watched_;
};

// Fires once, when any of them is used.
class TriggerInteractableCompoment : public TriggerBaseComponent {
 public:
  std::vector<Engine::Ref<InteractableComponent>> interactableComponents;

  void RegisterEvent();
  void UnregisterEvent() { listeners_.End(); }

 private:
  void OnStarted() override { RegisterEvent(); }
  void OnInteraction(CharacterComponent&, Item);

  Engine::Subscriptions listeners_;
};

// Fires once, so many seconds after its start; never with none.
class TriggerTimerComponent : public TriggerBaseComponent {
 public:
  float Timer = 0;

 private:
  void OnStarted() override { timeLeft_ = Timer; }
  void OnFrame() override;

  float timeLeft_ = 0;
};

}  // namespace Game
