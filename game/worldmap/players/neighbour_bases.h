#pragma once

#include "game/core/owned_things.h"
#include "game/profile/map/encounter_instance.h"

namespace Game {

class WorldMapComponent;

// The bases of other players on a world map: encounters that lead to a visit. They last as long as the map.
class NeighbourBases {
 public:
  static constexpr int mostShown = 3;  // of players who were met

  explicit NeighbourBases(WorldMapComponent& map) : map_(map) {}

  std::vector<int> radiuses{4, 6};  // around the player's own, for a base whose place isn't known

  void ShowThoseOfPlayersMet();                               // on free spots of open regions, the latest first
  void FetchSomeOfBaseList(const std::string& baseListText);  // the backend's: {"Data": [identifiers]}
  // None for a player of no faction, and while this one is of none.
  Encounter CreateBaseEncounter(const PublicPlayerData& player, std::vector<float> position);
  // One that was given is kept; else it is drawn. Both are the map's own coordinates.
  std::vector<float> GetValidEncounterPosition(std::vector<float> position) const;

 private:
  Engine::GameObject* ChooseSpot() const;

  WorldMapComponent& map_;
};

}  // namespace Game
