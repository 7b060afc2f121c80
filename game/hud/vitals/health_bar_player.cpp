/*
 * Draws health as a fill with a count, a trail behind it after damage, a preview strip and
 * separators at equal steps of health. The caller passes in the values; the bar remembers only the
 * last share, to know where a trail starts, and the step between separators.
 */
#include "game/hud/vitals/health_bar_player.h"

#include "engine/animation/tweens.h"
#include "engine/base/text.h"
#include "engine/ui/ui_tweens.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

void HealthBarPlayer::SetShowPreview(bool shown) const {
  ShowPart(PerksFillImage, shown);
}

void HealthBarPlayer::UpdateHealthCount(float current, float max) const {
  constexpr float roundingError = 0.001f;  // the health is kept as a share: 53 may come back as 52.99999
  HealthCountTxt->SetText(Engine::Format("{0}/{1}", static_cast<int>(current + roundingError), static_cast<int>(max)));
}

// A drop from 0.8 to 0.5 moves the health fill at once, while the trail shrinks from 0.8 to 0.5.
// After healing, or without showDamage, both jump. The old trail is stopped first, or it would go
// on writing its own fill.
void HealthBarPlayer::UpdateHealthPercent(float percent, bool showDamage) {
  const float before = std::exchange(curHealthPercent_, percent);
  const bool trails = showDamage && percent < before;
  HealthFillImage->SetFillAmount(percent);
  Engine::Tweens::Kill(*DamageFillImage);
  DamageFillImage->SetFillAmount(trails ? before : percent);
  if (trails) Engine::UiTweens::Fill(*DamageFillImage, percent, {.Seconds = DamageAnimSpeed});
}

// BonusDifference must be set before this call, since its sign picks the colour.
void HealthBarPlayer::UpdatePerksPercent(float percent) const {
  PerksFillImage->Color = BonusDifference > 0 ? GearPreviewBetterColor : GearPreviewWorstColor;
  PerksFillImage->SetFillAmount(percent);
}

// Widens the step until the separators fit. With steps of 20 and a limit of 12, a max of 500 would
// need 25, so the step becomes 40 and the count 12.
int HealthBarPlayer::GetNumberOfBar(float max) {
  const auto count = [&] { return static_cast<int>(max / static_cast<float>(BigUnit * bigUnitIndex_)); };
  while (count() > maxSeparatorNb) ++bigUnitIndex_;
  return count();
}

void HealthBarPlayer::UpdateBarContainer(float max) {
  while (!BarContainer->Children().empty()) Engine::DestroyNow(*BarContainer->Children().back());
  // This may widen the step, so it has to come before the places are worked out. With a max of 500
  // and a step of 40, the first stands at 0.08 of the width.
  const int count = GetNumberOfBar(max);
  for (int index = 0; index < count; ++index) {
    Engine::GameObject& separator = Engine::Instantiate(*BigBar, BarContainer.Get());
    const Engine::Vector2 place{static_cast<float>(BigUnit * bigUnitIndex_ * (index + 1)) / max, 0.5f};
    Engine::RectTransform::Of(separator).SetAnchors(place, place);
    separator.Transform.SetLocalScale({0, 0, 1});
    Engine::Tweens::Scale(separator, 1.f,
                          {.Seconds = 0.15f, .Delay = 0.05f * static_cast<float>(index), .Ease = BigUnitAnimationIN});
  }
}

}  // namespace Game
