/*
 * Fills the tabs of the inbox and reacts to clicks in them. Setup gives a panel its menu and loads
 * its list, which then asks for data row by row. The reading panels index into their own
 * messageListData_, while the items panel asks Net() anew at each step. Collecting an item changes
 * the inbox first and then pushes a popup; the refresh is left to the row that was clicked.
 */
#include "game/screens/inbox/inbox_panels.h"

#include "engine/async/waits.h"
#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/items/usable_item_instance.h"
#include "game/network/net_manager.h"
#include "game/network/store/net_inbox.h"
#include "game/profile/player_profile_component.h"
#include "game/screens/inbox/inbox_menu.h"
#include "game/screens/inbox/inbox_message_details.h"
#include "game/screens/inbox/inbox_rows.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {

void InboxPanel::Setup(InboxMenu& parentMenu) {
  parentMenu_ = parentMenu;
  RefreshList();
}

void InboxPanel::WriteTexts(std::string_view emptyKey) const {
  listTitleTxt->SetText(LocalizationManager::Localize("UI_Menu_inbox"));
  EmptyTxt->SetText(LocalizationManager::Localize(emptyKey));
}

// Exactly one of the two contents is active, whatever the count. The total is passed on at zero
// too, so that the list does not keep its former rows.
void InboxPanel::ShowRows(size_t count) const {
  MainContent->SetActive(count > 0);
  EmptyContent->SetActive(count == 0);
  MessageList->SetTotalCount(static_cast<int>(count));
}

std::function<void()> InboxPanel::RefreshCallBack() {
  // Holds a Ref instead of a bare this, so that a call after the panel has gone ends at the check
  // below. RefreshList is virtual, so the concrete panel decides what is loaded.
  return [self = Engine::Ref(this)] {
    if (!self) return;
    self->RefreshList();
    self->parentMenu_->RefreshNotificationCount();
  };
}

void InboxReadingPanel::OnCreated() {
  WriteTexts("UI_Txt_inboxNoMessage");
  MessageList->OnItemData.Subscribe<&InboxReadingPanel::MessageList_ItemData>(*this);
  MessageList->OnItemSelect.Subscribe<&InboxReadingPanel::MessageList_ItemSelect>(*this);
  MessageList->OnItemDeselect.Subscribe<&InboxReadingPanel::MessageList_ItemDeselect>(*this);
}

Engine::Task<> InboxReadingPanel::SelectFirst() {
  co_await Engine::EndOfFrame{};
  // Tested after the wait, since another RefreshList may have emptied the data in the meantime.
  if (!messageListData_.empty()) MessageList->SetSelectedIndex(0);
}

void InboxReadingPanel::RefreshList() {
  // Replaced before ShowRows sets the new total, because the row handlers look up ItemIndex in
  // this data.
  messageListData_ = Net().Inbox.GetInboxMessages(type_);
  ShowRows(messageListData_.size());
  MoreAsync::FireAndForgetTask(SelectFirst());
}

void InboxReadingPanel::MessageList_ItemData(const ListEventData& row) {
  auto& item = *row.Cell->Get<InboxListItem>();
  item.SetData(messageListData_.at(static_cast<size_t>(row.ItemIndex)));
  // Must follow SetData: selecting hides the new tag that SetData may have shown, and marks the
  // row's current message as read.
  item.SetIsSelected(row.ItemIndex == MessageList->SelectedIndex());
}

void InboxReadingPanel::MessageList_ItemSelect(const ListEventData& row) {
  row.Cell->Get<InboxListItem>()->SetIsSelected(true);
  InboxMessageDetails->Setup(messageListData_.at(static_cast<size_t>(row.ItemIndex)), RefreshCallBack());
  // Comes after SetIsSelected has set IsRead, so an override finds the message already read.
  OnRead();
}

void InboxReadingPanel::MessageList_ItemDeselect(const ListEventData& row) {
  // A deselected row may have no cell, and then there is no mark to remove.
  if (row.Cell) row.Cell->Get<InboxListItem>()->SetIsSelected(false);
}

void InboxMessagePanel::OnRead() {
  parentMenu_->RefreshNotificationCount();
  Profile().MarkProfileAsChanged(0);
}

void InboxItemsPanel::OnCreated() {
  WriteTexts("UI_Txt_inboxNoItems");
  MessageList->OnItemData.Subscribe<&InboxItemsPanel::MessageList_ItemData>(*this);
}

void InboxItemsPanel::RefreshList() {
  ShowRows(Net().Inbox.GetInboxItemsMessages().size());
}

void InboxItemsPanel::MessageList_ItemData(const ListEventData& row) {
  row.Cell->Get<InboxCollectItemListItem>()->SetData(
      Net().Inbox.GetInboxItemsMessages().at(static_cast<size_t>(row.ItemIndex)),
      [this](auto item) { CollectClickCallBack(std::move(item)); }, RefreshCallBack());
}

// Adds up the stacks that share the item's ID, since one item may wait in several rows.
static int CountWaiting(const UsableItemInstance& item) {
  int count = 0;
  for (const auto& waiting : Net().Inbox.GetInboxItemsMessages()) {
    if (waiting->ID() == item.ID()) count += waiting->Quantity();
  }
  return count;
}

static RewardsLootParam Collected(Item item) {
  return {.UsableItemInstanceList = {std::move(item)},
          .ShowTargetInventoryMessage = true,
          .AddedToBackpackStashSuccess = true};
}

static RewardsLootParam StillWaiting(Item item) {
  return {.Title = LocalizationManager::Localize("UI_Txt_StorageFull"),
          .Description = LocalizationManager::Localize("UI_Txt_ItemsCannotClaim"),
          .UsableItemInstanceList = {std::move(item)},
          .AddedToBackpackStashSuccess = false};
}

// It shows what there was room for; the rest goes on waiting.
void InboxItemsPanel::CollectClickCallBack(Item item) {
  // Cloned before the transfer, so that the popup can still describe the item afterwards.
  const Item whole = item->Clone(-1);  // the stack itself may merge with another
  const int waiting = CountWaiting(*whole);
  const bool isPlaced = Net().Inbox.AddInventoryInboxItemToStash(std::move(item));
  // The amount placed is the difference between the two counts. With stacks of 5 and 3 waiting,
  // the first count is 8; if 6 remain, the popup shows 2. When nothing could be placed it shows
  // the whole clone with the storage message.
  Menus().Push(UIManager::RewardsPopup,
               isPlaced ? Collected(whole->Clone(waiting - CountWaiting(*whole))) : StillWaiting(whole));
}

}  // namespace Game
