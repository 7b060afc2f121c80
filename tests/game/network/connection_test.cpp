/*
 * Takes the connection to the backend through its states against a test server: the first login,
 * the configuration, the game's own login, and then errors, retries and the way back. Most tests
 * use the fixture, which can replace the configuration document, wait for a state and filter the
 * requests by name. Others need less: NetConnection is run without a game, and the reading of
 * answers, the version and the room names is checked directly. Requests made while the connection
 * is down are expected to wait and to go out later in their order.
 */
#include <filesystem>

#include "engine/device/assets.h"
#include "engine/device/files.h"
#include "engine/ui/text/text_label.h"
#include "game/core/events/cheat_event_dispatcher.h"
#include "game/network/client/app_version.h"
#include "game/network/client/cloud_answers.h"
#include "game/network/client/net_configuration.h"
#include "game/network/client/net_connection.h"
#include "game/network/client/version_fetcher.h"
#include "game/network/live/net_live_content.h"
#include "game/network/live/net_world_status.h"
#include "game/network/players/net_records.h"
#include "game/network/rooms/net_rooms.h"
#include "game/network/store/net_catalog.h"
#include "game/network/store/net_inventory.h"
#include "game/profile/clock/player_clock.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/store/player_shop.h"
#include "log_lines.h"
#include "online_fixture.h"

