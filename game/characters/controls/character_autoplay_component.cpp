#include "game/characters/controls/character_autoplay_component.h"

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
  updateAutoplay.Raise(isAutoplay_);
  Clear();
}

void CharacterAutoplayComponent::Clear() {
  auto* character = Object().Get<CharacterComponent>();
  if (isAutoplay_ || !character) return;
  character->ClearHasTarget(/*stopSprint=*/false);
  character->ResetCurrentMoveTarget();
  character->IsFleeing = false;
}

}  // namespace Game
