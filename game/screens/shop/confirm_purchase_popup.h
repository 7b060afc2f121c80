#pragma once

#include <memory>
#include <optional>

#include "engine/animation/ease.h"
#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/text/text_label.h"
#include "game/items/gacha/reward_popups.h"
#include "game/ui/menus/menu.h"

namespace Engine {
class Template;
}

namespace Game {

class ActionButton;
class CurrencyButton;
class ShopBundleListItem;
struct ConfirmPurchaseData;

// Opens a pack or a box before the player's eyes, then hands over to the reward popup and stays below that.
class ConfirmPurchasePopup final : public Popup {
 public:
  Engine::Ref<Engine::TextLabel> TopLabel, Description;
  Engine::Ref<ShopBundleListItem> ShopItem;
  Engine::Ref<ActionButton> ConfirmButton;           // stays hidden, and may be none
  Engine::Ref<Game::CurrencyButton> CurrencyButton;  // stays hidden, and may be none
  Engine::Ref<Engine::RectTransform> BgMask;
  Engine::Ref<Engine::GameObject> Bg, VfxContainer;
  Engine::Ref<Engine::CanvasGroup> ContentCg;
  std::shared_ptr<const Engine::Template> CardBurningVfx;  // may be none
  Engine::Ref<Engine::Button> Blocker;

  Engine::EaseOrCurve StretchCurve = Engine::usualEase, FadeOutCurve = Engine::usualEase;
  Engine::EaseOrCurve BundleLiftedCurve = Engine::usualEase, BundleDropCurve = Engine::usualEase;
  float StrechDuration = 0.7f, LiftDuration = 0.5f, DropDuration = 0.5f;
  float DelayBeforeDrop = 0.5f, DelayBeforeReveal = 0.5f;

  void OnPush(const MenuArgument& param) override;  // a ConfirmPurchaseData
  void InputBlockerOnClick() override { PopMenu(); }
  void PopMenu();

 private:
  void ShowPicture(const ConfirmPurchaseData& data) const;
  // Each is started by the end of the one before.
  void PlayPurchaseAnim();
  void OnContentFaded();
  void OnBgStreched();
  void OnPackLifted();
  void OnPackDropped();
  void ShowRewardPopup();

  std::optional<RewardsLootParam> comingRewards_;
  float pace_ = 1;  // of all durations: a mere bag of rewards is opened quickly
};

}  // namespace Game
