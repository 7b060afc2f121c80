/*
 * Weighs a triangle's corners for a point by the signed area of the part opposite each corner, as
 * a share of the whole.
 */
#include "engine/physics/triangle_mesh.h"

namespace Engine {

Vector3 CornerWeights(const std::array<Vector3, 3>& triangle, Vector3 point) {
  const auto& [a, b, c] = triangle;
  const Vector3 normal = glm::cross(b - a, c - a);
  const float whole = glm::dot(normal, normal);
  // Corners in one line span no area to divide by, so the first takes all the weight.
  if (whole == 0) return {1, 0, 0};
  const auto share = [&](Vector3 from, Vector3 to) { return glm::dot(glm::cross(from - point, to - point), normal); };
  return Vector3(share(b, c), share(c, a), share(a, b)) / whole;
}

}  // namespace Engine
