/*
 * Declares the notifications about the player's items and resources, and the ways to raise them. A
 * listener implements the handler interface, whose methods have empty bodies, so it overrides just
 * the ones it needs. Collected resources and spent items have a Raise object bound to one handler
 * method, while operations on a single item go through RaiseItemOperation, which picks the method
 * from an ItemOperation value.
 */
#pragma once

#include "game/core/events/global_event_dispatcher_base.h"
#include "game/core/events/item_operation.h"
#include "game/core/owned_things.h"

namespace Game {
// The handler takes the list by reference, so this declaration is enough here; a listener that
// reads the list must include its full type.
class ResourceList;
}

namespace Game::Event {

class IPlayerInventoryEventHandler : public virtual Engine::Referable {
 public:
  virtual void PlayerInventoryEventHandler_OnCraftItem(Item) {}
  virtual void PlayerInventoryEventHandler_OnDestoryItem(Item) {}
  virtual void PlayerInventoryEventHandler_OnDropItem(Item) {}
  virtual void PlayerInventoryEventHandler_OnRepairItem(Item) {}
  virtual void PlayerInventoryEventHandler_OnTransformItem(Item) {}
  virtual void PlayerInventoryEventHandler_OnUpgradeItem(Item) {}
  virtual void PlayerInventoryEventHandler_OnCollectResources(const ResourceList&) {}
  virtual void PlayerInventoryEventHandler_OnCollectItem(Item) {}
  virtual void PlayerInventoryEventHandler_OnItemSpent(Items) {}
  virtual void PlayerInventoryEventHandler_OnRecycleItem(Item) {}
  virtual void PlayerInventoryEventHandler_OnRecoverItem(Item) {}
  virtual void PlayerInventoryEventHandler_OnTransferItem(Item) {}
};

// What becomes of the player's items and resources.
class PlayerInventoryEventDispatcher
    : public GlobalEventDispatcherBase<PlayerInventoryEventDispatcher, IPlayerInventoryEventHandler> {
 public:
  // Calls the handler method of that operation. An operation without one is a std::out_of_range, once a handler
  // listens.
  static void RaiseItemOperation(ItemOperation operation, Item itemInstance);

  static constexpr Raise RaiseCollectResources{
      &IPlayerInventoryEventHandler::PlayerInventoryEventHandler_OnCollectResources};
  static constexpr Raise RaiseItemsSpent{&IPlayerInventoryEventHandler::PlayerInventoryEventHandler_OnItemSpent};
};

}  // namespace Game::Event
