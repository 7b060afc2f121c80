#pragma once

#include <vector>

#include "engine/animation/stepped_component.h"
#include "engine/scene/game_object.h"

namespace Engine {

// Keeps its object with others that are not its parents, in each frame after all have moved. Sources count by their
// weights; without one that lives, the object stays where it is.
class Constraint : public SteppedComponent<FramePhase::Effects> {
 public:
  struct Source {
    Ref<GameObject> Object;
    float Weight = 1;
  };
  std::vector<Source> Sources;
};

class PositionConstraint final : public Constraint {
 public:
  Vector3 Offset{0, 0, 0};  // in the world

 private:
  void Step(float seconds) override;
};

class RotationConstraint final : public Constraint {
 public:
  Vector3 Offset{0, 0, 0};  // degrees about the source's own axes

 private:
  void Step(float seconds) override;
};

}  // namespace Engine
