/*
 * Keeps one state current, and runs the move state independently beside it. Update takes the first
 * state in the list that wants to run, so the order of the list is the priority, and changes to it
 * if the current one gives way. States that were left are remembered until PostUpdate cleans them
 * up.
 */
#include "game/characters/states/character_state_machine.h"

namespace Game {

// The list can't be empty, since its last state becomes the current one here.
CharacterStateMachine::CharacterStateMachine(std::unique_ptr<CharacterState> moveState, States possibleStates)
    : moveState_(std::move(moveState)), possibleStates_(std::move(possibleStates)), currentState_(&DefaultState()) {
  previousStates_.reserve(1);
  currentState_->Enter();
}

void CharacterStateMachine::Update(float seconds) {
  if (moveState_) UpdateMoveState(seconds);
  if (CharacterState& next = GetNextState(); MayChangeTo(next)) {
    ChangeTo(next);
  } else if (currentState_->IsDone()) {
    // Gets here only if the state that wants to run is the current one. Done but still wanted, it
    // passes through the default and can be entered afresh in the next frame.
    ChangeTo(DefaultState());
  }
  currentState_->Update(seconds);
}

void CharacterStateMachine::PostUpdate() {
  for (CharacterState* state : previousStates_) state->Cleanup();
  previousStates_.clear();
}

void CharacterStateMachine::UpdateMoveState(float seconds) {
  if (isMoving_) {
    moveState_->Update(seconds);
    if (!moveState_->IsDone()) return;
    moveState_->Exit();
    // The move state isn't put among previousStates_, so it is cleaned up at once.
    moveState_->Cleanup();
    isMoving_ = false;
  } else if (moveState_->ShouldEnter()) {
    isMoving_ = true;
    moveState_->Enter();
    moveState_->Update(seconds);
  }
}

CharacterState& CharacterStateMachine::GetNextState() const {
  for (const auto& state : possibleStates_) {
    if (state->ShouldEnter()) return *state;
  }
  return DefaultState();
}

bool CharacterStateMachine::MayChangeTo(const CharacterState& next) const {
  // A current state that can't stop still gives way once it is done, or to one that forces its way
  // in.
  return &next != currentState_ && (next.Force() || currentState_->CanStop() || currentState_->IsDone());
}

void CharacterStateMachine::ChangeTo(CharacterState& next) {
  previousStates_.push_back(currentState_);
  currentState_->Exit();
  currentState_ = &next;
  currentState_->Enter();
}

}  // namespace Game
