#pragma once

#include "engine/base/vectors.h"

namespace Engine {

// A box whose sides run along the axes.
struct Box {
  Vector3 min{0, 0, 0};
  Vector3 max{0, 0, 0};

  Vector3 Center() const { return (min + max) * 0.5f; }
  Vector3 Size() const { return max - min; }
  friend bool operator==(const Box&, const Box&) = default;
};

inline Box BoxAround(const Box& a, const Box& b) {
  return {glm::min(a.min, b.min), glm::max(a.max, b.max)};
}

}  // namespace Engine
