#include "content/kit/noise.h"

#include <cmath>

namespace Game::Kit {

static float LatticeValue(int column, int row) {
  uint32_t hash = static_cast<uint32_t>(column) * 0x9E3779B1 + static_cast<uint32_t>(row) * 0x85EBCA77 + 0x2545F491;
  hash = (hash ^ hash >> 15) * 0x2C1B3C6D;
  hash = (hash ^ hash >> 13) * 0x297A2D39;
  return static_cast<float>(hash >> 16) / 32768 - 1;
}

float Noise(Vector2 point, float frequency) {
  // The lattice lies askew, so that no pattern follows the axes.
  const float x = (point.x * 1.3f + point.y * 0.75f) * frequency, y = (point.y * 1.3f - point.x * 0.75f) * frequency;
  const auto column = static_cast<int>(std::floor(x)), row = static_cast<int>(std::floor(y));
  const auto alongRow = [&](int line) {
    return std::lerp(LatticeValue(column, line), LatticeValue(column + 1, line), Ramp(0, 1, x - std::floor(x)));
  };
  return std::lerp(alongRow(row), alongRow(row + 1), Ramp(0, 1, y - std::floor(y)));
}

}  // namespace Game::Kit
