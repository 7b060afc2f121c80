// Ways to the buildings and screens at home, which the other ways put together. Each begins wherever the player is.
#pragma once

#include <memory>

#include "game/data/enumerations/inventory_type.h"
#include "game/homebase/buildings/building_options.h"
#include "game/tutorial/guide/waypoint.h"

namespace Game {
class CategoryData;
class HomebaseItemInstance;
class InventoryQueueTimer;
class QuestInstance;
class UsableItemData;
class UsableItemInstance;
}  // namespace Game

namespace Game::Ways {

using Building = std::shared_ptr<HomebaseItemInstance>;

// The row of a list, and once that is chosen the button below the list.
Waypoint ToRowAndButton(const std::string& row, const std::string& category, const std::string& button);

// The journal
const QuestInstance* OwnQuest(std::string_view questID);
Waypoint ToJournalFor(const QuestInstance& quest, const std::string& button);
inline Waypoint ToClaim(const QuestInstance& quest) {
  return ToJournalFor(quest, "ClaimButton");
}

// Buildings
Building OwnBuilding(std::string_view keyword);  // its subcategory, or the row of one of its levels
bool IsASite(const Building& building);
bool IsAtWork(const Building& workshop);
Waypoint ToPanelOf(const Building& building, BuildingOptions option);
Waypoint ToPlace(const std::string& subCategoryID);  // a new one, for who can pay
Waypoint ToReveal(const Building& building);         // a wait while the builders are at work
Waypoint ToTakeOut(const Building& workshop, const InventoryQueueTimer& queue);  // or to make room for it
Waypoint ToCollectFrom(const Building& building);                                // a wait while nothing is ready
Waypoint ToAwait(const Building& producer, int amount);

// The item in its slot of an open menu. Some grids put it elsewhere than its inventory.
Waypoint ToSlotOf(const std::shared_ptr<UsableItemInstance>& item, InventoryType grid, int place);
Waypoint ToMove(const std::shared_ptr<UsableItemInstance>& item, InventoryType grid, int place);  // to the other grid
Waypoint ToPutOn(const std::shared_ptr<UsableItemInstance>& item);  // out of his backpack, also in a level

// Crafting
const UsableItemData* FirstItemOf(CategoryData* subCategory);
Waypoint ToCraftingOf(const CategoryData& subCategory);  // for one who can pay
Waypoint ToSmithingOf(const UsableItemInstance& item, const Building& smithy, const std::string& button);

}  // namespace Game::Ways
