/*
 * Binds text keys to the members of the leaderboard structs, so that reflection can reach them by
 * name, and turns the upper bound of a claim into a number. The structs nest:
 * RemoteLeaderboardData holds events, an event may hold a Prize, and a Prize holds its ranks and
 * claims. What a player has claimed lives apart, in LeaderboardUserData and its items. The keys
 * belong to the document format, so a member that is renamed must keep its old key.
 */
#include "game/data/records/quests/leaderboard_data.h"

#include "engine/base/numbers.h"
#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<PrizeRank> prizeRank("Game.PrizeRank");
static const Engine::Described<Claim> claim("Game.Claim");
static const Engine::Described<Prize> prize("Game.Prize");
static const Engine::Described<LeaderboardEvent> leaderboardEvent("Game.LeaderboardEvent");
static const Engine::Described<RemoteLeaderboardData> remoteLeaderboardData("Game.RemoteLeaderboardData");
static const Engine::Described<LeaderboardItemUserData> leaderboardItemUserData("Game.LeaderboardItemUserData");
static const Engine::Described<LeaderboardUserData> leaderboardUserData("Game.LeaderboardUserData");

// From, To and Quantity are integers here, while the same keys of a Claim hold text, so the two
// structs can't share one description.
void PrizeRank::Describe(Engine::ClassDescription<PrizeRank>& about) {
  about.Field<&PrizeRank::ID>("ID")
      .Field<&PrizeRank::From>("From")
      .Field<&PrizeRank::To>("To")
      .Field<&PrizeRank::Image>("Image")
      .Field<&PrizeRank::LeagueIcon>("LeagueIcon")
      .Field<&PrizeRank::Description>("Description")
      .Field<&PrizeRank::ItemId>("ItemId")
      .Field<&PrizeRank::Quantity>("Quantity");
}

// The text is parsed anew at each call, and From plays no part. "250" gives 250, while a text that
// doesn't parse, such as "abc", gives 0. A result of 0 can thus mean a real zero or an unreadable
// text, and the caller can't tell which.
int Claim::Threshold() const {
  return Engine::Parse<int>(To).value_or(0);
}

void Claim::Describe(Engine::ClassDescription<Claim>& about) {
  about.Field<&Claim::ID>("ID")
      .Field<&Claim::From>("From")
      .Field<&Claim::To>("To")
      .Field<&Claim::ClaimIcon>("ClaimIcon")
      .Field<&Claim::Description>("Description")
      .Field<&Claim::ItemId>("ItemId")
      .Field<&Claim::Quantity>("Quantity");
}

void Prize::Describe(Engine::ClassDescription<Prize>& about) {
  about.Field<&Prize::Title>("Title")
      .Field<&Prize::Description>("Description")
      .Field<&Prize::LeaderboardId>("LeaderboardId")
      .Field<&Prize::Ranks>("Ranks")
      .Field<&Prize::Claims>("Claims");
}

// Prize is an optional, so an event can exist without one, and code that reads it must first test
// that it is there.
void LeaderboardEvent::Describe(Engine::ClassDescription<LeaderboardEvent>& about) {
  about.Field<&LeaderboardEvent::ID>("ID")
      .Field<&LeaderboardEvent::Enabled>("Enabled")
      .Field<&LeaderboardEvent::From>("From")
      .Field<&LeaderboardEvent::To>("To")
      .Field<&LeaderboardEvent::Title>("Title")
      .Field<&LeaderboardEvent::Description>("Description")
      .Field<&LeaderboardEvent::ButtonLabel>("ButtonLabel")
      .Field<&LeaderboardEvent::Image>("Image")
      .Field<&LeaderboardEvent::PriorityOrder>("PriorityOrder")
      .Field<&LeaderboardEvent::TabIcon>("TabIcon")
      .Field<&LeaderboardEvent::TabLabel>("TabLabel")
      .Field<&LeaderboardEvent::Redirection>("Redirection")
      .Field<&LeaderboardEvent::Prize>("Prize");
}

void RemoteLeaderboardData::Describe(Engine::ClassDescription<RemoteLeaderboardData>& about) {
  about.Field<&RemoteLeaderboardData::_id>("_id")
      .Field<&RemoteLeaderboardData::_t>("_t")
      .Field<&RemoteLeaderboardData::name>("name")
      .Field<&RemoteLeaderboardData::Leaderboards>("Leaderboards");
}

void LeaderboardItemUserData::Describe(Engine::ClassDescription<LeaderboardItemUserData>& about) {
  about.Field<&LeaderboardItemUserData::Leaderboard>("Leaderboard")
      .Field<&LeaderboardItemUserData::ClaimedMilestones>("ClaimedMilestones");
}

void LeaderboardUserData::Describe(Engine::ClassDescription<LeaderboardUserData>& about) {
  about.Field<&LeaderboardUserData::Leaderboards>("Leaderboards");
}

}  // namespace Game
