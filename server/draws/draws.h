#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Server {

struct DrawRequest {
  std::string Source;  // a gacha or a meta loot table
  bool MustBeGacha = false;
  int PlayerLevel = -1;
  int EncounterLevel = -1;
  std::string Memory{};  // what this player's earlier draws have left
};

struct Drawn {
  std::vector<std::pair<std::string, int>> Items;
  std::string Memory;
};

// With the game's own tables and rules, so on the thread of the frames. The profile of a game in the same process is
// neither asked nor changed. None when there is no such source.
std::optional<Drawn> Draw(const DrawRequest& request);

// For a server without a game in its process. Published tables, by their paths, take the place of the shipped ones, as
// they do for the players. Throws for those that the game couldn't load, or play with.
void LoadTablesForDraws(const std::map<std::string, std::string>& published);

}  // namespace Server
