#pragma once

#include <filesystem>
#include <set>

#include "server/documents/contests.h"
#include "server/documents/published_files.h"
#include "server/documents/shop.h"

namespace Server {

// The files of content/server as they stand, before they are understood.
struct DocumentFiles {
  // Throws with the name of the file that is missing or isn't JSON.
  static DocumentFiles Read(const std::filesystem::path& contentFolder);

  std::map<std::string, Engine::Json> ByName;  // without ".json"
  PublishedFiles::Contents Published;
  Engine::Json GachaTable, Characters;  // the game's own

  void AllowCheats() { ByName["configuration"]["cheats"] = "true"; }
  bool AsksForPurses = false;  // see Documents
};

// All that the operator has decided. It never changes, so every thread may read it.
struct Documents {
  explicit Documents(const DocumentFiles& files);  // throws Engine::JsonError with file and place

  Engine::Json Configuration;  // what the game gets, but for the address of the published files
  std::string ConfigurationTitle;
  std::string GameTitle;
  std::string RoomApplication;
  std::string ChatApplication;
  bool AllowsCheats;
  bool AsksForPurses;  // of new accounts, in place of filling them. Only where nobody but the player comes
  std::vector<std::string> Segments;       // among which the players are divided for comparisons
  std::set<std::string> Developers;        // player ids
  std::string Keeper;                      // of the trade post
  std::vector<std::string> KeepersOffers;  // item ids; without any, he is a player like the others

  Server::Shop Shop;
  std::vector<Season> Seasons;
  std::vector<LeaderboardEvent> Leaderboards;
  std::set<std::string> Statistics;          // that the game reports: the kinds of enemies that fall, and those below
  std::set<std::string> ReplacedStatistics;  // a report replaces these; it adds to all others
  std::vector<Scheduled> News;
  std::vector<Scheduled> Events;
  Engine::Json GachaTable;
  PublishedFiles Published;
};

}  // namespace Server
