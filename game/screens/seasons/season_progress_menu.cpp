/*
 * Shows a season's ladder of rewards for the chosen faction and lets the player claim its tiers. A
 * push asks for the season and the standings. When the season comes, the menu fills its tabs,
 * redraws the faction already chosen, or gives way to the start or end menu. Picking a tab sets
 * the faction, and from there Setup, ShowTiers and SetUpRow draw the ladder. A claim has a wait of
 * its own, marks the tier in its record and draws the ladder again; its success also asks for
 * fresh data.
 */
#include "game/screens/seasons/season_progress_menu.h"

#include <algorithm>

#include "engine/base/find.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/seasons/net_leaderboards.h"
#include "game/network/seasons/net_seasons.h"
#include "game/network/store/net_inventory.h"
#include "game/profile/clock/server_clock.h"
#include "game/screens/seasons/season_tier_items.h"
#include "game/screens/seasons/season_widgets.h"
#include "game/screens/shop/shop_params.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/lists/list_scrolling.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/popups/generic_popup_data.h"

namespace Game {

void SeasonProgressMenu::OnCreated() {
  BackgroundCloseIsEnable = false;
  WorldControlContainer->SetActive(false);
  BattlePassBtn->ButtonComponent()->Clicked.Subscribe(*this, &BattlePassBtn_OnClick);
  // The top reward lies outside the list, so its taps do not come through OnItemTap.
  TopReward->Object().Get<Engine::Button>()->Clicked.Subscribe(*this, [this] { onItemClick(*TopReward); });
}

void SeasonProgressMenu::RegisterBaseListeners() {
  using Self = SeasonProgressMenu;
  TierProgressList->OnItemData.Subscribe<&Self::tierProgressList_ItemData>(*this, WhileStacked);
  TierProgressList->OnItemTap.Subscribe<&Self::tierProgressList_ItemTap>(*this, WhileStacked);
  RemainingTime->TimerComplete.Subscribe<&Self::OnTimerExpired>(*this, WhileStacked);
  NetManager* net = FindNet();
  if (!net) return;
  net->Seasons.OnSeasonDataFetched.Subscribe<&Self::NetManager_OnSeasonFetched>(*this, WhileStacked);
  net->Seasons.OnClaimSeasonReward.Subscribe<&Self::OnClaimSeasonReward>(*this, WhileStacked);
  net->Leaderboards.OnLeaderboardFetched.Subscribe<&Self::OnLeaderboardFetched>(*this, WhileStacked);
  // That brings the pass that was bought meanwhile, and the balance after a claim.
  net->Inventory.OnInventoryLoaded.Subscribe(*this, WhileStacked,
                                             [net] { net->Seasons.FetchSeasonData(/*force=*/false); });
}

void SeasonProgressMenu::UnregisterBaseListeners() {
  Menu::UnregisterBaseListeners();
  // Both waits hold callbacks that capture this menu, so they end together with its subscriptions.
  fetch_.End();
  claim_.End();
}

void SeasonProgressMenu::OnPush(const MenuArgument&) {
  Menu::OnPush({});
  MainCanvas->Alpha = 0;
  // Without a faction, the next season data builds the tabs anew instead of redrawing the one
  // chosen last time.
  currentFaction_ = nullptr;
  MenuTabs->CancelDefaultTabSelection();
  MenuTabs->ToggleTabsSubset(/*toggle=*/false, 0, -1);
  NetManager* net = FindNet();
  if (!net) return GiveUp();
  // The wait has to begin before the cached season is shown below, because showing it ends the
  // wait.
  fetch_.Begin([this] { GiveUp(); });
  net->Seasons.FetchSeasonData(/*force=*/false);
  Seasons::FetchStandings();
  if (net->Seasons.CurrentSeasonData()) {
    NetManager_OnSeasonFetched(net->Seasons.CurrentSeasonData(), net->Seasons.CurrentSeasonPlayerData());
  }
}

void SeasonProgressMenu::NetManager_OnSeasonFetched(std::shared_ptr<UI::SeasonData> data,
                                                    std::shared_ptr<UI::SeasonPlayerData> playerData) {
  if (!data || !playerData) return GiveUp();
  seasonData_ = std::move(data);
  seasonPlayerData_ = std::move(playerData);
  MainCanvas->Alpha = 1;
  fetch_.End();
  // The time is checked before the state, so a season that ran out without being started does not
  // lead to the start menu. The records are stored by now, as OnTimerExpired may draw the
  // countdown from them.
  if (Seasons::SecondsLeft(*seasonData_) < 1) return OnTimerExpired();
  if (seasonData_->SeasonState() == SeasonState::SeasonBegin) return GiveWayTo(UIManager::SeasonStartMenu);
  // A faction is set once a tab has been picked, so a later fetch keeps the player's tab and
  // redraws its ladder.
  currentFaction_ ? Setup() : SetUpTabs();
}

void SeasonProgressMenu::GiveUp() {
  PopItself();
  ShowNetworkError();
}

void SeasonProgressMenu::SetUpTabs() {
  seasonFaction_ = Net().Seasons.GetSeasonFactions();
  int position = 0;
  for (const FactionData* faction : seasonFaction_) {
    auto* tab = dynamic_cast<SeasonTabItem*>(MenuTabs->GetTab(position++));
    // Factions beyond the number of tabs get none.
    if (!tab) break;
    tab->SetImage(faction->SeasonTabWitchImage().stringValue);
    tab->SetLabel(faction->Name());
    // OnTabClicked gets this id back as its category and finds the faction by it.
    tab->StringType = faction->ID();
    tab->Object().SetActive(true);
  }
  MenuTabs->SelectTab(0);
}

void SeasonProgressMenu::OnTabClicked(const std::string& category) {
  Menu::OnTabClicked(category);
  currentFaction_ = Engine::FirstOrNone(seasonFaction_, category, &FactionData::ID);
  Setup();
}

void SeasonProgressMenu::Setup() {
  ShowPart(TopReward, false);
  if (!seasonData_ || !currentFaction_) return;
  showFactionWorldControl();
  titleTxt->SetText(LocalizationManager::Localize(seasonData_->SeasonTitle));
  SelectedFactionTitleTxt->SetText(currentFaction_->Name());
  ImageUtil::Show(SelectedFactionWitchImg, currentFaction_->SeasonMainWitchImage().stringValue);
  ShowPart(BattlePassBtn, Seasons::IsPassOnSale(*seasonData_, *seasonPlayerData_));
  ShowTimeLeft();

  tiers_ = seasonData_->SeasonMilestoneData.ValueOr(currentFaction_->ID(), {});
  ShowTiers();
  // The last tier is not a row of the list. With 10 tiers the list has rows 0 to 8, so a reached
  // index of 9 is cut to 8.
  const int row = std::min(curMilestoneReachIndex_, TierProgressList->TotalCount() - 1);
  ScrollRectExtensions::JumpToRow(*TierScrollView, row, 0.5f);
}

// Splits the ladder between the list and the top reward: 10 tiers give 9 rows and a top reward at
// index 9, one tier gives the top reward alone, and none gives an empty list and a hidden top
// reward. The reached index is worked out before the rows, which read it in SetUpRow.
void SeasonProgressMenu::ShowTiers() {
  const int last = static_cast<int>(tiers_.size()) - 1;
  selectedItem_ = nullptr;
  curMilestoneReachIndex_ = Seasons::ReachedIndex(tiers_);
  TierProgressList->SetTotalCount(std::max(last, 0));
  ShowPart(TopReward, last >= 0);
  if (last >= 0) SetUpRow(*TopReward, last);
}

void SeasonProgressMenu::SetUpRow(SeasonProgressListItem& row, int index) {
  row.Setup(*this, index, curMilestoneReachIndex_, tiers_.at(static_cast<size_t>(index)),
            Seasons::HasPassFor(currentFaction_->ID(), *seasonData_, *seasonPlayerData_));
}

void SeasonProgressMenu::ShowTimeLeft() {
  RemainingTime->Setup(
      TimerInstance(TimerType::ShopItemTimer, ServerClock::GetServerTime(), Seasons::SecondsLeft(*seasonData_)),
      LocalizationManager::Localize("UI_Txt_SeasonEndsIn"), /*showLongFormat=*/false);
}

void SeasonProgressMenu::OnTimerExpired() {
  // A claim and its rewards are not cut short: the countdown ends again in the next frame.
  if (claim_.IsWaiting() || Menus().Top() != this) return ShowTimeLeft();
  GiveWayTo(UIManager::SeasonEndMenu);
}

// Popping first keeps this menu from lying under the new one, so closing that does not lead back
// here.
void SeasonProgressMenu::GiveWayTo(const char* menu) {
  PopItself();
  Menus().Push(menu);
}

void SeasonProgressMenu::OnLeaderboardFetched(const std::string& boardName,
                                              const std::vector<Backend::LeaderboardEntry>& entries) {
  if (boardName != Seasons::factionBoard) return;
  factionLeaderboardData_ = entries;
  showFactionWorldControl();
}

// Runs both when the faction changes and when standings come, since either may be first. The share
// stays hidden without a faction, or when the standings do not list it.
void SeasonProgressMenu::showFactionWorldControl() const {
  const auto share = currentFaction_ ? Seasons::ShareOf(currentFaction_->ID(), factionLeaderboardData_) : std::nullopt;
  WorldControlContainer->SetActive(share.has_value());
  if (!share) return;
  WorldControlValueTxt->SetText(*share);
  WorldControlValueTxt->Color = Seasons::ColorOf(*currentFaction_);
}

void SeasonProgressMenu::tierProgressList_ItemData(const ListEventData& cell) {
  SetUpRow(*cell.Cell->Get<SeasonProgressListItem>(), cell.ItemIndex);
}

void SeasonProgressMenu::tierProgressList_ItemTap(const ListEventData& cell) {
  onItemClick(*cell.Cell->Get<SeasonProgressListItem>());
}

void SeasonProgressMenu::onItemClick(SeasonProgressListItem& row) {
  Deselect();
  selectedItem_ = row;
  const Seasons::Tier& tier = row.MileStoneData();
  // A claimed tier takes the highlight off the row before, but gets none itself and opens nothing.
  if (tier->isClaimed) return;
  row.SetIsSelected(true);
  if (tier->isBundle) Menus().Push(UIManager::SeasonBundleInfoPopup, std::shared_ptr<StoreData>(tier));
}

void SeasonProgressMenu::OnPointerClick(const Engine::PointerEvent& event) {
  Menu::OnPointerClick(event);
  Deselect();
}

void SeasonProgressMenu::Deselect() {
  if (const auto row = std::exchange(selectedItem_, nullptr)) row->SetIsSelected(false);
}

// Tells two cases apart. A pass that was bought can still be missing here, because it belongs to
// the faction whose ladder it was used on. Without any pass the popup asks for one, and has a
// button to the shop only while the pass is on sale.
void SeasonProgressMenu::TellThatPassIsMissing() const {
  using Texts = LocalizationManager;
  if (seasonPlayerData_->BattlePassBought) {
    return Menus().Push(UIManager::GenericPopup,
                        GenericPopupData{.title = Texts::Localize("UI_Store_BattlePass"),
                                         .dialogText = Texts::Localize("UI_Txt_PassOfOtherCircle")});
  }
  GenericPopupData popup{.title = Texts::Localize("UI_Title_BuyBattlePassCallToAction"),
                         .dialogText = Texts::Localize("UI_txt_NeedBattlePassToClaim")};
  if (Seasons::IsPassOnSale(*seasonData_, *seasonPlayerData_)) {
    popup.buttonLabel = Texts::Localize("UI_Btn_BuyBattlePass");
    popup.callBackAction = &OnBuyBattlePassToClaim;
  }
  Menus().Push(UIManager::GenericPopup, std::move(popup));
}

void SeasonProgressMenu::BattlePassBtn_OnClick() {
  Seasons::OpenShopOnPass();
}

void SeasonProgressMenu::OnBuyBattlePassToClaim() {
  // Closes the popup that asked, so the shop lies directly on the ladder.
  Menus().PopAllAbove(UIManager::SeasonProgressMenu);
  Seasons::OpenShopOnPass();
}

void SeasonProgressMenu::claimMilestoneRewards(SeasonProgressListItem& row) {
  if (!claim_.CanBegin()) return;
  // The tier is held by a copy of the shared pointer, as the row may be given another tier before
  // the answer comes.
  const Seasons::Tier tier = row.MileStoneData();
  claim_.Begin([this, tier, picture = row.ImageContent()](RewardsLootParam loot) {
    ShowClaimed(std::move(loot), tier, picture);
  });
  Net().Seasons.StartClaimSeasonReward(tier->StepID, currentFaction_->ID(), seasonPlayerData_.get(),
                                       Seasons::TotalScore(factionLeaderboardData_));
}

void SeasonProgressMenu::ShowClaimed(RewardsLootParam loot, const Seasons::Tier& tier,
                                     std::shared_ptr<Engine::Sprite> picture) {
  if (tier->isBundle) {
    // Clears whatever lies over the ladder. It has to be set before the loot is copied into the
    // popup's data.
    loot.CallBack = [] { Menus().PopAllAbove(UIManager::SeasonProgressMenu); };
    Menus().Push(UIManager::ConfirmPurchasePopup,
                 ConfirmPurchaseData{.ImageContent = std::move(picture), .LootData = loot});
  } else {
    Menus().Push(UIManager::RewardsPopup, loot);
  }
  tier->isClaimed = true;  // also when the next fetch fails
  ShowTiers();
}

void SeasonProgressMenu::OnClaimSeasonReward(bool success) {
  claim_.End();
  if (!success) return ShowPurchaseFailed();
  Net().Seasons.FetchSeasonData(/*force=*/false);
  Seasons::FetchStandings();
}

}  // namespace Game