namespace Game {

class BackendConnection : public OnlineFixture {
 protected:
  // A complete document to which a test applies its changes. The values are text, numbers and
  // switches included.
  static Engine::Json Configuration() {
    return {{"retryInterval", "5"},        {"keepAlive", "30"},   {"webserver", "http://files"},
            {"backendAppID", "Rovazoda"},  {"buildLetter", "A"},  {"roomServiceRealtimeID", "RovazodaRooms"},
            {"roomServiceChatID", "Chat"}, {"available", "true"}, {"cheats", "false"},
            {"deltaLive", "false"}};
  }
  void Configure(const Engine::Json& changes, int times = 100) {
    Engine::Json document = Configuration();
    // The patch follows the rules of JSON merge patch: a null removes its key, which is how a test
    // leaves out a required one.
    document.merge_patch(changes);
    // The document itself is sent as text inside the answer, so the game has to parse it a second
    // time.
    server_.AnswerWith("getConfig", {.Result = {{"Data", {{"any", Engine::PrintJson(document)}}}}}, times);
  }
  void RunUntilIn(ClientStates state) {
    RunUntil([&] { return Net().Connection.State() == state; });
  }
  // Of the requests so far, those with one of these names, in their order.
  std::vector<std::string> AskedOf(const std::vector<std::string>& names) const {
    std::vector<std::string> asked = server_.RequestNames();
    std::erase_if(asked, [&](const std::string& name) { return std::ranges::count(names, name) == 0; });
    return asked;
  }
};

TEST_F(BackendConnection, LogsInTwiceAndThenFetchesEverything) {
  const LogLines log;
  LogIn();
  const std::vector<std::string> row{"LoginWithCustomId", "getConfig",   "LoginWithAndroidDeviceId",
                                     "GetRoomToken",      "fetchNews",   "ListMemberships",
                                     "fetchGachaData",    "fetchEvents", "GetPlayerProfile"};
  // AskedOf leaves out other requests but keeps the order, so the list proves that each step comes
  // once and in its turn.
  EXPECT_EQ(AskedOf(row), row);
  EXPECT_EQ(server_.Requests()[1].Arguments, Engine::Json({{"version", AppVersion::GetVersion()}}));
  EXPECT_EQ(Net().Connection.BackendID(), Me().Id());
  EXPECT_EQ(Net().Rooms.RoomAuthValues()->UserName, Me().Id());
  EXPECT_FALSE(Net().LiveContent.NewsEvents().empty());
  EXPECT_FALSE(Profile().Shop.Stores.empty());
  EXPECT_TRUE(Profile().Clock.IsTimerSyncWithServer);
  for (const std::string& line : log.lines) {
    // The device's identifier serves to log in and must not appear in the log.
    EXPECT_EQ(line.find(Engine::DeviceFacts::Get().UniqueIdentifier), std::string::npos) << line;
  }
}

TEST_F(BackendConnection, NothingGoesWrongOnTheWayIn) {
  Heard lines(Engine::Log::Written());
  LogIn();
  for (const auto& [level, text] : lines) EXPECT_EQ(level, Engine::LogLevel::Information) << text;
}

TEST_F(BackendConnection, CountsAsDisconnectedAfterTheSecondRetryAndFindsBack) {
  server_.Fail("getConfig", 3);
  StartGame();
  // The first failure and that of the first retry do not yet count; the third failure, after the
  // second retry, does. The fourth request is then answered.
  for (const bool isDisconnected : {false, false, true}) {
    RunUntilIn(ClientStates::Error);
    // The error state has to last longer than 4.5 seconds, so the retries do not follow each other
    // at once.
    Engine::FrameLoop::StepThrough(4.5);
    EXPECT_EQ(Net().Connection.State(), ClientStates::Error);
    EXPECT_EQ(Net().IsDisconnected(), isDisconnected);
    RunUntilIn(ClientStates::Configuring);
  }
  RunUntil([] { return Net().Connection.ConnectedToBackend(); });
  EXPECT_FALSE(Net().IsDisconnected());
}

TEST_F(BackendConnection, TellsOfAFailedLoginAndTriesAgain) {
  server_.Fail("LoginWithAndroidDeviceId");
  StartGame();
  // The listener is added before any frame has run, so it misses neither the failed login nor the
  // successful one.
  Heard logins(Net().OnBackendConnected);
  RunUntil([] { return Net().Connection.ConnectedToBackend(); });
  EXPECT_EQ(logins.Firsts(), std::vector({false, true}));
}

TEST_F(BackendConnection, AVersionThatIsRefusedNeverLogsIn) {
  // A value that is not "true" refuses the version, even one that is not "false" either.
  Configure({{"available", "perhaps"}, {"availableText", "Too old"}, {"keepAlive", "2"}});
  StartGame();
  Heard upgrades(Net().Configuration.OnUpgradeRequired);
  RunUntil([&] { return !upgrades.empty(); });
  Engine::FrameLoop::StepThrough(5);
  // The document is read again every 2 seconds: the first refusal and those after 2 and 4 seconds
  // make 3 within the 5.
  EXPECT_EQ(upgrades.size(), 3u);
  EXPECT_EQ(Net().Connection.State(), ClientStates::Configuring);
  EXPECT_EQ(Net().Configuration.AvailableString, "Too old");
  EXPECT_EQ(server_.Count("LoginWithAndroidDeviceId"), 0);
}

TEST_F(BackendConnection, ADocumentWithoutARequiredKeyIsAskedForAgain) {
  // The incomplete document is sent once, after which the server gives its usual one. The first
  // login is not repeated for the second request.
  Configure({{"cheats", nullptr}, {"keepAlive", "2"}}, 1);
  StartGame();
  RunUntil([] { return Net().Connection.ConnectedToBackend(); });
  EXPECT_EQ(server_.Count("getConfig"), 2);
  EXPECT_EQ(server_.Count("LoginWithCustomId"), 1);
}

TEST_F(BackendConnection, ReadsTheConfigurationAgainWithoutAnotherLogin) {
  struct Debugger : Event::ICheatsEventHandler {
    std::vector<bool> switches;
    void CheatsEventHandler_OnEnableDebugger(bool enable) override { switches.push_back(enable); }
  } debugger;
  LogIn();
  Event::CheatEventDispatcher::Register(debugger);
  Heard documents(Net().Configuration.OnConfigReceived);
  Heard qualities(Net().Configuration.OnQualityFetched);
  Configure({{"cheats", "True"}, {"keepAlive", "never"}, {"deviceProfiles", {"slow"}}});

  Engine::FrameLoop::StepThrough(65);  // the interval that is no number leaves it at 30 seconds
  // Readings after 30 and 60 seconds fit into the 65. The debugger hears one switch for the two
  // documents, since the second changes nothing.
  EXPECT_EQ(documents.size(), 2u);
  EXPECT_EQ(debugger.switches, std::vector{true});
  ASSERT_EQ(qualities.size(), 2u);
  EXPECT_FALSE(std::get<bool>(qualities[0]));
  EXPECT_EQ(server_.Count("LoginWithAndroidDeviceId"), 1);
}

TEST_F(BackendConnection, WhatIsEarnedBeforeTheLoginIsReportedBeforeTheBalanceIsRead) {
  Me().SetBalance("HC", 100);
  // The game's login is held back while the first connection already stands, so the changes below
  // have to wait.
  server_.Hold("LoginWithAndroidDeviceId");
  StartGame();
  RunUntil([] { return Net().Connection.Connected() && Profile().IsLoaded; });
  Net().Inventory.AccumulateCurrency("HC", 30, 130);
  // The last argument is the new balance. On the server 100 + 30 - 120 = 10 works just in this
  // order, since 120 is more than the first 100.
  Net().Inventory.SpendCurrency("HC", 120, 10);
  Settle();
  EXPECT_EQ(Me().Balance("HC"), 100);

  server_.Release("LoginWithAndroidDeviceId");
  Settle();
  // Had the balance been read before both changes were reported, the old 100 would have replaced
  // the 10 in the profile.
  EXPECT_EQ(Me().Balance("HC"), 10);
  EXPECT_EQ(Profile().Resources.GetQuantityByItemID("Gem"), 10);
  EXPECT_EQ(server_.Count("WritePlayerEvent"), 0);
}

TEST_F(BackendConnection, NothingReachesTheConfigurationsTitleWhileItReconnects) {
  LogIn();
  // The failed request throws the connection into its error state, and the held configuration then
  // keeps it in Configuring for as long as the test needs.
  server_.Fail("GetCatalogItems");
  server_.Hold("getConfig");
  Net().Catalog.RefreshCatalog();
  RunUntilIn(ClientStates::Configuring);
  server_.ForgetRequests();
  Net().Inventory.SpendCurrency("HC", 7, 93);
  Net().Records.SaveProfile(Profile(), true);
  Settle();
  // Neither the payment nor the profile may be sent now, because the session in use at this moment
  // is the one for the configuration. Both arrive after the release.
  EXPECT_EQ(AskedOf({"spendCurrency", "UpdateUserData"}), std::vector<std::string>());

  server_.Release("getConfig");
  Settle();
  EXPECT_EQ(Me().Balance("HC"), 93);
  EXPECT_TRUE(Me().Ask(Backend::GetUserData{Me().Id()})->Contains("Backpack"));
  EXPECT_EQ(server_.Count("RegisterPushDevice"), 0);  // that was done at the first login
}

TEST_F(BackendConnection, FindsBackToAServerThatWasGone) {
  LogIn();
  // The listener comes after the first login, so its single entry stems from the return.
  Heard logins(Net().OnBackendConnected);
  server_.SetReachable(false);
  Engine::FrameLoop::StepThrough(30);
  RunUntil([] { return Net().IsDisconnected(); });
  server_.SetReachable(true);
  RunUntil([&] { return !logins.empty(); });
  EXPECT_EQ(logins.Firsts(), std::vector{true});
}

TEST_F(BackendConnection, AFunctionThatRefusesHasFailed) {
  LogIn();
  std::string heard;
  // The request itself reaches the server and is answered; the refusal by the function has to end
  // in the failure handler, and in that one alone.
  Net().Connection.StartCloudFunctionRequest(
      "spendCurrency", {{"Currency", "HC"}, {"Amount", 1000}}, [&](const auto&) { heard += "success"; },
      [&](const auto&) { heard += "failure"; });
  Settle();
  EXPECT_EQ(heard, "failure");
}

TEST_F(BackendConnection, TheServerUnderstandsWhatIsOnlyPassedThrough) {
  server_.AllowCheats();
  LogIn();
  std::vector<Engine::Json> answers;
  // The answers are kept in the order of the calls, so answers[1] is the boss's status and
  // answers[4] the granted items.
  const auto keep = [&](const Backend::FunctionResult& answer) { answers.push_back(answer.Result); };
  Net().WorldStatus.UpdateBossStatus(12, keep, {});
  Net().WorldStatus.FetchBossStatus(keep, {});
  Net().WorldStatus.FetchFactionInfluence(keep, {});
  Net().WorldStatus.RegisterBaseLocation({1, 2.25f, 3}, keep, {});
  Net().Inventory.GrantItemsToUserRequest({"Wood"}, {1}, keep, {});
  Settle();
  ASSERT_EQ(answers.size(), 5u);
  EXPECT_EQ(answers[1]["DamageDone"], 12);
  EXPECT_TRUE(answers[2].contains("forest"));
  // The granted item starts with one use and gets 2 more, which makes the 3 below. Its ID comes
  // from the answer to the grant.
  Net().Inventory.ModifyItemUsesRequest(answers[4]["ItemGrantResults"][0]["ItemInstanceId"], 2);
  EXPECT_EQ(Me().Ask(Backend::GetUserInventory{}).Items.at(0).RemainingUses, 3);
}

TEST_F(BackendConnection, TheBuildIsShownWhileCheatsAreOn) {
  LogIn();
  auto& text = Net().Object().AddChild("Build").Add<Engine::TextLabel>();
  Net().Object().Add<VersionFetcher>().Text = text;
  Settle();
  EXPECT_FALSE(text.IsActive());
  // The label reacts to the switch itself, with no frame in between.
  Net().Configuration.SetCheatsEnabled(true);
  EXPECT_TRUE(text.IsActive());
  EXPECT_EQ(text.Text(), Engine::Trim(*Engine::Assets::Text("version")));
}

// An area needs a connection, and neither a scene nor a profile.
TEST(NetConnection, HoldsRequestsWhileItIsDownAndSendsThemInTheirOrder) {
  TestServer server;
  NetConnection connection;
  NetWorldStatus world(connection);
  std::vector<int> damages;
  // Strikes and then asks for the sum, so each number in damages also shows that the strike
  // arrived before the question.
  const auto strikeAndLook = [&](int damage) {
    world.UpdateBossStatus(damage, {}, {});
    world.FetchBossStatus([&](const auto& answer) { damages.push_back(answer.Result["DamageDone"]); }, {});
    Engine::FrameLoop::StepThrough(1);
  };
  const auto logIn = [&] {
    connection.SetTitle(TestServer::gameTitle);
    // SendNow passes the requests that wait for a session; an ordinary request would wait for the
    // login that it is itself meant to bring about.
    connection.SendNow(Backend::LoginWithAndroidDeviceId{.DeviceId = "Ada"},
                       [&](const Backend::Login& login) { connection.BeginSession(login); }, {});
    Engine::FrameLoop::StepThrough(1);
  };
  strikeAndLook(5);
  EXPECT_EQ(server.Requests().size(), 0u);
  logIn();
  strikeAndLook(2);
  // The strike of 10 is made without a session, so damages stays at 5 and 5 + 2 = 7 until the next
  // login brings 7 + 10 = 17.
  connection.EnterErrorState();
  strikeAndLook(10);
  EXPECT_EQ(damages, std::vector({5, 7}));
  logIn();
  EXPECT_EQ(damages, std::vector({5, 7, 17}));
}

TEST(CloudAnswers, ADocumentMayBeTextOnEveryLevel) {
  // The document is the first entry under "Data" whatever its key, and "y" is passed over. Text is
  // parsed both at "response" and at the entry, and where nothing is found there is no document.
  const std::pair<const char*, const char*> answers[] = {
      {R"({"response": {"Data": {"x": {"a": 1}}}})", R"({"a":1})"},
      {R"({"response": {"Data": {"x": "{\"a\": 1}", "y": 2}}})", R"({"a":1})"},
      {R"({"response": "{\"Data\": {\"x\": {\"a\": 1}}}"})", R"({"a":1})"},
      {R"({"response": {"Data": {}}})", "none"},
      {R"({"response": ""})", "none"},
      {"null", "none"}};
  for (const auto& [answer, expected] : answers) {
    const auto document = CloudAnswers::DocumentUnderResponse(Engine::ParseJson(answer));
    EXPECT_EQ(document ? Engine::PrintJson(*document) : "none", expected) << answer;
  }
}

