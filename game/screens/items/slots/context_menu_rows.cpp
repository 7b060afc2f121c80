/*
 * Implements the button and the rows that the context menu is built from. The button adds a dimmed
 * label and an optional callback to the common button behaviour. A stat row shows a value and,
 * through ShowDiff, how it stands against another, while a mod row joins a title and a percentage
 * into one text.
 */
#include "game/screens/items/slots/context_menu_rows.h"

#include <cmath>

#include "engine/base/colors.h"
#include "engine/base/text.h"
#include "game/core/localization/localization_manager.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

void ContextMenuBtn::SetIsEnable(bool enable) {
  ButtonBehaviour::SetIsEnable(enable);
  labelTxt->Color.a = enable ? 1 : 0.5f;
}

void ContextMenuBtn::button_onClick() {
  ButtonBehaviour::button_onClick();
  // The base has handled the click by now; a button without a handler does nothing more.
  if (OnClick) OnClick(*this);
}

void ContextMenuStatsItem::SetStatValue(float value) {
  statValue_ = value;
  StatsValueTxt->SetText(LocalizationManager::LocalizeShortNumber(value));
}

void ContextMenuStatsItem::ShowDiff(float selectedValue, float comparedValue, bool isLessBetter) {
  using enum statDiffType;
  // The arrows and colours mean better or worse, not larger or smaller. A reload time of 1.5
  // against 2 with isLessBetter gets the up arrow and green, though its difference is -0.5.
  const bool isBetter = isLessBetter ? selectedValue < comparedValue : selectedValue > comparedValue;
  statDiff_ = selectedValue == comparedValue ? Same : isBetter ? Better : Worst;
  UpArrow->SetActive(statDiff_ == Better);
  DownArrow->SetActive(statDiff_ == Worst);
  StatsValueTxt->Color = Engine::Rgb(statDiff_ == Better ? 0x50FE4C : statDiff_ == Worst ? 0xD73333 : 0xFFFFFF);

  // Rounded to tenths, so 2.04 against 2 still gets its arrow but no number.
  const float difference = std::round((selectedValue - comparedValue) * 10) / 10;
  ShowPart(DifferenceTxt, difference != 0);
  WritePart(DifferenceTxt, (difference > 0 ? "+" : "") + LocalizationManager::LocalizeShortNumber(difference));
}

void ContextMenuModsItem::SetModIconPath(std::string address) {
  ImageUtil::Show(ModIcon, std::move(address), /*doNativeSize=*/true);
}

void ContextMenuModsItem::SetModTitle(std::string title) {
  modTitle_ = std::move(title);
  // Writes the joined text again, so title and value can be set in either order.
  SetModValue(modValue_);
}

void ContextMenuModsItem::SetModValue(float percent) {
  modValue_ = percent;
  ModTxt->SetText(Engine::Format("{0} +{1}%", modTitle_, LocalizationManager::LocalizeShortNumber(modValue_)));
}

}  // namespace Game
