#include "engine/ui/events/hits.h"

#include "engine/ui/events/handlers.h"
#include "engine/ui/graphics/graphic.h"

namespace Engine {

static bool FiltersAllow(const GameObject& hit, Vector2 point) {
  for (const GameObject* object = &hit; object; object = object->Parent()) {
    for (const auto& component : object->Components()) {
      const auto* filter = dynamic_cast<const IRaycastFilter*>(component.get());
      if (filter && component->IsEnabled() && !filter->IsRaycastLocationValid(point)) return false;
    }
  }
  return true;
}

GameObject* HitAmong(std::span<const ShownGraphic> graphics, Vector2 screenPoint) {
  for (auto shown = graphics.rbegin(); shown != graphics.rend(); ++shown) {
    const Graphic& graphic = *shown->Graphic;
    if (!shown->TakesRaycasts || !graphic.TakesRaycasts || !shown->Visible.Contains(screenPoint)) continue;
    const std::optional<Vector2> local = shown->Plane.ToLocal(screenPoint);
    if (local && graphic.Rectangle().Area().Contains(*local) && FiltersAllow(graphic.Object(), screenPoint)) {
      return &graphic.Object();
    }
  }
  return nullptr;
}

}  // namespace Engine
