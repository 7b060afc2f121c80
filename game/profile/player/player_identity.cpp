/*
 * Changes the player's name and faction, both by the same path: a validation that touches nothing,
 * an apply that changes the profile and marks it, a request that joins the two, and a task that
 * guards the request. The task refuses a bad input before any request is started; the request
 * validates again, which also covers a direct call. A change of faction moves the player's base on
 * the map as well.
 */
#include "game/profile/player/player_identity.h"

#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/records/world/world_map_data.h"
#include "game/data/tables/world_map_tables.h"
#include "game/network/net_manager.h"
#include "game/network/players/net_accounts.h"
#include "game/profile/map/player_map.h"
#include "game/profile/operations/operation_tasks.h"

namespace Game {

PlayerIdentity::PlayerIdentity(ProfileChanges& changes, PlayerMap& map) : ProfilePart(changes), map_(map) {}

// Every name passes, the empty one too.
ResponseStatus PlayerIdentity::ValidateChangePlayerName(const std::string&) const {
  return ResponseStatus::Success;
}

void PlayerIdentity::ApplyChangePlayerName(const std::string& name) {
  NetManager* net = FindNet();
  // An empty name is kept in the profile but not sent to the accounts.
  if (net && !name.empty()) net->Accounts.SetNickname(name);
  Player.PlayerName = name;
  MarkProfileAsChanged();
}

Engine::Task<ServerResponse> PlayerIdentity::ChangePlayerNameRequest(Token, std::string name) {
  const ResponseStatus status =
      co_await ApplyIfValid(ValidateChangePlayerName(name), [&] { ApplyChangePlayerName(name); });
  co_return ServerResponse{status};
}

Engine::Task<ServerResponse> PlayerIdentity::ChangePlayerNameTask(Token token, std::string name) {
  return ValidatingTask(token, ValidateChangePlayerName(name), [&] { return ChangePlayerNameRequest(token, name); });
}

FactionData* PlayerIdentity::Faction() const {
  return MetaData().WorldMap.GetFaction(FactionID);
}

ResponseStatus PlayerIdentity::ValidateSetFaction(const FactionData* factionData) const {
  const bool isValid = factionData && factionData->Enabled() && !factionData->ID().empty();
  return isValid ? ResponseStatus::Success : ResponseStatus::InvalidFaction;
}

void PlayerIdentity::ApplySetFaction(const FactionData& factionData, const std::string& seasonId) {
  // Set first, because Faction() below looks the record up by this ID.
  FactionID = factionData.ID();
  FactionSeasonID = seasonId;
  map_.BasePosition = factionData.HomebasePosition();
  map_.FindPlaceInTheWorld(Faction());  // the record: who changes over may know no more than its ID
  // With the map at (10, 0, 5) and the base at (2, 0, 3) this is (12, 0, 8); without a map the
  // base's position stands alone.
  map_.WorldMapPosition =
      map_.CurrentWorldmap ? map_.CurrentWorldmap->Position() + map_.BasePosition : map_.BasePosition;
  MarkProfileAsChanged();
}

Engine::Task<ServerResponse> PlayerIdentity::SetFactionRequest(Token token, const FactionData* factionData,
                                                               std::string seasonId) {
  const ResponseStatus status = ValidateSetFaction(factionData);
  if (status == ResponseStatus::Success) {
    ApplySetFaction(*factionData, seasonId);
    co_await PostTransaction();
    // A cancellation during the pause is noticed here, after the change was made and marked.
    token.ThrowIfCancelled();
  }
  co_return ServerResponse{status};
}

Engine::Task<ServerResponse> PlayerIdentity::SetFactionTask(Token token, const FactionData* factionData,
                                                            std::string seasonId) {
  return ValidatingTask(token, ValidateSetFaction(factionData),
                        [&] { return SetFactionRequest(token, factionData, seasonId); });
}

}  // namespace Game
