/*
 * Keeps the look of a slot in step with its state: the cell, its selection, the background and the
 * marks. A display slot also hands its presses and clicks to the hub's controller.
 */
#include "game/ui/items/slots.h"

#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

// Looked up anew at each call. It is null without a hub or a controller, so callers have to test
// it.
ISlotInput* BaseSlot::Input() {
  const UIManager* hub = FindHub();
  return hub ? hub->InventoryItemManager.Get() : nullptr;
}

void BaseSlot::SetIsSelected(bool selected) {
  isSelected = selected;
  if (Item && ItemIsDisplayed()) Item->SetSelected(selected);
}

void BaseSlot::SetItemIsDisplayed(bool displayed) {
  itemIsDisplayed_ = displayed;
  ShowPart(Item, displayed);
  // Takes back the cell's tutorial registration, so that no quest points at a hidden cell.
  if (Item && !displayed) Item->ClearData();
  ShowBackground();
}

void BaseSlot::ShowBackground() const {
  if (MainBgCanvas) MainBgCanvas->Alpha = itemIsDisplayed_ ? FilledAlpha : EmptyAlpha;
}

void DisplaySlot::SetHasWarning(bool hasWarning) {
  hasWarning_ = hasWarning;
  ShowPart(WarningContainer, hasWarning);
}

void DisplaySlot::SetHasCheck(bool hasCheck) {
  hasCheck_ = hasCheck;
  ShowPart(CheckContainer, hasCheck);
}

void DisplaySlot::OnPointerClick(const Engine::PointerEvent& event) {
  if (ISlotInput* input = Input()) input->OnPointerClick(*this, event);
}

void DisplaySlot::OnPointerDown(const Engine::PointerEvent& event) {
  if (ISlotInput* input = Input()) input->OnPointerDown(*this, event);
}

}  // namespace Game
