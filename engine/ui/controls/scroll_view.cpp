/*
 * Moves a content rectangle within a clipped viewport. Pointer events move it at once or set a
 * goal, and OnLateFrame does the rest by one of three ways: it measures the speed of a drag,
 * glides to the goal, or lets the content run on and spring back. Range gives the positions
 * between the ends, and Bounded applies it to the axes that scroll. Tell comes last in the frame
 * and reports a change of position or range once, however many steps led to it.
 */
#include "engine/ui/controls/scroll_view.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/frame_loop.h"
#include "engine/ui/canvas/clip.h"
#include "engine/ui/graphics/graphic.h"

namespace Engine {
namespace {

// Each is the rate, for a second, at which what is left of something fades.
constexpr float frictionRate = 2.4f, brakingRate = 22, glidingRate = 14, velocitySmoothingRate = 24;

constexpr float restingSpeed = 4, restingDistance = 0.2f, notchDistance = 90;
constexpr float halvingStretch = 40;  // so far beyond an end, the content follows the finger by half

float LeftAfter(float seconds, float rate) {
  return std::exp(-rate * seconds);
}

Vector2 Approached(Vector2 from, Vector2 goal, float seconds) {
  const Vector2 left = (from - goal) * LeftAfter(seconds, glidingRate);
  return glm::length(left) < restingDistance ? goal : goal + left;
}

}  // namespace

void ScrollView::OnAdded() {
  UiComponent::OnAdded();
  GameObject& viewport = Object().AddChild("Viewport");
  viewport.Add<TouchArea>();
  viewport_ = viewport.Add<Clip>().Rectangle();
  viewport_->Stretch();
  content_ = RectTransform::Of(viewport.AddChild("Content"));
  content_->Pin(Anchor::topLeft);
}

// The minimum's y and the maximum's x show the upper left corner of the content. Moving it left by
// the hidden width or up by the hidden height shows the other ends. Content 1000 high in a view of
// 400 has a range 600 high.
Rect ScrollView::Range() const {
  const Rect& view = viewport_->Area();
  const Transform& transform = content_->Object().Transform;
  const Vector2 anchorPoint = Vector2(transform.LocalPosition()) - content_->AnchoredPosition();
  const Vector2 scale(transform.LocalScale());
  const Vector2 excess = content_->Size() * scale - view.Size(), hidden = glm::max(excess, 0.f);
  // Content that is 100 too short has an excess of -100, so it moves down by 50, or right by 50 if
  // it is too narrow.
  const Vector2 margin = CentresWhatFits ? glm::min(excess, 0.f) * FreeAxes() * Vector2(-0.5f, 0.5f) : Vector2(0);
  const Vector2 atTopLeft =
      view.At(Anchor::topLeft) - content_->Area().At(Anchor::topLeft) * scale - anchorPoint + margin;
  return {atTopLeft - Vector2(hidden.x, 0), atTopLeft + Vector2(0, hidden.y)};
}

Vector2 ScrollView::Bounded(Vector2 position) const {
  if (IsEndless) return position;
  const Rect range = Range();
  const Vector2 correction = (glm::clamp(position, range.Minimum, range.Maximum) - position) * FreeAxes();
  constexpr float roundingError = 1e-3f;
  // Tiny corrections are dropped so that RunOn can compare for equality; rounding would otherwise
  // look like lying beyond an end.
  return glm::length(correction) < roundingError ? position : position + correction;
}

Vector2 ScrollView::NormalizedPosition() const {
  const Rect range = Range();
  // The share is turned round because the content moves against the view: at the left end its x is
  // at the maximum, which must give 0.
  const Vector2 share = 1.f - range.ShareOf(content_->AnchoredPosition());
  return {range.Width() > 0 ? share.x : 0, range.Height() > 0 ? share.y : 1};
}

void ScrollView::SetNormalizedPosition(Axis axis, float position) {
  // Range reads sizes, so pending layouts must be done first.
  Layouts::Update();
  StopMovement();
  Vector2 anchored = content_->AnchoredPosition();
  anchored[axis] = Range().At(Vector2(1 - position))[axis];
  content_->SetAnchoredPosition(anchored);
}

void ScrollView::StopMovement() {
  velocity_ = {0, 0};
  goal_.reset();
}

void ScrollView::GlideTo(Vector2 contentPosition) {
  StopMovement();
  goal_ = contentPosition;
}

void ScrollView::GlideBy(Vector2 distance) {
  // Starts from a goal still pending, so quick notches add up: two of 90 lead 180 away, not 90
  // from wherever the content is by then.
  GlideTo(Bounded(goal_.value_or(content_->AnchoredPosition()) + distance * FreeAxes()));
}

bool ScrollView::BringIntoView(const RectTransform& part) {
  Layouts::Update();
  const std::optional<Rect> onScreen = part.ScreenArea();
  const auto from = onScreen ? viewport_->ScreenToLocal(onScreen->Minimum) : std::nullopt;
  const auto to = onScreen ? viewport_->ScreenToLocal(onScreen->Maximum) : std::nullopt;
  if (!from || !to) return false;
  const Rect& view = viewport_->Area();
  // If the view spans -400 to 0 and the part -500 to -450, 100 is missing below and the content
  // moves up by 100. A part that juts out on both sides gets the difference of the two.
  const Vector2 missing = glm::max(view.Minimum - *from, 0.f) - glm::max(*to - view.Maximum, 0.f);
  const Vector2 position = content_->AnchoredPosition(), goal = Bounded(position + missing * FreeAxes());
  // Also true when the bounds allow no more movement, so a caller that repeats this until it is
  // true won't wait forever.
  if (glm::distance(position, goal) < restingDistance) return true;
  GlideTo(goal);
  return false;
}

void ScrollView::OnBeginDrag(const PointerEvent& event) {
  // The first pointer keeps the drag until it ends; others are ignored meanwhile.
  if (!IsActive() || draggedBy_) return;
  StopMovement();
  draggedBy_ = event.Pointer;
}

void ScrollView::OnDrag(const PointerEvent& event) {
  const std::optional<Vector2> from = viewport_->ScreenToLocal(event.Position - event.Delta);
  const std::optional<Vector2> to = viewport_->ScreenToLocal(event.Position);
  if (draggedBy_ != event.Pointer || !from || !to) return;
  const Vector2 position = content_->AnchoredPosition(), pulled = position + (*to - *from) * FreeAxes();
  const Vector2 stretch = glm::abs(pulled - Bounded(pulled));
  // Beyond an end the content lags behind the finger: at a stretch of 40 it moves by half, at 120
  // by a quarter.
  const Vector2 moved = (pulled - position) / (1.f + stretch / halvingStretch);
  content_->SetAnchoredPosition(position + moved);
  draggedInFrame_ += moved;
}

void ScrollView::OnEndDrag(const PointerEvent& event) {
  if (draggedBy_ != event.Pointer) return;
  draggedBy_.reset();
  // The velocity is kept, for the run-on and for handlers of DragEnded. The state is cleared
  // before the event, so a handler may already start a glide.
  draggedInFrame_ = {0, 0};
  DragEnded.Raise();
}

void ScrollView::OnDisabled() {
  draggedBy_.reset();
  StopMovement();
}

void ScrollView::OnWheel(const PointerEvent& event) {
  // A view that doesn't scroll vertically turns the vertical wheel into sideways movement. A wheel
  // y of 1 moves the content 90 to the right, towards its start.
  const Vector2 notches = ScrollsVertically ? -event.Wheel : Vector2(event.Wheel.y - event.Wheel.x, 0);
  GlideBy(notches * notchDistance);
}

void ScrollView::OnLateFrame() {
  Layouts::Update();  // rows that came in this frame count
  const float seconds = Time::UnscaledDelta();
  // The drag's speed is divided by this time.
  if (seconds <= 0) return;
  if (draggedBy_) {
    const Vector2 now = std::exchange(draggedInFrame_, {0, 0}) / seconds;
    // At 60 frames a second the old velocity keeps about two thirds of its weight. A finger that
    // rests adds zeros, so the speed fades and letting go causes no run-on.
    velocity_ = glm::mix(now, velocity_, LeftAfter(seconds, velocitySmoothingRate));
  } else if (goal_) {
    Glide(seconds);
  } else {
    if (CentresWhatFits && (!told_ || told_->second != Range())) JumpIntoRange();
    RunOn(seconds);
  }
  Tell();
}

// New rows would be seen sliding to the middle.
void ScrollView::JumpIntoRange() {
  content_->SetAnchoredPosition(Bounded(content_->AnchoredPosition()));
}

void ScrollView::Glide(float seconds) {
  // Bounded anew in each frame, as the content may have changed size since the goal was set.
  const Vector2 goal = Bounded(*goal_);
  content_->SetAnchoredPosition(Approached(content_->AnchoredPosition(), goal, seconds));
  if (content_->AnchoredPosition() == goal) goal_.reset();
}

void ScrollView::RunOn(float seconds) {
  const Vector2 position = content_->AnchoredPosition() + velocity_ * FreeAxes() * seconds;
  const Vector2 bounded = Bounded(position);
  // Within the range a speed of 1000 falls to about 90 in a second; beyond an end it breaks off
  // much faster, while Approached pulls the content back.
  velocity_ *= LeftAfter(seconds, position == bounded ? frictionRate : brakingRate);
  if (glm::length(velocity_) < restingSpeed) velocity_ = {0, 0};
  content_->SetAnchoredPosition(Approached(position, bounded, seconds));
}

void ScrollView::Tell() {
  const std::pair now(content_->AnchoredPosition(), Range());
  // Stored before the event is raised, so if a handler moves the content, that counts as a new
  // change in the next frame.
  if (std::exchange(told_, now) == now) return;
  if (Thumb) ShowThumb();
  Scrolled.Raise(NormalizedPosition());
}

void ScrollView::ShowThumb() const {
  const bool isNeeded = Range().Height() > 0;
  Thumb->Object().SetActive(isNeeded);
  if (!isNeeded) return;
  constexpr float shortest = 0.08f;
  // With 400 of 1000 in view the thumb takes 0.4 of the height, and at the top its anchors run
  // from 0.6 to 1. Very long content still leaves a thumb of 0.08.
  const float seen = std::max(shortest, viewport_->Height() / content_->Height());
  const float below = std::clamp(NormalizedPosition().y, 0.f, 1.f) * (1 - seen);
  Thumb->SetAnchors({Thumb->AnchorMinimum().x, below}, {Thumb->AnchorMaximum().x, below + seen});
}

}  // namespace Engine
