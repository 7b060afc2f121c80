#pragma once

#include <memory>
#include <vector>

#include "engine/scene/scene.h"

namespace Game {

class CharacterComponent;

// The round that an enemy walks: a dense path through a few waypoints, which bulges to one side between them.
class CharacterPatrollingComponent : public Engine::Component {
 public:
  std::vector<Engine::Ref<Engine::GameObject>> wayPoints;
  bool shouldPatrol = true;
  bool isOnPathPoint = false;
  int numberOfSteps = 0;     // of the whole path; 0 is five for each waypoint
  float amplitudeSinus = 0;  // of the bulge; 0 is two metres
  bool drawPath = false;
  std::shared_ptr<const Engine::Template> pointOnPathTemplate;  // is put on each point of a drawn path

  void Init();  // builds the path from where the waypoints are now
  const std::vector<Engine::Vector3>& Path() const { return path_; }
  bool HasRound() const { return shouldPatrol && !path_.empty(); }

  void WalkTo(Engine::Vector3 position, bool shouldLookAt);
  Engine::Vector3 GetNextWayPoint() const;     // after the one that it was last sent to; throws without a path
  Engine::Vector3 GetClosestWayPoint() const;  // the origin without a path

 private:
  void OnCreated() override;
  void InitializePath();

  Engine::Ref<CharacterComponent> character_;
  std::vector<Engine::Vector3> path_;
  Engine::Vector3 nextPosition_{0, 0, 0};
};

}  // namespace Game
