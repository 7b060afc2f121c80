/*
 * Passes a pointer's click on as an event, but only while the control is usable.
 */
#pragma once

#include "engine/ui/controls/control.h"

namespace Engine {

class Button final : public Control, public IClickHandler {
 public:
  Event<> Clicked;

 private:
  void OnPointerClick(const PointerEvent&) override {
    if (IsUsable()) Clicked.Raise();
  }
};

}  // namespace Engine
