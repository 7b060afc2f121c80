#pragma once

#include "engine/ui/rectangles/rect_transform.h"

namespace Engine {

class Brush;

// Something that is drawn in a rectangle of a canvas. An object has one at most.
class Graphic : public UiComponent {
 public:
  Engine::Color Color;  // multiplies its own colours
  float Opacity = 1;    // for fades that must leave the colour alone
  bool TakesRaycasts = true;

  virtual void Paint(Brush& brush) = 0;
  virtual Wish Measure(Axis) { return {}; }

 protected:
  void OnAdded() override {
    UiComponent::OnAdded();
    Rectangle().With.Graphic = this;
  }
};

// Takes pointers, and shows nothing.
class TouchArea final : public Graphic {
  void Paint(Brush&) override {}
};

}  // namespace Engine
