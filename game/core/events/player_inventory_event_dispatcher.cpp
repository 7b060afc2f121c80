/*
 * Turns an operation given as a value into a call of the matching handler method.
 * RaiseItemOperation goes through the registered handlers and asks MethodFor which method to call
 * on each, so callers need no switch of their own.
 */
#include "game/core/events/player_inventory_event_dispatcher.h"

#include <stdexcept>

namespace Game::Event {

using ItemMethod = void (IPlayerInventoryEventHandler::*)(Item);

// Gives a pointer to a member function, still to be called on a handler. The methods are virtual,
// so the call reaches the handler's own override.
static ItemMethod MethodFor(ItemOperation operation) {
  switch (operation) {
    case ItemOperation::Craft:
      return &IPlayerInventoryEventHandler::PlayerInventoryEventHandler_OnCraftItem;
    case ItemOperation::Repair:
      return &IPlayerInventoryEventHandler::PlayerInventoryEventHandler_OnRepairItem;
    case ItemOperation::Destroy:
      return &IPlayerInventoryEventHandler::PlayerInventoryEventHandler_OnDestoryItem;
    case ItemOperation::Drop:
      return &IPlayerInventoryEventHandler::PlayerInventoryEventHandler_OnDropItem;
    case ItemOperation::Upgrade:
      return &IPlayerInventoryEventHandler::PlayerInventoryEventHandler_OnUpgradeItem;
    case ItemOperation::Transform:
      return &IPlayerInventoryEventHandler::PlayerInventoryEventHandler_OnTransformItem;
    case ItemOperation::Collect:
      return &IPlayerInventoryEventHandler::PlayerInventoryEventHandler_OnCollectItem;
    case ItemOperation::Recycle:
      return &IPlayerInventoryEventHandler::PlayerInventoryEventHandler_OnRecycleItem;
    case ItemOperation::Recover:
      return &IPlayerInventoryEventHandler::PlayerInventoryEventHandler_OnRecoverItem;
    case ItemOperation::Transfer:
      return &IPlayerInventoryEventHandler::PlayerInventoryEventHandler_OnTransferItem;
    // Leaves the switch for the throw below, as does a number that is no named operation. With no
    // default case, compilers can warn when a new operation is missing here.
    case ItemOperation::None:
      break;
  }
  throw std::out_of_range(
      Engine::Format("RaiseItemOperation - Operation:[{0}] doest not exist !", Engine::ToText(operation)));
}

void PlayerInventoryEventDispatcher::RaiseItemOperation(ItemOperation operation, Item itemInstance) {
  // The method is looked up for each handler: None throws at the first live handler, before any
  // was called, and passes silently when there is none.
  ForEachHandler([&](IPlayerInventoryEventHandler& handler) { (handler.*MethodFor(operation))(itemInstance); });
}

}  // namespace Game::Event
