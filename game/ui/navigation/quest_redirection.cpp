/*
 * Tells whether a quest leads somewhere, and takes the player there. A redirection that can be
 * followed from the present place goes to the RedirectionManager at once; another is left pending
 * while the game is asked to switch to the homebase. Going may also track the quest or complete
 * it.
 */
#include "game/ui/navigation/quest_redirection.h"

#include <algorithm>
#include <array>

#include "game/profile/clock/server_clock.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_live_event_instance.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/navigation/redirection_manager.h"
#include "game/ui/popups/global_event_manager.h"

namespace Game {

bool CanGoToObjectiveOf(const QuestInstance& quest) {
  const std::shared_ptr<ObjectiveInstance> objective = quest.Objective();
  const bool leadsSomewhere =
      objective ? objective->HasRedirection() : dynamic_cast<const QuestLiveEventInstance*>(&quest) != nullptr;
  return quest.IsInProgress() && leadsSomewhere && !Profile().Outing.HasEncounter();
}

static bool LeadsOnFromHere(const std::string& redirection) {
  constexpr std::array anywhere{"Map", "CreateEncounter_", "CraftingMenu", "BackpackMenu", "DialogMenu"};
  // Away from the homebase only these beginnings will do: "BuildingMenu_Sawpit" matches none, so
  // the player is sent home first.
  return Profile().Map.IsInHomebase ||
         std::ranges::any_of(anywhere, [&](const char* start) { return redirection.starts_with(start); });
}

// The other screens of the base open only there.
static void GoHomeFor(std::string redirection) {
  Menus().PopAllAbove(Menus().BottomKey());
  // Set before the event is raised, so that its listeners already find it.
  RedirectionManager::Pending().MetaHudIdleRedirectionString = std::move(redirection);
  GlobalEventManager::Events().SwitchToHomebase.Raise();
}

void GoToObjectiveOf(const Quest& quest) {
  const UIManager* hub = FindHub();
  if (hub && hub->InventoryItemManager) hub->InventoryItemManager->CloseContextMenu();
  if (!quest || !quest->Data()) return;

  const std::string id = quest->Data()->ID();
  const bool isDoneByGoing = quest->Data()->MissionBrief();
  // A quest that is completed by going there needs no tracking.
  if (!quest->IsTracked() && !isDoneByGoing) {
    Profile().Quests.TrackQuest(quest, /*byChoice=*/true);  // so the marker leads on from there
  }
  const std::shared_ptr<ObjectiveInstance> objective = quest->Objective();
  if (!objective) {
    if (dynamic_cast<QuestLiveEventInstance*>(quest.get())) RedirectionManager::Goto("MapExploreMenu_" + id);
    return;
  }
  if (objective->Redirection.find("BaseDefenseAction") != std::string::npos) {
    RedirectionManager::Pending().MetaHudIdleRedirectionString = "JournalMenu_" + id;  // for when the player is back
  }
  if (LeadsOnFromHere(objective->Redirection)) {
    RedirectionManager::Goto(objective->Redirection);
  } else {
    GoHomeFor(objective->Redirection);
  }
  // Reached only with an objective; the return above leaves a quest without one uncompleted.
  if (isDoneByGoing) quest->CompleteQuest(ServerClock::GetServerTime(), /*autoComplete=*/true);
}

}  // namespace Game
