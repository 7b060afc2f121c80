// The camera's life, and how it orbits.
#include "game/worldmap/camera/world_camera_component.h"

#include "engine/physics/physics.h"
#include "engine/render/cameras/camera.h"
#include "engine/scene/scene.h"
#include "engine/ui/events/event_system.h"
#include "game/core/game_layers.h"
#include "game/input/input_manager_component.h"
#include "game/worldmap/globe_math.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

// Taken from the main camera's mask while this component is enabled, and given back when it is
// disabled.
static constexpr Engine::LayerMask layersOfTheBase = Engine::LayerBit(GameLayers::Homebase) | GameLayers::walkable;

static Engine::Vector3 EyePosition() {
  const Engine::Camera* camera = Engine::Camera::Main();
  return camera ? camera->Object().Transform.Position() : Engine::Vector3(0);
}

void WorldCameraComponent::Init() {
  if (initialized_) return;
  const auto* map = Engine::Scenes::FindFirst<WorldMapComponent>(Engine::GameObject::Which::All);
  // Nothing has been subscribed yet, so the next enabling can try again without doubling the touch
  // events.
  if (!map) return;
  if (InputManagerComponent* input = FindWorldInput()) {
    input->OnTouchBegin.Subscribe<&WorldCameraComponent::OnTouchBegan>(*this);
    input->OnTouchEnd.Subscribe<&WorldCameraComponent::OnTouchEnded>(*this);
  }
  SetTarget(map->Object());
  AdvancePivot();
  initialized_ = true;
  DispatchMove();
}

void WorldCameraComponent::SetTarget(Engine::GameObject& globe) {
  target_ = globe;
  MeasureDistance();
}

void WorldCameraComponent::OnEnabled() {
  Init();
  RemoveRoll();
  if (Engine::Camera* camera = Engine::Camera::Main()) {
    camera->CullingMask &= ~(layersOfTheBase | Engine::LayerBit(GameLayers::CustomizableCharacter));
  }
}

void WorldCameraComponent::OnDisabled() {
  if (Engine::Camera* camera = Engine::Camera::Main()) camera->CullingMask |= layersOfTheBase;
}

void WorldCameraComponent::OnLateFrame() {
  if (!target_) return;
  // One state moves the rig in a frame. The wheel and the bird view come after it in every state,
  // and Aim comes last because it casts from where the rig has ended up.
  switch (state_) {
    case State::NONE:
      Coast();
      AdvancePivot();
      break;
    case State::PANNING:
      FollowFinger();
      break;
    case State::ZOOMING:
      FollowPinch();
      break;
    case State::MOVING:
      Glide();
      break;
    case State::LOCKED:
      break;
  }
  FollowWheel();
  AdvanceBirdView();
  Aim();
  // The main camera follows a frame behind, and markers fade by where that is.
  if (EyePosition() != toldEye_) DispatchMove();
}

void WorldCameraComponent::DispatchMove() {
  toldEye_ = EyePosition();
  OnCameraMove.Raise();
}

void WorldCameraComponent::Aim() {
  const Engine::Transform& rig = Rig();
  const float length = glm::distance(rig.Position(), Centre());
  // The ray reaches no further than the centre of the globe. If it hits nothing, vCam keeps its
  // direction.
  if (const auto ground = Engine::Physics::Raycast({rig.Position(), rig.Forward()}, length, mask)) {
    vCam->Object().Transform.LookAt(ground->Point, rig.Up());
  }
}

void WorldCameraComponent::OnTouchBegan(const TouchInfo& touch) {
  if (!IsActive()) return;
  if (WorldInput().IsSingleTouch()) {
    state_ = State::PANNING;
    lastTouchPosition_ = touch.CurrentPosition;
  } else if (IsZoomEnabled) {
    BeginPinch();
  }
}

// The touch that ends is still counted.
void WorldCameraComponent::OnTouchEnded(const TouchInfo&) {
  isDragging_ = false;
  const int touches = WorldInput().TouchCount();
  // A pan ends with its last finger, but a pinch as soon as one of its two lifts. The finger that
  // remains doesn't pan, because PANNING begins with a new touch.
  if ((state_ == State::PANNING && touches == 1) || (state_ == State::ZOOMING && touches == 2)) state_ = State::NONE;
}

void WorldCameraComponent::FollowFinger() {
  const InputManagerComponent* input = FindWorldInput();
  if (!input || !input->IsSingleTouch()) return;
  const TouchInfo touch = input->GetTouch(0);
  if (UsePanThreshold && !isDragging_) {
    const Engine::EventSystem* ui = Engine::EventSystem::Current();
    if (ui && glm::distance(touch.StartPosition, touch.CurrentPosition) < static_cast<float>(ui->DragThreshold)) return;
    isDragging_ = true;
    // Starts from here, or the globe would jump by the way covered below the threshold. The step
    // of this frame is therefore 0.
    lastTouchPosition_ = touch.CurrentPosition;
  }
  // Last minus current: the rig moves against the finger, so the globe goes with it. Pan keeps the
  // step as momentum, so a finger that rests before it lifts leaves nothing to coast on.
  Pan((lastTouchPosition_ - touch.CurrentPosition) * DPIScalingData.ScaleValue(0.01f), PanSpeedAtThisZoom());
  lastTouchPosition_ = touch.CurrentPosition;
  DispatchMove();
}

