/*
 * Lays out the cost of a recipe in a fixed row of cells and compares costs with what the profile
 * holds. ShowRecipe counts the resources really needed, has SetTotalRecipiesItem switch on that
 * many cells, then fills them in the same order.
 */
#include "game/screens/items/recipes/crafting_container.h"

#include <algorithm>
#include <ranges>

#include "game/data/records/items/resource_data.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_resources.h"

namespace Game {

void CraftingContainer::SetTotalRecipiesItem(int count) {
  totalRecipiesItem_ = count;
  // Runs over all slots, not just the first few, so cells left from a longer recipe are switched
  // off. Both arrays are paired by index.
  for (int place = 0; place < MAX_CRAFTING_SLOT; ++place) {
    CurrencyListItemContainer& container = *CurrencyContainerList[static_cast<size_t>(place)];
    container.Object().SetActive(place < count);
    container.SetArrow(place, count);
    CurrencyItemList[static_cast<size_t>(place)]->CurrentArrow = container.CurrentArrow;
  }
}

void CraftingContainer::ShowRecipe(const ResourceList& recipe) {
  const auto isNeeded = [](const auto& entry) { return entry.second > 0; };  // a small repair may round to nothing
  SetTotalRecipiesItem(static_cast<int>(std::ranges::count_if(recipe, isNeeded)));
  auto cell = CurrencyItemList.begin();
  for (const auto& [resource, cost] : recipe | std::views::filter(isNeeded)) {
    // With 7 needed resources the stored total is 7, but only five cells exist; this stops before
    // writing past the last.
    if (cell == CurrencyItemList.end()) break;
    ShowCost(**cell++, *resource, cost, OwnedQuantity(*resource));
  }
}

void ShowCost(CurrencyListItem& cell, ResourceData& resource, int cost, int owned) {
  cell.SetResourceData(&resource);
  cell.SetCurrent(owned);
  cell.SetCost(cost);
  cell.SetImgPath(resource.Image());
}

int OwnedQuantity(const ResourceData& resource) {
  return Profile().Resources.GetQuantityByItemID(resource.ID());
}

bool OwnsAllOf(const ResourceList& recipe) {
  // An empty recipe counts as owned, and so does an entry that costs 0.
  return std::ranges::all_of(recipe, [](const auto& entry) { return OwnedQuantity(*entry.first) >= entry.second; });
}

}  // namespace Game
