/*
 * Shows which faction has won a season and what it brings, and lets the player claim it. OnPush
 * requests the season's data, their arrival requests the standings, and the faction board's
 * entries name the winner; fetch_ waits across both requests. Claiming has its own wait in claim_,
 * and once its rewards are shown, hasShownRewards_ keeps later season data from changing the
 * screen.
 */
#include "game/screens/seasons/season_end_menu.h"

#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/world_map_tables.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/seasons/net_leaderboards.h"
#include "game/network/seasons/net_seasons.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/remote_picture.h"

namespace Game {

void SeasonEndMenu::OnCreated() {
  ClaimBtn->ButtonClickSnd = "RewardClaim";
  ClaimBtn->ButtonComponent()->Clicked.Subscribe<&SeasonEndMenu::claimBtn_OnClick>(*this);
}

void SeasonEndMenu::RegisterBaseListeners() {
  NetManager* net = FindNet();
  if (!net) return;
  // These last while the menu is on the stack, not just on top, so answers still arrive when
  // another menu covers it.
  net->Seasons.OnSeasonDataFetched.Subscribe<&SeasonEndMenu::NetManager_OnSeasonFetched>(*this, WhileStacked);
  net->Leaderboards.OnLeaderboardFetched.Subscribe<&SeasonEndMenu::NetManager_OnLeaderboardFetched>(*this,
                                                                                                    WhileStacked);
  net->Leaderboards.OnLeaderboardFetchFailed.Subscribe<&SeasonEndMenu::OnFetchFailed>(*this, WhileStacked);
  net->Seasons.OnClaimSeasonFactionRewards.Subscribe<&SeasonEndMenu::OnClaimSeasonFactionRewards>(*this, WhileStacked);
}

void SeasonEndMenu::UnregisterBaseListeners() {
  Menu::UnregisterBaseListeners();
  // Both waits end with the listeners, since no answer could end them afterwards.
  fetch_.End();
  claim_.End();
}

void SeasonEndMenu::OnPush(const MenuArgument&) {
  Menu::OnPush({});
  NetManager* net = FindNet();
  if (!net) return;
  // The wait begins before the request, so that even an immediate answer finds it running.
  fetch_.Begin(&ShowNetworkError);
  net->Seasons.FetchSeasonData(/*force=*/false);
}

// Once the rewards are claimed, the backend's standings are those of the next season.
void SeasonEndMenu::NetManager_OnSeasonFetched(std::shared_ptr<UI::SeasonData> data,
                                               std::shared_ptr<UI::SeasonPlayerData>) {
  if (hasShownRewards_) return;
  if (!data) return OnFetchFailed();
  // Kept before the standings are requested, because their handler ignores entries as long as
  // there is no season.
  seasonData_ = std::move(data);
  titleTxt->SetText(LocalizationManager::Localize(seasonData_->SeasonTitle));
  SeasonBgImg->Show(seasonData_->SeasonMainImgPath, {.IsLocalized = false});
  Seasons::FetchStandings();
}

void SeasonEndMenu::NetManager_OnLeaderboardFetched(const std::string& boardName,
                                                    const std::vector<Backend::LeaderboardEntry>& entries) {
  // The event serves other boards too; only the faction board decides the winner.
  if (boardName != Seasons::factionBoard || !seasonData_) return;
  fetch_.End();
  ShowWinner(Seasons::WinnerOf(entries));
}

void SeasonEndMenu::OnFetchFailed() {
  // A failure that comes when nothing is awaited is ignored, so one wait shows at most one error
  // from here.
  if (!fetch_.IsWaiting()) return;
  fetch_.End();
  ShowNetworkError();
}

void SeasonEndMenu::ShowWinner(const std::string& factionId) const {
  // Needs seasonData_ to be set. The rewards are shown before the faction is looked up: without a
  // winner the slots get the empty default and the container is hidden, whereas an ID that has
  // rewards but no record still shows them.
  RewardSlots.ShowStacks(seasonData_->SeasonFactionRewards.ValueOr(factionId, {}), /*slotsForNone=*/0);
  const FactionData* faction = factionId.empty() ? nullptr : MetaData().WorldMap.GetFaction(factionId);
  WinnerContainer->SetActive(faction != nullptr);
  if (!faction) return;
  WinningFactionTxt->SetText(faction->Name());
  WinningFactionTxt->Color = Seasons::ColorOf(*faction);
  ImageUtil::Show(WinningFactionImg, faction->Image().stringValue);
}

void SeasonEndMenu::claimBtn_OnClick() {
  if (!FindNet() || !claim_.CanBegin()) return;
  // The callback runs when there is loot to show. Closing that popup goes back to the bottom of
  // the stack, which takes this menu along.
  claim_.Begin([this](RewardsLootParam loot) {
    hasShownRewards_ = true;
    loot.CallBack = [] { Menus().PopAllAbove(Menus().BottomKey()); };
    Menus().Push(UIManager::RewardsPopup, loot);
  });
  Net().Seasons.ClaimSeasonFactionRewards();
}

void SeasonEndMenu::OnClaimSeasonFactionRewards(bool success) {
  claim_.End();
  if (!success) return ShowPurchaseFailed();
  // Fetched for the other listeners; this menu's own handler skips the data if rewards were shown.
  Net().Seasons.FetchSeasonData(/*force=*/false);
  if (!hasShownRewards_) Menus().PopWithAllAbove(*this);  // there were none left to fetch
}

}  // namespace Game
