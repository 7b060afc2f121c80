/*
 * Runs the registered console commands with plausible arguments, at home and in a level, and
 * collects what is logged as an error, so that a command that breaks shows up by name.
 * RunAllThatStay walks the command list, PlainLine makes up the arguments and Run executes a line
 * and lets the game settle into its scene. Commands that change scene, lose the connection or
 * answer with an error have tests of their own or are left out.
 */
#include <set>

#include "engine/online/rooms/room_client.h"
#include "engine/reflect/commands.h"
#include "engine/render/drawing/render_quality.h"
#include "game/debug/console/debug_console.h"
#include "game/levels/game_manager.h"
#include "game/network/client/net_connection.h"
#include "game/network/rooms/room_network_async.h"
#include "game/network/seasons/net_leaderboards.h"
#include "game/network/seasons/net_seasons.h"
#include "game/presentation/lighting_data.h"
#include "game/presentation/lighting_manager.h"
#include "log_lines.h"
#include "scripted_game.h"

namespace Game {
namespace {

// Run sets Running before each command, so a failing test lists every error next to the line that
// was running when it was logged.
struct ErrorsOfCommands : Engine::Referable {
  std::string Running;
  std::vector<std::string> Lines;

  ErrorsOfCommands() {
    Engine::Log::Written().Subscribe(*this, [this](Engine::LogLevel level, const std::string& text) {
      if (level == Engine::LogLevel::Error) Lines.push_back(Running + ": " + text);
    });
  }
};

class EveryCommand : public ScriptedGame {
 protected:
  // The members are built before this body runs, so errors_ already listens during the launch, and
  // an error there counts too, under an empty name.
  EveryCommand() {
    server_.AllowCheats();
    LaunchPastTutorial();
  }

  // The short step gives a scene change the time to begin; then the arrival is awaited, so the
  // next command does not run in the middle of a load.
  void Run(const std::string& line) {
    errors_.Running = line;
    Engine::Scenes::FindFirst<DebugConsole>()->Run(line);
    Engine::FrameLoop::StepThrough(0.06);
    AwaitArrival();
  }

  // With the first suggestion for each parameter, else with 1.
  std::string PlainLine(const Engine::Command& command) const {
    const std::string board = Net().Leaderboards.LeaderboardsEvents().at(0).ID;
    // For these commands the first suggestions or a 1 are not used; they get arguments written by
    // hand, among them the id of a second player for friends and members.
    const std::map<std::string_view, std::string> given{{"ResetTimeRandomEncounters", "1h"},
                                                        {"AddResources", "Wood 5"},
                                                        {"RemoveResources", "Wood 1"},
                                                        {"AddWeapon", "Billhook 3 Rare"},
                                                        {"AddGear", "Head 1 Common"},
                                                        {"OpenMenu", "InboxMenu"},
                                                        {"all.slog", "Warning"},
                                                        {"GoTo", "Deadfall"},
                                                        {"AddFriend", ada_.Id()},
                                                        {"AddMember", ada_.Id()},
                                                        {"RemoveMember", ada_.Id()},
                                                        {"UpdateLeaderboardRequest", "Thornback 30"},
                                                        {"ClaimLeaderboardMilestone", board + " Watch1"}};
    std::string line(command.name);
    if (given.contains(command.name)) return line + " " + given.at(command.name);
    for (const Engine::CommandParameter& parameter : command.parameters) {
      const auto suggestions = parameter.suggestions ? parameter.suggestions() : std::vector<std::string>();
      // The quotes keep a suggestion with spaces in it together as one argument. A command with
      // two parameters, of which just the first suggests something, say Chat, gets "Chat" "1".
      line += " \"" + (suggestions.empty() ? "1" : suggestions.front()) + "\"";
    }
    return line;
  }

  // Those that leave the scene, or answer on the channel of errors, are left to other tests. It goes backwards, so that
  // things are used before they are broken, and points are won before they are claimed.
  void RunAllThatStay(std::set<std::string_view> apart = {}) {
    apart.insert({"LoadScene", "NetworkTest", "StartEncounter", "StartNewEncounter", "JoinEncounter", "SetWorldmap",
                  "ResetProfile", "SkipFTUEOnboarding", "GetSeasonState", "CompleteSeason", "ThrowException"});
    // PlainLine takes the first leaderboard event and would throw if none had been fetched.
    Net().Leaderboards.FetchLeaderboardData();
    Settle();
    const std::vector<const Engine::Command*> commands = Engine::Commands::All();
    for (auto command = commands.rbegin(); command != commands.rend(); ++command) {
      const std::string_view name = (*command)->name;
      // The net.connection commands would cut off the room service for the commands after them.
      if (!apart.contains(name) && !name.starts_with("net.connection")) Run(PlainLine(**command));
    }
    Settle();
  }

