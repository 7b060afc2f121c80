#pragma once

#include "engine/async/task.h"
#include "game/core/events/home_world_event_dispatcher.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/operations/responses.h"

namespace Game {

class CategoryInventory;
class StorageData;
class UpgradeData;

// A building that works on items, one after the other. The player pays to put one in, and collects it when its time is
// over or has been skipped. The classes of queue_buildings.h each offer what their building can do of this.
class QueueBuildingInstance : public HomebaseItemInstance, public Event::IHomeWorldEventHandler {
 public:
  bool buildingIsInUse() const override;
  bool HasWorkLeft() const;  // false when all that lies here is finished
  bool CollectAll();         // that are finished and find room; true when any did
  bool HasRoomForAnyFinished() const;

  // Ends the wait for an item in the queue, for hard currency.
  Engine::Task<DateTimeServerResponse> SkipTask(Engine::CancellationToken token, Item item);

  static void Describe(Engine::ClassDescription<QueueBuildingInstance>& about);

 protected:
  // How the buildings differ
  virtual std::shared_ptr<InventoryQueueTimer> AnyQueue() const = 0;
  virtual void MakeQueue(const StorageData& storage) = 0;
  virtual bool IsOwnStorage(const StorageData& storage) const;
  virtual void ResumeQueue();  // a new one too, whenever the building is loaded or gets another level
  virtual std::shared_ptr<CategoryInventory> DestinationOf(const UsableItemInstance& item) const;  // none without room
  virtual void ShowEmptied() { Visuals().PlayRevealInUseVFX(); }
  virtual bool PayForSkip(const ResourceList& price) { return ConsumeResources(price); }
  virtual bool SkipsForNothing() const { return true; }  // a wait that is too short to have a price

  // Repairs
  ResourceList GetRepairCost(const UsableItemInstance& item) const;
  TimerDuration GetRepairTime(const UsableItemInstance& item) const;
  bool PayForRepair(const Item& item);  // false, and nothing is paid, when it can't be queued

  // Upgrades
  ResponseStatus ValidateUpgradeItem(const Item& item, const UpgradeData* upgrade, bool instant = false) const;
  ResponseStatus ValidateUpgradeRequirements(const Item& item, const UpgradeData* upgrade) const;
  bool CanStartUpgrade(const Item& item, const UpgradeData* upgrade) const;

  // Paying: all of it or nothing
  bool ConsumeResources(const ResourceList& cost);  // testers may have it for free
  static bool Spend(const ResourceList& cost);      // and tell what was spent
  static bool Take(const ResourceList& cost);

  // Ending a wait for hard currency
  Engine::Task<DateTimeServerResponse> SkipRequest(Engine::CancellationToken token, Item item);
  ResponseStatus ValidateSkip(const Item& item, Engine::DateTime time) const;
  void ApplySkip(Item item, Engine::DateTime time);

  void Collect(Item item);
  bool HasRoomInQueue() const;
  bool CanQueue(const UsableItemInstance& item) const;
  bool MarkQueued(bool isQueued);  // answers what it is given
  void FinishWhenPlayerComesHome();

 private:
  void InitializeData(MetaDataManagerComponent& metaData) final;
  std::shared_ptr<InventoryQueueTimer> QueueOfType(InventoryType type) const final;
  virtual InventoryType OwnType() const = 0;
  void HomeWorldEventHandler_OnEnterHomebase() final;

  bool MoveOut(const Item& item);
  void AnnounceCollected();
};

// One whose queue is of that class.
template <class TQueue, InventoryType type>
class QueueBuilding : public QueueBuildingInstance {
 public:
  const std::shared_ptr<TQueue>& Queue() const { return queue_; }  // none when the data has no storage for it

 protected:
  std::shared_ptr<TQueue> queue_;

 private:
  std::shared_ptr<InventoryQueueTimer> AnyQueue() const final { return queue_; }
  void MakeQueue(const StorageData& storage) final { queue_ = std::make_shared<TQueue>(storage); }
  InventoryType OwnType() const final { return type; }
};

}  // namespace Game
