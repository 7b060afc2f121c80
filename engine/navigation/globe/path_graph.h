#pragma once

#include <memory>
#include <optional>

#include "engine/physics/triangle_mesh.h"

namespace Engine {

// A way over a surface.
struct SurfacePath {
  std::vector<Vector3> Points;  // on the surface, from start to end; none when the search failed
  std::vector<size_t> Nodes;    // the triangles that it crosses

  float TotalLength() const;
};

// Paths over a surface that may be curved in any way, such as a whole globe: every triangle is a node.
class PathGraph {
 public:
  std::shared_ptr<const TriangleMesh> Mesh;
  Vector3 Offset{0, 0, 0};
  Vector3 Rotation{0, 0, 0};

  // Takes over the values above. Throws std::invalid_argument without a usable mesh, and is empty then.
  void Scan();
  std::optional<Vector3> NearestPoint(Vector3 position) const;
  // Between the nearest points. Where the goal can't be reached, it ends as near as one gets.
  SurfacePath FindPath(Vector3 from, Vector3 to) const;

  // The graphs of the game; seekers search the first.
  static std::vector<std::shared_ptr<PathGraph>>& All();

 private:
  static constexpr size_t none = ~size_t(0);
  struct Node {
    std::array<Vector3, 3> corners;
    std::array<size_t, 3> neighbours{none, none, none};  // behind the edge from each corner to the next

    Vector3 Middle() const { return (corners[0] + corners[1] + corners[2]) / 3.0f; }
    Vector3 Normal() const { return glm::normalize(glm::cross(corners[1] - corners[0], corners[2] - corners[0])); }
    Vector3 NearestPoint(Vector3 position) const;
  };
  struct Place {
    size_t node;
    Vector3 point;
  };

  Place Nearest(Vector3 position) const;
  std::vector<Place> Waypoints(const Place& start, const Place& goal) const;
  std::optional<std::vector<Place>> WalkStraight(const Place& from, const Place& to) const;

  std::vector<Node> nodes_;
};

}  // namespace Engine
