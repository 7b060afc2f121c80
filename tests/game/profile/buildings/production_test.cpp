/*
 * Checks how a building's production store fills with the clock, is emptied into the player's
 * stock and survives a save. Produce rewrites the Bench_1 row and then builds the bench, so a test
 * can pick its own rates and capacities. Time is moved with PassSeconds, and Produced reads the
 * store of the building added last, which is the one the test has just built.
 */
#include "game/data/tables/resource_tables.h"
#include "game/items/inventories/category_inventory.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/buildings/production_resources_instance.h"
#include "game/profile/player_state_fixture.h"
#include "game/profile/save/player_save.h"

namespace Game {
namespace {

class Production : public PlayerStateFixture {
 protected:
  static ProductionResourcesInstance& Produce(const std::string& hourly, const std::string& capacity, int early = 0) {
    Change(BuildingRow("Bench_1"),
           Engine::Format(R"({{"HourlyProductionResources": "{0}", "ProductionResourcesCapacity": "{1}",
                              "ProductionEarlyCollect": {2}}})",
                          hourly, capacity, early));
    return *Build("Bench_1")->ProductionResourcesInstance();
  }
  static int Produced(const std::string& id) {
    return Profile().Homebase.Buildings.back()->ProductionResourcesInstance()->GetAmountOfResourceProduced(
        Data().Resources.GetResource(id));
  }
  static void LeaveRoomForWood(int units) { Give("Wood", 16 * 50 - units); }  // there is no stash yet

  ResourceList collected_;
};

TEST_F(Production, FollowsTheClockAlsoWhileTheGameIsClosed) {
  Produce("Wood:10", "Wood:25");
  // At 10 an hour a unit takes 360 s: 359 s give none, one second more gives the first, and 360 +
  // 5040 = 5400 s give 15. From then on the capacity of 25 is the limit.
  PassSeconds(359);
  EXPECT_EQ(Produced("Wood"), 0);
  PassSeconds(1);
  EXPECT_EQ(Produced("Wood"), 1);
  SaveAndReload();
  PassSeconds(5040);
  EXPECT_EQ(Produced("Wood"), 15);
  PassSeconds(1e6);
  EXPECT_EQ(Produced("Wood"), 25);
  PassSeconds(-2e6);
  EXPECT_EQ(Produced("Wood"), 0) << "a clock that went back takes nothing";
}

TEST_F(Production, BeginsWithTheReveal) {
  const auto garden = HomebaseItemInstance::Create(BuildingRow("Garden_1"));
  EXPECT_EQ(garden->ProductionResourcesInstance(), nullptr);
  // The production object is created by the reveal, so callers have to expect null before it, and
  // also from a building that produces nothing, such as the armory.
  garden->SetRevealed(true);
  EXPECT_NE(garden->ProductionResourcesInstance(), nullptr);
  EXPECT_EQ(Build("Armory_1")->ProductionResourcesInstance(), nullptr);
}

TEST_F(Production, NeedsItsLeastAmountAndAtLeastAUnit) {
  EXPECT_EQ(Produce("Wood:10", "Wood:25").CollectAvailableResources(collected_), ResponseStatus::NothingToCollect);
  auto& production = Produce("Wood:10", "Wood:25", 5);
  // Four units are below the early-collect amount of 5 and stay in the store; the fifth, 360 s
  // later, releases them together.
  PassSeconds(4 * 360);
  EXPECT_EQ(production.CollectAvailableResources(collected_), ResponseStatus::NothingToCollect);
  PassSeconds(360);
  // Cleared first, so that the check at the end proves that collecting marks the profile.
  Profile().Save.ProfileChanged = false;
  EXPECT_EQ(production.CollectAvailableResources(collected_), ResponseStatus::Success);
  EXPECT_EQ(collected_, ResourceList("Wood:5"));
  EXPECT_EQ(Owned("Wood"), 5);
  EXPECT_EQ(Produced("Wood"), 0);
  EXPECT_TRUE(Profile().Save.ProfileChanged);
}

TEST_F(Production, KeepsWhatDoesNotFit) {
  auto& production = Produce("Wood:7,Stone:7", "Wood:8,Stone:8");
  // Gives 793 wood, so 7 of the 8 units produced fit and one stays in the store, while the stone
  // finds no room.
  LeaveRoomForWood(7);
  PassSeconds(1e5);
  EXPECT_EQ(production.CollectAvailableResources(collected_), ResponseStatus::StorageFull);
  EXPECT_EQ(collected_, ResourceList("Wood:7"));
  EXPECT_EQ(Produced("Wood"), 1) << "although a unit takes no whole number of seconds";
  EXPECT_EQ(Produced("Stone"), 8);
}

TEST_F(Production, GoesOnThroughAnUpgradeAtTheNewRate) {
  const auto garden = Build("Garden_1");  // 60 an hour, then 120
  PassSeconds(1800);
  // Time that has already run counts at the new rate: 1800 s at 120 an hour make 60, where the old
  // rate gave 30. The hidden building keeps producing, so 2400 s make 80.
  garden->ApplyUpgrade(&BuildingRow("Garden_2"),
                       TimerInstance(TimerType::Upgrading, ServerClock::GetServerTime(), 600));
  garden->SetRevealed(false);
  EXPECT_EQ(Produced("Food"), 60);
  PassSeconds(600);
  garden->SetRevealed(true);
  EXPECT_EQ(Produced("Food"), 80);
}

TEST_F(Production, ARefillFillsTheStoreAndThePlayersWater) {
  Build("Well_1")->ProductionResourcesInstance()->Refill();
  EXPECT_EQ(Produced("Water"), 20);
  EXPECT_EQ(Owned("Water"), 20);
  // Unlike the water, refilled wood stays in the store and does not reach the player.
  Produce("Wood:7", "Wood:1").Refill();
  EXPECT_EQ(Produced("Wood"), 1);
  EXPECT_EQ(Owned("Wood"), 0);
}

TEST_F(Production, DropsAResourceThatIsGone) {
  Produce("Wood:10,Stone:10", "Wood:5,Stone:5");
  Engine::Json saved = Saved(Profile().Homebase.Buildings.back());
  // A saved resource whose ID is not known is left out on loading, and the stone beside it still
  // fills to its 5.
  saved["ProductionResourcesInstance"]["Resources"][0]["ResourceID"] = "Amber";
  PassSeconds(1e5);
  EXPECT_EQ(Loaded<HomebaseItemInstance>(saved)->ProductionResourcesInstance()->GetResourcesProduced(),
            ResourceList("Stone:5"));
}

}  // namespace
}  // namespace Game
