/*
 * Keeps the state of one pointer between frames and turns its changes into handler calls. MoveTo
 * updates position, hover and drag; Press picks the handlers that stay in charge until the
 * release, whatever the pointer moves over. Release and Leave both end the press and the drag, but
 * only Release can drop or click.
 */
#include "engine/ui/events/pointer.h"

#include <algorithm>

#include "engine/ui/events/handlers.h"

namespace Engine {

const GameObject* Pointer::HeldStillAt(Vector2 position, float dragThreshold) const {
  const bool isStill = isDown_ && !isDragging_ && glm::distance(position, event_.PressPosition) < dragThreshold;
  return isStill ? event_.Pressed.Get() : nullptr;
}

void Pointer::MoveTo(Vector2 position, GameObject* hit, float dragThreshold) {
  // From (3, 4) to (5, 4) gives a Delta of (2, 0).
  event_.Delta = position - std::exchange(event_.Position, position);
  Hover(hit);
  if (isDown_ && event_.Delta != Vector2(0)) Drag(dragThreshold);
}

void Pointer::Hover(GameObject* hit) {
  // A hit object that was destroyed goes on, so that its parents still hear of the exit.
  if (event_.Hit == hit && !event_.Hit.IsDestroyed()) return;
  event_.Hit = hit;
  std::vector<Ref<GameObject>> now;
  for (GameObject* object = hit; object; object = object->Parent()) now.emplace_back(object);
  const std::vector<Ref<GameObject>> before = std::exchange(hovered_, now);
  for (const Ref<GameObject>& object : before) {
    // Only the difference is told: moving from a button's icon to its label leaves the button
    // itself hovered.
    if (std::ranges::count(now, object) == 0) Tell(object.Get(), &IHoverHandler::OnPointerExit, event_, Hearers::All);
  }
  for (const Ref<GameObject>& object : now) {
    if (std::ranges::count(before, object) == 0) Tell(object.Get(), &IHoverHandler::OnPointerEnter, event_);
  }
}

void Pointer::Press() {
  isDown_ = true;
  event_.PressPosition = event_.Position;
  event_.Pressed = event_.Hit;
  pressHandler_ = HandlerAbove<IPressHandler>(event_.Hit.Get());
  clickHandler_ = HandlerAbove<IClickHandler>(event_.Hit.Get());
  dragHandler_ = HandlerAbove<IDragHandler>(event_.Hit.Get());
  // A control that takes presses keeps its taps from the menu behind it.
  if (pressHandler_ && clickHandler_ && !clickHandler_->IsBelow(*pressHandler_)) clickHandler_ = nullptr;
  Tell(pressHandler_.Get(), &IPressHandler::OnPointerDown, event_);
  Tell(dragHandler_.Get(), &IDragHandler::OnMayDrag, event_);
}

void Pointer::Drag(float threshold) {
  if (!isDragging_) {
    const IDragHandler* handler = dragHandler_ ? dragHandler_->Get<IDragHandler>() : nullptr;
    if (!handler) return;
    // With a threshold of 10, a move of 4 pixels does nothing; at 12 the drag begins and OnDrag
    // follows at once. Delta holds just the last step, so the whole way is Position less
    // PressPosition.
    if (handler->WaitsForDragThreshold() && glm::distance(event_.Position, event_.PressPosition) < threshold) return;
    isDragging_ = true;
    event_.Dragged = dragHandler_;
    Tell(dragHandler_.Get(), &IDragHandler::OnBeginDrag, event_);
    // A control within a scroll view gets its up here. One that handles both press and drag, such
    // as a slider, stays pressed until the release.
    if (pressHandler_ != dragHandler_) LetGo();
  }
  Tell(dragHandler_.Get(), &IDragHandler::OnDrag, event_);
}

void Pointer::Release() {
  if (!std::exchange(isDown_, false)) return;
  LetGo();
  if (isDragging_) {
    Tell(HandlerAbove<IDropHandler>(event_.Hit.Get()), &IDropHandler::OnDrop, event_);
    EndDrag();
  } else if (clickHandler_ == HandlerAbove<IClickHandler>(event_.Hit.Get())) {
    // Where neither press nor release found a click handler, both are null and Tell does nothing.
    Tell(clickHandler_.Get(), &IClickHandler::OnPointerClick, event_);
  }
}

void Pointer::Leave() {
  isDown_ = false;
  LetGo();
  EndDrag();
  Hover(nullptr);
}

void Pointer::LetGo() {
  // The handler is cleared as it is told, so each press gets one up, however often this is called.
  Tell(std::exchange(pressHandler_, nullptr).Get(), &IPressHandler::OnPointerUp, event_, Hearers::All);
}

void Pointer::EndDrag() {
  if (std::exchange(isDragging_, false)) Tell(dragHandler_.Get(), &IDragHandler::OnEndDrag, event_, Hearers::All);
  // Cleared last, as drop and end handlers may read it.
  event_.Dragged = nullptr;
}

void Pointer::TurnWheel(Vector2 notches) {
  // A copy, so that Wheel stays zero in the events that follow.
  PointerEvent turned = event_;
  turned.Wheel = notches;
  Tell(HandlerAbove<IWheelHandler>(event_.Hit.Get()), &IWheelHandler::OnWheel, turned);
}

}  // namespace Engine
