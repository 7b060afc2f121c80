/*
 * Sends leaderboard requests to the backend and hands fetched data to listeners through events.
 * Two results are kept between calls: the events of the last good fetch, and the number of
 * claimable milestones per event. The second is filled by a look that goes event by event,
 * comparing a score with thresholds and claimed ids, and nextLook_ limits how often that happens.
 * A milestone claim runs through start, grant and finish, then forces a new look before it
 * reports.
 */
#include "game/network/seasons/net_leaderboards.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/scene/frame_loop.h"
#include "game/core/async/more_async.h"
#include "game/core/json/json_token_extentions.h"
#include "game/core/log/slog.h"
#include "game/network/client/cloud_answers.h"
#include "game/network/players/player_manager.h"
#include "game/network/store/net_rewards.h"
#include "game/profile/clock/server_clock.h"

namespace Game {

// An answer without a document or without a list gives nullopt, which FetchLeaderboardData can
// tell from a list with no events in it.
static std::optional<std::vector<LeaderboardEvent>> EventsIn(const Engine::Json& result) {
  const auto document = CloudAnswers::DocumentUnderResponse(result);
  if (!document || CloudAnswers::Member(*document, "Leaderboards").is_null()) return std::nullopt;
  return Engine::Serializer().Read<RemoteLeaderboardData>(*document).Leaderboards;
}

void NetLeaderboards::FetchLeaderboardData() {
  if (!connection_.ConnectedToBackend()) return OnLeaderboardDataFetchFailed.Raise();
  const auto onAnswer = [this](const Backend::FunctionResult& answer) {
    auto events = EventsIn(answer.Result);
    if (!events) return OnLeaderboardDataFetchFailed.Raise();
    // Stored ahead of the event, so that a listener reading LeaderboardsEvents() sees the new
    // list; a failed fetch leaves the former one.
    leaderboardsEvents_ = *std::move(events);
    OnLeaderboardDataFetched.Raise();
  };
  connection_.StartCloudFunctionRequest("fetchLeaderboardData", Engine::Json::object(), onAnswer,
                                        [this](const Backend::Error& error) {
                                          Engine::Log::Error("fetchLeaderboardData failed. {0}", error.Report());
                                          OnLeaderboardDataFetchFailed.Raise();
                                        });
}

void NetLeaderboards::UpdateLeaderboardRequest(const std::string& leaderboardName, int value) {
  MoreAsync::FireAndForgetTask(
      connection_.AskCloudFunctionOnce("updateLeaderboard", {{"LeaderBoard", leaderboardName}, {"Value", value}}));
}

void NetLeaderboards::UpdateFactionLeaderboardRequest(int value) {
  MoreAsync::FireAndForgetTask(connection_.AskCloudFunctionOnce("updateFactionLeaderboard", {{"Value", value}}));
}

void NetLeaderboards::StartFactionLeaderboard(const std::string& leaderboardName) {
  connection_.StartCloudFunctionRequest("startFactionLeaderboard", {{"LeaderboardName", leaderboardName}});
}

void NetLeaderboards::FetchLeaderboard(const std::string& leaderboardName, int startPosition, int maxEntries) {
  // The name is captured by copy because the caller's string may be gone when the answer comes.
  const auto onAnswer = [this, leaderboardName](const LeaderboardEntries& entries) {
    for (const Backend::LeaderboardEntry& entry : entries) {
      SLog::Log(LogCat::Leaderboard, "[{0}] {1}: {2}", entry.Position, entry.DisplayName, entry.Value);
      PlayerDirectory().FetchPublicUserdata(entry.PlayerId);
    }
    OnLeaderboardFetched.Raise(leaderboardName, entries);
  };
  connection_.Send(Backend::GetLeaderboard{leaderboardName, startPosition, maxEntries}, onAnswer,
                   FetchFailing("GetLeaderboard"));
}

void NetLeaderboards::FetchLeaderboardAroundPlayer(const std::string& leaderboardName, int maxEntries) {
  const auto onAnswer = [this, leaderboardName](const LeaderboardEntries& entries) {
    for (const Backend::LeaderboardEntry& entry : entries) {
      SLog::Log(LogCat::Leaderboard, "FetchLeaderboardAroundPlayer: [{0}] {1}: {2}", entry.Position, entry.DisplayName,
                entry.Value);
    }
    OnFetchLeaderboardAroundPlayer.Raise(leaderboardName, entries);
  };
  connection_.Send(Backend::GetLeaderboardAroundPlayer{leaderboardName, maxEntries}, onAnswer,
                   FetchFailing("FetchLeaderboardAroundPlayer"));
}

// The callback keeps only the pointer, so the text must outlive the request; the callers pass
// string literals, which do. Both ranking fetches share one failure event, which doesn't say which
// of them failed.
NetArea::ErrorCallback NetLeaderboards::FetchFailing(const char* fetch) {
  return [this, fetch](const Backend::Error& error) {
    Engine::Log::Error("{0} failed. {1}", fetch, error.Report());
    OnLeaderboardFetchFailed.Raise();
  };
}

// Missing progress and a leaderboard without an entry both give an empty list; if a name occurs
// twice, the first entry counts.
static std::vector<std::string> ClaimedMilestonesOf(const Engine::Json& result, const std::string& leaderboardName) {
  const auto progress = CloudAnswers::PlayerProgress(result, "leaderboard");
  if (!progress) return {};
  for (const auto& entry : Engine::Serializer().Read<LeaderboardUserData>(*progress).Leaderboards) {
    if (entry.Leaderboard == leaderboardName) return entry.ClaimedMilestones;
  }
  return {};
}

void NetLeaderboards::GetPlayerLeaderboardMilestones(const std::string& leaderboardName) {
  if (connection_.ConnectedToBackend()) MoreAsync::FireAndForgetTask(FetchClaimedMilestones(leaderboardName));
}

// Takes the name by value: the task isn't awaited by its starter, so a reference could dangle
// after the first co_await.
Engine::Task<> NetLeaderboards::FetchClaimedMilestones(std::string leaderboardName) {
  const Engine::Json arguments = {{"LeaderboardName", leaderboardName}};
  std::vector<std::string> claimed;
  try {
    const auto answer = co_await connection_.AskCloudFunction("getPlayerLeaderboardMilestones", arguments);
    claimed = ClaimedMilestonesOf(answer.Result, leaderboardName);
  } catch (const std::runtime_error& error) {
    Engine::Log::Error("GetLeaderboardMilestones: {0}", error.what());
    // Returns before the success event, so a caught error raises only the failure.
    co_return OnGetLeaderboardMilestoneFailed.Raise();
  }
  for (const std::string& id : claimed) {
    SLog::Log(LogCat::Leaderboard, "GetLeaderboardMilestones: Claimed milestone: {0}", id);
  }
  OnGetLeaderboardMilestoneSucceeded.Raise(claimed);
}

void NetLeaderboards::StartClaimLeaderboardMilestone(const std::string& leaderboardName, const std::string& claimId) {
  MoreAsync::FireAndForgetTask(
      ClaimLeaderboardMilestone({{"LeaderboardName", leaderboardName}, {"ClaimedMilestone", claimId}}));
}

// Once the player has the reward the claim has succeeded, whether or not it can be closed.
Engine::Task<> NetLeaderboards::ClaimLeaderboardMilestone(Engine::Json milestone) {
  const auto claim = rewards_.BeginClaim();
  bool isGranted = false;
  try {
    const auto answer = co_await connection_.AskCloudFunction("startClaimLeaderboardMilestone", milestone);
    const std::string bundle = JsonTokenExtentions::SafeGetString(answer.Result, "milestoneBundle", "");
    isGranted = co_await rewards_.GrantReward(bundle, NetRewards::TRANSACTOR_ID_LEADERBOARD);
    // An exception here leaves isGranted true, because it was assigned before this call.
    if (isGranted) co_await connection_.AskCloudFunction("finishClaimLeaderboardMilestone", milestone);
  } catch (const std::runtime_error& error) {
    Engine::Log::Error("StartClaimLeaderboardMilestone: {0}", error.what());
  }
  // Clears the pause, so a claim made ten seconds after a look is still followed by a fresh one.
  nextLook_ = 0;
  LookForWaitingRewards();
  OnClaimMilestone.Raise(isGranted);
}

void NetLeaderboards::LookForWaitingRewards() {
  constexpr double pause = 60;
  const double now = Engine::Time::UnscaledNow();
  // A look at second 100 sets the next for 160, so a call at 130 does nothing. Offline calls
  // return before the pause is set and don't use it up.
  if (now < nextLook_ || !connection_.ConnectedToBackend()) return;
  // Set ahead of the request, so a look that fails waits its minute as well.
  nextLook_ = now + pause;
  MoreAsync::FireAndForgetTask(CountWaitingRewards());
}

// Collects into a local map and replaces the member at the end: one failing request ends the look
// and leaves the former counts untouched. Only events with a count above zero are stored, which
// lets HasWaitingRewards() test for emptiness.
Engine::Task<> NetLeaderboards::CountWaitingRewards() {
  std::map<std::string, int> waiting;
  try {
    const auto answer = co_await connection_.AskCloudFunction("fetchLeaderboardData", Engine::Json::object());
    for (const LeaderboardEvent& event : EventsIn(answer.Result).value_or(std::vector<LeaderboardEvent>())) {
      if (const int count = co_await CountWaitingRewardsOf(event); count > 0) waiting[event.ID] = count;
    }
  } catch (const std::runtime_error& error) {
    co_return SLog::Log(LogCat::Leaderboard, "No look at the waiting rewards: {0}", error.what());
  }
  // The exchange stores a copy of the new map and returns the old one, so the event goes out only
  // when the counts differ.
  if (std::exchange(waitingRewards_, waiting) != waiting) OnWaitingRewardsChanged.Raise();
}

Engine::Task<int> NetLeaderboards::CountWaitingRewardsOf(LeaderboardEvent event) {
  const bool isOn = event.Enabled && event.IsActive(ServerClock::GetServerTime());
  // Events that are off, or have no prize or no claims, count as 0 without a request.
  if (!isOn || !event.Prize || event.Prize->Claims.empty()) co_return 0;
  const auto board = co_await connection_.Ask(Backend::GetLeaderboard{event.Prize->CommonBoard(), 0, 1});
  const Engine::Json arguments = {{"LeaderboardName", event.ID}};
  const auto answer = co_await connection_.AskCloudFunction("getPlayerLeaderboardMilestones", arguments);
  const std::vector<std::string> claimed = ClaimedMilestonesOf(answer.Result, event.ID);
  const int score = board.empty() ? 0 : board.front().Value;
  // With a score of 50, thresholds of 10, 30 and 80, and the first already claimed, only 30 is
  // left and the result is 1. A threshold equal to the score counts as reached.
  co_return static_cast<int>(std::ranges::count_if(event.Prize->Claims, [&](const Claim& claim) {
    return claim.Threshold() <= score && std::ranges::count(claimed, claim.ID) == 0;
  }));
}

int NetLeaderboards::WaitingRewards(const std::string& event) const {
  const auto found = waitingRewards_.find(event);
  return found == waitingRewards_.end() ? 0 : found->second;
}

}  // namespace Game
