/*
 * Describes a category, gives its translated name, and resolves an identifier to the shared
 * category object for components that know just the identifier.
 */
#include "game/data/records/items/category_data.h"

#include "engine/reflect/description.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/log/slog.h"
#include "game/data/meta_data_manager_component.h"

namespace Game {

static const Engine::Described<CategoryData> categoryDataClass("Game.CategoryData");

void CategoryData::Describe(Engine::ClassDescription<CategoryData>& about) {
  about.Base<OverridableData>();
}

// The identifier itself is the localization key, so changing it also changes which translation is
// found.
std::string CategoryData::Name() const {
  return LocalizationManager::Localize(ID());
}

std::string ToText(const CategoryData& category) {
  return "(ID=" + SLog::P(category.ID()) + ")";
}

void CategoryDataConverter::SetValueString(const std::string& id) {
  // An unchanged identifier keeps the category found before and costs no new lookup.
  if (valueString_ == id) return;
  valueString_ = id;
  PrepareData();
}

void CategoryDataConverter::PrepareData() {
  // Without a data component the category becomes null, so a result from an earlier identifier is
  // not kept.
  auto* metaData = FindMetaData();
  category_ = metaData ? metaData->GetCategory(valueString_) : nullptr;
}

// Accepts null, so callers can pass an optional category unchecked.
std::string IDOf(const CategoryData* category) {
  return category ? category->ID() : "";
}

}  // namespace Game
