#pragma once

#include <optional>

#include "engine/render/cameras/virtual_camera.h"
#include "game/homebase/camera/camera_focus_task.h"
#include "game/input/dpi_scaling.h"

namespace Game {

class InputManagerComponent;
class TaskManagerComponent;
struct TouchInfo;

// Of the virtual cameras of the base scene
inline constexpr int liveCameraPriority = 13;
inline constexpr int asideCameraPriority = 9;

// The view of the base from above. One finger drags it over the object "GroundCollider", two fingers or the mouse's
// wheel zoom it, and tasks send it to a building.
class HomebaseCameraComponent : public Engine::Component {
 public:
  Engine::Ref<Engine::VirtualCamera> vCam;        // on the first child, which is what moves
  Engine::Box ViewHomebaseBufferForPan;           // where the camera may be
  Engine::Vector3 CameraOffsetHomebase{0, 0, 0};  // from a building that it shows
  float MoveDurationToObject = 0.1f;
  float PanSpeed = 10;
  float Friction = 4;
  float ZoomSpeed = 1;            // metres for a thousand pixels between the fingers
  float WheelZoomStep = 4;        // metres for a notch
  float ZoomElasticity = 1;       // metres by which a pinch may leave the box's heights
  float ZoomElasticitySpeed = 5;  // with which it comes back from below
  DPIScaling DPIScalingData;
  Engine::Vector3 lastDelta{0, 0, 0};  // with which it coasts, to the left and back; a drag leaves none

  Engine::Event<HomebaseCameraComponent&> OnCameraMoved;  // is about to, by a zoom, a task or the limits
  Engine::Event<const std::string&, Engine::GameObject*> OnCameraMoveBegin,
      OnCameraMoveEnd;  // a task's name and target

  Engine::VirtualCamera& VCam() const { return *vCam; }
  void ToggleActivation(bool toggle);

  // Limits
  Engine::Box GetDimentionWithBuffer(const Engine::Box& buffer) const;
  Engine::Box GetDimension() const { return GetDimentionWithBuffer(ViewHomebaseBufferForPan); }
  Engine::Box GetBoundaries() const { return homebaseBoundary_; }
  void ForceUpdateDimension() { cameraLimits_.reset(); }
  Engine::Vector3 TryMoveToDestination(Engine::Vector3 targetPos, bool forceRefresh = false);  // answers where it got

  // Focus moves: homebase_camera_focus.cpp
  void StartMoveToObjectTask(std::string name, Engine::GameObject* target, Engine::Vector3 offset,
                             Engine::Quaternion rotation, float duration,
                             std::function<void()> moveSequenceCompletedAction, CameraRotationMethod rotationMethod,
                             bool followTarget);
  void MoveToBuilding(Engine::GameObject& building);
  void ExecutePreset(const std::string& presetName, float duration);  // knows "DefaultCampPosition"
  void StopFollowingTarget();
  Engine::Vector3 MoveToObjectScaleFactor() const { return moveTargetDimension_.Size() / 2.f; }

 private:
  enum class State { NONE, PANNING, ZOOMING, MOVING };
  struct Pinch {
    Engine::Vector3 cameraStart{0, 0, 0};
    Engine::Vector3 groundPoint{0, 0, 0};
    float startDistance = 0;  // in pixels
  };
  struct Focus {
    CameraFocusTask* task;  // the scheduler keeps it until it is completed
    Engine::Vector3 startPosition;
    Engine::Quaternion startRotation;
    float seconds = 0;
  };

  void OnCreated() override;
  void OnStarted() override;
  void OnFrame() override;
  void OnDisabled() override;
  void OnDestroyed() override;

  Engine::Transform& Rig() const { return vCam->Object().Transform; }
  const Engine::Box& Limits();

  void OnTouchBegin(const TouchInfo& touch);
  void OnTouchEnd(const TouchInfo& touch);
  void ReadDebugKey();
  void StartPan(const TouchInfo& touch);
  void Pan();
  void Coast();
  void Zoom();
  void ZoomByWheel();
  bool TryZoomingTo(Engine::Vector3 position);
  void SpringBack();

  void BeginFocus(PriorityTask& task);
  void StepFocus();
  void CutFocusShort();
  void FinishMoveToObject();

  Engine::Ref<InputManagerComponent> inputManager_;
  Engine::Ref<TaskManagerComponent> taskManager_;
  bool active_ = true;
  State currentState_ = State::NONE;
  Engine::Box homebaseBoundary_, currentLimits_;
  std::optional<Engine::Box> cameraLimits_;

  Engine::Vector3 panFirstTouchWorldPosition_{0, 0, 0};
  Pinch pinch_;
  float currentZoomExtraElasticity_ = 0;
  float wheelZoomLeft_ = 0;  // metres

  std::optional<Focus> focus_;
  Engine::Box moveTargetDimension_;
};

}  // namespace Game
