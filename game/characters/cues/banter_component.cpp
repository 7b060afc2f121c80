/*
 * Raises one gameplay event on its own object again and again, at random intervals.
 */
#include "game/characters/cues/banter_component.h"

#include "game/effects/events/gameplay_event.h"
#include "game/effects/tags/gameplay_tags.h"

namespace Game {

void BanterComponent::OnCreated() {
  gameplayEventTag_ = GameplayEffects::GameplayTags::RequestTag(GameplayEventTag);
}

void BanterComponent::IssueBanter() {
  GameplayEffects::GameplayEvent::Raise(Object(), &Object(), gameplayEventTag_);
  // Each banter arms the timer for the next one. With the default values the pause is between 5
  // and 15 seconds.
  ArmTimer();
}

void BanterComponent::ArmTimer() {
  timer_.When(Interval, RandomVariation, [this] { IssueBanter(); });
}

}  // namespace Game
