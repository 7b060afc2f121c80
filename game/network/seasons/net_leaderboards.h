#pragma once

#include <map>

#include "game/data/records/quests/leaderboard_data.h"
#include "game/network/client/net_area.h"

namespace Game {

class NetRewards;

// Players ranked by the backend's statistics, and the events that give prizes for it.
class NetLeaderboards : public NetArea {
 public:
  NetLeaderboards(NetConnection& connection, NetRewards& rewards) : NetArea(connection), rewards_(rewards) {}

  using LeaderboardEntries = std::vector<Backend::LeaderboardEntry>;

  Engine::Event<> OnLeaderboardDataFetched, OnLeaderboardDataFetchFailed;
  void FetchLeaderboardData();
  const std::vector<LeaderboardEvent>& LeaderboardsEvents() const { return leaderboardsEvents_; }

  void UpdateLeaderboardRequest(const std::string& leaderboardName, int value);
  void UpdateFactionLeaderboardRequest(int value);
  void StartFactionLeaderboard(const std::string& leaderboardName);

  // With the name that was asked for
  Engine::Event<const std::string&, const LeaderboardEntries&> OnLeaderboardFetched;
  Engine::Event<const std::string&, const LeaderboardEntries&> OnFetchLeaderboardAroundPlayer;
  Engine::Event<> OnLeaderboardFetchFailed;
  void FetchLeaderboard(const std::string& leaderboardName, int startPosition, int maxEntries);
  void FetchLeaderboardAroundPlayer(const std::string& leaderboardName, int maxEntries);

  Engine::Event<const std::vector<std::string>&> OnGetLeaderboardMilestoneSucceeded;  // with those that are claimed
  Engine::Event<> OnGetLeaderboardMilestoneFailed;
  void GetPlayerLeaderboardMilestones(const std::string& leaderboardName);

  Engine::Event<bool> OnClaimMilestone;  // whether the reward was granted
  void StartClaimLeaderboardMilestone(const std::string& leaderboardName, const std::string& claimId);

  // How many milestones wait to be claimed, by event. The backend is asked at most once a minute, and after each claim.
  Engine::Event<> OnWaitingRewardsChanged;
  void LookForWaitingRewards();
  int WaitingRewards(const std::string& event) const;
  bool HasWaitingRewards() const { return !waitingRewards_.empty(); }

 private:
  ErrorCallback FetchFailing(const char* fetch);
  Engine::Task<> FetchClaimedMilestones(std::string leaderboardName);
  Engine::Task<> ClaimLeaderboardMilestone(Engine::Json milestone);
  Engine::Task<> CountWaitingRewards();
  Engine::Task<int> CountWaitingRewardsOf(LeaderboardEvent event);

  NetRewards& rewards_;
  std::vector<LeaderboardEvent> leaderboardsEvents_;
  std::map<std::string, int> waitingRewards_;
  double nextLook_ = 0;
};

}  // namespace Game
