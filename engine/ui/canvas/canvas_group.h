#pragma once

#include "engine/ui/rectangles/rect_transform.h"

namespace Engine {

// Fades or blocks its object with all that is below it.
class CanvasGroup final : public UiComponent {
 public:
  float Alpha = 1;             // any number; it is drawn as one from 0 to 1
  bool IsInteractable = true;  // else controls are still hit, but do nothing
  bool TakesRaycasts = true;   // else pointers pass through

  static bool AllowInteraction(const RectTransform& rectangle) {
    for (const RectTransform* above = &rectangle; above; above = above->Parent()) {
      const CanvasGroup* group = IfEnabled(above->With.Group);
      if (group && !group->IsInteractable) return false;
    }
    return true;
  }

 private:
  void OnAdded() override {
    UiComponent::OnAdded();
    Rectangle().With.Group = this;
  }
};

}  // namespace Engine
