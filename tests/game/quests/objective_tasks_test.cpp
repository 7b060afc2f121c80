/*
 * Tries out the single tasks from which quest graphs are made: counting loot, crediting what is
 * owned, hints, claims, skips and waiting for other quests. Each test writes a small graph as JSON
 * text, lets it begin, raises the events that a player would cause and then reads the objective or
 * the state of the quest. A test that raises an event itself must call RunGraphs before the graph
 * shows the result, while Loot does so on its own. Quests get the prefix Test_, so Define("Early")
 * is found in the graphs as "Test_Early".
 */
#include "game/characters/character/character_component.h"
#include "game/core/events/entity_event_dispatcher.h"
#include "game/core/events/player_profile_event_dispatcher.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/quests/tasks/redirection_action_task_objective.h"
#include "quest_fixture.h"

namespace Game {
namespace {

class ObjectiveTasks : public QuestFixture {
 protected:
  // The extra cells are put in before the closing brace, so they must begin with a comma.
  static std::string LootWood(std::string_view more = {}) {
    return R"({"action": "QuestObjectiveItemLooted", "UID": "wood", "ItemID": "Wood", "QuantityRequired": 5)" +
           std::string(more) + "}";
  }
  // One character plays the player, the ally and the enemy in turn, by changing its TargetClass
  // before the event.
  void Loot(const std::string& item, int quantity, TargetClass who = TargetClass::Player) {
    looter_.TargetClass = who;
    Event::EntityEventDispatcher::RaiseLootItem(&looter_, item, quantity);
    RunGraphs();
  }

