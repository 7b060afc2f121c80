#pragma once

#include "game/items/queues/inventory_queue_timer.h"

namespace Game {

// The queues of the buildings that work on items.

// The more worn an item is, the longer it takes.
class RapairQueue : public InventoryQueueTimer {
 public:
  using InventoryQueueTimer::InventoryQueueTimer;

  int GetItemTimerDuration(const UsableItemInstance& item) const override;
  std::optional<TimerInstance> CreateTimer(Engine::DateTime startTime, int duration) const override;

  static void Describe(Engine::ClassDescription<RapairQueue>& about);

 private:
  void Complete(const Item& item) override;
};

// New items wait as long as it would take to repair them. That is all it has to do with repairs.
class CraftQueue : public RapairQueue {
 public:
  using RapairQueue::RapairQueue;

  static void Describe(Engine::ClassDescription<CraftQueue>& about);
};

class UpgradeQueue : public InventoryQueueTimer {
 public:
  using InventoryQueueTimer::InventoryQueueTimer;

  int GetItemTimerDuration(const UsableItemInstance& item) const override;
  std::optional<TimerInstance> CreateTimer(Engine::DateTime startTime, int duration) const override;

  static void Describe(Engine::ClassDescription<UpgradeQueue>& about);

 private:
  void Complete(const Item& item) override;
};

// One queue for both kinds of work.
class RepairUpgradeQueue : public RapairQueue {
 public:
  using RapairQueue::RapairQueue;

  bool Repair(Item item);
  bool Upgrade(Item item);

  int GetItemTimerDuration(const UsableItemInstance& item) const override;
  std::optional<TimerInstance> CreateTimer(Engine::DateTime startTime, int duration) const override;

  static void Describe(Engine::ClassDescription<RepairUpgradeQueue>& about);

 private:
  void Complete(const Item& item) override;

  TimerType timerType_ = TimerType::Repairing;  // of the item that is being queued
};

// Makes new items out of others. Whoever queues a product says how long it takes.
class TransformQueue : public InventoryQueueTimer {
 public:
  using InventoryQueueTimer::InventoryQueueTimer;

  int GetItemTimerDuration(const UsableItemInstance& item) const override;
  std::optional<TimerInstance> CreateTimer(Engine::DateTime startTime, int duration) const override;

  static void Describe(Engine::ClassDescription<TransformQueue>& about);
};

}  // namespace Game
