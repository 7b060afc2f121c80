#pragma once

#include "engine/base/handle.h"
#include "engine/base/vectors.h"

namespace Engine {

class GameObject;

// A finger or the mouse, as it stands. Points are pixels of the screen, from its lower left corner.
struct PointerEvent {
  static constexpr int mouse = -1;

  int Pointer = mouse;  // or the finger's number
  Vector2 Position{0, 0};
  Vector2 Delta{0, 0};  // since the last frame
  Vector2 PressPosition{0, 0};
  Ref<GameObject> Hit{};      // the topmost graphic under it
  Ref<GameObject> Pressed{};  // the one that was hit by the press
  Ref<GameObject> Dragged{};  // whose handlers have this drag
  Vector2 Wheel{0, 0};
};

// Components take part by deriving from these. An event goes to the object that was hit or, failing that, to the
// nearest one above with an active handler of its kind; there, to all of them.

// Up goes where down went: at the release, or when something else, such as a scroll view, takes the finger for a drag.
class IPressHandler : public virtual Referable {
 public:
  virtual void OnPointerDown(const PointerEvent&) {}
  virtual void OnPointerUp(const PointerEvent&) {}
};

// Pressed and released on the same handler, with no drag between.
class IClickHandler : public virtual Referable {
 public:
  virtual void OnPointerClick(const PointerEvent&) = 0;
};

// Told to the object that is hit and to all above it.
class IHoverHandler : public virtual Referable {
 public:
  virtual void OnPointerEnter(const PointerEvent&) {}
  virtual void OnPointerExit(const PointerEvent&) {}
};

class IDragHandler : public virtual Referable {
 public:
  virtual bool WaitsForDragThreshold() const { return true; }
  virtual void OnMayDrag(const PointerEvent&) {}  // at the press, whoever else has taken that
  virtual void OnBeginDrag(const PointerEvent&) {}
  virtual void OnDrag(const PointerEvent&) = 0;
  virtual void OnEndDrag(const PointerEvent&) {}
};

// A drag ends over it: after the up, before the end of the drag.
class IDropHandler : public virtual Referable {
 public:
  virtual void OnDrop(const PointerEvent&) = 0;
};

class IWheelHandler : public virtual Referable {
 public:
  virtual void OnWheel(const PointerEvent&) = 0;
};

// Can refuse a point for the graphics of its object and of all below.
class IRaycastFilter : public virtual Referable {
 public:
  virtual bool IsRaycastLocationValid(Vector2 screenPoint) const = 0;
};

}  // namespace Engine