 private:
  CharacterComponent looter_;
};

TEST_F(ObjectiveTasks, CountEachEventOnceHoweverOftenTheGraphWasStarted) {
  const Quest quest = Begin(LootWood(R"(, "IsOptional": true)") + "," + WaitFor("A"));
  const auto wood = quest->GetObjective("wood");
  ASSERT_TRUE(quest->HasObjective("A")) << "an optional one doesn't hold its node";
  Loot("Wood", 1);
  PauseAndResume();
  // Stops without destroying, unlike a real leave, so the same graph is started a second time.
  Quests().StopAllFSM(/*destroy=*/false);
  Quests().StartQuestFSM();
  RunGraphs();
  Loot("Wood", 1, TargetClass::Ally);
  Loot("Stone", 1);
  Loot("Wood", 1, TargetClass::Enemy);
  // One from the player and one from the ally. The stone and the enemy's wood don't count, and a
  // listener left over from an earlier start would have made it more.
  EXPECT_EQ(wood->Count, 2);
  // This makes 12 where 5 are needed. The quest goes on, as it still waits for A.
  Loot("Wood", 10);
  EXPECT_TRUE(wood->IsCompleted() && quest->IsInProgress());
}

TEST_F(ObjectiveTasks, WhatThePlayerHasAlreadyCanCount) {
  Give(backpack, "Wood", 5);
  Place("Headquarters_2");
  const Quest quest = Begin(LootWood(R"(, "CheckIfAlreadyOwned": true)") +
                            R"(, {"action": "QuestObjectivePlayerReachLevel", "UID": "level", "LevelRequired": 3})");
  // The five owned pieces of wood have met the first objective at once, so this is already the
  // second. Its 2 comes from the hall at level 2.
  EXPECT_EQ(quest->Objective()->ProgressText(), "2 / 3");
  Event::PlayerProfileEventDispatcher::RaisePlayerLevelChanged(3);
  RunGraphs();
  EXPECT_TRUE(quest->IsCompleted());
}

// Nobody ever clicks the hint, so the quest can only end if the wood closes it. The empty entry in
// the list names no objective and must be passed over.
TEST_F(ObjectiveTasks, HintsEndWithTheObjectiveThatTheyServe) {
  const Quest quest = Begin(LootWood(R"(, "SubObjectivesUID": ["Hint", ""])") + "," +
                            WaitFor("Hint", R"("MainObjectivesUID": ["wood"])"));
  ASSERT_TRUE(quest->HasObjective("Hint"));
  Loot("Wood", 5);
  EXPECT_TRUE(quest->IsCompleted());
}

TEST_F(ObjectiveTasks, ARewardIsOfferedAgainAfterARestartAndEndsTheQuestWhenItsPopupCloses) {
  const Quest quest = Begin(WaitFor("A") + R"(, {"action": "QuestObjectiveClaimReward", "UID": "claim"})",
                            R"({"RewardOnComplete": "DailyReward"})");
  Click("A");
  PauseAndResume();
  // The popup closes before the reward has been taken, so this must not end the quest.
  Event::MenuEventDispatcher::RaiseQuestRewardPopupClosed(quest);
  ASSERT_TRUE(quest->IsReadyToClaim() && quest->Objective()->IsStarted());
  Profile().Quests.ApplyCompleteQuest(quest, /*forceInbox=*/false);
  RunGraphs();
  // Taking the reward isn't enough either: the quest ends only when the popup closes after that.
  EXPECT_FALSE(quest->IsCompleted());
  Event::MenuEventDispatcher::RaiseQuestRewardPopupClosed(quest);
  RunGraphs();
  EXPECT_TRUE(Quests().IsQuestCompleted(quest->QuestID));
}

TEST_F(ObjectiveTasks, ASkipDoesTheWorkAndTakesTheReward) {
  const Quest quest =
      Begin(WaitFor("A") + "," + LootWood() + R"(, {"action": "QuestObjectiveClaimReward", "UID": "c"})",
            R"({"RewardOnComplete": "RadioReward"})");
  const int gems = Gems();
  Profile().Quests.SkipCurrentTrackedQuest();
  Engine::FrameLoop::StepThrough(0.5);
  EXPECT_TRUE(Quests().IsQuestCompleted(quest->QuestID));
  EXPECT_EQ(Carried("Wood"), 5);
  // The reward may be gems or an item. The skipped wood is already one entry in the bags, so an
  // item makes it more than one.
  EXPECT_TRUE(Gems() > gems || Profile().Equipment.GetNonEquippedItems().size() > 1);
}

TEST_F(ObjectiveTasks, AQuestWaitsForOthersAndFailsWithThem) {
  Define("Early", WaitFor("A"));
  Define("Late", WaitFor("B"));
  // Counts any two completed quests, to show below that a failed one is left out.
  Define("Any", R"({"action": "QuestObjectiveCompleteQuest", "UID": "two", "AmountRequired": 2})");
  const Quest quest = Begin(WaitFor("C") + R"(, {"action": "QuestObjectiveQuestCompleteRequired", "UID": "both",
                                                 "QuestIDsToComplete": ["Test_Early", "Test_Late"]})");
  Click("A");
  Click("C");
  EXPECT_EQ(quest->Objective()->ProgressText(), "1 / 2");
  Named("Late")->Objective()->UpdateObjective(0, /*success=*/false, true);
  RunGraphs();
  // A failed quest also counts as completed for IsQuestCompleted, so ask IsFailed to tell them
  // apart.
  EXPECT_TRUE(quest->IsFailed() && Quests().IsQuestCompleted(quest->QuestID));
  EXPECT_EQ(Named("Any")->Objective()->ProgressText(), "1 / 2");
}

TEST_F(ObjectiveTasks, HelpersTrackWaitAndAsk) {
  // Never is not clicked, which keeps this quest running while the other follows it.
  Define("Other", WaitFor("A") + "," + WaitFor("Never"));
  const Quest quest = Begin(R"({"action": "FirstQuestObjective", "UID": "track", "QuestIDToTrack": "Test_Other"},
      {"condition": "IsQuestTracked", "QuestID": "Test_Other"},
      {"not": {"condition": "IsObjectiveCompleted", "questID": "Test_Other", "uniqueTaskID": "A"}},
      {"action": "GetCurrentQuestTask", "UID": "wait", "questID": "Test_Other", "uniqueTaskID": "A"},
      {"action": "TrackQuest", "UID": "own", "QuestID": "Test_Quest"},
      {"action": "GetItemInventoryByID", "UID": "find", "ItemID": "Wood", "NameItemIDInBlackboard": "Log"},
      {"action": "UsableItemInstanceTask", "UID": "pin", "ItemInstance": {"variable": "Log"}, "Priority": 7},
      {"condition": "IsQuestSkipped", "IsNotSkipped": true})");
  const Item wood = Give(backpack, "Wood");
  Profile().Quests.TrackQuest(Named("Other"));
  RunGraphs();
  // Stays at the wait for A, which the checks before it have let through.
  EXPECT_TRUE(quest->IsInProgress());
  Click("A");
  // One click lets all the remaining steps run, among them the one that moves the marker to the
  // quest itself.
  EXPECT_TRUE(quest->IsCompleted() && !Named("Other")->IsTracked());
  EXPECT_TRUE(wood->Priority() == 7 && !wood->IsMovable());
}

TEST_F(ObjectiveTasks, AButtonLeadsToTheBuildingThatMakesTheItem) {
  const auto redirection = [] {
    return RedirectionActionTaskObjective::CreateRedirection("Plank", "TransformMenu_", InventoryType::transform);
  };
  Place("Furnace_1");
  // A furnace doesn't make planks, so there is no menu to lead to.
  EXPECT_EQ(redirection(), "");
  Place("Sawpit_1");
  // The given prefix is joined to the building's name without its level.
  EXPECT_EQ(redirection(), "TransformMenu_Sawpit");
}

}  // namespace
}  // namespace Game
