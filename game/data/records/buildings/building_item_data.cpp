/*
 * Builds an entry of the build menu and decides once, in the constructor, whether the building can
 * be built. A later change of the player's buildings needs a new entry.
 */
#include "game/data/records/buildings/building_item_data.h"

#include "engine/base/text.h"
#include "game/data/player_facts.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/items/category_data.h"

namespace Game {

BuildingItemData::BuildingItemData(HomebaseItemData* building, const BuildingLimits& limits, bool buildable)
    : building_(building), limits_(limits) {
  SetID(building->ID());
  // A limit of 0 means no limit. With a limit of 3, two buildings leave room and three don't.
  const bool hasRoom = LimitForLevel() == 0 || CurrentCount() < LimitForLevel();
  // The debug setting overrides both the limit and the caller's flag.
  isBuildable_ = (buildable && hasRoom) || PlayerFacts().UnlocksAllBuildings();
}

std::string ToText(const BuildingItemData& item) {
  const CategoryData* subCategory = item.Building()->SubCategory();
  return Engine::Format("BuildingItemData SubCategory = {0}, Level = {1} HQLevel = {2}",
                        subCategory ? subCategory->Name() : "", item.Building()->Level(), item.Building()->HQLevel());
}

}  // namespace Game
