#pragma once

#include <memory>
#include <vector>

#include "game/core/events/global_event_dispatcher_base.h"
#include "game/core/events/item_operation.h"

namespace Game {
class ResourceList;
class UsableItemInstance;
}  // namespace Game

namespace Game::Event {

class IPlayerInventoryEventHandler : public virtual Engine::Referable {
 public:
  virtual void PlayerInventoryEventHandler_OnCraftItem(std::shared_ptr<UsableItemInstance>) {}
  virtual void PlayerInventoryEventHandler_OnDestoryItem(std::shared_ptr<UsableItemInstance>) {}
  virtual void PlayerInventoryEventHandler_OnDropItem(std::shared_ptr<UsableItemInstance>) {}
  virtual void PlayerInventoryEventHandler_OnRepairItem(std::shared_ptr<UsableItemInstance>) {}
  virtual void PlayerInventoryEventHandler_OnTransformItem(std::shared_ptr<UsableItemInstance>) {}
  virtual void PlayerInventoryEventHandler_OnUpgradeItem(std::shared_ptr<UsableItemInstance>) {}
  virtual void PlayerInventoryEventHandler_OnCollectResources(const ResourceList&) {}
  virtual void PlayerInventoryEventHandler_OnCollectItem(std::shared_ptr<UsableItemInstance>) {}
  virtual void PlayerInventoryEventHandler_OnItemSpent(std::vector<std::shared_ptr<UsableItemInstance>>) {}
  virtual void PlayerInventoryEventHandler_OnRecycleItem(std::shared_ptr<UsableItemInstance>) {}
  virtual void PlayerInventoryEventHandler_OnRecoverItem(std::shared_ptr<UsableItemInstance>) {}
  virtual void PlayerInventoryEventHandler_OnTransferItem(std::shared_ptr<UsableItemInstance>) {}
};

// What becomes of the player's items and resources.
class PlayerInventoryEventDispatcher
    : public GlobalEventDispatcherBase<PlayerInventoryEventDispatcher, IPlayerInventoryEventHandler> {
 public:
  // Calls the handler method of that operation. An operation without one is a std::out_of_range, once a handler
  // listens.
  static void RaiseItemOperation(ItemOperation operation, std::shared_ptr<UsableItemInstance> itemInstance);

  static constexpr Raise RaiseCollectResources{
      &IPlayerInventoryEventHandler::PlayerInventoryEventHandler_OnCollectResources};
  static constexpr Raise RaiseItemsSpent{&IPlayerInventoryEventHandler::PlayerInventoryEventHandler_OnItemSpent};
};

}  // namespace Game::Event
