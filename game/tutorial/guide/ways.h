#pragma once

#include <memory>

#include "game/tutorial/guide/waypoint.h"

namespace Game {

class EncounterInstance;
class ITargetable;
class MapRegionInstance;
class QuestInstance;
class ResourceData;

// Each way answers its next waypoint from where the player is now. None remembers anything, so he may stray, close a
// screen or leave the game, and is picked up wherever he is.
namespace Ways {

// What is left out may be anything.
struct LevelWish {
  ResourceData* Resource = nullptr;
  std::string RegionID{};
};

Waypoint ToObjectiveOf(const QuestInstance& quest);  // ways_to_objectives.cpp

// Between the base, the map and the levels: ways_between_places.cpp
Waypoint Home();  // nothing for one who is there; so with the next
Waypoint ToMap();
Waypoint Into(const std::shared_ptr<EncounterInstance>& encounter);  // nothing for one who is in it
Waypoint IntoLevelWith(const LevelWish& wish);
Waypoint ToUnlock(const MapRegionInstance& region);
Waypoint OutOfMenu();
void BringIntoView(Engine::GameObject& object);  // of the base or the map, unless it is well on screen

// ways_in_level.cpp
bool IsInLevel();
Waypoint ToHarvest(ResourceData* resource);  // these two lead out when the level has no more
Waypoint ToEnemy();
Waypoint OutOfLevel();
const ITargetable* EnemyInReach();  // of the weapon in the player's hand; else none

}  // namespace Ways
}  // namespace Game
