/*
 * Plays the opening of a pack as a chain of tweens and ends by pushing the rewards popup. OnPush
 * stores the rewards in comingRewards_ and picks the pace, then the completion of one tween starts
 * the next step. While comingRewards_ is filled, closing is refused and a second push goes
 * straight to the rewards popup. ShowRewardPopup empties it again.
 */
#include "game/screens/shop/confirm_purchase_popup.h"

#include "engine/scene/scene.h"
#include "engine/ui/ui_tweens.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/presentation/sound/sound_ui_data.h"
#include "game/screens/shop/shop_bundle_list_item.h"
#include "game/screens/shop/shop_params.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/buttons/currency_button.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

static constexpr float revealFadeSeconds = 0.42f;

void ConfirmPurchasePopup::OnPush(const MenuArgument& param) {
  TopLabel->SetText(LocalizationManager::Localize("UI_Title_BuyConfirmation"));
  Description->SetText(LocalizationManager::Localize("UI_Store_AboutToBuy"));
  const auto* data = param.As<ConfirmPurchaseData>();
  if (!data) return;

  // What comes in the middle of a reveal is not kept waiting: the first rewards join it in the popup.
  if (comingRewards_) return Menus().Push(UIManager::RewardsPopup, data->LootData);
  comingRewards_ = data->LootData;
  const bool hasPicture = data->ImageContent || data->ShopItemData || data->GachaGroup;
  // Scales delays as well as durations: the fade of 0.42 s takes 0.168 s at a pace of 0.4.
  pace_ = hasPicture ? 1 : 0.4f;
  ShowPicture(*data);
  ShowPart(ConfirmButton, false);
  ShowPart(CurrencyButton, false);
  PlayPurchaseAnim();
}

void ConfirmPurchasePopup::ShowPicture(const ConfirmPurchaseData& data) const {
  // An earlier reveal leaves the item inactive and at half size, so both are put back before the
  // new picture is set.
  ShopItem->Object().SetActive(true);
  ShopItem->Object().Transform.SetLocalScale({1, 1, 1});
  if (data.ImageContent) {
    ShopItem->SetData(data.ImageContent);
  } else if (data.ShopItemData) {
    // Without a shop menu the card sets its picture and returns before price, countdown and tags.
    ShopItem->SetData(nullptr, data.ShopItemData, ShopType::Default);
  } else if (data.GachaGroup) {
    ShopItem->SetData(*data.GachaGroup, data.OverrideImage);
  }
}

void ConfirmPurchasePopup::PopMenu() {
  // Closing in the middle of the chain would lose the rewards that are still to be shown.
  if (!comingRewards_) Menus().Pop();
}

void ConfirmPurchasePopup::PlayPurchaseAnim() {
  ContentCg->Alpha = 0;
  Engine::UiTweens::Fade(
      *ContentCg, 0,
      {.Seconds = revealFadeSeconds * pace_, .Ease = FadeOutCurve, .OnComplete = [this] { OnContentFaded(); }});
}

void ConfirmPurchasePopup::OnContentFaded() {
  // Two tweens run on the mask, but this one carries the chain on. With the default duration it
  // ends after 0.2 + 0.7 = 0.9 s at full pace, well after the move's 0.42 s.
  Engine::UiTweens::Resize(
      *BgMask, {BgMask->Width(), 0},
      {.Seconds = StrechDuration * pace_, .Delay = 0.2f * pace_, .Ease = StretchCurve, .OnComplete = [this] {
         OnBgStreched();
       }});
  Engine::UiTweens::MoveY(*BgMask, 0, {.Seconds = revealFadeSeconds * pace_, .Ease = Engine::Ease::OutCirc});
}

void ConfirmPurchasePopup::OnBgStreched() {
  Engine::Tweens::Scale(
      ShopItem->Object(), 1.2f,
      {.Seconds = LiftDuration * pace_, .Delay = 0.05f * pace_, .Ease = Engine::Ease::InBack, .OnComplete = [this] {
         OnPackLifted();
       }});
}

void ConfirmPurchasePopup::OnPackLifted() {
  Engine::Tweens::Scale(ShopItem->Object(), 0.5f,
                        {.Seconds = DropDuration * pace_,
                         .Delay = DelayBeforeDrop * pace_,
                         .Ease = BundleLiftedCurve,
                         .OnComplete = [this] { OnPackDropped(); }});
}

void ConfirmPurchasePopup::OnPackDropped() {
  ShopItem->Object().SetActive(false);
  PlayUISound(SoundUIData::CLAIM_REWARD_SND);
  // By default the rewards follow 0.5 + 0.2 = 0.7 s later at full pace, or 0.28 s at 0.4. The
  // effect created below has that time to itself.
  Engine::UiTweens::Fade(
      *ContentCg, 0,
      {.Seconds = 0.2f * pace_, .Delay = DelayBeforeReveal * pace_, .Ease = BundleDropCurve, .OnComplete = [this] {
         ShowRewardPopup();
       }});
  if (CardBurningVfx) Engine::Instantiate(*CardBurningVfx, VfxContainer.Get()).Transform.SetLocalScale({100, 100, 100});
}

void ConfirmPurchasePopup::ShowRewardPopup() {
  // The exchange empties comingRewards_ before Push is entered, so from then on the popup can be
  // closed and a new push starts its own reveal.
  Menus().Push(UIManager::RewardsPopup, *std::exchange(comingRewards_, std::nullopt));
}

}  // namespace Game
