// What adapts the UI to the display.
#pragma once

#include "engine/ui/rectangles/rect_transform.h"

namespace Game {

// Lets the scaler of its object follow the height of wide displays and the width of others, and keeps a rectangle clear
// of notches at the sides. Either may be missing.
class CanvasScaleAdjuster final : public Engine::Component {
 public:
  Engine::Ref<Engine::RectTransform> SafeAreaTransform;

 private:
  void OnStarted() override { Adjust(); }
  void OnFrame() override;
  void Adjust();
  void FitSafeArea() const;

  Engine::Vector2 screenSize_{0, 0};  // at the last adjustment
};

// Scales the distance at which a press becomes a drag to the display's density. Each one scales it again.
class PixelDragLimiter final : public Engine::Component {
  void OnCreated() override;
};

}  // namespace Game
