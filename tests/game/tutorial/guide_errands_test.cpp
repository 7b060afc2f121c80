// What is worth his time while his quest waits, and his builders are busy or stand idle?
#include "settler.h"

namespace Game {
namespace {

using enum EObjectiveType;

// Of all errands
Step BestErrand(Settler& he, const std::string& notThat = "") {
  // The errands are compared against a story quest that waits for daily quests. A weight of 0
  // rules an errand out and the others count in full, so the choice rests on their own worth.
  const auto story = he.Follow("Evenings", QuestCompleted, {"Repeatable", "Daily"});
  const auto best =
      Errands::Best(*story, [&](const Errand& errand, const Step&) { return errand.Name == notThat ? 0.0 : 1.0; });
  // Puts the errand's name where the deed would be, so the rows can be compared like those of the
  // other guides.
  return best ? Step::Go(best->Name, {}, {}) : Step();
}

// Gives him a weekly quest that wants 12 and a daily one that wants 5, with a single easy place to
// go.
void KnowTwoErrands(Settler& he) {
  he.Wear({"Billhook_02", "HideCap_01"});
  he.Know("AlderGrove", 1);
  he.Follow("Weekly_Explorer", EncounterStarsCompletion, {"1", "12"}, 12);
  he.Follow("Daily_Hunter", EnemyKilled, {}, 5);
}

// He has just been out for it twice, and can build nothing.
Step ErrandInsteadOf(Settler& he, const std::string& quest) {
  const auto story = he.Follow("Evenings", QuestCompleted, {"Repeatable", "Daily"});
  const auto best = Errands::Best(*story, [&](const Errand& errand, const Step&) {
    // The quest he has just been out for counts a third, and first levels of buildings count
    // nothing. Anything else keeps its full weight.
    if (errand.Name == quest) return 1 / 3.0;
    return errand.Name.ends_with("_1") ? 0.0 : 1.0;
  });
  return best ? Step::Go(best->Name, {}, {}) : Step();
}

void KnowAGroveAndBeSafe(Settler& he) {
  he.Know("AlderGrove", 1);
  // Three high towers take defence off the list, so that what remains is decided by the other
  // buildings.
  for (int tower = 0; tower < 3; ++tower) he.Own("Watchtower_3");
}

// In the short rows the comma operator runs the preparation first and then returns the errand.
const Player errands[] = {
    {"ChoosesWhatBringsMostForItsTime", [](Settler& he) { return KnowTwoErrands(he), BestErrand(he); }, "Daily_Hunter"},
    {"HasJustHunted", [](Settler& he) { return KnowTwoErrands(he), BestErrand(he, "Daily_Hunter"); },
     "Weekly_Explorer"},
    {"HasBeenOutAgainAndAgainForALongQuest",
     [](Settler& he) {
       he.Wear({"Billhook_02", "HideCap_01"});
       he.Know("AlderGrove", 1);
       // At 60 kills the quest is far from done. With its weight cut to a third, gathering wood is
       // worth more.
       he.Follow("Weekly_Stillfolk", EnemyKilled, {}, 60);
       return ErrandInsteadOf(he, "Weekly_Stillfolk");
     },
     "Wood"},
    {"HasARewardWaiting",
     [](Settler& he) {
       KnowTwoErrands(he);
       // A reward that only has to be claimed comes before both errands that he would have to go
       // out for.
       he.Follow("Daily_Crafter", ClaimReward, {})->State = EQuestState::ReadyToClaimReward;
       return BestErrand(he);
     },
     "Daily_Crafter"},
    {"CouldGoOnWithHisStoryOrMakeABandage",
     [](Settler& he) {
       he.Wear({"Billhook_02"});
       he.Have({{"Fibre", 9}});
       he.Know("RunasCamp", 1);
       he.Follow("Daily_Crafter", CraftItem, {});
       // The fibre and the crafting quest offer him something to do at home, but going on with the
       // story wins.
       he.Follow("Story01_Rimeheath", EncounterStarted, {"RunasCamp"});
       return BestErrand(he);
     },
     "Story01_Rimeheath"},
    {"HasASmithyAndNoTower",
     [](Settler& he) {
       he.Know("AlderGrove", 1);
       // With a smithy and an armoury standing, the first tower is the gap that is left.
       for (const char* building : {"Gunsmith_1", "Armory_1"}) he.Own(building);
       return BestErrand(he);
     },
     "Watchtower_1"},
    {"HasNoSmithy", [](Settler& he) { return KnowAGroveAndBeSafe(he), BestErrand(he); }, "Gunsmith_1"},
    {"WaitsForTheScoutsWithHisClothes",
     [](Settler& he) {
       he.Wear({"Billhook_02", "HideCap_01"});
       he.Know("ReedHamlet", 2, "Sunkenmere");
       // The scouts will bring a jerkin, so the hamlet is within his reach although he wears only
       // a cap now.
       he.SendScoutsFor("HideJerkin_03");
       return Settler::StockUpOn("Resin");
     },
     "enter ReedHamlet"},
    {"KnowsResinOnlyWhereHeWouldFallInHisRags",
     [](Settler& he) {
       he.Wear({"Billhook_02", "HideCap_01"});
       he.Know("MillRuins", 2);
       // Nobody brings him clothes here and the hamlet is a level higher, so the ruins are the
       // better source of resin.
       he.Know("ReedHamlet", 3, "Sunkenmere");
       return Settler::StockUpOn("Resin");
     },
     "enter MillRuins"},
    {"HasIronForMarensListWhichHisHallLacks",
     [](Settler& he) {
       he.LiveAtHall(4);
       // Giving 8 of the 30 bars to the list would leave 22, too few for the next hall, so the
       // hall goes first. In a later row he has 36, and the 28 that would remain are enough to let
       // the list have its share.
       he.Have({{"IronBar", 30}});
       he.Follow("Repeat_MarensList", OfferingResources, {"IronBar"}, 8);
       return BestErrand(he);
     },
     "Headquarters_5"},
    {"HasWoodForMarensListWithWhichHisHallsIronIsSmelted",
     [](Settler& he) {
       he.LiveAtHall(4);
       he.Own("Furnace_2");
       // The list wants wood and not iron, but the furnace burns wood to smelt the iron for the
       // hall. What is needed indirectly is kept back as well.
       he.Have({{"Wood", 60}});
       he.Follow("Repeat_MarensList", OfferingResources, {"Wood"}, 8);
       return BestErrand(he);
     },
     "Headquarters_5"},
    {"HasWoodForPlanksWithWhichHisHallsIronIsSmelted",
     [](Settler& he) {
       he.LiveAtHall(4);
       for (const char* building : {"Sawpit_1", "Furnace_2"}) he.Own(building);
       he.Wear({"Billhook_02"});
       he.Know("AlderGrove", 1);
       // The sawpit could turn the wood into planks at once, but that wood is meant for the
       // furnace, so he is sent out for more.
       he.Have({{"Wood", 12}});
       const HomebaseItemData* sawpit = Steps::NextLevelOf(Ways::OwnBuilding("Sawpit"));
       return Steps::SaveFor({sawpit, sawpit->Recipe()});
     },
     "enter AlderGrove"},
    {"HasIronToSpareForMarensList",
     [](Settler& he) {
       he.LiveAtHall(4);
       he.Have({{"IronBar", 36}});
       he.Follow("Repeat_MarensList", OfferingResources, {"IronBar"}, 8);
       return BestErrand(he);
     },
     "Repeat_MarensList"},
    {"CantGoOnWithHisSmithy", [](Settler& he) { return KnowAGroveAndBeSafe(he), BestErrand(he, "Gunsmith_1"); },
     "Armory_1"},
};

// The towers and the war room are there already, so that the builders have little else to do. The
// 8 bars go into a caravan at hall level 5, whereas at level 4 the hall itself lacks them and
// nothing is built.
Step BuildWithIron(Settler& he, int hall) {
  he.LiveAtHall(hall);
  for (const char* building : {"Watchtower_5", "Watchtower_5", "Watchtower_5", "WarRoom_1"}) he.Own(building);
  he.Have({{"Plank", 40}, {"Cloth", 15}, {"IronBar", 8}});
  return Steps::WorkForBuilders();
}

const Player builders[] = {
    {"HasIronForACaravan", [](Settler& he) { return BuildWithIron(he, 5); }, "build Caravan"},
    {"HasIronForACaravanWhichHisHallLacks", [](Settler& he) { return BuildWithIron(he, 4); }, "nothing"},
};

// While his builders are busy
const Player meanwhile[] = {
    {"HasToMendSomethingWhileTheSmithIsAtIt",
     [](Settler& he) {
       he.Own("Gunsmith_1");
       he.Wear({"Billhook_02"});
       he.Have({{"Wood", 3}, {"Stone", 2}});
       // Keeps the smith busy with the bow. The mending can't start until he is done, so the
       // answer is to wait and not to look for another way.
       he.HaveBettered("Longbow_01");
       return Steps::ObjectiveOf(*he.Follow("Daily_Mender", EObjectiveType::RepairItem, {}));
     },
     "await Gunsmith"},
    {"CouldWearABetterCap",
     [](Settler& he) {
       he.Own("Gunsmith_1");
       he.Wear({"Billhook_02", "HideCap_01"});
       he.Have({{"Cloth", 4}, {"Hide", 3}});
       return Steps::BetterWhatIsWorn();
     },
     "better HideCap_01"},
    {"HasThreeSimpleWeapons",
     [](Settler& he) {
       he.Own("Gunsmith_1");
       // All three weapons are equally simple and one can be spared while the smith has it. In the
       // next row the materials are the same, but his only weapon isn't given away.
       he.Wear({"Billhook_01", "Longbow_01", "Revolver_01"});
       he.Have({{"Wood", 3}, {"Stone", 2}});
       return Steps::BetterWhatIsWorn();
     },
     "better Billhook_01"},
    {"HasOneSimpleWeapon",
     [](Settler& he) {
       he.Own("Gunsmith_1");
       he.Wear({"Billhook_01"});
       he.Have({{"Wood", 3}, {"Stone", 2}});
       return Steps::BetterWhatIsWorn();
     },
     "nothing"},
};

INSTANTIATE_TEST_SUITE_P(Errands, GuideAnswer, testing::ValuesIn(errands), &NameOf);
// The suites share one test body and differ in their rows and in the prefix, which tells from the
// name of a failed test what the settler was asked.
INSTANTIATE_TEST_SUITE_P(Builders, GuideAnswer, testing::ValuesIn(builders), &NameOf);
INSTANTIATE_TEST_SUITE_P(Meanwhile, GuideAnswer, testing::ValuesIn(meanwhile), &NameOf);

TEST_F(Settler, GetsOnWithAnErrandByBringingWhatItsMaterialsAreMadeOf) {
  Own("Sawpit_1");
  const auto offering = Errands::ForQuest(*Follow("Faction01_Tokens", OfferingResources, {"Plank"}, 8));
  // Compares an errand for a quest with one for a building, as both must count materials that are
  // still to be worked. There has to be something to save for, since the first entry is taken.
  for (const auto& errand : {offering, Errands::ForBuilding(Steps::ToSaveFor().front())}) {
    // Read anew in each round, because the wood of the first round is still there in the second.
    // Wood is not asked for itself: it counts because the sawpit makes planks of it.
    const std::string before = errand->Progress();
    Have({{"Wood", 5}});
    EXPECT_NE(errand->Progress(), before) << errand->Name;
  }
}

}  // namespace
}  // namespace Game
