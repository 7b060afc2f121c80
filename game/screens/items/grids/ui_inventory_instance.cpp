/*
 * Keeps a grid of slots in step with an inventory and moves its items out. CreateSlot follows the
 * inventory and builds the slots; LoadAllItems then flags the slots it fills and empties the
 * others, so the slots survive a refresh. LoadSlots is the other way in, for inventories that have
 * slot instances of their own. Transfers report back through two callbacks, of which the one on
 * completion usually reloads the content. While an item is dragged, OnFrame scrolls the grid.
 */
#include "game/screens/items/grids/ui_inventory_instance.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/scene/scene.h"
#include "engine/ui/events/event_system.h"
#include "engine/ui/ui_tweens.h"
#include "game/characters/character/character_component.h"
#include "game/core/log/slog.h"
#include "game/data/records/items/category_data.h"
#include "game/items/currency_items.h"
#include "game/items/inventories/inventory_base.h"
#include "game/items/slot_inventory/inventory_instance.h"
#include "game/items/usable_item_instance.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/screens/items/slots/inventory_item_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {

UIInventoryInstance* UIInventoryInstance::Of(const InventorySlot& slot) {
  // Null if the slot has no container, or one of another kind.
  return dynamic_cast<UIInventoryInstance*>(slot.UIInventoryContainer.Get());
}

void UIInventoryInstance::CreateSlot(InventoryPointer inventory) {
  Follow(inventory);
  // Named with its class, so an override is not called here. It comes after Follow, which received
  // a copy of the pointer.
  UIInventoryInstance::BasicCreateSlot(std::move(inventory));
  for (const auto& slot : SlotList) slot->RegisterForTutorial(inventoryType);
}

void UIInventoryInstance::BasicCreateSlot(InventoryPointer inventory) {
  // Must not be null, as its capacity is read at once. A capacity of 20 gives slots 0 to 19.
  Inventory = std::move(inventory);
  ClearAllSlots();
  while (std::ssize(SlotList) < Inventory->CurrentMaximumCapacity()) AddSlot().RefreshSlotDisplay();
}

void UIInventoryInstance::Follow(InventoryPointer inventory) {
  // Ends the listening to the former inventory, whose events would otherwise still change this
  // grid.
  inventoryListeners_.End();
  Inventory = std::move(inventory);
  Inventory->onItemEquipped.Subscribe<&UIInventoryInstance::OnItemEquipped>(*this, inventoryListeners_);
  Inventory->onItemUnequipped.Subscribe<&UIInventoryInstance::OnItemUnequipped>(*this, inventoryListeners_);

  // Scroll and drag events belong to the grid, not to the inventory, so they are subscribed on the
  // first call only.
  if (std::exchange(isListening_, true)) return;
  if (ScrollView) ScrollView->Scrolled.Subscribe<&UIInventoryInstance::OnScroll>(*this);
  if (auto* controller = FindInventoryItems()) {
    controller->OnDragStarted.Subscribe<&UIInventoryInstance::OnDragStarted>(*this);
    controller->OnDragEnded.Subscribe<&UIInventoryInstance::OnDragEnded>(*this);
  }
}

InventorySlot& UIInventoryInstance::AddSlot() {
  auto& slot = *Engine::Instantiate(*InventorySlotPrefab, &*content).Get<InventorySlot>();
  slot.UIInventoryContainer = this;
  // Taken before the slot is added, so numbering starts at 0. LoadSlots puts the instance's own
  // index in its place.
  slot.Index = static_cast<int>(SlotList.size());
  SlotList.emplace_back(slot);
  return slot;
}

void UIInventoryInstance::ClearAllSlots() {
  InventoryItemList.clear();
  // SlotList is empty before the first slot is destroyed, so nothing that runs meanwhile finds a
  // dying slot in it.
  for (const auto& slot : std::exchange(SlotList, {})) {
    if (slot) Engine::DestroyNow(slot->Object());
  }
}

void UIInventoryInstance::LoadAllItems(const InventoryBase& inventory, CategoryData* categoryData) {
  BeginLoad();
  for (const Item& item : categoryData ? inventory.GetAllItemFromCategory(categoryData) : inventory.GetAllItems()) {
    // The item's index picks the slot. With 20 slots, 19 fits, while -1 and 20 are logged and the
    // item is not shown.
    if (item->Index() >= 0 && item->Index() < std::ssize(SlotList)) {
      Fill(*SlotList[static_cast<size_t>(item->Index())], item);
    } else {
      Engine::Log::Error("[LoadAllItems] - item id:[{0}] with index:[{1}]", item->ID(), item->Index());
    }
  }
  EndLoad();
}

