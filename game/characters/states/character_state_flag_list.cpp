/*
 * Runs any number of states at once. Update enters those that want to and aren't active yet, stops
 * those that are done or no longer want to, and then updates the rest. Each start and stop works
 * out anew whether the character can move and turn, before the listeners are told.
 */
#include "game/characters/states/character_state_flag_list.h"

namespace Game {

CharacterStateFlagList::CharacterStateFlagList(std::vector<std::unique_ptr<CharacterState>> possibleStates)
    : possibleStates_(std::move(possibleStates)) {
  // A state is active at most once, so the list never outgrows this.
  activeStates_.reserve(possibleStates_.size());
}

void CharacterStateFlagList::Update(float seconds) {
  for (const auto& state : possibleStates_) {
    if (!state->ShouldEnter() || std::ranges::count(activeStates_, state.get()) > 0) continue;
    activeStates_.push_back(state.get());
    state->Enter();
    TellChange(*state);
  }
  UpdateFinishedStates();
  for (size_t place = 0; place < activeStates_.size(); ++place) activeStates_[place]->Update(seconds);
}

void CharacterStateFlagList::UpdateFinishedStates() {
  // Goes backwards, so that erasing one doesn't shift those still to be looked at.
  for (size_t place = activeStates_.size(); place-- > 0;) {
    if (place >= activeStates_.size()) continue;  // a listener has stopped others
    if (!activeStates_[place]->ShouldEnter() || activeStates_[place]->IsDone()) Stop(place);
  }
}

void CharacterStateFlagList::Reset() {
  while (!activeStates_.empty()) Stop(activeStates_.size() - 1);
}

void CharacterStateFlagList::Stop(size_t place) {
  CharacterState& state = *activeStates_[place];
  // Taken out before Exit and the event, so that whoever asks during them no longer finds it
  // active. The object itself lives on in possibleStates_.
  activeStates_.erase(activeStates_.begin() + static_cast<std::ptrdiff_t>(place));
  state.Exit();
  TellChange(state);
}

void CharacterStateFlagList::TellChange(CharacterState& state) {
  // One state that forbids it is enough; with none active, both are allowed.
  canMove_ = std::ranges::all_of(activeStates_, &CharacterState::CanMove);
  canRotate_ = std::ranges::all_of(activeStates_, &CharacterState::CanRotate);
  StateFlagChanged.Raise(*this, state);
}

}  // namespace Game
