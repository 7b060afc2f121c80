#pragma once

#include "game/profile/buildings/homebase_item_instance.h"

namespace Game {

class Inventory;

// The building that gets lost items back. The player gathers some in PreRecoveryInventory and starts a recovery; when
// its time is over they are collected into the backpack or the stash.
class RodivBuildingInstance : public HomebaseItemInstance {
 public:
  std::shared_ptr<Inventory> PreRecoveryInventory;  // the profile saves its items as lost ones
  std::shared_ptr<Inventory> rodivInventory;        // what is being recovered; none while nothing is
  std::optional<TimerInstance> RecoveryTimer;
  // Quests shorten the wait with these: for each unit, or for the whole recovery.
  std::optional<TimerDuration> OverrideTimerByItem;
  std::optional<TimerDuration> OverrideGlobalTimer;

  Engine::Event<Items> ItemRecovered;  // copies of what came back
  Engine::Event<TimerInstance> TimerUpdated;

  bool StartRecovery();
  bool RecoveryStarted() const;
  bool IsRecoveryComplete() const;  // its time is over
  bool buildingIsInUse() const override { return RecoveryTimer.has_value(); }
  std::optional<TimerInstance> GetTimer(const UsableItemInstance& item) const;
  void UpdateTimer();  // tells of it
  void FinishTimer();

  // With the hard currency that was paid to skip the wait. False while some items find no room: they wait here for the
  // next try, the others have come back.
  bool TimerComplete(int skipCost);
  bool RecoverItems(int skipCost);

  static bool Trade(const Item& item, std::shared_ptr<InventoryBase> fromInventory,
                    std::shared_ptr<InventoryBase> toInventory);  // the whole stack

  static void Describe(Engine::ClassDescription<RodivBuildingInstance>& about);

 private:
  void InitializeData(MetaDataManagerComponent& metaData) override;
  void MakePreRecoveryInventory(const MetaDataManagerComponent& metaData, InventoryType type);
  void GiveBack(const Item& item);
  void EndRecovery();

  // Of this recovery, over all tries to collect it
  Items recovered_;  // copies
  int paidForSkip_ = 0;
};

}  // namespace Game
