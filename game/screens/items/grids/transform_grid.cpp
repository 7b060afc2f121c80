/*
 * Shows the profile's transform inventory slot by slot and pairs it with the stash. The grid loads
 * through LoadSlots, which sets InventoryInstance and leaves Inventory alone, and it reloads in
 * full on a refresh.
 */
#include "game/screens/items/grids/transform_grid.h"

#include "game/items/slot_inventory/inventory_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"

namespace Game {

void TransformInventoryUi::OnStarted() {
  // Init sets the type, so a grid that the menu has already initialised is not loaded a second
  // time.
  if (inventoryType == InventoryType::none) Init();
}

void TransformInventoryUi::Init() {
  inventoryType = InventoryType::transform;
  RefreshAfterTransfers();
  RefreshContent();
}

void TransformInventoryUi::RefreshContent() {
  if (Profile().Inventories.TransformInventory) LoadSlots(Profile().Inventories.TransformInventory);
}

void TransformInputSlot::RefreshSlotDisplay() {
  DragIsAllowed = true;
  // A slot may lack an instance, or have one without an item; both show the empty container.
  const bool isFilled = InventorySlotInstance && InventorySlotInstance->Item();
  EmptyContainer->SetActive(!isFilled);
  SetItemIsDisplayed(isFilled);
  if (!isFilled) return;
  Item->SetupData(*InventorySlotInstance->Item());
  // The amount comes from the slot instance, not from the item.
  Item->SetQuantity(InventorySlotInstance->Quantity);
}

void TransformMenuOLD::OnPush(const MenuArgument& param) {
  Menu::OnPush(param);
  // Each grid becomes the other's target before either of them loads.
  TransformInventory->SetupTransfertInventoryTarget(StashInventory.Get());
  StashInventory->SetupTransfertInventoryTarget(TransformInventory.Get());
  StashInventory->Init();
  TransformInventory->Init();
}

}  // namespace Game
