#pragma once

#include "engine/ui/rectangles/rect_transform.h"

namespace Engine {

// Lets the graphic of its object burn away in ragged patches.
class Dissolve final : public UiComponent {
 public:
  float Location = 0;                  // whole at 0, gone from 1 on
  float EdgeWidth = 0.12f;             // in the same measure
  Color EdgeColor{1, 0.7f, 0.25f, 1};  // the light that is added there
  float PatchSize = 36;

 private:
  void OnAdded() override {
    UiComponent::OnAdded();
    Rectangle().With.Dissolve = this;
  }
};

}  // namespace Engine
