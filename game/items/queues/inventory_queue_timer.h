#pragma once

#include "engine/base/date.h"
#include "game/items/queues/inventory_queue.h"
#include "game/items/timer_instance.h"

namespace Game {

// A queue whose items are worked on, one after the other. Every item has a timer from the moment it is queued, which
// ends when that of the item before it ends and its own time has passed. A finished item has none; it waits to be
// collected.
//
// Nothing runs by itself: whoever shows or changes the queue lets it check its timers.
class InventoryQueueTimer : public InventoryQueue {
 public:
  using InventoryQueue::InventoryQueue;

  Engine::Event<Item> OnItemReadyToCollect;  // the first of them

  bool Enqueue(Item item) override;  // takes a single unit
  bool Dequeue() override;
  bool MergesStacks() const override { return false; }  // each entry has its own work and timer

  Items GetAllCompletedItems() const;
  Items GetAllItemsReadyToComplete() const;                 // whose time is over, but which haven't been finished yet
  Items GetItemsInProcess() const;                          // all that still wait
  bool IsProcessing(const UsableItemInstance* item) const;  // it is the one that is being worked on

  void CheckForCompletedTimer();
  // Somebody has paid for the first item, which had so many seconds left: the others move up.
  void UpdateQueuedItemsTimerOnSkip(int remaningSec);

  virtual int GetItemTimerDuration(const UsableItemInstance& item) const = 0;  // in seconds
  virtual std::optional<TimerInstance> CreateTimer(Engine::DateTime startTime, int duration) const = 0;

  static void Describe(Engine::ClassDescription<InventoryQueueTimer>& about);

 private:
  virtual void Complete(const Item& item);
  bool EnqueueUnit(const Item& item);
  void StartLastItem();
};

}  // namespace Game
