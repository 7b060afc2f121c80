#pragma once

#include <string_view>

#include "engine/base/vectors.h"

namespace Game {

// "#RRGGBB" or "#RRGGBBAA", the "#" being optional; white for an empty text. Other texts throw JsonError.
Engine::Color ToColor(std::string_view text);

}  // namespace Game
