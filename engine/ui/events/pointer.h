#pragma once

#include <vector>

#include "engine/ui/events/pointer_event.h"

namespace Engine {

// Turns what one finger, or the mouse, does into events.
class Pointer {
 public:
  Pointer(int number, Vector2 position) : event_{.Pointer = number, .Position = position} {}
  const PointerEvent& State() const { return event_; }
  const GameObject* HeldControl() const { return pressHandler_.Get(); }
  const GameObject* HeldStillAt(Vector2 position, float dragThreshold) const;  // what it has pressed, unless it moves

  void MoveTo(Vector2 position, GameObject* hit, float dragThreshold);
  void Press();
  void Release();
  void Leave();  // the screen; what it was doing ends without a click or a drop
  void TurnWheel(Vector2 notches);

 private:
  void Hover(GameObject* hit);
  void Drag(float threshold);
  void LetGo();
  void EndDrag();

  PointerEvent event_;
  std::vector<Ref<GameObject>> hovered_;  // from the one that is hit upwards
  Ref<GameObject> pressHandler_, clickHandler_, dragHandler_;
  bool isDown_ = false;
  bool isDragging_ = false;
};

}  // namespace Engine
