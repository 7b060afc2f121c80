#pragma once

#include "engine/scene/component.h"
#include "engine/ui/events/pointer_event.h"

namespace Game {

// Opens the link that the player taps in the text of its object.
class OpenHyperlinks final : public Engine::Component, public Engine::IClickHandler {
  void OnCreated() override;
  void OnPointerClick(const Engine::PointerEvent& event) override;
};

}  // namespace Game
