/*
 * Carries an object along the paths that its PathSeeker delivers. SearchPath starts a search,
 * Follow stores the answer and begins the walk anew, and Advance turns the walked length into a
 * placement, which OnFrame or the owner hands to Place. An empty path has length 0, so
 * RemainingDistance is 0 and the object stays where it is.
 */
#include "engine/navigation/globe/path_follower.h"

#include "engine/scene/frame_loop.h"
#include "engine/scene/game_object.h"

namespace Engine {

void PathFollower::OnCreated() {
  PathSeeker* seeker = Object().Get<PathSeeker>();
  (seeker ? *seeker : Object().Add<PathSeeker>()).PathFound.Subscribe<&PathFollower::Follow>(*this);
}

void PathFollower::OnFrame() {
  if (MovesByItself && RemainingDistance() > 0) Place(Advance(Time::Delta()));
}

void PathFollower::SearchPath() {
  Ref(Object().Get<PathSeeker>())->StartPath(FeetPosition(), Destination);
}

Vector3 PathFollower::FeetPosition() const {
  return Object().Transform.Position();
}

PathFollower::Placement PathFollower::Advance(float seconds) {
  const Transform& transform = Object().Transform;
  Placement placement{HasPath() ? points_.back() : transform.Position(), transform.Rotation()};
  if (Speed * seconds > 0) walked_ = std::min(walked_ + Speed * seconds, length_);
  // Whole legs are taken off the walked length until the rest fits into one. With legs of 3 and 4
  // and 5 walked, 2 are left, so the place is halfway along the second.
  float left = walked_;
  for (size_t next = 1; next < points_.size(); ++next) {
    const Vector3 leg = points_[next] - points_[next - 1];
    const float length = glm::length(leg);
    if (length > 0 && left <= length) {
      return {points_[next - 1] + leg * (left / length), LookAlong(leg, transform.Up())};
    }
    left -= length;
  }
  return placement;
}

void PathFollower::Place(const Placement& placement) {
  Object().Transform.SetPosition(placement.Position);
  Object().Transform.SetRotation(placement.Rotation);
}

void PathFollower::Teleport(Vector3 position) {
  Follow({});
  Object().Transform.SetPosition(position);
}

void PathFollower::Follow(const SurfacePath& path) {
  points_ = path.Points;
  length_ = path.TotalLength();
  walked_ = 0;
}

}  // namespace Engine
