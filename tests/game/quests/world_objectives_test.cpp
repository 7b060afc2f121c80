/*
 * Checks quest objectives that are fulfilled by what happens in the world: buildings, encounters,
 * timers, regions and joining players. A test opens one objective or begins a whole quest from
 * JSON, changes the profile, raises the matching event by hand and then reads counts and states.
 * The profile is changed before the event is raised, because the listeners may look there for what
 * has happened. An encounter runs through Enter, then Decide if there is a battle, then
 * LeaveForTheMap; they share the outing's current encounter, so the order can't be swapped.
 */
#include "fight_fixture.h"
#include "game/core/events/multiplayer_coop_event_dispatcher.h"
#include "game/core/events/timer_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/data/enumerations/timer_type.h"
#include "game/data/tables/encounter_tables.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "quest_fixture.h"

namespace Game {
namespace {

using Event::EncounterEventDispatcher;

class WorldObjectives : public ObjectiveFixture {
 protected:
  // The encounter becomes the outing's current one before its start is announced, so a listener
  // finds the profile and the event in step. The ID must be in the encounter table, since the
  // lookup is dereferenced at once.
  static Encounter Enter(const std::string& id) {
    const auto encounter = Profile().Places.CreateEncounter(*Data().Encounters.GetEncounter(id));
    Profile().Outing.ApplyInitiateEncounter(encounter, {});
    EncounterEventDispatcher::RaiseEncounterStarted(id, encounter);
    RunGraphs();
    return encounter;
  }
  // Success is passed here whatever happened before. A test that wants a loss has to report it
  // through a status update first.
  static void LeaveForTheMap() {
    Profile().Outing.ApplyCompleteEncounter(/*success=*/true);
    Event::HomeWorldEventDispatcher::RaiseEnterWorldMap();
    RunGraphs();
  }
  // Belongs between Enter and LeaveForTheMap, because the event carries the encounter that is
  // current at this moment.
  static void Decide(bool isWon) {
    Profile().Outing.DecideBattle(isWon);
    EncounterEventDispatcher::RaiseEncounterStatusUpdate(Profile().Outing.CurrentEncounter(), isWon);
    RunGraphs();
  }
  // The tests see 0 here while a quest's override of 0 is in force, and -1 once that override is
  // gone.
  static float ChanceOverride() {
    return Profile().Map.GetMapRegion("Alderfold")->Data()->EncounterChancePercentOverride();
  }
};

class Hunts : public WorldObjectives, public Arena {};

TEST_F(Hunts, TheTrackedOneKnowsItsPreyUntilItIsOver) {
  const Engine::GameObject &thornback = Spawn("Enemies/Thornback", {3, 0, 0}).Object(),
                           &stillwalker = Spawn("Enemies/Stillwalker", {-3, 0, 0}).Object();
  const auto objective = Open("EnemyKilled", R"("EnemySubCategoryID": "Thornback")");
  // An open objective isn't enough for its prey to be marked: the quest must be tracked as well.
  EXPECT_FALSE(Quests().IsSought(thornback));
  Named("1")->SetIsTracked(true);
  EXPECT_TRUE(Quests().IsSought(thornback) && !Quests().IsSought(stillwalker));
  // The quest stays tracked, so it is the end of the objective that makes the prey unsought.
  objective->UpdateObjective(1, /*success=*/true, /*autoComplete=*/true);
  EXPECT_FALSE(Quests().IsSought(thornback));
}

TEST_F(WorldObjectives, AllBuildingsOfTheKindCountAlsoThoseFromBefore) {
  Place("Bench_1");
  const char* three = R"("BuildingSubCategoryID": "Bench", "TotalBuildingRequired": 3)";
  // By default the objective looks at what already stands when it opens, so the bench placed above
  // gives it 1 of 3.
  EXPECT_EQ(Open("ConstructBuilding", three)->Count, 1);
  const auto objective =
      Open("ConstructBuilding", std::string(three) + R"(, "CheckIfBuildingAlreadyBeenBuilt": false)");
  Event::BuildingEventDispatcher::RaiseBuildingConstructed(Place("Lantern_1"));
  EXPECT_EQ(objective->Count, 0);
  // The first bench was ignored at the opening and the lantern is of another kind, so the count is
  // still 0. A new bench then makes it 2, not 1: a matching construction leads to a count of the
  // benches that stand, the earlier one included.
  Event::BuildingEventDispatcher::RaiseBuildingConstructed(Place("Bench_1"));
  EXPECT_EQ(objective->Count, 2);
}

TEST_F(WorldObjectives, ASkipBuildsRevealsAndUpgrades) {
  Place("Headquarters_2");
  const Quest quest =
      Begin(R"({"action": "QuestObjectiveConstructBuilding", "UID": "a", "BuildingSubCategoryID": "Well"},
      {"action": "QuestObjectiveRevealBuilding", "UID": "b", "BuildingSubCategoryID": "Well"},
      {"action": "QuestObjectiveBuildingAtLevel", "UID": "c", "BuildingSubCategory": "Well", "LevelRequired": 2})");
  // The skip must do the work in the world and not just tick off the objectives: no well has been
  // placed, yet afterwards there is one at level 2, the LevelRequired of "c".
  quest->ForceFSMQuestComplete();
  Engine::FrameLoop::StepThrough(1);
  EXPECT_TRUE(quest->IsCompleted() && Profile().Map.GetWellLevel() == 2);
}

TEST_F(WorldObjectives, APanelsButtonCountsByTheNameThatThePanelGivesIt) {
  const auto objective =
      Open("BuildingOptions", R"("BuildingSubCategoryID": "Sawpit", "BuildingOptionTarget": "InventoryCollect")");
  // The button's name holds the building and the option. The furnace has the right option but the
  // wrong building, so it mustn't count. The option is written with a small first letter here and
  // a capital one in the objective, and they must still match.
  Click("Building_Furnace_inventoryCollectButton");
  EXPECT_FALSE(objective->IsCompleted());
  Click("Building_Sawpit_inventoryCollectButton");
  EXPECT_TRUE(objective->IsCompleted());
}

TEST_F(WorldObjectives, AQuestsEncounterComesBackUntilItWasEnteredAndLeft) {
  const Quest quest = Begin(R"({"action": "QuestObjectiveSpawnEncounter", "UID": "a", "EncounterID": "BurntFarm"},
      {"action": "QuestObjectiveEncounter", "UID": "b", "EncounterID": "BurntFarm", "OverrideRateSpawn": true,
       "OverrideRandomEncounterSpawnChancePercent": 0},
      {"action": "QuestObjectiveEncounter", "UID": "c", "EncounterID": "BurntFarm", "EncounterOperation": "encounterLeave"})");
  ChanceOverride();
  // Takes away the encounter that the first objective has spawned. After the pause it must be
  // there again, exactly once, and the chance override must be in force.
  Profile().Places.RemoveEncounter("BurntFarm");
  PauseAndResume();
  EXPECT_TRUE(Profile().Places.Encounters.size() == 1 && ChanceOverride() == 0);
  const auto farm = Enter("BurntFarm");
  // Entering fulfils "b", which ends its override, but "c" waits for the leaving and keeps the
  // quest in progress.
  EXPECT_TRUE(quest->IsInProgress() && ChanceOverride() == -1);
  LeaveForTheMap();
  EXPECT_TRUE(quest->IsCompleted() && farm->IsCompleted());
}

TEST_F(WorldObjectives, AnEncounterIsWonUnlessALossIsReportedAndARaidOnlyByItsBattle) {
  using enum EObjectiveState;
  // An empty optional means that no result is reported before leaving. OldMill then counts as won,
  // but NightRaid as lost, although LeaveForTheMap passes success in both cases: a raid needs its
  // win reported.
  const std::tuple<std::string, std::optional<bool>, EObjectiveState> cases[] = {{"OldMill", std::nullopt, Completed},
                                                                                 {"OldMill", false, Failed},
                                                                                 {"NightRaid", true, Completed},
                                                                                 {"NightRaid", false, Failed},
                                                                                 {"NightRaid", std::nullopt, Failed}};
  for (const auto& [id, reportedWin, outcome] : cases) {
    // Drops the encounter of the previous case, as two of them would otherwise share the same ID.
    Profile().Places.Encounters.clear();
    const auto encounter = Enter(id);
    const auto objective =
        Open("Encounter",
             R"("EncounterOperation": "encounterLeave", "CompleteWithSuccess": true, "EncounterID": ")" + id + "\"");
    if (reportedWin) EncounterEventDispatcher::RaiseEncounterStatusUpdate(encounter, *reportedWin);
    LeaveForTheMap();
    EXPECT_EQ(objective->State, outcome) << id;
  }
}

TEST_F(WorldObjectives, AFriendsBattleMayBeWonForTheQuestButIsNotItsOneTry) {
  const Quest quest = Begin(R"({"action": "QuestObjectiveEncounter", "UID": "enter", "EncounterID": "LongNight"},
      {"action": "QuestObjectiveEncounter", "UID": "defend", "EncounterID": "LongNight",
       "EncounterOperation": "encounterLeave", "CompleteWithSuccess": true})");
  // The player's own encounter is there but isn't entered in this test. Its distinct ID keeps it
  // apart from the friend's, which is made from the same table entry.
  const auto own = Profile().Places.CreateEncounter(*Data().Encounters.GetEncounter("LongNight"));
  own->ID = "own";
  for (const bool isWon : {false, true}) {
    // Holds in the second round too: the battle lost beside the friend has put the quest back to
    // "enter" instead of failing it.
    EXPECT_TRUE(quest->GetObjective("enter")->IsStarted());
    const auto ofFriend = Enter("LongNight");
    // Leaves the friend's encounter as the outing's current one but not among the player's own
    // places, as it is when he visits someone else's.
    std::erase(Profile().Places.Encounters, ofFriend);
    PauseAndResume();
    Decide(isWon);
    LeaveForTheMap();
  }
  // The win at the friend's also completes the player's own encounter, so the quest doesn't leave
  // it behind on the map.
  EXPECT_TRUE(quest->IsCompleted() && own->IsCompleted());
}

TEST_F(WorldObjectives, ABattleThatIsBrokenOffIsStillBeforeHimAndWonAlsoBesideAFriend) {
  const Quest quest = Begin(R"({"action": "QuestObjectiveEncounter", "UID": "enter", "EncounterID": "LongNight"},
      {"action": "QuestObjectiveEncounter", "UID": "defend", "EncounterID": "LongNight",
       "EncounterOperation": "encounterLeave", "CompleteWithSuccess": true})");
  const auto own = Enter("LongNight");
  Profile().Outing.SetCurrentEncounter(nullptr);  // his line is lost
  // There is no current encounter now, so each arrival on the map comes without a result. The
  // second one, after a pause, shows that the quest keeps waiting and doesn't fail later.
  for (int arrivals = 0; arrivals < 2; ++arrivals) {
    Event::HomeWorldEventDispatcher::RaiseEnterWorldMap();
    RunGraphs();
    PauseAndResume();
  }
  // The quest stays at "defend" and doesn't go back to "enter", while the player's own encounter
  // is ready to be entered once more.
  EXPECT_TRUE(quest->GetObjective("defend")->IsStarted() && own->State == EncounterState::ready);

  const auto ofFriend = Enter("LongNight");
  std::erase(Profile().Places.Encounters, ofFriend);
  Decide(/*isWon=*/true);
  LeaveForTheMap();
  EXPECT_TRUE(quest->IsCompleted() && own->IsCompleted());
}

// Whatever else there was to do: the enemies alone earn him one, and what wasn't there earns none.
TEST_F(WorldObjectives, AStarIsOneThatTheResultShows) {
  const auto one = Open("EncounterCompletion", R"("StarsRequired": 1, "NbrOfEncounterToComplete": 3)");
  const auto two = Open("EncounterCompletion", R"("StarsRequired": 2, "NbrOfEncounterToComplete": 3)");
  const auto encounter = Profile().Places.CreateEncounter(*Data().Encounters.GetEncounter("OldMill"));
  // The loot goal is marked as reached although there was no such loot, so it gives no star and
  // even the objective that asks for one stays at 0.
  encounter->HadRarityLoot = false;
  encounter->RarityLootGoalCompletion = true;
  EncounterEventDispatcher::RaiseEncounterCompleted(encounter);
  EXPECT_EQ(one->Count, 0);
  encounter->EnnemyGoalCompletion = true;
  // With a completion of just 0.1 the enemy goal still earns its star: stars come from the goals,
  // not from the overall share.
  encounter->Completion = 0.1f;
  EncounterEventDispatcher::RaiseEncounterCompleted(encounter);
  EXPECT_TRUE(one->Count == 1 && two->Count == 0);
  // Now there are two stars. The same encounter is reported once more and judged anew, so "one"
  // goes from 1 to 2 and "two" from 0 to 1.
  encounter->HarvestableGoalCompletion = true;
  EncounterEventDispatcher::RaiseEncounterCompleted(encounter);
  EXPECT_TRUE(one->Count == 2 && two->Count == 1);
}

TEST_F(WorldObjectives, AWaitForAKindOfEncounterIsNoStepOfTheQuest) {
  const Quest quest =
      Begin(R"({"action": "QuestObjectiveRandomEncounter", "UID": "a", "EncounterGeneration": "randomEncounter"},)" +
            WaitFor("A"));
  // OldMill doesn't end the wait, and the wait isn't listed among the quest's objectives.
  // AlderGrove does end it, and "A" opens.
  Enter("OldMill");
  EXPECT_TRUE(quest->Objectives().empty());
  Enter("AlderGrove");
  EXPECT_TRUE(quest->HasObjective("A") && !quest->HasObjective("a"));
}

TEST_F(WorldObjectives, PlayersWhoJoinCountAllAtOnceAndOnlyInAnEncounter) {
  const auto objective = Open("MultiplayerCoop", R"("NumberOfPlayersJoining": 2)");
  // This join comes before an encounter is entered. If it counted, the next one would be the
  // second and would complete the objective.
  Event::MultiplayerCoopEventDispatcher::RaisePlayerJoin(nullptr);
  Enter("OldMill");
  Event::MultiplayerCoopEventDispatcher::RaisePlayerJoin(nullptr);
  // One of the two has joined, but the count stays 0: it doesn't show a part of the group.
  EXPECT_EQ(objective->Count, 0);
  Event::MultiplayerCoopEventDispatcher::RaisePlayerJoin(nullptr);
  EXPECT_TRUE(objective->IsCompleted());
}

TEST_F(WorldObjectives, ASkippedConstructionCountsForEveryKindOfTimer) {
  const auto objective = Open("SkipTimer", R"("SkipTimerType": "Repairing", "NumberOfTimerToSkip": 9)");
  // Repairing counts as the wished type and Constructing counts for any, while Upgrading adds
  // nothing, which makes 2. The goal of 9 is out of reach, so the objective can't finish before
  // the count is read.
  for (const auto type : {TimerType::Repairing, TimerType::Constructing, TimerType::Upgrading}) {
    Event::TimerEventDispatcher::RaiseSkipTimer(type, 1, {});
  }
  EXPECT_EQ(objective->Count, 2);
}

TEST_F(WorldObjectives, ARegionCountsWhenItIsUnlockedOrWasBefore) {
  // Alderfold is already unlocked, so the objective is complete as soon as it opens, without an
  // event.
  EXPECT_TRUE(Open("UnlockRegion", R"("RegionID": "Alderfold")")->IsCompleted());
  const auto objective = Open("UnlockRegion", R"("RegionID": "Rimeheath")");
  Profile().Map.ApplyUnlockMapRegion(Profile().Map.GetMapRegion("Sunkenmere"));
  EXPECT_FALSE(objective->IsCompleted());
  Profile().Map.ApplyUnlockMapRegion(Profile().Map.GetMapRegion("Rimeheath"));
  EXPECT_TRUE(objective->IsCompleted());
}

}  // namespace
}  // namespace Game
