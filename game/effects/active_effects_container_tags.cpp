/*
 * Counts the tags of a host and tells listeners when one arrives, is renewed or goes. Loose tags
 * and those of effects share the counts, so a tag arrives with its first holder and goes with its
 * last. Each notice goes to the general event first, and for tags below "Cue" also to the cue
 * event and the handlers on the owner.
 */
#include <algorithm>

#include "game/effects/active_effects_container.h"

namespace Game::GameplayEffects {

static const GameplayTag cue("Cue");

void ActiveEffectsContainer::AddLooseTag(const GameplayTag& tag) {
  if (tags_->AddTag(tag) == 1) ProcessTagEventAdded(tag);
  UpdateAffectedStatsByTag(tag);
}

void ActiveEffectsContainer::RemoveLooseTag(const GameplayTag& tag) {
  if (tags_->RemoveTag(tag) == 0) ProcessTagEventRemoved(tag);
  UpdateAffectedStatsByTag(tag);
}

void ActiveEffectsContainer::UpdateAffectedStatsByTag(const GameplayTag& tag) {
  AffectedStatCollection affected;
  activeEffects_.CollectedAffectedStats(tag, affected);
  // Most of the work is spared when no active effect depends on the tag.
  if (affected.Count() > 0) UpdateStats(CreateSelfContext(), affected);
}

// All tags change before anybody hears of one: a listener may end the application.
void ActiveEffectsContainer::AddEffectTags(EffectContext& context) {
  std::vector<GameplayTag> added;
  for (const GameplayTag& tag : context.Effect->GrantedTags) {
    if (tags_->AddTag(tag) == 1) added.push_back(tag);
  }
  // Entered before anybody is told, so that a listener who ends the application finds the grant
  // and the counts are taken back.
  if (context.Effect->GrantedTags.Length() > 0) grantingTags_.push_back(context.UniqueID);
  for (const GameplayTag& tag : added) {
    // A listener to an earlier tag may have caused this one to go again.
    if (tags_->HasTagExact(tag)) ProcessTagEventAdded(tag);
  }
}

void ActiveEffectsContainer::RemoveEffectTags(EffectContext& context) {
  const auto grant = std::ranges::find(grantingTags_, context.UniqueID);
  // There is no grant yet if a listener to OnEffectAdded removes the effect, because its tags are
  // added only afterwards.
  if (grant == grantingTags_.end()) return;
  grantingTags_.erase(grant);
  std::vector<GameplayTag> removed;
  for (const GameplayTag& tag : context.Effect->GrantedTags) {
    if (tags_->RemoveTag(tag) == 0) removed.push_back(tag);
  }
  for (const GameplayTag& tag : removed) {
    // Someone who heard of an earlier removal may have applied this tag anew; then it isn't
    // reported as gone.
    if (!tags_->HasTagExact(tag)) ProcessTagEventRemoved(tag);
  }
}

template <class Call>
void ActiveEffectsContainer::TellCueHandlers(Call call) {
  if (!owner_) return;
  for (const auto& handler : cueHandlers_.Find(*owner_)) {
    if (handler) call(*handler);
  }
}

void ActiveEffectsContainer::ProcessTagEventAdded(const GameplayTag& tag) {
  const GameplayTagEvent event = EstimateTagProgress(tag);
  OnTagApplied.Raise(event);
  if (!tag.Matches(cue)) return;
  OnCueApplied.Raise(event);
  TellCueHandlers([&](auto& handler) { handler.OnTagApplied(tag, event.Elapsed, event.Duration); });
}

void ActiveEffectsContainer::ProcessTagEventUpdated(const GameplayTag& tag) {
  const GameplayTagEvent event = EstimateTagProgress(tag);
  OnTagUpdated.Raise(event);
  if (!tag.Matches(cue)) return;
  OnCueUpdated.Raise(event);
  TellCueHandlers([&](auto& handler) { handler.OnTagUpdated(tag, event.Elapsed, event.Duration); });
}

void ActiveEffectsContainer::ProcessTagEventRemoved(const GameplayTag& tag) {
  const GameplayTagEvent event{tag};
  OnTagRemoved.Raise(event);
  if (!tag.Matches(cue)) return;
  OnCueRemoved.Raise(event);
  TellCueHandlers([&](auto& handler) { handler.OnTagRemoved(tag); });
}

// Of the timed effect that will grant the tag longest.
GameplayTagEvent ActiveEffectsContainer::EstimateTagProgress(const GameplayTag& tag) const {
  GameplayTagEvent progress{tag};
  if (!tags_->HasTagExact(tag)) return progress;
  const auto remaining = [](const auto& timed) { return timed.Duration - timed.Elapsed; };
  bool isFound = false;
  for (const auto& timer : durationEffects_.All()) {
    if (!timer->Effect->GrantedTags.HasTagExact(tag)) continue;
    // Timers at 4 of 10 and 1 of 5 seconds have 6 and 4 left, so the first is reported. The flag
    // lets the first match in even with no time left, which the comparison with the empty start
    // value would refuse.
    if (isFound && remaining(*timer) <= remaining(progress)) continue;
    progress = {tag, timer->Elapsed, timer->Duration};
    isFound = true;
  }
  return progress;
}

}  // namespace Game::GameplayEffects
