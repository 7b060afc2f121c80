/*
 * Samples a path through the waypoints, bulging sideways on each leg, and tells which of its
 * points comes next or lies nearest. Init has to run before there is a path. WalkTo remembers the
 * point it is given, and GetNextWayPoint looks that point up by exact equality, so the round
 * advances only if callers send the walker to points taken from the path.
 */
#include "game/characters/patrol/character_patrolling_component.h"

#include <algorithm>
#include <numbers>
#include <span>

#include "game/characters/character/character_component.h"
#include "game/characters/patrol/character_mover_component.h"
#include "game/characters/patrol/marker.h"
#include "game/core/vectors/vector3_ext.h"

namespace Game {

// The point that lies so far along the legs between at least two corners, none of which follows its equal.
static Engine::Vector3 Interpolate(std::span<const Engine::Vector3> corners, float way, float bulge) {
  // Drops the legs already passed. With corners at 0, 3 and 7 on a line and a way of 5, the leg of
  // 3 goes, and 2 of the next 4 remain: a share of 0.5. The last leg is kept even if rounding
  // makes the way slightly too long.
  while (corners.size() > 2 && way > glm::distance(corners[0], corners[1])) {
    way -= glm::distance(corners[0], corners[1]);
    corners = corners.subspan(1);
  }
  const Engine::Vector3 leg = corners[1] - corners[0];
  const float share = way / glm::length(leg);
  const Engine::Vector3 side = bulge * glm::cross(glm::normalize(leg), Engine::up);
  // The sine is 0 at both ends of a leg, so the path still meets the corners, and 1 halfway, where
  // the bulge is full.
  return corners[0] + leg * share + std::sin(share * std::numbers::pi_v<float>) * side;
}

void CharacterPatrollingComponent::OnCreated() {
  character_ = Object().Get<CharacterComponent>();
  character_->PatrollingComponent = *this;
}

void CharacterPatrollingComponent::Init() {
  if (!shouldPatrol) return;
  if (numberOfSteps == 0) numberOfSteps = 5 * static_cast<int>(wayPoints.size());
  if (amplitudeSinus == 0) amplitudeSinus = 2;
  InitializePath();

  if (!drawPath) return;
  for (const Engine::Vector3 point : path_) MakeMarker(pointOnPathTemplate.get(), Object(), point);
}

void CharacterPatrollingComponent::InitializePath() {
  std::vector<Engine::Vector3> corners;
  float length = 0;
  for (const auto& wayPoint : wayPoints) {
    const Engine::Vector3 corner = wayPoint->Transform.Position();
    // A repeated corner would make a leg of length 0, by which Interpolate would divide.
    if (!corners.empty() && corner == corners.back()) continue;
    if (!corners.empty()) length += glm::distance(corners.back(), corner);
    corners.push_back(corner);
  }
  if (corners.size() < 2) {
    path_ = corners;
    return;
  }

  path_.clear();
  // Both ends count: 20 steps give 21 points.
  for (int step = 0; step <= numberOfSteps; ++step) {
    const float share = static_cast<float>(step) / static_cast<float>(numberOfSteps);
    path_.push_back(Interpolate(corners, share * length, amplitudeSinus));
  }
}

void CharacterPatrollingComponent::WalkTo(Engine::Vector3 position, bool shouldLookAt) {
  nextPosition_ = position;
  character_->Mover->WalkTo(position, shouldLookAt);
}

Engine::Vector3 CharacterPatrollingComponent::GetNextWayPoint() const {
  if (path_.empty()) throw std::logic_error("There is no patrol path.");
  // On a path A, B, C, B is followed by C; after C, or a point that isn't on the path, comes A.
  auto place = std::ranges::find(path_, nextPosition_);
  return place == path_.end() || ++place == path_.end() ? path_.front() : *place;
}

Engine::Vector3 CharacterPatrollingComponent::GetClosestWayPoint() const {
  if (path_.empty()) return {0, 0, 0};
  const Engine::Vector3 here = character_->Position();
  return std::ranges::min(path_, {}, [&](Engine::Vector3 point) { return Vector3Ext::DistanceSq(here, point); });
}

}  // namespace Game
