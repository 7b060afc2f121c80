/*
 * Shows the quests of the selected tab, or the page of a community event, and keeps both current
 * while the journal is open. Opening it shows the events that are already known and asks for new
 * ones; the answer comes back through ShowEventTabs. A click on a tab sets listedTab_ and refills
 * the list, or shows an entry of leaderboardEvents_. Quests can move on at any moment, so the rows
 * look them up afresh, and a refresh asked for meanwhile waits until the end of the frame.
 */
#include "game/screens/journal/journal_menu.h"

#include <algorithm>
#include <ranges>

#include "engine/async/waits.h"
#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/network/net_manager.h"
#include "game/network/seasons/net_leaderboards.h"
#include "game/profile/quests/quest_instance.h"
#include "game/screens/contests/community_event_container.h"
#include "game/screens/journal/quest_list_item.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/lists/list_scrolling.h"
#include "game/ui/look/menu_header.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

// None for a tab that lists no quests.
static const char* QuestTabTitle(TabsType tab) {
  switch (tab) {
    case TabsType::JournalStoryQuest:
      return "UI_Menu_Story";
    case TabsType::JournalDailyQuest:
      return "UI_Menu_Daily";
    case TabsType::JournalEventQuest:
      return "UI_Menu_Event";
    case TabsType::JournalRepeatable:
      return "UI_Menu_Repeatable";
    default:
      return nullptr;
  }
}

void JournalMenu::OnCreated() {
  if (ClaimAllButton) ClaimAllButton->ButtonComponent()->Clicked.Subscribe<&JournalMenu::OnCollectAll>(*this);
  if (menuHeader) menuHeader->SetTitle(LocalizationManager::Localize("UI_Menu_Journal"));
}

void JournalMenu::RegisterBaseListeners() {
  QuestScrollView->Scrolled.Subscribe<&JournalMenu::OnScroll>(*this, WhileStacked);
  QuestList->OnItemData.Subscribe<&JournalMenu::questList_ItemData>(*this, WhileStacked);
  QuestList->OnItemTap.Subscribe<&JournalMenu::questList_ItemTap>(*this, WhileStacked);
  Event::QuestEventDispatcher::Register(*this);
  Event::HomeWorldEventDispatcher::Register(*this);
  if (NetManager* net = FindNet()) {
    net->Leaderboards.OnLeaderboardDataFetched.Subscribe<&JournalMenu::ShowEventTabs>(*this, WhileStacked);
    net->Leaderboards.OnWaitingRewardsChanged.Subscribe<&JournalMenu::ShowBadges>(*this, WhileStacked);
    net->Leaderboards.OnLeaderboardFetchFailed.Subscribe(*this, WhileStacked, &ShowNetworkError);
  }
}

void JournalMenu::UnregisterBaseListeners() {
  Menu::UnregisterBaseListeners();
  // Only the two dispatchers are left by hand; what was subscribed with WhileStacked has no
  // counterpart here.
  Event::QuestEventDispatcher::Unregister(*this);
  Event::HomeWorldEventDispatcher::Unregister(*this);
}

void JournalMenu::OnPush(const MenuArgument& param) {
  Menu::OnPush(param);
  updateQuestData();
  // Comes after the update, so that the event tabs are set up before the redirection is applied.
  ApplyRedirectionParam(param);
}

void JournalMenu::updateQuestData() {
  TrackFirstAutomaticQuest();
  ShowEventTabs();
  if (NetManager* net = FindNet()) net->Leaderboards.FetchLeaderboardData();
}

void JournalMenu::OnTabClicked(const std::string& category) {
  const TabsType tab = MenuTabs->SelectedTab()->Type;
  // Works only as long as the values of these tabs follow one another in the enum.
  const bool isCommunity = tab >= TabsType::JournalCommunityEventQuest0 && tab <= TabsType::JournalCommunityEventQuest2;
  QuestList->SetSelectedIndex(-1);
  QuestContainer->SetActive(!isCommunity);
  ShowPart(CommunityEventContainer, isCommunity);

  if (isCommunity) {
    // The distance from the first event tab is the index into leaderboardEvents_: the first tab
    // gives 0, the next one 1.
    ShowCommunityEvent(static_cast<size_t>(tab) - static_cast<size_t>(TabsType::JournalCommunityEventQuest0));
  } else if (const char* title = QuestTabTitle(tab)) {
    // Kept for later, because the list is refilled without a click too. An event tab leaves it as
    // it was.
    listedTab_ = tab;
    listTitleTxt->SetText(LocalizationManager::Localize(title));
    FillList();
    // A wanted row is used once. If it is 4, the list jumps to row 4 and the value falls back to
    // -1, so the next click starts at row 0.
    ScrollRectExtensions::JumpToRow(*QuestScrollView, std::max(std::exchange(itemToSelect_, -1), 0), 0.375f);
  }
  Menu::OnTabClicked(category);
}

void JournalMenu::FillList() {
  QuestList->SetTotalCount(static_cast<int>(QuestsOf(listedTab_).size()));
  EmptyContent->SetActive(QuestList->TotalCount() == 0);
  // Stands after the count, since the targets are those of the cards in the list.
  OfferMarkerTargets();
}

