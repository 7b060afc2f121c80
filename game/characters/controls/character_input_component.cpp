/*
 * Writes the keyboard's state into the actions of the main character whenever its controls are
 * about to read them. Movement is written as one vector, most other keys as presses and releases
 * of an action, and consumables are used directly. Walking or using a consumable by key takes the
 * character back from autoplay. An open menu or typing holds back new input.
 */
#include "game/characters/controls/character_input_component.h"

#include "engine/input/input.h"
#include "game/characters/character/character_component.h"
#include "game/characters/controls/character_autoplay_component.h"
#include "game/characters/controls/character_controls_component.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"

namespace Game {

using Engine::KeyCode;

// Just before the controls read their actions: then a resting joystick has written its zero already.
void CharacterInputComponent::OnStarted() {
  character_ = Object().Get<CharacterComponent>();
  character_->Controls->PreCommitInputEvent.Subscribe<&CharacterInputComponent::Poll>(*this);
}

void CharacterInputComponent::Poll() {
  if (!IsEnabled() || !character_->IsMainCharacter()) return;
  CharacterControlsComponent& controls = *character_->Controls;
  PollMove();
  PollKey(KeyCode::Space, controls.WeaponAction);
  PollKey(KeyCode::E, controls.InteractAction);
  PollKey(KeyCode::LeftShift, controls.RunAction);
  PollKey(KeyCode::R, controls.ReloadAction);
  // Both keys are read before either is tested, so that Q's action is written in any case. H has
  // no action, and it wins when both are pressed.
  const bool usesConsumable = PollKey(KeyCode::Q, controls.ConsumableAction), usesBandage = IsPressed(KeyCode::H);
  if (!(usesConsumable || usesBandage) || character_->IsDead() || !character_->ConsumableManager) return;
  TakeOverFromAutoplay();
  usesBandage ? character_->ConsumableManager->UseBandage() : character_->UseConsumable();
}

void CharacterInputComponent::PollMove() {
  // Opposite keys cancel out: D and A together give 1 - 1 = 0. Opening a menu makes held keys
  // count as 0, which stops the walk.
  const auto held = [this](KeyCode key) { return Engine::Input::Key(key).IsHeld && HasKeyboard() ? 1.f : 0.f; };
  const Engine::Vector2 move{held(KeyCode::D) - held(KeyCode::A), held(KeyCode::W) - held(KeyCode::S)};
  const bool wasSteering = std::exchange(isSteering_, move != Engine::Vector2(0));
  // The frame after the last key still writes, to put a zero there. After that Move is left alone,
  // so that other input can use it.
  if (isSteering_ || wasSteering) character_->Controls->Move.Value = move;
  // Only the first frame of steering goes on, and not while the movement is forced.
  if (!isSteering_ || wasSteering || character_->forceMovement) return;

  character_->ClearHasTarget(/*stopSprint=*/true);
  TakeOverFromAutoplay();
}

void CharacterInputComponent::TakeOverFromAutoplay() const {
  // Asked first, because SetIsAutoplay raises its event even when nothing changes.
  if (character_->IsAutoplay()) character_->autoplayCmp->SetIsAutoplay(false);
}

bool CharacterInputComponent::PollKey(KeyCode key, InputAction& action) const {
  const bool isPressed = IsPressed(key);
  // Writes only when the key goes down or up, so an idle key does not undo what another input
  // holds. The release gets through even with a menu open, or an action pressed before would stay
  // pressed.
  if (isPressed || Engine::Input::Key(key).WasReleased) BaseControlsComponent::SetAndCommit(action, isPressed);
  return isPressed;
}

bool CharacterInputComponent::IsPressed(KeyCode key) const {
  return Engine::Input::Key(key).WasPressed && HasKeyboard();
}

bool CharacterInputComponent::HasKeyboard() const {
  return !MenuIsOpen && !Engine::Input::IsTyping();
}

}  // namespace Game
