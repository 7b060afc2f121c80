#pragma once

#include <memory>

#include "engine/animation/ease.h"
#include "engine/scene/scene.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"

namespace Game {

// The player's health: a bar cut into pieces of equal worth, with a trail of the last damage and a preview of what
// other gear would change.
class HealthBarPlayer final : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> HealthFillImage, DamageFillImage, PerksFillImage;
  Engine::Ref<Engine::TextLabel> HealthCountTxt;
  Engine::Color GearPreviewBetterColor, GearPreviewWorstColor;
  float DamageAnimSpeed = 1;  // seconds

  Engine::Ref<Engine::GameObject> BarContainer;
  std::shared_ptr<const Engine::Template> BigBar;  // a separator
  Engine::EaseOrCurve BigUnitAnimationIN = Engine::usualEase;
  int BigUnit = 20;  // the health between two of them, or a multiple of it when they would be too many
  int maxSeparatorNb = 12;

  float BonusDifference = 0;

  void SetShowPreview(bool shown) const;
  void UpdateHealthCount(float current, float max) const;
  void UpdateHealthPercent(float percent, bool showDamage);
  void UpdatePerksPercent(float percent) const;
  void UpdateBarContainer(float max);
  int GetNumberOfBar(float max);

 private:
  int bigUnitIndex_ = 1;  // it only grows
  float curHealthPercent_ = 0;
};

}  // namespace Game
