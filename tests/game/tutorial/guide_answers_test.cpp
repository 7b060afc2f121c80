// Materials, quests and errands: what should he do next? See guide_readiness_test.cpp for places.
#include "settler.h"

namespace Game {

TEST_P(GuideAnswer, IsTheNextDeed) {
  const Step step = GetParam().Asks(*this);
  const std::string answer = step.Is == Step::Case::Nothing      ? "nothing"
                             : step.Is == Step::Case::Impossible ? "impossible"
                                                                 : step.Deed;
  EXPECT_EQ(answer, GetParam().Deed);
}

namespace {

using enum EObjectiveType;

// Materials
const Player materials[] = {
    {"LacksPlanksAndHasWood",
     [](Settler& he) {
       he.Own("Sawpit_1");
       he.Have({{"Wood", 20}});
       return he.Lack("Plank");
     },
     "make Plank"},
    {"LacksWood",
     [](Settler& he) {
       he.Own("Sawpit_1");
       he.Wear({"Billhook_01"});
       he.Know("AlderGrove", 1);
       return he.Lack("Plank");
     },
     "enter AlderGrove"},
    {"HasPlanksReadyAndKnowsNoWoods",
     [](Settler& he) {
       he.Own("Sawpit_1");
       he.Have({{"Wood", 12}});
       he.SawPlanks();
       he.FinishALoad();
       return he.LackBoth("Wood", "Plank");
     },
     "collect from Sawpit"},
    {"NeedsPlanksToMakePlanks",
     [](Settler& he) {
       he.Own("Sawpit_1");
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
       mill->SetQuestInstance(he.Follow("Story01_Rimeheath", EncounterStarted, {"OldMill"}));
       mill->QuestInstance->State = EQuestState::Completed;
       return Steps::Enter(mill);
     },
     "enter AlderGrove"},
    {"NeedsWhatNoLandYields", [](Settler& he) { return he.Lack("SilentRadio"); }, "impossible"},
    {"CanQueueAnotherLoad",
     [](Settler& he) {
       he.Own("Sawpit_1");
       he.Have({{"Wood", 40}});
       he.SawPlanks();
       return he.Lack("Plank", 8);
     },
     "make Plank"},
    {"LacksWoodForTheNextLoadWhileHisSawpitIsAtWork",
     [](Settler& he) {
       he.Own("Sawpit_1");
       he.Wear({"Billhook_01"});
       he.Know("AlderGrove", 1);
       he.Have({{"Wood", 12}});
       he.SawPlanks();
       return he.Lack("Plank", 8);
     },
     "enter AlderGrove"},
    {"LacksWoodForTheNextLoadAndHasOneReady",
     [](Settler& he) {
       he.Own("Sawpit_1");
       he.Know("AlderGrove", 1);
       he.Have({{"Wood", 12}});
       he.SawPlanks();
       he.FinishALoad();
       return he.Lack("Plank", 8);
     },
     "collect from Sawpit"},
    {"LacksStoneForBricksAndHasOreToSmeltMeanwhile",
     [](Settler& he) {
       he.Own("Furnace_1");
       he.Wear({"Billhook_01"});
       he.Know("AlderGrove", 1);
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
       he.FinishALoad();
       return he.Lack("Plank", 8);
     },
     "await Sawpit"},
    {"HasAllThatHeNeedsReady",
     [](Settler& he) {
       he.Own("Sawpit_1");
       he.Have({{"Wood", 24}});
       he.SawPlanks();
       he.SawPlanks();
       he.FinishALoad();
       return he.Lack("Plank", 4);
     },
     "collect from Sawpit"},
    {"HasEnoughInTheMaking",
     [](Settler& he) {
       he.Own("Sawpit_1");
       he.Have({{"Wood", 40}});
       he.SawPlanks();
       return he.Lack("Plank", 4);
     },
     "await Sawpit"},
    {"LacksPowderWhileHisFurnaceSmeltsIron",
     [](Settler& he) {
       he.Own("Furnace_2");
       he.Have({{"IronOre", 12}, {"Wood", 8}, {"Saltpetre", 8}, {"Resin", 4}});
       he.Begin("Furnace2_IronBar");
       return he.Lack("Powder", 8);
     },
     "make Powder"},
    {"LacksBricksAndHisFurnaceIsTooLowForHisNextHall",
     [](Settler& he) {
       he.LiveAtHall(4);
       he.Own("Furnace_1");
       he.Have({{"Stone", 12}, {"Brick", 20}, {"IronBar", 8}});
       return he.Lack("Brick", 60);
     },
     "raise Furnace"},
    {"LacksIronToRaiseHisFurnaceAndHasStoneForIt",
     [](Settler& he) {
       he.LiveAtHall(4);
       he.Own("Furnace_1");
       he.Wear({"Billhook_03"});
       he.Know("IceQuarry", 1, "Rimeheath");
       he.Have({{"Stone", 12}, {"Brick", 20}});
       return he.Lack("Brick", 60);
     },
     "make Brick"},
    {"LacksBricksForTheFurnaceItself",
     [](Settler& he) {
       he.LiveAtHall(4);
       he.Own("Furnace_1");
       he.Have({{"Stone", 12}, {"IronBar", 8}});
       return he.Lack("Brick", 60);
     },
     "make Brick"},
    {"HasToRaiseAFurnaceThatIsAtWork",
     [](Settler& he) {
       he.LiveAtHall(4);
       he.Own("Furnace_1");
       he.Have({{"Stone", 12}, {"Brick", 20}, {"IronBar", 8}});
       he.Begin("Furnace1_Brick");
       return he.Lack("Powder", 8);
     },
     "await Furnace"},
    {"LacksOreForAFurnaceThatIsBeingRaised",
     [](Settler& he) {
       he.Wear({"Billhook_03"});
       he.Know("IceQuarry", 1, "Rimeheath");
       he.Own("Furnace_1");
       he.BeginToRaiseTheLast();
       return he.LackBoth("IronBar", "Brick");
     },
     "enter IceQuarry"},
    {"HasJustBeenInTheGrove",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
       he.Know("AlderGrove", 1);
       he.Know("MillRuins", 1);
       RecentPlaces::NoteVisit("AlderGrove");
       RecentPlaces::NoteVisit("AlderGrove");
       return he.Lack("Wood");
     },
     "enter MillRuins"},
    {"StandsWhereHeHasJustBeen",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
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
       for (int visit = 0; visit < 2; ++visit) RecentPlaces::NoteVisit("AlderGrove");
       return he.Lack("Wood");
     },
     "look round"},
    {"HasJustBeenInAllWoodsButTheOldMill",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
       he.Know("AlderGrove", 1);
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
       he.FillBackpackWith("Plank");
       he.FillStoreWith("IronBar");
       return he.Lack("Wood");
     },
     "raise Stash"},
    {"HasNoRoomForFlaxAndNoStorehouse",
     [](Settler& he) {
       he.FillBackpackWith("Wood");
       return he.Lack("Fibre");
     },
     "build Stash"},
    {"KnowsAnOutpostAndAQuarryFartherOff",
     [](Settler& he) {
       he.Wear({"Billhook_03"});
       he.Know("TollBridge", 3, "Rimeheath")->CompletedOn = ServerClock::GetServerTime();
       he.Know("IceQuarry", 3, "Rimeheath");
       return he.Lack("IronOre");
     },
     "enter IceQuarry"},
    {"HasLeftTheWoodlotOfHisQuestTooEarly",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
       he.Know("Woodlot", 1)->CompletedOn = ServerClock::GetServerTime();
       RecentPlaces::NoteVisit("Woodlot");
       return he.Lack("Stone");
     },
     "enter Woodlot"},
    {"HasJustBeenInTheWoodsAndNeedsIronToo",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
       he.Know("AlderGrove", 1);
       he.Know("FrozenCopse", 1, "Rimeheath");
       RecentPlaces::NoteVisit("AlderGrove");
       return he.LackBoth("Wood", "IronOre");
     },
     "enter FrozenCopse"},
};

