#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/base/vectors.h"

namespace Engine {

// A surface to hit, to stand on or to find paths on. A triangle a, b, c faces along cross(b - a, c - a).
struct TriangleMesh {
  std::vector<Vector3> Vertices;
  std::vector<uint32_t> Indices;              // three for each triangle
  std::vector<Vector2> TextureCoordinates{};  // one for each vertex, or none at all

  size_t TriangleCount() const { return Indices.size() / 3; }
  std::array<Vector3, 3> Triangle(size_t index) const {
    return {Vertices.at(Indices.at(3 * index)), Vertices.at(Indices.at(3 * index + 1)),
            Vertices.at(Indices.at(3 * index + 2))};
  }
};

// How much each corner counts for a point in the triangle's plane; all are positive inside it.
Vector3 CornerWeights(const std::array<Vector3, 3>& triangle, Vector3 point);

}  // namespace Engine
