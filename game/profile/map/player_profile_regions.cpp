// Regions, travel, and which of base and map the player sees.

#include "engine/base/find.h"
#include "game/core/events/region_event_dispatcher.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/world/world_map_data.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/operations/operation_tasks.h"
#include "game/profile/player_profile_component.h"

namespace Game {

static std::shared_ptr<MapRegionInstance> FindRegion(const SavedProfile& profile, const std::string& regionId) {
  return Engine::FirstOrNone(profile.Regions, regionId, &MapRegionInstance::ID);
}

// Regions are created on first request and kept, so later calls return the same instance. An ID
// without data gives null and adds nothing. FindRegion, by contrast, never creates one.
std::shared_ptr<MapRegionInstance> PlayerProfileComponent::GetMapRegion(const std::string& regionId) {
  if (auto region = FindRegion(*this, regionId)) return region;
  MapRegionData* data = MetaData().GetRegionData(regionId);
  return data ? Regions.emplace_back(std::make_shared<MapRegionInstance>(*data)) : nullptr;
}

int PlayerProfileComponent::GetWellLevel() const {
  return GetBuildingLevel(CategoryRoles().Well());
}

// The level of the Well is what regions are measured against. The loop runs over a copy of the
// list, so a change to Regions during a check can't disturb it.
void PlayerProfileComponent::CheckForRegionUnlocks() {
  const int radarLevel = GetWellLevel();
  for (const auto& region : List<MapRegionInstance>(Regions)) region->CheckForUnlock(radarLevel);
}

// An upgrade of a building outside the Well category can't change a region, so neither the check
// nor the save is needed then.
void PlayerProfileComponent::CheckForRegionStateChangeOnBuildingUpgrade(const HomebaseItemInstance* building) {
  if (!building || !IsCategory(CategoryRoles().Well(), building->SubCategory())) return;
  CheckForRegionUnlocks();
  MarkProfileAsChanged();
}

// The region is first checked against the present level of the Well, since its stored state may
// date from before an upgrade. Only then is the state read, and only a locked region gets as far
// as the question of cost.
ResponseStatus PlayerProfileComponent::ValidateUnlockMapRegion(const std::shared_ptr<MapRegionInstance>& region) const {
  if (!region || region->IsInvalid()) return ResponseStatus::InvalidRegion;
  region->CheckForUnlock(GetWellLevel());
  if (region->State() != RegionState::locked) return ResponseStatus::InvalidRegionState;
  return HasEnoughResources(region->Cost()) ? ResponseStatus::Success : ResponseStatus::NotEnoughResources;
}

// Needs a region that isn't null. The state must be read before Unlock, which would otherwise hide
// whether there is something to pay; a region already unlocked costs nothing, but the event is
// raised for it too.
void PlayerProfileComponent::ApplyUnlockMapRegion(std::shared_ptr<MapRegionInstance> region) {
  if (region->State() != RegionState::unlocked) TryRemoveItemFromBackpackAndStash(region->Cost());
  region->Unlock();
  MarkProfileAsChanged();
  Event::RegionEventDispatcher::RaiseRegionUnlocked(region);
}

Engine::Task<ServerResponse> PlayerProfileComponent::UnlockMapRegionRequest(Token, std::string regionId,
                                                                            bool validate) {
  const auto region = FindRegion(*this, regionId);
  // Without validation an existing region counts as valid at once. A missing one is validated
  // regardless, which yields InvalidRegion, so that the lambda isn't given a null region to
  // unlock.
  const ResponseStatus status = validate || !region ? ValidateUnlockMapRegion(region) : ResponseStatus::Success;
  co_return ServerResponse{co_await ApplyIfValid(status, [&] { ApplyUnlockMapRegion(region); })};
}

Engine::Task<ServerResponse> PlayerProfileComponent::UnlockMapRegionTask(Token token,
                                                                         std::shared_ptr<MapRegionInstance> region) {
  // A null region is passed on as an empty ID, and so ends in the status of the request instead of
  // a crash here.
  return PassThroughTask(token, UnlockMapRegionRequest(token, region ? region->ID() : "", /*validate=*/false));
}

// A distance for which there is no cost at all is refused just like one the player can't pay; an
// empty list doesn't mean a free journey. The destination plays no part.
ResponseStatus PlayerProfileComponent::ValidateTravelToDestination(float distance, Engine::Vector3) const {
  const ResourceList cost = MetaData().GetTravelCost(distance);
  return !cost.empty() && HasEnoughResources(cost) ? ResponseStatus::Success : ResponseStatus::NotEnoughResources;
}

// The cost is worked out again from the distance, so this must be the same distance that was
// validated. The position is that of the destination from the start of the journey on, not from
// the arrival.
void PlayerProfileComponent::ApplyTravelToDestination(float distance, Engine::Vector3 destination) {
  TryRemoveItemFromBackpackAndStash(MetaData().GetTravelCost(distance));
  WorldMapPosition = destination;
  MarkProfileAsChanged();
}

Engine::Task<DateTimeServerResponse> PlayerProfileComponent::TravelToDestinationRequest(Token, float distance,
                                                                                        Engine::Vector3 destination) {
  const ResponseStatus status = co_await ApplyIfValid(ValidateTravelToDestination(distance, destination),
                                                      [&] { ApplyTravelToDestination(distance, destination); });
  co_return DateTimeServerResponse{{status}};
}

Engine::Task<DateTimeServerResponse> PlayerProfileComponent::TravelToDestinationTask(Token token, float distance,
                                                                                     Engine::Vector3 destination) {
  return PassThroughTask(token, TravelToDestinationRequest(token, distance, destination));
}

// Undoes ApplyTravelToDestination: the cost of the distance passed in is given back, and the
// position where the player stopped replaces the destination. Everything goes to the stash, even
// what was paid from the backpack.
void PlayerProfileComponent::ApplyCancelTravel(float distance, Engine::Vector3 currentPosition) {
  TryAddItem(InventoryType::stash, MetaData().GetTravelCost(distance));
  WorldMapPosition = currentPosition;
  MarkProfileAsChanged();
}

Engine::Task<DateTimeServerResponse> PlayerProfileComponent::CancelTravelRequest(Token, float distance,
                                                                                 Engine::Vector3 currentPosition) {
  ApplyCancelTravel(distance, currentPosition);
  co_await PostTransaction();
  co_return DateTimeServerResponse{{ValidateCancelTravel(distance, currentPosition)}};
}

Engine::Task<DateTimeServerResponse> PlayerProfileComponent::CancelTravelTask(Token token, float distance,
                                                                              Engine::Vector3 currentPosition) {
  return PassThroughTask(token, CancelTravelRequest(token, distance, currentPosition));
}

void PlayerProfileComponent::ApplySwitchToCameraView(CameraViewMode viewMode) {
  CurrentViewMode = viewMode;
  // Only the change to the world map clears the flag; a change to another view leaves it as it is.
  if (viewMode == CameraViewMode::worldMap) IsBackpackTransfered = false;
  MarkProfileAsChanged();
}

Engine::Task<DateTimeServerResponse> PlayerProfileComponent::SwitchToCameraViewRequest(Token, CameraViewMode viewMode) {
  ApplySwitchToCameraView(viewMode);
  co_await PostTransaction();
  co_return DateTimeServerResponse{{ValidateSwitchToCameraView(viewMode)}};
}

Engine::Task<DateTimeServerResponse> PlayerProfileComponent::SwitchToCameraViewTask(Token token,
                                                                                    CameraViewMode viewMode) {
  return PassThroughTask(token, SwitchToCameraViewRequest(token, viewMode));
}

// Home is the position of the map plus BasePosition, and the player must be less than 1 unit from
// it. With the map at (100, 0, 50) and the base at (5, 0, 0), home is (105, 0, 50): a player at
// (105.5, 0, 50) is 0.5 away and respawns there, one at (106, 0, 50) doesn't.
bool PlayerProfileComponent::IsPlayerRespawnIntoHomebase() const {
  // Without a current map the one named Progression stands in, and if that is missing too,
  // BasePosition counts from the origin.
  const WorldmapData* map = CurrentWorldmap ? CurrentWorldmap : MetaData().GetWorldmap("Progression");
  const Engine::Vector3 home = (map ? map->Position() : Engine::Vector3(0)) + BasePosition;
  return glm::distance(WorldMapPosition, home) < 1;
}

}  // namespace Game
