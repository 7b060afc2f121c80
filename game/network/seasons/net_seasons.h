#pragma once

#include "game/data/records/quests/season_data.h"
#include "game/network/client/net_area.h"
#include "game/network/seasons/season_state.h"

namespace Game {

class FactionData;
class NetInventory;
class NetLeaderboards;
class NetRewards;
namespace UI {
struct SeasonData;
struct SeasonPlayerData;
}  // namespace UI

// The season in which the factions compete, and the player's way along their tracks of rewards.
class NetSeasons : public NetArea {
 public:
  NetSeasons(NetConnection& connection, NetInventory& inventory, NetRewards& rewards, NetLeaderboards& leaderboards)
      : NetArea(connection), inventory_(inventory), rewards_(rewards), leaderboards_(leaderboards) {}

  using SeasonState = Game::SeasonState;
  using SeasonView = std::shared_ptr<UI::SeasonData>;
  using SeasonPlayerView = std::shared_ptr<UI::SeasonPlayerData>;

  // Ends every fetch. After a failure it has the last views, or none.
  Engine::Event<SeasonView, SeasonPlayerView> OnSeasonDataFetched;
  void FetchSeasonData(bool force);  // unless forced, the seasons themselves only when the known one has passed
  void FetchPlayerSeasonData();

  const std::optional<SeasonData>& CurrentSeason() const { return currentSeason_; }  // between two, the last one
  const std::optional<SeasonData>& NextSeason() const { return nextSeason_; }
  const std::optional<SeasonUserData>& SeasonPlayerData() const { return seasonPlayerData_; }
  SeasonView CurrentSeasonData() const { return currentSeasonData_; }
  SeasonPlayerView CurrentSeasonPlayerData() const { return currentSeasonPlayerData_; }

  SeasonState GetSeasonState() const;
  std::vector<FactionData*> GetSeasonFactions() const;  // once this season is over, those of the next
  std::string GetSeasonSelectedFaction() const;         // empty when the player chose it in another season
  std::string GetWinningFaction() const;

  Engine::Event<> OnSeasonStarted;
  void StartSeason();
  Engine::Event<bool> OnClaimSeasonReward;  // whether the reward was granted
  void StartClaimSeasonReward(int index, const std::string& factionId, const UI::SeasonPlayerData* seasonPlayerData,
                              int totalFactionScore);
  Engine::Event<bool> OnClaimSeasonFactionRewards;  // whether the season was closed
  void ClaimSeasonFactionRewards();

  // For testers
  void DebugEndSeason(double secondsToEnd);
  void ResetSeason();
  void RevokeSeasonBattlePass();

 private:
  bool IsSeasonPast() const;
  Engine::Task<> FetchSeason(bool withSeasons);
  void ReadSeasons(const Engine::Json& result);
  void ReadProgress(const Engine::Json& result);
  void BuildViews();
  void OnSeasonInventoryLoaded();

  Engine::Task<> ClaimSeasonMilestone(int index, std::string factionId, int totalFactionScore);
  Engine::Task<> CloseSeason();
  Engine::Task<bool> GrantFactionRewards(Engine::Json rewards);

  NetInventory& inventory_;
  NetRewards& rewards_;
  NetLeaderboards& leaderboards_;
  std::optional<SeasonData> currentSeason_;
  std::optional<SeasonData> nextSeason_;
  std::optional<SeasonUserData> seasonPlayerData_;
  SeasonView currentSeasonData_;
  SeasonPlayerView currentSeasonPlayerData_;
};

}  // namespace Game
