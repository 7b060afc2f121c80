#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/scene/game_object.h"
#include "engine/ui/rectangles/rect.h"

namespace Engine {

// Something that answers pointers, or a text, as a player sees it: for scripts and tests.
struct SeenControl {
  Ref<GameObject> Object;
  std::string Name;
  std::string Text;  // without tags; of a control, the first one on it
  Rect ScreenRect;   // as far as it is not clipped
  bool IsControl = false;
  bool IsInteractable = false;  // of a text, whether the control is that it stands on
};

// From the lowest to the topmost. What is faded out or clipped away is left out; what is covered is not.
std::vector<SeenControl> SeenControls();

// A point at which a finger reaches it, or the control that a text stands on. None when it is covered or switched off.
std::optional<Vector2> CanTap(const SeenControl& control);

// Whether a finger there reaches the control that the object is, or stands on.
bool IsReachedAt(Vector2 point, GameObject& object);
float DistanceToWordsOf(const GameObject& object, Vector2 point);  // infinity where it has none

// All controls that can be tapped, far quicker than one by one.
struct ReachedControl : SeenControl {
  Vector2 Point;
};
std::vector<ReachedControl> ControlsInReach();

}  // namespace Engine
