/*
 * Works through queued items by their timers. The timer is an item's whole state: none means
 * finished, an elapsed one ready, a running one waiting. Enqueue gives a new unit a timer that
 * includes the wait for the item before it. Enqueue, Dequeue and a skip all end in
 * CheckForCompletedTimer, which finishes what is ready and announces what can be collected.
 */
#include "game/items/queues/inventory_queue_timer.h"

#include <algorithm>
#include <limits>

#include "engine/reflect/description.h"
#include "game/data/player_facts.h"
#include "game/items/queues/item_work.h"
#include "game/items/usable_item_instance.h"

namespace Game {

static const Engine::Described<InventoryQueueTimer> inventoryQueueTimerClass("Game.InventoryQueueTimer");

void InventoryQueueTimer::Describe(Engine::ClassDescription<InventoryQueueTimer>& about) {
  about.Base<InventoryQueue>();
}

static bool IsFinished(const UsableItemInstance& item) {
  return !item.Timer();
}
static bool IsReady(const UsableItemInstance& item) {
  return item.Timer() && item.Timer()->IsElapsed(PlayerFacts().GetServerTime());
}
static bool IsWaiting(const UsableItemInstance& item) {
  return !IsFinished(item) && !IsReady(item);
}

Items InventoryQueueTimer::GetAllCompletedItems() const {
  return Where(IsFinished);
}
Items InventoryQueueTimer::GetAllItemsReadyToComplete() const {
  return Where(IsReady);
}
Items InventoryQueueTimer::GetItemsInProcess() const {
  return Where(IsWaiting);
}

// The first waiting item is the one in work: if slot 0 is finished and slots 1 and 2 wait, it is
// the one in slot 1.
bool InventoryQueueTimer::IsProcessing(const UsableItemInstance* item) const {
  if (!item || !IsWaiting(*item)) return false;
  const Item before = GetItemAt(item->Index() - 1);
  return !before || !IsWaiting(*before);
}

bool InventoryQueueTimer::Enqueue(Item item) {
  if (!item || !HasRoom()) return false;
  // The InventoryChange inside EnqueueUnit has ended before the timers are checked. The check runs
  // even if the item was refused.
  const bool isTaken = EnqueueUnit(item);
  CheckForCompletedTimer();
  return isTaken;
}

bool InventoryQueueTimer::EnqueueUnit(const Item& item) {
  const InventoryChange change;
  if (!TakeIn(item, 1)) return false;
  // Comes before the event, so that listeners find the timer already set.
  StartLastItem();
  Tell(OnItemEnqueue, item);
  return true;
}

void InventoryQueueTimer::StartLastItem() {
  const Items queued = GetAllItems();
  if (queued.empty()) return;
  const Engine::DateTime now = PlayerFacts().GetServerTime();
  // An item of 60 seconds behind one with 30 left gets 90 from now. Looking at one neighbour is
  // enough, as its timer already includes those before it. The sum is 64 bits wide and capped,
  // since two ints may exceed an int.
  int64_t duration = GetItemTimerDuration(*queued.back());
  if (const Item before = GetItemAt(queued.back()->Index() - 1); before && before->Timer()) {
    duration += before->Timer()->RemainingSec(now);
  }
  queued.back()->SetTimer(
      CreateTimer(now, static_cast<int>(std::min<int64_t>(duration, std::numeric_limits<int>::max()))));
}

bool InventoryQueueTimer::Dequeue() {
  const bool hasLeft = InventoryQueue::Dequeue();
  CheckForCompletedTimer();
  return hasLeft;
}

void InventoryQueueTimer::CheckForCompletedTimer() {
  const Items ready = GetAllItemsReadyToComplete();
  for (const Item& item : ready) {
    // Whoever heard of the one before may have finished or collected this one.
    if (HasItem(item.get()) && IsReady(*item)) Complete(item);
  }
  // Once for the whole batch, and not at all when nothing was ready.
  if (!ready.empty()) ItemWork().MarkProfileAsChanged(0);
  Items collectable = GetAllCompletedItems();
  if (collectable.empty()) collectable = GetAllItemsReadyToComplete();
  // Told at each check for as long as something can be collected, so listeners must cope with
  // repeats.
  if (!collectable.empty()) Tell(OnItemReadyToCollect, collectable.front());
}

void InventoryQueueTimer::Complete(const Item& item) {
  EndWait(*item);
}

// Skipping 30 seconds turns durations of 30 and 90 into 0 and 60; none falls below 0. Finished and
// ready items keep their state.
void InventoryQueueTimer::UpdateQueuedItemsTimerOnSkip(int remaningSec) {
  for (const Item& item : GetItemsInProcess()) {
    TimerInstance timer = *item->Timer();
    timer.DurationSec = std::max(0, timer.DurationSec - remaningSec);
    item->SetTimer(timer);
  }
  CheckForCompletedTimer();
}

}  // namespace Game
