#pragma once

#include "engine/base/ordered_map.h"
#include "game/data/rows.h"
#include "game/data/tables/data_part.h"
#include "game/data/values/loot_list.h"

namespace Game {

class CategoryData;
class ResourceData;

// Materials and currencies.
class ResourceTables : public DataPart {
 public:
  using DataPart::DataPart;

  Table<ResourceData>* resourceData = nullptr;
  Engine::OrderedMap<std::string, ResourceData*> resourceDataDictionary;  // the enabled ones
  ResourceData* HardCurrency = nullptr;
  ResourceData* FoodCurrency = nullptr;
  ResourceData* WaterCurrency = nullptr;
  LootList StartupResources;  // what a new player begins with

  // Resources, the enabled ones only
  ResourceData* GetResource(const std::string& id) const;
  ResourceData* GetResourceByIDOrLocName(std::string_view idOrLocName) const;  // the name that the player reads
  Rows<ResourceData> GetResources() const;
  Rows<ResourceData> GetResourcesByCategory(CategoryData* category) const;
  Rows<ResourceData> GetResourcesByCategory(std::string_view categoryID) const;
  Rows<ResourceData> GetResourcesBySubCategory(CategoryData* subCategory) const;
  Rows<ResourceData> GetResourcesBySubCategory(std::string_view subCategoryID) const;
  ResourceData* GetFirstResourceByCategory(std::string_view categoryID) const;
};

}  // namespace Game
