#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/tutorial/guide/step.h"
#include "game/tutorial/guide/ways.h"
#include "game/tutorial/guide/ways_at_home.h"

namespace Game {

class CategoryData;
class HomebaseItemData;
class IInventoryItem;
class TimerInstance;

// What the player should do next, for each thing that he may want. All is worked out from what he has and where he is,
// so he may stray, close a screen or leave the game, and is picked up wherever he is. What he lacks comes first.
namespace Steps {

// What he is being led to get already: tables may lead back to the material that they begin with.
struct Trail {
  const void* Thing = nullptr;
  const Trail* Before = nullptr;

  bool Has(const void* thing) const { return Thing == thing || (Before && Before->Has(thing)); }
};

// Things of the trail that say how he gets the others
inline constexpr char asHeIs = 0;     // no place on the way asks him to get ready for it
inline constexpr char afterHall = 0;  // of nothing that his next hall is made of

// Materials, and what is built of them: steps_to_pay.cpp
Step Pay(const ResourceList& cost, const std::string& purpose, const Trail& trail = {});  // home, once he can
Step Get(ResourceData* resource, int missing = 1, const Trail& trail = {});
Step ReplaceTools(ResourceData* resource, const Trail& trail = {});  // for gathering that, or anything
Step Build(const std::string& subCategoryID, const Trail& trail = {});
Step Upgrade(const Building& building, const Trail& trail = {});
Step Craft(CategoryData* subCategory, const Trail& trail = {});
Step Reveal(const Building& building);       // a wait while the builders are at work
Step CollectFrom(const Building& building);  // a wait while nothing is ready; so with the next
Step TakeOutOf(const Building& workshop, const InventoryQueueTimer& queue);
Step Await(const Building& building, const std::optional<TimerInstance>& timer);
Step AwaitAt(const Building& producer, int amount);
ResourceList MissingRawMaterials(const ResourceList& cost);
int MissingFor(const ResourceList& cost);     // how many of them
bool GrowsWild(ResourceData* resource);       // in a land that is open to him
Building ProducerOf(ResourceData* resource);  // that he owns; may be none

// What his next hall asks for: steps_to_pay.cpp
const HomebaseItemData* NextLevelOf(const Building& building);  // may be none
ResourceList CostOfNextHall();                                  // nothing for the last one
bool HallCanSpare(const ResourceList& gift);
bool HasToGrowForHall(const Building& workshop);

// Outings: steps_to_places.cpp
Step ComeHome();  // nothing for one who is there
Step Enter(const Encounter& place, const Trail& trail = {});
Step EnterPlaceWith(const Ways::LevelWish& wish, const Trail& trail = {});
std::string FirstLand();  // where everybody begins, by its ID
Step GetReadyHereFor(const EncounterInstance& place,
                     const Trail& trail = {});  // in another one, out of what that holds

// What does he lack for a place? steps_to_get_ready.cpp
struct Demands {
  int Level = 1;
  bool HasBoss = false;
  bool IsFixed = false;  // it waits where it is, while others are chosen to suit the player
  bool IsFar = false;
  bool IsOnTheWay = false;    // he is out for what he lacks for another one
  bool IsHisOwnBase = false;  // that is raided
};
Step GetReadyFor(const Demands& place);
Step BandageHimself();  // in a level; who fights has no eye for that button

// Weapons: steps_to_arm.cpp
Step Arm();                                   // with what he has, or can make of what he has
Step ArmAtAnyPrice();                         // also out for what that costs
Step HaveWeaponOf(const CategoryData& kind);  // one that isn't broken
Step MakeWeapon(const CategoryData* kind);    // the simplest of that kind, or of all, that he can pay for
Step MakeWeaponAtAnyPrice(const CategoryData* kind);
Step MakeBestWeaponAgainst(int enemyLevel);  // of those that he can pay for

// The smith: steps_at_the_smith.cpp
Step Mend(const Item& item);    // raising the smithy for it, and gathering for the price
Step Better(const Item& item);  // the same, to its next level
Step MendBrokenWeapon();
Step MendWhatIsWorn(float most);             // what has no more than that left of its durability
Step BetterWhatIsWorn();                     // with what he has
Step HaveClothesSeenTo();                    // mended or bettered, with what he has
Step AwaitSmith();                           // who works on something of his
bool CouldBeMendedToWear(const Item& item);  // in the smithy as it is

// What is his but isn't on him: steps_to_fetch.cpp
Step FetchWhatIsHis();                           // that he could wear, in the storehouse or lost
Step HouseScouts();                              // who look for what he loses; out of what he has
Step HouseScoutsAtAnyPrice(const Trail& trail);  // for one who has lost something
Step Fetch(const Item& item);                    // out of the storehouse
Step PutAway(const Item& item);                  // into the storehouse
Step Move(std::string_view verb, const UsableItemInstance& item, const Waypoint& slot, const Waypoint& wayThere);

// Room in his backpack: steps_to_make_room.cpp
Step MakeRoomFor(const IInventoryItem& wanted);  // impossible while the storehouse is full
inline bool CanHaveRoomFor(const IInventoryItem& wanted) {
  return MakeRoomFor(wanted).Is != Step::Case::Impossible;
}
Step MakeRoomAtAnyPrice(const IInventoryItem& wanted);  // then something is given up for good
Step MakeRoomInStoreFor(const IInventoryItem& wanted);  // for what workshops make, even while his backpack has room
Step TakeApart(const Item& item);
Step PutMaterialsAway();

// Objectives: steps_of_quests.cpp
inline constexpr std::string_view questOfSpares = "Repeat_SpareBillhook";  // its reward waits after each death
Step ObjectiveOf(const QuestInstance& quest, const Trail& trail = {});
Step Claim(const QuestInstance& quest);
Step Rummage();     // for things that nobody makes or gathers
Step GatherHere();  // of what the level still has, what he owns least of

// At home, though no quest asks for it: steps_to_improve.cpp
using Test = std::function<bool(const Step&)>;
Step SmallThings(const Test& isOpen = &Step::IsToDo);  // done at once: finished buildings, letters, free offers
Step TradeTokens();                                    // for the season's next reward
Step Study();
Step WorkForBuilders();  // that he can pay for
Step GuardBase();        // with watchtowers; also out for what they cost
// A building, or its next level. The builders get to one after the other, so its cost has all that comes before it.
struct Savings {
  const HomebaseItemData* Row = nullptr;
  ResourceList Cost{};
};
std::vector<Savings> ToSaveFor();  // the most useful first
Step SaveFor(const Savings& goal);
Step WorkAtHomeForHall();                    // what he can do for the next one without an outing
std::vector<ResourceData*> WildMaterials();  // the scarcest first
Step StockUpOn(ResourceData& material);

}  // namespace Steps
}  // namespace Game
