/*
 * Runs one quest graph that adds, upgrades, finds and removes a well, and checks the homebase in
 * between.
 */
#include "game/core/events/home_world_event_dispatcher.h"
#include "game/profile/buildings/player_homebase.h"
#include "quest_fixture.h"

namespace Game {
namespace {

using BuildingHelpers = QuestFixture;

TEST_F(BuildingHelpers, AddUpgradeAtHomeAndRemove) {
  Place("Headquarters_3");
  Give(backpack, ResourceList("Wood:20,Stone:20"));
  SetGems(1000);
  // The wait for A holds the graph after the upgrade, so the level can be checked before the well
  // is removed. GetBuildingsByID stores its result in the variable Wells, from which
  // RemoveBuilding takes its list.
  const Quest quest = Begin(R"(
      {"action": "AddBuilding", "UID": "add", "buildingName": "Well", "x": 3, "y": 4, "ignoreBasicValidation": true},
      {"action": "AutoUpgradeAndRevealBuilding", "UID": "deepen", "BuildingSubCategoryID": "well"},)" +
                            WaitFor("A") + R"(,
      {"action": "GetBuildingsByID", "UID": "find", "buildingID": "Well", "VariableSet": {"variable": "Wells"}},
      {"action": "RemoveBuilding", "UID": "fill", "buildingList": {"variable": "Wells"}})");
  Frames(10);
  const Building well = Profile().Homebase.Buildings.back();
  EXPECT_EQ(well->ID(), "Well_1");
  EXPECT_EQ(well->GridPosition, Engine::Vector2(3, 4));
  // The upgrade is looked for after the player has entered the homebase, so the event is raised
  // before the graphs run on.
  Event::HomeWorldEventDispatcher::RaiseEnterHomebase();
  RunGraphs();
  EXPECT_EQ(well->Level(), 2);
  Click("A");
  EXPECT_TRUE(quest->IsCompleted());
  EXPECT_EQ(Profile().Homebase.Buildings, std::vector{Profile().Homebase.HQ});
}

}  // namespace
}  // namespace Game
