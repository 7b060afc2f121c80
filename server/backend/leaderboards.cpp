/*
 * Keeps one score for each statistic and player, ranks players by it and hands out what they have
 * earned in rounds that are over. OwnPosition and Ranking put players in the same order, higher
 * scores first and equal ones by player id, and must change together. Positions start at 0, while
 * the ranks in prize bands start at 1. DeliverPrizes compares the player's scores with his taken
 * claims to find the rounds still to settle.
 */
#include "server/backend/leaderboards.h"

#include "server/backend/accounts.h"
#include "server/backend/claims.h"
#include "server/backend/inventory.h"
#include "server/backend/operation.h"
#include "server/backend/season_progress.h"

namespace Server {

using Entries = std::vector<Backend::LeaderboardEntry>;

static constexpr int mostEntries = 100;
static constexpr std::string_view summaryEnding = " Summarized";

void AddScore(Call& call, const std::string& statistic, int32_t gain) {
  call.Database.Run(R"(INSERT INTO scores VALUES ($1, $2, $3)
                       ON CONFLICT (statistic, player) DO UPDATE SET score = scores.score + $3)",
                    statistic, call.Player, gain);
}

void SetScore(Call& call, const std::string& statistic, int32_t score) {
  call.Database.Run("INSERT INTO scores VALUES ($1, $2, $3) ON CONFLICT (statistic, player) DO UPDATE SET score = $3",
                    statistic, call.Player, score);
}

int32_t TotalScore(Call& call, const std::string& statistic) {
  return call.Database.Find("SELECT SUM(score) FROM scores WHERE statistic = $1", statistic)->Integer(0);
}

// None when the player has no score.
static std::optional<int32_t> OwnPosition(Call& call, const std::string& statistic) {
  const auto own =
      call.Database.Find("SELECT score FROM scores WHERE statistic = $1 AND player = $2", statistic, call.Player);
  if (!own) return {};
  // Counts those ahead of him. With A and B at 50 and C at 30, B has only A before him and gets
  // position 1, and C gets 2.
  return call.Database
      .Find("SELECT COUNT(*) FROM scores WHERE statistic = $1 AND (score > $2 OR (score = $2 AND player < $3))",
            statistic, own->Number(0), call.Player)
      ->Integer(0);
}

// Milestones are measured against the sum of all players' scores, not the player's own.
static void DeliverMilestones(Call& call, const Round<LeaderboardEvent>& round) {
  const int32_t total = TotalScore(call, StatisticOf(round));
  for (const LeaderboardEvent::Milestone& milestone : round.Of->Milestones) {
    if (milestone.Score <= total) DeliverGift(call, {LadderOf(round.Id()), milestone.Id}, milestone.Gift);
  }
}

static std::set<std::string> NamesIn(const Rows& rows) {
  std::set<std::string> names;
  for (const Row& row : rows) names.insert(row.Text(0));
  return names;
}

// The prize comes last: who has it has all. It waits for however long somebody is away.
void DeliverPrizes(Call& call) {
  constexpr int all = std::numeric_limits<int>::max();
  const auto scored = NamesIn(call.Database.Run("SELECT statistic FROM scores WHERE player = $1", call.Player));
  const auto settled = NamesIn(call.Database.Run(
      "SELECT ladder FROM claims WHERE player = $1 AND milestone = 'prize' AND is_taken = 1", call.Player));
  for (const auto& round : RoundsAround(call.Documents.Leaderboards, call.Now, all)) {
    const Milestone prize{"ranks " + round.Id(), "prize"};
    // The check for a score also guarantees that OwnPosition has a value below. Rounds still
    // running are passed over because ranks can change until the end.
    if (!round.IsOver(call.Now) || !scored.contains(StatisticOf(round)) || settled.contains(prize.Ladder)) continue;
    const int32_t ownRank = OwnPosition(call, StatisticOf(round)).value() + 1;
    if (round.Of->IsEnabled) DeliverMilestones(call, round);
    const auto band = std::ranges::find_if(round.Of->Bands, [ownRank](const LeaderboardEvent::Band& each) {
      return each.FirstRank <= ownRank && ownRank <= each.LastRank;
    });
    // A rank outside all bands brings no prize. Nothing here then marks the round as settled, so
    // the next call goes through it again.
    if (band != round.Of->Bands.end()) DeliverGift(call, prize, band->Gift);
  }
}

// Numbers the rows upward from start, so the positions agree with OwnPosition as long as the order
// is the same.
static Entries Ranking(Call& call, const std::string& statistic, int32_t start, int32_t count) {
  Entries entries;
  for (const Row& row : call.Database.Run(R"(SELECT display_name, score, player FROM scores JOIN accounts ON id = player
                                             WHERE statistic = $1 ORDER BY score DESC, player LIMIT $2 OFFSET $3)",
                                          statistic, count, start)) {
    entries.push_back({start++, row.Text(0), row.Integer(1), row.Text(2)});
  }
  return entries;
}

static Entries Summary(Call& call, const std::string& statistic) {
  if (statistic != "Faction") return {{0, statistic, TotalScore(call, statistic), ""}};
  const std::optional<Round<Season>> season = SeasonOfPlayer(call);
  return season ? FactionStandings(call, *season) : Entries();
}

static Entries GetLeaderboard(Call& call, const Backend::GetLeaderboard& request) {
  const int32_t start = std::max(request.StartPosition, 0);
  const int32_t count = std::clamp(request.MaxEntries, 0, mostEntries);
  const std::string& statistic = request.Statistic;
  if (!statistic.ends_with(summaryEnding)) return Ranking(call, statistic, start, count);
  Entries entries = Summary(call, statistic.substr(0, statistic.size() - summaryEnding.size()));
  // Summaries are built whole and cut to the requested page here. Subtracting start, after smaller
  // positions are ruled out, avoids the overflow that start + count could cause with a huge start.
  std::erase_if(entries, [&](const auto& entry) { return entry.Position < start || entry.Position - start >= count; });
  return entries;
}
static const Operation getLeaderboardOperation(&GetLeaderboard);

// A player without a score stands behind all others, with 0.
static Entries GetLeaderboardAroundPlayer(Call& call, const Backend::GetLeaderboardAroundPlayer& request) {
  const int32_t count = std::clamp(request.MaxEntries, 1, mostEntries);
  const std::optional<int32_t> position = OwnPosition(call, request.Statistic);
  const int32_t ranked =
      call.Database.Find("SELECT COUNT(*) FROM scores WHERE statistic = $1", request.Statistic)->Integer(0);
  // The window has the player in its middle and is pushed back where the list ends. With 250
  // ranked, count 100 and position 240, lastStart is 150, so 190 becomes 150 and the answer covers
  // 150 to 249. Without a score one place is kept for him: start is 151, 99 rows follow and he is
  // added at 250.
  const int32_t lastStart = std::max(0, ranked + (position ? 0 : 1) - count);
  const int32_t start = std::clamp(position.value_or(ranked) - count / 2, 0, lastStart);
  Entries entries = Ranking(call, request.Statistic, start, count);
  if (!position) entries.push_back({ranked, AccountOf(call, call.Player).DisplayName, 0, call.Player});
  return entries;
}
static const Operation getLeaderboardAroundPlayerOperation(&GetLeaderboardAroundPlayer);

}  // namespace Server
