#pragma once

#include "engine/base/vectors.h"
#include "game/core/events/encounter_event_dispatcher.h"
#include "game/core/events/home_world_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/profile/map/map_enumerations.h"
#include "game/profile/operations/responses.h"
#include "game/profile/profile_part.h"

namespace Game {

class FactionData;
class MapRegionInstance;
class PlayerHomebase;
class PlayerResources;
class PlayerStock;
class WorldmapData;

struct SavedMap {
  WorldmapData* CurrentWorldmap = nullptr;    // none stands for "Progression"
  Engine::Vector3 BasePosition{0, 0, 0};      // on that map
  Engine::Vector3 WorldMapPosition{0, 0, 0};  // of the player's figure
  std::string HomeBaseRegionID;
  ProfilePart::List<MapRegionInstance> Regions;
  bool IsBackpackTransfered = false;  // the loot of the last encounter has been put away
};

// Where the player is, and the regions of his world.
class PlayerMap : public ProfilePart,
                  public SavedMap,
                  public Event::IHomeWorldEventHandler,
                  public Event::IEncounterEventHandler {
 public:
  PlayerMap(ProfileChanges& changes, const PlayerHomebase& homebase, PlayerResources& resources, PlayerStock& stock);

  // Where he is
  bool IsInHomebase = false;
  bool IsInWorldMap = false;
  bool IsIntoAnEncounter = false;
  CameraViewMode CurrentViewMode = CameraViewMode::unknown;

  void FindPlaceInTheWorld(const FactionData* faction);  // for a player who has none yet
  bool IsPlayerRespawnIntoHomebase() const;              // the player's figure stands there

  ResponseStatus ValidateSwitchToCameraView(CameraViewMode) const { return ResponseStatus::Success; }
  void ApplySwitchToCameraView(CameraViewMode viewMode);
  Engine::Task<DateTimeServerResponse> SwitchToCameraViewRequest(Token token, CameraViewMode viewMode);
  Engine::Task<DateTimeServerResponse> SwitchToCameraViewTask(Token token, CameraViewMode viewMode);

  // Travel. Cancelling gives back the price of that distance.
  ResponseStatus ValidateTravelToDestination(float distance, Engine::Vector3 destination) const;
  void ApplyTravelToDestination(float distance, Engine::Vector3 destination);
  Engine::Task<DateTimeServerResponse> TravelToDestinationRequest(Token, float distance, Engine::Vector3 destination);
  Engine::Task<DateTimeServerResponse> TravelToDestinationTask(Token, float distance, Engine::Vector3 destination);

  ResponseStatus ValidateCancelTravel(float, Engine::Vector3) const { return ResponseStatus::Success; }
  void ApplyCancelTravel(float distance, Engine::Vector3 currentPosition);
  Engine::Task<DateTimeServerResponse> CancelTravelRequest(Token, float distance, Engine::Vector3 currentPosition);
  Engine::Task<DateTimeServerResponse> CancelTravelTask(Token, float distance, Engine::Vector3 currentPosition);

  // Regions
  std::shared_ptr<MapRegionInstance> GetMapRegion(const std::string& regionId);  // made when first asked for
  int GetWellLevel() const;  // the well is the radar: its level says which regions can be bought
  void CheckForRegionUnlocks();
  void CheckForRegionStateChangeOnBuildingUpgrade(const HomebaseItemInstance* building);

  // The task doesn't validate: it takes what the player has of the price.
  ResponseStatus ValidateUnlockMapRegion(const std::shared_ptr<MapRegionInstance>& region) const;
  void ApplyUnlockMapRegion(std::shared_ptr<MapRegionInstance> region);
  Engine::Task<ServerResponse> UnlockMapRegionRequest(Token token, std::string regionId, bool validate);
  Engine::Task<ServerResponse> UnlockMapRegionTask(Token token, std::shared_ptr<MapRegionInstance> region);

 private:
  void HomeWorldEventHandler_OnEnterHomebase() override;
  void HomeWorldEventHandler_OnEnterWorldMap() override;
  void EncounterEventHandler_OnEncounterStarted(std::string id, Encounter) override;

  const PlayerHomebase& homebase_;
  PlayerResources& resources_;
  PlayerStock& stock_;
};

}  // namespace Game
