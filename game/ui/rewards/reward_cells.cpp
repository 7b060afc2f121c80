/*
 * Turns rewards into the cells of a row. The InCells overloads decide how many cells there are and
 * which quantity each shows, AddRewardSlot creates a cell in the row, and ShowReward or ShowRecord
 * fills it. TargetInventoryMessage picks the text that says where the items went.
 */
#include "game/ui/rewards/reward_cells.h"

#include <algorithm>

#include "game/core/localization/localization_manager.h"
#include "game/items/item_factory_manager.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/ui/items/inventory_item.h"
#include "game/ui/items/slots.h"

namespace Game {

std::vector<std::pair<ILootableItem*, int>> InCells(const LootList& loot) {
  std::vector<std::pair<ILootableItem*, int>> cells;
  for (const auto& [item, quantity] : loot) {
    const bool isPiece = item->IsEquippable() && !item->IsStackable();
    // Three pieces of unstackable gear give three cells of 1, while a stack of 50 gives one cell
    // of 50. The max matters because a negative quantity would turn into a huge size in resize.
    // Entries for the same item are not merged here.
    cells.resize(cells.size() + (isPiece ? std::max(quantity, 0) : 1), {item, isPiece ? 1 : quantity});
  }
  return cells;
}

std::vector<std::pair<Item, int>> InCells(const Items& items) {
  std::vector<std::pair<Item, int>> cells;
  for (const auto& item : items) {
    // Stackable items with the same record join the first one's cell, so 5 and 7 become 12. For an
    // unstackable item the test fails on every cell, and it gets its own.
    const auto same = std::ranges::find_if(
        cells, [&](const auto& cell) { return item->IsStackable() && cell.first->Data() == item->Data(); });
    if (same == cells.end()) {
      cells.emplace_back(item, item->Quantity());
    } else {
      same->second += item->Quantity();
    }
  }
  return cells;
}

DisplaySlot& AddRewardSlot(const Engine::Template& cell, Engine::GameObject& row) {
  // The template must carry a DisplaySlot, because the result is dereferenced without a check.
  auto& slot = *Engine::Ref(Engine::Instantiate(cell, &row).Get<DisplaySlot>());
  slot.SetItemIsDisplayed(true);
  return slot;
}

void ShowReward(DisplaySlot& slot, IInventoryItem& item, int quantity) {
  // The stack stays empty for things that are neither an item record nor an owned item, and these
  // are shown from their plain data. An owned item is cloned, so the cell holds a stack of its
  // own.
  Item stack;
  if (auto* record = dynamic_cast<UsableItemData*>(&item)) {
    stack = ItemFactory().CreateItemInstance(record);
  } else if (const auto* owned = dynamic_cast<UsableItemInstance*>(&item)) {
    stack = owned->Clone(-1);
  }
  if (stack) {
    slot.Item->SetupUsableData(stack);
  } else {
    slot.Item->SetupData(item);
  }
  // Set last, so that the cell shows the quantity of the reward and not that of the stack made for
  // display.
  slot.Item->SetQuantity(quantity);
}

void ShowRecord(DisplaySlot& slot, IInventoryItem& item, int quantity) {
  slot.Item->SetupData(item);
  slot.Item->SetQuantity(quantity);
}

std::string TargetInventoryMessage(bool wasStored, bool isForPurse) {
  // Checked first: what wasn't stored is reported as sent to the inbox, even if it is currency.
  // The storehouse text needs both an available stash and something other than currency.
  if (!wasStored) return LocalizationManager::Localize("UI_Txt_ItemsTransfertToInbox");
  const bool mayLieInStorehouse = !isForPurse && Profile().Inventories.IsStashAvailble();
  return LocalizationManager::Localize(mayLieInStorehouse ? "UI_Txt_NewItemsStored" : "UI_Txt_NewItemsAdded");
}

}  // namespace Game
