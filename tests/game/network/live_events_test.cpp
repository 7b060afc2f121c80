/*
 * Feeds made-up event documents to LiveContent and checks how they are merged, looked up and
 * announced. Fetch wraps a list of events the way the backend's fetchEvents answer does, so each
 * document takes the normal path through the connection. Events stay from one fetch to the next,
 * which is why the order of the documents matters. The last test leaves the connection out.
 */
#include "game/data/records/quests/quest_data.h"
#include "game/network/client/net_configuration.h"
#include "game/network/live/live_event.h"
#include "game/network/live/net_live_content.h"
#include "game/profile/map/encounter_instance.h"
#include "online_fixture.h"

namespace Game {

class LiveEventsDocument : public OnlineFixture {
 protected:
  void Fetch(const char* events) {
    const Engine::Json document = {{"Events", Engine::ParseJson(events)}};
    server_.AnswerWith("fetchEvents", {.Result = {{"response", {{"Data", {{"x", document}}}}}}});
    Net().LiveContent.FetchEvents();
    Settle();
  }
};

TEST_F(LiveEventsDocument, MergesAccumulateUntilItBeginsAgain) {
  LogIn();
  Heard fetches(Net().LiveContent.OnEventsFetched);
  Fetch(R"([{"ID": "A", "Title": "First", "EncounterID": "Marsh", "Enabled": true}, {"ID": "B"}])");
  // Has no ID, yet its title goes to the first event, and the null leaves "Marsh" in place. The
  // broken document after it changes nothing and isn't announced, so four fetches give three
  // announcements. The empty list removes neither event.
  Fetch(R"([{"Title": "Second", "EncounterID": null}])");
  Fetch(R"([{"Title": "Broken", "EventTiers": 5}])");
  Fetch("[]");
  EXPECT_EQ(fetches.size(), 3u);
  ASSERT_EQ(Net().LiveContent.Events().size(), 2u);
  EXPECT_EQ(Net().LiveContent.GetEventFromEncounterID("Marsh")->Title, "Second");

  Net().LiveContent.FetchEventsLocally();
  EXPECT_FALSE(Net().LiveContent.GetEventFromEncounterID("Marsh"));
}

TEST_F(LiveEventsDocument, ADisabledEventIsStillFoundByItsOwnEncounter) {
  LogIn();
  Fetch(R"([{"ID": "A", "EncounterID": "Marsh", "Enabled": false,
             "EncounterCustomData": {"SceneWeathers": ["Rain"], "Modules": [{"Position": {"x": 1, "y": 0, "z": 2}}]},
             "EventTiers": [{"Requirements": {"LevelRange": [5, 10]}, "QuestData": {"ID": "Tier1"}}]}])");
  // A disabled event isn't offered for its EncounterID. An encounter that already carries its
  // EventID still finds it, so that one in progress keeps its data.
  EXPECT_FALSE(Net().LiveContent.GetEventFromEncounterID("Marsh"));
  EncounterInstance encounter;
  encounter.EventID = "A";
  const auto event = Net().LiveContent.GetEventRelatedToEncounter(encounter);
  ASSERT_TRUE(event);
  EXPECT_EQ(Net().LiveContent.WorldMapCustomEncounters().front(), event);
  EXPECT_EQ(event->GetConvertedEncounterData()->ID(), "A");
  EXPECT_EQ(event->EncounterCustomData->Modules.at(0).Position.z, 2);
  EXPECT_TRUE(event->EventTiers.at(0).IsQuestId("Tier1"));
  // The upper end of the level range belongs to it: for 5 to 10, level 10 fits and 11 doesn't.
  EXPECT_TRUE(event->EventTiers[0].IsEventTierForLevel(10));
  EXPECT_FALSE(event->EventTiers[0].IsEventTierForLevel(11));
}

TEST_F(LiveEventsDocument, TheTestersDocumentNeedsNoConnection) {
  StartGame();
  Heard fetches(Net().LiveContent.OnEventsFetched);
  Net().LiveContent.FetchEvents();
  EXPECT_TRUE(fetches.empty());
  Net().Configuration.DebugRemoteEvents = true;
  // No Settle follows, so the document has to be announced within the call itself.
  Net().LiveContent.FetchEvents();
  EXPECT_EQ(fetches.size(), 1u);
}

}  // namespace Game
