/*
 * Maps the backend's currency codes to the game's resource records by an exact comparison that
 * minds upper and lower case.
 */
#include "game/network/store/currency_codes.h"

#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"

namespace Game {

ResourceData* ResourceOfCurrency(std::string_view code) {
  const MetaDataManagerComponent& data = MetaData();
  if (code == "HC") return data.Resources.HardCurrency;
  if (code == "SC") return data.Resources.FoodCurrency;
  if (code != "FC") return nullptr;
  // The first resource of the category stands for the faction's currency; an empty category gives
  // null.
  for (ResourceData* resource : data.Resources.GetResourcesBySubCategory(CategoryRoles().FactionCurrency())) {
    return resource;
  }
  return nullptr;
}

}  // namespace Game
