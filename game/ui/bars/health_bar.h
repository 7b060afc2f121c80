#pragma once

#include "game/ui/bars/progress_bar.h"

namespace Game {

// A bar behind which what was just lost stays in sight for a moment.
class HealthBar final : public ProgressBar {
 public:
  Engine::Ref<Engine::Image> damageImage;
  Engine::Curve animationCurve = Engine::Curve::Linear();
  float time = 1;  // seconds in which the trail catches up

 private:
  void OnStarted() override;
  void OnFrame() override;
  void UpdateLayout() override;
  void EndTrail();

  float startingAmount_ = 1;
  float currentTimer_ = 0;
};

// The wear of an item, with a second fill for what a repair would give back.
// Waiting: for screen designers.
class DurabilityBar final : public ProgressBar {
 public:
  Engine::Ref<Engine::Image> DeltaAsset;

  float Delta() const { return delta_; }
  void SetDelta(float delta);

 private:
  float delta_ = 0;
};

}  // namespace Game
