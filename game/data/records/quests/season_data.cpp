/*
 * Binds the season documents and the player's season progress to their structs, and decides which
 * end a season reports. RemoteSeasons holds seasons, a season holds its factions, and a faction
 * holds three lists of rewards. End() prefers a shared debug end over the stored one, and
 * SetDebugEnd sets or clears it.
 */
#include "game/data/records/quests/season_data.h"

#include "engine/base/game_static.h"
#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<SeasonRewardData> seasonReward("Game.SeasonRewardData");
static const Engine::Described<SeasonFactionData> seasonFaction("Game.SeasonFactionData");
static const Engine::Described<SeasonData> season("Game.SeasonData");
static const Engine::Described<RemoteSeasons> remoteSeasonsClass("Game.RemoteSeasons");
static const Engine::Described<FactionUserData> factionUser("Game.FactionUserData");
static const Engine::Described<SeasonUserData> seasonUser("Game.SeasonUserData");

// One value shared by all seasons, not one for each. While it is empty, each season reports its
// own end.
static Engine::GameStatic<std::optional<Engine::DateTime>> debugEnd;

void SeasonRewardData::Describe(Engine::ClassDescription<SeasonRewardData>& about) {
  about.Field<&SeasonRewardData::ID>("ID")
      .Field<&SeasonRewardData::RewardBundle>("RewardBundle")
      .Field<&SeasonRewardData::Highlighted>("Highlighted")
      .Field<&SeasonRewardData::ShowAsBundle>("ShowAsBundle");
}

void SeasonFactionData::Describe(Engine::ClassDescription<SeasonFactionData>& about) {
  about.Field<&SeasonFactionData::ID>("ID")
      .Field<&SeasonFactionData::Rewards>("Rewards")
      .Field<&SeasonFactionData::FreeRewards>("FreeRewards")
      .Field<&SeasonFactionData::WinningRewards>("WinningRewards");
}

// Two keys lead to the same member, so a document may use either spelling. The spelling of
// TotalRequieredBattlePoints is part of the key: correcting it here would no longer match
// documents that use it.
void SeasonData::Describe(Engine::ClassDescription<SeasonData>& about) {
  about.Field<&SeasonData::ID>("ID")
      .Field<&SeasonData::Name>("Name")
      .Field<&SeasonData::Description>("Description")
      .Field<&SeasonData::BattlePass>("BattlePass")
      .Field<&SeasonData::Start>("Start")
      .Field<&SeasonData::end_>("End")
      .Field<&SeasonData::end_>("end")  // some documents spell it so
      .Field<&SeasonData::SeasonMainImgPath>("SeasonMainImgPath")
      .Field<&SeasonData::SeasonStartImgPath>("SeasonStartImgPath")
      .Field<&SeasonData::Factions>("Factions")
      .Field<&SeasonData::TotalRequieredBattlePoints>("TotalRequieredBattlePoints");
}

void RemoteSeasons::Describe(Engine::ClassDescription<RemoteSeasons>& about) {
  about.Field<&RemoteSeasons::_id>("_id")
      .Field<&RemoteSeasons::_t>("_t")
      .Field<&RemoteSeasons::name>("name")
      .Field<&RemoteSeasons::Seasons>("Seasons");
}

void FactionUserData::Describe(Engine::ClassDescription<FactionUserData>& about) {
  about.Field<&FactionUserData::Faction>("Faction").Field<&FactionUserData::ClaimedMilestones>("ClaimedMilestones");
}

// The faction reward is one flag for the whole season, whereas milestones are kept for each
// faction.
void SeasonUserData::Describe(Engine::ClassDescription<SeasonUserData>& about) {
  about.Field<&SeasonUserData::Season>("Season")
      .Field<&SeasonUserData::Factions>("Factions")
      .Field<&SeasonUserData::ClaimedFactionReward>("ClaimedFactionReward");
}

// If the stored end is day 30 and the debug end is day 5, this returns day 5; once the debug end
// is cleared, it returns day 30 again. The stored end is never touched by the override.
Engine::DateTime SeasonData::End() const {
  return debugEnd->value_or(end_);
}
// Passing std::nullopt clears the override.
void SeasonData::SetDebugEnd(std::optional<Engine::DateTime> end) {
  *debugEnd = end;
}

}  // namespace Game
