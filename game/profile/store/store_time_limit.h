#pragma once

#include <string_view>

#include "engine/base/date.h"
#include "engine/reflect/described.h"

namespace Game {

// How long an offer stays open, from the moment at which the player first got it.
struct StoreTimeLimit {
  StoreTimeLimit() = default;                       // for one that is read from a document
  explicit StoreTimeLimit(std::string_view limit);  // that begins now

  Engine::DateTime StartDate;
  int TimeLimitSeconds = 0;

  // "90m", "2D": a number and one of s, m, h, d. What follows doesn't count; anything else is 0.
  static int LimitToSeconds(std::string_view limit);
  bool IsExpired() const;
  int RemainingSeconds() const;

  static void Describe(Engine::ClassDescription<StoreTimeLimit>& about);
};

}  // namespace Game
