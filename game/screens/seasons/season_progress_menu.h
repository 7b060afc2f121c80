/*
 * Declares the menu for a season's reward ladder, with the state it keeps between a push, a tab
 * choice and a claim. The season records feed the tabs; the faction chosen there selects the
 * tiers, and these give the reached index. Standings come separately, and feed both the faction's
 * share and the total sent with a claim. Rows call the public methods to claim a tier or to tell
 * that the pass is missing.
 */
#pragma once

#include <memory>
#include <vector>

#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/controls/scroll_view.h"
#include "game/screens/contests/reward_claim.h"
#include "game/screens/seasons/season_rules.h"
#include "game/ui/lists/list_base.h"
#include "game/ui/menus/menu.h"
#include "game/ui/tabs/tabs_base.h"

namespace Game {

class RemainingTimeUI;
class SeasonProgressListItem;

// The running season's ladder of rewards, for one faction at a time. When the time is up, the end menu takes its place.
class SeasonProgressMenu final : public Menu {
 public:
  Engine::Ref<Engine::CanvasGroup> MainCanvas;  // unseen until the season has come
  Engine::Ref<Game::MenuTabs> MenuTabs;
  Engine::Ref<Engine::TextLabel> titleTxt, SelectedFactionTitleTxt, WorldControlValueTxt;
  Engine::Ref<Engine::Image> SelectedFactionWitchImg;
  Engine::Ref<Engine::GameObject> WorldControlContainer;
  Engine::Ref<RemainingTimeUI> RemainingTime;
  Engine::Ref<ListBase> TierProgressList;  // all tiers but the last
  Engine::Ref<Engine::ScrollView> TierScrollView;
  // The last tier, drawn by the same type as the list's rows and hidden while the faction has no
  // tiers.
  Engine::Ref<SeasonProgressListItem> TopReward;
  Engine::Ref<ActionButton> BattlePassBtn;

  void OnPush(const MenuArgument& param) override;
  void OnTabClicked(const std::string& category) override;
  void onItemClick(SeasonProgressListItem& row);
  void claimMilestoneRewards(SeasonProgressListItem& row);
  void TellThatPassIsMissing() const;
  static void BattlePassBtn_OnClick();
  static void OnBuyBattlePassToClaim();  // from the popup that asks for it

 private:
  void OnCreated() override;
  void RegisterBaseListeners() override;
  void UnregisterBaseListeners() override;
  void OnPointerClick(const Engine::PointerEvent& event) override;

  void NetManager_OnSeasonFetched(std::shared_ptr<UI::SeasonData> data,
                                  std::shared_ptr<UI::SeasonPlayerData> playerData);
  void GiveUp();
  void GiveWayTo(const char* menu);
  void SetUpTabs();
  void Setup();
  void ShowTiers();
  void SetUpRow(SeasonProgressListItem& row, int index);
  void ShowTimeLeft();
  void OnTimerExpired();
  void OnLeaderboardFetched(const std::string& boardName,
                            const std::vector<Engine::Backend::LeaderboardEntry>& entries);
  void showFactionWorldControl() const;

  void tierProgressList_ItemData(const ListEventData& cell);
  void tierProgressList_ItemTap(const ListEventData& cell);
  void Deselect();
  void ShowClaimed(RewardsLootParam loot, const Seasons::Tier& tier, std::shared_ptr<Engine::Sprite> picture);
  void OnClaimSeasonReward(bool success);

  ServerWait fetch_;
  RewardClaim claim_;
  std::shared_ptr<UI::SeasonData> seasonData_;
  std::shared_ptr<UI::SeasonPlayerData> seasonPlayerData_;
  std::vector<FactionData*> seasonFaction_;
  // Null from a push until a tab is chosen; setting up a row and claiming rely on it being set.
  FactionData* currentFaction_ = nullptr;
  std::vector<Seasons::Tier> tiers_;  // of that faction
  // Counts from 0; the tiers up to and including it are reached.
  int curMilestoneReachIndex_ = 0;
  std::vector<Engine::Backend::LeaderboardEntry> factionLeaderboardData_;
  // Cleared when the tiers are redrawn, because setting up a row drops its highlight.
  Engine::Ref<SeasonProgressListItem> selectedItem_;
};

}  // namespace Game
