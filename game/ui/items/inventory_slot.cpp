/*
 * Hands the pointer events of a grid slot to the hub's controller, and drag events to the scroll
 * view above the slot and to passToComponent. The moves of a drag are held back while the
 * controller drags an item. Without a controller, presses, clicks and drops do nothing, but the
 * grid still scrolls.
 */
#include "game/ui/items/inventory_slot.h"

#include "engine/base/text.h"

namespace Game {

void InventorySlot::OnCreated() {
  BaseSlot::OnCreated();
  DoubleTapIsAllowed = DragIsAllowed = true;
  scrollView_ = Object().GetAbove<Engine::ScrollView>();
}

void InventorySlot::RegisterForTutorial(InventoryType inventoryType) {
  // The ID is built from Index, so the slot needs its index before this call.
  if (!TutorialObjectComponent) return;
  TutorialObjectComponent->RegisterForTutorial(Engine::Format("{0}_slot{1}", inventoryType, Index),
                                               UIClickCallbackType::Predefined);
}

void InventorySlot::SlotClick(BaseSlot& slot, const Engine::PointerEvent& event) {
  ISlotInput* input = Input();
  if (!input) return;
  // Selection comes first, so the controller gets the click after it has been told of the slot.
  input->SelectInventorySlot(slot);
  input->OnPointerClick(slot, event);
}

void InventorySlot::OnPointerDown(const Engine::PointerEvent& event) {
  if (Input() && event.Pressed == ItemDragZone) Input()->OnPointerDown(*this, event);
}

void InventorySlot::OnPointerClick(const Engine::PointerEvent& event) {
  if (event.Pressed == ItemDragZone) SlotClick(*this, event);
}

// Unlike press and click, a release is not tested for the drag zone, so the controller also hears
// of one that began elsewhere.
void InventorySlot::OnPointerUp(const Engine::PointerEvent& event) {
  if (Input()) Input()->OnPointerUp(event);
}

void InventorySlot::OnPointerEnter(const Engine::PointerEvent& event) {
  if (Input()) Input()->OnPointerEnter(*this, event);
}

void InventorySlot::OnPointerExit(const Engine::PointerEvent& event) {
  if (Input()) Input()->OnPointerExit(*this, event);
}

void InventorySlot::OnDrop(const Engine::PointerEvent& event) {
  if (Input()) Input()->OnDrop(*this, event);
}

void InventorySlot::OnDrag(const Engine::PointerEvent& event) {
  if (!Input() || !Input()->IsDragging()) PassOn(&IDragHandler::OnDrag, event);
}

// The handler comes as a member pointer, so one method serves all four drag events. Either
// receiver may be none.
void InventorySlot::PassOn(void (Engine::IDragHandler::*handle)(const Engine::PointerEvent&),
                           const Engine::PointerEvent& event) {
  if (scrollView_) (*scrollView_.*handle)(event);
  if (passToComponent) (*passToComponent.*handle)(event);
}

void InventoryTabs::OnTabClicked(TabItem* tab) {
  TabsBase::OnTabClicked(tab);
  // The grid is told the tab that the base holds as selected after the click, not the clicked one
  // as such.
  inventoryInstance->OnTabClicked(SelectedTab());
}

}  // namespace Game
