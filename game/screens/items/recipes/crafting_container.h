#pragma once

#include <array>

#include "game/ui/items/currency_list_item.h"

namespace Game {

class ResourceList;

// The row of cost cells of a recipe, with arrows that lead to what is made of them.
class CraftingContainer final : public Engine::Component {
 public:
  static constexpr int MAX_CRAFTING_SLOT = 5;

  std::array<Engine::Ref<CurrencyListItemContainer>, MAX_CRAFTING_SLOT> CurrencyContainerList;
  std::array<Engine::Ref<CurrencyListItem>, MAX_CRAFTING_SLOT> CurrencyItemList;

  int TotalRecipiesItem() const { return totalRecipiesItem_; }
  void SetTotalRecipiesItem(int count);         // shows so many cells, which the caller fills
  void ShowRecipe(const ResourceList& recipe);  // a cell for each, against all that the player has

 private:
  int totalRecipiesItem_ = 3;
};

void ShowCost(CurrencyListItem& cell, ResourceData& resource, int cost, int owned);
int OwnedQuantity(const ResourceData& resource);  // in backpack and stash, or of a currency
bool OwnsAllOf(const ResourceList& recipe);

}  // namespace Game
