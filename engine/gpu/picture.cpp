/*
 * Turns colours into pixels, and lets pictures be filled, pasted into one another and shrunk.
 */
#include "engine/gpu/picture.h"

#include <algorithm>

namespace Engine {

Pixel ToPixel(Color color) {
  const Vector4 shares = glm::clamp(AsVector(color), 0.0f, 1.0f);
  // Rounds to the nearest: full red with alpha 0.5 gives 127.5, stored as 128.
  const auto byte = [](float share) { return static_cast<uint8_t>(std::lround(share * 255)); };
  return {byte(shares.r * shares.a), byte(shares.g * shares.a), byte(shares.b * shares.a), byte(shares.a)};
}

// Place(0, height) is width times height, the number of pixels. It reads size_, which must
// therefore stay declared before pixels_.
Picture::Picture(PixelSize size, Pixel fill)
    : size_{std::max(size.Width, 0), std::max(size.Height, 0)}, pixels_(Place(0, size_.Height), fill) {}

void Picture::Paste(const Picture& other, int x, int y) {
  // Both loops cover just the overlap. With x at -2, columns start at 0 and read the other picture
  // from its column 2.
  for (int row = std::max(y, 0); row < std::min(y + other.Height(), Height()); ++row) {
    for (int column = std::max(x, 0); column < std::min(x + other.Width(), Width()); ++column) {
      At(column, row) = other.At(column - x, row - y);
    }
  }
}

static Pixel MeanOfSquare(const Picture& picture, int left, int bottom, int side) {
  glm::ivec4 sum(0);
  for (int y = bottom; y < bottom + side; ++y) {
    for (int x = left; x < left + side; ++x) {
      const Pixel pixel = picture.At(x, y);
      sum += glm::ivec4(pixel.r, pixel.g, pixel.b, pixel.a);
    }
  }
  // Adding half the divisor rounds to the nearest: four parts with the sum 10 give (10 + 2) / 4 =
  // 3.
  const glm::u8vec4 mean((sum + side * side / 2) / (side * side));
  return {mean.r, mean.g, mean.b, mean.a};
}

Picture Picture::Shrunk(int divisor) const {
  // The divisor must be at least 1. Pixels left over at the right and top are dropped: 101 across,
  // halved, become 50.
  Picture shrunk({Width() / divisor, Height() / divisor});
  for (int y = 0; y < shrunk.Height(); ++y) {
    for (int x = 0; x < shrunk.Width(); ++x) shrunk.At(x, y) = MeanOfSquare(*this, x * divisor, y * divisor, divisor);
  }
  return shrunk;
}

}  // namespace Engine