  TestPlayer ada_{server_, "ada"};
  ErrorsOfCommands errors_;
};

TEST_F(EveryCommand, RunsAtHomeWithoutAnError) {
  Run("LoadScene Homebase false");
  // GoTo is set apart here and runs in the level test instead.
  RunAllThatStay({"GoTo"});
  EXPECT_EQ(Engine::Join(errors_.Lines, "\n"), "");
}

TEST_F(EveryCommand, RunsInALevelWithoutAnError) {
  Run("StartNewEncounter OnboardingStartLevel 1");
  // Without this the commands would run in the wrong scene and the test could pass for nothing.
  ASSERT_TRUE(FindActionLevel());
  RunAllThatStay();
  EXPECT_EQ(Engine::Join(errors_.Lines, "\n"), "");
}

TEST_F(EveryCommand, LeadsToAnotherSceneWithoutAnError) {
  Run("SkipFTUEOnboarding");
  EXPECT_TRUE(SceneChanger().IsHomebaseLoaded());
  Run("SetWorldmap " + CommandCompletion("SetWorldmap ").Candidates().front());
  // Lifts the cost, so that the encounter on the next line is not refused for want of resources.
  Run("IgnoreCost");
  Run("StartEncounter AlderGrove");
  Run("ResetProfile");
  EXPECT_EQ(Engine::Join(errors_.Lines, "\n"), "");
}

TEST_F(EveryCommand, AnswersInItsOwnWords) {
  // The order counts in one place: "slog Chat Trace" logs just its echo, and the list.slog after
  // it shows that the level was set.
  for (const auto& [line, answer] : std::initializer_list<std::pair<std::string, std::string>>{
           {"GetBackendID", "BackendID: " + Net().Connection.BackendID()},
           {"GetSeasonState", "SeasonState: " + ToText(Net().Seasons.GetSeasonState())},
           {"CompleteSeason", "ClaimSeasonFactionRewards: FunctionRefused: The player is in no season."},
           {"ThrowException", "DebugMenu test exception please ignore"},
           {"slog Chat Trace", "> slog Chat Trace"},
           {"list.slog", "\tChat\tTrace"},
           {"FetchGroup true", "[Groups] OnGroupInfoRetrieved Group Members: 0"},
           {"FetchGroup false", "[Groups] OnGroupInfoRetrieved Group Members: 0"}}) {
    const LogLines log;
    Run(line);
    Settle();
    // Exactly one: the answer may be neither missing nor given twice. On a mismatch the whole log
    // is printed.
    EXPECT_EQ(std::ranges::count(log.lines, answer), 1) << Engine::Join(log.lines, "\n");
  }
  Run("SetQuality 1");
  EXPECT_EQ(Engine::RenderQuality::Current().Preset, 1);
}

TEST_F(EveryCommand, FeignsEachWayToLoseTheRoomService) {
  RoomNetworkAsync& rooms = RoomNetwork();
  Heard causes(rooms.DisconnectionHandler);
  for (const std::string way : {"disconnect", "loss", "timeout"}) {
    // Connects anew in each round, since the round before ended the connection.
    Await(rooms.ConnectToRoomService());
    Run("net.connection." + way);
    RunUntil([] { return !Engine::RoomClient::Main().IsConnected(); });
  }
  using enum Engine::DisconnectCause;
  // The handler must report a separate cause for each way, in the order of the loop.
  EXPECT_EQ(causes.Firsts(), (std::vector{DisconnectByClient, ConnectionLost, Timeout}));
}

TEST_F(EveryCommand, ChangesTheLightingOfALevel) {
  Run("LoadScene GymGameplay false");
  Run("ChangeLighting Swamp_Night 0 false");
  Settle();
  EXPECT_EQ(Engine::Scenes::FindFirst<LightingManager>()->lightingData,
            Engine::Catalogue::Find<LightingData>("Swamp_Night"));
  // No lighting has this name. The command must log an error that names it, and that error has to
  // be the latest one.
  Run("ChangeLighting Moon 0 false");
  Settle();
  ASSERT_FALSE(errors_.Lines.empty());
  EXPECT_TRUE(errors_.Lines.back().ends_with("LightingData not found for [Moon]"));
}

}  // namespace
}  // namespace Game