void UIInventoryInstance::BeginLoad() {
  InventoryItemList.clear();
  // Clears the marks that Fill sets and EndLoad reads. A slot that is not filled between the two
  // counts as empty.
  for (const auto& slot : SlotList) slot->FlagToReceiveItem = false;
}

void UIInventoryInstance::Fill(InventorySlot& slot, const Item& item) {
  slot.Object().Name = item->ID();
  slot.Item->SetupUsableData(item);
  slot.Item->Slot = slot;
  slot.FlagToReceiveItem = true;
  if (!slot.ItemIsDisplayed()) slot.SetItemIsDisplayed(true);
  InventoryItemList.push_back(slot.Item);
  // Comes last, so that listeners find the item already displayed.
  slot.TriggerSlotUpdated();
}

void UIInventoryInstance::EndLoad() {
  for (const auto& slot : SlotList) {
    if (slot->FlagToReceiveItem) continue;
    slot->Object().Name = "EmptySlot";
    // A slot that was empty before has not changed, so its listeners are not told.
    if (!slot->ItemIsDisplayed()) continue;
    slot->SetIsSelected(false);  // or the next item here would look chosen
    slot->SetItemIsDisplayed(false);
    slot->TriggerSlotUpdated();
  }
  if (auto* tutorial = FindTutorial()) tutorial->InventoryLoaded(SlotList);
}

void UIInventoryInstance::LoadSlots(std::shared_ptr<Game::InventoryInstance> inventoryInstance, int maxDisplayedSlot) {
  InventoryInstance = std::move(inventoryInstance);
  ClearAllSlots();
  for (const auto& slotInstance : InventoryInstance->Slots()) {
    InventorySlot& slot = AddSlot();
    slot.InventoryInstance = InventoryInstance;
    slot.InventorySlotInstance = slotInstance;
    if (slotInstance->Item()) UpdateItemData(slot, *slotInstance);
    slot.Index = slotInstance->Index;
    slot.RefreshSlotDisplay();
    // Checked after a slot is added: a limit of 3 stops after the third, and -1 means no limit.
    if (maxDisplayedSlot != -1 && std::ssize(SlotList) >= maxDisplayedSlot) break;
  }
}

void UIInventoryInstance::UpdateItemData(InventorySlot&, InventorySlotInstance&) {
  SLog::Log(LogCat::Inventory, "TRADE>> UpdateItemData called!");
  if (inventoryType == InventoryType::tradeToSell) SLog::Log(LogCat::Inventory, "TRADE>> Slot is a trade slot!");
}

void UIInventoryInstance::SetCount(std::optional<int> count) {
  itemCount_ = count;
  // No count, or one below 1, is remembered but leaves the present slots alone.
  if (count.value_or(0) < 1) return;
  ClearAllSlots();
  while (std::ssize(SlotList) < *count) AddSlot().InventoryInstance = InventoryInstance;
}

void UIInventoryInstance::ShowSlotAnimation() {
  for (int place = 0; place < itemCount_.value_or(0) && place < std::ssize(SlotList); ++place) {
    Engine::CanvasGroup& group = *SlotList[static_cast<size_t>(place)]->CanvasGroup();
    // Stops a fade still running from an earlier call, which would go on changing the same alpha.
    Engine::Tweens::Kill(group);
    group.Alpha = 0;
    // Slots appear one after another: slot 10 waits 0.3 seconds and is fully visible after 0.45.
    Engine::UiTweens::Fade(group, 1, {.Seconds = 0.15f, .Delay = 0.03f * static_cast<float>(place)});
  }
}

void UIInventoryInstance::ShowEquipped(const Item& item, bool equipped) {
  for (const auto& cell : InventoryItemList) {
    if (cell && cell->ItemInstance() == item) cell->SetIsEquipped(equipped);
  }
}

void UIInventoryInstance::AutoSwitchTab(const InventoryItem* cell) {
  if (cell) SwitchToTab(cell->TabType);
}

void UIInventoryInstance::AutoSwitchTab(const IInventoryItem& item) {
  if (!Tabs) return;
  const std::string category = IDOf(item.Category());  // not its name, which is translated
  // The ID is in the singular where the tab's name is not, so this one is translated; other IDs
  // are passed on unchanged.
  SwitchToTab(Tabs->getTabByString(category == "Tool" ? "Tools" : category));
}

void UIInventoryInstance::SwitchToTab(TabsType tabType) {
  if (Tabs && Tabs->IsActive()) Tabs->SelectTab(tabType);
}

