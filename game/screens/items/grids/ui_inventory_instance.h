#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "engine/base/subscriptions.h"
#include "game/core/owned_things.h"
#include "game/ui/items/inventory_slot.h"

namespace Engine {
class Template;
}

namespace Game {

class CategoryData;
class CharacterComponent;
class InventoryBase;

// Shows an inventory: a slot for each place, and the item of place i in slot i. It draws anew only when it is asked to.
class UIInventoryInstance : public Engine::Component, public IInventoryGrid {
 public:
  using InventoryPointer = std::shared_ptr<InventoryBase>;

  // Its template may leave out all but inventorySlotPrefab and content.
  std::shared_ptr<const Engine::Template> InventorySlotPrefab;
  Engine::Ref<Engine::GameObject> content;
  InventoryType type = InventoryType::none;
  Engine::Ref<Engine::TextLabel> title;
  Engine::Ref<TabsBase> Tabs;
  Engine::Ref<Engine::ScrollView> ScrollView;
  Engine::Ref<Engine::RectTransform> BottomZone, TopZone;  // an item that is dragged there scrolls it
  float ScrollSpeed = 30;                                  // in a frame, at most

  InventoryType inventoryType = InventoryType::none;
  InventoryPointer Inventory;
  std::shared_ptr<Game::InventoryInstance> InventoryInstance;  // of LoadSlots
  std::vector<Engine::Ref<InventorySlot>> SlotList;
  std::vector<Engine::Ref<InventoryItem>> InventoryItemList;  // the cells that the last load has filled
  bool ShowContextMenuButtons = false;

  static UIInventoryInstance* Of(const InventorySlot& slot);  // may be none
  virtual void CreateSlot(InventoryPointer inventory);
  virtual void BasicCreateSlot(InventoryPointer inventory);  // it listens to nothing, and quests don't know its slots
  void ClearAllSlots();
  virtual void LoadAllItems(const InventoryBase& inventory, CategoryData* categoryData = nullptr);
  virtual void RefreshContent() {}

  // For an inventory of numbered slots, which draw themselves. -1 is all of them.
  virtual void LoadSlots(std::shared_ptr<Game::InventoryInstance> inventoryInstance, int maxDisplayedSlot = -1);
  virtual void UpdateItemData(InventorySlot& slot, InventorySlotInstance& slotInstance);
  std::optional<int> ItemCount() const { return itemCount_; }
  void SetCount(std::optional<int> count);  // makes so many slots
  void ShowSlotAnimation();

  void OnTabClicked(TabItem*) override {}
  virtual void AutoSwitchTab(const InventoryItem* cell);
  virtual void AutoSwitchTab(const IInventoryItem& item);

  // Where a double tap sends its items
  Engine::Ref<UIInventoryInstance> TargetUIInventoryContainer;
  InventoryType TransferTargetInventoryType = InventoryType::none;
  virtual void SetupTransfertInventoryTarget(UIInventoryInstance* grid) { TargetUIInventoryContainer = grid; }
  virtual InventoryPointer GetTransfertInventory(CategoryData*) const { return Inventory; }
  void CollectAll();

  std::function<void(InventoryItem& cell)> CallBackOnTransfertInventoryStart;  // that item begins to move here
  std::function<void()> CallBackOnTransfertInventoryComplete;                  // one has come or gone
  void TellTransferStarted(InventoryItem& cell) const;
  void TellTransferComplete() const;

 protected:
  void OnFrame() override;
  void OnDestroyed() override;
  virtual void OnDragStarted(InventorySlot&) {}
  virtual void OnDragEnded(InventorySlot&) {}
  virtual void OnItemEquipped(Item item) { ShowEquipped(item, true); }
  virtual void OnItemUnequipped(Item item) { ShowEquipped(item, false); }

  void Follow(InventoryPointer inventory);
  InventorySlot& AddSlot();
  void RefreshAfterTransfers();
  void SwitchTabBeforeTransfers();
  // A load begins, fills slots and ends.
  void BeginLoad();
  void Fill(InventorySlot& slot, const Item& item);
  void EndLoad();

  Engine::Ref<CharacterComponent> character;  // who has opened the chest

 private:
  void ShowEquipped(const Item& item, bool equipped);
  void SwitchToTab(TabsType tabType);
  void OnScroll(Engine::Vector2 position);
  float ScrollStepAt(Engine::Vector2 pointer) const;

  std::optional<int> itemCount_ = 0;
  Engine::Vector2 lastScrollValue_{0, 0};
  Engine::Subscriptions inventoryListeners_;
  bool isListening_ = false;
};

}  // namespace Game
