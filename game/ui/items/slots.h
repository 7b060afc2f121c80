#pragma once

#include "game/ui/items/inventory_item.h"

namespace Game {

// The place of an item cell. It is empty at first, and brings the pointers that land on it to the hub's controller.
class BaseSlot : public Engine::UiComponent {
 public:
  Engine::Ref<InventoryItem> Item;
  Engine::Ref<Engine::Image> Icon;  // what belongs here, while it is empty
  Engine::Ref<Engine::CanvasGroup> MainBgCanvas;
  float EmptyAlpha = 0.15f, FilledAlpha = 1;

  // What the controller may do with it
  bool DoubleTapIsAllowed = false;
  bool DragIsAllowed = false;
  bool InventoryManagedSelection = true;

  int Index = 0;                   // in its grid, and of the item in the inventory
  bool FlagToReceiveItem = false;  // a grid's mark while it loads

  Engine::RectTransform& RectT() const { return Rectangle(); }
  Engine::CanvasGroup* CanvasGroup() const { return Rectangle().With.Group.Get(); }

  virtual bool IsSelected() const { return isSelected; }
  virtual void SetIsSelected(bool selected);  // a cell that is shown follows
  virtual bool ItemIsDisplayed() const { return itemIsDisplayed_; }
  virtual void SetItemIsDisplayed(bool displayed);
  virtual void RefreshSlotDisplay() {}

 protected:
  void OnCreated() override { ShowBackground(); }
  static ISlotInput* Input();  // none in a scene without one

  bool isSelected = false;

 private:
  void ShowBackground() const;

  bool itemIsDisplayed_ = false;
};

// A slot that only shows: a tap opens the context menu of its item.
class DisplaySlot : public BaseSlot, public Engine::IClickHandler, public Engine::IPressHandler {
 public:
  Engine::Ref<Engine::GameObject> WarningContainer, CheckContainer;
  Engine::Ref<Engine::RectTransform> BgContainer;  // below the cell, for the effects of rewards
  bool VfxInitiated = false;
  bool ShowRecycleButton = false;

  bool HasWarning() const { return hasWarning_; }
  void SetHasWarning(bool hasWarning);
  bool HasCheck() const { return hasCheck_; }
  void SetHasCheck(bool hasCheck);

  void OnPointerClick(const Engine::PointerEvent& event) override;
  void OnPointerDown(const Engine::PointerEvent& event) override;

 private:
  bool hasWarning_ = false;
  bool hasCheck_ = false;
};

}  // namespace Game
