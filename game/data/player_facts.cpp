/*
 * Gives static data access to facts about the player, with a fallback for when no profile
 * component exists. It also holds the default answer for storage capacity.
 */
#include "game/data/player_facts.h"

#include <limits>

#include "game/core/global_components_accessor.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"

namespace Game {

const IPlayerFacts& PlayerFacts() {
  // The fallback is static because a reference to it is returned and must outlive the call.
  static const IPlayerFacts emptyProfile;
  return GlobalComponentsAccessor::GetGlobalComponentOr(emptyProfile);
}

// Without buildings only the currencies that need none have room.
int IPlayerFacts::GetStorageCapacity(CategoryData* subCategory) const {
  const auto* metaData = FindMetaData();
  // Without the category roles no currency can be recognised, so the capacity is 0.
  const CategoryDefinitionData* roles = metaData ? metaData->CategoryDefinitions : nullptr;
  const bool isUnlimited =
      roles && (IsCategory(roles->HardCurrency(), subCategory) || IsCategory(roles->FactionCurrency(), subCategory));
  return isUnlimited ? std::numeric_limits<int>::max() : 0;
}

}  // namespace Game
