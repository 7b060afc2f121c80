// How much the player has.
#include "game/profile/stock/player_resources.h"

#include "engine/base/log.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/items/currency_items.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/stock/player_inventories.h"

namespace Game {

// A category that has no inventory counts as zero units.
static int UnitsIn(const PlayerInventories::InventoryPointer& inventory, const IInventoryItem& item) {
  return inventory ? inventory->GetQuantityOfType(item) : 0;
}

// The inventories are held by reference and read afresh by every question, so they must outlive
// this object.
PlayerResources::PlayerResources(ProfileChanges& changes, const PlayerInventories& inventories)
    : ProfilePart(changes), inventories_(inventories) {}

// A null resource takes the purse branch together with the currencies, so that the lines after it
// can dereference the resource.
int PlayerResources::GetBackpackResourceQuantity(ResourceData* resource) const {
  if (!resource || IsCurrency(*resource)) return GetCurrencyAmount(resource);
  return UnitsIn(inventories_.GetBackpackByCategory(resource->Category()), *resource);
}

// Doesn't ask whether the stash is available. That is how the cost checks come to count a stash
// that the player can't open yet.
int PlayerResources::GetStashResourceQuantity(ResourceData* resource) const {
  if (!resource || IsCurrency(*resource)) return GetCurrencyAmount(resource);
  return UnitsIn(inventories_.GetStashByCategory(resource->Category()), *resource);
}

int PlayerResources::GetResourceQuantityFromBackpackAndStash(ResourceData* resource) const {
  // Without this branch a currency would be counted twice, since both halves below answer with the
  // whole purse: 50 coins would come out as 100.
  if (!resource || IsCurrency(*resource)) return GetCurrencyAmount(resource);
  return Engine::SaturatingAdd(GetBackpackResourceQuantity(resource), GetStashResourceQuantity(resource));
}

// The faction's currency is none of them: it is only asked for by its record.
static bool IsCountedFromPurse(const CategoryData* subCategory) {
  const CategoryDefinitionData& roles = CategoryRoles();
  return IsCategory(roles.HardCurrency(), subCategory) || IsCategory(roles.WaterCurrency(), subCategory) ||
         IsCategory(roles.FoodCurrency(), subCategory);
}

// Two kinds of key arrive here. The subcategory of a currency is answered from the purse, any
// other is looked up as a category, and then in the resources inventory of the stash alone, not
// over every stash inventory as GetQuantityByCategory does.
int PlayerResources::GetStashResourceQuantity(CategoryData* category) const {
  if (IsCountedFromPurse(category)) return GetCurrencyAmountBySubCategory(category);
  const PlayerInventories::InventoryPointer resources = inventories_.GetStashResources();
  return resources ? resources->GetQuantityFromCategory(category) : 0;
}

template <class Test>
static int SumOfCurrencies(const CurrencyList& purse, Test counts) {
  int sum = 0;
  for (const auto& [currency, amount] : purse) {
    // The test gets a reference, so the purse must hold no null currency. Adding saturates,
    // because the sum of several large amounts could overflow an int.
    if (counts(*currency)) sum = Engine::SaturatingAdd(sum, amount);
  }
  return sum;
}

// Goes by the currency's category, where the next method goes by its subcategory. A key that fits
// no currency gives 0 and logs nothing, unlike the GetQuantityBy… methods that take an id.
int PlayerResources::GetCurrencyAmountByCategory(CategoryKey category) const {
  return SumOfCurrencies(Currencies, [&](const ResourceData& currency) { return category.Is(currency.Category()); });
}

int PlayerResources::GetCurrencyAmountBySubCategory(CategoryKey subCategory) const {
  return SumOfCurrencies(Currencies,
                         [&](const ResourceData& currency) { return subCategory.Is(currency.SubCategory()); });
}

// Over the inventories that the player can open.
template <class Count>
static int SumWithinReach(const PlayerInventories& inventories, Count count) {
  int sum = 0;
  for (const auto& inventory : inventories.Backpack) sum = Engine::SaturatingAdd(sum, count(*inventory));
  // With 3 units in the backpack and 5 in a stash that isn't available this gives 3, while
  // GetResourceQuantityFromBackpackAndStash gives 8 for the same resource. A screen that mixes the
  // two can therefore show different totals.
  if (!inventories.IsStashAvailble()) return sum;
  for (const auto& inventory : inventories.Stash) sum = Engine::SaturatingAdd(sum, count(*inventory));
  return sum;
}

int PlayerResources::GetQuantityByCategory(CategoryData* category) const {
  const int units =
      SumWithinReach(inventories_, [&](const Inventory& in) { return in.GetQuantityFromCategory(category); });
  // Currencies lie in no inventory, so the sum above has missed them. For the resource category
  // the whole purse is added, whatever category each currency names: 12 units and currencies of 30
  // and 8 make 50.
  if (!IsCategory(CategoryRoles().Resource(), category)) return units;
  return Engine::SaturatingAdd(units, SumOfCurrencies(Currencies, [](const ResourceData&) { return true; }));
}

int PlayerResources::GetQuantityByCategory(std::string_view categoryID) const {
  // An unknown id answers 0 as well, so only the log tells it from a category of which the player
  // has nothing.
  if (CategoryData* category = MetaData().GetExistingCategory(categoryID)) return GetQuantityByCategory(category);
  Engine::Log::Error("Can not find the category id:[{0}]", categoryID);
  return 0;
}

int PlayerResources::GetQuantityBySubCategory(CategoryData* subCategory) const {
  // The purse is the whole answer for these subcategories; the inventories aren't searched.
  if (IsCountedFromPurse(subCategory)) return GetCurrencyAmountBySubCategory(subCategory);
  return SumWithinReach(inventories_, [&](const Inventory& in) { return in.GetQuantityFromSubCategory(subCategory); });
}

int PlayerResources::GetQuantityBySubCategory(std::string_view subCategoryID) const {
  if (CategoryData* known = MetaData().GetExistingCategory(subCategoryID)) return GetQuantityBySubCategory(known);
  Engine::Log::Error("Can not find the subcategory id:[{0}]", subCategoryID);
  return 0;
}

int PlayerResources::GetQuantityByItem(UsableItemData* item) const {
  // Has to come first, since IsCurrency takes a reference.
  if (!item) return 0;
  if (IsCurrency(*item)) return GetCurrencyAmount(dynamic_cast<ResourceData*>(item));
  return SumWithinReach(inventories_, [&](const Inventory& in) { return in.GetQuantityOfType(*item); });
}

// Counts everything of the same type, not this stack: for a stack of 5 out of 20 owned it answers
// 20.
int PlayerResources::GetQuantityByItem(const UsableItemInstance& item) const {
  return GetQuantityByItem(item.Data());
}

int PlayerResources::GetQuantityByItemID(const std::string& itemID) const {
  if (UsableItemData* item = MetaData().GetItemByID(itemID)) return GetQuantityByItem(item);
  Engine::Log::Error("Can not find usableItemData for item ID:[{0}]", itemID);
  return 0;
}

}  // namespace Game
