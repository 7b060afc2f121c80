#pragma once

#include <array>
#include <vector>

#include "engine/base/box.h"
#include "engine/scene/transform.h"

namespace Engine {

// Something upright with a convex outline.
struct Prism {
  std::vector<Vector3> outline;  // at its foot, clockwise from above
  float top = 0;

  static Prism Square(const Transform& transform, const Box& localBox);  // as if it were not tilted
  static Prism Round(const Box& worldBox);
  Box Bounds() const;
  friend bool operator==(const Prism&, const Prism&) = default;
};

// What a navigation mesh is made from.
struct Terrain {
  struct Triangle {
    std::array<Vector3, 3> corners;
    bool isWalkable;  // if it isn't too steep
  };
  std::vector<Triangle> triangles;
  std::vector<Prism> solids;  // their triangles alone would leave the floor inside them walkable

  void AddBox(const Transform& transform, const Box& localBox, bool isWalkable);
  void AddPrism(Prism prism, bool isWalkable);
};

}  // namespace Engine
