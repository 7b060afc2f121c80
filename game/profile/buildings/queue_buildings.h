/*
 * Declares five buildings that are thin layers over QueueBuilding, each bound to one queue type
 * and one inventory type. Attempts and crafts lead to an item in that queue, and the public skip
 * methods forward to the shared SkipTask, SkipRequest, ValidateSkip and ApplySkip. The private
 * overrides are where the buildings differ: where a finished item goes, how the queue is resumed,
 * how a skip is paid.
 */
#pragma once

#include "game/items/queues/building_queues.h"
#include "game/profile/buildings/queue_building_instance.h"

namespace Game {

// A forward declaration is enough, since this header handles it only through pointers and
// references.
class TransformationData;

// The buildings that work on items. No attempt takes a payment unless the item gets its place in the queue.

// What is crafted here waits in the queue, and comes into the backpack when it is collected.
class CraftBuildingInstance : public QueueBuilding<CraftQueue, InventoryType::craft> {
 public:
  // The ID is taken by value because the task can outlive the caller's statement; a reference to a
  // temporary string could dangle by then. The data is only borrowed and has to stay alive until
  // the task is done.
  Engine::Task<CraftUsableItemInstanceResponse> CraftItem(Engine::CancellationToken token, UsableItemData* data,
                                                          std::string instanceID, bool instant);

  static void Describe(Engine::ClassDescription<CraftBuildingInstance>& about);

 private:
  bool IsOwnStorage(const StorageData& storage) const override;
  // Replaces the base's ResumeQueue without calling it, unlike TransformBuildingInstance, which
  // clears the same flag and then goes on to the base. The queue must exist before this runs.
  void ResumeQueue() override { queue_->IsStackable = false; }
  std::shared_ptr<CategoryInventory> DestinationOf(const UsableItemInstance& item) const override;
};

// The using-declarations make chosen base members part of this building's public face; each
// building lists those that fit its work.
class RepairBuildingInstance : public QueueBuilding<RapairQueue, InventoryType::repair> {
 public:
  bool AttemptRepair(Item item);
  using QueueBuildingInstance::ConsumeResources;
  using QueueBuildingInstance::GetRepairCost;
  using QueueBuildingInstance::GetRepairTime;

  // These four hold no repair logic, they only give the shared skip calls a repair name. Their
  // return types are deduced, so the bodies have to stay visible to whoever calls them.
  auto SkipRepairItemTask(Engine::CancellationToken token, Item item) { return SkipTask(token, item); }
  auto SkipRepairItemRequest(Engine::CancellationToken token, Item item) { return SkipRequest(token, item); }
  // Check and apply both take the time as an argument. Hand the same moment to both, or they can
  // disagree on how much of the wait is left.
  auto ValidateSkipRepairItem(const Item& item, Engine::DateTime time) const { return ValidateSkip(item, time); }
  void ApplySkipRepairItem(const Item& item, Engine::DateTime time) { ApplySkip(item, time); }

  static void Describe(Engine::ClassDescription<RepairBuildingInstance>& about);

 private:
  std::shared_ptr<CategoryInventory> DestinationOf(const UsableItemInstance& item) const override;
};

// It announces an upgrade when it begins, and once more when it is finished. Testers pay here like everybody.
class UpgradeBuildingInstance : public QueueBuilding<UpgradeQueue, InventoryType::upgradeItem> {
 public:
  bool AttemptUpgrade(Item item, const UpgradeData* upgrade, bool instant = false);
  // Declaring this name hides the base's ConsumeResources in this class.
  // RepairUpgradeBuildingInstance brings the base's forms back with a using-declaration; here only
  // the one for upgrades can be called by plain name.
  bool ConsumeResources(const UpgradeData& upgrade);
  using QueueBuildingInstance::ValidateUpgradeItem;
  using QueueBuildingInstance::ValidateUpgradeRequirements;
  // False whatever the queue holds, so a running upgrade does not make the building count as in
  // use.
  bool buildingIsInUse() const override { return false; }

  auto SkipUpgradeItemTask(Engine::CancellationToken token, Item item) { return SkipTask(token, item); }
  auto SkipUpgradeItemRequest(Engine::CancellationToken token, Item item) { return SkipRequest(token, item); }
  auto ValidateSkipUpgradeItem(const Item& item, Engine::DateTime time) const { return ValidateSkip(item, time); }
  void ApplySkipUpgradeItem(const Item& item, Engine::DateTime time) { ApplySkip(item, time); }

  static void Describe(Engine::ClassDescription<UpgradeBuildingInstance>& about);

