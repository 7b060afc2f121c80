/*
 * Describes the building limits to the reflection and derives the identifier of each row from its
 * contents.
 */
#include "game/data/records/buildings/building_limit.h"

#include "engine/base/text.h"
#include "engine/reflect/description.h"
#include "game/data/records/items/category_data.h"

namespace Game {

static const Engine::Described<BuildingLimit> buildingLimitClass("Game.BuildingLimit");

void BuildingLimit::Describe(Engine::ClassDescription<BuildingLimit>& about) {
  about.Base<OverridableData>()
      .Field<&BuildingLimit::subCategory_>("SubCategory")
      .Field<&BuildingLimit::hqLevel_>("HQLevel")
      .Field<&BuildingLimit::max_>("Max");
}

std::string BuildingLimit::GeneratedID() const {
  // The parts are joined without a separator, so changing the subcategory or the level also
  // changes the identifier.
  return Engine::Format("{0}{1}", IDOf(subCategory_), hqLevel_);
}

}  // namespace Game
