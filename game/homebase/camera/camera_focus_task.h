#pragma once

#include <functional>
#include <string>

#include "engine/scene/game_object.h"
#include "game/loading/priority_task.h"

namespace Game {

GAME_ENUM(CameraRotationMethod, applyOnStart, applyOnEnd, applyIncremental)

// One move of the base's camera. The scheduler runs them one after the other.
class CameraFocusTask final : public PriorityTask {
 public:
  CameraFocusTask(std::string name, Engine::Ref<Engine::GameObject> target, Engine::Vector3 offset,
                  Engine::Quaternion rotation, float duration, std::function<void()> moveSequenceCompletedAction,
                  CameraRotationMethod rotationMethod, bool followTarget);

  const std::string Name;
  const Engine::Vector3 Offset;       // of the camera from the target's centre
  const Engine::Quaternion Rotation;  // noRotation leaves the camera's, unless it is applied on start
  const float Duration;
  const std::function<void()> MoveSequenceCompletedAction;  // may be none
  const CameraRotationMethod RotationMethod;
  const bool FollowTarget;  // until it is stopped

  Engine::Ref<Engine::GameObject> Target() const;
  bool Turns(CameraRotationMethod when) const { return RotationMethod == when && Rotation != Engine::noRotation; }
};

}  // namespace Game