void WorldCameraComponent::Coast() {
  const float speed = glm::length(momentum_);
  // Also guards the division below.
  if (speed == 0) return;
  // Takes panFriction times the frame time off the length of the momentum. With 0.5, a friction of
  // 2 and frames of 0.1 it goes to 0.3, then 0.1, then 0, where max keeps it from turning back.
  // Pan stores the result for the next frame.
  Pan(momentum_ * std::max(0.f, 1 - panFriction * Engine::Time::Delta() / speed), PanSpeedAtThisZoom());
  DispatchMove();
}

void WorldCameraComponent::Glide() {
  const float distance = glm::distance(Rig().Position(), glideGoal_);
  // Glide doesn't change state_ itself, so this is raised again on each late frame that still
  // finds MOVING.
  if (IsSamePlace(Rig().Position(), glideGoal_)) return UpdateMovementComplete.Raise();

  // The factor 60 makes autoPanSpeed the way covered in a sixtieth of a second.
  const float stride = autoPanSpeed * 60 * Engine::Time::Delta();
  const bool isRefused = !Pan(Engine::Vector2(DirectionOf(Rig().ToLocal(glideGoal_))), stride);
  ResetPanMomentum();  // or the next tap would fling the globe
  // Arrived when the stride covers the rest, or when it brought the rig no nearer. A stride of 0,
  // as with a frame time of 0, brings it no nearer either, and mustn't count as arrival.
  const bool hasArrived =
      !isRefused && stride > 0 && (distance <= stride || glm::distance(Rig().Position(), glideGoal_) >= distance);
  if (hasArrived) {
    Rig().SetPosition(glideGoal_);
    FacePivot();
  }
  if (isRefused || hasArrived) UpdateMovementComplete.Raise();
}

float WorldCameraComponent::PanSpeedAtThisZoom() const {
  // With a panSpeed of 1, a zoomRange.x of 10 and an increase of 0.1, a distance of 15 gives 1.5.
  return panSpeed + (distanceFromTarget_ - zoomRange.x) * panSpeedIncreasePerUnit;
}

// Returns false when the angle limits refuse the step, and the rig then stays where it is. A step
// too small to matter counts as done.
bool WorldCameraComponent::Pan(Engine::Vector2 step, float speed) {
  Engine::Transform& rig = Rig();
  const Engine::Vector3 before = rig.Position();
  // At the lower limit what is left of the step points upwards, and at the upper one downwards.
  if (clampPanY && before.y <= ClampMinMaxY.x) step.y = std::clamp(step.y, 0.f, 1.f);
  if (clampPanY && before.y >= ClampMinMaxY.y) step.y = std::clamp(step.y, -1.f, 0.f);
  momentum_ = step;
  const Engine::Vector3 move = rig.Rotation() * Engine::Vector3(step * speed, 0);
  if (IsNowhere(move)) return true;

  // The straight move would leave the sphere, so its end is drawn back to distanceFromTarget_ from
  // the centre.
  Engine::Vector3 after = Centre() + DirectionOf(before + move - Centre()) * distanceFromTarget_;
  if (clampPanY) after.y = std::clamp(after.y, ClampMinMaxY.x, ClampMinMaxY.y);
  // A glide may have left the rig beyond the limits: the way back is open.
  const bool leadsBack = IsBeyondAngles(before) && after.z > before.z;
  if (clampPan && IsBeyondAngles(after) && !leadsBack) return false;
  rig.SetPosition(after);
  FacePivot();
  return true;
}

bool WorldCameraComponent::IsBeyondAngles(Engine::Vector3 position) const {
  // The sine of each angle is the sideways part of the direction: 0.5 gives 30 degrees, which a
  // limit of 30 already refuses. The far side gives the same angles, hence the test of z.
  const Engine::Vector2 angles = glm::degrees(glm::asin(glm::abs(Engine::Vector2(DirectionOf(position - Centre())))));
  return angles.x >= ClampAngles.x || angles.y >= ClampAngles.y || position.z < 0;
}

void WorldCameraComponent::FacePivot() {
  Rig().LookAt(Pivot->Transform.Position(), Rig().Up());
  if (clampPanY) RemoveRoll();
}

void WorldCameraComponent::RemoveRoll() {
  // Goes through angles and sets the third to 0; pitch and yaw stay.
  const Engine::Vector3 angles = Engine::ToAngles(Rig().LocalRotation());
  Rig().SetLocalRotation(Engine::FromAngles({angles.x, angles.y, 0}));
}

Engine::Vector3 WorldCameraComponent::FindPosToMove(Engine::Vector3 point) const {
  const Engine::Vector3 middle = Pivot->Transform.Position();
  // On the line from the pivot through the point. With the pivot at 0, a point at (0, 0, 5) and a
  // distance of 20, this is (0, 0, 20).
  return middle + DirectionOf(point - middle) * distanceFromTarget_;
}

void WorldCameraComponent::SetPositionToFace(Engine::Vector3 point) {
  state_ = State::LOCKED;
  // Goes there at once, without the limits that Pan keeps.
  Rig().SetPosition(FindPosToMove(point));
  FacePivot();
  DispatchMove();
}

void WorldCameraComponent::MoveToPositionToLookAt(Engine::Vector3 point) {
  // Worked out once, with the distance of this moment; Glide does the moving in the late frames
  // that follow.
  glideGoal_ = FindPosToMove(point);
  state_ = State::MOVING;
}

}  // namespace Game
