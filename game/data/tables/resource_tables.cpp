/*
 * Answers which enabled resources exist under an identifier, a displayed name, a category or a
 * subcategory. Lookup by identifier alone goes through the dictionary, while the others filter the
 * table row by row. Category filters come in two forms: one compares a given pointer as it is, the
 * other first resolves an identifier through the shared tables.
 */
#include "game/data/tables/resource_tables.h"

#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/resource_data.h"

namespace Game {

// Doesn't check Enabled() itself: it relies on the dictionary holding enabled resources only.
ResourceData* ResourceTables::GetResource(const std::string& id) const {
  ResourceData* const* found = resourceDataDictionary.Find(id);
  return found ? *found : nullptr;
}

ResourceData* ResourceTables::GetResourceByIDOrLocName(std::string_view idOrLocName) const {
  return FindRow(resourceData, [&](const ResourceData& resource) {
    // The name is localized only for enabled rows whose identifier doesn't match.
    return resource.Enabled() &&
           (resource.ID() == idOrLocName || LocalizationManager::Localize(resource.Name()) == idOrLocName);
  });
}

Rows<ResourceData> ResourceTables::GetResources() const {
  return EnabledRows(resourceData);
}

// Null is a valid question here: it finds the enabled resources that have no category.
Rows<ResourceData> ResourceTables::GetResourcesByCategory(CategoryData* category) const {
  return {resourceData,
          [=](const ResourceData& resource) { return resource.Enabled() && resource.Category() == category; }};
}

// An identifier that no category has must not find the resources without a category, as no category does.
Rows<ResourceData> ResourceTables::GetResourcesByCategory(std::string_view categoryID) const {
  // The category is looked up once, when the filter is made, and not again for each row.
  return {resourceData, [category = All().GetExistingCategory(categoryID)](const ResourceData& resource) {
            return resource.Enabled() && IsCategory(category, resource.Category());
          }};
}

Rows<ResourceData> ResourceTables::GetResourcesBySubCategory(CategoryData* subCategory) const {
  return {resourceData,
          [=](const ResourceData& resource) { return resource.Enabled() && resource.SubCategory() == subCategory; }};
}

Rows<ResourceData> ResourceTables::GetResourcesBySubCategory(std::string_view subCategoryID) const {
  return {resourceData, [subCategory = All().GetExistingCategory(subCategoryID)](const ResourceData& resource) {
            return resource.Enabled() && IsCategory(subCategory, resource.SubCategory());
          }};
}

// Null when the identifier names no category or no enabled resource belongs to it.
ResourceData* ResourceTables::GetFirstResourceByCategory(std::string_view categoryID) const {
  return GetResourcesByCategory(categoryID).FirstOrNone();
}

}  // namespace Game
