#pragma once

#include <string>

#include "engine/base/curve.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"

namespace Game {

// Shows a share from 0 to 1 by scaling or moving a rectangle. Without one it fills its image, whose end stays round.
class ProgressBar : public Engine::Component {
 public:
  Engine::Ref<Engine::RectTransform> fill;
  Engine::Ref<Engine::Image> fillImage;
  Engine::Ref<Engine::TextLabel> fillLabel;  // may be none
  bool isOnX = true;
  bool useScale = true;
  bool animated = false;  // it grows from empty to each amount, and again whenever it is shown
  Engine::Curve curve = Engine::Curve::Linear();
  float duration = 1;
  Engine::Event<float> AmountChanged;

  float Amount() const { return amt_; }
  void SetAmount(float amount);
  void SetDurability(float left) { SetAmount(left); }
  Engine::Color FillColor() const { return fillColor_; }
  void SetFillColor(Engine::Color color);
  void UpdateFillLabel(std::string label);

 protected:
  void OnEnabled() override;
  void OnStarted() override;
  void OnFrame() override;
  virtual void UpdateLayout();

 private:
  void Show(float amount);

  float amt_ = 1;
  Engine::Color fillColor_;
  std::optional<float> initPos_;  // of the full rectangle, before it was first moved
  float animTime_ = 0, animDuration_ = 0;
};

// Shows a share as a part of a ring.
// Waiting: for screen designers.
class CircularBar final : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> fillImage;

  float Amount() const { return fillImage->FillAmount(); }
  void SetAmount(float amount) { fillImage->SetFillAmount(amount); }
};

}  // namespace Game
