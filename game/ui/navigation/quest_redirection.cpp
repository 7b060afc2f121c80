#include "game/ui/navigation/quest_redirection.h"

#include "game/profile/clock/server_clock.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_live_event_instance.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/navigation/redirection_manager.h"

namespace Game {

bool CanGoToObjectiveOf(const QuestInstance& quest) {
  const std::shared_ptr<ObjectiveInstance> objective = quest.Objective();
  const bool leadsSomewhere =
      dynamic_cast<const QuestLiveEventInstance*>(&quest) || (objective && objective->HasRedirection());
  return quest.IsInProgress() && leadsSomewhere && !Profile().Outing.HasEncounter();
}

// The screens of the base open only there.
static bool LeadsOnFromHere(const std::string& redirection) {
  return Profile().Map.IsInHomebase || redirection.starts_with("Map") || redirection.starts_with("CreateEncounter_");
}

void GoToObjectiveOf(const std::shared_ptr<QuestInstance>& quest) {
  const UIManager* hub = FindHub();
  if (hub && hub->InventoryItemManager) hub->InventoryItemManager->CloseContextMenu();
  if (!quest || !quest->Data()) return;

  const std::string id = quest->Data()->ID();
  const bool isDoneByGoing = quest->Data()->MissionBrief();
  if (!quest->IsTracked() && !isDoneByGoing) Profile().Quests.TrackQuest(quest);  // so the marker leads on from there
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
    Menus().PopAllAbove(Menus().BottomKey());  // the marker leads him home first
  }
  if (isDoneByGoing) quest->CompleteQuest(ServerClock::GetServerTime(), /*autoComplete=*/true);
}

}  // namespace Game
