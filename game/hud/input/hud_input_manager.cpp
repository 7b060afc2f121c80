/*
 * Turns what the HUD's stick and buttons report into actions of the character's controls. A
 * button's type picks the action that SetAction commits, while the stick's direction is kept by
 * JoystickController and written on its frames. The manager also tells the keyboard's component on
 * each frame whether a menu is open.
 */
#include "game/hud/input/hud_input_manager.h"

#include "engine/scene/game_object.h"
#include "game/characters/controls/character_controls_component.h"
#include "game/characters/controls/character_input_component.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {

void JoystickController::OnCreated() {
  controls_ = Object().Get<CharacterControlsComponent>();
}

// At rest it leaves the move to the keyboard, and to graphs that lead the character.
void JoystickController::OnFrame() {
  // Writes for one frame more after the stick is let go, so that the move gets its zero. For (1,
  // 0), (0, 0), (0, 0) it writes twice and then leaves the move alone.
  const bool wasSteering = std::exchange(isSteering_, direction_ != Engine::Vector2(0));
  if (isSteering_ || wasSteering) controls_->Move.Value = direction_;
}

void HUDInputManager::OnCreated() {
  keyboard_ = Object().Get<CharacterInputComponent>();
}

// A HUD can't be popped, and lets the player act.
void HUDInputManager::OnFrame() {
  const UIManager* hub = FindHub();
  if (keyboard_) keyboard_->MenuIsOpen = hub && hub->MenuStack->MayPopTop();
}

InputAction* HUDInputManager::GetAction(HUDActionType type) const {
  switch (type) {
    case HUDActionType::RunBtnPressed:
      return &controls->RunAction;
    case HUDActionType::InteractBtnPressed:
      return &controls->InteractAction;
    case HUDActionType::ShootBtnPressed:
      return &controls->WeaponAction;
    case HUDActionType::ConsumableBtnPressed:
      return &controls->ConsumableAction;
    default:
      // SetAction passes over such a type without a word.
      return nullptr;
  }
}

void HUDInputManager::SetAction(HUDActionType type, bool value) const {
  if (InputAction* action = GetAction(type)) BaseControlsComponent::SetAndCommit(*action, value);
}

void HUDInputManager::UpdateJoystick(Engine::Vector2 direction) {
  joystick->UpdateDirection(direction);
  joystickEvent.Raise(direction);
}

void HUDInputManager::ResetInputs() {
  if (controls) controls->ResetInputs(/*resetPlayerInputs=*/false);
}

}  // namespace Game
