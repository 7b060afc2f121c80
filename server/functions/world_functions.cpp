// What all players change together: the standing of the factions, the damage to the boss.

#include "server/backend/claims.h"
#include "server/backend/leaderboards.h"
#include "server/backend/player_data.h"
#include "server/backend/season_progress.h"
#include "server/functions/cloud_function.h"

namespace Server {

using Engine::Json;

static constexpr int64_t influenceWithoutPoints = 100;  // so that the first point doesn't win the whole map
static constexpr const char* bossDamageStatistic = "BossDamage";

static std::string RunningTrack(const Call& call, const std::string& faction) {
  const std::optional<Round<Season>> season = RunningSeason(call);
  if (!season || std::ranges::count(season->Of->Factions, faction, &Season::Faction::Id) == 0) {
    throw Refusal(ErrorCode::NotAllowed, "No season is running that has such a faction.");
  }
  return FactionTrack(*season, faction);
}

// A point for each milestone that the player has claimed, for the faction whose milestone was the last. The game asks
// for it after each; what it asks for counts only with testers.
static Json UpdateFactionLeaderboard(Call& call, const CheckedJson& arguments) {
  const std::optional<SeasonProgress> progress = SeasonProgress::Find(call);
  const std::string track =
      RunningTrack(call, progress && !progress->Faction.empty() ? progress->Faction : OwnRecord(call, "Faction"));
  const int32_t value = arguments["Value"].Integer(0);
  if (call.Documents.AllowsCheats) {
    AddScore(call, track, value);
  } else {
    LockClaims(call);
    SetScore(call, track, CountClaimed(call, track));
  }
  return Json::object();
}
static const CloudFunction updateFactionLeaderboardFunction("updateFactionLeaderboard", &UpdateFactionLeaderboard);

// Enters the player with no points.
static Json StartFactionLeaderboard(Call& call, const CheckedJson& arguments) {
  AddScore(call, RunningTrack(call, arguments["LeaderboardName"].Name()), 0);
  return Json::object();
}
static const CloudFunction startFactionLeaderboardFunction("startFactionLeaderboard", &StartFactionLeaderboard);

static Json FetchFactionInfluence(Call& call, const CheckedJson&) {
  Json influence = Json::object();
  const std::optional<Round<Season>> season = RunningSeason(call);
  if (!season) return influence;
  for (const Backend::LeaderboardEntry& faction : FactionStandings(call, *season)) {
    influence[faction.DisplayName] = influenceWithoutPoints + faction.Value;
  }
  return influence;
}
static const CloudFunction fetchFactionInfluenceFunction("fetchFactionInfluence", &FetchFactionInfluence);

static Json FetchBossStatus(Call& call, const CheckedJson&) {
  return {{"DamageDone", TotalScore(call, bossDamageStatistic)}};
}
static const CloudFunction fetchBossStatusFunction("fetchBossStatus", &FetchBossStatus);

static Json UpdateBossStatus(Call& call, const CheckedJson& arguments) {
  AddScore(call, bossDamageStatistic, arguments["DamageDone"].Integer(0));
  return FetchBossStatus(call, arguments);
}
static const CloudFunction updateBossStatusFunction("updateBossStatus", &UpdateBossStatus);

static Json RegisterBaseLocation(Call& call, const CheckedJson& arguments) {
  if (arguments["Id"].Name() != call.Player) arguments["Id"].Refuse("a player registers only his own base");
  call.Database.Run("UPDATE accounts SET base_location = $2 WHERE id = $1", call.Player, arguments["Location"].Name());
  return Json::object();
}
static const CloudFunction registerBaseLocationFunction("registerBaseLocation", &RegisterBaseLocation);

}  // namespace Server
