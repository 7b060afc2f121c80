/*
 * Draws two kinds of row: an item that can be chosen for work, and a place in a building's queue.
 * A queue place is refilled through SetData, which swaps the item, queue and building together and
 * then derives the visible parts from the item's timer. When its countdown ends it raises its own
 * event and has the queue check for finished work.
 */
#include "game/screens/items/queues/queue_rows.h"

#include "game/data/records/items/category_data.h"
#include "game/items/queues/inventory_queue_timer.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/clock/server_clock.h"
#include "game/screens/items/recipes/transform_list_item.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/popups/global_event_manager.h"

namespace Game {

void RepairListItem::SetData(const Game::Item& item) {
  SetItemIsDisplayed(true);
  Item->SetupUsableData(item);
  if (tutorialComponent) {
    tutorialComponent->RegisterForTutorial(IDOf(item->SubCategory()), UIClickCallbackType::Predefined);
  }
}

void RepairListItem::SetData(IInventoryItem& item) {
  SetItemIsDisplayed(true);
  Item->SetupData(item);
}

void RepairListItem::SetIsSelected(bool selected) {
  DisplaySlot::SetIsSelected(selected);
  selectedBorder->SetEnabled(selected);
  if (selected) CelebrateSelection(Object(), selectedItemSound);
}

// Gives the item's data if the asked operation is possible now, else null; an empty row and any
// other operation also give null.
const IBaseItemData* RepairListItem::ItemReadyFor(ItemOperation operation) const {
  const auto item = ItemIsDisplayed() ? Item->ItemInstance() : nullptr;
  const bool isReady = item && ((operation == ItemOperation::Repair && item->CanBeRepair()) ||
                                (operation == ItemOperation::Upgrade && item->IsUpgradable()));
  return isReady ? item->Data() : nullptr;
}

void RepairListItem::OnPointerDown(const Engine::PointerEvent& event) {
  // Read before the base handler runs, as the tap itself may select the row; the click must know
  // the state from before it.
  wasSelectedWhenPressed_ = IsSelected();
  DisplaySlot::OnPointerDown(event);
}

void RepairListItem::OnPointerClick(const Engine::PointerEvent& event) {
  if (wasSelectedWhenPressed_) return DisplaySlot::OnPointerClick(event);
  if (ISlotInput* input = Input()) input->CloseContextMenu();
}

void RepairListQueueItem::OnCreated() {
  countdown->TimerComplete.Subscribe<&RepairListQueueItem::OnCountdownComplete>(*this);
  Empty();
}

void RepairListQueueItem::Empty() {
  SetData(nullptr, nullptr, nullptr);
}

void RepairListQueueItem::SetData(Item item, std::shared_ptr<InventoryQueueTimer> queue, Building building) {
  item_ = std::move(item);
  inventoryQueue_ = std::move(queue);
  buildingInstance_ = std::move(building);
  EmptyContainer->SetActive(!item_);
  FilledContainer->SetActive(item_ != nullptr);
  if (!item_) return;
  UIinventoryItem->SetupUsableData(item_);
  NameTxt->SetText(item_->Name());
  RefreshDisplay();
}

bool RepairListQueueItem::IsReady() const {
  // An item without a timer counts as ready.
  return item_ && (!item_->Timer() || item_->Timer()->IsElapsed(ServerClock::GetServerTime()));
}

void RepairListQueueItem::RefreshDisplay() {
  // An item whose timer is neither being processed nor elapsed shows none of the three parts: it
  // is waiting its turn. inventoryQueue_ is dereferenced, so an item with a timer needs a queue.
  const bool isProcessing = item_ && item_->Timer() && inventoryQueue_->IsProcessing(item_.get());
  ShowPart(countdown, isProcessing);
  SkipContainer->SetActive(isProcessing && inventoryQueue_->Type != InventoryType::craft);  // nothing hurries that
  ReadyContainer->SetActive(!isProcessing && IsReady());
  if (isProcessing) countdown->Setup(*item_->Timer());
}

// The queue's events fill this cell anew.
void RepairListQueueItem::OnCountdownComplete() {
  // Held locally because a handler of TimerComplete may refill this cell and replace
  // inventoryQueue_, with null if it is emptied.
  const std::shared_ptr<InventoryQueueTimer> queue = inventoryQueue_;
  TimerComplete.Raise(item_);
  if (queue) queue->CheckForCompletedTimer();
}

void RepairListQueueItem::SkipButton_OnClick() {
  if (item_) GlobalEventManager::SkipTimerRequest(item_, inventoryQueue_->Type, buildingInstance_);
}

}  // namespace Game
