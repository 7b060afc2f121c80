// What nearly every test needs, parsed once.
#pragma once

#include <gtest/gtest.h>

#include "cmake/precompiled_game.h"

namespace Game {

// Failed tests name the members of our enumerations, not their bytes.
template <Engine::Enumeration E>
void PrintTo(const E& value, std::ostream* text) {
  *text << ToText(value);
}

}  // namespace Game
