/*
 * Turns records with amounts into item objects that belong to no inventory yet. The overloads for
 * lists feed each entry to the one for a single record, which asks for its objects one by one, so
 * the rules on stacking are kept in one place. Both lists end up as one flat list of items.
 */
#include "game/profile/stock/item_stacks.h"

#include <algorithm>
#include <iterator>
#include <stdexcept>

#include "game/data/records/items/resource_data.h"
#include "game/data/values/loot_list.h"
#include "game/data/values/resource_list.h"
#include "game/items/currency_items.h"
#include "game/items/item_factory_manager.h"

namespace Game {

using Stacks = Items;

Item CreateItem(UsableItemData* item, const std::string& itemInstanceID) {
  return ItemFactory().CreateItemInstance(item, std::nullopt, itemInstanceID);
}

Item CreateDemand(UsableItemData* item, int quantity) {
  quantity = std::max(0, quantity);
  const Item demand = ItemFactory().CreateItemInstance(item, quantity);
  // The factory may answer with another quantity than the one asked for; the clone then carries
  // the wanted one.
  return !demand || demand->Quantity() == quantity ? demand : demand->Clone(quantity);
}

// Each item that doesn't stack is made for itself: it chooses its own perks.
Stacks CreateItems(UsableItemData* item, int quantity) {
  Stacks stacks;
  // 5 units of something with a maximum stack of 1 that is no currency make five objects; 5 units
  // of a currency make one, whatever its maximum.
  const int units = item && (item->MaximumStack() > 1 || IsCurrency(*item)) ? quantity : 1;
  for (int left = quantity; left > 0; left -= units) {
    const Item stack = CreateDemand(item, units);
    if (!stack) break;
    stacks.push_back(stack);
  }
  return stacks;
}

template <class Amounts>
static Stacks CreateItemsOfEach(const Amounts& amounts) {
  Stacks stacks;
  for (const auto& [entry, quantity] : amounts) {
    // Entries whose record isn't a usable item are passed over.
    if (auto* item = dynamic_cast<UsableItemData*>(entry)) {
      std::ranges::move(CreateItems(item, quantity), std::back_inserter(stacks));
    }
  }
  return stacks;
}

Stacks CreateItems(const ResourceList& resources) {
  return CreateItemsOfEach(resources);
}
Stacks CreateItems(const LootList& loot) {
  return CreateItemsOfEach(loot);
}

}  // namespace Game
