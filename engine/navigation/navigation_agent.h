#pragma once

#include "engine/navigation/navigation.h"
#include "engine/scene/game_object.h"

struct dtCrowdAgent;

namespace Engine {

// Walks its object over the navigation mesh, and keeps its distance from other agents. It steps onto the mesh as soon
// as there is one near it; until then it refuses destinations and doesn't move. An object that the game puts somewhere
// else takes its agent along.
class NavigationAgent : public Component {
 public:
  float Speed = 3.5f;
  float Acceleration = 40;
  float TurnSpeed = 720;  // degrees a second towards where its path leads; 0 leaves the rotation alone
  float StoppingDistance = 0;
  float Radius = 0.4f;

  bool IsOnMesh();
  bool HasPath() const { return destination_.has_value(); }
  Vector3 Velocity() const;

  // The path is found inside the call, so none is ever pending. A destination that can't be reached is accepted, and
  // the agent walks as near as it gets; one far from the mesh is refused and changes nothing.
  bool SetDestination(Vector3 point);
  void ResetPath();
  void Stop();                // loses its speed at once; a path stays
  void Move(Vector3 offset);  // a direct step, which slides along walls
  bool Warp(Vector3 point);   // the object goes there in any case, and the path ends; false when no mesh is near
  NavigationPath FindPath(Vector3 to) const;

 private:
  friend class NavigationWorld;

  void OnEnabled() override;
  void OnDisabled() override;

  dtCrowdAgent* Member();  // of the crowd, where the object stands now; none off the mesh
  void StepOntoMesh();
  void StepOffMesh();
  bool Plan(dtCrowdAgent& member, Vector3 destination);
  void ReplanIfOutdated();
  void BeforeStep();
  void AfterStep(float seconds);
  void WatchForJam(const dtCrowdAgent& member, float walked, float seconds);
  void PlaceObject(const dtCrowdAgent& member);

  int place_ = -1;              // in the crowd
  uint64_t placedVersion_ = 0;  // of the transform, when it last agreed with the crowd
  std::optional<Vector3> destination_;
  bool holdsPartOfPath_ = false;   // the rest is sought on the way
  Vector3 keptVelocity_{0, 0, 0};  // while it is off the mesh because that has changed
  float jammedSeconds_ = 0;
  float metresToSlip_ = 0;  // for so long it heeds no other agent
};

}  // namespace Engine
