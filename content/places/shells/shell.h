#pragma once

#include "content/places/shells/layouts.h"

namespace Game::Places {

// Enters the template "NET_<name>" into the catalogue: ground, roads, slots, exits, the start, wilds and a rim. The
// function lays out its heart, as far as `heartReach` around the origin; a road arrives in the middle of its front.
class Shell {
 public:
  Shell(std::string_view name, const Region& region, Layout layout, void (*layOutHeart)(Site& site));
};

}  // namespace Game::Places
