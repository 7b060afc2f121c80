#pragma once

#include <memory>
#include <vector>

#include "game/characters/states/character_state.h"

namespace Game {

// Runs the first of its states that wants to, and beside it the one in which the character walks.
class CharacterStateMachine {
 public:
  using States = std::vector<std::unique_ptr<CharacterState>>;

  // The move state can be missing. The last of the others is the default.
  CharacterStateMachine(std::unique_ptr<CharacterState> moveState, States possibleStates);

  void Update(float seconds);
  void PostUpdate();  // cleans up after the states that were left

  CharacterState& CurrentState() const { return *currentState_; }
  CharacterState& GetNextState() const;
  bool CanMove() const { return currentState_->CanMove(); }
  bool CanRotate() const { return currentState_->CanRotate(); }
  bool IsMoving() const { return isMoving_; }

  template <class State>
  bool IsCurrent() const {
    return dynamic_cast<State*>(currentState_) != nullptr;
  }
  template <class State>
  bool IsCurrentMove() const {
    return isMoving_ && dynamic_cast<State*>(moveState_.get());
  }

 private:
  void UpdateMoveState(float seconds);
  bool MayChangeTo(const CharacterState& next) const;
  void ChangeTo(CharacterState& next);
  CharacterState& DefaultState() const { return *possibleStates_.back(); }

  std::unique_ptr<CharacterState> moveState_;
  States possibleStates_;
  CharacterState* currentState_;
  std::vector<CharacterState*> previousStates_;
  bool isMoving_ = false;
};

}  // namespace Game
