#pragma once

#include <memory>

#include "game/core/owned_things.h"
#include "game/ui/lists/list_base.h"
#include "game/ui/menus/menu.h"

namespace Game {

class InventoryQueueTimer;
class QueueBuildingInstance;

// The screen of a building that works on items: what it could work on, the chosen one, and its queue. Pushed with
// anything but a building of its kind, it says so in the log and stays empty.
class QueueMenu : public Menu {
 public:
  Engine::Ref<Engine::GameObject> content;  // hidden while it serves no building
  Engine::Ref<ListBase> FreeQueueList;      // of RepairListQueueItem
  Engine::Ref<Engine::GameObject> CollectAllButton;

  void OnPush(const MenuArgument& param) final;
  virtual void RefreshMenu() = 0;
  void CollectAllButton_OnClick();

  bool IsQueueFull() const;
  bool NeedToCollect() const;  // it is full, and something in it is finished

 protected:
  void OnCreated() override;
  virtual bool Serves(const HomebaseItemInstance& building) const = 0;
  virtual std::shared_ptr<InventoryQueueTimer> QueueOf(const HomebaseItemInstance& building) const;
  virtual void RefreshButtonStates() = 0;  // the queue has changed
  const std::shared_ptr<QueueBuildingInstance>& Building() const { return buildingInstance_; }
  void RefreshQueue();
  void SelectSoon(ListBase& list, int index);
  void RefreshMenuAfter(double seconds);

 private:
  void RegisterBaseListeners() final;
  void UnregisterBaseListeners() final;
  void ShowBuildingInHeader() const;
  void OnQueueUpdated(Item) { RefreshQueue(); }
  void FreeQueueList_ItemData(const ListEventData& cell);
  Engine::Task<> Select(Engine::Ref<ListBase> list, int index, int request);
  Engine::Task<> WaitAndRefresh(double seconds);

  std::shared_ptr<QueueBuildingInstance> buildingInstance_;
  std::shared_ptr<InventoryQueueTimer> queue_;  // while it listens
  Items freeQueueListData_;
  int latestSelection_ = 0;
};

}  // namespace Game
