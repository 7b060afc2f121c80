/*
 * Hands out quest loot and keeps the inbox that catches what has no room. A batch goes to the
 * backpack with the stash behind it, or to the stash alone, or straight to the inbox. Each arrival
 * in the inbox raises the same event, and gains are told once storing is over, wherever the items
 * ended.
 */
#include "game/data/records/items/item_data.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/profile_belongings.h"
#include "game/profile/stock/item_stacks.h"

namespace Game {

DeliveredRewards ProfileBelongings::HandleQuestRewardPopup(const LootList& loots, bool forceInbox) {
  DeliveredRewards rewards;
  const Items items = CreateItems(loots);
  for (const Item& item : items) {
    if (item->IsStackable()) {
      rewards.StackableLoots.AddItem(item->Data(), item->Quantity());
    } else {
      // A clone is recorded, because the original goes on to be stored.
      rewards.LootInstances.push_back(item->Clone(-1));
    }
  }
  rewards.IsStored = HandleQuestRewardPopup(items, forceInbox);
  return rewards;
}

bool ProfileBelongings::HandleQuestRewardPopup(Items items, bool forceInbox) {
  const bool isStored = StoreTogether(items, forceInbox);
  TellGain(items);
  return isStored;
}

// The tests for room look at each item alone, so some may be left over where they said yes.
bool ProfileBelongings::StoreTogether(Items items, bool forceInbox) {
  if (!forceInbox) {
    if (!IsBackpackFull(items)) return Deliver(std::move(items));
    // With too little room in the backpack the batch is offered to the stash as a whole, and not
    // split between the two.
    if (!IsStashFull(items)) items = TryAddItem(InventoryType::stash, std::move(items));
  }
  MarkProfileAsChanged();
  for (const Item& item : items) AddInboxInventoryMessages(item);
  return items.empty();
}

void ProfileBelongings::AddInboxServerMessages(std::shared_ptr<InboxMessageInstance> message) {
  InboxServerMessages.push_back(std::move(message));
  OnNewInboxMessage.Raise();
}

void ProfileBelongings::AddInboxInventoryMessages(Item item) {
  InboxInventoryMessages.push_back(std::move(item));
  OnNewInboxMessage.Raise();
}

}  // namespace Game
