// The rows of the menus of buildings that work on items.
#pragma once

#include "game/core/owned_things.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/items/slots.h"

namespace Game {

class InventoryQueueTimer;

// An item that could be repaired or upgraded.
class RepairListItem final : public DisplaySlot, public IItemWorkEntry {
 public:
  Engine::Ref<Engine::Image> selectedBorder;
  Engine::Ref<ITutorialTarget> tutorialComponent;  // may be none
  std::string selectedItemSound = "Play_ui_btn_select";

  void SetData(const Game::Item& item);
  void SetData(IInventoryItem& item);
  void SetIsSelected(bool selected) override;
  const IBaseItemData* ItemReadyFor(ItemOperation operation) const override;

  // The context menu would cover the work that is on offer: a tap chooses the item, and only another one opens it.
  void OnPointerDown(const Engine::PointerEvent& event) override;
  void OnPointerClick(const Engine::PointerEvent& event) override;

 private:
  bool wasSelectedWhenPressed_ = false;
};

// A place in a building's queue: empty, or with an item that waits, is worked on, or is ready.
class RepairListQueueItem final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> EmptyContainer, FilledContainer, ReadyContainer, SkipContainer;
  Engine::Ref<InventoryItem> UIinventoryItem;
  Engine::Ref<Engine::TextLabel> NameTxt;
  Engine::Ref<CountdownUI> countdown;

  void SetData(Item item, std::shared_ptr<InventoryQueueTimer> queue, Building building);
  void Empty();
  const Item& QueuedItem() const { return item_; }
  bool IsEmpty() const { return !item_; }
  bool IsReady() const;
  void RefreshDisplay();
  void SkipButton_OnClick();
  Engine::Event<Item> TimerComplete;

 private:
  void OnCreated() override;
  void OnCountdownComplete();

  Item item_;
  std::shared_ptr<InventoryQueueTimer> inventoryQueue_;
  Building buildingInstance_;
};

}  // namespace Game
