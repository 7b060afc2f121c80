/*
 * Follows quests through the manager: how they open, start, stop, expire, come back and get
 * tracked. The tests define rows, graphs and requirements first and start the manager afterwards,
 * since it works from what it finds then. Time takes two steps: PassSeconds moves the clock, and
 * AwaitCheck lets the manager notice it. The results are read from the states in the player's
 * book, from the number of running graphs and from the inbox.
 */
#include "engine/graph/graph_owner.h"
#include "engine/ui/events/event_system.h"
#include "game/data/tables/quest_tables.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/requirement_instance.h"
#include "log_lines.h"
#include "quest_fixture.h"

namespace Game {
namespace {

class TheQuestManager : public QuestFixture {
 protected:
  // Gives the quest a single requirement. The row keeps only a raw pointer to it, so requirements_
  // has to own it.
  void Require(QuestData& quest, std::string_view cells) {
    requirements_.push_back(ReadRow<RequirementData>(Engine::ParseJson(cells)));
    requirements_.back()->SetID(quest.ID() + "_1");
    quest.SetRequirementData({requirements_.back().get()});
  }
  // The quests are named Daily0, Daily1 and so on but all wait for the same click, so one Click
  // ends all that are running. With AutoStart off, they start only when they are drawn.
  void DefinePool(const std::string& pool, int count) {
    for (int number = 0; number < count; ++number) {
      Define(pool + Engine::ToText(number), WaitFor(pool),
             R"({"AutoStart": false, "Category": "Repeatable", "RewardOnComplete": "DailyReward", "SubCategory": ")" +
                 pool + "\"}");
    }
  }
  static int CountThat(bool (QuestInstance::*holds)() const) {
    return static_cast<int>(std::ranges::count_if(Profile().Quests.Grimoire, holds));
  }
  // Looks at the graph owners below the manager's object. A stopped graph isn't counted, even if
  // its object is still there.
  static int RunningGraphs() {
    return static_cast<int>(
        std::ranges::count_if(Quests().Object().GetAllBelow<Engine::GraphOwner>(), &Engine::GraphOwner::IsRunning));
  }
  // Longer than the pause between two of the manager's recurring checks, so at least one takes
  // place.
  static void AwaitCheck() { Engine::FrameLoop::StepThrough(5.5); }

