// Which quests a tab lists, and which of them the journal opens on.
#include <algorithm>

#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/network/live/live_event_utils.h"
#include "game/network/live/net_live_content.h"
#include "game/network/net_manager.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/quests/quest_manager.h"
#include "game/screens/journal/journal_menu.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/navigation/screen_params.h"

namespace Game {

static bool IsOpenQuest(const Quest& quest) {
  return !quest->IsCompleted() && !quest->IsUnavailable();
}

// Fills questData_ and hasHQBuilding_, which QuestsOf reads, so it has to run before the tabs are
// listed or counted. Both are refreshed even when there is nothing to track.
void JournalMenu::TrackFirstAutomaticQuest() {
  const QuestManager* manager = FindQuests();
  if (!manager) return;
  questData_ = manager->Quests();
  hasHQBuilding_ = Profile().Homebase.HasBuildingAtLevel(CategoryRoles().HQ(), 1);
  // A tracked quest counts only while it is open; a completed or unavailable one doesn't keep
  // another from being tracked.
  if (std::ranges::any_of(questData_, [](const Quest& quest) { return IsOpenQuest(quest) && quest->IsTracked(); })) {
    return;
  }
  const auto first =
      std::ranges::find_if(questData_, [](const Quest& quest) { return IsOpenQuest(quest) && quest->AutoTracked(); });
  if (first == questData_.end()) return;
  Profile().Quests.TrackQuest(*first);
  // Read again, so that the copy is from after the change of tracking.
  questData_ = manager->Quests();
}

// Works on the copy in questData_, but asks each quest for its state at the time of the call. The
// result keeps the order of the book, so a position in it is also the position of the card.
std::vector<Quest> JournalMenu::QuestsOf(TabsType tab) const {
  const auto isListed = [&](const Quest& quest) {
    if (!quest->Data() || !quest->IsVisible()) return false;
    // Daily and repeatable quests need the HQ at level 1, and stay listed through their cooldown.
    // Story and event quests don't depend on it.
    const bool isOnOffer = hasHQBuilding_ && (quest->IsActive() || quest->IsInCooldown());
    switch (tab) {
      case TabsType::JournalStoryQuest:
        return IsOpenQuest(quest) && !quest->IsRepeatable() && !quest->IsEvent();
      case TabsType::JournalDailyQuest:
        return isOnOffer && (quest->IsDaily() || quest->IsWeekly() || quest->IsDailyBaseDefense());
      case TabsType::JournalRepeatable:
        return isOnOffer && quest->IsInfiniteRepeatable();
      case TabsType::JournalEventQuest:
        return IsOpenQuest(quest) && quest->IsEvent() && IsQuestActive(*quest);
      default:
        return false;
    }
  };
  std::vector<Quest> quests;
  std::ranges::copy_if(questData_, std::back_inserter(quests), isListed);
  return quests;
}

// The identifier of an event's quest ends with the date of its round, however that is written.
bool JournalMenu::IsQuestActive(const QuestInstance& quest) {
  // Without a net manager no event quest counts as active, so the event tab is empty.
  const NetManager* net = FindNet();
  if (!net || !quest.Data()) return false;
  const auto isItsTier = [&](const EventTier& tier) { return tier.IsQuestId(quest.Data()->ID()); };
  for (const auto& event : net->LiveContent.WorldMapEvents()) {
    // Both must hold: with "0512" as the event's From, a QuestID ending in "0512" fits, but one of
    // its tiers must know the ID of the quest's data too. The first event that fits decides, even
    // when it isn't active.
    if (quest.QuestID.ends_with(event->From) && std::ranges::any_of(event->EventTiers, isItsTier)) {
      return LiveEventUtils::IsEventActive(*event, Profile(), ServerClock::GetServerTime());
    }
  }
  return false;
}

void JournalMenu::ShowBadges() const {
  // The amount is written even when it is 0, and the badge is then hidden.
  const auto show = [](const TabItem& tab, int claimable) {
    tab.NotificationCount->SetAmount(claimable);
    ShowPart(tab.NotificationCount, claimable > 0);
  };
  for (const TabsType type : questTabs) {
    show(*MenuTabs->getTabByType(type),
         static_cast<int>(std::ranges::count_if(QuestsOf(type), &QuestInstance::IsReadyToClaim)));
  }
  // Events take tabs 4 and 5 in their order. With three events, the third gets no badge.
  int position = firstCommunityTab;
  for (const LeaderboardEvent& event : leaderboardEvents_) {
    if (position <= lastCommunityTab) show(*MenuTabs->GetTab(position++), Net().Leaderboards.WaitingRewards(event.ID));
  }
  // From two rewards on; a single one is claimed on its own card.
  ShowPart(ClaimAllButton, ClaimableAtOnce().size() > 1);
}

void JournalMenu::ApplyRedirectionParam(const MenuArgument& param) {
  // Sets the tab and the card together, or neither. If the third quest of the daily tab is wanted,
  // that tab becomes the default and itemToSelect_ is 2. The repeatable tab isn't searched.
  const auto chooseFirst = [this](const auto& isWanted) {
    using enum TabsType;
    for (const TabsType type : {JournalStoryQuest, JournalDailyQuest, JournalEventQuest}) {
      const std::vector<Quest> quests = QuestsOf(type);
      const auto found = std::ranges::find_if(quests, isWanted);
      if (found == quests.end()) continue;
      MenuTabs->DefaultSelectedIndex = MenuTabs->getTabIndexByType(type);
      itemToSelect_ = static_cast<int>(found - quests.begin());
      return true;
    }
    return false;
  };
  MenuTabs->DefaultSelectedIndex = itemToSelect_ = 0;
  // An identifier that isn't found leaves the first tab and card; it doesn't fall back to the
  // tracked quest. Without a wish, a tracked quest comes before one that is ready to claim.
  if (const auto* wish = param.As<JournalMenuPushParam>(); wish && !wish->questID.empty()) {
    chooseFirst([wish](const Quest& quest) { return quest->Data()->ID() == wish->questID; });
  } else if (!chooseFirst(&QuestInstance::IsTracked)) {
    chooseFirst(&QuestInstance::IsReadyToClaim);
  }
  // Before the first selection the default index is enough. Later it would have no effect by
  // itself, so the tab is chosen outright.
  if (MenuTabs->FirstSelectionComplete) MenuTabs->SelectTab(MenuTabs->DefaultSelectedIndex);
}

}  // namespace Game
