/*
 * Finds the first building record under each of five category roles when the object is made and
 * keeps the pointers, and maps keys of weapon mods to image paths.
 */
#include "game/ui/hub/meta_data_manager.h"

#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/tables/building_tables.h"

namespace Game::UI {

// With several records under one role the order of GetBuildings decides.
static HomebaseItemData* FirstBuildingRecord(const CategoryData* role) {
  for (HomebaseItemData* building : MetaData().Buildings.GetBuildings()) {
    if (IsCategory(role, building->SubCategory())) return building;
  }
  return nullptr;
}

// The tables and the category roles have to be there before this runs, since nothing is looked up
// again later.
MetaDataManager::MetaDataManager()
    : BUILDING_HQ(FirstBuildingRecord(CategoryRoles().HQ())),
      BUILDING_TOOLSHED(FirstBuildingRecord(CategoryRoles().Workbench())),
      BUILDING_ARMORY(FirstBuildingRecord(CategoryRoles().Armory())),
      BUILDING_GUNSMITH(FirstBuildingRecord(CategoryRoles().Gunsmith())),
      WELL(FirstBuildingRecord(CategoryRoles().Well())) {}

// Keys are compared exactly: "clipSize" with a small c gets the image of damage.
std::string MetaDataManager::GetHardCodedModsImage(std::string_view key) {
  if (key == "AttackSpeed") return "2d/WeaponsMods/attackSpeed_icon";
  if (key == "ClipSize") return "2d/WeaponsMods/clipSize_icon";
  if (key == "Range") return "2d/WeaponsMods/optimalRange_icon";
  if (key == "ReloadTime") return "2d/WeaponsMods/reloadingTime_icon";
  return "2d/WeaponsMods/damage_icon";
}

}  // namespace Game::UI
