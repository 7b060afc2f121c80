/*
 * Fills small parts of the season's screens: faction tabs, the panel with the current and the next
 * tier, the marks on a reward, and the entries of a faction list. The methods turn the values they
 * are given into texts, pictures and visible parts, and request no season data themselves.
 */
#include "game/screens/seasons/season_widgets.h"

#include "engine/base/log.h"
#include "game/core/localization/localization_manager.h"
#include "game/screens/seasons/season_tier_items.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

void SeasonTabItem::SetImage(std::string address) const {
  ImageUtil::Show(TabImage, std::move(address));
}

void SeasonTabItem::SetLabel(std::string label) const {
  WritePart(TabText, std::move(label));
}

void SeasonTabItem::ShowWidget() const {
  ShowPart(Widget, true);
}

void SeasonTabItem::HideWidget() const {
  ShowPart(Widget, false);
}

void SeasonTabItem::UpdateLayout() {
  TabItem::UpdateLayout();
  // The alpha is set here for both states, so the one in the tab's own colours does not matter.
  const Engine::Color color =
      IsActive() ? Engine::WithAlpha(ActiveTabColor, 1) : Engine::WithAlpha(InnactiveTabColor, 0.5f);
  TintPart(TabImageBorder, color);
  TintPart(TabText, color);
}

// Below 0 before the first claim.
static int LastClaimedTier(const UI::SeasonPlayerData& player) {
  if (player.ClaimedMilestones.empty()) return -1;
  // Reads the first faction's entry alone, and takes the last tier in its list.
  const auto& [faction, claimed] = *player.ClaimedMilestones.begin();
  return claimed && !claimed->empty() ? claimed->back() : -1;
}

void SeasonCurrentTierContainer::Setup(const UI::SeasonMilestoneData& tier, const UI::SeasonPlayerData& player) {
  const int current = LastClaimedTier(player), points = tier.curPoint, needed = tier.pointRequieredForNext;
  // 30 of 120 points fill a quarter of the bar. A tier that needs no points counts as full, which
  // avoids dividing by zero.
  const float progress = needed > 0 ? static_cast<float>(points) / static_cast<float>(needed) : 1;
  Engine::Log::Information("SEASON_SETUP curMilestone {0} nxtMilestone {1} curPoints {2} nxtPoints {3} curProgress {4}",
                           current, current + 1, points, needed, progress);
  titleTxt->SetText(LocalizationManager::Localize("UI_Title_CurrentTierInfo"));
  // Before the first claim the current index is -1, which shows as tier 0, with tier 1 as the
  // next.
  CurrentTier->Setup(current, /*isReach=*/true, /*isClaimed=*/true);
  NextTier->Setup(current + 1, /*isReach=*/false, /*isClaimed=*/false);
  ProgressTxt->SetText(Engine::Format("{0}/{1}", points, needed));
  progressBar->SetAmount(progress);
  SkipButton->ButtonLabel->SetText(LocalizationManager::Localize("UI_Btn_SkipTier"));
}

// A reached reward that is still open lights one of two effects, by whether it is free. A claimed
// one shows its mark instead, and one not reached shows none of the three.
void SeasonTierRegularItem::Setup(bool isFree, bool isReached, bool isClaimed, bool isBattlePassBought) {
  selectedBorder->SetActive(false);
  FreeReadyVfx->SetActive(isReached && !isClaimed && isFree);
  PaidReadyVfx->SetActive(isReached && !isClaimed && !isFree);
  ClaimedContainer->SetActive(isReached && isClaimed);
  BattlePassTag->SetActive(!isBattlePassBought);
}

void FactionListItem::SetIsSelected(bool selected) {
  selectedBorder->SetActive(selected);
  ShowPart(SelectedBg, selected);
}

void FactionListItem::SetIsLocked(bool locked) {
  lockedState->SetActive(locked);
  normalState->SetActive(!locked);
  // An entry without a button on its own object just changes its look.
  if (auto* button = Object().Get<Engine::Button>()) button->SetInteractable(!locked);
}

void FactionListItem::SetIconPath(std::string address) {
  iconPath_ = std::move(address);
  Icon->SetEnabled(true);
  ImageUtil::Show(Icon, iconPath_);
}

void FactionListItem::SetSelectedBgPath(std::string address) {
  selectedBgPath_ = std::move(address);
  ImageUtil::Show(SelectedBg, selectedBgPath_);
}

}  // namespace Game
