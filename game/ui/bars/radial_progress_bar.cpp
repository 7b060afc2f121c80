/*
 * Sets a ring's fill at once or over time. The stored amount is the goal, so during a glide it
 * differs from what the image shows.
 */
#include "game/ui/bars/radial_progress_bar.h"

#include "engine/animation/tweens.h"
#include "engine/ui/ui_tweens.h"

namespace Game {

void RadialProgressBar::SetFillAmount(float amount) {
  fillAmount_ = amount;
  // A glide still running would overwrite the amount set below.
  Engine::Tweens::Kill(*Fill);
  Fill->SetFillAmount(amount);
}

void RadialProgressBar::SetFillAmountAnimated(float amount) {
  fillAmount_ = amount;
  Engine::Tweens::Kill(*Fill);
  Engine::UiTweens::Fill(*Fill, amount, {.Seconds = FillAmountDuration, .Ease = FillAmountCurve});
}

void RadialProgressBar::SetDeltaAmount(float amount) {
  deltaAmount_ = amount;
  if (Delta) Delta->SetFillAmount(amount);
}

}  // namespace Game
