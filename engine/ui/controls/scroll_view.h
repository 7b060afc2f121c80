#pragma once

#include <optional>

#include "engine/ui/events/pointer_event.h"
#include "engine/ui/rectangles/rect_transform.h"

namespace Engine {

// Moves its content under a finger or the wheel, lets it run on, and springs it back from beyond its ends.
// Code may write the content's position at any time, even during a drag. Switched off, it leaves the content alone.
class ScrollView final : public UiComponent, public IDragHandler, public IWheelHandler {
 public:
  // It makes both: a viewport that fills it and clips, and in that the content, which hangs from the upper left corner.
  RectTransform& Viewport() const { return *viewport_; }
  RectTransform& Content() const { return *content_; }

  bool ScrollsHorizontally = false;
  bool ScrollsVertically = true;
  bool IsEndless = false;
  bool CentresWhatFits = false;  // along the axes in which it scrolls; otherwise that is at the upper left
  Ref<RectTransform> Thumb;      // its anchors show which part of the height is seen; hidden while all is

  // From 0 at the left and at the bottom to 1 at the right and at the top. Content that fits has 0 and 1.
  Vector2 NormalizedPosition() const;
  void SetNormalizedPosition(Axis axis, float position);
  Event<Vector2> Scrolled;  // with that position, in the frame in which the content has moved or changed size

  bool IsDragging() const { return draggedBy_.has_value(); }
  Vector2 Velocity() const { return velocity_; }
  void StopMovement();
  void GlideTo(Vector2 contentPosition);
  void GlideBy(Vector2 distance);                 // as far as there is content
  bool BringIntoView(const RectTransform& part);  // of its content; true if there it is, or can't come closer
  Event<> DragEnded;

  // Public, for children that take drags themselves and pass them on.
  void OnMayDrag(const PointerEvent&) override { StopMovement(); }
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;

 private:
  void OnAdded() override;
  void OnLateFrame() override;
  void OnDisabled() override;
  void OnWheel(const PointerEvent& event) override;

  Vector2 FreeAxes() const { return {ScrollsHorizontally ? 1 : 0, ScrollsVertically ? 1 : 0}; }
  Rect Range() const;  // of the content's anchored position
  Vector2 Bounded(Vector2 position) const;
  void JumpIntoRange();
  void Glide(float seconds);
  void RunOn(float seconds);
  void Tell();
  void ShowThumb() const;

  Ref<RectTransform> viewport_, content_;
  std::optional<int> draggedBy_;
  Vector2 draggedInFrame_{0, 0};
  Vector2 velocity_{0, 0};
  std::optional<Vector2> goal_;
  std::optional<std::pair<Vector2, Rect>> told_;
};

}  // namespace Engine
