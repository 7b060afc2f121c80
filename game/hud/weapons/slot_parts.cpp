/*
 * Small animated parts of a weapon slot: a bullet count, a round's picture, a pulse, a shake for a
 * broken weapon and a reload ring. Most run from being enabled to being disabled, and those that
 * move or scale an item put it back when disabled.
 */
#include "game/hud/weapons/slot_parts.h"

#include "engine/animation/tweens.h"
#include "engine/base/text.h"
#include "engine/scene/frame_loop.h"
#include "engine/ui/ui_tweens.h"
#include "game/ui/look/optional_parts.h"

namespace Game::UI {

void Clip::UpdateBullets(int remainingBullets) {
  BulletCountTxt->SetText(Engine::ToText(remainingBullets));
  // Only a drop by exactly one counts as a shot: 8 to 7 jumps, while a reload from 0 to 8 just
  // changes the number.
  if (std::exchange(prevRemainingBullets_, remainingBullets) != remainingBullets + 1) return;
  Engine::GameObject& count = BulletCountTxt->Object();
  Engine::Tweens::Kill(count);
  count.Transform.SetLocalScale({1.6f, 1.6f, 1});
  Engine::Tweens::Scale(count, 1.f, {.Seconds = 0.2f});
}

void Clip::Clear() const {
  if (!bulletsContainer) return;
  for (const auto& child : bulletsContainer->Children()) Engine::Destroy(*child);
}

void Bullet::SetIsFilled(bool isFilled) {
  isFilled_ = isFilled;
  bullet->OverrideSprite = isFilled ? filled : empty;
}

void FlashSlot::OnFrame() {
  // Time is a share of one pulse and starts again at 0 once it reaches 1.
  time_ = time_ < 1 ? time_ + Engine::Time::Delta() / duration : 0;
  const float scale = glm::mix(fromScale, toScale, curve.Evaluate(time_));
  item->Transform.SetLocalScale({scale, scale, 1});
}

void FlashSlot::OnDisabled() {
  if (item) item->Transform.SetLocalScale({1, 1, 1});
}

void SlotBreak::OnEnabled() {
  TintPart(bg, bgColor);
  ShowPart(bullets, false);
  // Read before the first jolt, as the place to return to.
  restingX_ = item->AnchoredPosition().x;
  Next(0);
}

// Runs the jolts one after another, each from where the last ended. They add up to zero: from 100
// the item goes to 92, 100, 94 and 100, and then the icon appears.
void SlotBreak::Next(size_t jolt) {
  if (jolt == jolts.size()) return ShowPart(icon, true);
  Engine::UiTweens::MoveX(
      *item, item->AnchoredPosition().x + jolts[jolt],
      {.Seconds = duration, .Ease = curve, .OnComplete = [this, jolt] { Next(jolt + 1); }, .Owner = this});
}

void SlotBreak::OnDisabled() {
  ShowPart(bullets, true);
  ShowPart(icon, false);
  if (!item) return;
  // A shake cut short would leave the item off its place, and the next OnEnabled would take that
  // for the resting one.
  Engine::Tweens::Kill(*item);
  item->SetAnchoredPosition({restingX_, item->AnchoredPosition().y});
}

void ReloadIcon::SetReloadTime(float seconds) {
  reloadTime_ = seconds;
  time_ = 0;
  fill->SetFillAmount(0);
}

void ReloadIcon::OnFrame() {
  // Tested before time is added, so the full ring is still seen for a frame. A reload time of zero
  // hides it without a division.
  if (reloadTime_ <= 0 || time_ >= 1) return Object().SetActive(false);
  time_ += Engine::Time::Delta() / reloadTime_;
  fill->SetFillAmount(time_);
}

}  // namespace Game::UI
