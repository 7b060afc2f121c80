// Ways to what things cost, and to what is built of it. Each begins wherever the player is.
#pragma once

#include <memory>
#include <string>

#include "game/tutorial/guide/ways.h"
#include "game/tutorial/guide/ways_at_home.h"

namespace Game::Ways {

Waypoint ToPay(const ResourceList& cost, const std::string& purpose);  // home, for one who can pay
Waypoint ToGet(ResourceData* resource);
bool CanBeHad(ResourceData* resource);
bool GrowsWild(ResourceData* resource);  // in a land that is open to him

// These lead to what is lacking first.
Waypoint ToBuild(const std::string& subCategoryID);
Waypoint ToUpgrade(const Building& building);
Waypoint ToCraft(CategoryData* subCategory);
Waypoint ToEnter(const std::shared_ptr<EncounterInstance>& place);
Waypoint ToLevelWith(const LevelWish& wish);

}  // namespace Game::Ways
