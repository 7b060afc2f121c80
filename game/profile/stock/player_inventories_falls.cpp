// What becomes of the player's things when he falls.
#include <algorithm>
#include <iterator>
#include <ranges>

#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/stock/player_inventories.h"

namespace Game {

// Compares the identifiers of two categories. An item without a category is not a quest item, so a
// fall can take it.
static bool BelongsToQuest(const IInventoryItem& item) {
  return item.Category() && (item.Category()->ID() == "ResourceQuest" || item.Category()->ID() == "QuestItem");
}

static bool IsTool(const IInventoryItem& item) {
  return IsCategory(CategoryRoles().Tool(), item.Category());
}

PlayerInventories::TakenStacks PlayerInventories::TakeByFall() {
  List<CategoryInventory> carried = Backpack;
  carried.insert(carried.end(), {EquippedWeapons, EquippedGears});
  TakenStacks taken;
  for (const InventoryPointer& inventory : carried) {
    if (!inventory) continue;
    for (const Item& item : inventory->GetAllItems()) {
      // Things that can't be moved and those for quests stay. The inventory is asked once more for
      // the item because the loop itself removes from it; one that is already gone must not be
      // recorded as taken.
      if (!item->IsMovable() || BelongsToQuest(*item) || !inventory->HasItem(item.get())) continue;
      // Slot, equipped state and copy are noted before the removal, while the item still lies in
      // its place.
      taken.push_back({inventory, item->Index(), item->IsEquipped(), IsTool(*item), item->Clone(-1)});
      // Only tools are reported as lost here. The rest can be found again, and is reported when
      // LoseByFall drops it.
      if (IsTool(*item)) OnGainOrLoss.Raise(item->ID(), -item->Quantity());
      inventory->TryRemoveItem(*item, -1);
    }
  }
  return taken;
}

// Calling it once with true and once with false splits the list without overlap. The items are the
// copies made at the fall.
Items PlayerInventories::AmongThese(const TakenStacks& taken, bool tools) {
  Items items;
  for (const TakenStack& stack : taken) {
    if (stack.IsTool == tools) items.push_back(stack.Copy);
  }
  return items;
}

// In the order of their falls: the oldest are gone for good when there are too many.
void PlayerInventories::LoseByFall(const Items& items) {
  constexpr size_t mostStacks = 200;
  // A list of its own, so the old stacks outlive the Clear below. They are put back first and the
  // new ones follow, which leaves the oldest in front.
  Items all = lostInventory->GetAllItems();
  std::ranges::copy(items, std::back_inserter(all));
  lostInventory->Clear();
  lostInventory->TryAddRange(all);
  // Read again, because the limit counts the stacks as they now lie in the inventory.
  all = lostInventory->GetAllItems();
  // 205 stacks give 205 - 200 = 5 to drop, and 50 give 50 - 50 = 0. Without the min the unsigned
  // subtraction would wrap round, and all stacks would go.
  for (const Item& oldest : all | std::views::take(all.size() - std::min(all.size(), mostStacks))) {
    OnGainOrLoss.Raise(oldest->ID(), -oldest->Quantity());
    lostInventory->TryRemoveItem(*oldest, -1);
  }
}

}  // namespace Game
