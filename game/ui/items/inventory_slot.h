#pragma once

#include <memory>

#include "engine/ui/controls/scroll_view.h"
#include "game/data/enumerations/inventory_type.h"
#include "game/ui/items/slots.h"
#include "game/ui/tabs/tabs_base.h"

namespace Game {

// A slot of an inventory's grid. A finger that moves over it scrolls the grid, unless it drags an item.
class InventorySlot : public BaseSlot,
                      public Engine::IClickHandler,
                      public Engine::IPressHandler,
                      public Engine::IHoverHandler,
                      public Engine::IDragHandler,
                      public Engine::IDropHandler {
 public:
  Engine::Ref<Engine::GameObject> ItemDragZone;       // presses and taps elsewhere don't count
  Engine::Ref<Engine::IDragHandler> passToComponent;  // hears what the scroll view hears; may be none
  Engine::Ref<ITutorialTarget> TutorialObjectComponent;
  Engine::Ref<IInventoryGrid> UIInventoryContainer;
  // For a grid that shows an inventory of numbered slots.
  std::shared_ptr<Game::InventoryInstance> InventoryInstance;
  std::shared_ptr<Game::InventorySlotInstance> InventorySlotInstance;

  Engine::Event<InventorySlot&> SlotUpdated;  // its content has changed
  void TriggerSlotUpdated() { SlotUpdated.Raise(*this); }
  void RegisterForTutorial(InventoryType inventoryType);  // as "backpack_slot0"
  static void SlotClick(BaseSlot& slot, const Engine::PointerEvent& event);
  bool CanBeScrolled() const { return scrollView_ || passToComponent; }

  void OnPointerDown(const Engine::PointerEvent& event) override;
  void OnPointerClick(const Engine::PointerEvent& event) override;
  void OnPointerUp(const Engine::PointerEvent& event) override;
  void OnPointerEnter(const Engine::PointerEvent& event) override;
  void OnPointerExit(const Engine::PointerEvent& event) override;
  void OnDrop(const Engine::PointerEvent& event) override;
  void OnMayDrag(const Engine::PointerEvent& event) override { PassOn(&IDragHandler::OnMayDrag, event); }
  void OnBeginDrag(const Engine::PointerEvent& event) override { PassOn(&IDragHandler::OnBeginDrag, event); }
  void OnDrag(const Engine::PointerEvent& event) override;
  void OnEndDrag(const Engine::PointerEvent& event) override { PassOn(&IDragHandler::OnEndDrag, event); }

 protected:
  void OnCreated() override;

 private:
  void PassOn(void (Engine::IDragHandler::*handle)(const Engine::PointerEvent&), const Engine::PointerEvent& event);

  Engine::Ref<Engine::IDragHandler> scrollView_;
};

// The tabs of an inventory's grid.
class InventoryTabs final : public TabsBase {
 public:
  Engine::Ref<IInventoryGrid> inventoryInstance;

  void OnTabClicked(TabItem* tab) override;
};

// The picture that follows the finger while an item is dragged.
class DragItemPrefab final : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> ItemIcon;
};

}  // namespace Game
