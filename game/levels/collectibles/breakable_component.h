#pragma once

#include "engine/scene/game_object.h"

namespace Game {

class HealthComponent;
struct DamageReceivedEventArgs;

namespace GameplayEffects {
class ActiveEffectsContainer;
}

// A prop that breaks for good when its health runs out, for all players of a room.
class BreakableComponent : public Engine::Component {
 public:
  float maxHealth = 100;
  Engine::Ref<Engine::GameObject> intactGo, baseGo;
  Engine::Ref<Engine::GameObject> breakVFX;
  bool disableCollidersOnBreak = true;  // it no longer stands in the way
  bool broken = false;

  GameplayEffects::ActiveEffectsContainer* ActiveEffects() const;
  void Break();

 private:
  void OnCreated() override;
  void OnStarted() override;
  void InitializeHealth(HealthComponent& health);
  void OnDeathEvent(HealthComponent&, const DamageReceivedEventArgs&);
  void ShowState();
};

}  // namespace Game
