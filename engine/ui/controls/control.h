#pragma once

#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/events/pointer_event.h"

namespace Engine {

// What a player works with a finger, and the game can switch off. It needs a graphic, on its object or below, to be
// hit.
class Control : public UiComponent, public IPressHandler {
 public:
  bool IsInteractable() const { return isInteractable_; }
  void SetInteractable(bool interactable) {
    if (std::exchange(isInteractable_, interactable) != interactable) InteractableChanged.Raise();
  }
  Event<> InteractableChanged;

  // Active and interactable, as all groups above it are.
  bool IsUsable() const { return isInteractable_ && IsActive() && CanvasGroup::AllowInteraction(Rectangle()); }

 private:
  bool isInteractable_ = true;
};

}  // namespace Engine
