/*
 * Turns a hexadecimal text into a colour of four floats between 0 and 1, where "FFCC00" gives 1,
 * 0.8, 0 and full alpha.
 */
#include "game/data/cells/color_cell.h"

#include <charconv>

#include "engine/base/text.h"
#include "engine/json/json.h"

namespace Game {

Engine::Color ToColor(std::string_view text) {
  if (text.empty()) return {};
  if (text.starts_with('#')) text.remove_prefix(1);
  const std::string digits = text.size() == 6 ? std::string(text) + "FF" : std::string(text);
  uint32_t bytes = 0;
  const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), bytes, 16);
  // from_chars stops quietly at the first character that is no hexadecimal digit, so its end is
  // checked too.
  if (digits.size() != 8 || error != std::errc() || end != digits.data() + digits.size()) {
    throw Engine::JsonError(Engine::Format("\"{0}\" is no colour such as \"FFCC00\"", text));
  }
  const auto part = [&](int shift) { return static_cast<float>(bytes >> shift & 0xFF) / 255; };
  return {part(24), part(16), part(8), part(0)};
}

}  // namespace Game
