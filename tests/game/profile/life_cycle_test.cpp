#include "engine/device/files.h"
#include "engine/json/json.h"
#include "engine/reflect/value.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/records/world/world_map_data.h"
#include "game/profile/operations/operation_tasks.h"
#include "game/profile/operations/request_contexts.h"
#include "game/profile/profile_commands.h"
#include "log_lines.h"
#include "profile_fixture.h"

namespace Game {
namespace {

using ProfileLife = ProfileFixture;

TEST_F(ProfileLife, BeginsNewAndIsLoadedTheNextTime) {
  EXPECT_TRUE(Profile().IsNew && Profile().IsLoaded);
  EXPECT_EQ(Profile().Player.Level(), 1);
  EXPECT_EQ(Profile().BasePosition, Data().GetFaction("forest")->HomebasePosition());
  EXPECT_EQ(Profile().CurrentWorldmap, Data().GetWorldmap("Progression"));
  const size_t blueprints = Profile().Blueprints.size();
  EXPECT_GT(blueprints, 0u);
  EXPECT_TRUE(Profile().AddItemInTradeToSell(MakeItem("Wood"), 1) && Profile().AddItemInTransform(MakeItem("Wood"), 1));
  EXPECT_FALSE(Engine::ParseJson(Profile().GetSaveAsString()).contains("FactionSeasonID"));

  EXPECT_EQ(Await(Profile().ChangePlayerNameTask({}, "Ivo")).Status, ResponseStatus::Success);
  Profile().BasePosition = {1, 2, 3};
  SaveAndReload();
  EXPECT_TRUE(!Profile().IsNew && Profile().IsLoaded);
  EXPECT_EQ(Profile().PlayerName(), "Ivo");
  EXPECT_EQ(Profile().BasePosition, Engine::Vector3(1, 2, 3));
  EXPECT_EQ(Profile().CurrentWorldmap, Data().GetWorldmap("Progression"));
  EXPECT_EQ(Profile().Blueprints.size(), blueprints);
}

TEST_F(ProfileLife, ChoosingAFactionMovesTheBase) {
  const Engine::Task<ServerResponse> refused = Profile().SetFactionTask({}, nullptr, "");
  ASSERT_TRUE(refused.IsCompleted()) << "a refusal makes no pause";
  EXPECT_EQ(refused.Result().Status, ResponseStatus::InvalidFaction);

  const FactionData* tundra = Data().GetFaction("tundra");
  Engine::CancellationSource screen;
  const Engine::Task<ServerResponse> choice = Profile().SetFactionTask(screen.Token(), tundra, "Season1");
  screen.Cancel();
  EXPECT_THROW(Await(choice), Engine::OperationCanceled);
  EXPECT_EQ(Profile().Faction(), tundra) << "the change was made all the same";
  EXPECT_EQ(Profile().FactionSeasonID, "Season1");
  EXPECT_EQ(Profile().BasePosition, tundra->HomebasePosition());
  EXPECT_EQ(Profile().WorldMapPosition, tundra->HomebasePosition() + Profile().CurrentWorldmap->Position());
}

TEST_F(ProfileLife, AResetTakesTheBelongingsAndKeepsWhatWasLearned) {
  ProfileCommands::Debug_SelectFaction("tundra");
  ProfileCommands::Debug_AddHardCurrency(-500);
  EXPECT_EQ(Profile().GetCurrencyAmount(Data().HardCurrency), 500);
  Profile().AddXP(100);
  Profile().ApplyCreateBuilding(*FindByID(Data().buildingData, "Headquarters_1"), {0, 0}, 0, /*instant=*/true);
  Profile().TryAddItemIntoBackpackAndStash(MakeItem("Wood", 5));
  Profile().BasePosition = {1, 2, 3};

  Profile().ResetProfile();
  EXPECT_TRUE(Profile().Buildings.empty() && !Profile().HQ);
  EXPECT_FALSE(Profile().HasItem("Wood"));
  EXPECT_EQ(Profile().GetQuantityByItemID("Billhook_01"), 1) << "of the starter pack";
  EXPECT_EQ(Profile().TotalXPGained(), 100);
  EXPECT_EQ(Profile().BasePosition, Data().GetFaction("tundra")->HomebasePosition());
}

TEST_F(ProfileLife, TheSelfTestEndsWithANewPlayerOfItsOwnFaction) {
  Profile().ApplyChangePlayerName("Ivo");
  ProfileCommands::RunTest();
  EXPECT_EQ(Profile().PlayerName() + Profile().FactionID, "UnitTest");
  EXPECT_FALSE(Engine::DataFiles().Exists("Data/Meta/profile.json"));
  SaveAndReload();
  EXPECT_TRUE(Profile().IsLoaded) << "although no table has that faction";
}

template <class Error>
Engine::Task<DateTimeServerResponse> FailingRequest(Error error) {
  throw error;
  co_return DateTimeServerResponse{};
}

TEST(OperationTasks, TurnTheErrorsOfRequestsIntoStatuses) {
  LogLines log;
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
  EXPECT_THROW(Await(RemoteRequestContext::InvokeAsync(caller.Token(), {})), Engine::OperationCanceled);
}

}  // namespace
}  // namespace Game
