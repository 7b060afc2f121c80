// A building's life: it is put up, revealed, upgraded, revealed again, and the player confirms what that brought.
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
#include "game/profile/buildings/production_resources_instance.h"
#include "game/profile/crafting/timed_work.h"
#include "game/profile/operations/operation_tasks.h"
#include "game/profile/profile_work.h"

namespace Game {

// Puts the building into the profile, charges for it and tells listeners. It validates nothing
// itself, so CreateBuildingRequest does that beforehand. The building has to join Buildings before
// it may be revealed, because the reveal works out the storage limits from that list and would
// otherwise miss it.
ProfileWork::Building ProfileWork::ApplyCreateBuilding(HomebaseItemData& data, Engine::Vector2 position, int rotation,
                                                       bool instant, const std::string& instanceID,
                                                       Engine::DateTime startTime) {
  const Building building = HomebaseItemInstance::Create(
      data, position, rotation, CreateTimer(TimerType::Constructing, data, instant, startTime));
  // A caller's ID must be in place before the log line and the events below name the building; an
  // empty one leaves the instance's ID as it was.
  if (!instanceID.empty()) building->SetInstanceID(instanceID);
  Buildings.push_back(building);
  Engine::Log::Information("Building ID {0}", building->InstanceID());
  if (IsCategory(CategoryRoles().HQ(), data.SubCategory())) HQ = building;
  // These skip the separate reveal request. A structure is therefore revealed here even when it
  // isn't instant, while other buildings wait for RevealBuildingRequest.
  if (instant || IsCategory(CategoryRoles().Structure(), data.Category())) ApplyRevealBuilding(building);
  ChargeBuildingUpgrade(data, instant);
  MarkProfileAsChanged();
  Event::BuildingEventDispatcher::RaiseBuildingConstructed(building);
  return building;
}

// When validation fails, nothing is changed, no transaction is posted and the answer carries just
// the status. On success the ID and the start of work are read after the transaction, from the
// instance that the local handle keeps alive.
Engine::Task<InstanceDateTimeServerResponse> ProfileWork::CreateBuildingRequest(Token, std::string id,
                                                                                Engine::Vector2 position, int rotation,
                                                                                bool instant, std::string instanceID,
                                                                                bool ignoreBasicValidation) {
  auto* data = MetaData().Database.GetObjectAs<HomebaseItemData>(id);
  const ResponseStatus status = ValidateCreateBuilding(data, position, rotation, instant, ignoreBasicValidation);
  if (status != ResponseStatus::Success) co_return InstanceDateTimeServerResponse{{status}};
  const Building building = ApplyCreateBuilding(*data, position, rotation, instant, instanceID);
  co_await PostTransaction();
  co_return InstanceDateTimeServerResponse{{status}, building->InstanceID(), StartOfWork(building.get())};
}

Engine::Task<CraftHomebaseItemInstanceResponse> ProfileWork::CreateBuildingTask(Token token,
                                                                                const HomebaseItemData* data,
                                                                                Engine::Vector2 position, int rotation,
                                                                                bool instant, std::string instanceID,
                                                                                bool ignoreBasicValidation) {
  // The request looks the record up again by this ID, so the pointer isn't used past this line.
  const std::string id = data ? data->ID() : "";
  const InstanceDateTimeServerResponse created = co_await PassThroughTask(
      token, CreateBuildingRequest(token, id, position, rotation, instant, instanceID, ignoreBasicValidation));
  co_return CraftHomebaseItemInstanceResponse{{{created.Status}}, GetBuildingByInstanceID(created.InstanceID)};
}

// Moves the building to its next level, or to the given record when the caller names one. Without
// a building or a record to move to, it throws before anything has changed. The result is the
// start of the timer, or startTime when CreateTimer gave none.
Engine::DateTime ProfileWork::ApplyUpgradeBuilding(Building building, bool instant, Engine::DateTime startTime,
                                                   HomebaseItemData* record) {
  if (building && !record) record = building->NextData();
  if (!building || !record) throw std::invalid_argument("There is no such building, or it has no next level");
  const std::optional<TimerInstance> timer = CreateTimer(TimerType::Upgrading, *record, instant, startTime);
  // UpdateStorageLimits reads the building's current record, so the new one has to be applied
  // before the limits are worked out below.
  building->ApplyUpgrade(record, timer);
  // These marks begin the cycle anew: the client has an upgrade to confirm, the player hasn't
  // looked at what it offers, and the building waits to be revealed.
  // ConfirmBuildingUpgradesRequest turns the second one round again, and ApplyRevealBuilding the
  // third.
  building->SetUpgradeNeedClientConfirmation(true);
  building->UserCheckedUpgrades = false;
  building->SetRevealed(false);
  UpdateStorageLimits();
  ChargeBuildingUpgrade(*record, instant);
  MarkProfileAsChanged();
  Event::BuildingEventDispatcher::RaiseBuildingUpgraded(building);
  return timer ? timer->StartTime : startTime;
}

Engine::Task<DateTimeServerResponse> ProfileWork::UpgradeBuildingRequest(Token, std::string instanceID, bool instant,
                                                                         bool force) {
  const Building building = GetBuildingByInstanceID(instanceID);
  // The time starts as the server's own and is replaced by the start of work once the upgrade is
  // applied. The status stays the one validation gave.
  DateTimeServerResponse response{{ValidateUpgradeBuilding(building, instant)}, GetServerTime()};
  // With force the upgrade goes ahead whatever validation said, but a missing building or a
  // missing next level still makes ApplyUpgradeBuilding throw.
  if (response.Status == ResponseStatus::Success || force) {
    response.Time = ApplyUpgradeBuilding(building, instant, response.Time);
    co_await PostTransaction();
  }
  co_return response;
}

Engine::Task<DateTimeServerResponse> ProfileWork::UpgradeBuildingTask(Token token, const Building& building,
                                                                      bool instant, bool force) {
  // This is no coroutine: the ID is taken from the building before the task is returned, so the
  // caller's reference needn't outlive the call. The other wrappers that return PassThroughTask
  // directly work the same way.
  return PassThroughTask(token, UpgradeBuildingRequest(token, InstanceIDOf(building.get()), instant, force));
}

// Upgrades and reveals in one go, without ValidateUpgradeBuilding. The building must not be null.
// One that isn't revealed, or has neither a given record nor a next level, is left untouched, so
// ApplyUpgradeBuilding has no reason to throw.
void ProfileWork::Force_UpgradeBuilding(Building building, bool instant, HomebaseItemData* record,
                                        Engine::DateTime startTime) {
  if (!building->Revealed()) return Engine::Log::Information("Reveal building first before upgrading !");
  if (!record && !building->NextData()) return Engine::Log::Error("\"{0}\" has no next level", building->ID());
  ApplyUpgradeBuilding(building, instant, startTime, record);
  // ApplyUpgradeBuilding has just set this mark, so it can't be cleared any earlier.
  building->SetUpgradeNeedClientConfirmation(false);
  // Nobody awaits the reveal, so the caller can't rely on the building being revealed when this
  // returns. It goes through the normal request and its validation.
  MoreAsync::FireAndForgetTask(RevealBuildingTask(CancellationToken(), building));
}

void ProfileWork::ApplyRevealBuilding(Building building) {
  building->SetRevealed(true);
  UpdateStorageLimits();
  ProductionResourcesInstance* production = building->ProductionResourcesInstance();
  // The refill needs all three: a production part, a record, and a record that asks for it.
  // Without them the reveal simply goes on.
  if (production && building->Data() && building->Data()->RefillOnReveal()) production->Refill();
  RegisterNewCraftingItems(*building);
  MarkProfileAsChanged();
  Event::BuildingEventDispatcher::RaiseBuildingRevealed(building);
  // A building without an object gets no screen, but its profile changes and its event have
  // already happened above.
  if (building->BuidlingObject()) BuildingScreens().ShowBuildingRevealed(building);
}

Engine::Task<ServerResponse> ProfileWork::RevealBuildingRequest(Token, std::string instanceID) {
  const Building building = GetBuildingByInstanceID(instanceID);
  // The lambda refers to a local of this coroutine. That local lives in the coroutine's frame, so
  // it is still there if the wait is suspended.
  const ResponseStatus status =
      co_await ApplyIfValid(ValidateRevealBuilding(building), [&] { ApplyRevealBuilding(building); });
  co_return ServerResponse{status};
}

Engine::Task<ServerResponse> ProfileWork::RevealBuildingTask(Token token, const Building& building) {
  return PassThroughTask(token, RevealBuildingRequest(token, InstanceIDOf(building.get())));
}

// Creation pays through here as well. The record is that of the level being started, not of the
// one left behind.
void ProfileWork::ChargeBuildingUpgrade(const HomebaseItemData& data, bool instant) {
  ChargePrice(data, instant);
}

// Hands over the records of the whole list instead of a difference, so callers needn't know what
// changed. Buildings without a record are left out; those not yet revealed count too.
void ProfileWork::UpdateStorageLimits() {
  std::vector<HomebaseItemData*> records;
  for (const Building& building : Buildings) {
    if (building->Data()) records.push_back(building->Data());
  }
  StorageLimits.UpdateLimits(records);
}

// Buildings and craftable items share one list of IDs, and an ID already there isn't added again.
// With A listed and A and B on offer, the list ends as A, B.
void ProfileWork::RegisterNewCraftingItems(const HomebaseItemInstance& building) {
  const auto markAsNew = [&](const BaseItemData* record) {
    if (std::ranges::count(NewCraftingItemsIDs, record->ID()) == 0) NewCraftingItemsIDs.push_back(record->ID());
  };
  const HomebaseItemInstance::UpgradesListsData available = building.GetUpgrades(MetaData());
  std::ranges::for_each(available.Buildings, markAsNew);
  std::ranges::for_each(available.CraftableItems, markAsNew);
}

// What the player has looked at isn't worth a save of its own: these two go with the next one.

Engine::Task<ServerResponse> ProfileWork::ConfirmBuildingUpgradesRequest(Token, std::string instanceID) {
  const Building building = GetBuildingByInstanceID(instanceID);
  if (!building) throw std::invalid_argument(Engine::Format("There is no building \"{0}\"", instanceID));
  // ApplyUpgradeBuilding sets this back to false, so every upgrade asks for a new confirmation.
  building->UserCheckedUpgrades = true;
  co_await PostTransaction();
  co_return ServerResponse{ResponseStatus::Success};
}

Engine::Task<ServerResponse> ProfileWork::ConfirmBuildingUpgradesTask(Token token, const Building& building) {
  return PassThroughTask(token, ConfirmBuildingUpgradesRequest(token, InstanceIDOf(building.get())));
}

Engine::Task<ServerResponse> ProfileWork::ConfirmNewCraftItemSeenRequest(Token, std::string itemID) {
  // An ID that isn't listed changes nothing and the request still succeeds, so a confirmation may
  // be repeated.
  std::erase(NewCraftingItemsIDs, itemID);
  co_await PostTransaction();
  co_return ServerResponse{ResponseStatus::Success};
}

Engine::Task<ServerResponse> ProfileWork::ConfirmNewCraftItemSeenTask(Token token, const std::string& itemID) {
  return PassThroughTask(token, ConfirmNewCraftItemSeenRequest(token, itemID));
}

}  // namespace Game
