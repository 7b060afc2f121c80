/*
 * Follows a player from the base over the map into an encounter and back, and breaks into that way
 * at awkward moments. TravelToMill takes him from the login to OldMill, from where most tests go
 * on through Profile().Routes. Changes of scene and view are tasks: a test awaits them, or keeps
 * one running while it asks for something else. The end is then read from the view mode, the
 * avatar's position or the outing in the profile.
 */
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/resource_tables.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/network/rooms/net_rooms.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/stock/player_resources.h"
#include "game/quests/quest_manager.h"
#include "game/worldmap/world_map_component.h"
#include "scripted_game.h"

namespace Game {
namespace {

// The map in the real scenes, between the base and a level.
struct Outing : ScriptedGame {
  static HomebaseWorldManagerComponent& Views() { return *Engine::Scenes::FindFirst<HomebaseWorldManagerComponent>(); }
  static WorldMapComponent& Map() { return *Engine::Scenes::FindFirst<WorldMapComponent>(); }
  static float AvatarsDistanceTo(Engine::Vector3 point) {
    return glm::distance(Map().PlayerObject().Transform.Position(), point);
  }

  Encounter TravelToMill() {
    LogIn();
    Quests().SkipFTUEOnboarding();
    Profile().Resources.Currencies.SetQuantity(MetaData().Resources.WaterCurrency, 10);
    Await(SceneChanger().LoadHomeBase(/*force=*/true));
    Await(Views().SwitchToWorld({0, 0, 0}));
    // Keeps further encounters from appearing in the region, where one could get in the way of the
    // tap on OldMill.
    Map().FindRegion("Alderfold")->SetCanSpawnEncounters(false);
    Play("tap object:OldMill\nwait 0.2");
    // The tap has only planned the way; this pays for it. It costs 2 of the 10 water, which is why
    // 8 are left later.
    Map().ConfirmPlayerTravel();
    RunUntil([] { return !Map().Travel().IsTraveling(); });
    return Map().GetEncounter("OldMill");
  }
};

TEST_F(Outing, LeadsFromTheBaseToAnEncounterAndHomeAgain) {
  const auto mill = TravelToMill();
  EXPECT_TRUE(mill->IsRevealed);
  EXPECT_EQ(Profile().Resources.GetCurrencyAmount(MetaData().Resources.WaterCurrency), 8);

  ASSERT_TRUE(Await(Profile().Routes.StartEncounter(mill)));
  AwaitArrival();
  Await(Profile().Routes.BackToWorldMap());
  RunUntil([] { return SceneChanger().IsHomebaseLoaded() && !SceneChanger().IsLoading(); });
  // He comes back to the place he left from, beside the mill, and not to the base.
  EXPECT_LT(AvatarsDistanceTo(mill->EncounterPosition), 1);

  // Listens before the tap, so that the arrival can't be missed.
  Heard arrived(Views().SwitchToBaseEnd);
  Play("wait 1\ntap object:" + Map().Homebase()->Name);
  RunUntil([&] { return !arrived.empty(); });
  EXPECT_EQ(Profile().Map.WorldMapPosition, Profile().Map.BasePosition);
}

TEST_F(Outing, ACallToTheMapWhileTheBaseIsBeingBuiltLeadsThere) {
  LogIn();
  Quests().SkipFTUEOnboarding();
  Profile().Map.CurrentViewMode = CameraViewMode::homebase;
  // Kept and not awaited, because the call to the map has to come in the middle of it.
  const Engine::Task<bool> load = SceneChanger().LoadHomeBase(/*force=*/true);
  RunUntil([] { return SceneChanger().IsHomebaseLoaded(); });
  // Makes sure that the moment is right: the scene is there, but its views aren't set up yet.
  ASSERT_FALSE(Views().IsInitialized());
  Await(Profile().Routes.BackToWorldMapBecauseOfError());
  Await(load);
  AwaitArrival();
  EXPECT_TRUE(!Views().IsHomebase() && Views().WorldRoot()->IsActive());
  EXPECT_EQ(Profile().Map.CurrentViewMode, CameraViewMode::worldMap);
}

TEST_F(Outing, ACallToABattleThatIsOverLeadsToTheMapWithAWord) {
  const auto mill = TravelToMill();
  // Names a room that isn't open. With joining set, StartEncounter must then fail and lead back to
  // the map.
  Net().Rooms.SetTargetGameRoomName("Encounter_of_yesterday");
  EXPECT_FALSE(Await(Profile().Routes.StartEncounter(mill, {.joining = true})));
  AwaitArrival();
  RunUntil([] { return Reads("You can no longer join this battle."); });
  EXPECT_EQ(Profile().Map.CurrentViewMode, CameraViewMode::worldMap);
}

TEST_F(Outing, LeadsIntoTheEncounterThatIsEnteredAtTheDoorOfTheBase) {
  const auto mill = TravelToMill();
  // The way into the base has begun but isn't awaited. The encounter that is started now has to
  // win.
  const Engine::Task<> home = Views().SwitchToHomebase(true);
  ASSERT_TRUE(Await(Profile().Routes.StartEncounter(mill)));
  AwaitArrival();
  EXPECT_EQ(Profile().Outing.EncounterID(), "OldMill");
}

}  // namespace
}  // namespace Game