 private:
  // Owns the requirements to which the quest rows point, so they must last for the whole test.
  std::vector<std::shared_ptr<RequirementData>> requirements_;
};

TEST_F(TheQuestManager, OneQuestLeadsToTheNextAndEndsTheFirstTimeLine) {
  Define("First", WaitFor("A"), R"({"Category": "FTUE", "AutoTracked": true})");
  Require(Define("Second", WaitFor("B"), R"({"Category": "FTUE"})"),
          R"({"RequirementType": "QuestCompleted", "ValueString": "Test_First"})");
  // Preparing alone must not run any graph.
  Quests().PrepareQuests();
  RunGraphs();
  EXPECT_EQ(RunningGraphs(), 0) << "until the title is tapped";

  Quests().StartQuestFSM();
  RunGraphs();
  EXPECT_TRUE(Quests().IsQuestStarted("Test_First") && Quests().IsQuestPending("Test_Second"));
  EXPECT_EQ(Quests().FirstAutoTrackedQuest(), Named("First"));
  Click("A");
  // The second quest opens through the completion of the first, without the test asking for a
  // check.
  EXPECT_TRUE(Quests().IsQuestCompleted("Test_First") && Named("Second")->IsInProgress());
  // One of the two FTUE quests is still open, so the first time line isn't over.
  EXPECT_FALSE(Quests().IsFTUECompleted());
  Click("B");
  EXPECT_TRUE(Quests().IsFTUECompleted());
  // The graph objects are removed once their quests have ended.
  EXPECT_TRUE(Quests().Object().Children().empty());
}

TEST_F(TheQuestManager, AFailedQuestOpensNothing) {
  Define("First", WaitFor("A"));
  Require(Define("Second", WaitFor("B")), R"({"RequirementType": "QuestCompleted", "ValueString": "Test_First"})");
  StartQuests();
  // Ends the objective without success, which makes the whole quest fail.
  Named("First")->Objective()->UpdateObjective(0, /*success=*/false, /*autoComplete=*/true);
  RunGraphs();
  ASSERT_TRUE(Named("First")->IsFailed());
  // Asked for outright, so that the second quest can't be closed merely because nobody has looked.
  Quests().CheckForQuestRequirement();
  EXPECT_TRUE(Named("Second")->IsUnavailable());
}

TEST_F(TheQuestManager, RequirementsAreReadFromWhatThePlayerHas) {
  // One hall at level 2 meets all three: it makes the player level 2, it is a building at level 2,
  // and it is revealed.
  const std::pair<const char*, const char*> cases[] = {
      {"Level", R"({"RequirementType": "PlayerReachLevel", "ValueInt": 2})"},
      {"AtLevel", R"({"RequirementType": "BuildingAtLevel", "ValueString": "Headquarters", "ValueInt": 2})"},
      {"Revealed", R"({"RequirementType": "RevealBuilding", "ValueString": "Headquarters"})"}};
  for (const auto& [name, cells] : cases) Require(Define(name, WaitFor("A")), cells);
  StartQuests();
  EXPECT_EQ(RunningGraphs(), 0);
  Place("Headquarters_2");
  Quests().CheckForQuestRequirement();
  RunGraphs();
  for (const auto& [name, cells] : cases) EXPECT_TRUE(Named(name)->HasObjective("A")) << name;
}

TEST_F(TheQuestManager, APauseDuringTheLoadStartsNothingAndTwoStartsOneGraph) {
  Define("Quest", WaitFor("A"));
  Quests().PrepareQuests();
  Quests().StartQuestFSM();
  // Comes before any frame has run, while the start is still under way. That start must not go on
  // afterwards.
  Quests().StopAllFSM(/*destroy=*/true);
  RunGraphs();
  EXPECT_EQ(RunningGraphs(), 0);
  Quests().StartQuestFSM();
  // The second start must find the first one in progress and add neither a graph nor an objective.
  Quests().StartQuestFSM();
  RunGraphs();
  EXPECT_EQ(Quests().Object().Children().size(), 1u);
  EXPECT_EQ(Named("Quest")->Objectives().size(), 1u);
}

TEST_F(TheQuestManager, TouchesComeBackASecondAfterAResume) {
  Begin(WaitFor("A"));
  const Engine::Task<> resume = Quests().StartAllFSM(/*force=*/true);
  // Read without a frame in between: touches are off as soon as the resume has begun.
  EXPECT_FALSE(Engine::EventSystem::Current());
  Engine::FrameLoop::StepThrough(1.1);
  EXPECT_TRUE(resume.IsSucceeded() && Engine::EventSystem::Current());
}

TEST_F(TheQuestManager, AQuestClaimedBeforeItsLastNodeMakesNoNewObjectives) {
  // Has to exist before the quest begins, as it collects the lines logged from then on.
  const LogLines log;
  // This graph has no claim task, so the quest becomes ready to claim when its graph ends.
  const Quest quest = Begin(WaitFor("A"), R"({"RewardOnComplete": "DailyReward"})");
  Click("A");
  EXPECT_EQ(
      std::ranges::count(log.lines, "Try to complete quest with ID:[Test_Quest] current State:[ReadyToClaimReward]"),
      1);
  // Taking the reward doesn't yet close the quest. The resume has to do that, without running the
  // graph from its start again.
  Profile().Quests.ApplyCompleteQuest(quest, /*forceInbox=*/false);
  PauseAndResume();
  EXPECT_TRUE(Quests().IsQuestCompleted("Test_Quest") && quest->Objectives().empty());
}

TEST_F(TheQuestManager, AnOutdatedQuestBeginsAnewAndOneWithoutARowGoes) {
  const Quest old = Profile().Quests.CreateGrimoire(Define("Old", WaitFor("A"), R"({"Version": 2})"));
  // The book holds version 1 while the row is at 2. The old state is dropped, even though a reward
  // was waiting.
  old->Version = 1;
  old->State = EQuestState::ReadyToClaimReward;
  // An instance without an ID has no row, so it has to be gone after the start.
  Profile().Quests.Grimoire.push_back(std::make_shared<QuestInstance>());
  StartQuests();
  EXPECT_EQ(Profile().Quests.Grimoire, std::vector{old});
  EXPECT_TRUE(old->IsInProgress() && old->Version == 2 && old->HasObjective("A"));
}

TEST_F(TheQuestManager, TheDailyPoolIsDrawnAnewAfterADayAndPaysWhatWasEarned) {
  DefinePool("Daily", 5);
  StartQuests();
  // Three of the five are drawn.
  EXPECT_EQ(RunningGraphs(), 3);
  // A copy, to be compared after the pool has been drawn anew.
  const TimerInstance firstDay = Profile().Quests.DailyPoolTimer.value();
  Click("Daily");
  EXPECT_EQ(CountThat(&QuestInstance::IsReadyToClaim), 3) << "they wait for their claims";

  // One minute short of a day, which is more than the check itself takes, so the pool must still
  // be the same.
  PassSeconds(24 * 3600 - 60);
  AwaitCheck();
  EXPECT_EQ(Profile().Quests.DailyPoolTimer, firstDay);
  PassSeconds(60);
  AwaitCheck();
  // The three rewards that were earned but not claimed have arrived as letters.
  EXPECT_FALSE(Profile().Inbox.InboxInventoryMessages.empty());
  EXPECT_EQ(CountThat(&QuestInstance::IsInProgress), 3);
  EXPECT_EQ(RunningGraphs(), 3);
  // The drawn quests run out together with their pool.
  for (const Quest& quest : Quests().GetStartedQuest()) EXPECT_EQ(quest->ExpireTimer, Profile().Quests.DailyPoolTimer);
  EXPECT_NE(Profile().Quests.DailyPoolTimer, firstDay);
}

TEST_F(TheQuestManager, ADaysQuestCountsAlsoWhenItIsPaidByLetter) {
  DefinePool("Daily", 3);
  for (int number = 0; number < 3; ++number) {  // as the shipped ones, which end once the player has taken the reward
    // Replaces the graph that DefinePool has written with one that ends in a claim.
    WriteQuestGraph("Daily" + Engine::ToText(number),
                    WaitFor("Daily") + R"(, {"action": "QuestObjectiveClaimReward", "UID": "claim"})");
  }
  // Needs 30, so it stays open throughout and its count can be read after each day.
  Define("Evenings", R"({"action": "QuestObjectiveCompleteQuest", "UID": "errands", "QuestCategory": "Repeatable",
                         "QuestSubCategory": "Daily", "AmountRequired": 30})");
  StartQuests();
  // All three are finished but left unclaimed when the day runs out, so only the letter can
  // complete them.
  const auto dayPasses = [] {
    RunGraphs();
    Click("Daily");
    EXPECT_EQ(CountThat(&QuestInstance::IsReadyToClaim), 3);
    PassSeconds(24 * 3600);
  };
  dayPasses();
  AwaitCheck();
  EXPECT_EQ(Named("Evenings")->Objective()->Count, 3);

