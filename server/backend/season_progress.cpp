/*
 * Remembers in one row per player which season he has started, and ranks the factions of a season
 * by their scores. The row holds the season's id and the moment of the start, and Find makes a
 * round of the two again. SetFaction and Close change the object in hand along with the row, so a
 * caller can go on with what Find gave him. SeasonOfPlayer prefers an unclosed row and turns to
 * the calendar otherwise.
 */
#include "server/backend/season_progress.h"

#include "server/backend/leaderboards.h"

namespace Server {

std::optional<SeasonProgress> SeasonProgress::Find(Call& call) {
  const auto row = call.Database.Find(
      "SELECT season, started_at, faction, is_closed FROM season_progress WHERE player = $1", call.Player);
  if (!row) return {};
  // Just the rounds near the start are compared by id. When none of them matches, say because the
  // document has lost the season, the player counts as one without progress.
  for (const auto& season : RoundsAround(call.Documents.Seasons, Engine::FromUnixMilliseconds(row->Number(1)))) {
    if (season.Id() == row->Text(0)) return SeasonProgress{season, row->Text(2), row->Number(3) != 0};
  }
  return {};
}

void SeasonProgress::Start(Call& call, const Round<Server::Season>& season) {
  // The WHERE leaves the row alone when the same season is started again, so a closed one doesn't
  // open anew. Another season clears both faction and is_closed.
  call.Database.Run(R"(INSERT INTO season_progress VALUES ($1, $2, $3, NULL, 0) ON CONFLICT (player) DO UPDATE
                       SET season = $2, started_at = $3, faction = NULL, is_closed = 0 WHERE season_progress.season <> $2)",
                    call.Player, season.Id(), call.Milliseconds());
}

void SeasonProgress::Forget(Call& call) {
  call.Database.Run("DELETE FROM season_progress WHERE player = $1", call.Player);
}

void SeasonProgress::SetFaction(Call& call, const std::string& faction) {
  Faction = faction;
  call.Database.Run("UPDATE season_progress SET faction = $2 WHERE player = $1", call.Player, faction);
}

void SeasonProgress::Close(Call& call) {
  IsClosed = true;
  call.Database.Run("UPDATE season_progress SET is_closed = 1 WHERE player = $1", call.Player);
}

std::optional<Round<Season>> RunningSeason(const Call& call) {
  for (const Round<Season>& season : RoundsAround(call.Documents.Seasons, call.Now)) {
    if (season.IsOn(call.Now)) return season;
  }
  return {};
}

std::optional<Round<Season>> SeasonOfPlayer(Call& call) {
  const std::optional<SeasonProgress> progress = SeasonProgress::Find(call);
  // The calendar knows nothing of closing, so a season that he has closed is answered again while
  // it is still on.
  return progress && !progress->IsClosed ? progress->Season : RunningSeason(call);
}

std::string FactionTrack(const Round<Season>& season, const std::string& faction) {
  return "season " + season.Id() + " " + faction;
}

std::vector<Backend::LeaderboardEntry> FactionStandings(Call& call, const Round<Season>& season) {
  std::vector<Backend::LeaderboardEntry> standings;
  for (const Season::Faction& faction : season.Of->Factions) {
    standings.push_back({.DisplayName = faction.Id, .Value = TotalScore(call, FactionTrack(season, faction.Id))});
  }
  std::ranges::stable_sort(standings, std::greater(), &Backend::LeaderboardEntry::Value);
  // Places count from 0, and equal scores get different ones: A 5, B 9, C 5 become B 0, A 1, C 2.
  for (int32_t position = 0; Backend::LeaderboardEntry & entry : standings) entry.Position = position++;
  return standings;
}

}  // namespace Server
