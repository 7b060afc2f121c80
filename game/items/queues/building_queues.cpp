/*
 * Gives the timed queues their kinds of work: how many seconds an item takes, which type of timer
 * counts them and what happens to the item at the end. InventoryQueueTimer asks for the duration
 * and then the timer while an item is queued, and calls Complete once the timer has elapsed.
 * Repair times depend on a recipe row and the item's wear, upgrade times on a recipe row, and
 * transform times on the item itself.
 */
#include "game/items/queues/building_queues.h"

#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/reflect/description.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/tables/recipe_tables.h"
#include "game/items/queues/item_work.h"
#include "game/items/timer_manager.h"
#include "game/items/usable_item_instance.h"
#include "game/items/wear.h"

namespace Game {

static const Engine::Described<RapairQueue> repair("Game.RapairQueue");
static const Engine::Described<CraftQueue> craft("Game.CraftQueue");
static const Engine::Described<UpgradeQueue> upgrade("Game.UpgradeQueue");
static const Engine::Described<RepairUpgradeQueue> repairUpgrade("Game.RepairUpgradeQueue");
static const Engine::Described<TransformQueue> transform("Game.TransformQueue");

void RapairQueue::Describe(Engine::ClassDescription<RapairQueue>& about) {
  about.Base<InventoryQueueTimer>();
}
void CraftQueue::Describe(Engine::ClassDescription<CraftQueue>& about) {
  about.Base<RapairQueue>();
}
void UpgradeQueue::Describe(Engine::ClassDescription<UpgradeQueue>& about) {
  about.Base<InventoryQueueTimer>();
}
void RepairUpgradeQueue::Describe(Engine::ClassDescription<RepairUpgradeQueue>& about) {
  about.Base<RapairQueue>();
}
void TransformQueue::Describe(Engine::ClassDescription<TransformQueue>& about) {
  about.Base<InventoryQueueTimer>();
}

static int RepairSeconds(const UsableItemInstance& item) {
  const auto* metaData = FindMetaData();
  const RepairData* repair = metaData ? metaData->Recipes.GetRepairData(item) : nullptr;
  if (!repair) {
    Engine::Log::Error("There is no row that says how long it takes to repair {0}", item.ID());
    // No time of its own: the item is then ready as soon as the one before it is.
    return 0;
  }
  return ByWearOf(item, repair->RepairTimeMin(), repair->RepairTimeMax());
}

static int UpgradeSeconds(const UsableItemInstance& item) {
  const auto* metaData = FindMetaData();
  const UpgradeData* upgrade = metaData ? metaData->Recipes.GetUpgradeItemData(item) : nullptr;
  // A missing row counts as 0 seconds here too, but without an error in the log.
  return upgrade ? upgrade->UpgradeTime().Value : 0;
}

int RapairQueue::GetItemTimerDuration(const UsableItemInstance& item) const {
  return RepairSeconds(item);
}
std::optional<TimerInstance> RapairQueue::CreateTimer(Engine::DateTime startTime, int duration) const {
  return TimerManager::CreateTimer(TimerType::Repairing, startTime, duration);
}
void RapairQueue::Complete(const Item& item) {
  // The action also removes the timer. An override of Complete has to see to that, or the item
  // would stay ready and be completed again at the next check.
  ItemWork().ApplyItemRepairAction(item);
}

int UpgradeQueue::GetItemTimerDuration(const UsableItemInstance& item) const {
  return UpgradeSeconds(item);
}
std::optional<TimerInstance> UpgradeQueue::CreateTimer(Engine::DateTime startTime, int duration) const {
  return TimerManager::CreateTimer(TimerType::Upgrading, startTime, duration);
}
void UpgradeQueue::Complete(const Item& item) {
  ItemWork().ApplyItemUpgradeAction(item);
}

bool RepairUpgradeQueue::Repair(Item item) {
  // Has to be set before Enqueue, which asks for the duration and the timer within the same call.
  // A direct Enqueue uses the kind that was set last.
  timerType_ = TimerType::Repairing;
  return Enqueue(std::move(item));
}
bool RepairUpgradeQueue::Upgrade(Item item) {
  timerType_ = TimerType::Upgrading;
  return Enqueue(std::move(item));
}
int RepairUpgradeQueue::GetItemTimerDuration(const UsableItemInstance& item) const {
  return timerType_ == TimerType::Upgrading ? UpgradeSeconds(item) : RepairSeconds(item);
}
std::optional<TimerInstance> RepairUpgradeQueue::CreateTimer(Engine::DateTime startTime, int duration) const {
  return TimerManager::CreateTimer(timerType_, startTime, duration);
}
void RepairUpgradeQueue::Complete(const Item& item) {
  // The item's own timer tells the kind, because timerType_ may have changed since: after a repair
  // and then an upgrade were queued, it says Upgrading while the repair finishes. The type is
  // copied first, as the actions clear the timer.
  const TimerType work = item->Timer()->Type;
  if (work == TimerType::Upgrading) ItemWork().ApplyItemUpgradeAction(item);
  if (work == TimerType::Repairing) ItemWork().ApplyItemRepairAction(item);
}

int TransformQueue::GetItemTimerDuration(const UsableItemInstance& item) const {
  // EndWait sets this back to 0, so an item that is queued once more needs a new value. This queue
  // keeps the inherited Complete, which ends the wait and does nothing else to the item.
  return item.ProductionDuration;
}
std::optional<TimerInstance> TransformQueue::CreateTimer(Engine::DateTime startTime, int duration) const {
  return TimerManager::CreateTimer(TimerType::Transforming, startTime, duration);
}

}  // namespace Game
