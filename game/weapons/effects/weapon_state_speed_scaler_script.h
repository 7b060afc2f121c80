#pragma once

#include "engine/animation/state_behaviour.h"
#include "engine/base/handle.h"

namespace Game {

class WeaponComponent;

// Lets a state of a weapon's own animator take as long as the weapon's shot or reload.
class WeaponStateSpeedScalerScript : public Engine::StateBehaviour {
 public:
  enum class ActionType { RELOAD, SHOOT };

  explicit WeaponStateSpeedScalerScript(ActionType type) : type_(type) {}

  void OnStateEnter(Engine::Animator& animator, const Engine::AnimatorStateInfo& state) override;

 private:
  ActionType type_;
  Engine::Ref<WeaponComponent> currentWeapon_;
};

}  // namespace Game
