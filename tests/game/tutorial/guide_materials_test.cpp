// Who lacks materials, or what is made of them
#include "settler.h"

namespace Game {
namespace {

// Each row has a name, a function that prepares the player and returns the guide's step, and the
// deed expected of it. Neighbouring rows often differ in a single circumstance, and that
// difference is what changes the answer. The figures fit a sawpit load of 12 wood that gives 4
// planks.
const Player materials[] = {
    {"LacksPlanksAndHasWood",
     [](Settler& he) {
       he.Own("Sawpit_1");
       // Enough for a load of 12, so no trip is needed.
       he.Have({{"Wood", 20}});
       return he.Lack("Plank");
     },
     "make Plank"},
    {"LacksWood",
     [](Settler& he) {
       he.Own("Sawpit_1");
       he.Wear({"Billhook_01"});
       // With no wood in stock, the want of planks is followed back through the recipe to a place
       // that yields it.
       he.Know("AlderGrove", 1);
       return he.Lack("Plank");
     },
     "enter AlderGrove"},
    {"HasPlanksReadyAndKnowsNoWoods",
     [](Settler& he) {
       he.HavePlanksReady();
       // No place for wood is known, but the finished planks can be had at once, so the second
       // want decides the answer.
       return he.LackBoth("Wood", "Plank");
     },
     "collect from Sawpit"},
    {"NeedsPlanksToMakePlanks",
     [](Settler& he) {
       he.Own("Sawpit_1");
       // All three rows are changed, since one left alone could still offer planks made of wood.
       // Planks now need planks, and the search has to end instead of going round.
       for (const char* row : {"Sawpit1_Plank", "Sawpit2_Plank", "Sawpit3_Plank"}) {
         he.ChangeRecipe(row, R"({"Recipe": "Plank:1"})");
       }
       return he.Lack("Plank");
     },
     "impossible"},
    {"NeedsBricksForPlanksAndPlanksForBricks",
     [](Settler& he) {
       he.Own("Sawpit_1");
       he.Own("Furnace_1");
       // The same circle through two buildings: planks need bricks, and bricks need planks.
       for (const char* row : {"Sawpit1_Plank", "Sawpit2_Plank", "Sawpit3_Plank"}) {
         he.ChangeRecipe(row, R"({"Recipe": "Brick:1"})");
       }
       he.ChangeRecipe("Furnace1_Brick", R"({"Recipe": "Plank:1"})");
       return he.Lack("Plank");
     },
     "impossible"},
    {"HasNoRoomForANewAxe",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Wear({"Billhook_01"});
       // Worn tools take up the room for tools. He has the materials and a workbench for a new
       // axe, yet he is sent out rather than told to craft what he cannot carry.
       for (const char* tool : {"Axe_01", "Axe_01", "Pickaxe_01", "Pickaxe_01"}) he.CarryWorn(tool, 1);
       he.Have({{"Wood", 10}, {"Stone", 10}});
       he.Know("AlderGrove", 1);
       return he.Lack("Wood");
     },
     "enter AlderGrove"},
    {"HasNoToolsAndNothingToMakeThemOf",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Wear({"Billhook_01"});
       // Two places are known in different lands. Without tools or the means to make them, he is
       // expected to go to the grove.
       he.Know("ReedHamlet", 1, "Sunkenmere");
       he.Know("AlderGrove", 1);
       return he.Lack("Stone");
     },
     "enter AlderGrove"},
    {"IsSentWhereNobodyIsLetInAfterTheQuest",
     [](Settler& he) {
       he.Wear({"Billhook_03"});
       he.Know("AlderGrove", 1);
       const Settler::Place mill = he.Know("OldMill", 1);
       // The mill gets a quest, which is then completed. Enter is asked for the mill itself and
       // must still answer with another place.
       mill->SetQuestInstance(he.Follow("Story01_Rimeheath", EObjectiveType::EncounterStarted, {"OldMill"}));
       mill->QuestInstance->State = EQuestState::Completed;
       return Steps::Enter(mill);
     },
     "enter AlderGrove"},
    {"NeedsWhatNoLandYields", [](Settler& he) { return he.Lack("SilentRadio"); }, "impossible"},
    {"CanQueueAnotherLoad",
     [](Settler& he) {
       he.Own("Sawpit_1");
       he.Have({{"Wood", 40}});
       // One load takes 12 of the 40 wood and promises 4 of the 8 planks. The 28 left are enough
       // to queue another.
       he.SawPlanks();
       return he.Lack("Plank", 8);
     },
     "make Plank"},
    {"LacksWoodForTheNextLoadWhileHisSawpitIsAtWork",
     [](Settler& he) {
       he.Own("Sawpit_1");
       he.Wear({"Billhook_01"});
       he.Know("AlderGrove", 1);
       // Exactly one load: once it is being sawn nothing is left, and its 4 planks cover only half
       // of the 8.
       he.Have({{"Wood", 12}});
       he.SawPlanks();
       return he.Lack("Plank", 8);
     },
     "enter AlderGrove"},
    {"LacksWoodForTheNextLoadAndHasOneReady",
     [](Settler& he) {
       // He is as short of wood as in the row before, but a finished load is waiting, and
       // collecting it comes before a trip.
       he.HavePlanksReady();
       he.Know("AlderGrove", 1);
       return he.Lack("Plank", 8);
     },
     "collect from Sawpit"},
    {"LacksStoneForBricksAndHasOreToSmeltMeanwhile",
     [](Settler& he) {
       he.Own("Furnace_1");
       he.Wear({"Billhook_01"});
       he.Know("AlderGrove", 1);
       // There is no stone for bricks, but ore and wood for iron. What can be made now goes before
       // the trip for the other material.
       he.Have({{"IronOre", 12}, {"Wood", 8}});
       return he.LackBoth("Brick", "IronBar");
     },
     "make IronBar"},
    {"HasOneOfTwoLoadsReady",
     [](Settler& he) {
       he.Own("Sawpit_1");
       he.Have({{"Wood", 24}});
       he.SawPlanks();
       he.SawPlanks();
       // Of the two loads one is done. He needs 8 planks, so both count, and he waits instead of
       // collecting 4.
       he.FinishALoad();
       return he.Lack("Plank", 8);
     },
     "await Sawpit"},
    {"HasPlanksReadyAndRoomOnlyInHisBackpack",
     [](Settler& he) {
       he.Own("Stash_1");
       he.HavePlanksReady();
       // Only the store is full, so a stack can move from there into the backpack and nothing has
       // to be thrown away.
       he.FillStoreWith("Hide");
       return he.Lack("Plank");
     },
     "fetch Hide"},
    {"HasPlanksReadyNoRoomAnywhereAndMostlyHides",
     [](Settler& he) {
       he.Own("Stash_1");
       he.HavePlanksReady();
       he.FillStoreWith("Hide");
       // The single hide goes in before the stone takes the remaining room; afterwards there would
       // be no place for it.
       he.Have({{"Hide", 1}});
       he.TakeAllRoomForMaterialsWith("Stone");
       return he.Lack("Plank");
     },
     "throw away Hide"},
    {"HasPlanksReadyAndHasGivenUpAStackForThem",
     [](Settler& he) {
       he.Own("Stash_1");
       he.HavePlanksReady();
       he.TakeAllRoomForMaterialsWith("Hide");
       // Takes one stack out of the full backpack. With that room he can carry a stack from the
       // store, so he is no longer told to throw anything away.
       const auto carried = Profile().Inventories.GetBackpackResources();
       carried->TryRemoveItem(*carried->GetAllItems().front(), -1);
       return he.Lack("Plank");
     },
     "fetch Hide"},
    {"HasPlanksReadyNoRoomAnywhereAndAFewPlanks",
     [](Settler& he) {
       he.Own("Stash_1");
       he.HavePlanksReady();
       // The plank is there to show that what he lacks is not what he is told to throw away,
       // however little of it he has.
       he.Have({{"Plank", 1}, {"Hide", 1}});
       he.TakeAllRoomForMaterialsWith("Hide");
       return he.Lack("Plank", 8);
     },
     "throw away Hide"},
    {"HasPlanksReadyNoRoomAnywhereAndHisStorehouseRaised",
     [](Settler& he) {
       he.HavePlanksReady();
       // Here the stash comes after the sawpit, because it is the last building that is raised
       // below. It also has to stand before all the room is filled.
       he.Own("Stash_1");
       he.TakeAllRoomForMaterialsWith("Hide");
       he.BeginToRaiseTheLast();
       return he.Lack("Plank");
     },
     "await Stash"},
    {"HasFetchedAStackForTheLoadsThatAreReady",
     [](Settler& he) {
       he.Own("Stash_1");
       he.FillStoreWith("Hide");
       const auto stored = Profile().Inventories.GetStashResources();
       // Leaves room for one stack in the store while he carries hides. Putting them back would
       // fill the very room that he has just made, and he would fetch them again without end.
       stored->TryRemoveItem(*stored->GetAllItems().front(), -1);
       he.Have({{"Hide", 20}});
       return Steps::PutMaterialsAway();
     },
     "impossible"},
    {"HasAllThatHeNeedsReady",
     [](Settler& he) {
       he.Own("Sawpit_1");
       he.Have({{"Wood", 24}});
       he.SawPlanks();
       he.SawPlanks();
       he.FinishALoad();
       // The same two loads as in the row that waits, but 4 planks are enough, and the finished
       // load covers them.
       return he.Lack("Plank", 4);
     },
     "collect from Sawpit"},
    {"HasEnoughInTheMaking",
     [](Settler& he) {
       he.Own("Sawpit_1");
       he.Have({{"Wood", 40}});
       // One load at work yields the 4 planks, so no second is started although 28 wood remain.
       he.SawPlanks();
       return he.Lack("Plank", 4);
     },
     "await Sawpit"},
    {"LacksPowderWhileHisFurnaceSmeltsIron",
     [](Settler& he) {
       he.Own("Furnace_2");
       he.Have({{"IronOre", 12}, {"Wood", 8}, {"Saltpetre", 8}, {"Resin", 4}});
       // The stock is given before the iron is begun. A furnace at work can still take powder into
       // its queue.
       he.Begin("Furnace2_IronBar");
       return he.Lack("Powder", 8);
     },
     "make Powder"},
    {"LacksBricksAndHisFurnaceIsTooLowForHisNextHall",
     [](Settler& he) {
       he.LiveAtHall(4);
       he.Own("Furnace_1");
       he.Have({{"Stone", 12}, {"Brick", 20}, {"IronBar", 8}});
       // He has the bricks and the iron to raise the furnace, so that goes before making 60 bricks
       // in a furnace too low for his next hall.
       return he.Lack("Brick", 60);
     },
     "raise Furnace"},
    {"LacksIronToRaiseHisFurnaceAndHasStoneForIt",
     [](Settler& he) {
       he.LiveAtHall(4);
       he.Own("Furnace_1");
       he.Wear({"Billhook_03"});
       he.Know("IceQuarry", 1, "Rimeheath");
       // The same hall and furnace without iron. Raising is out of reach for now, so he uses his
       // stone instead of leaving for the quarry.
       he.Have({{"Stone", 12}, {"Brick", 20}});
       return he.Lack("Brick", 60);
     },
     "make Brick"},
    {"LacksBricksForTheFurnaceItself",
     [](Settler& he) {
       he.LiveAtHall(4);
       he.Own("Furnace_1");
       // This time the iron is there and the bricks are not. The first bricks go toward the
       // furnace itself.
       he.Have({{"Stone", 12}, {"IronBar", 8}});
       return he.Lack("Brick", 60);
     },
     "make Brick"},
    {"HasToRaiseAFurnaceThatIsAtWork",
     [](Settler& he) {
       he.LiveAtHall(4);
       he.Own("Furnace_1");
       he.Have({{"Stone", 12}, {"Brick", 20}, {"IronBar", 8}});
       // A furnace at work cannot be raised, so the answer is to wait for it although the
       // materials are at hand.
       he.Begin("Furnace1_Brick");
       return he.Lack("Powder", 8);
     },
     "await Furnace"},
    {"LacksOreForAFurnaceThatIsBeingRaised",
     [](Settler& he) {
       he.Wear({"Billhook_03"});
       he.Know("IceQuarry", 1, "Rimeheath");
       he.Own("Furnace_1");
       // The furnace makes nothing while it is being raised, and he spends that time on a trip for
       // ore.
       he.BeginToRaiseTheLast();
       return he.LackBoth("IronBar", "Brick");
     },
     "enter IceQuarry"},
    {"HasJustBeenInTheGrove",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
       he.Know("AlderGrove", 1);
       he.Know("MillRuins", 1);
       // Noted twice, so that a second place that yields wood is preferred.
       RecentPlaces::NoteVisit("AlderGrove");
       RecentPlaces::NoteVisit("AlderGrove");
       return he.Lack("Wood");
     },
     "enter MillRuins"},
    {"StandsWhereHeHasJustBeen",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
       // The grove is put exactly where he stands. Even at no distance at all, one recent visit is
       // enough to send him to the other place.
       he.Know("AlderGrove", 1)->EncounterPosition = Profile().Map.WorldMapPosition;
       he.Know("MillRuins", 1);
       RecentPlaces::NoteVisit("AlderGrove");
       return he.Lack("Wood");
     },
     "enter MillRuins"},
    {"HasBeenTwiceInARowInTheOnlyGrove",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
       he.Know("AlderGrove", 1);
       // Two visits running and no other place known: he is told to look round rather than go a
       // third time.
       for (int visit = 0; visit < 2; ++visit) RecentPlaces::NoteVisit("AlderGrove");
       return he.Lack("Wood");
     },
     "look round"},
    {"HasJustBeenInAllWoodsButTheOldMill",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
       he.Know("AlderGrove", 1);
       // The mill was completed this very moment, but the grove was the last place visited, and
       // the mill is still the better choice.
       he.Know("OldMill", 1)->CompletedOn = ServerClock::GetServerTime();
       RecentPlaces::NoteVisit("AlderGrove");
       return he.Lack("Wood");
     },
     "enter OldMill"},
    {"HasNoRoomForWood",
     [](Settler& he) {
       he.Own("Stash_1");
       he.Wear({"Billhook_02"});
       he.Know("AlderGrove", 1);
       // Backpack and store are filled with different materials, neither of them wood. Wood
       // brought home would find no room, so the stash has to grow before he sets out.
       he.FillBackpackWith("Plank");
       he.FillStoreWith("IronBar");
       return he.Lack("Wood");
     },
     "raise Stash"},
    {"HasNoRoomForFlaxAndNoStorehouse",
     [](Settler& he) {
       // The same want of room without a stash, which turns raising into building.
       he.FillBackpackWith("Wood");
       return he.Lack("Fibre");
     },
     "build Stash"},
    {"HasNoRoomForFlaxAndLacksIronForAStorehouseAndForTheFurnaceThatMakesIt",
     [](Settler& he) {
       he.LiveAtHall(4);
       for (const char* building : {"Workbench_1", "Stash_1", "Furnace_1"}) he.Own(building);
       he.Wear({"Billhook_03"});
       he.Have({{"IronOre", 1}});
       // Fills the room last, after the stash stands and the ore is stored. The trip needs room,
       // the room needs iron, and the iron needs a better furnace; the chain ends at bricks, which
       // he can make from the stone.
       he.TakeAllRoomForMaterialsWith("Stone");
       return Steps::Enter(he.Know("IceQuarry", 3, "Rimeheath"));
     },
     "make Brick"},
    {"IsOutAsHeIsForIronThatHisFurnaceHasToGrowFor",
     [](Settler& he) {
       he.LiveAtHall(4);
       for (const char* building : {"Workbench_1", "Furnace_1"}) he.Own(building);
       he.Wear({"Billhook_03"});
       he.Know("AlderGrove", 1);
       he.Know("IceQuarry", 3, "Rimeheath");
       for (const char* tool : {"Axe_01", "Pickaxe_01"}) he.Carry(tool);
       he.Have({{"Brick", 20}});
       // Passes asHeIs along with the want. He carries both tools, and the answer is to go for ore
       // rather than to see to his furnace first.
       return he.Lack("IronBar", 8, {&Steps::asHeIs});
     },
     "enter IceQuarry"},
    {"KnowsAnOutpostAndAQuarryFartherOff",
     [](Settler& he) {
       he.Wear({"Billhook_03"});
       // The bridge was completed just now, and the quarry must win although it is farther off.
       he.Know("TollBridge", 3, "Rimeheath")->CompletedOn = ServerClock::GetServerTime();
       he.Know("IceQuarry", 3, "Rimeheath");
       return he.Lack("IronOre");
     },
     "enter IceQuarry"},
    {"HasLeftTheWoodlotOfHisQuestTooEarly",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
       he.Know("Woodlot", 1)->CompletedOn = ServerClock::GetServerTime();
       // A single visit to the only place known does not rule it out, unlike the two visits in a
       // row further up.
       RecentPlaces::NoteVisit("Woodlot");
       return he.Lack("Stone");
     },
     "enter Woodlot"},
    {"HasJustBeenInTheWoodsAndNeedsIronToo",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
       he.Know("AlderGrove", 1);
       he.Know("FrozenCopse", 1, "Rimeheath");
       // Wood alone would lead back to the grove that he has just left. The want of ore opens a
       // second place, and that one is taken.
       RecentPlaces::NoteVisit("AlderGrove");
       return he.LackBoth("Wood", "IronOre");
     },
     "enter FrozenCopse"},
};

