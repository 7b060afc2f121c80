#pragma once

#include "server/backend/call.h"

namespace Server {

// The season that the call's player has started last. He stays in it beyond its end, until he has closed it.
struct SeasonProgress {
  static std::optional<SeasonProgress> Find(Call& call);
  static void Start(Call& call, const Round<Server::Season>& season);  // one that he has started goes on as it is
  static void Forget(Call& call);
  void SetFaction(Call& call, const std::string& faction);
  void Close(Call& call);

  Round<Server::Season> Season;
  std::string Faction;  // for which he has claimed last
  bool IsClosed;
};

std::optional<Round<Season>> RunningSeason(const Call& call);
std::optional<Round<Season>> SeasonOfPlayer(Call& call);  // one that he hasn't closed, or else the running one

std::string FactionTrack(const Round<Season>& season, const std::string& faction);  // its ladder, and its statistic
// Called after their factions; the best first, and equal ones in the order of the document.
std::vector<Backend::LeaderboardEntry> FactionStandings(Call& call, const Round<Season>& season);

}  // namespace Server
