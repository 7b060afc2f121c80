/*
 * Takes the scores that players report and lets them claim the milestones of leaderboards, which
 * may come round again. A report goes to its own statistic and to that of each running round that
 * counts it. A claim has two calls: the first checks the score and opens the claim, the second
 * confirms that it is settled and answers with all claimed milestones. Both find their round by
 * the id that FetchLeaderboardData has given out.
 */
#include "server/backend/claims.h"
#include "server/backend/leaderboards.h"
#include "server/functions/cloud_function.h"

namespace Server {

using Engine::Json;

static Json FetchLeaderboardData(Call& call, const CheckedJson&) {
  Json events = Json::array();
  for (const Round<LeaderboardEvent>& round : RoundsAround(call.Documents.Leaderboards, call.Now)) {
    Json& entry = events.emplace_back(round.Entry());
    // A repeating event "race" is called "race-3" in its third round. FindLeaderboard compares
    // with the same Id, so the entry must not keep its plain one.
    entry["ID"] = round.Id();
    if (!round.Of->Statistic.empty()) entry["Prize"]["LeaderboardId"] = StatisticOf(round);
  }
  return AsDocument("Leaderboards", {{"name", "Leaderboards"}, {"Leaderboards", events}});
}
static const CloudFunction fetchLeaderboardDataFunction("fetchLeaderboardData", &FetchLeaderboardData);

// The server keeps the scores of rounds and seasons by itself.
static std::string ReportedStatistic(const Call& call, const CheckedJson& name) {
  if (!call.Documents.Statistics.contains(name.Name())) name.Refuse("this is no statistic that players report");
  return name.Name();
}

static Json UpdateLeaderboard(Call& call, const CheckedJson& arguments) {
  const std::string statistic = ReportedStatistic(call, arguments["LeaderBoard"]);
  const int32_t value = arguments["Value"].Integer(1);  // a loss would undo what all players have reached together
  // Where cheats are allowed, the limit isn't asked at all, and nothing is used up in it.
  if (!call.Documents.AllowsCheats && !call.Limits.PointsOfPlayer.Take(call.Player, value)) {
    arguments["Value"].Refuse("nobody earns so much in this time");
  }
  // Reports of 5 and then 3 leave 3 in a replaced statistic and add 8 to another. The rounds below
  // are treated in the same way as the statistic.
  const auto report = call.Documents.ReplacedStatistics.contains(statistic) ? &SetScore : &AddScore;
  report(call, statistic, value);
  for (const Round<LeaderboardEvent>& round : RoundsAround(call.Documents.Leaderboards, call.Now)) {
    const bool counts = round.Of->IsEnabled && std::ranges::count(round.Of->Counts, statistic) > 0;
    // RoundsAround also gives a first round that hasn't begun and a latest one that is over.
    // Neither may gain points, hence IsOn.
    if (counts && round.IsOn(call.Now)) report(call, StatisticOf(round), value);
  }
  return Json::object();
}
static const CloudFunction updateLeaderboardFunction("updateLeaderboard", &UpdateLeaderboard);

// Anybody may begin anew; other values are for testers.
static Json ResetStatistic(Call& call, const CheckedJson& arguments) {
  if (arguments["Value"].Integer() != 0) CheckAccess(call, Access::Testers);
  // ReportedStatistic refuses the names that the server keeps for itself, so the scores of rounds
  // can't be reset here, not even by testers.
  SetScore(call, ReportedStatistic(call, arguments["Statistic"]), arguments["Value"].Integer());
  return Json::object();
}
static const CloudFunction resetStatisticFunction("resetStatistic", &ResetStatistic);

// The game may still show the round that has just ended.
static std::optional<Round<LeaderboardEvent>> FindLeaderboard(const Call& call, const CheckedJson& arguments) {
  // While the third round of "race" is the latest, "race-3" and "race-2" are found, but "race-1"
  // no longer is.
  for (const Round<LeaderboardEvent>& round : RoundsAround(call.Documents.Leaderboards, call.Now, 1)) {
    // The round points to an entry in the documents of the call, so it must not be kept longer
    // than they are.
    if (round.Id() == arguments["LeaderboardName"].Name()) return round;
  }
  return {};
}

static Milestone LeaderboardMilestone(const CheckedJson& arguments, const std::string& id) {
  // Opening a claim and asking for it must use the same key, so both get it from here.
  return {LadderOf(arguments["LeaderboardName"].Name()), id};
}

static Json GetPlayerLeaderboardMilestones(Call& call, const CheckedJson& arguments) {
  Json claimed = Json::array();
  // A leaderboard that isn't found gives an empty list and no refusal.
  if (const auto round = FindLeaderboard(call, arguments)) {
    for (const LeaderboardEvent::Milestone& milestone : round->Of->Milestones) {
      if (IsClaimed(call, LeaderboardMilestone(arguments, milestone.Id))) claimed.push_back(milestone.Id);
    }
  }
  const Json entry{{"Leaderboard", arguments["LeaderboardName"].Name()}, {"ClaimedMilestones", claimed}};
  return AsPlayerValue("leaderboard", {{"Leaderboards", Json::array({entry})}});
}
static const CloudFunction getLeaderboardMilestonesFunction("getPlayerLeaderboardMilestones",
                                                            &GetPlayerLeaderboardMilestones);

static Json StartClaimLeaderboardMilestone(Call& call, const CheckedJson& arguments) {
  const auto round = FindLeaderboard(call, arguments);
  // FindLeaderboard also finds events that are switched off. Their claimed milestones can still be
  // listed, but no new claim begins.
  if (!round || !round->Of->IsEnabled) arguments["LeaderboardName"].Refuse("there is no such leaderboard");
  const CheckedJson id = arguments["ClaimedMilestone"];
  const auto milestone = std::ranges::find(round->Of->Milestones, id.Name(), &LeaderboardEvent::Milestone::Id);
  if (milestone == round->Of->Milestones.end()) id.Refuse("there is no such milestone");
  // Reaching the score exactly is enough: 500 points open a milestone of 500, 499 don't.
  if (TotalScore(call, StatisticOf(*round)) < milestone->Score) id.Refuse("it isn't reached yet");
  // Comes after all other checks, because it is the step that leaves something behind. A refusal
  // above opens no claim.
  if (!OpenClaim(call, LeaderboardMilestone(arguments, milestone->Id), milestone->Bundle)) id.Refuse("it is claimed");
  return {{"milestoneBundle", milestone->Bundle}};
}
static const CloudFunction startLeaderboardClaimFunction("startClaimLeaderboardMilestone",
                                                         &StartClaimLeaderboardMilestone);

static Json FinishClaimLeaderboardMilestone(Call& call, const CheckedJson& arguments) {
  const CheckedJson id = arguments["ClaimedMilestone"];
  // Stores nothing itself. An opened claim isn't enough: until IsClaimed holds, the game is
  // refused, and afterwards it gets the same list as from the query.
  if (!IsClaimed(call, LeaderboardMilestone(arguments, id.Name()))) id.Refuse("its reward wasn't fetched");
  return GetPlayerLeaderboardMilestones(call, arguments);
}
static const CloudFunction finishLeaderboardClaimFunction("finishClaimLeaderboardMilestone",
                                                          &FinishClaimLeaderboardMilestone);

}  // namespace Server
