/*
 * Follows a quest from its requirements through its objectives to the claim, and through a save
 * and back. Table rows are altered before or during a quest's life to show what it copies and what
 * it looks up again. Most checks compare the lines from Heard(), so the order of the reports
 * matters as much as the final state. Objectives report to their quest, which decides whether it
 * advances, ends or fails.
 */
#include "game/data/tables/quest_tables.h"
#include "game/items/loot/loot_table_group.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_offering_instance.h"
#include "game/profile/quests/requirement_instance.h"
#include "quest_records_fixture.h"

namespace Game {
namespace {

using QuestRecord = QuestRecordsFixture;

TEST_F(QuestRecord, GoesFromItsRequirementsToItsClaim) {
  const Quest quest = QuestInstance::Create(
      Change(*Data().Quests.GetQuestData("FTUE_02"), R"({"AutoStart": false, "ExpireTimer": "1h"})"));
  quest->StartQuestProgress(false);
  // Only the quest named by the requirement counts. Another one's completion must leave this quest
  // silent.
  quest->UpdateRequirementQuest(EObjectiveType::QuestCompleted, "", "Another", 0, true);
  EXPECT_EQ(Heard(), Lines{});
  quest->UpdateRequirementQuest(EObjectiveType::QuestCompleted, "", "FTUE_01", 0, true);
  EXPECT_EQ(quest->ExpireTimer, TimerInstance(TimerType::QuestExpireTimer, ServerClock::GetServerTime(), 3600));
  // AutoStart is off, so a met requirement isn't enough and the quest has to be started
  // explicitly. The same call did nothing before.
  quest->StartQuestProgress(false);
  EXPECT_EQ(Heard(), (Lines{"advance ReadyToStart", "started", "advance InProgress"}));
  EXPECT_FALSE(quest->ReadyToCompleteQuest(true)) << "without objectives";

  const auto objective = StartObjective(quest, 3);
  Heard();
  // The 5 are cut to the 3 required, which is why "3 / 3" is reported.
  objective->UpdateObjective(5, true, true);
  EXPECT_TRUE(quest->ReadyToCompleteQuest(true));
  // Checking for completion with auto-completion on has already ended the quest, so there is
  // nothing left to claim.
  EXPECT_FALSE(quest->CompleteQuest({}, true)) << "it went further than the claim";
  EXPECT_EQ(Heard(), (Lines{"advance InProgress", "3 / 3", "advance ReadyToClaimReward", "end Completed"}));
  EXPECT_EQ(quest->CompletedOn, ServerClock::GetServerTime());
  // An ended quest lets go of its objectives and requirements.
  EXPECT_TRUE(quest->Objectives().empty() && quest->Requirements().empty());
}

TEST_F(QuestRecord, WithoutAutoCompletionAClaimStopsShort) {
  const Quest quest = MakeQuest();
  // With an amount of 0, the objective needs no progress to be done.
  StartObjective(quest, 0);
  EXPECT_FALSE(quest->ReadyToCompleteQuest(false));
  quest->RewardOverride = "DailyReward";
  quest->ReadyToCompleteQuest(false);
  Heard();
  EXPECT_TRUE(quest->CompleteQuest({}, false));
  // Just one step is heard: the claim leaves the quest at ReadyToComplete and doesn't end it.
  EXPECT_EQ(Heard(), Lines{"advance ReadyToComplete"});
}

// The quest reports its end and is then ready to start again, without its old objectives. The
// cooldown begins with that return, not with the creation.
TEST_F(QuestRecord, ARepeatableOneComesBackWithANewCooldown) {
  const Quest quest = MakeQuest(R"({"IsRepeatable": true, "AutoStart": false, "CooldownTimer": "1h"})");
  EXPECT_FALSE(quest->IsInCooldown());
  quest->StartQuestProgress(false);
  StartObjective(quest, 0);
  // The row changes while the quest is running. The quest takes over the new version when it comes
  // back.
  Change(*quest->Data(), R"({"Version": 4})");
  Heard();
  quest->ReadyToCompleteQuest(true);
  EXPECT_EQ(Heard().at(0), "end Completed");
  EXPECT_TRUE(quest->IsReadyToStart() && quest->IsInCooldown() && quest->Objectives().empty());
  EXPECT_EQ(quest->Version, 4);
  quest->ForceCooldownTimerToComplete();
  EXPECT_FALSE(quest->IsInCooldown());
}

// The failed optional objective leaves the quest in progress, while the needed one ends it.
TEST_F(QuestRecord, FailsOnceWithAnObjectiveThatIsNotOptional) {
  const Quest quest = MakeQuest();
  ObjectiveInstanceData optional;
  optional.IsOptional = true;
  StartObjective(quest, 1, optional)->UpdateObjective(1, false, true);
  EXPECT_TRUE(quest->IsInProgress());
  const auto needed = StartObjective(quest, 2);
  quest->EncounterID = "BurntFarm";
  Heard();
  needed->UpdateObjective(1, false, true);
  // Checking again after the failure must not report a second end.
  EXPECT_FALSE(quest->CheckQuestProgress());
  EXPECT_EQ(Heard(), (Lines{"end Failed", "0 / 2"}));
  EXPECT_EQ(quest->EncounterID, "");
}

// The first visible objective that is still open is the one shown.
TEST_F(QuestRecord, ShowsItsFirstOpenObjectiveAndSumsThemUp) {
  const Quest quest = MakeQuest();
  EXPECT_EQ(quest->Progress(), QuestProgress());
  ObjectiveInstanceData hidden;
  hidden.IsVisible = false;
  const auto first = StartObjective(quest, 2);
  const auto second = StartObjective(quest, 3);
  StartObjective(quest, 1, hidden);
  EXPECT_FALSE(quest->IsProgressionStarted());
  first->UpdateObjective(2, true, true);
  EXPECT_EQ(quest->Objective(), second);
  // The hidden objective is part of the total. Without it, the progress would be one of two
  // objectives, or 2 of 5 counts, and neither makes a third.
  EXPECT_EQ(quest->Progress(), (QuestProgress{1, 3}));
  second->DebugForceComplete();
  // When all visible ones are done, the last of them stays on show, although the hidden one is
  // still open.
  EXPECT_EQ(quest->Objective(), second);
  // Multiplied crosswise, the two sides are 4,000,000,000,000,000,000 less one and that number
  // itself. This overflows 32 bits, and the fractions are too close for a double to tell apart.
  EXPECT_LT((QuestProgress{1'999'999'999, 2'000'000'000}), (QuestProgress{2'000'000'000, 2'000'000'001}));
}

TEST_F(QuestRecord, TellsOfItsFlags) {
  const Quest quest = MakeQuest();
  Heard();
  quest->SetIsVisible(true);
  quest->SetIsVisible(false);
  quest->SetIsTracked(false);
  EXPECT_EQ(Heard(), (Lines{"was visible", "tracked"}));
}

struct CountedTask : IObjectiveTask {
  int skips = 0;
  bool IsInitialized() const override { return true; }
  void Skip() override { ++skips; }
  std::string ClassName() const override { return "CountedTask"; }
};

TEST_F(QuestRecord, SkipsGoThroughTheTasksWhereThereAreAny) {
  // The record refers to this very task, as the count read below shows, so the task has to outlive
  // the objectives that use it.
  CountedTask task;
  ObjectiveInstanceData record;
  record.ActionTaskObjective = task;
  Quest quest = MakeQuest();
  auto withTask = StartObjective(quest, 1, record);
  auto without = StartObjective(quest, 1);
  quest->ForceFSMQuestComplete();
  // The second call must not skip the task again. Its objective stays open because this Skip()
  // only counts, while the one without a task is completed directly.
  quest->ForceFSMQuestComplete();
  EXPECT_EQ(task.skips, 1);
  EXPECT_TRUE(without->IsCompleted() && !withTask->IsCompleted());

  quest = MakeQuest();
  withTask = StartObjective(quest, 1, record);
  without = StartObjective(quest, 1);
  // Here it is the other way round: the objective with a task is completed and the plain one stays
  // open. The quest ends without being marked as skipped.
  quest->ForceQuestComplete(false);
  EXPECT_TRUE(quest->IsCompleted() && withTask->IsCompleted() && !without->IsCompleted() && !quest->IsSkipped);
}

// The requirement's "1h" becomes a cooldown of 3600 seconds. Creating the quest twice shows that
// the first time doesn't use up the row's requirement.
TEST_F(QuestRecord, ATimerRequirementBecomesTheCooldown) {
  QuestData& row = Change(*Data().Quests.GetQuestData("FTUE_02"), R"({"CooldownAtStart": true})");
  Change(*row.RequirementData().at(0), R"({"RequirementType": "QuestTimerElapsed", "ValueString": "1h"})");
  for (int run = 0; run < 2; ++run) EXPECT_EQ(QuestInstance::Create(row)->CooldownTimer->DurationSec, 3600);
}

TEST_F(QuestRecord, DrawsItsRewardOrTheOverride) {
  const Quest quest = MakeQuest();
  std::shared_ptr<LootTableGroup> group;
  EXPECT_TRUE(quest->GetRewards(1, group).empty());
  // The group is filled in even when there is no reward, so callers get an empty group and not a
  // null one.
  EXPECT_TRUE(group->LootTables().empty());
  quest->RewardOverride = "FirstStepsReward";
  EXPECT_FALSE(quest->GetRewards(1, group).empty());
  const RewardPreview preview = quest->GetPreviewRewards(1, group);
  // The draw may leave either half of the preview empty, so only their sum is checked.
  EXPECT_GT(preview.First.size() + preview.Second.size(), 0u);
}

TEST_F(QuestRecord, ComesBackFromTheSaveAndGoesOnCounting) {
  Quest quest = Profile().Quests.Grimoire.emplace_back(QuestInstance::Create(*Data().Quests.GetQuestData("FTUE_02")));
  quest->ForceRequirementsToComplete();
  StartObjective(quest, 3)->UpdateObjective(1, true, true);
  StartObjective<ObjectiveOfferingInstance>(quest, 5);
  // Both timers get a value, so that the save has something to write under their keys.
  quest->CooldownTimer = quest->ExpireTimer = TimerInstance();

  const Engine::Json saved = Saved(quest);
  EXPECT_EQ(KeysOf(saved),
            "$id id isTracked requirements objectives State Category SubCategory CompletedOn QuestID CooldownTimer "
            "ExpireTimer EncounterID Version RewardOverride");
  EXPECT_EQ(KeysOf(saved["requirements"][0]), "$id id count progressCount State QuestID");
  // This objective is an offering, a derived type. Its $type key lets loading create the right
  // class again, as the cast below confirms.
  EXPECT_EQ(KeysOf(saved["objectives"][1]),
            "$id $type ObjectiveID ObjectiveType Count AmountRequired State DescriptionID QuestID IsOptional "
            "ObjectiveKeyWordID Redirection IsVisible ShowCompleteNotification RedirectionButtonTextID Timer "
            "m_SaveProgression");
  EXPECT_EQ(saved["State"], "InProgress");

  SaveAndReload();
  // Reloading has built a new profile, so the quest must be fetched again; the old pointer still
  // holds the quest from before.
  quest = Profile().Quests.Grimoire.at(0);
  EXPECT_TRUE(quest->Requirement()->IsCompleted());
  EXPECT_TRUE(std::dynamic_pointer_cast<ObjectiveOfferingInstance>(quest->Objectives().at(1)));
  Heard();
  quest->Objectives().at(0)->UpdateObjective(1, true, true);
  // The saved 1 and the new 1 make 2 of 3, so the loaded objective still counts and still reports
  // to its quest.
  EXPECT_EQ(Heard(), (Lines{"advance InProgress", "2 / 3"}));
}

// An objective to claim the reward is kept by a save only in the two states where the quest has
// one waiting. In progress, loading drops it.
TEST_F(QuestRecord, KeepsAClaimOverASaveOnlyWhileThereIsAReward) {
  const Quest quest = MakeQuest();
  ObjectiveInstanceData claim;
  claim.ObjectiveType = EObjectiveType::ClaimReward;
  StartObjective(quest, 1, claim);
  for (const auto& [state, claims] : {std::pair(EQuestState::ReadyToClaimReward, 1u),
                                      {EQuestState::ReadyToComplete, 1u},
                                      {EQuestState::InProgress, 0u}}) {
    quest->State = state;
    EXPECT_EQ(Loaded<QuestInstance>(Saved(quest))->Objectives().size(), claims) << ToText(state);
  }
}

TEST_F(QuestRecord, ASavedOneFollowsTheTablesAsTheyAreNow) {
  Engine::Json saved = Saved(QuestInstance::Create(*Data().Quests.GetQuestData("FTUE_02")));
  // A requirement whose id the tables no longer know is replaced by the row's current one. The
  // null objective added below is left out.
  saved["requirements"][0]["id"] = "Gone";
  saved["objectives"].push_back(nullptr);
  const Quest changed = Loaded<QuestInstance>(saved);
  ASSERT_EQ(changed->Requirements().size(), 1u);
  EXPECT_EQ(changed->Requirement()->DataID(), "FTUE_02_1");
  EXPECT_TRUE(changed->Objectives().empty());

  // A quest missing from the tables still loads as an object, but it is marked invalid and offers
  // no rewards, so one lost row doesn't make the whole save unreadable.
  saved["QuestID"] = "Gone";
  const Quest gone = Loaded<QuestInstance>(saved);
  EXPECT_TRUE(gone->IsInvalid() && gone->IsUnavailable() && !gone->HasRewards());
}

}  // namespace
}  // namespace Game
