/*
 * Answers the game's calls about seasons: which one runs, how far a player has come in it, the
 * claiming of milestones and of the winners' rewards, and the end. A milestone takes two calls:
 * startClaimSeasonMilestone opens a claim on its bundle, and finishClaimSeasonMilestone goes
 * through once that claim counts as claimed. The functions share the player's SeasonProgress and
 * his claims, which are kept by track and position. OpenProgress locks the claims before it reads
 * the progress, and refuses once endSeason has closed it.
 */
#include "engine/base/text.h"
#include "server/backend/claims.h"
#include "server/backend/inventory.h"
#include "server/backend/leaderboards.h"
#include "server/backend/season_progress.h"
#include "server/backend/wallet.h"
#include "server/functions/cloud_function.h"

namespace Server {

using Engine::Json;

static Json SeasonEntry(const Round<Season>& season) {
  Json entry = season.Entry();
  entry["ID"] = season.Id();
  return entry;
}

// The game shows the season that is running. So who has yet to fetch the rewards of an earlier one sees only that.
static Json GetSeasonData(Call& call, const CheckedJson&) {
  Json seasons = Json::array();
  const std::optional<Round<Season>> own = SeasonOfPlayer(call);
  if (own && own->IsOver(call.Now)) {
    seasons.push_back(SeasonEntry(*own));
  } else {
    for (const auto& season : RoundsAround(call.Documents.Seasons, call.Now, 0, 1)) {
      seasons.push_back(SeasonEntry(season));
    }
  }
  return AsDocument("Seasons", {{"name", "Seasons"}, {"Seasons", seasons}});
}
static const CloudFunction getSeasonDataFunction("getSeasonData", &GetSeasonData);

// A claim is kept under the milestone's position, so the third one of a faction is "2" on its
// track. Moving a milestone in the documents would hand its claims to whatever takes its place.
static Milestone SeasonMilestone(const Round<Season>& season, const Season::Faction& faction, size_t index) {
  return {FactionTrack(season, faction.Id), Engine::ToText(index)};
}

static Json GetPlayerSeasonData(Call& call, const CheckedJson&) {
  const std::optional<SeasonProgress> progress = SeasonProgress::Find(call);
  if (!progress) return Json::object();
  Json factions = Json::array();
  for (const Season::Faction& faction : progress->Season.Of->Factions) {
    Json claimed = Json::array();
    for (size_t index = 0; index < faction.Milestones.size(); ++index) {
      // Positions count from 0: with the first and third claimed, the game gets [0, 2].
      if (IsClaimed(call, SeasonMilestone(progress->Season, faction, index))) claimed.push_back(index);
    }
    factions.push_back({{"Faction", faction.Id}, {"ClaimedMilestones", claimed}});
  }
  // ClaimedFactionReward tells that the season is closed for the player, which endSeason does, and
  // not that claimSeasonFactionReward was called.
  return AsPlayerValue(
      "season",
      {{"Season", progress->Season.Id()}, {"Factions", factions}, {"ClaimedFactionReward", progress->IsClosed}});
}
static const CloudFunction getPlayerSeasonDataFunction("getPlayerSeasonData", &GetPlayerSeasonData);

static Json StartSeason(Call& call, const CheckedJson& arguments) {
  const std::optional<Round<Season>> season = RunningSeason(call);
  if (!season || season->Id() != arguments["Season"].Name()) arguments["Season"].Refuse("this season isn't running");
  LockClaims(call);
  SeasonProgress::Start(call, *season);
  return GetPlayerSeasonData(call, arguments);
}
static const CloudFunction startSeasonFunction("startSeason", &StartSeason);

// It stays as it is for the rest of the call, and so do the player's claims.
static SeasonProgress OpenProgress(Call& call) {
  // Lock first, then read: the other way round, another call of the same player could claim or
  // close something between the two.
  LockClaims(call);
  const std::optional<SeasonProgress> progress = SeasonProgress::Find(call);
  if (!progress || progress->IsClosed) throw Refusal(ErrorCode::NotAllowed, "The player is in no season.");
  return *progress;
}

static const Season::Faction& FactionIn(const Round<Season>& season, const std::string& id) {
  const auto faction = std::ranges::find(season.Of->Factions, id, &Season::Faction::Id);
  if (faction == season.Of->Factions.end()) throw Refusal(ErrorCode::NotFound, "The season has no such faction.");
  return *faction;
}

static size_t ClaimedIndex(const Season::Faction& faction, const CheckedJson& arguments) {
  // With five milestones this takes 0 to 4. The size becomes an int before the subtraction, so
  // that a faction without milestones gives the upper limit -1 and not a huge unsigned number.
  return static_cast<size_t>(arguments["ClaimedMilestone"].Integer(0, static_cast<int>(faction.Milestones.size()) - 1));
}

// As the game reads it: whatever its value.
static bool NeedsBattlePass(const Call& call, const std::string& bundle) {
  const std::string& customData = call.Documents.Shop.FindOffer(Shop::rewards, bundle)->CustomData;
  // {"needBattlePass": false} still asks for the pass. An empty text isn't JSON, so it is sorted
  // out before the parsing.
  return !customData.empty() && Engine::ParseJson(customData).contains("needBattlePass");
}

static bool HasUsedPassIn(Call& call, const Round<Season>& season, const Season::Faction& faction) {
  for (size_t index = 0; index < faction.Milestones.size(); ++index) {
    if (!NeedsBattlePass(call, faction.Milestones[index].Bundle)) continue;
    // A claim that is merely begun binds the pass already. Otherwise a player could begin one in
    // each faction before he finishes any.
    if (HasBegunClaim(call, SeasonMilestone(season, faction, index))) return true;
  }
  return false;
}

// It is for the faction in which the player has used it first. Who has used it in two keeps both.
static bool IsPassFor(Call& call, const Round<Season>& season, const Season::Faction& faction) {
  // Used in A alone, the pass is for A and not for B. Used nowhere, it is for both, until the
  // first claim decides.
  return HasUsedPassIn(call, season, faction) ||
         std::ranges::none_of(season.Of->Factions, [&](const auto& any) { return HasUsedPassIn(call, season, any); });
}

static Json StartClaimSeasonMilestone(Call& call, const CheckedJson& arguments) {
  const Round<Season> season = OpenProgress(call).Season;
  const Season::Faction& faction = FactionIn(season, arguments["FactionId"].Name());
  const size_t index = ClaimedIndex(faction, arguments);
  const std::string& bundle = faction.Milestones[index].Bundle;
  // Progress stays open after the season's end until endSeason closes it, so the time needs a
  // check of its own.
  if (season.IsOver(call.Now)) throw Refusal(ErrorCode::NotAllowed, "The season is over.");
  if (NeedsBattlePass(call, bundle) && !(Owns(call, season.Of->BattlePass) && IsPassFor(call, season, faction))) {
    throw Refusal(ErrorCode::NotAllowed, "This milestone needs the battle pass of its faction.");
  }
  if (!OpenClaim(call, SeasonMilestone(season, faction, index), bundle)) {
    throw Refusal(ErrorCode::NotAllowed, "This milestone is claimed.");
  }
  return {{"milestoneBundle", bundle}, {"claimedMilestone", index}};
}
static const CloudFunction startSeasonClaimFunction("startClaimSeasonMilestone", &StartClaimSeasonMilestone);

static Json FinishClaimSeasonMilestone(Call& call, const CheckedJson& arguments) {
  SeasonProgress progress = OpenProgress(call);
  const Season::Faction& faction = FactionIn(progress.Season, arguments["FactionId"].Name());
  // The end of the season isn't checked here, so a claim begun in time can still be finished
  // afterwards.
  if (!IsClaimed(call, SeasonMilestone(progress.Season, faction, ClaimedIndex(faction, arguments)))) {
    throw Refusal(ErrorCode::NotAllowed, "The milestone's reward wasn't fetched.");
  }
  // The faction of the milestone finished last counts as the player's own; FactionsByProgress
  // prefers it when factions are level.
  progress.SetFaction(call, faction.Id);
  return GetPlayerSeasonData(call, arguments);
}
static const CloudFunction finishSeasonClaimFunction("finishClaimSeasonMilestone", &FinishClaimSeasonMilestone);

// One track for the whole season, without the winner's name. If the standings named another winner
// at a later call, positions claimed before would stay claimed.
static std::string VictoryLadder(const Round<Season>& season) {
  return "victory " + season.Id();
}

// A tester ends it early on his own device.
static SeasonProgress EndedProgress(Call& call) {
  SeasonProgress progress = OpenProgress(call);
  if (!progress.Season.IsOver(call.Now) && !call.Documents.AllowsCheats) {
    throw Refusal(ErrorCode::NotAllowed, "The season isn't over.");
  }
  return progress;
}

// All who took part get the rewards of the faction that has won.
static Json ClaimSeasonFactionReward(Call& call, const CheckedJson&) {
  const Round<Season> season = EndedProgress(call).Season;
  const Season::Faction& winner = FactionIn(season, FactionStandings(call, season).front().DisplayName);
  Json rewards = Json::array();
  for (size_t index = 0; index < winner.WinningRewards.size(); ++index) {
    const std::string& bundle = winner.WinningRewards[index];
    // A reward claimed before is left out of the answer instead of being refused, so a repeated
    // call may return an empty list.
    if (OpenClaim(call, {VictoryLadder(season), Engine::ToText(index)}, bundle)) {
      rewards.push_back({{"RewardBundle", bundle}});
    }
  }
  return {{"rewards", rewards}};
}
static const CloudFunction claimSeasonFactionRewardFunction("claimSeasonFactionReward", &ClaimSeasonFactionReward);

static bool Pay(Call& call, const Backend::Amounts& prices) {
  const Backend::Amounts balances = Balances(call);
  for (const auto& [currency, price] : prices) {
    // The prices are alternatives, not a sum. At 10 of one currency or 5 of another, a player with
    // 8 and 7 pays 5 of the second. Without prices nothing is paid, and the answer is false.
    if (balances.ValueOr(currency, 0) < price) continue;
    Debit(call, currency, price);
    return true;
  }
  return false;
}

// As far as he has come on its free milestones, and as long as his tokens pay for them.
static void DeliverRestOfPass(Call& call, const Round<Season>& season, const Season::Faction& faction) {
  if (!IsPassFor(call, season, faction)) return;
  for (size_t index = 0; index < faction.Milestones.size(); ++index) {
    const auto& [bundle, gift] = faction.Milestones[index];
    const Milestone milestone = SeasonMilestone(season, faction, index);
    // This test has to come before the one for free milestones, which ends the loop. Say 0 is free
    // and claimed, 1 needs the pass, 2 is free and unclaimed, 3 needs the pass: 0 is passed over,
    // 1 can be delivered, and at 2 it stops, so 3 isn't reached.
    if (IsClaimed(call, milestone)) continue;
    if (!NeedsBattlePass(call, bundle)) return;
    if (gift.empty()) continue;
    if (!Pay(call, call.Documents.Shop.FindOffer(Shop::rewards, bundle)->Prices)) return;
    DeliverGift(call, milestone, gift);
  }
}

// An unused pass goes to the first of them that has something for it.
static std::vector<Season::Faction> FactionsByProgress(Call& call, const SeasonProgress& progress) {
  std::vector<Season::Faction> factions = progress.Season.Of->Factions;
  // Most claimed milestones first, then the player's own faction. With A at 3, B and C at 5 and C
  // his own, the order is C, B, A. Other ties keep the documents' order.
  std::ranges::stable_sort(factions, std::greater(), [&](const Season::Faction& faction) {
    return std::pair(CountClaimed(call, FactionTrack(progress.Season, faction.Id)), faction.Id == progress.Faction);
  });
  return factions;
}

// His tokens are good for the next season, but his pass isn't.
static Json EndSeason(Call& call, const CheckedJson& arguments) {
  SeasonProgress progress = EndedProgress(call);
  const Round<Season>& season = progress.Season;
  if (OwnedUntil(call, season.Of->BattlePass, season.To())) {
    for (const Season::Faction& faction : FactionsByProgress(call, progress)) DeliverRestOfPass(call, season, faction);
  }
  // Comes after the deliveries, and keeps a second call from making them again: OpenProgress
  // refuses a closed season.
  progress.Close(call);
  return GetPlayerSeasonData(call, arguments);
}
static const CloudFunction endSeasonFunction("endSeason", &EndSeason);

static Json ResetSeason(Call& call, const CheckedJson&) {
  LockClaims(call);
  // Uses Find and not OpenProgress, so a closed season can be reset too. The claims go first,
  // because the progress names the season whose tracks they are on.
  if (const std::optional<SeasonProgress> progress = SeasonProgress::Find(call)) {
    for (const auto& faction : progress->Season.Of->Factions) {
      ForgetClaims(call, FactionTrack(progress->Season, faction.Id));
    }
    ForgetClaims(call, VictoryLadder(progress->Season));
  }
  SeasonProgress::Forget(call);
  return Json::object();
}
static const CloudFunction resetSeasonFunction("resetSeason", &ResetSeason, Access::Testers);

static Json RevokeBattlePass(Call& call, const CheckedJson&) {
  // Covers the passes of all seasons in the documents, not just the player's. Claims made with a
  // pass stay.
  for (const Season& season : call.Documents.Seasons) TakeAwayAll(call, season.BattlePass);
  return Json::object();
}
static const CloudFunction revokeBattlePassFunction("test_revokeInventoryItem", &RevokeBattlePass, Access::Testers);

}  // namespace Server
