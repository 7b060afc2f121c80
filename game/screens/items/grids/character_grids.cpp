/*
 * Shows the character's own inventories and guides gear to its place. Setup builds the slots and
 * loads them; LoadSlotIcons then needs those slots to exist. From there on slot updates switch the
 * placeholders, and drags limit which slots take pointers.
 */
#include "game/screens/items/grids/character_grids.h"

#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/kinds/gear_instance.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

void CharacterUIInventory::Setup(InventoryPointer inventory) {
  // Set first, because CreateSlot registers the slots for the tutorial under this type.
  inventoryType = type;
  RefreshAfterTransfers();
  SwitchTabBeforeTransfers();
  ShowContextMenuButtons = true;
  CreateSlot(std::move(inventory));
  RefreshContent();
}

void CharacterUIInventory::RefreshContent() {
  if (Inventory) LoadAllItems(*Inventory);
}

void GearUIInventory::LoadSlotIcons() {
  // Stops at the shorter list: with three slots and two icons, the third slot is left as it is.
  // CreateSlot replaces the slots, so the icons must be loaded again after it.
  for (size_t place = 0; place < std::min(SlotList.size(), gearIcons.size()); ++place) {
    InventorySlot& slot = *SlotList[place];
    slot.Icon->OverrideSprite = gearIcons[place];
    slot.SlotUpdated.Subscribe<&GearUIInventory::ShowPlaceholder>(*this);
    // Sets the state of the moment, as the subscription reports later changes only.
    ShowPlaceholder(slot);
  }
}

void GearUIInventory::ShowPlaceholder(InventorySlot& slot) {
  ShowPart(slot.Icon, !slot.ItemIsDisplayed());
}

void GearUIInventory::OnDragStarted(InventorySlot& dragged) {
  const auto gear = std::dynamic_pointer_cast<GearInstance>(dragged.Item->ItemInstance());
  const int place = gear ? EquippedGearInventory::GetGearSlot(gear->GearSlot()) : -1;
  // Not gear, or gear without a place here: the slots keep taking pointers as before. For place 1
  // of three, slots 0 and 2 stop taking them.
  if (place < 0) return;
  for (const auto& slot : SlotList) slot->CanvasGroup()->TakesRaycasts = slot->Index == place;
}

void GearUIInventory::OnDragEnded(InventorySlot&) {
  for (const auto& slot : SlotList) slot->CanvasGroup()->TakesRaycasts = true;
}

}  // namespace Game
