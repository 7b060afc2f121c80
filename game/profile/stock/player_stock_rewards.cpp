/*
 * Turns quest loot into items, records them for the caller, and finds them a place in the
 * backpack, the stash or, failing these, the inbox. The record is made before storing and the gain
 * is told after it. The answer is true when nothing had to go to the inbox.
 */
#include "game/data/records/items/item_data.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_stock.h"

namespace Game {

DeliveredRewards PlayerStock::HandleQuestRewardPopup(const LootList& loots, bool forceInbox) {
  DeliveredRewards rewards;
  const Items items = CreateItems(loots);
  for (const Item& item : items) {
    if (item->IsStackable()) {
      rewards.StackableLoots.AddItem(item->Data(), item->Quantity());
    } else {
      rewards.LootInstances.push_back(item->Clone(-1));
    }
  }
  rewards.IsStored = HandleQuestRewardPopup(items, forceInbox);
  return rewards;
}

bool PlayerStock::HandleQuestRewardPopup(Items items, bool forceInbox) {
  // StoreTogether gets a copy of the list, because it moves from its own and the full one is still
  // needed to tell the gain.
  const bool isStored = StoreTogether(items, forceInbox);
  inventories_.TellGain(items);
  return isStored;
}

// The tests for room look at each item alone, so some may be left over where they said yes.
bool PlayerStock::StoreTogether(Items items, bool forceInbox) {
  if (!forceInbox) {
    if (!inventories_.IsBackpackFull(items)) return Deliver(std::move(items));
    if (!inventories_.IsStashFull(items)) items = TryAddItem(InventoryType::stash, std::move(items));
  }
  MarkProfileAsChanged();
  for (const Item& item : items) inbox_.AddInboxInventoryMessages(item);
  return items.empty();
}

}  // namespace Game