 private:
  void ShowEmptied() override {}
  // Of the buildings declared here, only this one replaces the payment for a skip. The skip
  // methods above stay the same.
  bool PayForSkip(const ResourceList& price) override;
};

// Repairs and upgrades share its queue. Either skip finishes the work that the item was queued for.
class RepairUpgradeBuildingInstance : public QueueBuilding<RepairUpgradeQueue, InventoryType::repairUpgradeItem> {
 public:
  bool AttemptRepair(Item item);
  using QueueBuildingInstance::GetRepairCost;
  using QueueBuildingInstance::GetRepairTime;

  bool AttemptUpgrade(Item item, const UpgradeData* upgrade, bool instant = false);
  using QueueBuildingInstance::ValidateUpgradeItem;
  using QueueBuildingInstance::ValidateUpgradeRequirements;

  // Needs the using-declaration of the same name below: without it this overload would hide the
  // base's ones.
  bool ConsumeResources(const UpgradeData& upgrade);
  using QueueBuildingInstance::Collect;
  using QueueBuildingInstance::ConsumeResources;

  auto SkipRepairItemTask(Engine::CancellationToken token, Item item) { return SkipTask(token, item); }
  auto SkipRepairItemRequest(Engine::CancellationToken token, Item item) { return SkipRequest(token, item); }
  auto ValidateSkipRepairItem(const Item& item, Engine::DateTime time) const { return ValidateSkip(item, time); }
  void ApplySkipRepairItem(const Item& item, Engine::DateTime time) { ApplySkip(item, time); }

  // The same four calls as the repair set above, under upgrade names. Nothing in them looks at the
  // kind of work, so a change to one set belongs in the other too.
  auto SkipUpgradeItemTask(Engine::CancellationToken token, Item item) { return SkipTask(token, item); }
  auto SkipUpgradeItemRequest(Engine::CancellationToken token, Item item) { return SkipRequest(token, item); }
  auto ValidateSkipUpgradeItem(const Item& item, Engine::DateTime time) const { return ValidateSkip(item, time); }
  void ApplySkipUpgradeItem(const Item& item, Engine::DateTime time) { ApplySkip(item, time); }

  static void Describe(Engine::ClassDescription<RepairUpgradeBuildingInstance>& about);

 private:
  void ResumeQueue() override;
  bool SkipsForNothing() const override { return false; }
};

// Makes resources out of others. They go to the stash; to the backpack only while there is none.
class TransformBuildingInstance : public QueueBuilding<TransformQueue, InventoryType::transform> {
 public:
  Engine::Task<bool> AttemptTransform(const TransformationData* transformation, bool instant = false);
  // The outer of two layers: it validates, awaits the request below and turns exceptions into
  // statuses. Whoever calls the request directly gets its exceptions as they are.
  Engine::Task<CraftUsableItemInstanceResponse> CraftTransformItemTask(Engine::CancellationToken token,
                                                                       const TransformationData* transformation,
                                                                       std::string instanceID, bool instant);
  Engine::Task<CraftUsableItemInstanceResponse> CraftTransformItemRequest(Engine::CancellationToken token,
                                                                          const TransformationData* transformation,
                                                                          std::string instanceID, bool instant);
  ResponseStatus ValidateTransformItem(const TransformationData* transformation, bool instant = false) const;
  // Looks at the building level alone, so it can tell whether a transformation is unlocked when
  // resources or room are still lacking.
  ResponseStatus ValidateTransformRequirements(const TransformationData& transformation) const;
  // The product as it lies in the queue; none when the queue refuses it. An instant one costs nothing.
  Item ApplyCraftTransformItem(const TransformationData& transformation, UsableItemData* data, int quantity,
                               const std::string& instanceID, bool instant);
  using QueueBuildingInstance::ConsumeResources;

  auto SkipTransformItemTask(Engine::CancellationToken token, Item item) { return SkipTask(token, item); }
  auto SkipTransformItemRequest(Engine::CancellationToken token, Item item) { return SkipRequest(token, item); }
  auto ValidateSkipTransformItem(const Item& item, Engine::DateTime time) const { return ValidateSkip(item, time); }
  void ApplySkipTransformItem(const Item& item, Engine::DateTime time) { ApplySkip(item, time); }

  static void Describe(Engine::ClassDescription<TransformBuildingInstance>& about);

 private:
  void ResumeQueue() override;
  std::shared_ptr<CategoryInventory> DestinationOf(const UsableItemInstance& item) const override;
};

}  // namespace Game
