/*
 * Keeps a building's queue of timed work going and moves finished items out to the player. Loading
 * keeps a queue that is already there or makes one from matching storage data, then resumes it
 * unless the building is for display. Collecting finds a destination for an item, takes it out of
 * the queue, and afterwards marks the profile and lets the queue check its timers. Without
 * matching storage there is no queue, so most entry points test for one first.
 */
#include "game/profile/buildings/queue_building_instance.h"

#include <algorithm>

#include "engine/reflect/description.h"
#include "game/core/events/player_inventory_event_dispatcher.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/storage_data.h"
#include "game/data/tables/building_tables.h"
#include "game/items/queues/inventory_queue_timer.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/collecting.h"
#include "game/profile/player_profile_component.h"

namespace Game {

static const Engine::Described<QueueBuildingInstance> queueBuildingClass("Game.QueueBuildingInstance");

void QueueBuildingInstance::Describe(Engine::ClassDescription<QueueBuildingInstance>& about) {
  about.Base<HomebaseItemInstance>();
}

void QueueBuildingInstance::InitializeData(MetaDataManagerComponent& metaData) {
  HomebaseItemInstance::InitializeData(metaData);
  if (!BoundData()) return;
  // An existing queue is kept with its items and type; making a new one here would drop the work
  // in it.
  if (!AnyQueue()) {
    const StorageData* storage =
        FindRow(metaData.Buildings.StorageData, [this](const StorageData& row) { return IsOwnStorage(row); });
    if (!storage) return;
    MakeQueue(*storage);
    AnyQueue()->Type = BoundData()->InventoryType();
  }
  if (!IsForDisplay()) ResumeQueue();
}

bool QueueBuildingInstance::IsOwnStorage(const StorageData& storage) const {
  return std::ranges::count(BoundData()->InventoryCategory(), storage.Category()) > 0;
}

void QueueBuildingInstance::ResumeQueue() {
  // Needs a queue: InitializeData has returned by now if there is none.
  AnyQueue()->CheckForCompletedTimer();
}

void QueueBuildingInstance::FinishWhenPlayerComesHome() {
  Event::HomeWorldEventDispatcher::Register(*this);
}

// Runs after FinishWhenPlayerComesHome has registered the building, which must therefore not
// happen before it has a queue.
void QueueBuildingInstance::HomeWorldEventHandler_OnEnterHomebase() {
  AnyQueue()->CheckForCompletedTimer();
}

std::shared_ptr<InventoryQueueTimer> QueueBuildingInstance::QueueOfType(InventoryType type) const {
  return type == OwnType() ? AnyQueue() : nullptr;
}

// Finished items that wait to be collected count as use, unlike in HasWorkLeft. With one finished
// item left, this is true and HasWorkLeft is false.
bool QueueBuildingInstance::buildingIsInUse() const {
  return AnyQueue() && !AnyQueue()->IsEmpty();
}

bool QueueBuildingInstance::HasWorkLeft() const {
  return AnyQueue() && !AnyQueue()->GetItemsInProcess().empty();
}

bool QueueBuildingInstance::HasRoomInQueue() const {
  return AnyQueue() && AnyQueue()->HasRoom();
}

bool QueueBuildingInstance::MarkQueued(bool isQueued) {
  if (isQueued) Profile().MarkProfileAsChanged();
  return isQueued;
}

bool QueueBuildingInstance::CollectAll() {
  if (!AnyQueue()) return false;
  bool hasCollected = false;
  // An item that finds no room doesn't stop the others from being tried, and the announcement
  // comes once for all of them.
  for (const Item& item : AnyQueue()->GetAllCompletedItems()) hasCollected |= MoveOut(item);
  if (hasCollected) AnnounceCollected();
  return hasCollected;
}

bool QueueBuildingInstance::HasRoomForAnyFinished() const {
  return AnyQueue() && std::ranges::any_of(AnyQueue()->GetAllCompletedItems(),
                                           [this](const Item& item) { return DestinationOf(*item) != nullptr; });
}

void QueueBuildingInstance::Collect(Item item) {
  // An item that still has a timer isn't finished and stays where it is.
  if (item && !item->Timer() && AnyQueue() && MoveOut(item)) AnnounceCollected();
}

std::shared_ptr<CategoryInventory> QueueBuildingInstance::DestinationOf(const UsableItemInstance& item) const {
  return BackpackOrStashWithRoomFor(item);
}

// Listeners hear what was done to the item; where it goes, it no longer shows that.
bool QueueBuildingInstance::MoveOut(const Item& item) {
  // The copy has to be made before the next line wipes the operation, or listeners couldn't tell
  // what was done.
  const Item finished = item->Clone(-1);
  const ItemOperation work = std::exchange(item->LastItemOperationExecuted, ItemOperation::None);
  if (!AnyQueue()->Collect(item, DestinationOf(*item))) {
    // The item stays in the queue, so it gets its operation back for the next attempt.
    item->LastItemOperationExecuted = work;
    return false;
  }
  Event::PlayerInventoryEventDispatcher::RaiseItemOperation(ItemOperation::Collect, finished);
  return true;
}

void QueueBuildingInstance::AnnounceCollected() {
  Profile().MarkProfileAsChanged();
  AnyQueue()->CheckForCompletedTimer();
  PlayCollectSound();
  if (AnyQueue()->IsEmpty()) ShowEmptied();
}

}  // namespace Game
