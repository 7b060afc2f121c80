/*
 * Keeps the movement input and presses or releases actions on behalf of code, at once or after a
 * delay.
 */
#include "game/characters/controls/base_controls_component.h"

#include "engine/async/waits.h"

namespace Game {

void BaseControlsComponent::SetMoveInput(Engine::Vector2 input) {
  // An unchanged input raises no event, so listeners hear only of real changes.
  if (input == moveInput_) return;
  moveInput_ = input;
  MoveInputChangedEvent.Raise();
}

void BaseControlsComponent::SetAndCommit(InputAction& action, bool isPressed) {
  action.SetValue(isPressed);
  action.Commit();
}

void BaseControlsComponent::SimulatePressAndRelease(InputAction& action, float seconds) {
  // The press is committed before this returns; the routine only does the release.
  SetAndCommit(action, true);
  (void)StartRoutine(ReleaseLater(&action, seconds));
}

Engine::Routine BaseControlsComponent::ReleaseLater(InputAction* action, float seconds) {
  co_await Engine::Seconds(seconds);
  SetAndCommit(*action, false);
}

void BaseControlsComponent::ReleaseMoveActions() {
  // Sets the values without committing them, which is left to the next commit.
  for (InputAction* action : {&Left, &Right, &Forward, &Back}) action->SetValue(0.f);
}

}  // namespace Game
