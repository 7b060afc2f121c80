/*
 * Answers path requests one frame later: each Search takes a new number, and after the wait only
 * the one with the latest number stores and announces its path.
 */
#include "engine/navigation/globe/path_seeker.h"

namespace Engine {

void PathSeeker::StartPath(Vector3 from, Vector3 to) {
  (void)Search(from, to);
}

Task<> PathSeeker::Search(Vector3 from, Vector3 to) {
  const uint64_t search = ++searches_;
  co_await NextFrame{};
  if (search != searches_) co_return;
  const auto path = std::make_shared<const SurfacePath>(
      PathGraph::All().empty() ? SurfacePath() : PathGraph::All().front()->FindPath(from, to));
  path_ = path;
  PathFound.Raise(*path);
}

}  // namespace Engine
