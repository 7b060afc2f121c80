/*
 * Shows one inbox entry per row, either a message or an item to collect. The list's panel calls
 * SetData whenever a cell gets a row, so a row must not rely on keeping its data after a refresh.
 */
#include "game/screens/inbox/inbox_rows.h"

#include "game/core/localization/localization_manager.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/quest_book/inbox_message_instance.h"
#include "game/ui/items/inventory_item.h"

namespace Game {

void InboxListItem::SetData(std::shared_ptr<InboxMessageInstance> data) {
  data_ = std::move(data);
  titleTxt->SetText(LocalizationManager::Localize(data_->Subject));
  NewTag->SetActive(!data_->IsRead);
}

// Deselecting changes only the marks; the message stays read. Selecting needs SetData first, as it
// writes IsRead into the message that the row shares with its panel.
void InboxListItem::SetIsSelected(bool isSelected) {
  selectedBorder->SetActive(isSelected);
  selectedArrow->SetActive(isSelected);
  if (!isSelected) return;
  NewTag->SetActive(false);
  data_->IsRead = true;
}

void InboxCollectItemListItem::SetData(Item item, std::function<void(Item)> onCollectCallBack,
                                       std::function<void()> refreshListCallback) {
  item_ = std::move(item);
  onCollectCallBack_ = std::move(onCollectCallBack);
  refreshListCallback_ = std::move(refreshListCallback);
  UIitem->SetupUsableData(item_);
  titleTxt->SetText(item_->Name());
}

void InboxCollectItemListItem::CollectItem_OnClick() {
  // Copied because the refresh can lead back to SetData on this very row, which would replace the
  // member function object while it is still running.
  const std::function<void()> refresh = refreshListCallback_;  // it gives this row another item
  // Runs before the refresh, so that the list is rebuilt from the inbox as the transfer left it.
  onCollectCallBack_(item_);
  refresh();
}

}  // namespace Game
