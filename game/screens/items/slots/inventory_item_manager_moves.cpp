/*
 * Moves item stacks between the grids on screen, when one slot is dropped on another and when a
 * stack is sent across at once. Both paths first find the item that still lies in the slot, then
 * close the context menu, then move the stack, and at the end tell the grids that the transfer is
 * complete. A drop keeps to the place it was aimed at wherever it can. A transfer goes to or from
 * recovery if that is on either side, else to the partner grid, and equips only when neither has
 * settled it.
 */
#include "engine/base/log.h"
#include "game/core/owned_things.h"
#include "game/items/currency_items.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/screens/items/grids/character_grids.h"
#include "game/screens/items/slots/inventory_item_manager.h"
#include "game/screens/items/slots/item_moves.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/popups/global_event_manager.h"

namespace Game {
namespace {

// None when the cell remembers an item that has left since.
Item ItemLyingIn(const InventorySlot& slot) {
  const UIInventoryInstance* grid = UIInventoryInstance::Of(slot);
  const auto item = grid && slot.ItemIsDisplayed() ? slot.Item->ItemInstance() : nullptr;
  // An item that has been taken out has a null inventory, and a grid may have none either. Without
  // the middle test those two nulls would count as a match.
  return item && item->Inventory() && item->Inventory() == grid->Inventory ? item : nullptr;
}

// The cast gives null for a null pointer too, so a missing inventory is of no type. Callers rely
// on this when there is no partner grid.
bool IsOfType(const std::shared_ptr<InventoryBase>& inventory, InventoryType type) {
  const auto* typed = dynamic_cast<const Inventory*>(inventory.get());
  return typed && typed->Type == type;
}

// A trade doesn't ask, and what lies among another category is found by no recipe.
bool WouldTake(const InventoryBase& inventory, const UsableItemInstance* item) {
  // No item passes, because the place a stack is dropped on may be empty. An inventory that is not
  // sorted, or has no category, takes everything.
  const auto* sorted = dynamic_cast<const CategoryInventory*>(&inventory);
  return !item || !sorted || !sorted->Category() || sorted->Category() == item->Category();
}

bool DropOn(const InventorySlot& target, const UsableItemInstance& item) {
  const UIInventoryInstance& grid = *UIInventoryInstance::Of(target);
  const std::shared_ptr<InventoryBase> from = item.Inventory(), to = grid.Inventory;
  if (!to) return false;
  const auto occupant = ItemLyingIn(target);
  // The index of the item that is seen there goes before that of the slot; the slot's own is used
  // for an empty cell.
  const int index = occupant ? occupant->Index() : target.Index;
  // Within one inventory this is mere rearranging, so the checks below for gear, currency and
  // category are not needed.
  if (from == to) return from->MoveTo(item.Index(), index, item.Quantity());

  if (dynamic_cast<const CharacterUIInventory*>(&grid) && !IsWeaponOrGear(item)) return false;
  // The index is left out here, so the stack goes to any place and trades with nothing.
  if (IsOfType(from, InventoryType::recoverItem) || IsOfType(to, InventoryType::recoverItem)) return MoveInto(to, item);
  if (occupant && IsCurrency(*occupant) && occupant->ID() != item.ID()) {
    return false;  // no slot of the backpack holds it
  }
  // A trade sends the occupant the other way, so both directions are asked before anything moves.
  // Say a stack from an inventory sorted for A is dropped on a B in an unsorted one: the first
  // check passes, the second refuses, since B would land among the A.
  return WouldTake(*to, &item) && WouldTake(*from, to->GetItemAt(index).get()) && MoveInto(to, item, index);
}

}  // namespace

void InventoryItemManager::OnDrop(InventorySlot& target, const Engine::PointerEvent& event) {
  EndDrag();
  const Engine::Ref<InventorySlot> source = selectedInventorySlot_;
  // A finger that began elsewhere, to scroll or to turn the figure, carries nothing.
  if (!source || source->ItemDragZone != event.Pressed || source.Get() == &target || !target.DragIsAllowed) return;
  // DropOn gets a plain reference, so this handle has to last until the move is over.
  const Item item = ItemLyingIn(*source);
  const Engine::Ref sourceGrid = UIInventoryInstance::Of(*source), targetGrid = UIInventoryInstance::Of(target);
  if (!item || !targetGrid) return;

  CloseContextMenu();
  const bool hasMoved = DropOn(target, *item);
  if (sourceGrid) sourceGrid->TellTransferComplete();
  // Two slots of one grid tell it once. The references are tested again, as they may have become
  // empty during the move.
  if (targetGrid && targetGrid != sourceGrid) targetGrid->TellTransferComplete();
  if (source) source->TriggerSlotUpdated();
  target.TriggerSlotUpdated();
  if (hasMoved) PlayUISound("DropItemSlot");
  Engine::Log::Information("{0}", hasMoved ? "swap item successfully." : "Unable to swap item.");
}

// True means that the stack has moved whole or was put on. With refreshInventory false a stack
// sent to the partner does not tell its own grid, which is left to the caller.
bool InventoryItemManager::TransfertSlotItemToInventory(InventorySlot& slot, bool refreshInventory) {
  const Item item = ItemLyingIn(slot);
  if (!item) return false;
  CloseContextMenu();
  const UIInventoryInstance* partner = UIInventoryInstance::Of(slot)->TargetUIInventoryContainer.Get();
  if (partner) partner->TellTransferStarted(*slot.Item);

  const std::shared_ptr<InventoryBase> target = partner ? partner->Inventory : nullptr;
  if (IsOfType(item->Inventory(), InventoryType::recoverItem) || IsOfType(target, InventoryType::recoverItem)) {
    // This answer is final: a stack that finds no room here is not tried on the character.
    return SendToOrFromRecovery(slot, item);
  }
  if (target && SendToPartner(slot, item, refreshInventory)) return true;
  const bool isOneOfMany = !refreshInventory;  // these would take each other's place in the hand
  return !isOneOfMany && !Hub().LootInventoryActive && Equip(slot, item);
}

static void TellThatThereIsNoRoom(const UsableItemInstance& item, std::shared_ptr<InventoryBase> receiver) {
  auto& events = GlobalEventManager::Events();
  if (!IsCurrency(item)) return events.InventoryIsFull.Raise(std::move(receiver));
  // Currency has a message of its own for each case: a capacity of 0 means there is no storage to
  // fill, a capacity above 0 means that it is full.
  const bool hasStorage = PlayerFacts().GetStorageCapacity(item.SubCategory()) > 0;
  (hasStorage ? events.StorageIsFull : events.StorageIsMissing).Raise();
}

bool InventoryItemManager::SendToPartner(InventorySlot& slot, const Item& item, bool refreshInventory) {
  const UIInventoryInstance& grid = *UIInventoryInstance::Of(slot);
  const UIInventoryInstance& partner = *grid.TargetUIInventoryContainer;
  // The partner picks the inventory by category, so this need not be the one that its grid shows.
  const std::shared_ptr<InventoryBase> receiver = partner.GetTransfertInventory(item->Category());
  const bool hasMoved = MoveInto(receiver, *item);
  if (!hasMoved) TellThatThereIsNoRoom(*item, receiver);
  // Also after a failure: a part of the stack may have gone.
  if (refreshInventory) grid.TellTransferComplete();
  partner.TellTransferComplete();
  slot.TriggerSlotUpdated();
  return hasMoved;
}

bool InventoryItemManager::SendToOrFromRecovery(InventorySlot& slot, const Item& item) {
  if (!RodivLostItemInventory) return false;
  // The grid the slot lies in gives the direction: from the recovery grid to the container it is
  // paired with, from elsewhere into recovery.
  const UIInventoryInstance& grid = *UIInventoryInstance::Of(slot);
  const UIInventoryInstance& other =
      &grid == RodivLostItemInventory.Get() ? *grid.TargetUIInventoryContainer : *RodivLostItemInventory;
  const bool hasMoved = MoveInto(other.Inventory, *item);
  grid.TellTransferComplete();
  other.TellTransferComplete();
  return hasMoved;
}

bool InventoryItemManager::Equip(InventorySlot& slot, const Item& item) {
  // PutOn comes last because it already moves the item; the two tests before it change nothing.
  if (!IsOfType(item->Inventory(), InventoryType::backpack) || !IsWeaponOrGear(*item) || !PutOn(*item)) return false;
  UIInventoryInstance::Of(slot)->TellTransferComplete();
  return true;
}

}  // namespace Game
