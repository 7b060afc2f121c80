/*
 * Lets the player choose his faction and moves his base to match. The choice is checked and then
 * applied in one go before the request first waits, so the request doesn't need the record behind
 * the pointer after that. A cancelled token ends the request only after the change, which stays.
 */
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/records/world/world_map_data.h"
#include "game/profile/operations/operation_tasks.h"
#include "game/profile/player_profile_component.h"

namespace Game {

FactionData* PlayerProfileComponent::Faction() const {
  return MetaData().GetFaction(FactionID);
}

ResponseStatus PlayerProfileComponent::ValidateSetFaction(const FactionData* factionData) const {
  // A record that is missing, disabled or without an ID is refused.
  const bool isValid = factionData && factionData->Enabled() && !factionData->ID().empty();
  return isValid ? ResponseStatus::Success : ResponseStatus::InvalidFaction;
}

void PlayerProfileComponent::ApplySetFaction(const FactionData& factionData, const std::string& seasonId) {
  FactionID = factionData.ID();
  FactionSeasonID = seasonId;
  BasePosition = factionData.HomebasePosition();
  FindPlaceInTheWorld();
  // Has to follow the new BasePosition, which is added to the map's position if there is a map.
  WorldMapPosition = CurrentWorldmap ? CurrentWorldmap->Position() + BasePosition : BasePosition;
  MarkProfileAsChanged();
}

Engine::Task<ServerResponse> PlayerProfileComponent::SetFactionRequest(Token token, const FactionData* factionData,
                                                                       std::string seasonId) {
  const ResponseStatus status = ValidateSetFaction(factionData);
  if (status == ResponseStatus::Success) {
    ApplySetFaction(*factionData, seasonId);
    co_await PostTransaction();
    token.ThrowIfCancelled();
  }
  co_return ServerResponse{status};
}

Engine::Task<ServerResponse> PlayerProfileComponent::SetFactionTask(Token token, const FactionData* factionData,
                                                                    std::string seasonId) {
  // The lambda is called before ValidatingTask returns, so its references to the parameters still
  // hold.
  return ValidatingTask(token, ValidateSetFaction(factionData),
                        [&] { return SetFactionRequest(token, factionData, seasonId); });
}

}  // namespace Game
