#pragma once

#include <functional>

#include "engine/base/curve.h"
#include "engine/ui/text/text_label.h"

namespace Game {

// A number over a plate that adds up the damage, or the healing, that follows closely, and then fades.
class DamageCount final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> label;
  Engine::Color DamageColor{1, 0, 0, 1}, HealingColor{0, 1, 0, 1};
  float duration = 1;  // seconds after the last amount
  Engine::Vector3 randomOffset{0, 0, 0};
  Engine::Curve xOffsetCurve, yOffsetCurve, scaleCurve, alphaCurve;

  void SetAmount(float amount, bool isHealing, std::function<void(DamageCount&)> onDone);
  bool UpdateAmt(float amount, bool isHealing);  // it refuses the other kind
  float PercentDone() const { return currentDuration_ / duration; }

 private:
  void OnFrame() override;
  void ShowAmount();
  void Move();

  float currentDuration_ = 0;
  Engine::Vector3 offset_{0, 0, 0};
  float amount_ = 0;
  bool isHealing_ = false;
  std::function<void(DamageCount&)> onDone_;
};

}  // namespace Game
