#include "content/kit/noise.h"

namespace Game::Kit {

static float LatticeValue(int column, int row) {
  uint32_t hash = static_cast<uint32_t>(column) * 0x9E3779B1 + static_cast<uint32_t>(row) * 0x85EBCA77 + 0x2545F491;
  hash = (hash ^ hash >> 15) * 0x2C1B3C6D;
  hash = (hash ^ hash >> 13) * 0x297A2D39;
  return static_cast<float>(hash >> 16) / 32768 - 1;
}

float Noise(Vector2 point, float frequency) {
  // The lattice lies askew, so that no pattern follows the axes.
  const Vector2 place = Vector2(point.x * 1.3f + point.y * 0.75f, point.y * 1.3f - point.x * 0.75f) * frequency;
  const Vector2 corner = glm::floor(place), way = place - corner;
  const auto column = static_cast<int>(corner.x), row = static_cast<int>(corner.y);
  const float across = Ramp(0, 1, way.x), along = Ramp(0, 1, way.y);
  // Not std::lerp, whose care for the last digit makes it several times dearer.
  const auto alongRow = [&](int line) {
    return glm::mix(LatticeValue(column, line), LatticeValue(column + 1, line), across);
  };
  return glm::mix(alongRow(row), alongRow(row + 1), along);
}

}  // namespace Game::Kit