TEST(AppVersion, IsReadFromItsAsset) {
  // The branch reaches up to the first number and keeps its dot, three numbers form the version,
  // and the fourth is the build. The commit follows the last @, without the line break.
  Engine::DataFiles().Write("version.txt", "release.autumn.1.4.2.815@a@c0ffee\n");
  Engine::Assets::SetFolder(Engine::DataFiles().Folder());
  EXPECT_EQ(AppVersion::BranchName(), "release.autumn.");
  EXPECT_EQ(AppVersion::GetVersion(), "1.4.2");
  EXPECT_EQ(AppVersion::MinorVersion(), 4);
  EXPECT_EQ(AppVersion::BuildNumber(), "815");
  EXPECT_EQ(AppVersion::Commit(), "c0ffee");
}

TEST(AppVersion, TellsPlayersWhoseGamesCannotMeet) {
  // The minor version has to equal the engine's protocol version, so raising one means raising the
  // other.
  EXPECT_EQ(AppVersion::MinorVersion(), Engine::protocolVersion);
}

TEST(RoomNames, HoldTheTimeAsPlainDigits) {
  // A number of this size could easily be printed with an exponent; the name needs its digits, and
  // half a millisecond is kept as ".5".
  EXPECT_EQ(NetRooms::GetEncounterName("AB", 1'700'000'000'000.0), "Encounter_AB_1700000000000");
  EXPECT_EQ(NetRooms::GetEncounterName("AB", 1'700'000'000'000.5), "Encounter_AB_1700000000000.5");
}

}  // namespace Game
