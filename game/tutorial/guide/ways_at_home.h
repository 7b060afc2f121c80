// Ways to the buildings and screens at home, which the other ways put together. Each begins wherever the player is.
#pragma once

#include <string>

#include "game/core/owned_things.h"
#include "game/data/enumerations/inventory_type.h"
#include "game/homebase/buildings/building_options.h"
#include "game/tutorial/guide/waypoint.h"

namespace Game {
class CategoryData;
class InventoryQueueTimer;
class ResourceData;
class UsableItemData;
class WeaponData;
}  // namespace Game

namespace Game::Ways {

// The row of a list, and once that is chosen the button below the list.
Waypoint ToRowAndButton(const std::string& row, const std::string& category, const std::string& button);

// The journal
const QuestInstance* OwnQuest(std::string_view questID);
Waypoint ToJournalFor(const QuestInstance& quest, const std::string& button);

// Buildings
Building OwnBuilding(std::string_view keyword);  // its subcategory, or the row of one of its levels
bool IsASite(const Building& building);
bool IsAtWork(const Building& workshop);
bool IsHidden(const Building& building);  // by others, wherever the camera is
Waypoint ToPanelOf(const Building& building, BuildingOptions option);
Waypoint ToPlace(const std::string& subCategoryID);  // a new one, for who can pay
Waypoint ToEndPlacing();                             // of one that he has begun to place or to move
Waypoint ToTransform(const Building& workshop, const ResourceData& output);

std::string TabOf(const IInventoryItem& item);  // of the backpack and the storehouse
// The item in its slot of an open menu. Some grids put it elsewhere than its inventory.
Waypoint ToSlotOf(const Item& item, InventoryType grid, int place);
// To a button of its menu: out of his backpack, also in a level.
Waypoint ToUse(const Item& item, const std::string& button);
inline Waypoint ToPutOn(const Item& item) {
  return ToUse(item, "EquipButton");
}

// Crafting
const UsableItemData* FirstItemOf(CategoryData* subCategory);
Waypoint ToCraftingOf(const CategoryData& subCategory);  // for one who can pay
Waypoint ToMakeWeapon(const WeaponData& weapon, const Building& workbench);
Waypoint ToSmithingOf(const UsableItemInstance& item, const Building& smithy, const std::string& button);

}  // namespace Game::Ways
