/*
 * Runs tracking calls against the fixture's server and then checks what came out at two ends: the
 * report file, which holds one JSON document per line, and the player events that the server was
 * sent. A test first starts the game or logs in, then tracks something, and last reads the reports
 * back by name through Reported. The fields common to events are compared with the live profile
 * and account, so the expected values follow the state at the time of the check.
 */
#include "engine/device/files.h"
#include "engine/online/services/reports.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/item_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/network/client/app_version.h"
#include "game/network/client/net_connection.h"
#include "game/network/players/net_accounts.h"
#include "game/network/store/net_catalog.h"
#include "game/network/tracking/paid_work.h"
#include "game/network/tracking/tracking_consumers.h"
#include "game/network/tracking/tracking_manager.h"
#include "game/profile/stock/player_resources.h"
#include "online_fixture.h"

namespace Game {

class EventTracking : public OnlineFixture {
 protected:
  // Collects the details of the matching reports in file order. Without a match the list is empty,
  // so that at(0) in a test throws instead of reading past the end.
  static std::vector<Engine::Json> Reported(const std::string& name) {
    std::vector<Engine::Json> details;
    const std::string file = Engine::DataFiles().Read(Engine::reportFile);
    for (const std::string_view line : Engine::Split(Engine::Trim(file), '\n')) {
      const Engine::Json report = Engine::ParseJson(line);
      if (report["name"] == name) details.push_back(report["details"]);
    }
    return details;
  }
};

TEST_F(EventTracking, BeginsWithTheLoginAndAddsWhatAllEventsHaveInCommon) {
  StartGame();
  Engine::FrameLoop::Step(0.02);
  // Tracked one frame after the start, this event must leave no trace: both checks below expect
  // exactly one level-up, the one for 7.
  Tracking().TrackLevelUp(6);
  RunUntil([] { return Net().Catalog.IsCatalogLoaded(); });
  Tracking().TrackLevelUp(7);
  Settle();

  // The level arrives as the text "7", while userLevel stays 1: it does not follow the argument of
  // TrackLevelUp.
  const Engine::Json expected = {{"levelUpName", "7"},
                                 {"clientVersion", AppVersion::GetVersion()},
                                 {"isDeveloper", 0},
                                 {"hardCurrencyBalance", Me().Balance("HC")},
                                 {"waterBalance", Profile().Resources.GetQuantityByItemID("Water")},
                                 {"userLevel", 1},
                                 {"abGroupID", Net().Accounts.ABGroup()}};
  // Without this, a missing group would go unnoticed, since it would be missing on both sides of
  // the comparison.
  EXPECT_FALSE(Net().Accounts.ABGroup().empty());
  EXPECT_EQ(Reported("levelup"), std::vector<Engine::Json>(1, expected));
  const auto written = server_.All<Backend::WritePlayerEvent>();
  ASSERT_EQ(written.size(), 1u);
  EXPECT_EQ(written[0].EventName, "LevelUp");
  EXPECT_EQ(written[0].Body, expected);
}

TEST_F(EventTracking, ATransactionIsNamedAfterItsTransactorEvenWithoutATestGroup) {
  // Set before the login, so that the request already fails when the login comes to it.
  server_.Fail("getABSegment");
  LogIn();
  TrackingManager::Products spent;
  spent.push_back(TrackingManager::CreateTransactionVirtualCurrency("HC", 3));
  spent.push_back(TrackingManager::CreateTransactionProduct("Wood", "", 2));
  Tracking().TrackTransaction("TRADE", "skipTimer", "Well", spent, {}, {},
                              TrackingManager::CreateTransactionSeason("A", "forest", 2, 30));

  const Engine::Json report = Reported("transaction").at(0);
  EXPECT_EQ(report["transactionName"], "skipTimer");
  // HC and Wood went into the same list but are reported apart, so Wood is the first item here and
  // HC the only currency.
  EXPECT_EQ(report["productsSpent"]["items"][0]["item"]["itemType"], "Pack");
  EXPECT_EQ(report["productsSpent"]["virtualCurrencies"].size(), 1u);
  EXPECT_EQ(report["parameters"]["seasonTier"], 2);
  EXPECT_EQ(report["parameters"]["abGroupID"], "");
}

TEST_F(EventTracking, PaidWorkSaysWhatItHasCostAndWhatCameOfIt) {
  LogIn();
  UsableItemData& longbow = *MetaData().GetItemByID("Longbow_01");
  ResourceList cost;
  cost.SetQuantity(MetaData().Resources.GetResource("Wood"), 12);
  TrackPaidWork("weaponRepairComplete", "Longbow_01 level 1", cost, longbow.ID(), longbow.Category());

  const Engine::Json report = Reported("transaction").at(0);
  EXPECT_EQ(report["transactionName"], "weaponRepairComplete");
  // Looks at the first item of a side only, which is enough for a cost of one resource.
  const auto product = [&](const char* side) { return report[side]["items"][0]["item"]; };
  EXPECT_EQ(product("productsSpent"), TrackingManager::CreateTransactionProduct("Wood", "Resource", 12)["item"]);
  EXPECT_EQ(product("productsReceived"),
            TrackingManager::CreateTransactionProduct("Longbow_01", longbow.Category()->Name(), 1)["item"]);
}

TEST_F(EventTracking, AConsumerThatFailsStopsNeitherTheCallerNorTheNext) {
  struct Broken : TrackingConsumer {
    Broken() : TrackingConsumer("Broken") {}
    void TrackEvent(const std::string&, Engine::Json&) override { throw std::runtime_error("No"); }
  };
  LogIn();
  Tracking().AddConsumer(std::make_unique<Broken>());
  Tracking().AddConsumer(std::make_unique<EngineAnalyticTrackingConsumer>());
  // An exception that got out of this call would end the test here, so the caller needs no check
  // of its own.
  Tracking().TrackAgeInput(1990);
  EXPECT_EQ(Reported("TrackAgeInput").at(0)["UserID"], Me().Id());
}

}  // namespace Game
