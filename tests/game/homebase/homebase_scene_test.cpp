/*
 * Plays the loaded homebase against the test server: going to the world map and back, the marker's
 * waypoints and waits, a lost connection, and a visit to another player's base. The fixture logs
 * in and gives the profile its buildings; only then does a test call GoHome, since the scene puts
 * up what the profile holds. Several tests compare View, a summary in one line, with atHome or
 * onTheMap. The last two need no scene and only read a visited base from its text.
 */
#include "engine/navigation/navigation.h"
#include "game/characters/player/player_component.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/homebase/placement/base_building_placement.h"
#include "game/homebase/placement/building_placement_component.h"
#include "game/homebase/placement/visited_base.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/input/input_manager_component.h"
#include "game/network/client/net_connection.h"
#include "game/network/players/network_objects.h"
#include "game/network/players/player_manager.h"
#include "game/network/rooms/room_network_async.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/buildings/production_resources_instance.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_routes.h"
#include "game/tutorial/guide/steps.h"
#include "game/tutorial/guide/ways.h"
#include "scripted_game.h"

namespace Game {
namespace {

class HomebaseScene : public ScriptedGame {
 protected:
  using Buildings = std::vector<Building>;

  HomebaseScene() {
    LogIn();
    Quests().SkipFTUEOnboarding();
    Profile().Homebase.Buildings = Settlement("Headquarters_1");
    // HQ has to be the very object that stands first in the list, as the scene's component is
    // looked up by its pointer.
    Profile().Homebase.HQ = Profile().Homebase.Buildings.front();
  }
  static Buildings Settlement(const std::string& headquarters) {
    Buildings buildings;
    for (const std::string& id : {headquarters, std::string("Furnace_1"), std::string("Watchtower_1")}) {
      // The cell follows from how many buildings there are already: (9, 9), then (6, 5), then (3,
      // 1).
      const Engine::Vector2 cell{9 - 3 * static_cast<int>(buildings.size()),
                                 9 - 4 * static_cast<int>(buildings.size())};
      buildings.push_back(HomebaseItemInstance::Create(*MetaData().Database.GetObjectAs<HomebaseItemData>(id), cell));
      buildings.back()->SetRevealed(true);
    }
    return buildings;
  }
  // A failed assertion leaves only this function, so the test itself goes on after it.
  static void GoHome() { ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true))); }
  // Needs a loaded homebase scene, for the result of the search is used unchecked. The same goes
  // for View.
  static HomebaseWorldManagerComponent& Manager() {
    return *Engine::Scenes::FindFirst<HomebaseWorldManagerComponent>();
  }

  // What a player has before him.
  static std::string View() {
    return Engine::Format("{0} buildings, {1} characters, map {2}, {3}, gestures {4}",
                          Engine::Scenes::FindAll<BuildingComponent>().size(),
                          Engine::Scenes::FindAll<PlayerComponent>().size(),
                          Manager().WorldRoot()->IsActive() ? "on" : "off", Profile().Map.CurrentViewMode,
                          WorldInput().IsInputManagerActive ? "on" : "off");
  }
  static constexpr char atHome[] = "3 buildings, 1 characters, map off, homebase, gestures on";
  static constexpr char onTheMap[] = "0 buildings, 0 characters, map on, worldMap, gestures on";
};

TEST_F(HomebaseScene, LeadsToTheMapAndBack) {
  GoHome();
  // Loading alone leaves the view mode unknown. It takes a switch to make it homebase, which is
  // why atHome is not expected here.
  EXPECT_EQ(View(), "3 buildings, 1 characters, map off, unknown, gestures on");
  EXPECT_EQ(Manager().WorldRoot()->Name, "Progression_Worldmap");
  int selected = 0;
  Manager().buildingPlacement()->EmptyCellSelected.Subscribe(Manager(), [&](CellComponent&) { ++selected; });
  Play("tap 900,500");
  EXPECT_EQ(selected, 1);
  const Engine::GameObject& tree = *Engine::Scenes::FindObject("Saplings")->Children().front();
  // Without a mesh no point would be found near the tree either, and the next check would pass for
  // the wrong reason.
  ASSERT_TRUE(Engine::Navigation::HasMesh());
  EXPECT_FALSE(Engine::Navigation::NearestPoint(tree.Transform.Position(), 0.3f)) << "one can walk through trees";

  Await(Manager().SwitchToWorld({0, 0, 0}));
  EXPECT_EQ(View(), onTheMap);
  // Listens before the switch begins, so that the event can't be missed. The test waits for the
  // task and for the event, as one need not come with the other.
  Heard arrived(Manager().SwitchToBaseEnd);
  Await(Manager().SwitchToHomebase(false));
  RunUntil([&] { return !arrived.empty(); });
  EXPECT_EQ(View(), atHome);
}

TEST_F(HomebaseScene, TheMarkerLeavesTheViewToWhoPlacesADefence) {
  GoHome();
  Play("wait 1");
  const Waypoint hall = Waypoint::Over(&BuildingComponent::Of(Profile().Homebase.HQ.get())->Object(), 1);
  auto& placement = *Engine::Scenes::FindFirst<BaseBuildingPlacement>();
  placement.StartPreview(*MetaData().Database.GetObjectAs<HomebaseItemData>("Watchtower_1"));
  Play("wait 2");  // the view has moved on to the ground of the defences
  // The same hall gives true while the placement is on and false once it is cancelled, so the
  // answer turns on the placement and not on the hall.
  EXPECT_TRUE(Ways::BringIntoView(hall));
  placement.BaseDefenseComponent->CancelPlacement();
  EXPECT_FALSE(Ways::BringIntoView(hall));
}

