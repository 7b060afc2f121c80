// A building's life: it is put up, revealed, upgraded, revealed again, and the player confirms what that brought.
#include "game/profile/buildings/player_construction.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/log.h"
#include "game/core/async/more_async.h"
#include "game/core/events/building_event_dispatcher.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/profile/buildings/building_screens.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/buildings/production_resources_instance.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/crafting/timed_work.h"
#include "game/profile/operations/operation_tasks.h"
#include "game/profile/stock/player_stock.h"

namespace Game {

PlayerConstruction::PlayerConstruction(ProfileChanges& changes, PlayerHomebase& homebase, PlayerCrafting& crafting,
                                       PlayerStock& stock)
    : ProfilePart(changes), homebase_(homebase), crafting_(crafting), stock_(stock) {}

// Walls and floors have no site that would be unveiled.
static bool IsStructure(const HomebaseItemData& data) {
  return IsCategory(CategoryRoles().Structure(), data.Category());
}

// Checks nothing itself: CreateBuildingRequest validates first, and other callers must do the
// same. The building gets its ID before it joins the homebase's list, so a lookup by ID can't meet
// it under another one. It joins the list before it may be revealed, because the reveal updates
// the storage limits through the homebase.
Building PlayerConstruction::ApplyCreateBuilding(HomebaseItemData& data, Engine::Vector2 position, int rotation,
                                                 bool instant, const std::string& instanceID,
                                                 Engine::DateTime startTime) {
  // The default startTime is handed to CreateTimer as it is. CreateBuildingRequest relies on this
  // and reads the real start from the finished building.
  const Building building = HomebaseItemInstance::Create(
      data, position, rotation, CreateTimer(TimerType::Constructing, data, instant, startTime));
  if (!instanceID.empty()) building->SetInstanceID(instanceID);
  homebase_.Buildings.push_back(building);
  Engine::Log::Information("Building ID {0}", building->InstanceID());
  // HQ shares ownership with the list entry. IsLimitReached tests this pointer, so from here on a
  // second building of that category is refused.
  if (IsCategory(CategoryRoles().HQ(), data.SubCategory())) homebase_.HQ = building;
  // Other buildings stay unrevealed until RevealBuildingRequest. When the reveal happens here,
  // listeners get the revealed event before the constructed one, so they can't count on the
  // opposite order.
  if (instant || IsStructure(data)) ApplyRevealBuilding(building);
  ChargeBuildingUpgrade(data, instant);
  MarkProfileAsChanged();
  Event::BuildingEventDispatcher::RaiseBuildingConstructed(building);
  return building;
}

// The ID string is taken by value because the coroutine may outlive its caller's arguments. A null
// record is answered by the validation with InvalidBuilding, so it is never dereferenced.
Engine::Task<InstanceDateTimeServerResponse> PlayerConstruction::CreateBuildingRequest(Token, std::string id,
                                                                                       Engine::Vector2 position,
                                                                                       int rotation, bool instant,
                                                                                       std::string instanceID,
                                                                                       bool ignoreBasicValidation) {
  auto* data = MetaData().Database.GetObjectAs<HomebaseItemData>(id);
  const ResponseStatus status = ValidateCreateBuilding(data, position, rotation, instant, ignoreBasicValidation);
  // A refusal returns before anything has changed or been posted. The answer then carries only the
  // status.
  if (status != ResponseStatus::Success) co_return InstanceDateTimeServerResponse{{status}};
  const Building building = ApplyCreateBuilding(*data, position, rotation, instant, instanceID);
  co_await PostTransaction();
  co_return InstanceDateTimeServerResponse{{status}, building->InstanceID(), StartOfWork(building.get())};
}

// Wraps the request for callers that hold a record and want the building object back. The request
// answers with an ID, which is looked up in the homebase again.
Engine::Task<CraftHomebaseItemInstanceResponse> PlayerConstruction::CreateBuildingTask(
    Token token, const HomebaseItemData* data, Engine::Vector2 position, int rotation, bool instant,
    std::string instanceID, bool ignoreBasicValidation) {
  const std::string id = data ? data->ID() : "";
  const InstanceDateTimeServerResponse created = co_await PassThroughTask(
      token, CreateBuildingRequest(token, id, position, rotation, instant, instanceID, ignoreBasicValidation));
  // After a refusal InstanceID was never filled in, so callers must go by Status before they use
  // the building.
  co_return CraftHomebaseItemInstanceResponse{{{created.Status}},
                                              homebase_.GetBuildingByInstanceID(created.InstanceID)};
}

// Puts the building on the way to the given record, or to its next level when there is none. It
// doesn't validate levels, builders or price. The shared pointer is taken by value, which keeps
// the building alive throughout.
Engine::DateTime PlayerConstruction::ApplyUpgradeBuilding(Building building, bool instant, Engine::DateTime startTime,
                                                          HomebaseItemData* record) {
  if (building && !record) record = building->NextData();
  // Thrown before the first change, so a failed call leaves the building and the player's stock as
  // they were.
  if (!building || !record) throw std::invalid_argument("There is no such building, or it has no next level");
  // Timer and price both come from the target record, not from the level that the building is
  // leaving.
  const std::optional<TimerInstance> timer = CreateTimer(TimerType::Upgrading, *record, instant, startTime);
  building->ApplyUpgrade(record, timer);
  building->SetUpgradeNeedClientConfirmation(true);
  building->UserCheckedUpgrades = false;
  // The building counts as unrevealed again until ApplyRevealBuilding. The storage limits are
  // updated after this line and once more at the reveal, so that each change of the flag is
  // followed by an update.
  building->SetRevealed(false);
  homebase_.UpdateStorageLimits();
  // Unlike in ApplyCreateBuilding, `instant` isn't asked here. An instant upgrade of anything but
  // a structure still needs a reveal of its own.
  if (IsStructure(*record)) ApplyRevealBuilding(building);
  ChargeBuildingUpgrade(*record, instant);
  MarkProfileAsChanged();
  Event::BuildingEventDispatcher::RaiseBuildingUpgraded(building);
  // Without a timer the time passed in is returned. For UpgradeBuildingRequest that is the server
  // time it read, so its answer holds a usable time either way.
  return timer ? timer->StartTime : startTime;
}

Engine::Task<DateTimeServerResponse> PlayerConstruction::UpgradeBuildingRequest(Token, std::string instanceID,
                                                                                bool instant, bool force) {
  const Building building = homebase_.GetBuildingByInstanceID(instanceID);
  DateTimeServerResponse response{{ValidateUpgradeBuilding(building, instant)}, ServerClock::GetServerTime()};
  // With `force` the status may name a failure although the upgrade was applied and posted, so a
  // caller must not take it for an unchanged building. Force can't replace a missing building or
  // next level: ApplyUpgradeBuilding throws on those.
  if (response.Status == ResponseStatus::Success || force) {
    response.Time = ApplyUpgradeBuilding(building, instant, response.Time);
    co_await PostTransaction();
  }
  co_return response;
}

// Not a coroutine: the building reference is read only to get the ID, before the task is returned.
// The request then looks the building up again, so the caller's reference needn't outlive this
// call.
Engine::Task<DateTimeServerResponse> PlayerConstruction::UpgradeBuildingTask(Token token, const Building& building,
                                                                             bool instant, bool force) {
  return PassThroughTask(token, UpgradeBuildingRequest(token, InstanceIDOf(building.get()), instant, force));
}

// The building must not be null. With an explicit record it may be raised to any level, even when
// it has no next one.
void PlayerConstruction::Force_UpgradeBuilding(Building building, bool instant, HomebaseItemData* record,
                                               Engine::DateTime startTime) {
  if (!building->Revealed()) return Engine::Log::Information("Reveal building first before upgrading !");
  // Checked here because ApplyUpgradeBuilding would throw for it, while this method only logs and
  // leaves.
  if (!record && !building->NextData()) return Engine::Log::Error("\"{0}\" has no next level", building->ID());
  ApplyUpgradeBuilding(building, instant, startTime, record);
  // Must follow ApplyUpgradeBuilding, which sets the flag to true.
  building->SetUpgradeNeedClientConfirmation(false);
  // Nobody awaits this task, so the method may return before the reveal has been completed.
  MoreAsync::FireAndForgetTask(RevealBuildingTask({}, building));
}

// Shared by the reveal request and by creations and upgrades that reveal at once. Production
// begins with the reveal, so it is fetched only after the flag is set; null means that the
// building produces nothing.
void PlayerConstruction::ApplyRevealBuilding(Building building) {
  building->SetRevealed(true);
  homebase_.UpdateStorageLimits();
  ProductionResourcesInstance* production = building->ProductionResourcesInstance();
  if (production && building->Data() && building->Data()->RefillOnReveal()) production->Refill();
  crafting_.RegisterNewCraftingItems(*building);
  MarkProfileAsChanged();
  Event::BuildingEventDispatcher::RaiseBuildingRevealed(building);
  // A building without an object in the scene gets no screen, but its event has been raised all
  // the same.
  if (building->BuidlingObject()) BuildingScreens().ShowBuildingRevealed(building);
}

Engine::Task<ServerResponse> PlayerConstruction::RevealBuildingRequest(Token, std::string instanceID) {
  const Building building = homebase_.GetBuildingByInstanceID(instanceID);
  // The lambda borrows `building` from this coroutine's frame, which stays alive until the awaited
  // task is done.
  const ResponseStatus status =
      co_await ApplyIfValid(ValidateRevealBuilding(building), [&] { ApplyRevealBuilding(building); });
  co_return ServerResponse{status};
}

Engine::Task<ServerResponse> PlayerConstruction::RevealBuildingTask(Token token, const Building& building) {
  return PassThroughTask(token, RevealBuildingRequest(token, InstanceIDOf(building.get())));
}

void PlayerConstruction::ChargeBuildingUpgrade(const HomebaseItemData& data, bool instant) {
  crafting_.ChargePrice(data, instant);
}

// What the player has looked at isn't worth a save of its own: the confirmation goes with the next one.
Engine::Task<ServerResponse> PlayerConstruction::ConfirmBuildingUpgradesRequest(Token, std::string instanceID) {
  const Building building = homebase_.GetBuildingByInstanceID(instanceID);
  // An unknown ID throws here, whereas the reveal request answers it with InvalidBuilding.
  if (!building) throw std::invalid_argument(Engine::Format("There is no building \"{0}\"", instanceID));
  building->UserCheckedUpgrades = true;
  co_await PostTransaction();
  co_return ServerResponse{ResponseStatus::Success};
}

Engine::Task<ServerResponse> PlayerConstruction::ConfirmBuildingUpgradesTask(Token token, const Building& building) {
  return PassThroughTask(token, ConfirmBuildingUpgradesRequest(token, InstanceIDOf(building.get())));
}

}  // namespace Game
