#pragma once

#include <string>

#include "game/core/owned_things.h"
#include "game/tutorial/guide/waypoint.h"

namespace Game {

class IInventoryItem;
class ITargetable;
class MapRegionInstance;
class ResourceData;

// Where the player is to touch next on the way to something, from where he is now.
namespace Ways {

// What is left out may be anything.
struct LevelWish {
  ResourceData* Resource = nullptr;
  std::string RegionID{};
  int LeastLevel = 1, MostLevel = 99;
  std::string OtherThan{};  // a place that he is tired of
};

// Between the base, the map and the levels: ways_between_places.cpp
Waypoint Home();  // nothing for one who is there; so with the next
Waypoint ToMap();
bool IsOnTheRoad();  // he walks on the map, and has nothing to touch
bool IsAtRestOnMap();
Waypoint Into(const Encounter& encounter);           // nothing for one who is in it
Encounter PlaceWith(const LevelWish& wish);          // that he knows; may be none
bool IsChosen(const EncounterInstance& place);       // on the map, by his tap
bool IsOpen(const Encounter& place);                 // for who gets there and can pay
bool IsNearby(const EncounterInstance& place);       // he gets there without water
bool IsWithinReach(const EncounterInstance& place);  // also with the water that he has
bool HasRoomForNewPlace(const LevelWish& wish);
Waypoint ToLookFor(const LevelWish& wish);
Waypoint ToUnlock(const MapRegionInstance& region);
Waypoint OutOfMenu();
bool HasRoomFor(const IInventoryItem& item);  // on him, or in his stores if it is kept there
int WaterMissingForAJourney();
Engine::GameObject* Himself();                   // as he is seen at home or on the map; may be none
Waypoint ToViewFromAbove(const Waypoint& next);  // for who walks about his base, and doesn't see it from there
bool BringIntoView(const Waypoint& next);        // of the base or the map; true if the view may stay as it is

// ways_in_level.cpp
bool IsInLevel();
bool IsInRaid();       // who leaves it has lost
bool IsAboutToFall();  // and would lose all that he carries
bool IsUnderAttack();
bool HeadsFor(const Waypoint& marked);  // on his feet
bool HasCompanions();                   // who fight beside him, be they players or not
bool IsFightingBesideFriends();
Waypoint ToBandage();  // for who is hurt and carries one
// Each way to something leads out when the level has no more.
Waypoint ToHarvest(ResourceData* resource);
Waypoint ToContainer();
Waypoint ToHunt(ResourceData* resource);  // an animal that has it; nothing when there is none
Waypoint ToEnemy();
Waypoint ToTakeInHand(const UsableItemInstance& weapon);  // nothing once he has
Waypoint ToSpeaker(const std::string& name);              // who has something to say; without a name, anybody
Waypoint ToTakeAlong();                                   // somebody who would join him: the handshake
Waypoint OutOfLevel();
const ITargetable* EnemyInReach();  // of the weapon in the player's hand; else none

// Beside an exit that lies between, as who lingers there leaves: ways_round_exits.cpp
Engine::Vector3 NextStepTo(const Engine::GameObject& goal);

}  // namespace Ways
}  // namespace Game
