/*
 * Works out the value of a stat from its base and the effects that are active. Adding an effect
 * computes its magnitudes once and files them by stat as snapshots; evaluation then asks each time
 * which of them count. Snapshots point to their context without owning it, so activeContexts_ must
 * hold a context for as long as a channel has a snapshot of it.
 */
#include "game/effects/internal/effect_aggragator.h"

#include <algorithm>

#include "game/effects/internal/effect_evaluation.h"

namespace Game::GameplayEffects::Internal {

void EffectAggragator::AddEffect(std::shared_ptr<EffectContext> context) {
  // First, because a calculation may raise events whose listeners change this aggregator.
  const auto snapshots = TakeSnapshots(*context);
  // Moves only the pointer: the context stays at the address that the snapshots hold.
  activeContexts_.push_back(std::move(context));
  for (const auto& [stat, snapshot] : snapshots) {
    // A null ModifierRequirements marks a calculation. A modifier has the pointer even when its
    // requirements are empty.
    StatChannel& channel = statChannels_[stat];
    (snapshot.ModifierRequirements ? channel.Modifiers : channel.Calculations).push_back(snapshot);
  }
}

std::vector<std::pair<GameplayStat, EffectAggragator::Snapshot>> EffectAggragator::TakeSnapshots(
    EffectContext& context) {
  std::vector<std::pair<GameplayStat, Snapshot>> snapshots;
  const bool isRestricted = !context.Effect->OngoingTagRequirements.IsEmpty();
  snapshots.reserve(context.Effect->Modifiers.size() + context.Effect->Calculations.size());
  for (const GameStatModifier& modifier : context.Effect->Modifiers) {
    snapshots.push_back({modifier.Stat,
                         {.Context = &context,
                          .ModifierRequirements = &modifier.ApplicationTagRequirements,
                          .Operation = modifier.Operation,
                          .Sum = StatSumModifierOp::Add,
                          .EvaluatedMagnitude = modifier.CalculateMagnitude(context),
                          .HasRequirements = isRestricted || !modifier.ApplicationTagRequirements.IsEmpty()}});
  }
  for (GameStatModifierCalculation* calculation : context.Effect->Calculations) {
    for (const auto& [stat, operation] : calculation->TargetStats()) {
      snapshots.push_back({stat,
                           {.Context = &context,
                            .ModifierRequirements = nullptr,
                            .Operation = operation,
                            .Sum = calculation->SumModifierOp(),
                            .EvaluatedMagnitude = calculation->CalculateMagnitude(context, stat),
                            .HasRequirements = isRestricted}});
    }
  }
  return snapshots;
}

std::shared_ptr<EffectContext> EffectAggragator::RemoveEffect(const EffectContext& context) {
  const auto place = std::ranges::find_if(activeContexts_, [&](const auto& active) { return *active == context; });
  if (place == activeContexts_.end()) return nullptr;
  const std::shared_ptr<EffectContext> removed = *place;
  activeContexts_.erase(place);
  // Compares with the held context and not the argument, which may be a copy with the same ID at
  // another address.
  const auto isOfRemoved = [&](const Snapshot& snapshot) { return snapshot.Context == removed.get(); };
  // Emptied channels stay, so RemoveAllEffects may also report stats that no active effect touches
  // any more.
  for (auto& [stat, channel] : statChannels_) {
    std::erase_if(channel.Modifiers, isOfRemoved);
    std::erase_if(channel.Calculations, isOfRemoved);
  }
  return removed;
}

AffectedStatCollection EffectAggragator::RemoveAllEffects() {
  AffectedStatCollection affected;
  for (const auto& [stat, channel] : statChannels_) affected.Add(stat);
  statChannels_.Clear();
  activeContexts_.clear();
  return affected;
}

bool EffectAggragator::Holds(const EffectContext& context) const {
  return std::ranges::any_of(activeContexts_, [&](const auto& active) { return *active == context; });
}

bool EffectAggragator::Snapshot::MeetsRequirements() const {
  // The host must have set TargetTags by now. They are read anew at each call, so a tag gained
  // later can switch a snapshot on or off.
  const GameplayTagCollection& tags = *Context->TargetTags;
  return Context->Effect->OngoingTagRequirements.RequirementsMet(tags) &&
         (!ModifierRequirements || ModifierRequirements->RequirementsMet(tags));
}

float EffectAggragator::EvaluateWithBase(GameplayStat stat, float base) const {
  const StatChannel* channel = statChannels_.Find(stat);
  if (!channel) return base;
  // The first override that counts wins, calculations before modifiers, and ends the evaluation.
  // With base 100, a modifier that overrides with 50 and a calculation that overrides with 30, the
  // result is 30.
  for (const auto* snapshots : {&channel->Calculations, &channel->Modifiers}) {
    for (const Snapshot& snapshot : *snapshots) {
      if (snapshot.Operation == ModifierOp::Override && snapshot.Counts()) return snapshot.EvaluatedMagnitude;
    }
  }
  OperationSums sums;
  const auto join = [&](const std::vector<Snapshot>& snapshots, StatSumModifierOp sum) {
    for (const Snapshot& snapshot : snapshots) {
      if (snapshot.Sum == sum && snapshot.Counts()) sums.Join(snapshot.Operation, snapshot.EvaluatedMagnitude, sum);
    }
  };
  // TakeSnapshots gives every modifier Add as its sum, so one pass takes them all. Multiplying
  // calculations come last, whatever the order in which effects were added.
  join(channel->Modifiers, StatSumModifierOp::Add);
  join(channel->Calculations, StatSumModifierOp::Add);
  join(channel->Calculations, StatSumModifierOp::Multiply);
  return sums.Apply(base);
}

void EffectAggragator::CollectedAffectedStats(const GameplayTag& tag, AffectedStatCollection& affected) const {
  for (const auto& context : activeContexts_) {
    // A tag in the requirements of the whole effect concerns all its modifiers, one in a
    // modifier's own requirements only that modifier's stat.
    const bool concernsAll = context->Effect->OngoingTagRequirements.ContainsTag(tag);
    for (const GameStatModifier& modifier : context->Effect->Modifiers) {
      if (concernsAll || modifier.ApplicationTagRequirements.ContainsTag(tag)) affected.Add(modifier.Stat);
    }
  }
}

}  // namespace Game::GameplayEffects::Internal
