/*
 * Carries out the player's claims, for a single milestone and for the end of the season. Both
 * follow one pattern: the backend opens the claim and names the bundles, the rewards are granted,
 * and only after that does a second call close it. The claims run as tasks that their starters
 * don't await, so runtime errors are logged and the outcome goes out as an event. Starting a
 * milestone claim may also set off a change of the player's faction.
 */
#include <algorithm>

#include "engine/base/log.h"
#include "game/core/async/more_async.h"
#include "game/core/json/json_token_extentions.h"
#include "game/network/client/cloud_answers.h"
#include "game/network/seasons/net_leaderboards.h"
#include "game/network/seasons/net_seasons.h"
#include "game/network/seasons/season_views.h"
#include "game/network/store/net_inventory.h"
#include "game/network/store/net_rewards.h"
#include "game/network/tracking/tracking_manager.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"

namespace Game {

// The one faction, of two or more, in which the player will have claimed the most. Empty when there is no such.
static std::string FavouriteFaction(const UI::SeasonPlayerData& player, const std::string& claimingIn) {
  std::vector<std::pair<size_t, std::string>> scores;
  for (const auto& [faction, claimed] : player.ClaimedMilestones) {
    // The claim about to be made counts as one more: with 3 claims each in A and B, claiming in B
    // makes it 4 to 3 and B the favourite.
    if (!faction.empty() && claimed) scores.emplace_back(claimed->size() + (faction == claimingIn ? 1 : 0), faction);
  }
  // Highest first, so the top two decide; a tie gives no favourite, and the player's faction
  // stays.
  std::ranges::sort(scores, std::greater());
  return scores.size() >= 2 && scores[0].first > scores[1].first ? scores[0].second : "";
}

// The record is given nothing but the ID. It lives in the coroutine's frame, so the pointer holds
// until the awaited task is done.
static Engine::Task<> ChangeOverToFaction(std::string factionId) {
  FactionData faction;
  faction.SetID(factionId);
  co_await Profile().Identity.SetFactionTask(Profile().CancellationToken(), &faction, "");
}

void NetSeasons::StartClaimSeasonReward(int index, const std::string& factionId,
                                        const UI::SeasonPlayerData* seasonPlayerData, int totalFactionScore) {
  const std::string favourite = seasonPlayerData ? FavouriteFaction(*seasonPlayerData, factionId) : "";
  if (!favourite.empty() && favourite != Profile().Identity.FactionID) {
    MoreAsync::FireAndForgetTask(ChangeOverToFaction(favourite));
  }
  MoreAsync::FireAndForgetTask(ClaimSeasonMilestone(index, factionId, totalFactionScore));
}

// Once the player has the reward the claim has succeeded, whether or not it can be closed.
Engine::Task<> NetSeasons::ClaimSeasonMilestone(int index, std::string factionId, int totalFactionScore) {
  const auto claim = rewards_.BeginClaim();
  Engine::Json milestone = {{"ClaimedMilestone", index}, {"FactionId", factionId}};
  // Made before the first co_await, while the season is still the one in which the claim was
  // started.
  const Engine::Json report = TrackingManager::CreateTransactionSeason(currentSeason_ ? currentSeason_->ID : "",
                                                                       factionId, index, totalFactionScore);
  bool isGranted = false;
  try {
    const auto answer = co_await connection_.AskCloudFunction("startClaimSeasonMilestone", milestone);
    const std::string bundle = JsonTokenExtentions::SafeGetString(answer.Result, "milestoneBundle", "");
    // The finishing call names the milestone from the backend's answer, not the index that was
    // asked for; -1 stands for an answer without one.
    milestone["ClaimedMilestone"] = JsonTokenExtentions::SafeGetInt(answer.Result, "claimedMilestone", -1);
    isGranted = co_await rewards_.GrantReward(bundle, NetRewards::TRANSACTOR_ID_SEASON, report);
    if (isGranted) {
      co_await connection_.AskCloudFunctionOnce("finishClaimSeasonMilestone", milestone);
      // Reached only when the finishing call didn't throw, so an unclosed claim sends no faction
      // point.
      leaderboards_.UpdateFactionLeaderboardRequest(1);
    }
  } catch (const std::runtime_error& error) {
    Engine::Log::Error("StartClaimSeasonReward: {0}", error.what());
  }
  OnClaimSeasonReward.Raise(isGranted);
}

void NetSeasons::ClaimSeasonFactionRewards() {
  MoreAsync::FireAndForgetTask(CloseSeason());
}

Engine::Task<> NetSeasons::CloseSeason() {
  const auto claim = rewards_.BeginClaim();
  bool isClosed = false;
  try {
    const auto answer = co_await connection_.AskCloudFunction("claimSeasonFactionReward", nullptr);
    if (co_await GrantFactionRewards(CloudAnswers::Member(answer.Result, "rewards"))) {
      ReadProgress((co_await connection_.AskCloudFunctionOnce("endSeason", nullptr)).Result);
      SeasonData::SetDebugEnd(std::nullopt);
      inventory_.LoadInventory();  // what was left of the pass has come
      // Set last: if endSeason throws, the season is reported as not closed even though the
      // rewards were granted.
      isClosed = true;
    }
  } catch (const std::runtime_error& error) {
    Engine::Log::Error("ClaimSeasonFactionRewards: {0}", error.what());
  }
  OnClaimSeasonFactionRewards.Raise(isClosed);
}

// False when a purchase fails, or when none of the listed bundles is known: closing the season would forfeit them.
Engine::Task<bool> NetSeasons::GrantFactionRewards(Engine::Json rewards) {
  // If one of two listed bundles is known and gets granted, the result is true; if neither is
  // known, false; if no bundle is listed, true, as there is nothing to lose.
  bool isAnyListed = false, isAnyGranted = false;
  for (const Engine::Json& reward : rewards) {
    const std::string bundle = JsonTokenExtentions::SafeGetString(reward, "RewardBundle", "");
    isAnyListed = isAnyListed || !bundle.empty();
    if (!rewards_.FindReward(bundle)) continue;
    if (!co_await rewards_.GrantReward(bundle, NetRewards::TRANSACTOR_ID_SEASON)) co_return false;
    isAnyGranted = true;
  }
  co_return isAnyGranted || !isAnyListed;
}

}  // namespace Game
