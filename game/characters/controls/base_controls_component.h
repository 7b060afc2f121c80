#pragma once

#include "game/input/game_input.h"

namespace Game {

// The actions by which anybody is steered: a player through the HUD or the keys, all others by code.
// Whoever presses an action commits it.
class BaseControlsComponent : public GameInputComponent {
 public:
  InputAction& Forward = CreateInputAction("Forward");
  InputAction& Back = CreateInputAction("Back");
  InputAction& Right = CreateInputAction("Right");
  InputAction& Left = CreateInputAction("Left");
  InputActionDoubleAxis& Move = CreateInputDoubleAxisAction(Left, Right, Back, Forward);
  InputAction& RunAction = CreateInputAction("RunAction");

  Engine::Event<> PreCommitInputEvent;
  Engine::Event<> MoveInputChangedEvent;

  Engine::Vector2 MoveInput() const { return moveInput_; }  // as the camera sees it: y is ahead
  void SetMoveInput(Engine::Vector2 input);
  void Commit() override { PreCommitInputEvent.Raise(); }
  void SimulatePressAndRelease(InputAction& action, float seconds);

  static void SetAndCommit(InputAction& action, bool isPressed);

 protected:
  void ReleaseMoveActions();

 private:
  Engine::Routine ReleaseLater(InputAction* action, float seconds);

  Engine::Vector2 moveInput_{0, 0};
};

}  // namespace Game
