// The moves on which others send the camera. Each one that begins is completed, or the scheduler would stand still.
#include <algorithm>

#include "engine/scene/frame_loop.h"
#include "game/core/scene/game_object_extentions.h"
#include "game/homebase/buildings/building_component.h"
#include "game/homebase/camera/homebase_camera_component.h"
#include "game/loading/task_manager_component.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/player_profile_component.h"

namespace Game {

// The "CameraAnchor" child is tried first, so a building can choose which part of it is framed,
// and the target's own bounds come second. If neither has bounds, a box of no size at the target's
// position still gives StepFocus a usable centre.
static Engine::Box FocusBoxOf(const Engine::GameObject& target) {
  const Engine::GameObject* candidates[] = {target.FindChild("CameraAnchor"), &target};
  for (const Engine::GameObject* framed : candidates) {
    const Engine::Box box =
        framed ? GameObjectExtentions::GetObjectBBox(*framed, /*useCollider=*/false) : Engine::Box();
    if (!GameObjectExtentions::IsEmpty(box)) return box;
  }
  return {target.Transform.Position(), target.Transform.Position()};
}

void HomebaseCameraComponent::StartMoveToObjectTask(std::string name, Engine::GameObject* target,
                                                    Engine::Vector3 offset, Engine::Quaternion rotation, float duration,
                                                    std::function<void()> moveSequenceCompletedAction,
                                                    CameraRotationMethod rotationMethod, bool followTarget) {
  // Without a task manager the request is dropped, and its completion action isn't called from
  // here.
  if (!taskManager_) return;
  taskManager_->RegisterPriorityTask(std::make_shared<CameraFocusTask>(std::move(name), target, offset, rotation,
                                                                       duration, std::move(moveSequenceCompletedAction),
                                                                       rotationMethod, followTarget));
}

void HomebaseCameraComponent::MoveToBuilding(Engine::GameObject& building) {
  StartMoveToObjectTask("homebaseTo" + building.Name, &building, CameraOffsetHomebase, Engine::noRotation,
                        MoveDurationToObject, {}, CameraRotationMethod::applyOnEnd, /*followTarget=*/false);
}

void HomebaseCameraComponent::ExecutePreset(const std::string& presetName, float duration) {
  // A following move has no end of its own and would hold up the preset queued below. It is ended
  // even when the preset turns out to be unknown.
  StopFollowingTarget();
  if (presetName != "DefaultCampPosition") return;
  const BuildingComponent* headquarters = BuildingComponent::Of(Profile().Homebase.HQ.get());
  StartMoveToObjectTask(presetName, headquarters ? &headquarters->Object() : nullptr, CameraOffsetHomebase,
                        Engine::noRotation, duration, {}, CameraRotationMethod::applyOnEnd, /*followTarget=*/false);
}

void HomebaseCameraComponent::StopFollowingTarget() {
  if (focus_ && focus_->task->FollowTarget) FinishMoveToObject();
}

void HomebaseCameraComponent::BeginFocus(PriorityTask& task) {
  // There is room for one focus only, so the earlier task has to be completed before its pointer
  // is overwritten. The start pose is read after that, as finishing may still turn the camera.
  FinishMoveToObject();
  focus_ = Focus{&static_cast<CameraFocusTask&>(task), Rig().Position(), Rig().Rotation()};
  const CameraFocusTask& move = *focus_->task;
  // Measured once: a timed move goes to where the target's centre was at the beginning, even if
  // the target moves meanwhile.
  if (move.Target()) moveTargetDimension_ = FocusBoxOf(*move.Target());
  if (move.RotationMethod == CameraRotationMethod::applyOnStart) Rig().SetRotation(move.Rotation);
  OnCameraMoveBegin.Raise(move.Name, move.Target().Get());
  if (!IsActive() || !active_) CutFocusShort();
}

void HomebaseCameraComponent::StepFocus() {
  const CameraFocusTask& move = *focus_->task;
  if (!move.Target()) return FinishMoveToObject();
  if (move.FollowTarget) {
    // Following uses the target's present position rather than the measured box, and goes on until
    // something else finishes it or the target is gone.
    TryMoveToDestination(move.Target()->Transform.Position() + move.Offset);
    return;
  }

  focus_->seconds += Engine::Time::Delta();
  // With a duration of 2 seconds, 0.5 elapsed gives a share of 0.25. A duration of 0 takes the
  // first branch, so nothing is divided by it.
  const float share = focus_->seconds >= move.Duration ? 1 : focus_->seconds / move.Duration;
  if (move.Turns(CameraRotationMethod::applyIncremental)) {
    Rig().SetRotation(glm::slerp(focus_->startRotation, move.Rotation, share));
  }
  TryMoveToDestination(glm::mix(focus_->startPosition, moveTargetDimension_.Center() + move.Offset, share));
  if (share == 1) FinishMoveToObject();
}

// Without frames the move would never end; the camera is there when it is next seen.
void HomebaseCameraComponent::CutFocusShort() {
  if (!focus_) return;
  // With the whole duration already spent, a timed StepFocus gets a share of 1 and jumps to the
  // end. The call after it is for a following move or a lost camera, which StepFocus wouldn't
  // finish.
  focus_->seconds = focus_->task->Duration;
  if (vCam) StepFocus();
  FinishMoveToObject();
}

void HomebaseCameraComponent::FinishMoveToObject() {
  lastDelta = {0, 0, 0};
  if (!focus_) return;
  // The focus is emptied before anything is called, so a callback that stops or starts a move
  // can't complete this task a second time.
  CameraFocusTask& task = *std::exchange(focus_, std::nullopt)->task;
  if (!taskManager_) return;  // the game ends, and the task has gone

  const CameraFocusTask move = task;  // which the scheduler may drop once it is completed
  if (vCam && move.Turns(CameraRotationMethod::applyOnEnd)) Rig().SetRotation(move.Rotation);
  task.CompleteTask();
  if (move.MoveSequenceCompletedAction) move.MoveSequenceCompletedAction();
  OnCameraMoveEnd.Raise(move.Name, move.Target().Get());
}

}  // namespace Game
