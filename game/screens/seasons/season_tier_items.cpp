/*
 * Draws a tier of the ladder: its card, its number, its progress bar and its button.
 * SeasonProgressMenu hands a row its tier, the reached index and whether the pass counts for it;
 * the row derives the tier's state and passes it to the card and the number. Presses on the button
 * go back to the menu, which does the claiming. A row has to be set up before its button can be
 * used.
 */
#include "game/screens/seasons/season_tier_items.h"

#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_resources.h"
#include "game/screens/seasons/season_progress_menu.h"
#include "game/ui/buttons/currency_button.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/look/remote_picture.h"
#include "game/ui/popups/generic_popup_data.h"

namespace Game {

void SeasonTierListItem::Setup(const UI::SeasonMilestoneData& data, bool isReached, bool isBattlePassBought) {
  if (data.isBundle) {
    const std::string picture = data.GetExpectedImageName();
    BundleImgThumbnail->Show(picture.empty() ? DefaultShopImage : picture, {.IsLocalized = false});
  } else if (const auto item = std::dynamic_pointer_cast<UsableItemInstance>(data.GuaranteeItems().front())) {
    InventoryItem->IsPotentialLoot = true;
    InventoryItem->SetupUsableData(item);
  }
  const bool lacksPass = data.needBattlePass && !isBattlePassBought;
  SetIsSelected(false);
  ClaimedContainer->SetActive(isReached && data.isClaimed);
  BattlePassTag->SetActive(lacksPass);
  // The cost gives way to the pass tag when the pass is lacking, and goes once the tier is
  // reached.
  costContainer->SetActive(!isReached && !lacksPass);
  CostTxt->SetText(Engine::ToText(data.pointRequieredForNext));
}

std::shared_ptr<Engine::Sprite> SeasonTierListItem::ImageContent() const {
  return BundleImgThumbnail ? BundleImgThumbnail->Image().OverrideSprite : nullptr;
}

// Exactly one of claimed, locked and ready is shown, and claimed wins over the rest. Index 0 is
// shown as tier 1.
void SeasonTierCountItem::Setup(int index, bool isReach, bool isClaimed) {
  const bool isReady = isReach && !isClaimed;
  TierLevelTxt->SetText(Engine::ToText(index + 1));
  TierLevelTxt->Color = isReady ? TierTxtReadyColor : TierTxtColor;
  TierClaimed->SetActive(isClaimed);
  TierLocked->SetActive(!isClaimed && !isReach);
  TierReady->SetActive(isReady);
}

void SeasonProgressListItem::OnCreated() {
  BaseSlot::OnCreated();
  BuyTierButton->ButtonComponent()->Clicked.Subscribe<&SeasonProgressListItem::BuyTier_OnClick>(*this);
}

void SeasonProgressListItem::Setup(SeasonProgressMenu& parent, int itemIndex, int milestoneReachIndex,
                                   Seasons::Tier data, bool hasPass) {
  seasonProgressMenu_ = parent;
  tier_ = std::move(data);
  itemIndex_ = itemIndex;
  hasPass_ = hasPass;
  isSelected = false;
  // This has to be set first, since Card picks between the two cards by it. The menu reads it from
  // the same record.
  tier_->isBundle = Seasons::IsBundle(*tier_);
  // A claim counts by itself because the reached index falls back to 0 once all is claimed: index
  // 4 is above 0, yet that tier must not look locked.
  const bool isReached = itemIndex <= milestoneReachIndex || tier_->isClaimed;
  isReadyToClaim_ = isReached && !tier_->isClaimed;

  ShowPart(progressBar, itemIndex > 0);
  if (progressBar) progressBar->SetAmount(isReached ? 1 : 0);
  ShowPart(RegularItem, !tier_->isBundle);
  ShowPart(BundleItem, tier_->isBundle);
  SetItemIsDisplayed(!tier_->isBundle);
  Card().Setup(*tier_, isReached, hasPass);
  TierCountItem->Setup(itemIndex, isReached, tier_->isClaimed);

  const int cost = tier_->pointRequieredForNext;
  BuyTierButton->SetButtonLabel(LocalizationManager::Localize("UI_Store_Buy"));
  BuyTierButton->SetCost(cost);
  BuyTierButton->SetIsEnable(Profile().Resources.GetCurrencyAmountBySubCategory(CategoryRoles().FactionCurrency()) >=
                             cost);
  // The button also shows on a reached tier whose pass is lacking, and a press then leads to the
  // popup about the pass.
  ShowPart(BuyTierButton, isReadyToClaim_);
}

void SeasonProgressListItem::SetIsSelected(bool selected) {
  isSelected = selected;
  // Card reads the tier, so a row that was not set up yet just keeps the flag.
  if (tier_) Card().SetIsSelected(selected);
}

void SeasonProgressListItem::BuyTier_OnClick() {
  !NeedBattlePass() || hasPass_ ? seasonProgressMenu_->claimMilestoneRewards(*this)
                                : seasonProgressMenu_->TellThatPassIsMissing();
}

void SeasonProgressListItem::OnPointerClick(const Engine::PointerEvent& event) {
  // A bundle has no single item to open a context menu for, so its presses are not passed on.
  if (ItemIsDisplayed() && Input()) Input()->OnPointerClick(*this, event);
}

void SeasonProgressListItem::OnPointerDown(const Engine::PointerEvent& event) {
  if (ItemIsDisplayed() && Input()) Input()->OnPointerDown(*this, event);
}

}  // namespace Game