Step ForQuest(Settler& he, const char* id, EObjectiveType type, std::vector<std::string> keywords) {
  return Steps::ObjectiveOf(*he.Follow(id, type, std::move(keywords)));
}

// Each quest that he can track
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
    {"HasPlanksForTheCircle",
     [](Settler& he) {
       he.Have({{"Plank", 8}});
       return ForQuest(he, "Faction01_Tokens", OfferingResources, {"Plank"});
     },
     "hand over Plank"},
    {"MustRaiseTheHallForTheQuestThatKeepsItFromBeingRaised",
     [](Settler& he) {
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

// Of all errands
Step BestErrand(Settler& he, const std::string& notThat = "") {
  const auto story = he.Follow("Evenings", QuestCompleted, {"Repeatable", "Daily"});
  const auto best =
      Errands::Best(*story, [&](const Errand& errand, const Step&) { return errand.Name == notThat ? 0.0 : 1.0; });
  return best ? Step::Go(best->Name, {}, {}) : Step();
}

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
    if (errand.Name == quest) return 1 / 3.0;
    return errand.Name.ends_with("_1") ? 0.0 : 1.0;
  });
  return best ? Step::Go(best->Name, {}, {}) : Step();
}

void KnowAGroveAndBeSafe(Settler& he) {
  he.Know("AlderGrove", 1);
  for (int tower = 0; tower < 3; ++tower) he.Own("Watchtower_3");
}