  dayPasses();
  // No graph runs when the second day's quests are found to have run out. Their three completions
  // must still reach the counter, making 3 + 3 = 6.
  Quests().StopAllFSM(/*destroy=*/true);  // he was away when it ran out
  Frames();
  Quests().PrepareQuests();
  Engine::FrameLoop::StepThrough(1);  // until he taps the title
  Quests().StartQuestFSM();
  AwaitCheck();
  EXPECT_EQ(Named("Evenings")->Objective()->Count, 6);
}

TEST_F(TheQuestManager, AnEndlessQuestComesBackAfterItsClaimAndItsCooldown) {
  DefinePool("Repeatable", 1);
  // The cooldown of 10m is the 600 seconds that pass below.
  Require(*Data().Quests.GetQuestData("Test_Repeatable0"),
          R"({"RequirementType": "QuestTimerElapsed", "ValueString": "10m"})");
  StartQuests();
  // With AutoStart off, the quest waits for the first check before it starts.
  AwaitCheck();
  const Quest quest = Named("Repeatable0");
  Click("Repeatable");
  ASSERT_TRUE(quest->IsReadyToClaim());
  Profile().Quests.ApplyCompleteQuest(quest, /*forceInbox=*/false);
  AwaitCheck();
  // After the claim the quest goes back to waiting instead of staying completed.
  EXPECT_TRUE(quest->IsUnavailable() && Quests().IsQuestPending(quest->QuestID));
  PassSeconds(600);
  AwaitCheck();
  EXPECT_TRUE(quest->IsInProgress() && quest->Objective()->IsStarted());
}

TEST_F(TheQuestManager, AnEndlessQuestComesBackThoughTheGameEndedAtItsClaim) {
  Require(Define("Endless", WaitFor("A") + R"(, {"action": "QuestObjectiveClaimReward", "UID": "claim"})",
                 R"({"Category": "Repeatable", "SubCategory": "Repeatable", "RewardOnComplete": "DailyReward"})"),
          R"({"RequirementType": "QuestTimerElapsed", "ValueString": "10m"})");
  StartQuests();
  AwaitCheck();
  const Quest quest = Named("Endless");
  Click("A");
  Profile().Quests.ApplyCompleteQuest(quest, /*forceInbox=*/false);
  // The game ends after the reward is taken but before its popup closes, so the claim task never
  // hears that event.
  PauseAndResume();
  PassSeconds(600);
  AwaitCheck();
  ASSERT_TRUE(quest->IsInProgress());
  // The new round begins with the first objective, not with the claim at which the last one broke
  // off.
  EXPECT_EQ(quest->Objective()->ObjectiveID, "A");
}

