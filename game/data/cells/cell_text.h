#pragma once

#include <string_view>

#include "engine/base/text.h"
#include "engine/json/json.h"

namespace Game {

// A number within a cell; anything else ends the reading of the table.
template <class T>
T ReadCellNumber(std::string_view text) {
  const std::optional<T> number = Engine::Parse<T>(text);
  if (!number) throw Engine::JsonError(Engine::Format("\"{0}\" is no number that fits here", text));
  return *number;
}

}  // namespace Game