const Player errands[] = {
    {"ChoosesWhatBringsMostForItsTime", [](Settler& he) { return KnowTwoErrands(he), BestErrand(he); }, "Daily_Hunter"},
    {"HasJustHunted", [](Settler& he) { return KnowTwoErrands(he), BestErrand(he, "Daily_Hunter"); },
     "Weekly_Explorer"},
    {"HasBeenOutAgainAndAgainForALongQuest",
     [](Settler& he) {
       he.Wear({"Billhook_02", "HideCap_01"});
       he.Know("AlderGrove", 1);
       he.Follow("Weekly_Stillfolk", EnemyKilled, {}, 60);
       return ErrandInsteadOf(he, "Weekly_Stillfolk");
     },
     "Wood"},
    {"HasARewardWaiting",
     [](Settler& he) {
       KnowTwoErrands(he);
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
       he.Follow("Story01_Rimeheath", EncounterStarted, {"RunasCamp"});
       return BestErrand(he);
     },
     "Story01_Rimeheath"},
    {"HasASmithyAndNoTower",
     [](Settler& he) {
       he.Know("AlderGrove", 1);
       for (const char* building : {"Gunsmith_1", "Armory_1"}) he.Own(building);
       return BestErrand(he);
     },
     "Watchtower_1"},
    {"HasNoSmithy", [](Settler& he) { return KnowAGroveAndBeSafe(he), BestErrand(he); }, "Gunsmith_1"},
    {"WaitsForTheScoutsWithHisClothes",
     [](Settler& he) {
       he.Wear({"Billhook_02"});
       he.Know("ReedHamlet", 3, "Sunkenmere");
       he.SendScoutsFor("HideJerkin_03");
       return Settler::StockUpOn("Resin");
     },
     "enter ReedHamlet"},
    {"HasIronForMarensListWhichHisHallLacks",
     [](Settler& he) {
       he.LiveAtHall(4);
       he.Have({{"IronBar", 30}});
       he.Follow("Repeat_MarensList", OfferingResources, {"IronBar"}, 8);
       return BestErrand(he);
     },
     "Headquarters_5"},
    {"HasWoodForMarensListWithWhichHisHallsIronIsSmelted",
     [](Settler& he) {
       he.LiveAtHall(4);
       he.Own("Furnace_2");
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
  EXPECT_EQ(Steps::MissingFor(planks), 12);
}

TEST_F(Settler, GetsOnWithAnErrandByBringingWhatItsMaterialsAreMadeOf) {
  Own("Sawpit_1");
  const auto offering = Errands::ForQuest(*Follow("Faction01_Tokens", OfferingResources, {"Plank"}, 8));
  for (const auto& errand : {offering, Errands::ForBuilding(Steps::ToSaveFor().front())}) {
    const std::string before = errand->Progress();
    Have({{"Wood", 5}});
    EXPECT_NE(errand->Progress(), before) << errand->Name;
  }
}

INSTANTIATE_TEST_SUITE_P(Materials, GuideAnswer, testing::ValuesIn(materials), &NameOf);
INSTANTIATE_TEST_SUITE_P(Quests, GuideAnswer, testing::ValuesIn(quests), &NameOf);
INSTANTIATE_TEST_SUITE_P(Errands, GuideAnswer, testing::ValuesIn(errands), &NameOf);

}  // namespace
}  // namespace Game
