/*
 * Keeps tags in a vector without duplicates and answers questions about them by linear search.
 * HasTag goes by the levels of a name, and HasAny and HasAll build on it. GameplayTagApplications
 * puts a count before that: only the first application of a tag and the last removal reach the
 * base class, so the queries need not know about counts.
 */
#include "game/effects/tags/gameplay_tag_collection.h"

#include <algorithm>

#include "game/core/log/pretty_print.h"

namespace Game::GameplayEffects {

const GameplayTagCollection GameplayTagCollection::Empty;

int GameplayTagCollection::AddTag(const GameplayTag& tag) {
  // Adding a tag twice leaves one entry, so a single RemoveTag takes it away.
  if (!HasTagExact(tag)) gameplayTags_.push_back(tag);
  return 1;
}

int GameplayTagCollection::RemoveTag(const GameplayTag& tag) {
  std::erase(gameplayTags_, tag);
  return 0;
}

bool GameplayTagCollection::HasTag(const GameplayTag& tag) const {
  // The order matters: the held tag must be the one asked or lie below it.
  return std::ranges::any_of(*this, [&](const GameplayTag& own) { return own.Matches(tag); });
}

bool GameplayTagCollection::HasTagExact(const GameplayTag& tag) const {
  return std::ranges::find(*this, tag) != end();
}

bool GameplayTagCollection::HasAny(const GameplayTagCollection& tags) const {
  return std::ranges::any_of(tags, [&](const GameplayTag& tag) { return HasTag(tag); });
}

bool GameplayTagCollection::HasAll(const GameplayTagCollection& tags) const {
  return std::ranges::all_of(tags, [&](const GameplayTag& tag) { return HasTag(tag); });
}

std::string ToText(const GameplayTagCollection& tags) {
  std::vector<std::string> names;
  for (const GameplayTag& tag : tags) names.push_back(PrettyPrint(tag));
  return "[" + Engine::Join(names, ", ") + "]";
}

// Two effects that apply the same tag get 1 and 2. Taking it back gives 1, then 0, and only that
// second removal takes the tag out of the set.
int GameplayTagApplications::AddTag(const GameplayTag& tag) {
  const int count = ++appliedTags_[tag];
  if (count == 1) GameplayTagCollection::AddTag(tag);
  return count;
}

int GameplayTagApplications::RemoveTag(const GameplayTag& tag) {
  const auto applied = appliedTags_.find(tag);
  // A tag that isn't applied is left alone, so counts can't fall below zero.
  if (applied == appliedTags_.end()) return 0;
  if (--applied->second > 0) return applied->second;
  appliedTags_.erase(applied);
  return GameplayTagCollection::RemoveTag(tag);
}

void GameplayTagApplications::Clear() {
  GameplayTagCollection::Clear();
  // Both must go: a leftover count would keep the next AddTag from putting the tag into the set.
  appliedTags_.clear();
}

}  // namespace Game::GameplayEffects
