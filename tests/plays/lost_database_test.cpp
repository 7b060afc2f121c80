/*
 * Plays a game alone and then looks at the files it keeps. One test removes or overwrites the
 * database between two runs and wants name and gems back; the other wants each file closed to
 * other users.
 */
#include <gtest/gtest.h>

#include "engine/device/files.h"
#include "plays/played_game.h"
#include "server/host/game_server.h"
#include "server/storage/database.h"

namespace Game {
namespace {

TEST(PlayedAlone, ADatabaseThatIsLostCostsNeitherNameNorGems) {
  PlayedGame game("alone", "--seed 1 --distance 0 --cheats");
  game.AllowErrorsWith("The server's database is damaged");
  game.PlayScript("age_gate");
  game.Play(
      "run LoadScene EnterCharacterName false\nfollow until name = Wren\nrun AddHC 50\nwait 2\nexpect item:Gem = 150");
  const std::filesystem::path database = game.Folder() / Server::databaseFile;
  for (const char* damage : {"", "no database at all", "SQLite format 3"}) {
    game.End();
    std::filesystem::remove(database);
    // An empty text writes nothing, and the game then starts without a database.
    if (*damage) Engine::Files(game.Folder()).Write(Server::databaseFile, damage);
    game.Start();
    game.Play("wait for TapToStart\nwait 2\nexpect item:Gem = 150\nexpect name = Wren");
    // The steps above ask the game; this asks the database itself, which must hold the same name
    // and gems again.
    const auto row = Server::OpenSqlite(database)->Find(
        "SELECT display_name, amount FROM accounts JOIN balances ON player = id WHERE currency = 'HC'");
    ASSERT_TRUE(row);
    EXPECT_EQ(row->Columns, (std::vector<std::string>{"Wren", "150"})) << damage;
  }
  EXPECT_TRUE(std::filesystem::exists(database.string() + ".damaged-2"));
}

TEST(PlayedAlone, NobodyElseOnTheMachineCanReadWhatTheGameKeeps) {
  PlayedGame game("alone", "--seed 1 --distance 0");
  game.PlayScript("age_gate");
  for (const auto& entry : std::filesystem::recursive_directory_iterator(game.Folder())) {
    using enum std::filesystem::perms;
    // Only the bits of group and others are compared: 0600 passes, 0640 fails.
    if (entry.is_regular_file()) EXPECT_EQ(entry.status().permissions() & (group_all | others_all), none) << entry;
  }
}

}  // namespace
}  // namespace Game
