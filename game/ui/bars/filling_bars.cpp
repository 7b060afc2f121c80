/*
 * Moves bars over time: one adds up the seconds itself and shows their share of the duration, the
 * other leaves the glide to a tween.
 */
#include "game/ui/bars/filling_bars.h"

#include "engine/scene/frame_loop.h"
#include "engine/ui/ui_tweens.h"

namespace Game {

void MotionFillingBar::StartAt(float elapsed, float duration) {
  maxDuration = duration;
  currentDuration_ = elapsed;
  start_ = true;
  Show();
}

void MotionFillingBar::OnFrame() {
  if (!start_) return;
  // Cut off before Show, so 5.02 of 5 seconds still draws exactly 1.
  if (currentDuration_ >= maxDuration) {
    currentDuration_ = maxDuration;
    start_ = false;
  }
  Show();
  currentDuration_ += Engine::Time::Delta();
}

void MotionFillingBar::Show() const {
  bar->SetAmount(maxDuration > 0 ? currentDuration_ / maxDuration : 1);
}

void FillBar::SetAmount(float amount) {
  amount_ = amount;
  // An earlier glide would go on writing to the same fill.
  Engine::Tweens::Kill(*FillBar);
  Engine::UiTweens::Fill(*FillBar, amount, {.Seconds = FillDuration});
}

}  // namespace Game
