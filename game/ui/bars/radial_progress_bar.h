#pragma once

#include "engine/animation/ease.h"
#include "engine/ui/graphics/image.h"

namespace Game {

// A ring that fills, and a second one ahead of it that shows where it is going.
class RadialProgressBar final : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> Fill;
  Engine::Ref<Engine::Image> Delta;  // may be none
  float FillAmountDuration = 0.5f;
  Engine::EaseOrCurve FillAmountCurve = Engine::usualEase;

  float FillAmount() const { return fillAmount_; }
  void SetFillAmount(float amount);
  float FillAmountAnimated() const { return Fill->FillAmount(); }
  void SetFillAmountAnimated(float amount);
  float DeltaAmount() const { return deltaAmount_; }
  void SetDeltaAmount(float amount);

 private:
  float fillAmount_ = 0, deltaAmount_ = 0;
};

}  // namespace Game
