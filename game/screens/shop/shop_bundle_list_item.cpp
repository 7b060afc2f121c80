/*
 * Draws an offer's card and passes its taps on to a popup or to the shared purchase. With a shop
 * menu the whole card is filled in; without one, or from a sprite or a gacha group, it is just a
 * picture. The time left is worked out first, since countdown and greying depend on it, and the
 * ribbon comes last because it reads the button's state. When a countdown ends, the card tells its
 * listeners and has the shop refresh.
 */
#include "game/screens/shop/shop_bundle_list_item.h"

#include "game/data/records/shops/gacha_data.h"
#include "game/data/records/shops/store_data.h"
#include "game/items/gacha/gacha_group.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/store/player_shop.h"
#include "game/profile/store/store_time_limit.h"
#include "game/screens/shop/offers.h"
#include "game/screens/shop/shop_menu.h"
#include "game/screens/shop/shop_params.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/time/countdowns.h"
#include "game/ui/time/string_utilities.h"

namespace Game {

// data must not be null, as the picture is read from it at once. shopMenu may be null, and is kept
// as a bare pointer for later taps.
void ShopBundleListItem::SetData(ShopMenu* shopMenu, std::shared_ptr<StoreData> data, Game::ShopType shopType) {
  parentMenu_ = shopMenu;
  ShopItemData = std::move(data);
  ShopType = shopType;
  const std::string picture = ShopItemData->GetExpectedImageName();
  BundleImg->Show(picture.empty() ? DefaultShopImage : picture);
  if (!parentMenu_) return;

  // Timer and cooldown are both reckoned from the shop's time, not from the moment this card is
  // drawn.
  curTime_ = parentMenu_->CurTime;
  WritePart(NameTxt, ShopItemData->Name());
  ShowPart(DescriptionTxt, ShopItemData->GuaranteeItems().empty());  // no picture says what a season's pass does
  WritePart(DescriptionTxt, ShopItemData->Description());
  buyButton->ShowPrice(*ShopItemData);
  buyButton->ShowOldPriceOf(*ShopItemData);

  const int duration = DisplayedDuration();
  ShowCountdown(duration);
  ShowLimit();
  // Grey means over, used up, or still cooling down without a limit. With a cooldown of 600 s
  // left, duration is 600 and the card turns grey; an offer with no timer, cooldown or limit has 0
  // and keeps its colours while it is meant for the player.
  ShowGrey(IsOver(duration) || (ShopItemData->HasPurchaseLimit() ? !IsLimitedPurchasesAvailable(Profile().Shop)
                                                                 : duration > 0 && ShopItemData->HasCooldown()));
  ShowTags();
  // Must follow ShowPrice and ShowGrey: it asks the button whether it is free and whether it is
  // grey.
  ShowRibbon();
}

void ShopBundleListItem::SetData(std::shared_ptr<Engine::Sprite> data) {
  HideDetails();
  BundleImg->Show(std::move(data));
}

void ShopBundleListItem::SetData(const GachaGroup& data, const std::string& overrideImage) {
  HideDetails();
  // The caller's picture goes before the group's own; an empty name means there is none.
  BundleImg->Show(overrideImage.empty() ? data.GachaData().Image().stringValue : overrideImage);
}

void ShopBundleListItem::HideDetails() const {
  ShowPart(SalesTag, false);
  ShowPart(LimitContainer, false);
  ShowPart(HcPackCountContainer, false);
  ShowPart(RemainingTimeUI, false);
}

// The first that applies wins: with 3600 s on the timer and 600 s of cooldown, 3600 is shown. Zero
// stands for no countdown.
int ShopBundleListItem::DisplayedDuration() const {
  if (ShopItemData->HasTimer()) return ShopItemData->CustomData()->GetRemainingTimeInSeconds(curTime_);
  if (ShopItemData->HasCooldown()) return GetRemainingCooldown(Profile().Shop, curTime_);
  return ShopItemData->HasPurchaseTimeLimit() ? GetTimeLimitedPurchaseRemainingSeconds(Profile().Shop) : 0;
}

// A countdown may end a moment before its offer.
bool ShopBundleListItem::IsOver(int duration) const {
  // Zero seconds end an offer only if it has a timer, because DisplayedDuration also gives 0 for
  // offers without a countdown.
  return (ShopItemData->HasTimer() && duration <= 0) || !Offers::IsMeantForPlayer(*ShopItemData);
}

void ShopBundleListItem::ShowCountdown(int duration) {
  ShowPart(RemainingTimeUI, duration > 0);
  if (duration <= 0) return;
  // The callback holds a bare pointer to this card, so the countdown must not outlive it.
  RemainingTimeUI->Setup(TimerInstance(TimerType::ShopItemTimer, curTime_, duration), "", /*showLongFormat=*/false,
                         [this] { ForceRefresh(); });
}

void ShopBundleListItem::ShowLimit() const {
  LimitContainer->SetActive(ShopItemData->HasPurchaseLimit());
  if (!ShopItemData->HasPurchaseLimit()) return;
  const int most = ShopItemData->CustomData()->PurchaseMaxLimit;
  // No entry means nothing bought yet: with a limit of 3 the text reads 0/3.
  const int bought = Profile().Shop.LimitedPurchaseCount.ValueOr(ShopItemData->BundleID(), 0);
  LimitTitleTxt->SetText(Engine::Format("{0}: {1}", LocalizationManager::Localize("UI_Store_LimitTitle"), most));
  LimitContentTxt->SetText(Engine::Format("{0}/{1}", bought, most));
}

void ShopBundleListItem::ShowGrey(bool isGrey) const {
  Engine::Color& tint = BundleImg->Image().Color;
  tint = Engine::WithAlpha(isGrey ? ShopButton::grey : Engine::Color{}, tint.a);  // it may be fading in
  buyButton->SetIsGrayScale(isGrey);
}

void ShopBundleListItem::ShowTags() const {
  const StoreData& offer = *ShopItemData;
  // The order matters, as the later mark hides the earlier one: an offer with 20 percent off and 5
  // extra shows the 5 extra. With an extra quantity of 0 the price mark stays.
  SalesTag->SetPriceOff(Engine::ToInteger(offer.GetPromotionPrice(offer.GetMainCurrencyPrice().first)));
  SalesTag->SetExtraQuantity(offer.CustomData() ? offer.CustomData()->ExtraQuantity : 0);

  MostValuesTagTxt->SetText(LocalizationManager::Localize("UI_Store_mostValuedTag"));
  PopularTagTxt->SetText(LocalizationManager::Localize("UI_Store_popularTag"));
  PromotionalTagManager->Activate(offer);

  const int quantity = offer.GetShowCurrencyQuantity();
  HcPackCountContainer->SetActive(quantity > 0);
  HcPackCountTxt->SetText(LocalizationManager::LocalizeWithVar("UI_QuantitySymbolAndCost", quantity));
}

void ShopBundleListItem::ShowRibbon() const {
  const bool isFree = buyButton->IsFree();
  // A grey card gets no ribbon, even if it is free or reduced. Where both hold, free decides the
  // text.
  FreeAndOfferTag->SetActive(!buyButton->IsGrayScale() && (isFree || ShopItemData->IsPriceOff()));
  FreeAndOfferTagTxt->SetText(
      LocalizationManager::Localize(isFree ? "UI_Txt_WidgetButton_Free" : "UI_Txt_WidgetButton_Offers"));
}

void ShopBundleListItem::Select() {
  if (!parentMenu_) return;
  parentMenu_->SelectedStoreItem = this;
  parentMenu_->SelectedStoreItemData = ShopItemData;
}

void ShopBundleListItem::OnInfoClick() {
  Select();
  // The hard currency's store asks for confirmation; elsewhere the contents are shown, and that
  // popup is given the shop so that it can close when the offers are refreshed.
  if (ShopType == Game::ShopType::HCStore) {
    Menus().Push(UIManager::ConfirmHCPurchasePopup, ConfirmPurchaseData{.ShopItemData = ShopItemData});
  } else {
    Menus().Push(UIManager::ShopBundleInfoPopup, ShopBundleInfoPopupPushParam{parentMenu_, ShopItemData});
  }
}

void ShopBundleListItem::OnBuyClick() {
  // Asked afresh, since the grey tint dates from the last SetData and the offer may have run out
  // in between.
  if (!Offers::CanBeBought(*ShopItemData)) return;
  // The card in the info popup holds the same offer as the one in the shop. Comparing the offers
  // keeps the shop's card selected when the purchase starts from the popup.
  if (parentMenu_ && parentMenu_->SelectedStoreItemData != ShopItemData) Select();
  BuyCallBack();
}

void ShopBundleListItem::BuyCallBack() {
  CurrentPurchase().Begin(ShopItemData);
}

void ShopBundleListItem::ForceRefresh() {
  // Raised with or without a shop, so a popup that listens to this card hears of the end in both
  // cases.
  OnForceRefresh.Raise();
  if (parentMenu_) parentMenu_->RefreshContent();
}

int ShopBundleListItem::GetRemainingCooldown(const PlayerShop& shop, Engine::DateTime curTime) const {
  return StringUtilities::GetRemainingCooldown(shop, curTime, *ShopItemData);
}

bool ShopBundleListItem::IsLimitedPurchasesAvailable(const PlayerShop& shop) const {
  return StringUtilities::IsLimitedPurchasesAvailable(shop, *ShopItemData);
}

int ShopBundleListItem::GetTimeLimitedPurchaseRemainingSeconds(const PlayerShop& shop) const {
  const StoreTimeLimit* window = shop.TimeLimitedPurchases.Find(ShopItemData->BundleID());
  // An offer with no window on record gives 0, which ShowCountdown takes as nothing to show.
  return window ? window->RemainingSeconds() : 0;
}

}  // namespace Game
