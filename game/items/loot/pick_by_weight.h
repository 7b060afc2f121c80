#pragma once

#include <ranges>

#include "game/core/random/game_random.h"

namespace Game {

// One of the rows by chance, each as likely as its weight says. None when no row has a weight.
template <std::ranges::forward_range Rows>
std::ranges::range_value_t<Rows> PickByWeight(Rows&& rows, GameRandom& random) {
  int total = 0;
  for (const auto* row : rows) total += row->Weight();
  int left = random.Next(0, total);
  for (auto* row : rows) {
    if (left < row->Weight()) return row;
    left -= row->Weight();
  }
  return nullptr;
}

}  // namespace Game
