/*
 * Makes categories on demand and keeps one object for each identifier. The dictionary owns them,
 * and categoryData lists them in the order they were made.
 */
#include "engine/base/find.h"
#include "engine/base/log.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"

namespace Game {

CategoryData* MetaDataManagerComponent::GetCategory(std::string_view id) {
  // An empty identifier means no category, so no record is made for it.
  if (id.empty()) return nullptr;
  if (_debugDataLogs) Engine::Log::Information("GetCategory: Checking category for {0}", id);
  if (CategoryData* existing = GetExistingCategory(id)) return existing;
  auto category = std::make_unique<CategoryData>();
  category->SetID(std::string(id));
  // The pointer is listed before the move below empties the local one.
  categoryData.push_back(category.get());
  return (categoryDataDictionary_[std::string(id)] = std::move(category)).get();
}

CategoryData* MetaDataManagerComponent::GetExistingCategory(std::string_view id) const {
  return Engine::ValueOrNone(categoryDataDictionary_, std::string(id));
}

}  // namespace Game
