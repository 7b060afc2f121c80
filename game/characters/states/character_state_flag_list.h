#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "engine/base/event.h"
#include "game/characters/states/character_state.h"

namespace Game {

// Runs all of its states that want to, side by side.
// Waiting: for programmers.
class CharacterStateFlagList : public ICharacterStateEffect {
 public:
  explicit CharacterStateFlagList(std::vector<std::unique_ptr<CharacterState>> possibleStates);

  Engine::Event<CharacterStateFlagList&, CharacterState&> StateFlagChanged;  // it has started or stopped

  void Update(float seconds);
  void UpdateFinishedStates();
  void Reset();

  bool CanMove() const override { return canMove_; }
  bool CanRotate() const override { return canRotate_; }
  template <class State>
  bool IsActive() const {
    return std::ranges::any_of(activeStates_, [](CharacterState* state) { return dynamic_cast<State*>(state); });
  }

 private:
  void Stop(size_t place);
  void TellChange(CharacterState& state);

  std::vector<std::unique_ptr<CharacterState>> possibleStates_;
  std::vector<CharacterState*> activeStates_;  // in the order in which they started
  bool canMove_ = true;
  bool canRotate_ = true;
};

}  // namespace Game
