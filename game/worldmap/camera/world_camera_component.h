#pragma once

#include "engine/render/cameras/virtual_camera.h"
#include "engine/scene/game_object.h"
#include "engine/scene/layer_mask.h"
#include "game/input/dpi_scaling.h"

namespace Game {

struct TouchInfo;

// The camera of the world map: a rig that orbits the globe. One finger turns it, two or the wheel bring it nearer, and
// far out it leaps to a bird's-eye view. It is switched on and off with its object.
class WorldCameraComponent final : public Engine::Component {
 public:
  enum class State { NONE, PANNING, ZOOMING, MOVING, LOCKED };

  // Its parts
  Engine::Ref<Engine::GameObject> worldCamParent;  // the rig
  Engine::Ref<Engine::VirtualCamera> vCam;         // below the rig; it aims at the ground that the rig faces
  Engine::LayerMask mask = Engine::allLayers;      // of that ground
  Engine::Ref<Engine::GameObject> Pivot;           // that the rig looks at
  Engine::Ref<Engine::GameObject> targetPointHighZoom, targetPointLowZoom;  // its heights, zoomed in and out

  // Orbiting
  float panSpeed = 5;  // at the nearest zoom
  float panSpeedIncreasePerUnit = 0.5f;
  float panFriction = 2;
  float autoPanSpeed = 0.4f;  // of a glide, in a sixtieth of a second
  bool UsePanThreshold = true;
  bool clampPan = false;
  Engine::Vector2 ClampAngles{75, 75};  // to the sides, and up and down
  bool clampPanY = true;
  Engine::Vector2 ClampMinMaxY{-30, 70};
  DPIScaling DPIScalingData;

  // Zooming. Distances count from the globe's centre.
  bool IsZoomEnabled = false;
  float ZoomSpeed = 1;
  float WheelZoomStep = 6;
  float zoomTargetSpeed = 5;  // of the pivot
  Engine::Vector2 zoomRange{2, 5};
  float zoomOutThreshold = 90;  // where the bird's-eye view begins
  float zoomInThreshold = 190;  // and where it ends
  float birdViewLerpDuration = 0.8f;

  Engine::Event<bool> OnBirdViewActive;  // when the transition begins
  Engine::Event<> OnCameraMove;
  Engine::Event<> UpdateMovementComplete;  // in every frame from the end of a glide until the state changes

  void Init();  // once there is a world map
  Engine::GameObject* Target() const { return target_.Get(); }
  void SetTarget(Engine::GameObject& globe);
  float DistanceFromTarget() const { return distanceFromTarget_; }
  State InputState() const { return state_; }
  void SetInputState(State state) { state_ = state; }
  void DispatchMove();
  void ResetPanMomentum() { momentum_ = {0, 0}; }

  void SetPositionToFace(Engine::Vector3 point);       // at once
  void MoveToPositionToLookAt(Engine::Vector3 point);  // by a glide

  bool IsBirdView() const { return isBirdView_; }  // when the transition has ended
  void BirdViewActive(bool active);

 private:
  struct BirdViewTransition {
    bool leadsOut;
    float progress = 0;
  };

  void OnEnabled() override;
  void OnDisabled() override;
  void OnLateFrame() override;
  void OnTouchBegan(const TouchInfo& touch);
  void OnTouchEnded(const TouchInfo& touch);
  void Aim();

  void FollowFinger();
  void Coast();
  void Glide();
  bool Pan(Engine::Vector2 step, float speed);  // false when the angles don't allow it
  float PanSpeedAtThisZoom() const;
  bool IsBeyondAngles(Engine::Vector3 position) const;
  void FacePivot();
  void RemoveRoll();
  Engine::Vector3 FindPosToMove(Engine::Vector3 point) const;

  void BeginPinch();
  void FollowPinch();
  void FollowWheel();
  float SquaredSpread(Engine::Vector2 first, Engine::Vector2 second) const;
  bool TryZoomBy(float way);
  void AdvancePivot();
  void AdvanceBirdView();

  Engine::Transform& Rig() const { return worldCamParent->Transform; }
  Engine::Vector3 Centre() const { return target_->Transform.Position(); }
  void MeasureDistance() { distanceFromTarget_ = glm::distance(Centre(), Rig().Position()); }

  Engine::Ref<Engine::GameObject> target_;
  State state_ = State::NONE;
  bool initialized_ = false;
  Engine::Vector3 toldEye_{0, 0, 0};  // where the main camera was at the last OnCameraMove
  float distanceFromTarget_ = 3;
  bool isDragging_ = false;
  Engine::Vector2 lastTouchPosition_{0, 0};
  Engine::Vector2 momentum_{0, 0};
  Engine::Vector3 glideGoal_{0, 0, 0};
  float pinchDistance_ = 3;  // from the camera, at which the fingers' spread is measured
  float squaredSpread_ = 0;
  bool isBirdView_ = false;
  std::optional<BirdViewTransition> transition_;
};

}  // namespace Game
