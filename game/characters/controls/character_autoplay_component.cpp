/*
 * Switches autoplay on and off, tells listeners, and keeps a record of the goals that the
 * character walks to. NoteAttempt feeds that record frame by frame, LeavesAlone reads it, and
 * switching off empties it.
 */
#include "game/characters/controls/character_autoplay_component.h"

#include <algorithm>

#include "engine/scene/frame_loop.h"
#include "game/characters/character/character_component.h"

namespace Game {

void CharacterAutoplayComponent::SetIsAutoplay(bool isAutoplay) {
  isAutoplay_ = isAutoplay;
  UpdateAutoplay();
}

void CharacterAutoplayComponent::UpdateAutoplayStatus(Autoplay state) {
  if (state == Autoplay::Enabled || state == Autoplay::Disabled) SetIsAutoplay(state == Autoplay::Enabled);
}

void CharacterAutoplayComponent::UpdateAutoplay() {
  // Raised on each call, even if the state is the same as before. Listeners run before the
  // character's targets are cleared.
  updateAutoplay.Raise(isAutoplay_);
  Clear();
}

void CharacterAutoplayComponent::Clear() {
  auto* character = Object().Get<CharacterComponent>();
  if (isAutoplay_ || !character) return;
  character->ClearHasTarget(/*stopSprint=*/false);
  character->ResetCurrentMoveTarget();
  character->IsFleeing = false;
  attempts_.clear();
}

void CharacterAutoplayComponent::NoteAttempt(const Engine::GameObject& goal) {
  constexpr float aStep = 0.3f;
  const float distance = glm::distance(Object().Transform.Position(), goal.Transform.Position());
  auto attempt = std::ranges::find(attempts_, &goal, [](const Attempt& each) { return each.Goal.Get(); });
  if (attempt == attempts_.end()) attempt = attempts_.insert(attempt, {goal, distance});
  // Nearest moves only by steps of more than 0.3, so slow progress adds up: from 5.0, a distance
  // of 4.8 lets the clock run on, while 4.6 resets it and becomes the new mark.
  const bool isNearer = distance < attempt->Nearest - aStep;
  attempt->SecondsSince = isNearer ? 0 : attempt->SecondsSince + Engine::Time::Delta();
  if (isNearer) attempt->Nearest = distance;
}

bool CharacterAutoplayComponent::LeavesAlone(const Engine::GameObject& goal) const {
  constexpr float patience = 10;  // seconds
  // A goal that was never noted is not left alone, and neither is one at exactly 10 seconds.
  return std::ranges::any_of(
      attempts_, [&goal](const Attempt& each) { return each.Goal.Get() == &goal && each.SecondsSince > patience; });
}

}  // namespace Game
