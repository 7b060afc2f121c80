/*
 * Keeps the current and the next season and the player's progress as read from the backend, and
 * derives from them the views and the state that callers ask for. A fetch goes through seasons,
 * progress and views in that order, because the views are built from the other two. The state
 * isn't stored but worked out from the data and the server time on each call, so it can change
 * without a fetch.
 */
#include "game/network/seasons/net_seasons.h"

#include <algorithm>

#include "engine/base/log.h"
#include "game/core/async/more_async.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/world_map_tables.h"
#include "game/network/client/cloud_answers.h"
#include "game/network/seasons/season_view_builder.h"
#include "game/network/store/net_inventory.h"
#include "game/network/store/net_rewards.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/save/save_serializer.h"

namespace Game {

void NetSeasons::FetchSeasonData(bool force) {
  MoreAsync::FireAndForgetTask(FetchSeason(force || IsSeasonPast()));
}

// The next one may have begun since the seasons were read.
bool NetSeasons::IsSeasonPast() const {
  const SeasonState state = GetSeasonState();
  // Error is also the state while there is no current season, so an unforced first fetch asks for
  // the seasons too.
  return state == SeasonState::Error || state == SeasonState::SeasonEndComplete;
}

void NetSeasons::FetchPlayerSeasonData() {
  MoreAsync::FireAndForgetTask(FetchSeason(false));
}

// An exception skips the steps after it: if the progress request fails, new seasons may be stored
// while the views are still the old ones. The event is raised either way.
Engine::Task<> NetSeasons::FetchSeason(bool withSeasons) {
  try {
    if (withSeasons) ReadSeasons((co_await connection_.AskCloudFunction("getSeasonData", nullptr)).Result);
    ReadProgress((co_await connection_.AskCloudFunction("getPlayerSeasonData", nullptr)).Result);
    BuildViews();
  } catch (const std::runtime_error& error) {
    Engine::Log::Error("The season couldn't be fetched: {0}", error.what());
  }
  OnSeasonDataFetched.Raise(currentSeasonData_, currentSeasonPlayerData_);
}

void NetSeasons::ReadSeasons(const Engine::Json& result) {
  const auto document = CloudAnswers::DocumentUnderResponse(result);
  if (!document) return;
  std::vector<SeasonData> seasons = MakeSaveSerializer()->Read<RemoteSeasons>(*document).Seasons;
  // The searches below rely on this order: the element after the running season is the next one,
  // and the last match in the loop is the latest to start.
  std::ranges::stable_sort(seasons, {}, &SeasonData::Start);

  const Engine::DateTime now = ServerClock::GetServerTime();
  const auto at = [&](auto place) { return place == seasons.end() ? std::nullopt : std::optional(*place); };
  const auto running = std::ranges::find_if(
      seasons, [&](const SeasonData& season) { return season.Start <= now && now <= season.End(); });
  if (running != seasons.end()) {
    currentSeason_ = *running;
    nextSeason_ = at(running + 1);
    return;
  }
  currentSeason_.reset();
  // There is no break, so later matches overwrite earlier ones. With seasons on days 1 to 10, 20
  // to 30 and 40 to 50, day 35 gives the second as current and the third as next.
  for (const SeasonData& season : seasons) {
    if (season.End() < now) currentSeason_ = season;
  }
  nextSeason_ = at(std::ranges::find_if(seasons, [&](const SeasonData& season) { return season.Start > now; }));
}

// An answer without season progress leaves the former progress in place.
void NetSeasons::ReadProgress(const Engine::Json& result) {
  if (const auto progress = CloudAnswers::PlayerProgress(result, "season")) {
    seasonPlayerData_ = MakeSaveSerializer()->Read<SeasonUserData>(*progress);
  }
}

void NetSeasons::BuildViews() {
  if (!currentSeason_) return;
  const SeasonViews views = BuildSeasonViews(*currentSeason_, seasonPlayerData_, rewards_, inventory_);
  // The total comes out of building the tracks, so it can be written back to the season only here.
  currentSeason_->TotalRequieredBattlePoints = views.TotalPoints;
  currentSeasonData_ = views.Season;
  currentSeasonPlayerData_ = views.Player;
}

// Adds up the claims over all factions: with two tracks of 10 rewards, 19 claims still mean
// started and 20 mean stoped.
static SeasonState StateByClaims(const SeasonData& season, const SeasonUserData& progress) {
  size_t claimed = 0, total = 0;
  for (const FactionUserData& faction : progress.Factions) claimed += faction.ClaimedMilestones.size();
  for (const SeasonFactionData& faction : season.Factions) total += faction.Rewards.size();
  if (claimed < total) return SeasonState::SeasonPlayerStarted;
  return claimed == total ? SeasonState::SeasonPlayerStoped : SeasonState::SeasonRewardsUnclaimed;
}

SeasonState NetSeasons::GetSeasonState() const {
  if (!currentSeason_) return SeasonState::Error;
  const Engine::DateTime now = ServerClock::GetServerTime();
  // Checked against the clock again, because the stored next season may have begun since it was
  // read.
  const bool isNextAnnounced = nextSeason_ && nextSeason_->Start > now;
  if (!seasonPlayerData_ || seasonPlayerData_->Season != currentSeason_->ID) {
    if (currentSeason_->IsOngoing(now)) return SeasonState::SeasonBegin;
    return isNextAnnounced ? SeasonState::NextSeasonPreview : SeasonState::Error;
  }
  // Comes before the date check, so SeasonEnd is left to players who haven't claimed the faction
  // reward.
  if (seasonPlayerData_->ClaimedFactionReward) {
    return isNextAnnounced ? SeasonState::NextSeasonPreview : SeasonState::SeasonEndComplete;
  }
  if (currentSeason_->End() <= now) return SeasonState::SeasonEnd;
  if (!currentSeason_->IsOngoing(now)) return SeasonState::Error;
  return StateByClaims(*currentSeason_, *seasonPlayerData_);
}

std::vector<FactionData*> NetSeasons::GetSeasonFactions() const {
  // Depends on the declared order of SeasonState: the four values ahead of SeasonEnd show the
  // current season, while SeasonEnd and those after it, Error included, show the next.
  const std::optional<SeasonData>& shown = GetSeasonState() < SeasonState::SeasonEnd ? currentSeason_ : nextSeason_;
  std::vector<FactionData*> factions;
  if (!shown) return factions;
  for (const SeasonFactionData& faction : shown->Factions) {
    if (FactionData* record = MetaData().WorldMap.GetFaction(faction.ID)) factions.push_back(record);
  }
  return factions;
}

std::string NetSeasons::GetSeasonSelectedFaction() const {
  return currentSeason_ && Profile().Identity.FactionSeasonID == currentSeason_->ID ? Profile().Identity.FactionID : "";
}

// Takes the first faction listed and compares no scores, so the result depends on the order of the
// season's list.
std::string NetSeasons::GetWinningFaction() const {
  return currentSeason_ && !currentSeason_->Factions.empty() ? currentSeason_->Factions.front().ID : "";
}

void NetSeasons::StartSeason() {
  if (!currentSeason_) return;
  connection_.StartCloudFunctionRequest("startSeason", {{"Season", currentSeason_->ID}}, [this](const auto&) {
    // Subscribed before the load is asked for, so that its event isn't missed; OnSeasonStarted
    // thus waits for the inventory.
    inventory_.OnInventoryLoaded.Subscribe<&NetSeasons::OnSeasonInventoryLoaded>(*this);
    inventory_.LoadInventory();
  });
}

void NetSeasons::OnSeasonInventoryLoaded() {
  // Without this, every later inventory load would raise OnSeasonStarted again.
  inventory_.OnInventoryLoaded.Unsubscribe<&NetSeasons::OnSeasonInventoryLoaded>(*this);
  OnSeasonStarted.Raise();
}

// The end is set on SeasonData as a whole, not on one season; ResetSeason and CloseSeason clear
// it.
void NetSeasons::DebugEndSeason(double secondsToEnd) {
  SeasonData::SetDebugEnd(ServerClock::GetServerTime() + Engine::TimeSpanFromSeconds(secondsToEnd));
}

void NetSeasons::ResetSeason() {
  connection_.StartCloudFunctionRequest("resetSeason", nullptr, [this](const auto&) {
    seasonPlayerData_.reset();
    SeasonData::SetDebugEnd(std::nullopt);
  });
}

void NetSeasons::RevokeSeasonBattlePass() {
  connection_.StartCloudFunctionRequest("test_revokeInventoryItem", nullptr,
                                        [this](const auto&) { inventory_.LoadInventory(); });
}

}  // namespace Game
