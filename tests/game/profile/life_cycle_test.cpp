/*
 * Follows a profile from its first start through saving, choosing a faction, reset and self test
 * to its destruction, then checks how failing and cancelled requests are reported. Changes go
 * through the profile's parts or ProfileCommands; those made as tasks have to be awaited before
 * their status is read, unless they are refused at once. SaveAndReload stands between a change and
 * the check that it lasts.
 */
#include "engine/device/files.h"
#include "engine/json/json.h"
#include "engine/reflect/value.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/records/world/world_map_data.h"
#include "game/data/tables/building_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/profile/buildings/player_construction.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/map/player_map.h"
#include "game/profile/operations/operation_tasks.h"
#include "game/profile/operations/request_contexts.h"
#include "game/profile/player/player_experience.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/profile_commands.h"
#include "game/profile/save/player_save.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "log_lines.h"
#include "profile_fixture.h"

namespace Game {
namespace {

using ProfileLife = ProfileFixture;

TEST_F(ProfileLife, BeginsNewAndIsLoadedTheNextTime) {
  EXPECT_TRUE(Profile().IsNew && Profile().IsLoaded);
  EXPECT_EQ(Profile().Identity.Player.Level(), 1);
  EXPECT_EQ(Profile().Map.BasePosition, Data().WorldMap.GetFaction("forest")->HomebasePosition());
  EXPECT_EQ(Profile().Map.CurrentWorldmap, Data().WorldMap.GetWorldmap("Progression"));
  const size_t blueprints = Profile().Crafting.Blueprints.size();
  EXPECT_GT(blueprints, 0u);
  EXPECT_TRUE(Profile().Stock.AddItemInTradeToSell(MakeItem("Wood"), 1) &&
              Profile().Stock.AddItemInTransform(MakeItem("Wood"), 1));
  // No season has been chosen yet, and an unset one is left out of the save.
  EXPECT_FALSE(Engine::ParseJson(Profile().Save.GetSaveAsString()).contains("FactionSeasonID"));

  EXPECT_EQ(Await(Profile().Identity.ChangePlayerNameTask({}, "Ivo")).Status, ResponseStatus::Success);
  // Differs from the faction's own place, so the reload shows that the saved position wins over
  // the one a new profile gets.
  Profile().Map.BasePosition = {1, 2, 3};
  SaveAndReload();
  EXPECT_TRUE(!Profile().IsNew && Profile().IsLoaded);
  EXPECT_EQ(Profile().Identity.PlayerName(), "Ivo");
  EXPECT_EQ(Profile().Map.BasePosition, Engine::Vector3(1, 2, 3));
  EXPECT_EQ(Profile().Map.CurrentWorldmap, Data().WorldMap.GetWorldmap("Progression"));
  // The starting blueprints must not be handed out a second time on loading.
  EXPECT_EQ(Profile().Crafting.Blueprints.size(), blueprints);
}

TEST_F(ProfileLife, ChoosingAFactionMovesTheBase) {
  const Engine::Task<ServerResponse> refused = Profile().Identity.SetFactionTask({}, nullptr, "");
  ASSERT_TRUE(refused.IsCompleted()) << "a refusal makes no pause";
  EXPECT_EQ(refused.Result().Status, ResponseStatus::InvalidFaction);

  const FactionData* tundra = Data().WorldMap.GetFaction("tundra");
  Engine::CancellationSource screen;
  const Engine::Task<ServerResponse> choice = Profile().Identity.SetFactionTask(screen.Token(), tundra, "Season1");
  // Cancelling ends the wait for the answer, not the change: SetFactionTask has already applied
  // it, so the awaiting caller gets an exception although the faction is set.
  screen.Cancel();
  EXPECT_THROW(Await(choice), Engine::OperationCanceled);
  EXPECT_EQ(Profile().Identity.Faction(), tundra) << "the change was made all the same";
  EXPECT_EQ(Profile().Identity.FactionSeasonID, "Season1");
  EXPECT_EQ(Profile().Map.BasePosition, tundra->HomebasePosition());
  EXPECT_EQ(Profile().Map.WorldMapPosition, tundra->HomebasePosition() + Profile().Map.CurrentWorldmap->Position());
}

TEST_F(ProfileLife, AResetTakesTheBelongingsAndKeepsWhatWasLearned) {
  ProfileCommands::Debug_SelectFaction("tundra");
  ProfileCommands::Debug_AddHardCurrency(-500);
  EXPECT_EQ(Profile().Resources.GetCurrencyAmount(Data().Resources.HardCurrency), 500);
  Profile().Experience.AddXP(100);
  Profile().Construction.ApplyCreateBuilding(*FindByID(Data().Buildings.buildingData, "Headquarters_1"), {0, 0}, 0,
                                             /*instant=*/true);
  Profile().Stock.TryAddItemIntoBackpackAndStash(MakeItem("Wood", 5));
  Profile().Map.BasePosition = {1, 2, 3};

  Profile().ResetProfile();
  EXPECT_TRUE(Profile().Homebase.Buildings.empty() && !Profile().Homebase.HQ);
  EXPECT_FALSE(Profile().Inventories.HasItem("Wood"));
  EXPECT_EQ(Profile().Resources.GetQuantityByItemID("Billhook_01"), 1) << "of the starter pack";
  EXPECT_EQ(Profile().Experience.TotalXPGained(), 100);
  // The base returns to the tundra, so the chosen faction outlives the reset.
  EXPECT_EQ(Profile().Map.BasePosition, Data().WorldMap.GetFaction("tundra")->HomebasePosition());
}

TEST_F(ProfileLife, TheSelfTestEndsWithANewPlayerOfItsOwnFaction) {
  Profile().Identity.ApplyChangePlayerName("Ivo");
  ProfileCommands::RunTest();
  EXPECT_EQ(Profile().Identity.PlayerName() + Profile().Identity.FactionID, "UnitTest");
  EXPECT_FALSE(Engine::DataFiles().Exists("Data/Meta/profile.json"));
  SaveAndReload();
  EXPECT_TRUE(Profile().IsLoaded) << "although no table has that faction";
}

TEST_F(ProfileLife, NoPartGoesOnWithoutIt) {
  // Not awaited, so the request is still open when its profile is destroyed; the task must then
  // complete, or its caller would wait forever.
  const auto waiting = Profile().Identity.ChangePlayerNameTask({}, "Ivo");
  // A Ref doesn't keep its object alive; it turns false once the object is gone.
  const Engine::Ref<PlayerMap> listener = Profile().Map;
  Engine::DestroyNow(*global_);
  EXPECT_TRUE(waiting.IsCompleted());
  EXPECT_FALSE(listener);
}

// The co_return is never reached but makes this a coroutine, so the error is kept in the task
// instead of leaving the call. The template keeps the error's own type, which decides the status.
template <class Error>
Engine::Task<DateTimeServerResponse> FailingRequest(Error error) {
  throw error;
  co_return DateTimeServerResponse{};
}

TEST(OperationTasks, TurnTheErrorsOfRequestsIntoStatuses) {
  LogLines log;
  // A cancelled request counts as a timeout and logs nothing; the runtime error below gives
  // Exception and two lines, its message first.
  EXPECT_EQ(PassThroughTask({}, FailingRequest(Engine::OperationCanceled())).Result().Status, ResponseStatus::Timeout);
  EXPECT_TRUE(log.lines.empty());
  EXPECT_EQ(PassThroughTask({}, FailingRequest(std::runtime_error("Lost"))).Result().Status, ResponseStatus::Exception);
  ASSERT_EQ(log.lines.size(), 2u);
  EXPECT_EQ(log.lines[0], "Lost");
}

TEST_F(ProfileLife, ARemoteRequestEndsWithItsToken) {
  Engine::CancellationSource caller;
  EXPECT_EQ(Await(RemoteRequestContext::InvokeAsync(caller.Token(), {})), ResponseStatus::Success);
  caller.Cancel();
  // Here the cancellation reaches the caller as an exception, whereas PassThroughTask turns it
  // into a status.
  EXPECT_THROW(Await(RemoteRequestContext::InvokeAsync(caller.Token(), {})), Engine::OperationCanceled);
}

}  // namespace
}  // namespace Game
