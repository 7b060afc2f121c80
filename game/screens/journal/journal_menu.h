#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/ui/controls/scroll_view.h"
#include "game/core/events/home_world_event_dispatcher.h"
#include "game/core/events/quest_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/data/records/quests/leaderboard_data.h"
#include "game/ui/lists/list_base.h"
#include "game/ui/menus/menu.h"
#include "game/ui/tabs/tabs_base.h"

namespace Game {

class ActionButton;
class CommunityEventContainer;
class GachaGroup;
class QuestListItem;

// The quest book as cards, in four tabs. Community events take the tabs after those.
class JournalMenu final : public Menu, public Event::IQuestEventHandler, public Event::IHomeWorldEventHandler {
 public:
  Engine::Ref<ListBase> QuestList;
  Engine::Ref<Engine::ScrollView> QuestScrollView;
  Engine::Ref<Engine::TextLabel> listTitleTxt;
  Engine::Ref<Game::MenuTabs> MenuTabs;
  Engine::Ref<Engine::GameObject> QuestContainer, EmptyContent;
  Engine::Ref<Game::CommunityEventContainer> CommunityEventContainer;
  Engine::Ref<ActionButton> ClaimAllButton;  // while several rewards wait; may be none

  void OnPush(const MenuArgument& param) override;  // a JournalMenuPushParam, or nothing
  void ApplyRedirectionParam(const MenuArgument& param) override;
  void OnTabClicked(const std::string& category) override;

  // journal_menu_lists.cpp
  std::vector<Quest> QuestsOf(TabsType tab) const;        // as their states are now
  static bool IsQuestActive(const QuestInstance& quest);  // it belongs to a live event that runs for the player

  // What the cards ask for: journal_menu_actions.cpp
  void OnCollectReward(Quest quest, std::shared_ptr<GachaGroup> gachaGroup);  // the box that the card shows, or none
  void OnCollectAll();
  void OnTrackQuest(Quest quest);
  void OnGoToObjective(Quest quest);
  void OnStartQuest(Quest quest);

 private:
  void OnCreated() override;
  void RegisterBaseListeners() override;
  void UnregisterBaseListeners() override;

  void updateQuestData();
  void TrackFirstAutomaticQuest();
  void ShowBadges() const;
  void FillList();
  void questList_ItemData(const ListEventData& cell);
  void questList_ItemTap(const ListEventData&) { CloseItemMenu(); }
  void OnScroll(Engine::Vector2 value);
  void CloseItemMenu() const;
  std::vector<QuestListItem*> Cards() const;
  void OfferMarkerTargets() const;

  void ShowEventTabs();
  std::string EventOnPage() const;  // none while a tab of quests is chosen
  void ShowCommunityEvent(size_t index);

  void QuestEventHandler_OnQuestAdvance(Quest quest) override;
  void QuestEventHandler_OnQuestCompleted(Quest) override { refreshListAndCloseDetails(); }
  void QuestEventHandler_OnQuestVisibilityChanged(Quest) override { refreshListAndCloseDetails(); }
  void QuestEventHandler_OnNewPool(bool) override { refreshListAndCloseDetails(); }
  void QuestEventHandler_OnQuestTracked(Quest) override;
  // He may have opened it on the way home, where rewards can't be claimed yet, or on the way out.
  void HomeWorldEventHandler_OnEnterHomebase() override { refreshListAndCloseDetails(); }
  void HomeWorldEventHandler_OnEnterWorldMap() override { refreshListAndCloseDetails(); }
  void refreshListAndCloseDetails();
  Engine::Task<> RefreshAtEndOfFrame();

  static constexpr TabsType questTabs[] = {TabsType::JournalStoryQuest, TabsType::JournalDailyQuest,
                                           TabsType::JournalEventQuest, TabsType::JournalRepeatable};

  static constexpr int firstCommunityTab = 4, lastCommunityTab = 5;  // behind them

  std::vector<Quest> ClaimableAtOnce() const;

  // It goes on when the journal is closed meanwhile.
  static Engine::Task<> TryCollectRewardsAsync(std::vector<Quest> quests, std::shared_ptr<GachaGroup> gachaGroup,
                                               Engine::Ref<JournalMenu> journal);

  std::vector<Quest> questData_;  // all of the book, in its order
  bool hasHQBuilding_ = false;
  TabsType listedTab_ = TabsType::JournalStoryQuest;
  int itemToSelect_ = -1;  // the card that the next choice of a tab scrolls to
  Engine::Vector2 lastScrollValue_{0, 0};
  std::vector<LeaderboardEvent> leaderboardEvents_;  // that have milestones
  bool collectingReward_ = false;
  bool isRefreshPending_ = false;
};

}  // namespace Game
