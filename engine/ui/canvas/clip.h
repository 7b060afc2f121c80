#pragma once

#include "engine/ui/rectangles/rect_transform.h"

namespace Engine {

// What is below its object is seen and hit only within the object's rectangle.
class Clip final : public UiComponent {
 public:
  float Margin = 0;  // how far beyond the edges it still is: room for glows and badges

 private:
  void OnAdded() override {
    UiComponent::OnAdded();
    Rectangle().With.Clip = this;
  }
};

}  // namespace Engine
