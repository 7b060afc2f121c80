#pragma once

#include <array>

#include "engine/base/vectors.h"

namespace Engine {

// The upper three rows of a matrix: all that a shader needs of a placement.
inline std::array<Vector4, 3> RowsOf(const Matrix4& placement) {
  const Matrix4 rows = glm::transpose(placement);
  return {rows[0], rows[1], rows[2]};
}

// What sets one copy of a mesh apart from the others of its draw call.
struct MeshInstance {
  std::array<Vector4, 3> Rows{{{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}}};
  Color Tint{};
  std::array<Vector4, 2> Custom{};

  bool IsMirrored() const { return glm::dot(glm::cross(Vector3(Rows[0]), Vector3(Rows[1])), Vector3(Rows[2])) < 0; }
};

}  // namespace Engine
