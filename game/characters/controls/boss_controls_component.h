#pragma once

#include "game/characters/controls/base_controls_component.h"

namespace Game {

class BossComponent;
class CharacterComponent;

// Starts an attack of the boss beside it when its action is pressed.
class BossControlsComponent : public BaseControlsComponent {
 public:
  InputAction& Attack01 = CreateInputAction("Attack01");
  InputAction& Attack02 = CreateInputAction("Attack02");
  InputAction& Attack03 = CreateInputAction("Attack03");
  InputAction& Attack04 = CreateInputAction("Attack04");

  void ResetInputs() { RunAction.SetValue(false); }
  void ResetMovementInputs(bool resetPlayerInputs);

 private:
  void OnCreated() override;
  void OnFrame() override;
  void Bind(InputAction& action, void (BossComponent::*attack)());

  Engine::Ref<CharacterComponent> boss_;
};

}  // namespace Game
