/*
 * Works out to which of the player's buildings an objective's button should lead. The given ID is
 * resolved to a category, a resource is also traced through the recipes to the building that makes
 * it, and the homebase is then asked for a building that fits. The answer is the prefix followed
 * by that building's sub-category ID.
 */
#include "game/quests/tasks/redirection_action_task_objective.h"

#include "engine/reflect/description.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/recipe_tables.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/player_profile_component.h"

namespace Game {

static const Engine::Described<RedirectionActionTaskObjective> redirectionActionTaskObjectiveClass(
    "Game.RedirectionActionTaskObjective");

void RedirectionActionTaskObjective::Describe(Engine::ClassDescription<RedirectionActionTaskObjective>& about) {
  about.Base<HighlightingObjective>();
}

// Only resources have such a building here, and the first transformation whose output contains the
// resource decides. A null item is fine, as dynamic_cast turns it into null again;
// CreateRedirection relies on that when the ID names a category.
static CategoryData* ProducingBuildingOf(UsableItemData* item) {
  auto* resource = dynamic_cast<ResourceData*>(item);
  if (!resource) return nullptr;
  for (const TransformationData* transformation : MetaData().Recipes.GetTransformationData(nullptr)) {
    if (transformation->Output().Contains(resource)) return transformation->SubCategory();
  }
  return nullptr;
}

std::string RedirectionActionTaskObjective::CreateRedirection(const std::string& id,
                                                              const std::string& prefixRedirection,
                                                              InventoryType inventoryType) {
  UsableItemData* item = MetaData().GetItemByID(id);
  // An ID that names an item is never tried as a category, even if that item has none; the result
  // is then empty.
  CategoryData* category = item ? item->Category() : MetaData().GetExistingCategory(id);
  if (!category) return {};
  const auto building = Profile().Homebase.GetBuildingByInventory(inventoryType, category, ProducingBuildingOf(item));
  return building ? prefixRedirection + IDOf(building->SubCategory()) : "";
}

}  // namespace Game
