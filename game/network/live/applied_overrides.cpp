/*
 * Keeps the applied overrides in the order in which they were made, each with the values that it
 * replaced. As those are what the row held just before, overrides of one row can only be undone
 * from the newest back.
 */
#include "game/network/live/applied_overrides.h"

#include <ranges>

#include "engine/base/log.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/overwritten_data.h"

namespace Game {

bool AppliedOverrides::Override::Apply() {
  try {
    return OverwriteDataFields(FindMetaData()->Database, Entry, Info, /*restore=*/false);
  } catch (const std::exception& error) {
    Engine::Log::Error("{0} can't change {1}: {2}", Entry->ID, Info.ID, error.what());
    // Takes back the fields that were changed before the exception.
    Restore();
    return false;
  }
}

bool AppliedOverrides::Override::Restore() {
  return OverwriteDataFields(FindMetaData()->Database, Entry, Info, /*restore=*/true);
}

bool AppliedOverrides::Apply(const std::shared_ptr<NewsEvent>& entry) {
  bool hasChanged = false;
  for (const OverrideInfo& info : entry->Overrides) {
    // Applied on the stored copy, which has to keep the replaced values. With || instead of |= the
    // rest would be skipped after the first change.
    hasChanged |= overrides_.emplace_back(Override{entry, info}).Apply();
  }
  return hasChanged;
}

bool AppliedOverrides::RestoreEnded(Engine::DateTime serverTime) {
  bool hasChanged = false;
  // Goes backwards, because erasing a place shifts only those after it, which are done.
  for (size_t place = overrides_.size(); place-- > 0;) {
    if (!overrides_[place].Entry->IsRunning(serverTime)) hasChanged |= RestoreAt(place);
  }
  return hasChanged;
}

bool AppliedOverrides::RestoreAll() {
  bool hasChanged = false;
  // If one override made 5 into 7 and the next 7 into 9, undoing the newest first gives 7, then 5.
  for (; !overrides_.empty(); overrides_.pop_back()) hasChanged |= overrides_.back().Restore();
  return hasChanged;
}

// Later overrides of the row have saved this one's values as the old ones: they step back for the moment.
bool AppliedOverrides::RestoreAt(size_t place) {
  Override ended = std::move(overrides_[place]);
  const auto next = overrides_.erase(overrides_.begin() + static_cast<std::ptrdiff_t>(place));
  const auto ofSameRow = std::views::filter([&](const Override& other) {
    return other.Info.ID == ended.Info.ID && other.Info.DataType == ended.Info.DataType;
  });
  auto earlier = std::span(overrides_.begin(), next) | ofSameRow;
  auto later = std::span(next, overrides_.end()) | ofSameRow;

  // Say the ended one made 1 into 2 and a later one 2 into 3. Undoing both gives 2, then 1; the
  // later one, applied again, saves 1 and sets 3.
  for (Override& other : later | std::views::reverse) other.Restore();
  const bool hasChanged = ended.Restore();
  // Works on copies, so that the stored overrides keep the old values from their first
  // application.
  for (Override copy : earlier) copy.Apply();  // the same values again, by which the row knows whose they are
  for (Override& other : later) other.Apply();
  return hasChanged;
}

}  // namespace Game
