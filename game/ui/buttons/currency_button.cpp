/*
 * Shows a price or, when free, the label alone, and picks the background for the button's state.
 * Both forms of SetCost end in SetIsFree, which swaps the two layouts.
 */
#include "game/ui/buttons/currency_button.h"

#include "game/core/localization/localization_manager.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/values/resource_list.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

void CurrencyButton::SetButtonLabel(std::string label) {
  buttonLabel_ = std::move(label);
  // Both labels get the text, since SetIsFree only changes which of them is seen.
  WritePart(ButtonLabelTxt, buttonLabel_);
  WritePart(FreeButtonLabelTxt, buttonLabel_);
}

void CurrencyButton::SetCost(int cost) {
  cost_ = cost;
  SetIsFree(cost == 0);
  WritePart(CostLabel, LocalizationManager::LocalizeWithVar("UI_QuantitySymbolAndCost", cost));
}

void CurrencyButton::SetCost(const ResourceList& cost) {
  // An empty list counts as free and leaves the resource image alone. From 50 of one resource and
  // 20 of another, only the first entry's 50 is shown.
  SetCost(cost.empty() ? 0 : cost.begin()->second);
  if (!cost.empty()) SetCostResourcePath(cost.begin()->first->Image().stringValue);
}

void CurrencyButton::SetIsFree(bool isFree) {
  isFree_ = isFree;
  ShowPart(costContainer, !isFree);
  ShowPart(FreeButtonLabelTxt, isFree);
}

void CurrencyButton::SetCostResourcePath(std::string address) {
  costResourcePath_ = std::move(address);
  ImageUtil::Show(CostResourceImage, costResourcePath_);
}

void CurrencyButton::SetIsEnable(bool enable) {
  ButtonBehaviour::SetIsEnable(enable);
  ShowPart(DisableBg, !enable);
  // UseHighLightBg is read only here, so a change to it shows at the next SetIsEnable.
  ShowPart(HighlightBg, enable && UseHighLightBg);
  ShowPart(MainBg, enable && !UseHighLightBg);
}

}  // namespace Game
