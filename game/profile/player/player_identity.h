#pragma once

#include "game/profile/operations/responses.h"
#include "game/profile/player/player_instance.h"
#include "game/profile/profile_part.h"

namespace Game {

class FactionData;
class PlayerMap;

struct SavedIdentity {
  PlayerInstance Player;
  bool IsUnderage = true;  // by the age that was given at the gate
  bool SawAgeGate = false;
  std::string ProfileImage = "2d/Portraits/fakePlayer001";
  std::string ImageOnMap = "fakePlayer001";
  std::string FactionID = "forest";
  std::string FactionSeasonID;                     // in which the faction was chosen
  std::vector<float> FactionWeight{50, 50, 0, 0};  // how much of the map each of four factions holds
};

// Who the player is to others.
class PlayerIdentity : public ProfilePart, public SavedIdentity {
 public:
  PlayerIdentity(ProfileChanges& changes, PlayerMap& map);

  const std::string& PlayerName() const { return Player.PlayerName; }
  ResponseStatus ValidateChangePlayerName(const std::string& name) const;
  void ApplyChangePlayerName(const std::string& name);
  Engine::Task<ServerResponse> ChangePlayerNameRequest(Token token, std::string name);
  Engine::Task<ServerResponse> ChangePlayerNameTask(Token token, std::string name);

  FactionData* Faction() const;
  ResponseStatus ValidateSetFaction(const FactionData* factionData) const;
  void ApplySetFaction(const FactionData& factionData, const std::string& seasonId);
  Engine::Task<ServerResponse> SetFactionRequest(Token token, const FactionData* factionData, std::string seasonId);
  Engine::Task<ServerResponse> SetFactionTask(Token token, const FactionData* factionData, std::string seasonId);

 private:
  PlayerMap& map_;
};

}  // namespace Game
