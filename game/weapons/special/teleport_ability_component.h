#pragma once

#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

// Lets its holder sink away, and rise again where this object was when it was created.
class TeleportAbilityComponent : public WeaponComponent {
 public:
  enum class State { None, Out, In };

  float outTime = 1;
  float inTime = 2;

  bool CanAttack() const override { return currentState_ == State::None && WeaponComponent::CanAttack(); }
  bool CanMove() const override { return false; }
  bool CanRotate() const override { return false; }
  bool WeaponTriggered(Callback onCompleted) override;
  void Stop() override;

  bool TryFindTeleportPosition();
  void StartTeleport();
  void FinishTeleport();
  void EndTeleport() { Stop(); }

 private:
  void OnCreated() override;
  void OnLateFrame() override;
  void HitTriggered() override { RaiseHitTriggered(); }

  Engine::Vector3 teleportPosition_{0, 0, 0};
  State currentState_ = State::None;
  float currentTimer_ = -1;
};

}  // namespace Game
