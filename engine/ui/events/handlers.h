#pragma once

#include <vector>

#include "engine/scene/world.h"
#include "engine/ui/events/pointer_event.h"

namespace Engine {

// The nearest object, from this one upwards, with an active component of that kind.
template <class Handler>
GameObject* HandlerAbove(GameObject* object) {
  const auto handles = [](const auto& component) {
    return dynamic_cast<Handler*>(component.get()) && component->IsActive();
  };
  while (object && std::ranges::none_of(object->Components(), handles)) object = object->Parent();
  return object;
}

// Tells those on the object. Whoever was told that something began hears of its end, even when switched off since.
enum class Hearers { Active, All };
template <class Handler>
void Tell(GameObject* object, void (Handler::*method)(const PointerEvent&), const PointerEvent& event,
          Hearers hearers = Hearers::Active) {
  if (!object) return;
  CallHooks(object->GetAll<Component>(), [&](Component& component) {
    auto* handler = dynamic_cast<Handler*>(&component);
    if (handler && (hearers == Hearers::All ? component.IsEnabled() : component.IsActive())) (handler->*method)(event);
  });
}

}  // namespace Engine
