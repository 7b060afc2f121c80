#pragma once

#include "engine/input/key_code.h"
#include "engine/scene/component.h"

namespace Game {

class CharacterComponent;
class InputAction;

// Lets the keyboard steer the main character beside the HUD: W, A, S and D walk, Shift runs, Space attacks,
// E interacts, Q uses the consumable, H a bandage and R reloads.
class CharacterInputComponent : public Engine::Component {
 public:
  bool MenuIsOpen = false;  // which has the keyboard then

 private:
  void OnStarted() override;
  void Poll();
  void PollMove();
  void TakeOverFromAutoplay() const;
  bool PollKey(Engine::KeyCode key, InputAction& action) const;  // true when it has just been pressed
  bool IsPressed(Engine::KeyCode key) const;
  bool HasKeyboard() const;

  Engine::Ref<CharacterComponent> character_;
  bool isSteering_ = false;
};

}  // namespace Game
