#pragma once

#include "game/data/values/resource_list.h"
#include "game/items/inventories/category_key.h"
#include "game/profile/operations/responses.h"
#include "game/profile/profile_part.h"

namespace Game {

class PlayerInventories;
class ResourceData;
class ResourceInstance;
class UsableItemData;

struct SavedResources {
  CurrencyList Currencies;
};

// The purse, how much the player has, and whether that is enough. Screens ask it for every row that they show.
class PlayerResources : public ProfilePart, public SavedResources {
 public:
  PlayerResources(ProfileChanges& changes, const PlayerInventories& inventories);

  // Quantities. Currencies lie in neither backpack nor stash, and are counted once by every question. What is equipped
  // is never counted. The GetQuantityBy… pass over a stash that isn't available.
  int GetBackpackResourceQuantity(ResourceData* resource) const;
  int GetStashResourceQuantity(ResourceData* resource) const;
  int GetStashResourceQuantity(CategoryData* category) const;  // or the subcategory of a currency
  int GetResourceQuantityFromBackpackAndStash(ResourceData* resource) const;
  int GetQuantityByCategory(CategoryData* category) const;
  int GetQuantityByCategory(std::string_view categoryID) const;
  int GetQuantityBySubCategory(CategoryData* subCategory) const;
  int GetQuantityBySubCategory(std::string_view subCategoryID) const;
  int GetQuantityByItem(UsableItemData* item) const;
  int GetQuantityByItem(const UsableItemInstance& item) const;
  int GetQuantityByItemID(const std::string& itemID) const;

  // Currencies
  int GetCurrencyAmount(ResourceData* currency) const { return Currencies.Quantity(currency); }
  int GetCurrencyAmountByCategory(CategoryKey category) const;
  int GetCurrencyAmountByCategoryID(std::string_view id) const { return GetCurrencyAmountByCategory(id); }
  int GetCurrencyAmountBySubCategory(CategoryKey subCategory) const;
  int GetCurrencyAmountBySubCategoryID(std::string_view id) const { return GetCurrencyAmountBySubCategory(id); }
  // As far as the buildings can store it. They answer what found no room. TryAddCurrency tells the backend nothing.
  Items TryAddCurrency(ResourceData* currency, int quantity, int& quantityAdded);
  Items TryAddCurrency(const ResourceInstance& currency, int& quantityAdded);
  Items GainCurrency(const Item& item);
  bool SpendCurrency(const UsableItemInstance& item);  // false when the player has never had any

  // Costs. They count the stash whether it is available or not, and payments take from it likewise.
  bool HasEnoughResource(ResourceData* resource, int cost) const;  // only this and HasEnoughResources know the cheat
  bool HasEnoughResources(const ResourceList& costs) const;
  int GetAmountOfMissingResource(ResourceData* resource, int cost) const;
  ResourceList GetMissingResources(const ResourceList& costs) const;
  bool HasBackpackEnoughResource(ResourceData* resource, int cost) const;
  bool HasBackpackEnoughResources(const ResourceList& costs) const;
  int GetBackpackAmountOfMissingResource(ResourceData* resource, int cost) const;
  ResourceList GetBackpackMissingResources(const ResourceList& costs) const;
  ResourceList GetMissingBackpackResources(const ResourceList& costs) const;  // the same
  bool HasStashEnoughResource(ResourceData* resource, int cost) const;
  bool HasStashEnoughResources(const ResourceList& costs) const;
  int GetStashAmountOfMissingResource(ResourceData* resource, int cost) const;
  ResourceList GetStashMissingResources(const ResourceList& costs) const;
  ResourceList GetMissingStashResources(const ResourceList& costs) const;  // the same
  ResponseStatus ValidateCost(const ResourceList& cost) const;             // or NotEnoughResources
  ResponseStatus ValidateHardCurrency(int price) const;                    // or NotEnoughHardCurrency

 private:
  const PlayerInventories& inventories_;
};

}  // namespace Game
