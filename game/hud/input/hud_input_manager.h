#pragma once

#include "engine/base/event.h"
#include "engine/base/vectors.h"
#include "engine/scene/component.h"
#include "game/ui/hub/recent_hud_actions.h"

namespace Game {

class CharacterControlsComponent;
class CharacterInputComponent;
class InputAction;

// On the player's character: holds its move action where the stick was last seen.
class JoystickController final : public Engine::Component {
 public:
  void UpdateDirection(Engine::Vector2 direction) { direction_ = direction; }

 private:
  void OnCreated() override;
  void OnFrame() override;

  Engine::Ref<CharacterControlsComponent> controls_;
  Engine::Vector2 direction_{0, 0};
  bool isSteering_ = false;
};

// On the player's character: makes its input actions of what a HUD's buttons and stick report.
class HUDInputManager final : public Engine::Component {
 public:
  Engine::Ref<CharacterControlsComponent> controls;
  Engine::Ref<JoystickController> joystick;
  Engine::Event<Engine::Vector2> joystickEvent;

  InputAction* GetAction(HUDActionType type) const;  // none for the stick
  void SetAction(HUDActionType type, bool value) const;
  void UpdateJoystick(Engine::Vector2 direction);
  void ResetInputs();  // of movement

 private:
  void OnCreated() override;
  void OnFrame() override;

  Engine::Ref<CharacterInputComponent> keyboard_;  // may be none
};

}  // namespace Game
