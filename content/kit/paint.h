#pragma once

#include <algorithm>

#include "engine/base/colors.h"

namespace Game::Kit {

using Engine::Vector2;
using Engine::Vector3;

// What a shape is coloured with. Six hexadecimal digits are one.
struct Paint {
  constexpr Paint(uint32_t digits) : Color(Engine::Rgb(digits)) {}
  constexpr Paint(Engine::Color color, float glow = 0) : Color(color), Glow(glow) {}

  constexpr Paint Times(float brightness) const {
    return {{Color.r * brightness, Color.g * brightness, Color.b * brightness}, Glow};
  }
  constexpr Paint Towards(Paint other, float way) const {
    const float share = std::clamp(way, 0.f, 1.f);
    return {Engine::Mix(Color, other.Color, share), Glow + (other.Glow - Glow) * share};
  }

  Engine::Color Color;
  float Glow = 0;  // at 1 it shines in its own colour, and has neither shadow nor outline
};

constexpr Paint Glowing(Paint paint, float glow = 1) {
  return {paint.Color, glow};
}

// Every shape runs from dark below to light above.
struct Shades {
  constexpr Shades(Paint dark, Paint light) : Dark(dark), Light(light) {}
  constexpr Shades(Paint light) : Dark(light.Times(0.82f)), Light(light) {}

  constexpr Paint At(float way) const { return Dark.Towards(Light, way); }

  Paint Dark, Light;
};

}  // namespace Game::Kit
