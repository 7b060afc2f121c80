#include "game/data/player_facts.h"

#include <limits>

#include "game/core/global_components_accessor.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/category_definition_data.h"

namespace Game {

const IPlayerFacts& PlayerFacts() {
  static const IPlayerFacts emptyProfile;
  const IPlayerFacts* profile = GlobalComponentsAccessor::GetGlobalComponent<IPlayerFacts>();
  return profile ? *profile : emptyProfile;
}

// Without buildings only the currencies that need none have room.
int IPlayerFacts::GetStorageCapacity(CategoryData* subCategory) const {
  const auto* metaData = GlobalComponentsAccessor::GetGlobalComponent<MetaDataManagerComponent>();
  const CategoryDefinitionData* roles = metaData ? metaData->CategoryDefinitions : nullptr;
  const bool isUnlimited =
      roles && subCategory && (subCategory == roles->HardCurrency() || subCategory == roles->FactionCurrency());
  return isUnlimited ? std::numeric_limits<int>::max() : 0;
}

}  // namespace Game
