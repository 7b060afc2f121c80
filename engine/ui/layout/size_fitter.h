#pragma once

#include "engine/ui/rectangles/rect_transform.h"

namespace Engine {

// Makes its rectangle as large as its text or its layout group would like it. A member of a layout group needs none.
class SizeFitter final : public UiComponent {
 public:
  bool Fits(Axis axis) const { return fits_[axis]; }  // both at first
  void SetFits(Axis axis, bool fits) {
    fits_[axis] = fits;
    Rectangle().Layout.Invalidate();
  }

 private:
  void OnAdded() override {
    UiComponent::OnAdded();
    Rectangle().With.Fitter = this;
    Rectangle().Layout.Invalidate();
  }
  void OnEnabled() override { Rectangle().Layout.Invalidate(); }

  std::array<bool, 2> fits_{true, true};
};

}  // namespace Engine
