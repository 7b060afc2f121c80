/*
 * Finds out which tags matter to a set of conditions, and prints the conditions for logs.
 */
#include "game/effects/tags/gameplay_tag_requirements.h"

#include <algorithm>

#include "game/core/log/pretty_print.h"

namespace Game::GameplayEffects {

const GameplayTagRequirements GameplayTagRequirements::Empty;

bool GameplayTagRequirements::ContainsTag(const GameplayTag& tag) const {
  // A condition is touched by its own tag or one below: "Status.Burning.Strong" can meet
  // "Status.Burning", but "Status" can't, as HasTag doesn't look downwards.
  const auto covers = [&](const GameplayTag& condition) { return tag.Matches(condition); };
  return std::ranges::any_of(RequireTags, covers) || std::ranges::any_of(IgnoreTags, covers);
}

std::string ToText(const GameplayTagRequirements& requirements) {
  std::vector<std::string> conditions;
  for (const GameplayTag& tag : requirements.RequireTags) conditions.push_back("r:" + PrettyPrint(tag));
  for (const GameplayTag& tag : requirements.IgnoreTags) conditions.push_back("i:" + PrettyPrint(tag));
  return "[" + Engine::Join(conditions, ", ") + "]";
}

}  // namespace Game::GameplayEffects
