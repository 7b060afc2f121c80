#pragma once

#include <optional>

#include "game/core/events/menu_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/ui/items/inventory_slot.h"

namespace Game {

class ContextMenuInstance;
class InventoryBase;
class UIInventoryInstance;

// Makes taps, double taps and drags of what fingers do on slots, and moves the items. The UI hub has the only one.
class InventoryItemManager final : public Engine::Component, public ISlotInput, public Event::IMenuEventHandler {
 public:
  Engine::Ref<ContextMenuInstance> ContextMenu;
  Engine::Ref<DragItemPrefab> DragItemCopie;
  // A finger that has moved so many pixels drags an item if its way is that far from straight up. Else it scrolls.
  float MinimumDragEvalDistance = 50;
  float MinValidAngle = 30, MaxValidAngle = 160;

  Engine::Event<InventorySlot&> OnDragStarted, OnDragEnded;
  Engine::Ref<UIInventoryInstance> RodivLostItemInventory;  // while the recovery menu is open

  static void CloseAnyContextMenu();

  // Taps: inventory_item_manager.cpp
  void SelectInventorySlot(BaseSlot& slot) override;
  void OnPointerClick(BaseSlot& slot, const Engine::PointerEvent&) override;
  void CloseContextMenu() override;
  void OnContextMenuAction();

  // Drags: inventory_item_manager_drag.cpp
  bool IsDragging() const override { return isDragging_; }
  void OnPointerDown(BaseSlot& slot, const Engine::PointerEvent& event) override;
  void OnPointerUp(const Engine::PointerEvent&) override { EndDrag(); }
  void OnPointerEnter(InventorySlot&, const Engine::PointerEvent&) override { ScaleCopy(1); }
  void OnPointerExit(InventorySlot&, const Engine::PointerEvent&) override { ScaleCopy(1.2f); }
  void OnDrag(const Engine::PointerEvent& event);  // for templates that bring drags here
  void CancelDrag();

  // Moves: inventory_item_manager_moves.cpp
  void OnDrop(InventorySlot& target, const Engine::PointerEvent& event) override;
  // To the partner of its grid; without one, weapons and gear are equipped.
  bool TransfertSlotItemToInventory(InventorySlot& slot, bool refreshInventory);

 private:
  void OnStarted() override { Event::MenuEventDispatcher::Register(*this); }
  void OnFrame() override;
  void OnLateFrame() override;
  void MenuEventHandler_OnMenuChanged(MenuStack*, const MenuStackChangeParams&) override;

  Engine::Task<> WaitForSecondTap();
  void SingleTap(BaseSlot& slot);
  void DoubleTap(BaseSlot& slot);
  void BuildContextMenu(BaseSlot& slot);
  Engine::Task<> ShowContextMenuSoon();
  void PlaceContextMenu();

  void JudgeMovement(Engine::Vector2 way);
  void StartDrag();
  void EndDrag();
  void ScaleCopy(float scale);

  bool SendToPartner(InventorySlot& slot, const Item& item, bool refreshInventory);
  bool SendToOrFromRecovery(InventorySlot& slot, const Item& item);
  bool Equip(InventorySlot& slot, const Item& item);

  Engine::Ref<BaseSlot> selectedSlot_;                // whose context menu is open
  Engine::Ref<InventorySlot> selectedInventorySlot_;  // whose item is held; it outlasts the release, for the drop
  Engine::Ref<InventorySlot> draggedSlot_;
  std::optional<Engine::Vector2> clickStartPos_;  // of a press that may still become a drag
  bool isDragging_ = false;
  Engine::Ref<BaseSlot> lastClickSlot_;
  int clickCount_ = 0;
  int tapWindows_ = 0;  // a double tap stops those that are open
};

InventoryItemManager* FindInventoryItems();
InventoryItemManager& InventoryItems();

// Tells the quests' marker which tab, row or item the player has chosen.
void RestrictTutorialTo(const std::string& category);

}  // namespace Game
