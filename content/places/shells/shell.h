#pragma once

#include "content/places/shells/layouts.h"

namespace Game::Places {

// Models on both sides of the road, in the player's first sight of a place. They tell where he is.
using Heralds = std::array<std::string_view, 2>;

// Enters the template "NET_<name>" into the catalogue: ground, roads, slots, exits, the start, wilds and a rim. The
// function lays out its heart, as far as `heartReach` around the origin; a road arrives in the middle of its front.
class Shell {
 public:
  Shell(std::string_view name, const Region& region, Layout layout, Heralds heralds, void (*layOutHeart)(Site& site));
};

}  // namespace Game::Places
