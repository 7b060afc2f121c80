/*
 * Checks how a single objective counts, describes itself and reports its changes. The helpers
 * start it within quest_, and Heard() hands over the lines reported since the last call, so a bare
 * call clears them before the step that matters. An offering differs from a plain objective in
 * that it shows what the player owns and takes the resources when it is completed.
 */
#include "game/core/localization/languages.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/tables/resource_tables.h"
#include "game/items/inventories/category_inventory.h"
#include "game/profile/quests/objective_offering_instance.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "log_lines.h"
#include "quest_records_fixture.h"

namespace Game {
namespace {

class ObjectiveRecord : public QuestRecordsFixture {
 protected:
  std::shared_ptr<ObjectiveOfferingInstance> AskFor(const std::string& resource, int amount) {
    ObjectiveInstanceData record;
    record.ObjectiveKeyWordID = {resource};
    record.SaveProgression = false;
    return StartObjective<ObjectiveOfferingInstance>(quest_, amount, record);
  }

  Quest quest_ = MakeQuest();
};

TEST_F(ObjectiveRecord, CountsOnlyWhileItIsStarted) {
  const auto objective = StartObjective(quest_, 3);
  EXPECT_FALSE(objective->StartObjective(3));
  // Not being allowed to complete, the objective keeps the full 7 and stays open. The next update
  // adds nothing but may complete it, and the count is cut to the 3 required.
  objective->UpdateObjective(7, true, false);
  EXPECT_TRUE(objective->IsStarted() && objective->Count == 7);
  objective->UpdateObjective(0, true, true);
  Heard();
  // Once completed, neither a failure nor a forced completion may change the objective or report
  // anything.
  objective->UpdateObjective(1, false, true);
  objective->DebugForceComplete();
  EXPECT_EQ(Heard(), Lines{});
  EXPECT_TRUE(objective->IsCompleted() && objective->Count == 3);
  objective->Reset(true);
  EXPECT_TRUE(objective->IsStarted() && objective->Count == 0);
}

TEST_F(ObjectiveRecord, ItsDescriptionFollowsTheLanguage) {
  ObjectiveInstanceData record;
  record.DescriptionID = "{0}, {1}";
  // Empty and repeated keywords are left out, so {0} is the wood's name and {1} is "b". That
  // leaves no third one, and "{2}" below yields an empty text.
  record.ObjectiveKeyWordID = {"Wood_Name", "", "b", "Wood_Name"};
  const auto objective = StartObjective(quest_, 1, record);
  const std::string before = objective->LocalizedDescription();
  ASSERT_TRUE(Languages::SetCurrent("FR"));
  Event::LocalizationEventDispatcher::RaiseLanguageChanged("FR");
  EXPECT_NE(objective->LocalizedDescription(), before);
  EXPECT_EQ(objective->LocalizedDescription(), LocalizationManager::Localize("Wood_Name") + ", b");
  EXPECT_EQ(Loaded<ObjectiveInstance>(Saved(objective))->LocalizedDescription(), objective->LocalizedDescription());
  objective->DescriptionID = "{2}";
  EXPECT_EQ(objective->LocalizedDescription(), "");
}

// A failed attempt reports "3 / 5" but takes nothing and leaves Count at 0. After the second gift
// the player has 12, and one completion leaves 7.
TEST_F(ObjectiveRecord, AnOfferingShowsWhatThePlayerHoldsAndTakesItOnce) {
  const auto offering = AskFor("Wood", 5);
  Give("Wood", 3);
  Heard();
  EXPECT_FALSE(offering->IsReadyToComplete());
  EXPECT_FALSE(offering->TryCompleteObjective());
  EXPECT_EQ(Heard(), (Lines{"advance InProgress", "3 / 5"}));
  EXPECT_EQ(offering->Count, 0);

  Give("Wood", 9);
  EXPECT_TRUE(offering->TryCompleteObjective());
  EXPECT_FALSE(offering->TryCompleteObjective());
  EXPECT_EQ(Owned("Wood"), 7);
  // It is saved through a pointer to the base type, and the 5 handed over must still be shown
  // after loading.
  EXPECT_EQ(Loaded<ObjectiveInstance>(Saved<std::shared_ptr<ObjectiveInstance>>(offering))->ProgressCount(), 5);

  offering->Reset(true);
  // Unlike a plain objective, an offering isn't started again by the same call.
  EXPECT_TRUE(!offering->IsStarted() && offering->ProgressCount() == 0);
}

// The 3 in the backpack and the 2 in the stash count together, and paying 5 uses up both.
TEST_F(ObjectiveRecord, AnOfferingNeverTakesAPart) {
  const auto offering = AskFor("Wood", 5);
  Give("Wood", 3);
  Profile().Inventories.GetStashResources()->TryAdd(MakeItem("Wood", 2));  // which isn't built yet
  EXPECT_TRUE(offering->TryCompleteObjective());
  EXPECT_FALSE(Profile().Resources.HasEnoughResource(Data().Resources.GetResource("Wood"), 1));

  const LogLines log;
  // A resource that the tables don't know ends in a logged line and false, not in an exception.
  EXPECT_FALSE(AskFor("Amber", 1)->TryCompleteObjective());
  EXPECT_EQ(log.lines, Lines{"QuestID:[] [ObjectiveOfferingInstance] - Resource data with id:[Amber] not found !"});
}

}  // namespace
}  // namespace Game
