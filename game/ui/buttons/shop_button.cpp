/*
 * Fills the shop's button from an offer. The flags for free, hard currency and gray scale go
 * through Change, which stores one and redraws the parts that depend on them. The costs and the
 * old price write to their own labels.
 */
#include "game/ui/buttons/shop_button.h"

#include "engine/base/find.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/records/shops/store_data.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

void ShopButton::ShowPrice(const StoreData& offer) {
  const auto [currency, amount] = offer.GetMainCurrencyPrice();
  SetIsFree(amount == 0);
  // An offer paid for by watching an ad never shows as hard currency, even if its price is in HC.
  SetShowHardCurrency(!offer.IsAd() && currency == "HC");
  // Reads the flag set just above; for other currencies CostLabel keeps its text.
  if (isHC_) SetCost(static_cast<float>(amount));
}

void ShopButton::ShowOldPriceOf(const StoreData& offer) {
  const std::string currency = offer.GetMainCurrencyPrice().first;
  SetShowOldPrice(offer.GetPromotionPrice(currency) > 0);
  if (!showOldPrice_) return;
  const PriceData* old = Engine::FirstOrNone(offer.CustomData()->OldPrices, currency, &PriceData::Currency);
  if (old) SetOldCost(old->Count);
}

void ShopButton::SetCost(float cost) {
  cost_ = cost;
  WritePart(CostLabel, Engine::ToText(cost));
}

void ShopButton::SetOldCost(float cost) {
  oldCost_ = cost;
  WritePart(OldCostLabel, Engine::ToText(cost));
}

void ShopButton::SetShowOldPrice(bool shown) {
  showOldPrice_ = shown;
  ShowPart(OldCostLabel, shown);
}

void ShopButton::Change(bool& state, bool value) {
  // state refers to one of the flags read below, so it has to be set before they are.
  state = value;
  TintPart(FreeBg, isGrayScale_ ? grey : Engine::Color{});
  TintPart(MainBg, isGrayScale_ ? grey : Engine::Color{});
  ShowPart(FreeBg, isFree_);
  ShowPart(MainBg, !isFree_);
  // The text is written only when free, as the label is hidden otherwise.
  if (isFree_) WritePart(ButtonLabelTxt, LocalizationManager::Localize("UI_Store_Free"));
  ShowPart(ButtonLabelTxt, isFree_);
  ShowPart(MainCostContainer, !isFree_);
  ShowPart(HardCurrencyContainer, isHC_);
}

}  // namespace Game
