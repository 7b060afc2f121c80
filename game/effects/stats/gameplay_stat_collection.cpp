/*
 * Keeps the stats of one owner and looks through the attached collections for those that it lacks.
 * Reading, changing and asking whether a stat exists all go through Find, so they agree on which
 * collection answers when several hold the same stat. News of an effect goes first to one attached
 * collection that is concerned, then to the listeners of this one.
 */
#include "game/effects/stats/gameplay_stat_collection.h"

#include <algorithm>
#include <stdexcept>

#include "game/core/log/pretty_print.h"
#include "game/effects/active_effects_container.h"

namespace Game::GameplayEffects {

static const PrettyColor<GameplayStat> statColor("#7864ed");
static const PrettyColor<GameplayStatData> dataColor("#6495ed");

// Marked noreturn so that the compiler knows that callers don't go on with a null pointer.
[[noreturn]] static void ThrowMissing(GameplayStat stat) {
  throw std::out_of_range(Engine::Format("Failed to find the stat {0}!", stat));
}

std::string ToText(const GameplayStatData& stat) {
  return PrettyPrint(stat.Current) + "/" + PrettyPrint(stat.Base);
}

void AffectedStatCollection::Add(GameplayStat stat) {
  // Looked for first, since a repeat must take no slot. The array has one slot for each of the 73
  // stats, so distinct valid ones can't overrun it.
  if (std::ranges::find(*this, stat) != end()) return;
  // Every stat there is fits in; a number that data made up is nobody's stat.
  if (static_cast<size_t>(stat) >= stats_.size()) ThrowMissing(stat);
  stats_[static_cast<size_t>(count_++)] = stat;
}

const GameplayStatData* GameplayStatCollection::Find(GameplayStat stat) const {
  if (const GameplayStatData* own = stats_.Find(stat)) return own;
  for (const auto& attached : attached_) {
    // Reads the attached map directly instead of calling Find, so collections attached to each
    // other can't send the search round in circles.
    if (const GameplayStatData* found = attached->stats_.Find(stat)) return found;
  }
  return nullptr;
}

GameplayStatData* GameplayStatCollection::Find(GameplayStat stat) {
  // Without as_const this overload would call itself forever. Casting const away is fine, as this
  // collection isn't const and the attached ones are held as changeable.
  return const_cast<GameplayStatData*>(std::as_const(*this).Find(stat));
}

const GameplayStatData& GameplayStatCollection::operator[](GameplayStat stat) const {
  const GameplayStatData* found = Find(stat);
  if (!found) ThrowMissing(stat);
  return *found;
}

bool GameplayStatCollection::ContainsAny(const AffectedStatCollection& stats) const {
  return std::ranges::any_of(stats, [&](GameplayStat stat) { return Contains(stat); });
}

// A stat held by several collections is listed once, at the place of the first.
AffectedStatCollection GameplayStatCollection::All() const {
  AffectedStatCollection all;
  for (const auto& [stat, data] : stats_) all.Add(stat);
  for (const auto& attached : attached_) {
    for (const auto& [stat, data] : attached->stats_) all.Add(stat);
  }
  return all;
}

void GameplayStatCollection::CreateStat(GameplayStat stat, float initial) {
  stats_.Add(stat, {stat, initial, initial});
}

// The stat must have been created before, here or in an attached collection, or this throws. No
// event is raised.
void GameplayStatCollection::InitializeStat(GameplayStat stat, float base, float current) {
  GameplayStatData* found = Find(stat);
  if (!found) ThrowMissing(stat);
  found->Base = base;
  found->Current = current;
}

void GameplayStatCollection::AddStatCollection(std::shared_ptr<GameplayStatCollection> stats) {
  if (std::ranges::find(attached_, stats) == attached_.end()) attached_.push_back(std::move(stats));
}

// Compares addresses, so an equal but different collection stays, and one that isn't attached is
// ignored.
void GameplayStatCollection::RemoveStatCollection(const GameplayStatCollection& stats) {
  std::erase_if(attached_, [&](const auto& attached) { return attached.get() == &stats; });
}

void GameplayStatCollection::PostEffectStatChanged(const PostEffectEventArgs& change) {
  const auto owner =
      std::ranges::find_if(attached_, [&](const auto& attached) { return attached->Contains(change.Stat); });
  // The copy keeps the collection alive if a listener detaches it during the call, which would
  // also make the iterator invalid.
  if (owner != attached_.end()) std::shared_ptr(*owner)->PostEffectStatChanged(change);
  OnStatChanged.Raise(change);
}

void GameplayStatCollection::PostEffectApplied(const std::shared_ptr<EffectContext>& context,
                                               const AffectedStatCollection& affectedStats) {
  // One collection at most is told. If an effect changes Health in one and WalkSpeed in another,
  // only the one attached earlier hears of it.
  const auto owner =
      std::ranges::find_if(attached_, [&](const auto& attached) { return attached->ContainsAny(affectedStats); });
  if (owner != attached_.end()) std::shared_ptr(*owner)->PostEffectApplied(context, affectedStats);
  OnEffectApplied.Raise(context);
}

}  // namespace Game::GameplayEffects