// NameOf supplies the test names, which Google Test requires to be unique and made of letters,
// digits and underscores.
INSTANTIATE_TEST_SUITE_P(Materials, GuideAnswer, testing::ValuesIn(materials), &NameOf);

// Queues three loads of 4 planks and asks for 8. The second load makes it enough (4 + 4), so the
// wait must end with loads[1] and not with the third.
TEST_F(Settler, WaitsOnlyForTheLoadThatMakesItEnough) {
  Own("Sawpit_1");
  Have({{"Wood", 36}});
  for (int load = 0; load < 3; ++load) SawPlanks();
  const auto loads = Ways::OwnBuilding("Sawpit")->GetQueue()->GetItemsInProcess();
  EXPECT_EQ(Lack("Plank", 8).Until, loads[1]->Timer()->EndTime());
}

TEST_F(Settler, NeedsNoMoreWoodForPlanksThatAreBeingSawn) {
  Own("Sawpit_1");
  Have({{"Wood", 12}});
  SawPlanks();
  ResourceList planks;
  planks.AddResource(Resource("Plank"), 8);
  // Eight planks are two loads, or 24 wood. One load is already being sawn, so only the 12 for the
  // other are counted, although his stock of wood is used up.
  EXPECT_EQ(Steps::MissingFor(planks), 12);
}

}  // namespace
}  // namespace Game
