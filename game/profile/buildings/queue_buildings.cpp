/*
 * Gives each kind of queue building its own way of starting work, on top of the shared queue
 * handling in QueueBuildingInstance. An attempt checks the item, pays, puts it into the queue and
 * marks the profile as changed if the queue took it. Crafting differs: the item is made by the
 * player's crafting, which hands it over through a callback. The queues are saved with their
 * buildings, so that loading can resume them.
 */
#include "game/profile/buildings/queue_buildings.h"

#include "engine/reflect/description.h"
#include "game/core/events/player_inventory_event_dispatcher.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/buildings/storage_data.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/collecting.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/player_profile_component.h"

namespace Game {

static const Engine::Described<CraftBuildingInstance> craftBuildingClass("Game.CraftBuildingInstance");
static const Engine::Described<RepairBuildingInstance> repairBuildingClass("Game.RepairBuildingInstance");
static const Engine::Described<UpgradeBuildingInstance> upgradeBuildingClass("Game.UpgradeBuildingInstance");
static const Engine::Described<RepairUpgradeBuildingInstance> repairUpgradeBuildingClass(
    "Game.RepairUpgradeBuildingInstance");

// The queue is saved under the name given here. InitializeData makes a new one when none is there,
// so a restored queue goes on with its items.
void CraftBuildingInstance::Describe(Engine::ClassDescription<CraftBuildingInstance>& about) {
  about.Base<QueueBuildingInstance>().Field<&CraftBuildingInstance::queue_>("Queue").Saved();
}

// Matches by the storage's type, where the base class compares categories.
bool CraftBuildingInstance::IsOwnStorage(const StorageData& storage) const {
  return storage.Type() == BoundData()->InventoryType();
}

// Asks for a free slot, while the base class asks for room.
std::shared_ptr<CategoryInventory> CraftBuildingInstance::DestinationOf(const UsableItemInstance& item) const {
  return BackpackOrStashWithFreeSlotFor(item);
}

Engine::Task<CraftUsableItemInstanceResponse> CraftBuildingInstance::CraftItem(Engine::CancellationToken token,
                                                                               UsableItemData* data,
                                                                               std::string instanceID, bool instant) {
  // Checked before any crafting starts, so a full queue costs the player nothing.
  if (!HasRoomInQueue()) co_return CraftUsableItemInstanceResponse{{{ResponseStatus::QueueFull}}};
  // The callback returns the items it could not place: the made item when the queue refuses it,
  // and none when it was taken. The operation is cleared before queueing, so the item doesn't
  // enter with an earlier one.
  const auto enqueue = [this](const Item& made) -> Items {
    made->LastItemOperationExecuted = ItemOperation::None;
    if (!queue_->Enqueue(made)) return {made};
    Visuals().StartBuildingInActionVFX();
    return {};
  };
  co_return co_await Profile().Crafting.CraftItemTask(token, data, instanceID, instant, /*craftFromBackpackOnly=*/false,
                                                      enqueue);
}

void RepairBuildingInstance::Describe(Engine::ClassDescription<RepairBuildingInstance>& about) {
  about.Base<QueueBuildingInstance>().Field<&RepairBuildingInstance::queue_>("Queue").Saved();
}

bool RepairBuildingInstance::AttemptRepair(Item item) {
  // The order matters: PayForRepair also asks whether the queue would take the item, and Enqueue
  // isn't reached unless the payment went through.
  return PayForRepair(item) && MarkQueued(queue_->Enqueue(item));
}

std::shared_ptr<CategoryInventory> RepairBuildingInstance::DestinationOf(const UsableItemInstance& item) const {
  return BackpackOrStashWithFreeSlotFor(item);
}

void UpgradeBuildingInstance::Describe(Engine::ClassDescription<UpgradeBuildingInstance>& about) {
  about.Base<QueueBuildingInstance>().Field<&UpgradeBuildingInstance::queue_>("Queue").Saved();
}

bool UpgradeBuildingInstance::AttemptUpgrade(Item item, const UpgradeData* upgrade, bool) {
  if (!CanStartUpgrade(item, upgrade) || !ConsumeResources(*upgrade)) return false;
  // Copied before the item enters the queue, so that listeners get it as it was when the upgrade
  // began. The event is raised after the queue has accepted it.
  const Item begun = item->Clone(-1);
  if (!MarkQueued(queue_->Enqueue(item))) return false;
  Event::PlayerInventoryEventDispatcher::RaiseItemOperation(ItemOperation::Upgrade, begun);
  return true;
}

// Goes straight to Spend, so the upgrade is paid for here even when costs are otherwise ignored.
bool UpgradeBuildingInstance::ConsumeResources(const UpgradeData& upgrade) {
  return Spend(upgrade.RecipeResources());
}

// Takes the price without the event for spent items that Spend would raise, and without asking
// whether costs are ignored.
bool UpgradeBuildingInstance::PayForSkip(const ResourceList& price) {
  return Take(price);
}

void RepairUpgradeBuildingInstance::Describe(Engine::ClassDescription<RepairUpgradeBuildingInstance>& about) {
  about.Base<QueueBuildingInstance>().Field<&RepairUpgradeBuildingInstance::queue_>("Queue").Saved();
}

// Finished work is dealt with at once, and the building then registers to check again when the
// player enters the homebase. InitializeData calls this when there is a queue, which the handler
// relies on.
void RepairUpgradeBuildingInstance::ResumeQueue() {
  QueueBuildingInstance::ResumeQueue();
  FinishWhenPlayerComesHome();
}

bool RepairUpgradeBuildingInstance::AttemptRepair(Item item) {
  // One queue serves both kinds of work here, so the item goes in through Repair or Upgrade
  // instead of a plain Enqueue, which tells the queue what to do with it.
  return PayForRepair(item) && MarkQueued(queue_->Repair(item));
}

bool RepairUpgradeBuildingInstance::AttemptUpgrade(Item item, const UpgradeData* upgrade, bool) {
  // Each step runs only if the one before it succeeded: an upgrade that can't start isn't paid
  // for, and one that isn't paid for isn't queued.
  return CanStartUpgrade(item, upgrade) && ConsumeResources(*upgrade) && MarkQueued(queue_->Upgrade(item));
}

bool RepairUpgradeBuildingInstance::ConsumeResources(const UpgradeData& upgrade) {
  return ConsumeResources(upgrade.RecipeResources());
}

}  // namespace Game
