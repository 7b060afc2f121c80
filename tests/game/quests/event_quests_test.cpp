/*
 * Follows quests that a live event brings, from the server's answer through the quest's graph to
 * its reward. Publish makes the server answer with one event of two level tiers, fetches it and
 * waits. The quest manager then has the quest of the fitting tier, and raising the completed
 * encounter moves it on. Publishing again with the same start date stands for a later fetch of the
 * same event, and an end date in the past ends it. Two tests also imitate a new run of the game,
 * with a reset or a saved quest.
 */
#include "game/core/events/encounter_event_dispatcher.h"
#include "game/data/tables/building_tables.h"
#include "game/data/tables/encounter_tables.h"
#include "game/network/live/net_live_content.h"
#include "game/network/players/network_objects.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/player_places.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/screens/journal/journal_menu.h"
#include "online_fixture.h"
#include "quest_fixture.h"

namespace Game {
namespace {

class EventQuests : public OnlineFixture {
 protected:
  EventQuests() {
    // The event's Addressable, Test_Hunt, leads to this graph. The level it requires is a variable
    // that the event fills in.
    WriteQuestGraph("Hunt", R"({"action": "QuestObjectivePlayerReachLevel", "UID": "level",
                                "LevelRequired": {"variable": "Level"}})",
                    R"({"variable": "ObjectiveStart_QuestID"})");
    LogIn();
    Quests().SkipFTUEOnboarding();
    Quests().StartQuestFSM();
    Settle();
  }

  void Publish(const std::string& end) {
    // The end date is spliced in between two raw strings. The tiers cover levels 0 to 4 and 5 to 9
    // without overlap, so at most one of them fits.
    const Engine::Json document = Engine::ParseJson(R"({"Events": [{
        "ID": "Hunt", "QuestID": "Hunt", "EncounterID": "OldMill", "Enabled": true, "From": "2020-01-01T00:00:00Z",
        "To": ")" + end + R"(", "EventTiers": [
          {"Requirements": {"LevelRange": [0, 4]},
           "QuestData": {"ID": "Low", "Category": "Event", "AutoStart": false, "RewardOnComplete": "DailyReward"},
           "FSMQuestData": {"Addressable": "Test_Hunt",
                            "Variables": [{"Key": "ObjectiveStart_QuestID"}, {"Key": "Level", "Value": "4"}]}},
          {"Requirements": {"LevelRange": [5, 9]}, "QuestData": {"ID": "High", "Category": "Event"}}]}]})");
    server_.AnswerWith("fetchEvents", {.Result = {{"response", {{"Data", {{"x", document}}}}}}});
    Net().LiveContent.FetchEvents();
    Settle();
  }
  static QuestManager::QuestList OfEvents() { return Quests().GetQuests(std::array{EQuestCategory::Event}); }
};

TEST_F(EventQuests, TheFittingTierRunsItsGraphUntilTheEventEndsAndPays) {
  Publish("2999-01-01T00:00:00Z");
  ASSERT_EQ(OfEvents().size(), 1u);
  const auto quest = OfEvents().front();
  // The ID joins the event's ID, the tier's ID and the start date, so a fetch of the same run
  // finds the same quest again.
  EXPECT_EQ(quest->QuestID, "HuntLow-2020-01-01T00:00:00Z");
  EXPECT_TRUE(JournalMenu::IsQuestActive(*quest));
  ASSERT_TRUE(quest->Objective());
  // The 4 arrives as text in the tier's variables and has to become a number in the objective.
  EXPECT_EQ(quest->Objective()->AmountRequired, 4);

  // The tier says AutoStart false, so the test starts the quest itself.
  quest->StartQuestProgress(/*force=*/false);
  Publish("2999-01-01T00:00:00Z");
  Event::EncounterEventDispatcher::RaiseEncounterCompleted(
      Profile().Places.CreateEncounter(*MetaData().Encounters.GetEncounter("OldMill")));
  EXPECT_TRUE(quest->IsReadyToClaim()) << "a fetch leaves it in progress";

  // The event is over now, so its quest leaves the list, and its reward goes to the inbox without
  // a claim. The local pointer keeps the quest available for the checks.
  Publish("2020-02-01T00:00:00Z");
  EXPECT_TRUE(OfEvents().empty());
  EXPECT_FALSE(JournalMenu::IsQuestActive(*quest));
  EXPECT_FALSE(Profile().Inbox.InboxInventoryMessages.empty());
}

TEST_F(EventQuests, ATierThatThePlayerOutgrewGoesOnInTheNextRun) {
  Publish("2999-01-01T00:00:00Z");
  const auto quest = OfEvents().front();
  quest->StartQuestProgress(/*force=*/false);
  // A headquarters of level 5 puts the player in the second tier, while the quest already started
  // belongs to the first. The reset, preparation and start that follow stand for the next run.
  Profile().Homebase.HQ =
      HomebaseItemInstance::Create(*MetaData().Buildings.GetBuildingBySubCategory("Headquarters", 5), {9, 9});
  Quests().Reset();
  Quests().PrepareQuests();
  Quests().StartQuestFSM();
  Publish("2999-01-01T00:00:00Z");
  EXPECT_TRUE(quest->Objective() && quest->Objective()->ActionTaskObjective) << "its graph runs";
}

// A saved quest is there before the server has told of its event.
TEST_F(EventQuests, AQuestOfAnEarlierRunHearsOfItsEncounterOnceItsEventIsKnown) {
  Publish("2999-01-01T00:00:00Z");
  // A reference into the quest book, so that assigning to it below replaces the stored quest
  // itself.
  Quest& entry = *std::ranges::find(Profile().Quests.Grimoire, OfEvents().front());
  entry->StartQuestProgress(/*force=*/false);
  // The local fetch takes away the knowledge of the published event. The quest read back from its
  // saved form is therefore invalid at first, and as a new object it has none of the old one's
  // listeners.
  Net().LiveContent.FetchEventsLocally();
  entry = DeserializeNetworkObject<Quest>(SerializeNetworkObject(entry));
  const auto quest = entry;
  ASSERT_TRUE(quest->IsInvalid());

  // Once the event is known again the quest must listen for its encounter, or the completion
  // raised next would pass it by.
  Publish("2999-01-01T00:00:00Z");
  Event::EncounterEventDispatcher::RaiseEncounterCompleted(
      Profile().Places.CreateEncounter(*MetaData().Encounters.GetEncounter("OldMill")));
  EXPECT_TRUE(quest->IsReadyToClaim());
}

}  // namespace
}  // namespace Game
