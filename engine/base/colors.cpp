/*
 * Turns a text into a color: hex digits behind a # are brought to eight and read as one number,
 * and other text is looked up by its lower-case name. What can't be read gives nullopt.
 */
#include "engine/base/colors.h"

#include <charconv>
#include <string>
#include <utility>

#include "engine/base/text.h"

namespace Engine {

static std::optional<Color> ColorCalled(std::string_view name) {
  static constexpr std::pair<std::string_view, uint32_t> known[] = {
      {"aqua", 0x00FFFF},   {"black", 0x000000},     {"blue", 0x0000FF},    {"brown", 0xA52A2A},
      {"cyan", 0x00FFFF},   {"darkblue", 0x00008B},  {"fuchsia", 0xFF00FF}, {"green", 0x008000},
      {"grey", 0x808080},   {"lightblue", 0xADD8E6}, {"lime", 0x00FF00},    {"magenta", 0xFF00FF},
      {"maroon", 0x800000}, {"navy", 0x000080},      {"olive", 0x808000},   {"orange", 0xFFA500},
      {"purple", 0x800080}, {"red", 0xFF0000},       {"silver", 0xC0C0C0},  {"teal", 0x008080},
      {"white", 0xFFFFFF},  {"yellow", 0xFFFF00}};
  for (const auto& [knownName, digits] : known) {
    if (knownName == name) return Rgb(digits);
  }
  return std::nullopt;
}

std::optional<Color> ParseColor(std::string_view text) {
  if (!text.starts_with('#')) return ColorCalled(ToLower(text));
  text.remove_prefix(1);
  std::string digits;
  // The short forms double each digit and a missing alpha becomes FF: #FA0 grows to FFAA00FF,
  // which gives 0xFFAA00 with alpha 255 / 255 = 1.
  for (const char digit : text) digits.append(text.size() == 3 || text.size() == 4 ? 2 : 1, digit);
  if (text.size() == 3 || text.size() == 6) digits += "FF";

  uint32_t number = 0;
  const char* const end = digits.data() + digits.size();
  // from_chars stops at the first character that isn't a hex digit, so it must have reached the
  // end.
  if (digits.size() != 8 || std::from_chars(digits.data(), end, number, 16).ptr != end) return std::nullopt;
  return Rgb(number >> 8, static_cast<float>(number & 0xFF) / 255);
}

}  // namespace Engine