TEST_F(TheQuestManager, AnExpiredQuestKeepsItsRewardOrLeavesTheBook) {
  // Waits at its claim when the hour is over. With AutoClaimOnTimerExpire off, it stays there with
  // its reward.
  Define("Patient", WaitFor("A") + R"(, {"action": "QuestObjectiveClaimReward", "UID": "claim"})",
         R"({"ExpireTimer": "1h", "AutoClaimOnTimerExpire": false, "RewardOnComplete": "DailyReward"})");
  // Is never finished, so it leaves the book when its time is up.
  Define("Fleeting", WaitFor("B"), R"({"ExpireTimer": "1h", "RemoveFromDataOnTimerExpire": true})");
  StartQuests();
  Click("A");
  PassSeconds(3600);
  AwaitCheck();
  EXPECT_EQ(Profile().Quests.Grimoire, std::vector{Named("Patient")});
  EXPECT_TRUE(Named("Patient")->IsReadyToClaim());
  // The one graph left is that of Patient, still waiting for the claim.
  EXPECT_EQ(RunningGraphs(), 1);
}

// A week may end in the middle of its longest night.
TEST_F(TheQuestManager, NothingExpiresInAPlaceOrBeforeItIsKnownHowHeFaredThere) {
  Define("Night", WaitFor("Won"), R"({"ExpireTimer": "1h", "RewardOnComplete": "WeeklyReward"})");
  StartQuests();
  // While there is a current encounter, the check leaves the quest alone although its hour has
  // passed.
  Profile().Outing.SetCurrentEncounter(std::make_shared<EncounterInstance>());
  PassSeconds(3600);
  AwaitCheck();
  Profile().Outing.SetCurrentEncounter(nullptr);
  // Short enough that the quest hasn't expired yet, so the win can still be reported.
  Engine::FrameLoop::StepThrough(4);  // on his way home
  Click("Won");
  EXPECT_TRUE(Named("Night")->IsReadyToClaim());
  AwaitCheck();
  // Only now does the quest expire. The reward that was won goes out by letter, and the quest
  // starts over.
  EXPECT_TRUE(Named("Night")->IsInProgress() && !Profile().Inbox.InboxInventoryMessages.empty());
}

TEST_F(TheQuestManager, ThePlayersChoiceGoesBeforeTheMostImportantQuest) {
  Define("Minor", WaitFor("A"), R"({"Priority": 1, "AutoTracked": true})");
  Define("Major", WaitFor("A"), R"({"Priority": 2, "AutoTracked": true})");
  // Has the highest priority but belongs to another level, so it must appear neither in the list
  // nor as the one to track.
  Define("Unlisted", WaitFor("A"), R"({"Priority": 3, "AutoTracked": true, "QuestLevel": "Cave"})");
  StartQuests();
  EXPECT_EQ(Quests().Quests(), (std::vector{Named("Major"), Named("Minor")}));
  EXPECT_EQ(Quests().FirstAutoTrackedQuest(), Named("Major"));
  Profile().Quests.TrackQuest(Named("Minor"));
  EXPECT_EQ(Quests().UserTrackedQuest, Named("Minor"));
  // Once the player has chosen, no quest is put forward automatically.
  EXPECT_FALSE(Quests().FirstAutoTrackedQuest());
}

TEST_F(TheQuestManager, AnotherQuestIsTrackedWhenThatIsOverUnlessThePlayerWantsNone) {
  Define("Major", WaitFor("A"), R"({"AutoTracked": true})");
  Define("Event", WaitFor("A"));
  Define("Raid", WaitFor("A"));
  StartQuests();
  // Moves the marker to the named quest, ends that quest in the given way and tells whether Major
  // has got the marker back.
  const auto isFollowedByAnother = [](const char* quest, const std::function<void()>& end) {
    Profile().Quests.TrackQuest(Named(quest));
    end();
    Quests().UpdateTrackedQuests();
    return Named("Major")->IsTracked();
  };
  // Covers a tracked quest that has vanished from the book. The next line covers one that is still
  // there but has failed.
  EXPECT_TRUE(isFollowedByAnother("Event", [] { std::erase(Profile().Quests.Grimoire, Named("Event")); }));
  EXPECT_TRUE(isFollowedByAnother("Raid", [] { Named("Raid")->State = EQuestState::Failed; }));
  // Tracking nothing is a choice as well, so the update must not hand the marker to Major.
  Profile().Quests.TrackQuest(nullptr);
  Quests().UpdateTrackedQuests();
  EXPECT_FALSE(Named("Major")->IsTracked());
}

}  // namespace
}  // namespace Game
