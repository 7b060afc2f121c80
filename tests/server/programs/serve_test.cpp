/*
 * Runs the server as a process of its own and checks what shows from outside: its first line, exit
 * code, files and answers over a socket. Building a ServeProcess waits for that first line, which
 * holds either the address or the reason for giving up. Tests that play set a link to this address
 * before the player asks anything.
 */
#include <csignal>

#include <gtest/gtest.h>

#include "engine/base/text.h"
#include "engine/device/assets.h"
#include "engine/device/files.h"
#include "engine/online/line/socket_link.h"
#include "server/programs/serve_process.h"
#include "server/programs/socket_player.h"
#include "server/storage/database.h"

namespace Engine {
namespace {

TEST(Serve, LosesNothingThatItHasAnsweredWhenItIsKilled) {
  // Port 0 lets the system choose a free one, which the first line then tells.
  ServeProcess first("--port 0");
  ASSERT_TRUE(first.FirstLine.starts_with("Listening on http://127.0.0.1:")) << first.FirstLine;
  SetServerLink(std::make_shared<SocketLink>(ParseServerAddress(first.Address())));
  SocketPlayer player;
  ASSERT_TRUE(player.LogIn());
  EXPECT_FALSE(
      player.Ask(Backend::ExecuteCloudFunction{"drawFromLootTableGroup", {{"tableId", "TreeLoot"}}})->ScriptError);
  int answered = 0, failed = 0;
  for (int i = 0; i < 200; ++i) {
    player.Client.Send(
        Backend::ExecuteCloudFunction{"accumulateCurrency", {{"Currency", "FC"}, {"Amount", 1}}},
        [&](const auto&) { ++answered; }, [&](const auto&) { ++failed; });
  }
  StepUntil([&] { return answered >= 10; });
  first.End(SIGKILL);
  // Requests cut off by the kill have to fail, not hang: each of the 200 ends one way or the
  // other.
  ASSERT_TRUE(StepUntil([&] { return answered + failed == 200; }));
  EXPECT_FALSE(player.Ask(Backend::GetTime{}));

  ServeProcess second("--port 0");
  SetServerLink(std::make_shared<SocketLink>(ParseServerAddress(second.Address())));
  // At least, not exactly: the server may have stored an addition whose answer was lost in the
  // kill. With 10 answered, a balance of 12 is right, but 9 is not.
  EXPECT_GE(player.Ask(Backend::GetUserInventory{}).value().Balances["FC"], answered) << "with the old ticket, too";
  EXPECT_EQ(second.End(SIGINT), 0);
}

TEST(Serve, CopiesFromARunningServerAllThatItHasAnswered) {
  const ServeProcess server("--port 0");
  SetServerLink(std::make_shared<SocketLink>(ParseServerAddress(server.Address())));
  SocketPlayer player;
  ASSERT_TRUE(player.LogIn());
  player.Ask(Backend::SetDisplayName{"Ann"});
  const std::string file = DataFiles().Folder() / "evening.sqlite";
  // Copying ends by itself, so End only waits here.
  EXPECT_EQ(ServeProcess("--copy " + file).End(0), 0);
  EXPECT_EQ(ServeProcess("--copy " + file).End(0), 1) << "it would replace an earlier one";
  EXPECT_TRUE(Server::OpenSqlite(file)->Find("SELECT id FROM accounts WHERE display_name = 'Ann'"));
}

TEST(Serve, EndsWithOneLineThatSaysWhatIsWrong) {
  // The value is missing in the second line of the text, which is the line that the message has to
  // name.
  DataFiles().Write("broken/server/configuration.json", "{\n  \"cheats\": ,\n}");
  DataFiles().Write("serve/server.sqlite", "no database at all");
  const std::string database = DataFiles().Folder() / "serve/server.sqlite";
  for (const auto& [arguments, error] :
       {std::pair<std::string, const char*>("--content " + DataFiles().Folder().string() + "/broken",
                                            "server/configuration.json: line 2"),
        {"--port 0", database.c_str()},
        {"--port 70000", "--port needs N"},
        {"--database 'password secret'", "The connection string can't be read."}}) {
    ServeProcess serve(arguments);
    EXPECT_TRUE(serve.FirstLine.starts_with(error)) << serve.FirstLine;
    EXPECT_EQ(serve.End(0), 1);
  }
}

TEST(Serve, LeavesTheDatabaseToWhoeverHasThePort) {
  // Holds the port for the whole test, so the program can't have it.
  SocketThreads other;
  const uint16_t port = other.Listen({}, {});
  ServeProcess serve(Format("--port {0}", port));
  EXPECT_TRUE(serve.FirstLine.starts_with("Can't listen on 127.0.0.1, port ")) << serve.FirstLine;
  EXPECT_EQ(serve.End(0), 1);
  // No file means that the program tried the port before it opened the database.
  EXPECT_FALSE(DataFiles().Exists("serve/server.sqlite"));
}

TEST(Serve, PublishesNoTablesThatTheGameCouldNotPlayWith) {
  const std::filesystem::path content = DataFiles().Folder() / "content";
  std::filesystem::create_directories(content);
  // The tables are spoilt in a copy, so the assets of the other tests stay as they are.
  std::filesystem::copy(Assets::Folder(), content, std::filesystem::copy_options::recursive);
  for (const auto& [table, rows, error] : std::initializer_list<std::tuple<const char*, const char*, const char*>>{
           {"RegionData", "[]", "DB/RegionData.json: it has none of the rows"},
           {"RegionData", "[{}]", "DB/RegionData.json: it has none of the rows"},
           {"BuildingData", R"([{"ID": "Headquarters_1", "Level": "high"}])", "Table \"BuildingData\", row 1: Level: "},
           {"ResourceData", R"([{"ID": "Wood"}])", "error: [LOOT] Cannot convert Stone"}}) {
    const std::string file = Format("content/server/published/DB/{0}.json", table);
    DataFiles().Write(file, rows);
    ServeProcess serve("--port 0 --content " + content.string());
    EXPECT_TRUE(serve.FirstLine.starts_with(error)) << serve.FirstLine;
    EXPECT_EQ(serve.End(0), 1) << rows;
    // Taken away again, so that the next row meets only its own fault.
    DataFiles().Delete(file);
  }
}

}  // namespace
}  // namespace Engine
