// What the player does with the camera: dragging and zooming, within its limits.
#include "game/homebase/camera/homebase_camera_component.h"

#include <algorithm>

#include "engine/input/input.h"
#include "engine/render/cameras/camera.h"
#include "engine/scene/frame_loop.h"
#include "engine/ui/events/event_system.h"
#include "engine/ui/events/pointer_event.h"
#include "game/core/scene/game_object_extentions.h"
#include "game/homebase/placement/building_placement_component.h"
#include "game/homebase/scene/components_accessors.h"
#include "game/input/input_manager_component.h"
#include "game/loading/task_manager_component.h"
#include "game/network/client/net_configuration.h"
#include "game/network/net_manager.h"

namespace Game {

// Looks through all hits, because buildings may lie in front of the ground. Without a camera, or
// where the ray misses the ground, the result is the origin, which callers can't tell from a real
// hit there.
static Engine::Vector3 GroundPointUnder(Engine::Vector2 screenPoint) {
  if (const Engine::Camera* camera = Engine::Camera::Main()) {
    for (const Engine::RayHit& hit : Engine::Physics::RaycastAll(camera->ScreenToRay(screenPoint))) {
      if (hit.Object->Name == "GroundCollider") return hit.Point;
    }
  }
  return {0, 0, 0};
}

// Of a gap that closes at this rate. In a slow frame the camera must not shoot past its aim.
static float ShareOfFrame(float rate) {
  // A rate of 12 closes 0.2 of the gap in a frame of 1/60 second. In one of 0.1 seconds it would
  // be 1.2, which is cut to 1.
  return std::min(1.f, rate * Engine::Time::Delta());
}

void HomebaseCameraComponent::OnCreated() {
  taskManager_ = FindTasks();
  if (taskManager_) taskManager_->RegisterTaskListener<CameraFocusTask, &HomebaseCameraComponent::BeginFocus>(*this);
}

void HomebaseCameraComponent::OnStarted() {
  if (const auto* homebase = HomebaseComponentsAccessor::GetHomebaseComponent<BuildingPlacementComponent>()) {
    homebaseBoundary_ = GameObjectExtentions::GetObjectBBox(homebase->Object(), /*useCollider=*/false);
  }
  inputManager_ = FindWorldInput();
  // The touch handlers use inputManager_ unchecked, so they are subscribed only past this point.
  if (!inputManager_) return;
  inputManager_->OnTouchBegin.Subscribe<&HomebaseCameraComponent::OnTouchBegin>(*this);
  inputManager_->OnTouchEnd.Subscribe<&HomebaseCameraComponent::OnTouchEnd>(*this);
}

void HomebaseCameraComponent::OnFrame() {
  // Comes before the check of active_, or the key could stop the view but not let it go again.
  ReadDebugKey();
  if (!active_) return;
  // One kind of movement has the frame to itself: a focus move goes before the fingers, and they
  // before coasting. The wheel and the spring get their turn only when all of these rest.
  if (focus_) return StepFocus();
  if (currentState_ == State::PANNING) return Pan();
  if (currentState_ == State::ZOOMING) return Zoom();
  if (lastDelta != Engine::Vector3(0)) return Coast();
  ZoomByWheel();
  SpringBack();
}

// It stops the view, and lets it go again.
void HomebaseCameraComponent::ReadDebugKey() {
  const NetManager* net = FindNet();
  if (!net || !net->Configuration.CheatsEnabled() || Engine::Input::IsTyping()) return;
  if (Engine::Input::Key(Engine::KeyCode::G).WasPressed) ToggleActivation(!active_);
}

void HomebaseCameraComponent::OnDisabled() {
  currentState_ = State::NONE;
  CutFocusShort();
}

void HomebaseCameraComponent::OnDestroyed() {
  if (taskManager_) taskManager_->CancelPriorityTasksOfType<CameraFocusTask>();
}

void HomebaseCameraComponent::ToggleActivation(bool toggle) {
  active_ = toggle;
  if (active_) return;
  // Otherwise a drag or pinch under way would carry on as soon as the view is let go.
  currentState_ = State::NONE;
  FinishMoveToObject();
  if (inputManager_) inputManager_->ResetInputs();
}

// The buffer is added to both corners, so its min must be negative to widen the box: -20 with a
// buffer of -5 becomes -25.
Engine::Box HomebaseCameraComponent::GetDimentionWithBuffer(const Engine::Box& buffer) const {
  return {currentLimits_.min + buffer.min, currentLimits_.max + buffer.max};
}

const Engine::Box& HomebaseCameraComponent::Limits() {
  // Worked out on first use and kept from then on.
  if (!cameraLimits_) cameraLimits_ = GetDimension();
  return *cameraLimits_;
}

Engine::Vector3 HomebaseCameraComponent::TryMoveToDestination(Engine::Vector3 targetPos, bool forceRefresh) {
  const Engine::Vector3 allowed = glm::clamp(targetPos, Limits().min, Limits().max);
  if (allowed == Rig().Position() && !forceRefresh) return allowed;
  // Listeners are called before the rig is moved, so they still read the old position from it. An
  // unchanged position raises nothing unless forceRefresh is set.
  OnCameraMoved.Raise(*this);
  Rig().SetPosition(allowed);
  return allowed;
}

void HomebaseCameraComponent::OnTouchBegin(const TouchInfo& touch) {
  if (inputManager_->IsSingleTouch()) return StartPan(touch);
  if (!inputManager_->IsMultiTouch()) return;

  // From where the fingers are now: the first may have dragged the camera a long way before the second came.
  const Engine::Vector2 first = inputManager_->GetTouch(0).CurrentPosition;
  const Engine::Vector2 second = inputManager_->GetTouch(1).CurrentPosition;
  currentState_ = State::ZOOMING;
  // Zoom measures from these three values for the whole pinch. Fingers at (100, 200) and (300,
  // 200) give the ground point under (200, 200) and a distance of 200.
  pinch_ = {Rig().Position(), GroundPointUnder((first + second) / 2.f), glm::distance(first, second)};
}

void HomebaseCameraComponent::OnTouchEnd(const TouchInfo& touch) {
  if (currentState_ == State::PANNING) {
    currentState_ = State::NONE;
  } else if (currentState_ == State::ZOOMING && inputManager_->TouchCount() == 2) {
    // The remaining finger is the one with the other TouchID. Starting afresh from its present
    // place keeps the view from jumping.
    StartPan(inputManager_->GetTouch(inputManager_->GetTouch(0).TouchID == touch.TouchID ? 1 : 0));
  }
}

void HomebaseCameraComponent::StartPan(const TouchInfo& touch) {
  currentState_ = State::PANNING;
  // What is left of a wheel glide is dropped, or it would resume after the drag.
  wheelZoomLeft_ = 0;
  panFirstTouchWorldPosition_ = GroundPointUnder(touch.CurrentPosition);
}

void HomebaseCameraComponent::Pan() {
  if (!inputManager_->IsSingleTouch()) {
    currentState_ = State::NONE;
    return;
  }
  // The ground point first touched should come back under the finger. If that was x = 4 and the
  // finger is now over x = 3, the gap is 1 and the camera moves towards +x.
  const Engine::Vector3 gap =
      panFirstTouchWorldPosition_ - GroundPointUnder(inputManager_->GetTouch(0).CurrentPosition);
  Rig().SetPosition(Rig().Position() + gap * ShareOfFrame(PanSpeed));
  TryMoveToDestination(Rig().Position());
}

void HomebaseCameraComponent::Coast() {
  const float speed = glm::length(lastDelta);
  // Friction 5 in a frame of 0.02 seconds leaves 0.9 of the motion. Shrinking alone would not
  // reach zero, and OnFrame coasts until it does, so a slow remainder is set to zero.
  lastDelta *= speed < 0.01f ? 0 : 1 - ShareOfFrame(Friction);
  const Engine::Vector3 step = lastDelta * DPIScalingData.ScaleValue(PanSpeed);
  // Flattened so that coasting keeps its height. The rig must not look straight down, as nothing
  // would be left to normalize.
  const Engine::Vector3 flatForward = glm::normalize(Rig().Forward() * Engine::Vector3(1, 0, 1));
  TryMoveToDestination(Rig().Position() - Rig().Right() * step.x - flatForward * step.y);
}

void HomebaseCameraComponent::Zoom() {
  if (!inputManager_->IsMultiTouch()) {
    currentState_ = State::NONE;
    return;
  }
  const float distance =
      glm::distance(inputManager_->GetTouch(0).CurrentPosition, inputManager_->GetTouch(1).CurrentPosition);
  const Engine::Vector3 direction = glm::normalize(pinch_.groundPoint - pinch_.cameraStart);
  // Reckoned from the start of the pinch and not from the last frame, so the camera returns when
  // the fingers do. With ZoomSpeed 50, spreading them by 100 moves it 5 units towards the ground
  // point.
  TryZoomingTo(pinch_.cameraStart + direction * ZoomSpeed * (distance - pinch_.startDistance) * 0.001f);
}

// Towards what lies under the pointer, in a short glide that stops at the limits.
void HomebaseCameraComponent::ZoomByWheel() {
  constexpr float glideRate = 12;
  const Engine::Camera* camera = Engine::Camera::Main();
  const Engine::EventSystem* ui = Engine::EventSystem::Current();
  if (!camera || !inputManager_ || !inputManager_->IsInputManagerActive || vCam->Priority < liveCameraPriority) return;
  const float notches = Engine::Input::Wheel().y;
  // Over the UI new notches don't count, but a glide already begun runs on.
  if (notches != 0 && !(ui && ui->IsPointerOverUi(Engine::PointerEvent::mouse))) {
    wheelZoomLeft_ += notches * WheelZoomStep;
  }
  if (std::abs(wheelZoomLeft_) < 0.01f) return;

  // Each frame takes a share of what is left: at 60 frames a second, 10 gives a step of 2, then
  // 1.6, and so on.
  const float step = wheelZoomLeft_ * ShareOfFrame(glideRate);
  wheelZoomLeft_ -= step;
  const Engine::Vector3 from = Rig().Position();
  const Engine::Vector3 direction = glm::normalize(camera->ScreenToRay(Engine::Input::MousePosition()).Direction);
  // A level or rising ray doesn't lead to the ground, and a level one would make the division
  // below fail.
  if (direction.y >= 0) return;
  // The height is limited first and the way along the ray follows from it, so the camera stops on
  // the ray and doesn't slide sideways at the limit. From height 20 with direction.y -0.5, a step
  // of 4 leads to 18; a lower limit of 19 shortens the way to 2.
  const float height = std::clamp(from.y + direction.y * step, Limits().min.y, Limits().max.y);
  TryMoveToDestination(from + direction * ((height - from.y) / direction.y));
}

// Lets the height overshoot the limits by up to ZoomElasticity. Beyond that it returns false and
// the camera stays where it is.
bool HomebaseCameraComponent::TryZoomingTo(Engine::Vector3 position) {
  const Engine::Box& limits = Limits();
  if (position.y < limits.min.y - ZoomElasticity || position.y > limits.max.y + ZoomElasticity) return false;

  // Holds how far the camera is below the lower limit: at height 9 with a limit of 10 it is 1.
  // Above the upper limit the old value stays.
  if (position.y <= limits.max.y) currentZoomExtraElasticity_ = std::max(0.f, limits.min.y - position.y);
  // During the overshoot x and z stay free, so that the way back can follow the line of sight.
  if (currentZoomExtraElasticity_ == 0) {
    position.x = std::clamp(position.x, limits.min.x, limits.max.x);
    position.z = std::clamp(position.z, limits.min.z, limits.max.z);
  }
  if (position != Rig().Position()) {
    OnCameraMoved.Raise(*this);
    Rig().SetPosition(position);
  }
  return true;
}

void HomebaseCameraComponent::SpringBack() {
  if (currentZoomExtraElasticity_ == 0) return;
  const float step = ZoomElasticitySpeed * Engine::Time::Delta();
  // A remainder smaller than one step is dropped without a move, which ends the spring.
  if (step > currentZoomExtraElasticity_) {
    currentZoomExtraElasticity_ = 0;
  } else {
    // Backs away against the view. TryZoomingTo works out the remaining overshoot from the new
    // height, so it isn't reduced here.
    TryZoomingTo(Rig().Position() - Rig().Forward() * step);
  }
}

}  // namespace Game
