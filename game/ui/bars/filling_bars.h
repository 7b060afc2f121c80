// Bars that move by themselves.
#pragma once

#include "game/ui/bars/progress_bar.h"

namespace Game {

// Fills a progress bar in the course of a duration.
class MotionFillingBar final : public Engine::Component {
 public:
  Engine::Ref<ProgressBar> bar;
  float maxDuration = 0;  // above 0 it starts when it is created

  void StartFromTop(float duration) { StartAt(0, duration); }
  void StartAt(float elapsed, float duration);

 private:
  void OnCreated() override { start_ = maxDuration > 0; }
  void OnFrame() override;
  void Show() const;

  float currentDuration_ = 0;
  bool start_ = false;
};

// An image whose fill glides to each new amount.
class FillBar final : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> FillBar;
  float FillDuration = 0;  // at 0 it jumps

  float Amount() const { return amount_; }
  void SetAmount(float amount);

 private:
  float amount_ = 0;
};

}  // namespace Game
