#pragma once

#include "engine/input/key_code.h"
#include "engine/scene/component.h"

namespace Game {

class CharacterComponent;
class InputAction;

// Lets the keyboard steer the main character beside the HUD: W, A, S and D walk, Shift runs, Space attacks,
// E interacts, Q uses the consumable and R reloads.
class CharacterInputComponent : public Engine::Component {
 private:
  void OnStarted() override;
  void Poll();
  void PollMove();
  static bool PollKey(Engine::KeyCode key, InputAction& action);  // true when it has just been pressed

  Engine::Ref<CharacterComponent> character_;
  bool isSteering_ = false;
};

}  // namespace Game
