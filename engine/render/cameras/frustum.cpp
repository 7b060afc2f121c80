/*
 * Cuts a projection's visible room into six planes, tests boxes against them and finds the corners
 * of the room shared with a box. Both jobs rest on one rule: a point is inside a plane when its
 * dot product is 0 or more. For the shared corners, the edges of each shape are clipped by the
 * planes of the other.
 */
#include "engine/render/cameras/frustum.h"

#include <algorithm>

namespace Engine {

Frustum::Frustum(const Matrix4& worldToClip) : worldToClip_(worldToClip) {
  // glm indexes matrices by column; after the transpose, rows[3] is the row that yields w.
  const Matrix4 rows = glm::transpose(worldToClip);
  for (int axis = 0; axis < 3; ++axis) {
    // Clip space holds -w <= x <= w, which makes w + x and w - x both 0 or more; the same goes for
    // y and z.
    planes_[2 * axis] = rows[3] + rows[axis];
    planes_[2 * axis + 1] = rows[3] - rows[axis];
  }
}

bool Frustum::Touches(const Box& box) const {
  for (const Vector4& plane : planes_) {
    // Takes the corner of the box that lies furthest to the inside. If even that one is outside,
    // the whole box is: for x >= 2 and a box from 0 to 1, it is 1 - 2 = -1. The zero planes of a
    // default Frustum reject nothing.
    const float deepestInside = plane.x * (plane.x > 0 ? box.max.x : box.min.x) +
                                plane.y * (plane.y > 0 ? box.max.y : box.min.y) +
                                plane.z * (plane.z > 0 ? box.max.z : box.min.z) + plane.w;
    if (deepestInside < 0) return false;
  }
  return true;
}

static void AddEndsWithin(const std::array<Vector4, 6>& planes, Vector3 from, Vector3 to, std::vector<Vector3>& ends) {
  // Shares of the way from one end to the other, narrowed by each plane.
  float enters = 0, leaves = 1;
  for (const Vector4& plane : planes) {
    const float atStart = glm::dot(plane, Vector4(from, 1)), atEnd = glm::dot(plane, Vector4(to, 1));
    if (atStart < 0 && atEnd < 0) return;
    // The signs differ here, so the divisor isn't 0. From -1 to 3 the edge enters at -1 / -4 =
    // 0.25.
    if (atStart < 0) enters = std::max(enters, atStart / (atStart - atEnd));
    if (atEnd < 0) leaves = std::min(leaves, atStart / (atStart - atEnd));
  }
  // An edge wholly inside adds both its ends, so a corner comes once for each edge that meets
  // there; callers get duplicates.
  if (enters <= leaves) ends.insert(ends.end(), {glm::mix(from, to, enters), glm::mix(from, to, leaves)});
}

// The twelve edges of something with eight corners, which `corner` finds from three coordinates of 0 or 1.
static void AddEdgesWithin(const std::array<Vector4, 6>& planes, auto corner, std::vector<Vector3>& ends) {
  const auto numbered = [&](int bits) { return corner(Vector3(bits & 1, bits >> 1 & 1, bits >> 2)); };
  for (int start = 0; start < 8; ++start) {
    for (const int step : {1, 2, 4}) {
      // Steps only from a clear bit to a set one, so each edge comes once: 0 to 4 is an edge along
      // z, and 4 to 0 is left out.
      if (!(start & step)) AddEndsWithin(planes, numbered(start), numbered(start | step), ends);
    }
  }
}

void Frustum::AddSharedCorners(const Box& box, std::vector<Vector3>& corners) const {
  const Matrix4 clipToWorld = glm::inverse(worldToClip_);
  const auto ownCorner = [&](Vector3 shares) {
    // Shares of 0 and 1 become -1 and 1 in clip space; dividing by w then undoes the perspective.
    const Vector4 point = clipToWorld * Vector4(shares * 2.0f - 1.0f, 1);
    return Vector3(point) / point.w;
  };
  const std::array<Vector4, 6> sides{Vector4(right, -box.min.x),   Vector4(-right, box.max.x),
                                     Vector4(up, -box.min.y),      Vector4(-up, box.max.y),
                                     Vector4(forward, -box.min.z), Vector4(-forward, box.max.z)};
  // Both passes are needed: a corner of the shared room lies on an edge of the frustum or on one
  // of the box, and either may lie wholly within the other.
  AddEdgesWithin(sides, ownCorner, corners);
  AddEdgesWithin(planes_, [&](Vector3 shares) { return glm::mix(box.min, box.max, shares); }, corners);
}

}  // namespace Engine
