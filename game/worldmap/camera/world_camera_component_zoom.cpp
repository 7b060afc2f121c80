// How the camera zooms, and the bird's-eye view at the far end.
#include "engine/input/input.h"
#include "engine/render/cameras/camera.h"
#include "engine/scene/scene.h"
#include "engine/ui/events/event_system.h"
#include "engine/ui/events/pointer_event.h"
#include "game/input/input_manager_component.h"
#include "game/presentation/objects/hide_components.h"
#include "game/worldmap/camera/world_camera_component.h"
#include "game/worldmap/globe_math.h"

namespace Game {

void WorldCameraComponent::BeginPinch() {
  isDragging_ = true;
  if (!Engine::Camera::Main()) return;
  const InputManagerComponent& input = WorldInput();
  state_ = State::ZOOMING;
  // Taken once for the whole pinch, so that the measured spread changes with the fingers and not
  // with the zooming they cause.
  pinchDistance_ = distanceFromTarget_;
  squaredSpread_ = SquaredSpread(input.GetTouch(0).CurrentPosition, input.GetTouch(1).CurrentPosition);
}

void WorldCameraComponent::FollowPinch() {
  const InputManagerComponent* input = FindWorldInput();
  if (!IsZoomEnabled || !input || !input->IsMultiTouch() || !Engine::Camera::Main()) return;
  const float spread = SquaredSpread(input->GetTouch(0).CurrentPosition, input->GetTouch(1).CurrentPosition);
  // The new spread is kept even when TryZoomBy refuses the step, so pushing against the end of the
  // range builds up nothing. Squares are subtracted, not lengths: fingers going from 1 to 1.2
  // units apart give 0.44, which at a ZoomSpeed of 1 brings the rig 0.44 nearer.
  TryZoomBy((spread - std::exchange(squaredSpread_, spread)) * ZoomSpeed);
}

float WorldCameraComponent::SquaredSpread(Engine::Vector2 first, Engine::Vector2 second) const {
  const auto inWorld = [this](Engine::Vector2 point) {
    const Engine::Ray ray = Engine::Camera::Main()->ScreenToRay(point);
    return ray.Origin + ray.Direction * pinchDistance_;
  };
  const Engine::Vector3 between = inWorld(second) - inWorld(first);
  return glm::dot(between, between);
}

void WorldCameraComponent::FollowWheel() {
  const float notches = Engine::Input::Wheel().y;
  if (notches == 0 || !IsZoomEnabled || state_ == State::LOCKED) return;
  const InputManagerComponent* input = FindWorldInput();
  const Engine::EventSystem* ui = Engine::EventSystem::Current();
  if (!input || !input->IsInputManagerActive || (ui && ui->IsPointerOverUi(Engine::PointerEvent::mouse))) return;
  if (state_ == State::MOVING) state_ = State::NONE;  // its goal lies at the old distance
  constexpr float margin = 0.01f;
  const float distance = glm::distance(Centre(), Rig().Position());
  // TryZoomBy refuses a step that leaves the range, so it is shortened here. At distance 3 in a
  // range of 2 to 5, one notch of 6 would lead to -3; the clamp makes that 2.01 and the step 0.99.
  // The margin keeps rounding from carrying it over the edge.
  TryZoomBy(distance - std::clamp(distance - notches * WheelZoomStep, zoomRange.x + margin, zoomRange.y - margin));
}

bool WorldCameraComponent::TryZoomBy(float way) {
  const Engine::Vector3 position = Rig().Position() + DirectionOf(Centre() - Rig().Position()) * way;
  // A positive way leads inwards. Subtracting it leaves a step through the centre negative and
  // thus refused; measured from the new position, it could pass for a valid place on the far side.
  const float distance = glm::distance(Centre(), Rig().Position()) - way;
  if (distance < zoomRange.x || distance > zoomRange.y) return false;
  // Crossing a threshold drops the step itself, since AdvanceBirdView moves the rig from where it
  // stands.
  if (isBirdView_ ? distance <= zoomInThreshold : distance >= zoomOutThreshold) {
    BirdViewActive(!isBirdView_);
    return true;
  }
  Rig().SetPosition(position);
  AdvancePivot();
  MeasureDistance();
  return true;
}

void WorldCameraComponent::AdvancePivot() {
  // Distance 3.5 in a range of 2 to 5 gives 0.5, so the pivot heads for halfway between its two
  // heights.
  const float farness = std::clamp((distanceFromTarget_ - zoomRange.x) / (zoomRange.y - zoomRange.x), 0.f, 1.f);
  const float wanted =
      std::lerp(targetPointHighZoom->Transform.Position().y, targetPointLowZoom->Transform.Position().y, farness);
  const float most = zoomTargetSpeed * Engine::Time::Delta();
  const Engine::Vector3 position = Pivot->Transform.Position();
  Pivot->Transform.SetPosition(position + Engine::up * std::clamp(wanted - position.y, -most, most));
}

// Only starts the transition: isBirdView_ keeps its old value until AdvanceBirdView is done. A
// call during a transition begins a new one from wherever the rig is.
void WorldCameraComponent::BirdViewActive(bool active) {
  if (!active) RemoveRoll();
  clampPanY = !active;
  transition_ = BirdViewTransition{.leadsOut = active};
  if (const auto* details = Engine::Scenes::FindFirst<HideComponents>()) details->HideOrShowObjects(!active);
  OnBirdViewActive.Raise(active);
}

void WorldCameraComponent::AdvanceBirdView() {
  if (!transition_) return;
  transition_->progress += birdViewLerpDuration > 0 ? Engine::Time::Delta() / birdViewLerpDuration : 1;
  const Engine::Vector3 middle = Pivot->Transform.Position(), position = Rig().Position();
  const Engine::Vector3 goal =
      middle + DirectionOf(position - middle) * (transition_->leadsOut ? zoomRange.y : zoomRange.x);
  // Mixes from the present position, not from the start, so the way left shrinks ever faster:
  // progress in steps of 0.25 leaves 0.75 of it, then 0.375, then 0.09, then nothing.
  Rig().SetPosition(glm::mix(position, goal, std::min(transition_->progress, 1.f)));
  isDragging_ = transition_->progress < 1;
  state_ = isDragging_ ? State::LOCKED : State::PANNING;
  if (!isDragging_) {
    isBirdView_ = std::exchange(transition_, {})->leadsOut;
    MeasureDistance();
  }
}

}  // namespace Game
