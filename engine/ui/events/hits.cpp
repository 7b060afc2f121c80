/*
 * Finds what a pointer hits by going through the shown graphics from the last, which is topmost,
 * to the first, and testing clipping, rectangle and filters for each.
 */
#include "engine/ui/events/hits.h"

#include "engine/ui/events/handlers.h"
#include "engine/ui/graphics/graphic.h"

namespace Engine {

static bool FiltersAllow(const GameObject& hit, Vector2 point) {
  for (const GameObject* object = &hit; object; object = object->Parent()) {
    for (const auto& component : object->Components()) {
      const auto* filter = dynamic_cast<const IRaycastFilter*>(component.get());
      // One enabled filter that refuses is enough, on the object itself or on any parent.
      if (filter && component->IsEnabled() && !filter->IsRaycastLocationValid(point)) return false;
    }
  }
  return true;
}

static bool LiesUnder(Vector2 point, const ShownGraphic& shown) {
  // A point that is clipped away, or that has no place on the graphic's plane, is no hit.
  const std::optional<Vector2> local = shown.Visible.Contains(point) ? shown.Plane.ToLocal(point) : std::nullopt;
  return local && shown.Graphic->Rectangle().Area().Contains(*local) && FiltersAllow(shown.Graphic->Object(), point);
}

GameObject* HitAmong(std::span<const ShownGraphic> graphics, Vector2 screenPoint, const GameObject* held) {
  for (auto shown = graphics.rbegin(); shown != graphics.rend(); ++shown) {
    if (!shown->TakesRaycasts || !shown->Graphic->TakesRaycasts) continue;
    GameObject& object = shown->Graphic->Object();
    // The held object skips the place and filter tests, but a graphic above it that lies under the
    // point still wins.
    if (&object == held || LiesUnder(screenPoint, *shown)) return &object;
  }
  return nullptr;
}

}  // namespace Engine
