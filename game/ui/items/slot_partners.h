// What cells and slots ask of those who work with them.
#pragma once

#include <string>

#include "engine/base/enumeration.h"
#include "engine/ui/events/pointer_event.h"
#include "game/ui/hub/hub_widgets.h"

namespace Game {

class BaseSlot;
class InventorySlot;
class TabItem;

GAME_ENUM(UIClickCallbackType, SubCategory, Predefined)

// What lets a quest point at the control on its object.
class ITutorialTarget : public virtual Engine::Referable {
 public:
  virtual void RegisterForTutorial(const std::string& id, UIClickCallbackType type) = 0;
  virtual void RemoveFromPool(UIClickCallbackType type) = 0;
};

// The hub's one controller of taps, double taps and drags on slots.
class ISlotInput : public IContextMenuOwner {
 public:
  Engine::Event<int> OnClickGeneric;  // on the cell that stands for this draw of a box

  virtual bool IsDragging() const = 0;  // an item
  virtual void SelectInventorySlot(BaseSlot& slot) = 0;
  virtual void OnPointerDown(BaseSlot& slot, const Engine::PointerEvent& event) = 0;
  virtual void OnPointerClick(BaseSlot& slot, const Engine::PointerEvent& event) = 0;
  virtual void OnPointerUp(const Engine::PointerEvent& event) = 0;
  virtual void OnPointerEnter(InventorySlot& slot, const Engine::PointerEvent& event) = 0;
  virtual void OnPointerExit(InventorySlot& slot, const Engine::PointerEvent& event) = 0;
  virtual void OnDrop(InventorySlot& target, const Engine::PointerEvent& event) = 0;
};

// The grid of slots that shows an inventory.
class IInventoryGrid : public virtual Engine::Referable {
 public:
  virtual void OnTabClicked(TabItem* tab) = 0;
};

}  // namespace Game
