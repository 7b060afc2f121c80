#pragma once

#include <optional>
#include <vector>

#include "engine/scene/component.h"
#include "engine/ui/events/pointer.h"

namespace Engine {

// Brings fingers and the mouse to the UI, at the beginning of each frame. Without an active one the UI hears nothing;
// of several, the one that was switched on last works.
class EventSystem final : public Component {
 public:
  static EventSystem* Current();

  int DragThreshold = 10;  // pixels

  // The object of the topmost graphic that takes a pointer there.
  static GameObject* HitAt(Vector2 screenPoint);
  // A finger's number, or PointerEvent::mouse. It goes by what was there when the frame began, also in the frame in
  // which a finger is lifted.
  bool IsPointerOverUi(int pointer) const;
  Vector2 PointerPosition() const { return position_; }  // of the first finger, else of the mouse

  // A pointer went down, on that object or on none. Raised before any handler hears of it.
  Event<GameObject*> Pressed;

  static void Step();

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void ReadTouches();
  void ReadMouse();
  Pointer& PointerOf(int number, Vector2 position);
  void Move(Pointer& pointer, Vector2 position);
  void Press(Pointer& pointer);

  std::vector<Pointer> pointers_;
  std::vector<int> overUi_;
  Vector2 position_{0, 0};
  bool mustLetGo_ = false;
};

}  // namespace Engine
