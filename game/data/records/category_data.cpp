/*
 * Registers the category row, which adds no columns to its base, and turns a category into text
 * for display or messages.
 */
#include "game/data/records/category_data.h"

#include "engine/base/text.h"
#include "engine/reflect/description.h"
#include "game/core/localization/localization_manager.h"

namespace Game {

static const Engine::Described<CategoryData> described("Game.CategoryData");

void CategoryData::Describe(Engine::ClassDescription<CategoryData>& about) {
  about.Base<OverridableData>();
}

std::string CategoryData::Name() const {
  return LocalizationManager::Localize(ID());
}

// A category with the ID Wood gives "(ID=Wood)".
std::string ToText(const CategoryData& category) {
  return Engine::Format("(ID={0})", category.ID());
}

// Accepts null, for which it returns an empty text.
std::string IDOf(const CategoryData* category) {
  return category ? category->ID() : "";
}

}  // namespace Game
