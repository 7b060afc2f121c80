/*
 * Lets a second image trail behind falling health, and scales the delta image of a durability bar.
 * Each new amount restarts the timer, and OnFrame blends the trail towards that amount until the
 * time is up.
 */
#include "game/ui/bars/health_bar.h"

#include "engine/scene/frame_loop.h"
#include "engine/scene/game_object.h"

namespace Game {

void HealthBar::OnStarted() {
  ProgressBar::OnStarted();
  if (!damageImage) return;
  damageImage->SetEnabled(true);
  EndTrail();
}

void HealthBar::UpdateLayout() {
  ProgressBar::UpdateLayout();
  currentTimer_ = time;
  // After a gain there is nothing to trail, so the image jumps up.
  if (damageImage && damageImage->FillAmount() < Amount()) EndTrail();
}

void HealthBar::OnFrame() {
  if (!damageImage || damageImage->FillAmount() <= Amount()) return;
  currentTimer_ -= Engine::Time::Delta();
  if (currentTimer_ < 0 || time <= 0) return EndTrail();
  // With a time of 1 and 0.25 left, a linear curve is read at 0.75: from 0.8 to 0.4 that shows
  // 0.5.
  damageImage->SetFillAmount(glm::mix(startingAmount_, Amount(), animationCurve.Evaluate(1 - currentTimer_ / time)));
}

void HealthBar::EndTrail() {
  startingAmount_ = Amount();
  damageImage->SetFillAmount(Amount());
}

void DurabilityBar::SetDelta(float delta) {
  delta_ = delta;
  DeltaAsset->Object().Transform.SetLocalScale({delta, 1, 1});
}

}  // namespace Game
