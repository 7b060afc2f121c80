// Regions, travel, and which of base and map the player sees.
#include "game/profile/map/player_map.h"

#include "engine/base/find.h"
#include "game/core/events/region_event_dispatcher.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/world/world_map_data.h"
#include "game/data/tables/world_map_tables.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/operations/operation_tasks.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"

namespace Game {

// Only looks among the regions the player already has and gives null for others, whereas
// GetMapRegion adds them.
static std::shared_ptr<MapRegionInstance> FindRegion(const SavedMap& map, const std::string& regionId) {
  return Engine::FirstOrNone(map.Regions, regionId, &MapRegionInstance::ID);
}

PlayerMap::PlayerMap(ProfileChanges& changes, const PlayerHomebase& homebase, PlayerResources& resources,
                     PlayerStock& stock)
    : ProfilePart(changes), homebase_(homebase), resources_(resources), stock_(stock) {}

// Each of these three handlers sets one flag and clears the other two, so that at most one place
// is true at a time.
void PlayerMap::HomeWorldEventHandler_OnEnterHomebase() {
  IsInHomebase = true;
  IsInWorldMap = IsIntoAnEncounter = false;
}

void PlayerMap::HomeWorldEventHandler_OnEnterWorldMap() {
  IsInWorldMap = true;
  IsInHomebase = IsIntoAnEncounter = false;
}

void PlayerMap::EncounterEventHandler_OnEncounterStarted(std::string id, Encounter) {
  // Without an ID nothing counts as started, and the player stays where he was.
  if (id.empty()) return;
  IsIntoAnEncounter = true;
  IsInHomebase = IsInWorldMap = false;
}

void PlayerMap::FindPlaceInTheWorld(const FactionData* faction) {
  if (!CurrentWorldmap) CurrentWorldmap = MetaData().WorldMap.GetWorldmap("Progression");
  // A base position of practically zero length means that none has been chosen, so a player who
  // has a base isn't moved. Without a faction it stays unset for a later call.
  if (glm::length(BasePosition) < 0.00001f && faction) BasePosition = faction->HomebasePosition();
}

std::shared_ptr<MapRegionInstance> PlayerMap::GetMapRegion(const std::string& regionId) {
  if (auto region = FindRegion(*this, regionId)) return region;
  MapRegionData* data = MetaData().WorldMap.GetRegionData(regionId);
  // A new region starts in its row's initial state and is kept in Regions, so that later calls
  // return the same instance. An ID without a row gives null and adds nothing.
  return data ? Regions.emplace_back(std::make_shared<MapRegionInstance>(*data)) : nullptr;
}

int PlayerMap::GetWellLevel() const {
  return homebase_.GetBuildingLevel(CategoryRoles().Well());
}

void PlayerMap::CheckForRegionUnlocks() {
  const int radarLevel = GetWellLevel();
  // Goes over a copy of the list, because CheckForUnlock raises StateChanged: a subscriber that
  // calls GetMapRegion may add to Regions, which would break a loop over Regions itself.
  for (const auto& region : List<MapRegionInstance>(Regions)) region->CheckForUnlock(radarLevel);
}

void PlayerMap::CheckForRegionStateChangeOnBuildingUpgrade(const HomebaseItemInstance* building) {
  // Only the well's level decides about regions, so any other building leaves the profile
  // unmarked.
  if (!building || !IsCategory(CategoryRoles().Well(), building->SubCategory())) return;
  CheckForRegionUnlocks();
  MarkProfileAsChanged();
}

ResponseStatus PlayerMap::ValidateUnlockMapRegion(const std::shared_ptr<MapRegionInstance>& region) const {
  if (!region || region->IsInvalid()) return ResponseStatus::InvalidRegion;
  // Brings the state up to date first, so that a region the radar has just reached isn't refused.
  // Validating can therefore change the region and raise StateChanged.
  region->CheckForUnlock(GetWellLevel());
  // Refuses both a region that is still out of the radar's reach and one that is already unlocked.
  if (region->State() != RegionState::locked) return ResponseStatus::InvalidRegionState;
  return resources_.HasEnoughResources(region->Cost()) ? ResponseStatus::Success : ResponseStatus::NotEnoughResources;
}

void PlayerMap::ApplyUnlockMapRegion(std::shared_ptr<MapRegionInstance> region) {
  // The state has to be read before Unlock changes it: a region that is already unlocked costs
  // nothing more.
  if (region->State() != RegionState::unlocked) stock_.TryRemoveItemFromBackpackAndStash(region->Cost());
  region->Unlock();
  MarkProfileAsChanged();
  Event::RegionEventDispatcher::RaiseRegionUnlocked(region);
}

Engine::Task<ServerResponse> PlayerMap::UnlockMapRegionRequest(Token, std::string regionId, bool validate) {
  const auto region = FindRegion(*this, regionId);
  // An unknown region is validated even when that isn't asked for, so that null yields
  // InvalidRegion and not Success. ApplyUnlockMapRegion uses its region without a check.
  const ResponseStatus status = validate || !region ? ValidateUnlockMapRegion(region) : ResponseStatus::Success;
  co_return ServerResponse{co_await ApplyIfValid(status, [&] { ApplyUnlockMapRegion(region); })};
}

Engine::Task<ServerResponse> PlayerMap::UnlockMapRegionTask(Token token, std::shared_ptr<MapRegionInstance> region) {
  return PassThroughTask(token, UnlockMapRegionRequest(token, region ? region->ID() : "", /*validate=*/false));
}

ResponseStatus PlayerMap::ValidateTravelToDestination(float distance, Engine::Vector3) const {
  const ResourceList cost = MetaData().WorldMap.GetTravelCost(distance);
  // A distance for which the table gives no cost can't be travelled: it is refused like one that
  // is too dear, not taken as free.
  return !cost.empty() && resources_.HasEnoughResources(cost) ? ResponseStatus::Success
                                                              : ResponseStatus::NotEnoughResources;
}

void PlayerMap::ApplyTravelToDestination(float distance, Engine::Vector3 destination) {
  // The price is worked out anew from the distance, so this must be the same distance that was
  // validated.
  stock_.TryRemoveItemFromBackpackAndStash(MetaData().WorldMap.GetTravelCost(distance));
  WorldMapPosition = destination;
  MarkProfileAsChanged();
}

Engine::Task<DateTimeServerResponse> PlayerMap::TravelToDestinationRequest(Token, float distance,
                                                                           Engine::Vector3 destination) {
  const ResponseStatus status = co_await ApplyIfValid(ValidateTravelToDestination(distance, destination),
                                                      [&] { ApplyTravelToDestination(distance, destination); });
  co_return DateTimeServerResponse{{status}};
}

Engine::Task<DateTimeServerResponse> PlayerMap::TravelToDestinationTask(Token token, float distance,
                                                                        Engine::Vector3 destination) {
  return PassThroughTask(token, TravelToDestinationRequest(token, distance, destination));
}

void PlayerMap::ApplyCancelTravel(float distance, Engine::Vector3 currentPosition) {
  // All of it goes to the stash, even what was paid from the backpack. The amount follows from the
  // distance given here, not from a record of what was paid.
  stock_.TryAddItem(InventoryType::stash, MetaData().WorldMap.GetTravelCost(distance));
  WorldMapPosition = currentPosition;
  MarkProfileAsChanged();
}

Engine::Task<DateTimeServerResponse> PlayerMap::CancelTravelRequest(Token, float distance,
                                                                    Engine::Vector3 currentPosition) {
  // Applied without asking first, since ValidateCancelTravel has no case in which it refuses.
  ApplyCancelTravel(distance, currentPosition);
  co_await PostTransaction();
  co_return DateTimeServerResponse{{ValidateCancelTravel(distance, currentPosition)}};
}

Engine::Task<DateTimeServerResponse> PlayerMap::CancelTravelTask(Token token, float distance,
                                                                 Engine::Vector3 currentPosition) {
  return PassThroughTask(token, CancelTravelRequest(token, distance, currentPosition));
}

void PlayerMap::ApplySwitchToCameraView(CameraViewMode viewMode) {
  CurrentViewMode = viewMode;
  // PlayerOuting sets this flag when a successful run has brought loot. Only the change to the
  // world map clears it; other views leave it alone.
  if (viewMode == CameraViewMode::worldMap) IsBackpackTransfered = false;
  MarkProfileAsChanged();
}

Engine::Task<DateTimeServerResponse> PlayerMap::SwitchToCameraViewRequest(Token, CameraViewMode viewMode) {
  ApplySwitchToCameraView(viewMode);
  co_await PostTransaction();
  co_return DateTimeServerResponse{{ValidateSwitchToCameraView(viewMode)}};
}

Engine::Task<DateTimeServerResponse> PlayerMap::SwitchToCameraViewTask(Token token, CameraViewMode viewMode) {
  return PassThroughTask(token, SwitchToCameraViewRequest(token, viewMode));
}

bool PlayerMap::IsPlayerRespawnIntoHomebase() const {
  // Falls back on the same map as FindPlaceInTheWorld, but without storing it, as this method is
  // const.
  const WorldmapData* map = CurrentWorldmap ? CurrentWorldmap : MetaData().WorldMap.GetWorldmap("Progression");
  const Engine::Vector3 home = (map ? map->Position() : Engine::Vector3(0)) + BasePosition;
  // BasePosition is relative to the map. With the map at (100, 0, 0) and the base at (5, 0, 0),
  // home is (105, 0, 0): a figure at x = 105.5 is at home, one at 106 is not.
  return glm::distance(WorldMapPosition, home) < 1;
}

}  // namespace Game
