#pragma once

#include "engine/navigation/globe/path_graph.h"
#include "engine/scene/component.h"

namespace Engine {

// Searches the first path graph for its object.
class PathSeeker : public Component {
 public:
  Event<const SurfacePath&> PathFound;  // also when the search has failed

  // The answer comes in the next frame. A search that still waits gives way to this one.
  void StartPath(Vector3 from, Vector3 to);
  const std::shared_ptr<const SurfacePath>& CurrentPath() const { return path_; }  // none before the first answer

 private:
  Task<> Search(Vector3 from, Vector3 to);

  std::shared_ptr<const SurfacePath> path_;
  uint64_t searches_ = 0;
};

}  // namespace Engine
