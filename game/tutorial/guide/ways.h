#pragma once

#include <memory>
#include <optional>

#include "game/data/enumerations/rarity.h"
#include "game/tutorial/guide/waypoint.h"

namespace Game {

class EncounterInstance;
class HomebaseItemData;
class ITargetable;
class MapRegionInstance;
class QuestInstance;
class ResourceData;
class ResourceList;
class UsableItemInstance;

// Each way answers its next waypoint from where the player is now. None remembers anything, so he may stray, close a
// screen or leave the game, and is picked up wherever he is.
namespace Ways {

// What is left out may be anything.
struct LevelWish {
  ResourceData* Resource = nullptr;
  std::string RegionID{};
  int LeastLevel = 1;
};

Waypoint ToObjectiveOf(const QuestInstance& quest);  // ways_to_objectives.cpp

// ways_to_prepare.cpp
inline constexpr std::string_view questOfSpares = "Repeat_SpareBillhook";  // its reward waits after each death
Waypoint PreparedFor(const Waypoint& outing, bool isJourney = true);       // what it needs comes before the way there
bool IsAboutToFall();                                                      // and would lose all that he carries
bool IsArmed();  // whatever he holds now; hands and what is broken don't count
bool HasASpareWeapon();
bool IsShortOfWater();                  // for a journey
std::optional<Waypoint> ToRearm();      // none for one who is armed or can't be; or a wait for the smith
ResourceList PriceOfArms();             // of the simplest that he could make
Waypoint ToMendWhatIsWorn(float most);  // at home, what has no more than that left of its durability
Waypoint ToGetReadyForBoss();
// The higher level, then the rarer one. What is broken is worth nothing.
std::pair<int, Rarity> WorthOf(const std::shared_ptr<UsableItemInstance>& item);
bool IsBetterThanWorn(const std::shared_ptr<UsableItemInstance>& item);  // only weapons and gear are
Waypoint ToWhatIsHis();  // that he could wear, in the storehouse or lost: ways_after_a_fall.cpp

// At home, what is worth doing though no quest asks for it: ways_to_improve.cpp
Waypoint ToSmallThings();  // finished buildings, letters and free offers
Waypoint ToStudy();
struct Work {
  Waypoint Next{};
  std::string Row{};  // of a new building in the menu, as a redirection
};
Work WorkForBuilders();                   // that he can pay for
const HomebaseItemData* NextToSaveFor();  // the building, or its next level; may be none
ResourceData* ScarcestMaterial();         // may be none
Waypoint ToStockUpOn(ResourceData& material);
Waypoint ToSaveFor(const HomebaseItemData& row);  // from anywhere

// Between the base, the map and the levels: ways_between_places.cpp
Waypoint Home();  // nothing for one who is there; so with the next
Waypoint ToMap();
bool IsOnTheRoad();                                                   // he walks on the map, and has nothing to touch
Waypoint Into(const std::shared_ptr<EncounterInstance>& encounter);   // nothing for one who is in it
std::shared_ptr<EncounterInstance> PlaceWith(const LevelWish& wish);  // that he knows; may be none
bool IsNearby(const EncounterInstance& place);                        // he gets there without water
Waypoint ToLookFor(const LevelWish& wish);                            // a new one, where there is room for it
Waypoint ToUnlock(const MapRegionInstance& region);
Waypoint OutOfMenu();
bool HasRoomFor(const UsableItemInstance& item);
Engine::GameObject* Himself();             // as he is seen at home or on the map; may be none
bool BringIntoView(const Waypoint& next);  // of the base or the map; true if the view may stay as it is

// ways_in_level.cpp
bool IsInLevel();
bool IsInRaid();  // who leaves it has lost
bool IsFightingBesideFriends();
// Each way to something leads out when the level has no more.
Waypoint ToHarvest(ResourceData* resource);
Waypoint ToContainer();
Waypoint ToEnemy();
Waypoint ToSpeaker(const std::string& name);  // who has something to say; without a name, anybody
Waypoint ToTakeAlong();  // somebody who would join him: the handshake
Waypoint OutOfLevel();
const ITargetable* EnemyInReach();  // of the weapon in the player's hand; else none

// Beside an exit that lies between, as who lingers there leaves: ways_round_exits.cpp
Engine::Vector3 NextStepTo(const Engine::GameObject& goal);

}  // namespace Ways
}  // namespace Game
