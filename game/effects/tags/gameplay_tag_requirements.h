#pragma once

#include "game/effects/tags/gameplay_tag_collection.h"

namespace Game::GameplayEffects {

// Which tags somebody must have, and must not have, for something to happen.
class GameplayTagRequirements {
 public:
  static const GameplayTagRequirements Empty;  // met by everybody

  GameplayTagCollection RequireTags = {};
  GameplayTagCollection IgnoreTags = {};

  bool IsEmpty() const { return RequireTags.Length() == 0 && IgnoreTags.Length() == 0; }
  bool RequirementsMet(const GameplayTagCollection& tags) const {
    return IsEmpty() || (tags.HasAll(RequireTags) && !tags.HasAny(IgnoreTags));
  }
  // Whether applying the tag, or taking it away, can change the answer.
  bool ContainsTag(const GameplayTag& tag) const;
};

std::string ToText(const GameplayTagRequirements& requirements);  // "[r:Status.Burning, i:Status.Dead]"

}  // namespace Game::GameplayEffects
