/*
 * Checks how dated overrides from a published document change game records and are taken back
 * again. A test publishes entries on the fixture's server, moves the server clock to a chosen day
 * and polls. It then compares the records with what they held at login or with the override.
 */
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/network/live/remote_data_component.h"
#include "game/profile/clock/server_clock.h"
#include "online_fixture.h"

namespace Game {

class RemoteDocument : public OnlineFixture {
 protected:
  RemoteDocument() {
    LogIn();
    // Read before a test publishes an entry, so this is the value the record has to return to.
    shipped_ = Wood().HCValue();
  }
  static RemoteDataComponent& Remote() { return *Net().Object().Get<RemoteDataComponent>(); }
  static ResourceData& Wood() { return *MetaData().Resources.GetResource("Wood"); }

  // The entry ends as lastDay begins, so one made with 5 is over on day 7. Empty changes still
  // name a record, since ID and type are merged in here.
  static Engine::Json Entry(const char* id, int lastDay, Engine::Json changes, const char* row = "Wood") {
    changes.update({{"$ID", row}, {"$__Type", "ResourceData"}});
    return {{"ID", id},
            {"From", "2030-01-01T00:00:00Z"},
            {"To", Engine::ToText(Engine::DateOf(2030, 1, lastDay))},
            {"Data", Engine::Json::array({changes})}};
  }
  void Publish(const std::vector<Engine::Json>& entries) {
    server_.Publish("remoteData.json", Engine::PrintJson({{"News", entries}}));
  }
  static void PollOn(int day) {
    ServerClock::SkipServerTime(Engine::DateOf(2030, 1, day));
    Remote().DebugReload();
    Remote().CheckRemoteData();
    Settle();
  }

  float shipped_;
};

TEST_F(RemoteDocument, TwoEntriesOnOneFieldLeaveNoTraceWhicheverEndsFirst) {
  for (const auto& [firstEnds, secondEnds, left, leftValue] :
       {std::tuple(5, 10, "Second", 22.f), std::tuple(10, 5, "First", 11.f)}) {
    // On day 2 both entries run and the later one in the list wins with 22. On day 7 the ends 5
    // and 10 leave Second with 22, while 10 and 5 leave First with 11.
    Publish({Entry("First", firstEnds, {{"HCValue", 11}}), Entry("Second", secondEnds, {{"HCValue", 22}})});
    PollOn(2);
    EXPECT_EQ(Wood().HCValue(), 22);
    PollOn(7);
    EXPECT_EQ(Wood().HCValue(), leftValue);
    ASSERT_TRUE(Wood().LiveEvent());
    EXPECT_EQ(Wood().LiveEvent()->ID, left);
    PollOn(12);
    EXPECT_EQ(Wood().HCValue(), shipped_);
    EXPECT_FALSE(Wood().LiveEvent());
  }
}

TEST_F(RemoteDocument, ADocumentIsAppliedOnceAndTakenBackWhenItGoes) {
  Heard changes(Remote().RemoteDataChanged);
  Publish({Entry("First", 9, {{"HCValue", 11}}), Entry("Second", 9, {{"HCValue", 22}}), Entry("Idle", 9, {})});
  PollOn(2);
  PollOn(3);
  EXPECT_EQ(changes.size(), 1u);

  server_.Publish("remoteData.json", std::nullopt);
  PollOn(4);
  EXPECT_EQ(changes.size(), 2u);
  EXPECT_EQ(Wood().HCValue(), shipped_);
  EXPECT_TRUE(Remote().LiveEvents().empty());
}

TEST_F(RemoteDocument, AValueThatDoesNotFitCostsOnlyItsOverride) {
  // The text given for Priority costs this entry its fitting HCValue of 11 as well, while the
  // entry for Stone still applies.
  Publish({Entry("Broken", 9, {{"HCValue", 11}, {"Priority", "high"}}), Entry("Sound", 9, {{"HCValue", 22}}, "Stone")});
  PollOn(2);
  EXPECT_EQ(Wood().HCValue(), shipped_);
  EXPECT_EQ(MetaData().Resources.GetResource("Stone")->HCValue(), 22);
}

TEST_F(RemoteDocument, IsPolledByItself) {
  Engine::Json entry = Entry("Always", 1, {{"HCValue", 11}});
  // Dates this wide keep the entry in force whatever the clock says. No check is called here, so
  // the component has to poll by itself.
  entry.update({{"From", "2000-01-01T00:00:00Z"}, {"To", "2999-01-01T00:00:00Z"}});
  Publish({entry});
  Remote().DebugReload();
  RunUntil([] { return Wood().HCValue() == 11; });
}

}  // namespace Game
