/*
 * Turns taps on slots into an open context menu or a quick transfer, and keeps that menu beside
 * its slot. A first tap selects the slot, fills the menu at once and shows it at the end of the
 * frame; a second one on the same slot within 0.4 seconds moves the item instead. selectedSlot_
 * says whose menu is open and is cleared on closing, which also stops a showing that is still
 * pending. selectedInventorySlot_ is separate and survives the closing, because actions and drags
 * still need it.
 */
#include "game/screens/items/slots/inventory_item_manager.h"

#include "engine/ui/canvas/canvas.h"
#include "game/core/async/more_async.h"
#include "game/core/services.h"
#include "game/data/records/items/category_data.h"
#include "game/items/usable_item_instance.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/screens/items/grids/ui_inventory_instance.h"
#include "game/screens/items/slots/context_menu_instance.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/tutorial/tutorial_object_component.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/items/currency_list_item.h"

namespace Game {

InventoryItemManager* FindInventoryItems() {
  const UIManager* hub = FindHub();
  return hub ? dynamic_cast<InventoryItemManager*>(hub->InventoryItemManager.Get()) : nullptr;
}

InventoryItemManager& InventoryItems() {
  return Existing(FindInventoryItems());
}

void InventoryItemManager::CloseAnyContextMenu() {
  if (auto* controller = FindInventoryItems()) controller->CloseContextMenu();
}

// The pressed slot may go with its menu, and then no release ever comes.
void InventoryItemManager::MenuEventHandler_OnMenuChanged(MenuStack*, const MenuStackChangeParams&) {
  CloseContextMenu();
  EndDrag();
}

void InventoryItemManager::SelectInventorySlot(BaseSlot& slot) {
  auto* inventorySlot = dynamic_cast<InventorySlot*>(&slot);
  // During a drag the held slot must not change. A slot that can't be dragged leaves the earlier
  // choice in place.
  if (inventorySlot && slot.DragIsAllowed && !isDragging_) selectedInventorySlot_ = inventorySlot;
}

void InventoryItemManager::OnPointerClick(BaseSlot& slot, const Engine::PointerEvent&) {
  if (!slot.Item || isDragging_) return;
  // A generic item only reports its index; it gets no menu and takes no part in counting taps.
  if (slot.Item->IsGeneric) return OnClickGeneric.Raise(slot.Item->RollIndex);
  if (slot.ItemIsDisplayed() && slot.Item->IsCrafting()) return;

  if (lastClickSlot_.Get() == &slot && clickCount_ > 0) {
    // Back to 0, so a third quick tap counts as a first one again. Where double taps aren't
    // allowed, the second tap is simply swallowed.
    clickCount_ = 0;
    if (slot.DoubleTapIsAllowed) DoubleTap(slot);
    return;
  }
  clickCount_ = 1;
  lastClickSlot_ = slot;
  SingleTap(slot);
  MoreAsync::FireAndForgetTask(WaitForSecondTap());
}

// It also ends the wait of a later tap on another slot.
Engine::Task<> InventoryItemManager::WaitForSecondTap() {
  // Remembers the number at the time of the tap. If it was 0 and a double tap has made it 1, this
  // wait returns without wiping the state of a newer tap.
  const int window = tapWindows_;
  co_await Engine::Seconds{0.4};
  if (window != tapWindows_) co_return;
  lastClickSlot_ = nullptr;
  clickCount_ = 0;
}

void InventoryItemManager::SingleTap(BaseSlot& slot) {
  if (selectedSlot_) {
    RestrictTutorialTo("");
    CloseContextMenu();
  }
  selectedSlot_ = slot;
  // An empty slot still closes the previous menu and becomes the selected one, but opens nothing.
  if (!slot.ItemIsDisplayed()) return;
  if (slot.InventoryManagedSelection) slot.SetIsSelected(true);
  BuildContextMenu(slot);
  MoreAsync::FireAndForgetTask(ShowContextMenuSoon());

  const Item item = slot.Item->ItemInstance();
  if (item && item->IsEquippable()) {
    RestrictTutorialTo(IDOf(item->SubCategory()));
  }
  if (const auto* target = dynamic_cast<TutorialObjectComponent*>(slot.Item->TutorialObjectComponent.Get())) {
    Event::MenuEventDispatcher::RaiseUIClickled(target->RegisteredName(), "");
  }
}

void InventoryItemManager::DoubleTap(BaseSlot& slot) {
  // Raised before any return, so the open waits are stopped even when the slot has nothing to
  // move.
  ++tapWindows_;
  auto* inventorySlot = dynamic_cast<InventorySlot*>(&slot);
  if (!inventorySlot || !slot.DragIsAllowed || !slot.ItemIsDisplayed()) return;
  PlayUISound("ClickItemSlot");
  TransfertSlotItemToInventory(*inventorySlot, /*refreshInventory=*/true);
}

void InventoryItemManager::BuildContextMenu(BaseSlot& slot) {
  ContextMenu->Hide();
  if (const auto* cost = dynamic_cast<CurrencyListItem*>(&slot)) return ContextMenu->UpdateLayout(*cost);
  auto* inventorySlot = dynamic_cast<InventorySlot*>(&slot);
  // Set here even for slots that can't be dragged, because OnContextMenuAction finds the grid to
  // refresh through it.
  if (inventorySlot) selectedInventorySlot_ = inventorySlot;
  const auto* grid = inventorySlot ? UIInventoryInstance::Of(*inventorySlot) : nullptr;
  const auto* display = dynamic_cast<DisplaySlot*>(&slot);
  ContextMenu->UpdateLayout(*slot.Item, grid && grid->ShowContextMenuButtons, display && display->ShowRecycleButton);
}

// By then it has its size.
Engine::Task<> InventoryItemManager::ShowContextMenuSoon() {
  co_await Engine::EndOfFrame{};
  // The slot may have been emptied, closed or destroyed while this waited.
  if (!selectedSlot_ || !selectedSlot_->ItemIsDisplayed()) co_return;
  ContextMenu->Show();
  // The layout must be up to date before placing, which reads the size of the panel.
  Engine::Layouts::Update();
  PlaceContextMenu();
}

// The slot may still be sliding in with its screen, or go without a word.
void InventoryItemManager::OnLateFrame() {
  if (!ContextMenu->IsShown()) return;
  if (!selectedSlot_ || !selectedSlot_->IsActive() || !selectedSlot_->ItemIsDisplayed()) return CloseContextMenu();
  PlaceContextMenu();
}

// Puts the panel to the right of the slot, top edges level, in screen pixels with y growing
// upwards. At scale 2, a panel of 300 by 400 takes 600 by 800. Beside a slot from x 1500 to 1600
// on a screen 1920 wide it would reach 2220, so it moves left to 1500 - 20 - 600 = 880. With the
// slot's top at 700 it would end at -100, so its top is raised to 840, leaving 40 below.
void InventoryItemManager::PlaceContextMenu() {
  const std::optional<Engine::Rect> slot = selectedSlot_->RectT().ScreenArea();
  if (!slot) return;
  Engine::RectTransform& menu = *ContextMenu->ContainerRT;
  const Engine::Canvas& screen = *menu.RootCanvas();
  const float scale = screen.ScaleFactor(), beside = 10 * scale, aboveTheBottom = 20 * scale;
  const Engine::Vector2 size = menu.Size() * scale;

  Engine::Vector2 corner{slot->Maximum.x + beside, slot->Maximum.y};
  if (corner.x + size.x > screen.PixelRect().Width()) corner.x = slot->Minimum.x - beside - size.x;
  if (corner.y - size.y < 0) corner.y = size.y + aboveTheBottom;
  menu.Object().Transform.SetPosition({corner, 0});
}

void InventoryItemManager::CloseContextMenu() {
  // Cleared before the slot is told, so anything that reacts to the deselection already finds no
  // open menu. Calling this with nothing open is fine.
  const Engine::Ref<BaseSlot> slot = std::exchange(selectedSlot_, nullptr);
  if (slot && slot->InventoryManagedSelection) slot->SetIsSelected(false);
  ContextMenu->Hide();
}

void InventoryItemManager::OnContextMenuAction() {
  CloseContextMenu();
  // Closing has cleared selectedSlot_, so the grid is reached through the inventory slot that was
  // kept.
  if (auto* grid = selectedInventorySlot_ ? UIInventoryInstance::Of(*selectedInventorySlot_) : nullptr) {
    grid->RefreshContent();
  }
}

void RestrictTutorialTo(const std::string& category) {
  if (auto* tutorial = FindTutorial()) tutorial->ChangeCategoryRestriction(category);
}

}  // namespace Game
