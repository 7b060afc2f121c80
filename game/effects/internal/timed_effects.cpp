/*
 * Counts the time of applications and reports those that are due. Each application gets a timer of
 * its own, which UpdateTimers advances; the subclass decides through IsTriggered and UpdateTrigger
 * when it is due and what happens to it then. Being due removes nothing: a timer stays until
 * RemoveEffect or RemoveAllEffects takes it out.
 */
#include "game/effects/internal/timed_effects.h"

#include <algorithm>

#include "game/effects/internal/effect_evaluation.h"

namespace Game::GameplayEffects::Internal {

void TimedEffectContainer::AddEffect(std::shared_ptr<EffectContext> context) {
  timedContexts_.push_back(std::make_shared<TimedEffectContext>(std::move(context)));
}

std::shared_ptr<EffectContext> TimedEffectContainer::RemoveEffect(const EffectContext& context) {
  const auto place = std::ranges::find_if(timedContexts_, [&](const auto& timer) { return *timer == context; });
  if (place == timedContexts_.end()) return nullptr;
  // Copied before the erase, which may destroy the timer that holds it.
  const std::shared_ptr<EffectContext> removed = (*place)->OriginalContext;
  timedContexts_.erase(place);
  return removed;
}

AffectedStatCollection TimedEffectContainer::RemoveAllEffects() {
  AffectedStatCollection affected;
  for (const auto& timer : timedContexts_) affected.AddRange(GetAffectedStats(*timer->Effect));
  timedContexts_.clear();
  return affected;
}

bool TimedEffectContainer::Holds(const EffectContext& context) const {
  return std::ranges::any_of(timedContexts_, [&](const auto& timer) { return *timer == context; });
}

const TimedEffects& TimedEffectContainer::UpdateTimers(float timeStep) {
  // A list apart from timedContexts_, sharing its timers, so the caller can remove applications
  // while it walks the answer.
  triggeredEffects_.clear();
  for (const auto& timer : timedContexts_) {
    timer->Elapsed += timeStep;
    // A long step is caught up on: with a period of 2, 1 second elapsed and a step of 5, the timer
    // triggers three times and is left at 0. A duration timer stops looping at its first trigger,
    // so it is reported once.
    while (timer->Looping && IsTriggered(*timer)) {
      triggeredEffects_.push_back(timer);
      UpdateTrigger(*timer);
    }
  }
  return triggeredEffects_;
}

bool DurationEffectContainer::StackEffect(const GameplayEffect& effect) {
  if (effect.StackingType != GameplayEffectStackingType::ByTarget) return false;
  // A timer that has ended but is still held doesn't match, so it can't be revived.
  const auto place = std::ranges::find_if(
      timedContexts_, [&](const auto& timer) { return timer->Looping && *timer->Effect == effect; });
  if (place == timedContexts_.end()) return false;
  // With a duration of 10 and 4 seconds elapsed, extending leaves 16 seconds, renewing leaves 10.
  if (effect.StackDurationPolicy == GameplayEffectStackDurationPolicy::Extend) {
    (*place)->Duration += effect.Duration;
  } else {
    (*place)->Elapsed = 0;
  }
  return true;
}

}  // namespace Game::GameplayEffects::Internal
