/*
 * Plays a first hour for each player, all at the same time on threads of their own, and then hands
 * the results over to a shared server. The moves happen one after another on the calling thread,
 * so only one at a time writes to the shared database. For each player the account goes first and
 * the folder second.
 */
#include "plays/first_hours.h"

#include <future>

#include "engine/base/text.h"
#include "engine/device/files.h"
#include "plays/played_game.h"
#include "server/host/game_server.h"
#include "server/storage/database.h"

namespace Game {
namespace {

std::filesystem::path PlayAlone(const std::string& name, size_t seed) {
  PlayedGame game("alone/" + name, Engine::Format("--seed {0}", seed));
  game.PlayScript("age_gate");
  game.Play("follow until NameField\nwait 4\ntap NameField\ntype " + name + "\nkey Return");
  game.Play("follow Onboarding01_ComeHome\nfollow until menu = MetaHud\nexpect name = " + name);
  return game.Folder();
}

// No two players have a key in common.
void MoveAccount(const std::filesystem::path& from, const std::filesystem::path& to) {
  const auto database = Server::OpenSqlite(to);
  database->Run("ATTACH $1 AS past", from.string());
  // SELECT * copies columns by their position, so both databases must have the same layout of
  // tables.
  for (const Server::Sql table : {Server::Sql("INSERT INTO accounts SELECT * FROM past.accounts"),
                                  Server::Sql("INSERT INTO player_data SELECT * FROM past.player_data"),
                                  Server::Sql("INSERT INTO balances SELECT * FROM past.balances"),
                                  Server::Sql("INSERT INTO items SELECT * FROM past.items"),
                                  Server::Sql("INSERT INTO receipts SELECT * FROM past.receipts"),
                                  Server::Sql("INSERT INTO scores SELECT * FROM past.scores")}) {
    database->Run(table);
  }
}

}  // namespace

FirstHours::FirstHours(const std::vector<Player>& players) {
  const std::filesystem::path devices = Engine::DataFiles().Folder();  // asked for before there are threads that would
  std::vector<std::future<std::filesystem::path>> hours;
  for (const Player& player : players) {
    // The size is read before the new hour is added, so the seeds are 1, 2, 3 in the order of the
    // players.
    hours.push_back(std::async(std::launch::async, &PlayAlone, player.Name, hours.size() + 1));
  }

  for (size_t place = 0; place < players.size(); ++place) {
    const auto& [name, address] = players[place];
    // Waits for this player's hour, and throws here what went wrong in it, before any of his files
    // are moved.
    const std::filesystem::path alone = hours[place].get();
    // Must precede the rename below, after which the database is no longer found under this path.
    MoveAccount(alone / Server::databaseFile, devices / "serve" / Server::databaseFile);
    const std::filesystem::path profiles = devices / Engine::ToLower(name) / "servers";
    std::filesystem::create_directories(profiles);
    // The folder is named after the port: "localhost:8080" becomes "localhost_8080". A rename
    // doesn't create parent folders, hence the line before.
    std::filesystem::rename(alone, profiles / ("localhost_" + address.substr(address.rfind(':') + 1)));
  }
}

}  // namespace Game
