#pragma once

#include <vector>

#include "game/characters/entity/entity_base_component.h"

namespace Game {

class CharacterComponent;
class ZoneDetection;

// A tower: it shoots at the nearest enemy in its zone, with a weapon of its own or with that of its crew.
class NonLivingComponent : public EntityBaseComponent {
 public:
  Engine::Ref<ZoneDetection> collider;
  Engine::Ref<Engine::GameObject> zoneVisual;
  Engine::Ref<Engine::GameObject> destroyVisual;  // its ruin, which must not lie below it
  Engine::Ref<Engine::GameObject> weaponSpot;

  // Waiting: for level designers.
  Engine::Ref<CharacterComponent> AICharacterComponent;  // its crew; may be none
  bool shouldAim = false;                                // the crew turns to the target
  bool shouldKillAI = false;                             // the crew has the tower's health, and it falls with him

  Engine::Event<> OnAttackStart, OnAnimationAttack;

  Engine::Task<> PrepareEntity(bool isMainEntity) override;
  bool CanSee(ITargetable*, bool, float) override { return true; }
  bool Attack();
  void UpdateTarget();
  void StartAnimationAttack() { OnAnimationAttack.Raise(); }
  void HideZone();
  void Death();

 private:
  void OnCreated() override;
  void OnStarted() override;
  void OnFrame() override;

  void ShareFateWithCrew();
  void OnCrewDied(HealthComponent&, const DamageReceivedEventArgs&) { Death(); }
  void TriggerEnter(ZoneDetection&, Engine::GameObject& visitor);
  void TriggerExit(ZoneDetection&, Engine::GameObject& visitor);
  void TakeTarget(ITargetable* target);
  EntityBaseComponent& Shooter();

  std::vector<Engine::Ref<ITargetable>> targetList_;  // in the order in which they came
  bool attackTrigger_ = false;                        // a shot waits for the crew's weapon
};

}  // namespace Game
