/*
 * Holds the settings of one camera move, which stay constant once it is made. The target is no
 * member here: it goes to the base class, and Target reads it back from Context.
 */
#include "game/homebase/camera/camera_focus_task.h"

namespace Game {

CameraFocusTask::CameraFocusTask(std::string name, Engine::Ref<Engine::GameObject> target, Engine::Vector3 offset,
                                 Engine::Quaternion rotation, float duration,
                                 std::function<void()> moveSequenceCompletedAction, CameraRotationMethod rotationMethod,
                                 bool followTarget)
    : PriorityTask(std::move(target)),
      Name(std::move(name)),
      Offset(offset),
      Rotation(rotation),
      Duration(duration),
      MoveSequenceCompletedAction(std::move(moveSequenceCompletedAction)),
      RotationMethod(rotationMethod),
      FollowTarget(followTarget) {}

Engine::Ref<Engine::GameObject> CameraFocusTask::Target() const {
  const auto* target = Context.As<Engine::Ref<Engine::GameObject>>();
  // Null when Context holds something other than a reference to an object.
  return target ? *target : nullptr;
}

}  // namespace Game
