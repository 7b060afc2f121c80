#pragma once

#include "engine/ui/canvas/canvas_group.h"

namespace Game {

// What a group hides can't be touched either, while its objects live on.
inline void ShowGroup(Engine::CanvasGroup& group, bool shown) {
  group.Alpha = shown ? 1 : 0;
  group.IsInteractable = group.TakesRaycasts = shown;
}

}  // namespace Game
