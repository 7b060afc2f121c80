/*
 * Applies effects to a host, removes them and ticks them. An application that passes the tag check
 * either acts at once or is entered in the containers for duration, period and modifiers; both
 * ways end in UpdateStats, which works out current values from base values. Removal takes the
 * entries and tags away and recomputes the same stats. Listeners are called between these steps
 * and may change the containers, so code after a notification can't rely on what it saw before.
 */
#include "game/effects/active_effects_container.h"

#include <algorithm>

#include "engine/scene/frame_loop.h"
#include "game/core/log/pretty_print.h"
#include "game/effects/events/gameplay_event_data.h"
#include "game/effects/internal/effect_evaluation.h"

namespace Game::GameplayEffects {

using Internal::ApplyInstantEffect;
using Internal::GetAffectedStats;

void ActiveEffectsContainer::SetAsTarget(EffectContext& context) {
  context.Target = owner_;
  context.TargetStats = target_;
  context.TargetTags = tags_;
}

std::shared_ptr<EffectContext> ActiveEffectsContainer::ApplyEffect(std::shared_ptr<EffectContext> context) {
  // Instant effects receive nothing but the context, so the target must be in it before they run.
  SetAsTarget(*context);
  const GameplayEffect& effect = *context->Effect;
  if (!effect.ApplicationTagRequirements.RequirementsMet(*tags_)) return nullptr;

  AffectedStatCollection affected = GetAffectedStats(effect);
  if (effect.DurationPolicy == GameplayEffectDurationPolicy::Instant) {
    ApplyInstantEffect(*context);
  } else {
    AddLastingEffect(context);
  }
  // Active effects can depend on a granted tag, so the stats that they tie to it are recomputed
  // along with the effect's own.
  for (const GameplayTag& tag : effect.GrantedTags) activeEffects_.CollectedAffectedStats(tag, affected);
  UpdateStats(context, affected);
  return context;
}

void ActiveEffectsContainer::AddLastingEffect(const std::shared_ptr<EffectContext>& context) {
  const GameplayEffect& effect = *context->Effect;
  if (effect.DurationPolicy == GameplayEffectDurationPolicy::HasDuration) {
    // A stacked effect only renews an entry that exists. Its own context enters no container and
    // its tags aren't counted again, so listeners hear of an update of the tags.
    if (durationEffects_.StackEffect(effect)) {
      OnEffectAdded.Raise({EffectEventType::Added, context});
      for (const GameplayTag& tag : effect.GrantedTags) ProcessTagEventUpdated(tag);
      return;
    }
    durationEffects_.AddEffect(context);
  }
  // An effect with both a duration and a period is held twice: one container applies it, the other
  // ends it.
  if (effect.IsPeriodic()) {
    periodicEffects_.AddEffect(context);
    OnEffectAdded.Raise({EffectEventType::Added, context});
    if (effect.ApplyPeriodicEffectOnApplication) {
      OnPeriodicEffectApplied.Raise({EffectEventType::PeriodicApplication, context});
      ApplyInstantEffect(*context);
    }
  } else {
    activeEffects_.AddEffect(context);
    OnEffectAdded.Raise({EffectEventType::Added, context});
  }
  // A listener may have removed it already.
  if (activeEffects_.Holds(*context) || periodicEffects_.Holds(*context)) AddEffectTags(*context);
}

bool ActiveEffectsContainer::RemoveEffect(std::shared_ptr<EffectContext> context) {
  const GameplayEffect& effect = *context->Effect;
  durationEffects_.RemoveEffect(*context);
  const std::shared_ptr<EffectContext> application =
      effect.IsPeriodic() ? periodicEffects_.RemoveEffect(*context) : activeEffects_.RemoveEffect(*context);
  // Stops a second removal, for instance by a listener to the first, from announcing the end or
  // taking the tags again.
  if (!application) return false;

  OnEffectRemoved.Raise({EffectEventType::Removed, application});
  RemoveEffectTags(*application);
  AffectedStatCollection affected = GetAffectedStats(effect);
  for (const GameplayTag& tag : effect.GrantedTags) activeEffects_.CollectedAffectedStats(tag, affected);
  UpdateStats(application, affected);
  return true;
}

void ActiveEffectsContainer::RemoveAllEffects() {
  AffectedStatCollection affected = activeEffects_.RemoveAllEffects();
  affected.AddRange(periodicEffects_.RemoveAllEffects());
  affected.AddRange(durationEffects_.RemoveAllEffects());
  // Without an entry here RemoveEffectTags does nothing, so a late removal can't lower the counts
  // of tags that stay.
  grantingTags_.clear();
  UpdateStats(CreateSelfContext(), affected);
}

void ActiveEffectsContainer::UpdateStats(const std::shared_ptr<EffectContext>& context,
                                         const AffectedStatCollection& affected) {
  for (const GameplayStat stat : affected) {
    GameplayStatData* data = target_->Find(stat);
    if (!data) continue;
    const float oldValue = data->Current;
    // Starts from the base, not from the old current value, so repeats don't pile up: with an
    // active bonus of 20 on a base of 100, each pass gives 120.
    const float newValue = activeEffects_.EvaluateWithBase(stat, data->Base);
    data->Current = newValue;
    const PostEffectEventArgs change{context, stat, oldValue, newValue};
    // From here on data isn't used, since a listener may remove the collection that holds it.
    target_->PostEffectStatChanged(change);
    OnPostEffectStatChanged.Raise(change);
  }
  target_->PostEffectApplied(context, affected);
}

// What recomputes stats when no application does: the host acts on itself.
std::shared_ptr<EffectContext> ActiveEffectsContainer::CreateSelfContext() {
  return EffectContext::Create(std::make_shared<GameplayEffect>(), owner_.Get(), this);
}

void ActiveEffectsContainer::AddStats(std::shared_ptr<GameplayStatCollection> stats) {
  target_->AddStatCollection(stats);
  UpdateStats(CreateSelfContext(), stats->All());
}

void ActiveEffectsContainer::Update() {
  UpdateWithTimeDelta(Engine::Time::Delta());
}

void ActiveEffectsContainer::UpdateWithTimeDelta(float timeStep) {
  // By place, because a listener may tick the host itself.
  const Internal::TimedEffects& due = periodicEffects_.UpdateTimers(timeStep);
  for (size_t i = 0; i < due.size(); ++i) ApplyPeriodicEffect(due[i]);
  // Endings come after periods, so an effect that is due in the same tick in which it ends is
  // still applied before it goes.
  const Internal::TimedEffects& ended = durationEffects_.UpdateTimers(timeStep);
  for (size_t i = 0; i < ended.size(); ++i) RemoveEffect(ended[i]);
}

void ActiveEffectsContainer::ApplyPeriodicEffect(std::shared_ptr<EffectContext> context) {
  // Skips this one application; the effect stays, and its timer has already moved on.
  if (!context->Effect->OngoingTagRequirements.RequirementsMet(*tags_)) return;
  const AffectedStatCollection affected = ApplyInstantEffect(*context);
  OnPeriodicEffectApplied.Raise({EffectEventType::PeriodicApplication, context});
  UpdateStats(context, affected);
}

void ActiveEffectsContainer::OnGameplayEvent(Engine::GameObject* instigator, const GameplayEventData& gameplayEvent) {
  for (const GameplayTag& tag : gameplayEvent.GameplayCueTags()) {
    // A cue of an event comes and goes at once. Its count steps from 0 to 1 and back, which tells
    // both; if an effect already grants the tag, it goes from 1 to 2 and back, and nobody hears of
    // it.
    if (tags_->AddTag(tag) == 1) ProcessTagEventAdded(tag);
    if (tags_->RemoveTag(tag) == 0) ProcessTagEventRemoved(tag);
  }
  for (const auto& effect : gameplayEvent.Effects()) {
    // An infinite effect would stay on, as the application isn't kept here for a later
    // RemoveEffect.
    if (effect->DurationPolicy == GameplayEffectDurationPolicy::Infinite) continue;
    ApplyEffect(EffectContext::Create(effect, instigator));
  }
}

std::string ToText(const ActiveEffectsContainer& host) {
  return PrettyPrint(host.Name()) + " (" + PrettyPrint(host.Owner()) + ")";
}

}  // namespace Game::GameplayEffects