TEST_F(HomebaseScene, TheMarkerTellsHowLongTheWellTakes) {
  const auto well = HomebaseItemInstance::Create(*MetaData().Database.GetObjectAs<HomebaseItemData>("Well_1"), {2, 2});
  well->SetRevealed(true);
  // The well gets its resources and joins the profile before the scene is loaded, so that it
  // stands there when the marker's step is asked for.
  well->ProductionResourcesInstance()->InitializeResources();
  Profile().Homebase.Buildings.push_back(well);
  GoHome();
  Play("wait 1");
  const Step wait = Steps::CollectFrom(well);
  ASSERT_TRUE(wait.IsAWait() && wait.At);
  // Waiting for an amount of 20 ends later than waiting for the first thing to collect.
  EXPECT_GT(Steps::AwaitAt(well, 20).Until, wait.Until);
  // Moving the clock just to the end of the wait is enough to turn the step into one that can be
  // done.
  ServerClock::SkipServerTime(wait.Until);
  EXPECT_TRUE(Steps::CollectFrom(well).IsToDo());
}

TEST_F(HomebaseScene, BeginsOnTheMapAndGoesByTheLaterOfTwoSwitches) {
  Profile().Map.CurrentViewMode = CameraViewMode::worldMap;
  GoHome();
  EXPECT_EQ(View(), onTheMap);

  // Kept and not awaited, so that it is still under way 0.2 seconds later when the switch to the
  // map overtakes it. The map has to win, and a later switch home has to work as usual.
  const Engine::Task<> overtaken = Manager().SwitchToHomebase(true);
  Play("wait 0.2");
  Await(Manager().SwitchToWorld({0, 0, 0}));
  EXPECT_EQ(View(), onTheMap);
  Await(Manager().SwitchToHomebase(true));
  EXPECT_EQ(View(), atHome);
  // The last building is the watchtower, a defence. The home grid ends at 16, so a z above 50
  // shows that it was put on the defences' ground.
  EXPECT_GT(BuildingComponent::Of(Profile().Homebase.Buildings.back().get())->Object().Transform.Position().z, 50);
}

TEST_F(HomebaseScene, ALostLineOpensTheMapAndTheWayHomeThenLeadsToTheTitle) {
  GoHome();
  Heard onMap(Manager().SwitchToWorldEnd);
  // Only the line to the rooms breaks here, and the player lands on the map. The server as a whole
  // goes out of reach further down, and then the way home ends at the title.
  server_.BreakLines(Engine::OnlineService::Rooms);
  RunUntil([&] { return !onMap.empty(); });
  EXPECT_EQ(View(), onTheMap);

  server_.SetReachable(false);
  const Engine::Task<> home = Manager().SwitchToHomebase(true);
  RunUntil([] { return SceneChanger().IsInSplashScreen(); });
}

TEST_F(HomebaseScene, NothingOfAVisitedBaseSticksToTheVisitor) {
  TestPlayer host(server_, "host");
  host.Ask(Backend::SetDisplayName{"Ivo"});
  // Published as public, because the visitor reads it as another player.
  host.Ask(Backend::UpdateUserData{{{"Base", SerializeNetworkObject(Settlement("Headquarters_4"))}},
                                   Backend::Permission::Public});
  GoHome();
  Profile().Routes.VisitPlayerBase(host.Id());
  // The visit goes on loading after the call, so both the scene and the end of the loading are
  // awaited.
  RunUntil([] { return Engine::Scenes::Find("BaseDefenseVisit") && !SceneChanger().IsLoading(); });
  PlayerDirectory().FetchPublicUserdata(host.Id());
  Settle();
  EXPECT_EQ(Engine::Scenes::FindAll<BuildingComponent>().size(), 3);
  EXPECT_EQ(Manager().buildingPlacement()->Buildings().front()->Data()->ID(), "Headquarters_4");
  // The visited hall is Headquarters_4, yet the visitor's own level stays that of his
  // Headquarters_1.
  EXPECT_EQ(PlayerFacts().HQLevel(), 1);

  Play("tap BackHomeButton");
  RunUntil([] { return SceneChanger().IsHomebaseLoaded() && !SceneChanger().IsLoading(); });
  EXPECT_EQ(View(), atHome);
}

TEST_F(HomebaseScene, AVisitedTextBringsOnlyBuildingsThatAreKnown) {
  EXPECT_TRUE(ReadVisitedBase("[{broken").empty());
  // Null, an unknown ID, a type that is no building and a type that does not exist are each passed
  // over without spoiling the rest, so one well remains. Broken text gives an empty list.
  const Buildings read = ReadVisitedBase(R"([null, {"ID": "Castle_1", "Level": 1}, {"ID": "Well_1", "Level": 1},
      {"$type": "Game.EncounterInstance", "ID": "Well_1", "Level": 1}, {"$type": "Nothing", "ID": "Well_1", "Level": 1}])");
  ASSERT_EQ(read.size(), 1);
  EXPECT_EQ(read.front()->ID(), "Well_1");
}

TEST_F(HomebaseScene, AVisitedBaseHasNoMoreThanItsOwnerCanBuild) {
  Buildings published;
  for (int number = 0; number < 1'000; ++number) {
    for (const char* id : {"Well_1", "Bench_1"}) {
      published.push_back(HomebaseItemInstance::Create(*MetaData().Database.GetObjectAs<HomebaseItemData>(id)));
    }
  }
  // Of the 2,000 buildings published five are left: one of one kind and four of the other.
  EXPECT_EQ(ReadVisitedBase(SerializeNetworkObject(published)).size(), 1 + 4);
}

}  // namespace
}  // namespace Game
