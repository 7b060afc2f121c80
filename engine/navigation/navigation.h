#pragma once

#include <optional>
#include <vector>

#include "engine/base/vectors.h"

namespace Engine {

struct NavigationPath {
  std::vector<Vector3> Corners;  // from the start on; none when there is no way at all
  bool IsComplete = false;       // else it ends as near to its goal as one gets
};

// Questions to the level's navigation mesh, with its obstacles as they stand at this moment. Without a mesh nothing
// is found and no path exists.
class Navigation {
 public:
  static bool HasMesh();
  static std::optional<Vector3> NearestPoint(Vector3 position, float radius);
  // Where a straight walk would be stopped; none when it gets through.
  static std::optional<Vector3> Raycast(Vector3 from, Vector3 to);
  static NavigationPath FindPath(Vector3 from, Vector3 to);
  static bool PathExists(Vector3 from, Vector3 to);
};

}  // namespace Engine
