#pragma once

#include <cstdint>

#include "engine/base/vectors.h"

namespace Engine {

// One point of a picture. Its colour is multiplied by its alpha, here and in every texture: filtered edges stay
// clean, and a colour without alpha adds light.
struct Pixel {
  uint8_t r = 0, g = 0, b = 0, a = 0;
  friend bool operator==(const Pixel&, const Pixel&) = default;
};
Pixel ToPixel(Color color);  // clamps, and multiplies by the alpha

inline Vector4 AsVector(Color color) {
  return {color.r, color.g, color.b, color.a};
}
inline Color AsColor(Vector4 vector) {
  return {vector.r, vector.g, vector.b, vector.a};
}

struct PixelSize {
  int Width = 0;
  int Height = 0;

  float Aspect() const { return Height > 0 ? static_cast<float>(Width) / static_cast<float>(Height) : 1; }
  Vector2 AsVector() const { return {Width, Height}; }
  friend bool operator==(const PixelSize&, const PixelSize&) = default;
};

// Counted from the lower left corner, as everything on pictures and screens is.
struct PixelArea {
  int X = 0;
  int Y = 0;
  int Width = 0;
  int Height = 0;
  friend bool operator==(const PixelArea&, const PixelArea&) = default;
};

}  // namespace Engine
