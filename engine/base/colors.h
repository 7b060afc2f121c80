#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

#include "engine/base/vectors.h"

namespace Engine {

// Rgb(0xFFC24A) is an amber.
constexpr Color Rgb(uint32_t digits, float alpha = 1) {
  const auto share = [digits](int shift) { return static_cast<float>(digits >> shift & 0xFF) / 255; };
  return {share(16), share(8), share(0), alpha};
}

constexpr Color WithAlpha(Color color, float alpha) {
  return {color.r, color.g, color.b, alpha};
}

constexpr Color Mix(Color from, Color to, float way) {
  const auto mix = [way](float a, float b) { return a + (b - a) * way; };
  return {mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), mix(from.a, to.a)};
}

// "#RGB", "#RGBA", "#RRGGBB", "#RRGGBBAA", or a plain name such as "orange".
std::optional<Color> ParseColor(std::string_view text);

}  // namespace Engine