void UIInventoryInstance::RefreshAfterTransfers() {
  // RefreshContent is virtual, so each grid reloads in its own way after a transfer.
  CallBackOnTransfertInventoryComplete = [this] { RefreshContent(); };
}

void UIInventoryInstance::SwitchTabBeforeTransfers() {
  CallBackOnTransfertInventoryStart = [this](InventoryItem& cell) { AutoSwitchTab(&cell); };
}

void UIInventoryInstance::TellTransferStarted(InventoryItem& cell) const {
  if (CallBackOnTransfertInventoryStart) CallBackOnTransfertInventoryStart(cell);
}

void UIInventoryInstance::TellTransferComplete() const {
  if (CallBackOnTransfertInventoryComplete) CallBackOnTransfertInventoryComplete();
}

void UIInventoryInstance::CollectAll() {
  PlayUISound("CollectAll");
  InventoryItemManager& controller = InventoryItems();
  const bool isLoot = inventoryType == InventoryType::loot;
  // Tabs for which a transfer has failed. When looting, later items of such a tab are skipped:
  // after one weapon finds no room, further weapons stay, but a resource is still tried. Other
  // grids try each item.
  std::vector<TabsType> fullTabs;
  // Walks a copy, because a transfer may change SlotList; the check below passes over slots that
  // have gone meanwhile.
  for (const auto& slot : std::vector(SlotList)) {
    if (!slot || !slot->ItemIsDisplayed()) continue;
    const TabsType tab = slot->Item->TabType;
    const bool isForPurse = IsCurrency(*slot->Item->ItemInstance());
    // A storehouse without a free place may still have stacks to fill up.
    if (isLoot && !isForPurse && std::ranges::count(fullTabs, tab) > 0) continue;
    // The refresh is held back here and done once, by TellTransferComplete after the loop.
    if (controller.TransfertSlotItemToInventory(*slot, /*refreshInventory=*/false)) continue;
    if (isForPurse) continue;  // a full purse says nothing about the backpack
    fullTabs.push_back(tab);
    if (character) character->RaiseGameplayEvent("Event.Player.Autoplay.InventoryFull");
  }
  TellTransferComplete();
  // At home there is no such HUD, and the storehouse stays open.
  if (fullTabs.empty() && Menus().BottomKey() == UIManager::ActionHUD) Menus().PopAllAbove(UIManager::ActionHUD);
}

void UIInventoryInstance::OnScroll(Engine::Vector2 position) {
  // Only a real change of position closes the context menu, not a repeated report of the same one.
  if (std::exchange(lastScrollValue_, position) != position) InventoryItemManager::CloseAnyContextMenu();
}

void UIInventoryInstance::OnFrame() {
  const auto* controller = FindInventoryItems();
  if (!ScrollView || !controller || !controller->IsDragging()) return;
  Engine::RectTransform& scrolled = ScrollView->Content();
  // Content that fits into the viewport has nowhere to scroll.
  if (scrolled.Height() <= ScrollView->Viewport().Height()) return;
  const float step = ScrollStepAt(Engine::EventSystem::Current()->PointerPosition());
  scrolled.SetAnchoredPosition(scrolled.AnchoredPosition() + Engine::Vector2(0, step));
}

// The nearer to the outer edge of a zone, the faster.
float UIInventoryInstance::ScrollStepAt(Engine::Vector2 pointer) const {
  // Gives the pointer's height within a zone, from 0 at its lower edge to 1 at its upper, or
  // nothing when it is outside or the zone is not set.
  const auto heightIn = [pointer](const Engine::Ref<Engine::RectTransform>& zone) -> std::optional<float> {
    if (!zone || !zone->ContainsScreenPoint(pointer)) return std::nullopt;
    return std::clamp((zone->ScreenToLocal(pointer)->y - zone->Area().Minimum.y) / zone->Height(), 0.f, 1.f);
  };
  const float position = ScrollView->NormalizedPosition().y;
  // Three quarters of the way up the top zone the step is -0.75 of ScrollSpeed; a quarter of the
  // way up the bottom zone it is +0.75. Neither moves once the content has reached that end.
  if (const auto height = heightIn(TopZone); height && position < 1) return -ScrollSpeed * *height;
  if (const auto height = heightIn(BottomZone); height && position > 0) return ScrollSpeed * (1 - *height);
  return 0;
}

void UIInventoryInstance::OnDestroyed() {
  // The tutorial was given these slots on loading, so it is told when they go.
  if (auto* tutorial = FindTutorial()) tutorial->InventoryRemoved(SlotList);
}

}  // namespace Game
