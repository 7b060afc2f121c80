#pragma once

#include <array>
#include <vector>

#include "engine/base/box.h"

namespace Engine {

// The room that a projection sees.
class Frustum {
 public:
  Frustum() = default;  // sees everything
  explicit Frustum(const Matrix4& worldToClip);

  bool Touches(const Box& box) const;  // may say yes to a box that passes close by a corner
  // Adds the corners of the room that it shares with a box.
  void AddSharedCorners(const Box& box, std::vector<Vector3>& corners) const;

 private:
  Matrix4 worldToClip_{1};
  std::array<Vector4, 6> planes_{};  // inside, dot(plane, (point, 1)) is 0 or more
};

}  // namespace Engine
