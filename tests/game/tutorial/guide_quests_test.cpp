// Each quest that he can track
#include "settler.h"

namespace Game {
namespace {

using enum EObjectiveType;

// Makes the settler follow a quest with an objective of this type and asks for the step towards
// it. Follow has to yield an objective, since its result is dereferenced at once. What the
// keywords stand for depends on the type: a building, a place, or a number and a kind of weapon.
Step ForQuest(Settler& he, const char* id, EObjectiveType type, std::vector<std::string> keywords) {
  return Steps::ObjectiveOf(*he.Follow(id, type, std::move(keywords)));
}

// Each row holds a name, a function that prepares the settler and asks, and the deed expected. The
// calls in a function build on one another, so their order matters.
const Player quests[] = {
    {"CraftsAnything",
     [](Settler& he) {
       he.Have({{"Fibre", 9}});
       return ForQuest(he, "Daily_Crafter", CraftItem, {});
     },
     "craft HealthPack"},
    {"TakesThingsApart",
     [](Settler& he) {
       he.Wear({"Billhook_02", "Longbow_02", "Revolver_02"});
       he.Carry("Billhook_01");
       return ForQuest(he, "Daily_Salvager", RecycleItem, {});
     },
     "take apart Billhook_01"},
    {"WouldRatherKeepHisBrokenRifle",
     [](Settler& he) {
       // The spare to be given up is carried last, behind a broken rifle and a better billhook, so
       // neither its place in the backpack nor being broken decides.
       he.Wear({"Billhook_02", "Longbow_02", "Revolver_02"});
       he.CarryBroken("PatrolRifle_04");
       he.Carry("Billhook_02");
       he.Carry("Billhook_01");
       return ForQuest(he, "Daily_Salvager", RecycleItem, {});
     },
     "take apart Billhook_01"},
    {"HuntsWithABowThatHeCarries",
     [](Settler& he) {
       he.Wear({"Billhook_02"});
       he.Carry("Longbow_01");
       return ForQuest(he, "Daily_Archer", WeaponKills, {"5", "Longbow_Name"});
     },
     "put on Longbow_01"},
    {"HuntsWithABowAndWearsThreeBetterWeapons",
     [](Settler& he) {
       // With one weapon on him, as in the row before, he is told to put on the bow. Here three
       // better ones are worn and the bow would push one out, so he sets off with it in his
       // backpack.
       he.Wear({"Billhook_02", "Billhook_02", "Revolver_02"});
       he.Carry("Longbow_01");
       he.Know("AlderGrove", 1);
       return ForQuest(he, "Daily_Archer", WeaponKills, {"5", "Longbow_Name"});
     },
     "enter AlderGrove"},  // there he puts it on
    {"HasHisBowAtHandAndABillhookInHand",
     [](Settler& he) {
       he.Wear({"Billhook_02", "Longbow_01"});
       Profile().Outing.SetCurrentEncounter(he.Know("AlderGrove", 1));
       return ForQuest(he, "Daily_Archer", WeaponKills, {"5", "Longbow_Name"});
     },
     "nothing"},  // but to fight, and no enemy is there
    {"LooksForStars",
     [](Settler& he) {
       he.Wear({"Billhook_02"});
       he.Know("AlderGrove", 1);
       return ForQuest(he, "Weekly_Explorer", EncounterStarsCompletion, {"1", "12"});
     },
     "enter AlderGrove"},
    {"HasNoRoomForWhatLiesInLockers",
     [](Settler& he) {
       // A place for the quest is known and he is armed; the full store of hides alone stands in
       // the way.
       he.Wear({"Billhook_02"});
       he.Know("MillRuins", 2);
       he.TakeAllRoomForMaterialsWith("Hide");
       return ForQuest(he, "Daily_Scavenger", ItemLooted, {"MadeMaterial"});
     },
     "impossible"},
    {"HasPlanksForTheCircle",
     [](Settler& he) {
       he.Have({{"Plank", 8}});
       return ForQuest(he, "Faction01_Tokens", OfferingResources, {"Plank"});
     },
     "hand over Plank"},
    {"MustRaiseTheHallForTheQuestThatKeepsItFromBeingRaised",
     [](Settler& he) {
       // The buildings he has are cleared first, so that the hall of level 2 is the one that is
       // looked at.
       Profile().Homebase.Buildings.clear();
       he.Own("Headquarters_2");
       return ForQuest(he, "Story01_Rimeheath", BuildingAtLevel, {"Headquarters"});
     },
     "impossible"},
    {"HasNoFoodForThePlaceAndNothingThatGrowsAny",
     [](Settler& he) {
       he.Wear({"Billhook_02"});
       he.EatAll();
       he.Know("AlderGrove", 1);
       he.Know("TollBridge", 3, "Rimeheath");
       return ForQuest(he, "Story01_Rimeheath", EncounterStarted, {"TollBridge"});
     },
     "enter AlderGrove"},
    {"LooksForRunaWithoutAWeapon",
     [](Settler& he) {
       // Workbench, wood and stone are enough for a billhook, and being unarmed comes before the
       // camp that the quest names.
       he.Own("Workbench_1");
       he.Have({{"Wood", 10}, {"Stone", 10}});
       he.Know("RunasCamp", 1);
       return ForQuest(he, "Side_Runa", EncounterStarted, {"RunasCamp"});
     },
     "make Billhook_01"},
    {"WasThrownOutOfTheLongestNightAndHasNoTower",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
       he.Have({{"Wood", 50}, {"Stone", 50}, {"Plank", 20}});
       he.Know("LongNight", 1);
       return ForQuest(he, "Weekly_LongNight", EncounterCompleted, {"LongNight"});
     },
     "build Watchtower"},
};

// GoogleTest builds the test names from what NameOf returns, so the names in the table must be
// unique and made of letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(Quests, GuideAnswer, testing::ValuesIn(quests), &NameOf);

}  // namespace
}  // namespace Game
