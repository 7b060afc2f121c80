#pragma once

#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

// A weapon whose attack can be seen coming: it tells when it begins, and may wind up first. It uses up no ammunition
// and no durability, and knows no cooldown, so it is for enemies only.
class PredictableWeaponComponent : public WeaponComponent {
 public:
  bool NeedsStartAttack = false;
  float StartAttackDelay = 0;  // seconds of winding up, which count as attacking

  Engine::Event<> OnAttackStarted;  // with the winding up, if there is one
  Engine::Event<> OnStartAttackBegin, OnStartAttackEnd;

  bool IsReady() const override { return currentStartActionCountdown_ <= 0 && WeaponComponent::IsReady(); }
  bool WeaponTriggered(Callback onCompleted) override;  // false when it only begins to wind up
  void Stop() override;

 protected:
  void OnCreated() override;
  void OnLateFrame() override;
  virtual void PredictableWeaponComponent_OnAttackEnd(WeaponComponent& sender);

  bool started_ = false;
  float timeSinceStart_ = 0;

 private:
  void BeginStartAttack();
  void ActivateStartAttackAnimation();

  float currentStartActionCountdown_ = 0;
  bool inStartAttack_ = false;
};

}  // namespace Game