// Setting up a card may move a quest on, and so shorten the list while it is filled.
void JournalMenu::questList_ItemData(const ListEventData& cell) {
  const std::vector<Quest> quests = QuestsOf(listedTab_);
  // Say 5 rows were counted and one quest leaves while the first is set up: row 4 then finds only
  // 4 quests. The list can't be recounted while it is being filled, so this only asks for a
  // refresh.
  if (cell.ItemIndex >= std::ssize(quests)) return refreshListAndCloseDetails();
  const Quest& quest = quests[static_cast<size_t>(cell.ItemIndex)];
  cell.Cell->Name = quest->QuestID;
  cell.Cell->Get<QuestListItem>()->SetData(quest, this);
}

void JournalMenu::OnScroll(Engine::Vector2 value) {
  // Stores the new position and compares it with the old one, so an event without movement leaves
  // the menu open.
  if (std::exchange(lastScrollValue_, value) != value) CloseItemMenu();
}

void JournalMenu::CloseItemMenu() const {
  if (UIManager && UIManager->InventoryItemManager) UIManager->InventoryItemManager->CloseContextMenu();
}

std::vector<QuestListItem*> JournalMenu::Cards() const {
  std::vector<QuestListItem*> cards;
  for (Engine::GameObject* cell : QuestList->GetAllItem()) {
    // Cells without a quest are left out, so callers may use QuestInstance() without a test.
    if (auto* card = cell->Get<QuestListItem>(); card->QuestInstance()) cards.push_back(card);
  }
  return cards;
}

// The buttons of all cards have the same names, and the last to take one is pointed at: that of the tracked quest, else
// the first in the list.
void JournalMenu::OfferMarkerTargets() const {
  std::vector<QuestListItem*> cards = Cards();
  // The partition keeps the order within both groups. Of A, B and C with B tracked it makes B, A,
  // C; taken in reverse, C and A register first and B last, so B wins.
  std::ranges::stable_partition(cards, [](QuestListItem* card) { return card->QuestInstance()->IsTracked(); });
  for (QuestListItem* card : cards | std::views::reverse) card->RegisterMarkerTargets();
  if (TutorialManager* presenter = FindTutorial()) presenter->RetryDisplayHightlight();
}

// Those of the last answer, until the next has come: a tab that comes late moves the others from under a finger.
void JournalMenu::ShowEventTabs() {
  // Taken before the events are replaced, to tell afterwards whether the open page still shows the
  // same one.
  const std::string pageBefore = EventOnPage();
  const NetManager* net = FindNet();
  leaderboardEvents_ = net ? net->Leaderboards.LeaderboardsEvents() : std::vector<LeaderboardEvent>();
  // Dropped before the tabs are handed out, so that the position of a tab and the index of its
  // event stay in step.
  std::erase_if(leaderboardEvents_, [](const auto& event) { return !event.Prize || event.Prize->Claims.empty(); });
  int position = firstCommunityTab;
  for (const LeaderboardEvent& event : leaderboardEvents_) {
    // Events beyond the last tab get none, though they stay in the list.
    if (position <= lastCommunityTab) ShowEventOnTab(*MenuTabs->GetTab(position++), event);
  }
  if (position <= lastCommunityTab) MenuTabs->ToggleTabsSubset(/*toggle=*/false, position, lastCommunityTab);
  ShowBadges();
  const std::string page = EventOnPage();
  // If the event is gone and no other took its place, the first tab is opened. If another one
  // moved up, the same tab is selected again to show it. On a quest tab both names are empty and
  // nothing happens.
  if (page != pageBefore) MenuTabs->SelectTab(page.empty() ? 0 : MenuTabs->SelectedIndex);
}

std::string JournalMenu::EventOnPage() const {
  // A tab before the event tabs gives -1, which turns into the largest size_t and fails the
  // comparison below.
  const auto index = static_cast<size_t>(std::max(MenuTabs->SelectedIndex - firstCommunityTab, -1));
  return index < leaderboardEvents_.size() ? leaderboardEvents_[index].ID : "";
}

void JournalMenu::ShowCommunityEvent(size_t index) {
  // An event tab can be selected while there is no event for it; the page is left as it was then.
  if (index >= leaderboardEvents_.size()) return;
  listTitleTxt->SetText(LocalizationManager::Localize(leaderboardEvents_[index].Title));
  CommunityEventContainer->SetData(leaderboardEvents_[index]);
}

void JournalMenu::QuestEventHandler_OnQuestAdvance(Quest quest) {
  for (QuestListItem* card : Cards()) {
    // Compared by ID, because the quest that is passed may be another object than the one on the
    // card.
    if (card->QuestInstance()->QuestID == quest->QuestID) card->SetData(quest, this);
  }
  ShowBadges();
  OfferMarkerTargets();
}

void JournalMenu::QuestEventHandler_OnQuestTracked(Quest) {
  // All cards are refreshed, since the one that was tracked before has to lose its mark as well.
  for (QuestListItem* card : Cards()) card->RefreshTrakingStatus();
}

void JournalMenu::refreshListAndCloseDetails() {
  // The flag lets the first call of a frame start the task; further ones before it runs are
  // covered by it.
  if (!std::exchange(isRefreshPending_, true)) MoreAsync::FireAndForgetTask(RefreshAtEndOfFrame());
}

Engine::Task<> JournalMenu::RefreshAtEndOfFrame() {
  co_await Engine::EndOfFrame{};
  // Cleared before the refill, because filling the list may ask for another refresh, which would
  // be lost if the flag were still set.
  isRefreshPending_ = false;
  updateQuestData();
  FillList();
}

}  // namespace Game
