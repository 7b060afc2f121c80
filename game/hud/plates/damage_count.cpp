/*
 * SetAmount starts a number and UpdateAmt adds to it; both restart its time through ShowAmount.
 * OnFrame advances the time, and Move reads position, scale and opacity from the curves at the
 * share of time that has passed. At the end the object is destroyed and its owner told.
 */
#include "game/hud/plates/damage_count.h"

#include "engine/base/text.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/game_object.h"
#include "game/core/random/game_random.h"

namespace Game {

void DamageCount::SetAmount(float amount, bool isHealing, std::function<void(DamageCount&)> onDone) {
  GameRandom& random = GameRandom::NonDeterministic();
  amount_ = amount;
  isHealing_ = isHealing;
  // Drawn once for each number, so that it does not jump when more is added.
  offset_ = randomOffset * Engine::Vector3{random.NextFloat(), random.NextFloat(), random.NextFloat()};
  onDone_ = std::move(onDone);
  label->Color = isHealing ? HealingColor : DamageColor;
  ShowAmount();
}

bool DamageCount::UpdateAmt(float amount, bool isHealing) {
  if (isHealing != isHealing_) return false;
  amount_ += amount;
  ShowAmount();
  return true;
}

void DamageCount::ShowAmount() {
  label->SetText(Engine::Format("{0:F0}", amount_));
  currentDuration_ = 0;
  Move();
}

void DamageCount::OnFrame() {
  if (currentDuration_ < duration) {
    currentDuration_ += Engine::Time::Delta();
    return Move();
  }
  Engine::Destroy(Object());
  // The callback is taken out of the member first, so it can run only once.
  if (const auto onDone = std::exchange(onDone_, nullptr)) onDone(*this);
}

void DamageCount::Move() {
  const float done = PercentDone(), scale = scaleCurve.Evaluate(done);
  Object().Transform.SetLocalPosition(offset_ +
                                      Engine::Vector3(xOffsetCurve.Evaluate(done), yOffsetCurve.Evaluate(done), 0));
  Object().Transform.SetLocalScale({scale, scale, 1});
  label->Opacity = alphaCurve.Evaluate(done);
}

}  // namespace Game
