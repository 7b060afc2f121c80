// The two shipped quests that need the whole game: the raid stands on the map, and the event comes from the server.
#include "game/base_hud/base_hud_fixture.h"
#include "game/core/events/encounter_event_dispatcher.h"
#include "game/core/events/home_world_event_dispatcher.h"
#include "game/core/events/menu_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"

namespace Game {
namespace {

class RaidAndEvent : public AtHome {
 protected:
  // Null stands for two cases: no encounter has this ID, or one has it but no UIPlacement. A
  // result that isn't null is therefore both listed and placed on the map.
  static Encounter RaidOnTheMap() {
    const auto raid = std::ranges::find(Profile().Places.Encounters, "NightRaid", &EncounterInstance::EncounterID);
    return raid != Profile().Places.Encounters.end() && (*raid)->UIPlacement ? *raid : nullptr;
  }
  // Goes the way of a player who takes the reward: the task hands out the loots, then the popup is
  // reported closed, and Settle lets the quest react. A failed ASSERT leaves just this helper, so
  // the calling test goes on.
  static void Claim(const Quest& quest) {
    ASSERT_TRUE(quest->IsReadyToClaim());
    EXPECT_FALSE(Await(Profile().Quests.CompleteQuestTask(Profile().CancellationToken(), quest)).Loots.empty());
    Event::MenuEventDispatcher::RaiseQuestRewardPopupClosed(quest);
    Settle();
  }
};

TEST_F(RaidAndEvent, ARaidComesBackAfterItsCooldownWhetherWonOrLost) {
  Profile().Homebase.HQ = Own("Headquarters_2", {3, 3});
  Await(Profile().Routes.BackToWorldMap());
  const auto quest = Quests().GetQuest("Daily_NightRaid");
  // The loss comes first, so the second round also proves that a lost raid returns.
  for (const bool isWon : {false, true}) {
    Await(Quests().CheckForQuestCooldown());
    Settle();
    const auto raid = RaidOnTheMap();
    ASSERT_TRUE(quest->IsInProgress() && raid && raid->State == EncounterState::ready) << isWon;
    Profile().Outing.ApplyInitiateEncounter(raid, {});
    Event::EncounterEventDispatcher::RaiseEncounterStarted("NightRaid", raid);
    Settle();
    Event::EncounterEventDispatcher::RaiseEncounterStatusUpdate(raid, isWon);
    Profile().Outing.ApplyCompleteEncounter(isWon);
    Event::HomeWorldEventDispatcher::RaiseEnterWorldMap();
    Settle();
    // A loss has nothing to claim: the quest must become unavailable by itself, while a win gets
    // there through the claim.
    if (isWon) Claim(quest);
    ASSERT_TRUE(quest->IsUnavailable() && RaidOnTheMap()) << isWon;
    EXPECT_TRUE(RaidOnTheMap()->IsOnCooldown()) << isWon;
    // This is 1201 minutes, one more than twenty hours. The check at the start of the next round
    // must then find the quest in progress and the raid ready again.
    PassMinutes(20 * 60 + 1);
  }
}

TEST_F(RaidAndEvent, TheThawIsCompletedAlsoWhenAPauseComesBeforeItsClaim) {
  Quests().StartQuestFSM();
  Settle();
  const auto quests = Quests().GetQuests(std::array{EQuestCategory::Event});
  ASSERT_EQ(quests.size(), 1u);
  const auto hunt = quests.front()->Objective();
  ASSERT_TRUE(hunt && hunt->AmountRequired == 20);
  EXPECT_EQ(hunt->ObjectiveKeyWordID.back(), "Undead_Name");
  hunt->UpdateObjective(20, /*success=*/true, /*autoComplete=*/true);
  Settle();
  // The pause falls between the fulfilled objective and the claim. The quest was fetched before
  // it, so the restarted graphs must leave that same object ready to claim.
  Quests().StopAllFSM(/*destroy=*/true);
  Quests().StartQuestFSM();
  Settle();
  Claim(quests.front());
  EXPECT_TRUE(quests.front()->IsCompleted());
}

}  // namespace
}  // namespace Game
