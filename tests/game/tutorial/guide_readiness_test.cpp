// What does he lack for a place? Its row asks, and his next deed answers.
#include "game/tutorial/guide/dead_ends.h"
#include "settler.h"

namespace Game {
namespace {

// Rows work as in the table for quests: name, preparation with a question at its end, expected
// deed. Neighbouring rows often differ in one line, and that line is the reason for the other
// answer, so a change to one row may call for a look at the next.
const Player readiness[] = {
    {"HasACoatInHisBackpackBesideAWorseCap",
     [](Settler& he) {
       // The cap that he carries is worse than the one on his head and is passed over. The jerkin
       // goes where he wears nothing, so even the lowest is a gain.
       he.Wear({"Billhook_01", "HideCap_03"});
       he.Carry("HideCap_02");
       he.Carry("HideJerkin_01");
       return Steps::Arm();
     },
     "put on HideJerkin_01"},
    {"IsOnHisWayWhenHisScoutsComeBack",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
       he.Know("AlderGrove", 1);
       he.SendScoutsFor("HideJerkin_03");
       // The call takes a moment, not a span, hence the current time plus 48 hours. By then the
       // scouts are back, and at home the next deed would be to send them again.
       ServerClock::SkipServerTime(ServerClock::GetServerTime() + std::chrono::hours(48));
       EXPECT_EQ(Steps::EnterPlaceWith({}).Deed, "send scouts") << "while he is at home";
       // Nothing but his whereabouts changes between the two questions. Away from home he can't
       // send anyone, so the answer is the grove.
       Profile().Map.IsInHomebase = false;
       return Steps::EnterPlaceWith({});
     },
     "enter AlderGrove"},
    {"HasAWeaponInHisBackpack", [](Settler& he) { return he.Carry("Billhook_01"), Steps::Arm(); },
     "put on Billhook_01"},
    {"CanMakeAWeapon",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Have({{"Wood", 10}, {"Stone", 10}});
       return Steps::Arm();
     },
     "make Billhook_01"},
    {"HasAWeaponReadyAtHisWorkbench",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Have({{"Wood", 10}, {"Stone", 10}});
       // A finished billhook is waiting, so collecting it comes before making one, which is the
       // answer in the row above.
       he.HaveMade("Billhook_01");
       return Steps::Arm();
     },
     "collect from Workbench"},
    {"HasAWeaponReadyAtAWorkbenchThatIsBeingRaised",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Have({{"Wood", 10}, {"Stone", 10}});
       he.HaveMade("Billhook_01");
       // This acts on the building that was owned last, here the workbench. While it is being
       // raised the finished weapon can't be taken out, so he has to wait.
       he.BeginToRaiseTheLast();
       return Steps::Arm();
     },
     "await Workbench"},
    {"CanPayForNoWeapon",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Know("AlderGrove", 1);
       // Nothing is in stock to pay with. Asked at any price, the guide goes a step further back
       // and sends him to a place he knows.
       return Steps::ArmAtAnyPrice();
     },
     "enter AlderGrove"},
    {"HasBrokenHisOnlyWeapon",
     [](Settler& he) {
       he.Own("Gunsmith_1");
       // There is no workbench here, so the wood and stone can't become a new weapon; the smith
       // can mend the old one.
       he.WearBroken("Billhook_01");
       he.Have({{"Wood", 10}, {"Stone", 10}});
       return Steps::Arm();
     },
     "mend Billhook_01"},
    {"HasACapAtTheSmithAndCanMakeAWeapon",
     [](Settler& he) {
       he.HaveACapBettered();
       // The smith is busy with the cap, so the broken billhook can't be mended now. The workbench
       // offers a way round him; the next row takes it away, and waiting is all that is left.
       he.Own("Workbench_1");
       he.WearBroken("Billhook_01");
       he.Have({{"Wood", 10}, {"Stone", 10}});
       return Steps::Arm();
     },
     "make Billhook_01"},
    {"HasACapAtTheSmithWhoAloneCanArmHim",
     [](Settler& he) {
       he.HaveACapBettered();
       he.WearBroken("Billhook_01");
       he.Have({{"Wood", 10}, {"Stone", 10}});
       return Steps::Arm();
     },
     "await Gunsmith"},
    {"HasABowAtTheSmithAndCanMakeABillhook",
     [](Settler& he) {
       he.Own("Gunsmith_1");
       he.Own("Workbench_1");
       // Bettering the bow takes 3 wood and 2 stone in the other rows, and a billhook is made from
       // 10 and 10. So 13 and 12 leave enough for a billhook, and he still waits, because what the
       // smith is working on is itself a weapon.
       he.Have({{"Wood", 13}, {"Stone", 12}});
       he.HaveBettered("Longbow_01");
       return Steps::Arm();
     },
     "await Gunsmith"},
    {"HasHisWeaponReadyAtASmithyThatIsBeingRaised",
     [](Settler& he) {
       he.Own("Gunsmith_1");
       he.Have({{"Wood", 3}, {"Stone", 2}});
       he.HaveBettered("Longbow_01");
       // The work has to be finished before the smithy is raised: the bow is ready, and the
       // building site alone keeps it from him.
       he.FinishWorkAt("Gunsmith");
       he.BeginToRaiseTheLast();
       return Steps::Arm();
     },
     "await Gunsmith"},
    {"HasWornTheWeaponThatIsNotInHisHand",
     [](Settler& he) {
       he.Own("Armory_1");
       he.Own("Gunsmith_1");
       he.Have({{"Wood", 10}, {"Stone", 10}});
       // The worn bow is on him but another weapon is in his hand. Mending has to look at all that
       // he wears, not just at what he holds.
       he.WearWorn("Longbow_01", 5);
       he.Wear({"Billhook_01"});
       return Steps::MendWhatIsWorn(0.25f);
     },
     "mend Longbow_01"},
    {"HasHisBestWeaponInTheStorehouse",
     [](Settler& he) {
       he.Own("Stash_1");
       he.Wear({"Billhook_02", "Longbow_02", "Revolver_02"});
       he.Store("RevolverRare_03");
       return Steps::Arm();
     },
     "fetch RevolverRare_03"},
    {"HasNoRoomForHisBestWeapon",
     [](Settler& he) {
       he.Own("Stash_1");
       he.Wear({"Billhook_02", "Longbow_02", "Revolver_02"});
       // The rifle goes in before the backpack is filled, so it has a slot among the billhooks. A
       // billhook has to make way, not the broken rifle, which is worth mending.
       he.CarryBroken("PatrolRifle_04");
       he.FillBackpackWith("Billhook_01");
       he.Store("RevolverRare_03");
       return Steps::Arm();
     },
     "put away Billhook_01"},
    {"HasLostHisRifleAndABillhook",
     [](Settler& he) {
       he.Own("RecoveryStation_1");
       he.Lose("Billhook_01", 10);
       // The rifle is lost between two billhooks, so neither the first nor the last loss would be
       // the right answer. It is chosen although it is in the worst condition, 0 against 10.
       he.Lose("PatrolRifle_04", 0);
       he.Lose("Billhook_02", 10);
       return Steps::Arm();
     },
     "have looked for PatrolRifle_04"},
    {"HasLostHisRifleAndHoldsABillhookOfItsLevel",
     [](Settler& he) {
       he.Own("RecoveryStation_1");
       // The best billhook has the same level as the lost rifle, so level alone would give no
       // reason to search; the kind of weapon does.
       he.Wear({"Billhook_04", "Billhook_03", "Longbow_03"});
       he.Lose("PatrolRifle_04", 0);
       return Steps::Arm();
     },
     "have looked for PatrolRifle_04"},
    {"HasLostACoatAsTornAsTheOneThatHeHas",
     [](Settler& he) {
       he.Own("RecoveryStation_1");
       he.Own("Gunsmith_1");
       he.Wear({"Billhook_01"});
       he.CarryBroken("HideJerkin_02");
       // The lost jerkin is of the same level and just as broken as the one he carries. Finding it
       // would gain him nothing, and there is no material to mend either.
       he.Lose("HideJerkin_02", 0);
       return Steps::Arm();
     },
     "nothing"},
    {"HasNoRoomForAPickaxe",
     [](Settler& he) {
       he.Own("Stash_1");
       he.Have({{"Wood", 10}, {"Stone", 10}});
       he.FillBackpackWith("Axe_01");
       return he.CraftAPickaxe();
     },
     "put away Axe_01"},
    {"HasNoRoomForAPickaxeAnywhere",
     [](Settler& he) {
       // Unlike the row above he has no storehouse, so nothing can be put away and an axe has to
       // be given up.
       he.Have({{"Wood", 10}, {"Stone", 10}});
       he.FillBackpackWith("Axe_01");
       return he.CraftAPickaxe();
     },
     "throw away Axe_01"},
    {"HasABowReadyAtTheSmithAndNoRoomAnywhere",
     [](Settler& he) {
       he.Own("Stash_1");
       he.Own("Gunsmith_1");
       he.Have({{"Wood", 3}, {"Stone", 2}});
       he.HaveBettered("Longbow_01");
       // The bow is finished before backpack and store are filled, so that the lack of room is all
       // that keeps him from it. With both full, putting something away is no help, and a billhook
       // is taken apart instead.
       he.FinishWorkAt("Gunsmith");
       he.FillBackpackWith("Billhook_01");
       he.FillStoreWith("Billhook_01");
       return Steps::CollectFrom(Ways::OwnBuilding("Gunsmith"));
     },
     "take apart Billhook_01"},
    {"CarriesMaterialsInEachSlotOfHisBackpack",
     [](Settler& he) {
       he.Own("Stash_1");
       he.Wear({"Billhook_01"});
       he.FillBackpackWith("Wood");
       return Steps::GetReadyFor({});
     },
     "put away Wood"},
    {"CarriesHisHarvestToTheTollBridgeOfHisStory",
     [](Settler& he) {
       he.Own("Stash_1");
       he.Wear({"Billhook_02", "HideCap_02"});
       // One piece each of five kinds is enough to be sent to the storehouse: it is the slots that
       // they take which matter, not the amount. The first kind is named.
       for (const char* harvest : {"Wood", "Stone", "Fibre", "Hide", "Plank"}) he.Have({{harvest, 1}});
       return Steps::Enter(he.Know("TollBridge", 2, "Rimeheath"));
     },
     "put away Wood"},
    {"HasNoWaterWhileHisWellIsRaised",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
       he.Own("Well_1");
       // The well is the last building he owns, so it is the one that closes. Only then is the
       // water drunk, and waiting for the well is the way to get more.
       he.BeginToRaiseTheLast();
       he.DrinkAll();
       return Steps::GetReadyFor({.IsFar = true});
     },
     "await Well"},
    {"IsHurt",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
       Profile().Outing.PlayerHealthPercent = 0.3f;
       return Steps::GetReadyFor({});
     },
     "nothing"},  // he is at home, where wounds heal
    {"HasNoBandage",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Wear({"Billhook_01"});
       he.Have({{"Fibre", 10}});
       return Steps::GetReadyFor({});
     },
     "craft HealthPack"},
    {"HasTriedInVainToMakeABandage",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Wear({"Billhook_01"});
       he.Have({{"Fibre", 10}});
       // A dead end is known by the exact text of its deed. The rest matches the row above, so
       // this line alone turns the answer from crafting into "nothing".
       DeadEnds::Add("craft HealthPack");
       return Steps::GetReadyFor({});
     },
     "nothing"},
    {"HasThreeBandagesForAHardPlace",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Wear({"Billhook_03", "Billhook_03"});
       // Three bandages don't satisfy the guide for level 3, and with fibre at hand it asks for
       // another.
       for (int bandage = 0; bandage < 3; ++bandage) he.Carry("HealthPack_01");
       he.Have({{"Fibre", 10}});
       return Steps::GetReadyFor({.Level = 3});
     },
     "craft HealthPack"},
    {"HasOneBandageAndNoFlaxForAHardPlace",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Wear({"Billhook_03", "Billhook_03"});
       he.Carry("HealthPack_01");
       he.Know("AlderGrove", 1);
       return Steps::GetReadyFor({.Level = 3, .IsFixed = true});
     },
     "enter AlderGrove"},
    {"HasOneBandageAndNoFlaxAndIsOutForIron",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Wear({"Billhook_03", "Billhook_03"});
       // Axe and pickaxe are in his backpack so that a missing tool can't be the answer. What
       // sends him to the easy grove before the iron is the flax for his bandages.
       for (const char* thing : {"HealthPack_01", "Axe_01", "Pickaxe_01"}) he.Carry(thing);
       he.Know("FrozenCopse", 3, "Rimeheath");
       he.Know("AlderGrove", 1);
       return he.Lack("IronOre");
     },
     "enter AlderGrove"},
    {"HasNoBandageAndKnowsFlaxInAHardLand",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Wear({"Billhook_04", "Billhook_04", "HideCap_03", "HideJerkin_03"});
       he.Know("ReedHamlet", 4, "Sunkenmere");
       // Flax is known in the hamlet of level 4 too, but he needs the bandages for just such a
       // place, so the easier grove is chosen.
       he.Know("AlderGrove", 2);
       return Steps::GetReadyFor({.Level = 4, .IsFixed = true});
     },
     "enter AlderGrove"},
    {"IsLedToTheTollBridgeWithNothingOnHisBody",
     [](Settler& he) {
       he.Wear({"Billhook_02"});
       he.Know("TollBridge", 3, "Rimeheath");
       he.Know("MillRuins", 2);
       return Steps::Enter(he.PlaceCalled("TollBridge"));
     },
     "enter MillRuins"},
    {"NeedsClothesWhileTheSmithWorksOnABow",
     [](Settler& he) {
       he.Own("Gunsmith_1");
       he.Wear({"Billhook_01"});
       he.Have({{"Wood", 3}, {"Stone", 2}});
       // This uses up the wood and stone and keeps the smith busy, so new clothes can't come from
       // him and have to be looked for in the mill.
       he.HaveBettered("Longbow_01");
       he.Know("TollBridge", 3, "Rimeheath");
       he.Know("MillRuins", 2);
       return Steps::Enter(he.PlaceCalled("TollBridge"));
     },
     "enter MillRuins"},
    {"HasLostHisCoatAndHasNobodyToLookForIt",
     [](Settler& he) {
       he.Wear({"Billhook_02"});
       he.Lose("HideJerkin_03");
       he.Know("TollBridge", 3, "Rimeheath");
       he.Know("MillRuins", 2);  // has lockers with clothes
       he.Know("AlderGrove", 1);
       // Wood alone doesn't pay for the scouts' post, which costs flax as well. He is sent to
       // gather that and so to win back the lost coat, rather than to the mill for other clothes.
       he.Have({{"Wood", 30}});
       return Steps::Enter(he.PlaceCalled("TollBridge"));
     },
     "enter AlderGrove"},
    {"HasLostHisCoatAndHasWoodForAWeaponOrForScouts",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Wear({"Billhook_02"});
       he.Lose("HideJerkin_03");
       he.Know("TollBridge", 4, "Rimeheath");
       // Wood 20 and fibre 10 pay for the station, as they do further down; a billhook would take
       // 10 of the same wood. He has a weapon already, so the station comes first.
       he.Have({{"Wood", 20}, {"Fibre", 10}, {"Stone", 10}});
       return Steps::Enter(he.PlaceCalled("TollBridge"));
     },
     "build RecoveryStation"},
    {"HasLostHisCoatAndIsOutForHideInAHarderLand",
     [](Settler& he) {
       he.Wear({"Billhook_03"});
       he.Lose("HideJerkin_03");
       he.Know("FrozenCopse", 2, "Rimeheath");
       he.Know("AlderGrove", 1);
       he.Have({{"Wood", 30}});
       return Steps::Enter(he.PlaceCalled("FrozenCopse"));
     },
     "enter AlderGrove"},  // for flax, which the scouts' post costs
    {"HasLostAllAndStandsWhereNothingGrows",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Lose("HideJerkin_03");
       he.Know("FrozenCopse", 2, "Rimeheath");
       // Set last, so that he is already inside the grove when asked. There he can neither gather
       // what he needs nor begin anything at home.
       Profile().Outing.SetCurrentEncounter(he.Know("AlderGrove", 1));
       return he.Lack("IronOre");
     },
     "nothing"},  // but to leave
    {"GoesToAHardPlaceWithoutScouts",
     [](Settler& he) {
       he.Wear({"Billhook_03", "Billhook_03"});
       he.Have({{"Wood", 20}, {"Fibre", 10}});
       return Steps::GetReadyFor({.Level = 3});
     },
     "build RecoveryStation"},
    {"NeedsResinWithNothingOnHisBody",
     [](Settler& he) {
       he.Wear({"Billhook_02"});
       he.Know("ReedHamlet", 4, "Sunkenmere");
       he.Know("AlderGrove", 2);  // no resin there, so he would be sent home at once
       return he.Lack("Resin");
     },
     "enter ReedHamlet"},
    {"NeedsFlaxAndKnowsOnlyTheMillThatHasGrownWithHisHall",
     [](Settler& he) {
       he.Wear({"Billhook_04", "HideCap_03", "HideJerkin_03"});
       // Know returns the place, and its completion is set to this very moment. A mill just
       // cleared gives no flax now, and no other place is known, so he has to look for one.
       he.Know("OldMill", 5)->CompletedOn = ServerClock::GetServerTime();
       return he.Lack("Fibre");
     },
     "look round"},
    {"HasFallenAtTheTollBridge",
     [](Settler& he) {
       he.Wear({"Billhook_02", "HideCap_01"});
       he.Know("TollBridge", 3, "Rimeheath");
       he.Know("MillRuins", 2);
       // After one fall with no outing since, he is sent for better clothes first. The next row
       // counts four outings since the fall and lets him try again, so that the search can't hold
       // him up for good.
       he.PlaceCalled("TollBridge")->Falls = 1;
       return Steps::Enter(he.PlaceCalled("TollBridge"));
     },
     "enter MillRuins"},
    {"HasLookedForClothesInVainSinceHisFall",
     [](Settler& he) {
       he.Wear({"Billhook_02"});
       he.Know("TollBridge", 3, "Rimeheath");
       he.Know("MillRuins", 2);
       he.PlaceCalled("TollBridge")->Falls = 1;
       he.PlaceCalled("TollBridge")->OutingsSinceFall = 4;
       return Steps::Enter(he.PlaceCalled("TollBridge"));
     },
     "enter TollBridge"},
    {"MeetsARaidWithoutATower",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
       he.Have({{"Wood", 50}, {"Stone", 50}, {"Plank", 20}});
       return Steps::GetReadyFor({.IsHisOwnBase = true});
     },
     "build Watchtower"},
    {"MeetsARaidWhileHisBuildersAreAtHisHall",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
       he.LiveAtHall(4);
       // The hall is the last building here, so raising it takes up the builders. Materials for a
       // tower are there as in the row above, but nobody is free to build it.
       he.BeginToRaiseTheLast();
       he.Have({{"Wood", 50}, {"Stone", 50}, {"Plank", 20}});
       return Steps::GetReadyFor({.IsHisOwnBase = true});
     },
     "nothing"},
    {"HasWoodForATowerWhateverHeIsSavingFor",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
       he.Have({{"Wood", 25}, {"Stone", 10}});
       // The member function is passed as the test that a small thing has to meet: any step that
       // is to be done at all will pass.
       return Steps::SmallThings(&Step::IsToDo);
     },
     "build Watchtower"},
    {"CouldRaiseOnlyASmithyThatIsAtWork",
     [](Settler& he) {
       for (const char* building : {"Watchtower_5", "Watchtower_5", "Watchtower_5", "Gunsmith_1"}) he.Own(building);
       // The order matters: this wood and stone go into the bow, which sets the smith to work, and
       // the planks and iron for raising come afterwards. He could then pay for the smithy, but it
       // is busy, and the towers offer no work.
       he.Have({{"Wood", 3}, {"Stone", 2}});
       he.HaveBettered("Longbow_01");
       he.Have({{"Plank", 30}, {"IronBar", 12}});
       return Steps::WorkForBuilders();
     },
     "nothing"},
    {"MeetsARaidWithLowTowers",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
       // Three towers stand already, and none of them is at the level of the towers in the row
       // above. So the deed is to raise one, not to build a fourth.
       for (const char* tower : {"Watchtower_3", "Watchtower_1", "Watchtower_2"}) he.Own(tower);
       he.Have({{"Stone", 50}, {"Plank", 20}});
       return Steps::GetReadyFor({.IsHisOwnBase = true});
     },
     "raise Watchtower"},
    {"GoesToAHardPlaceWithOneWeapon",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Wear({"Billhook_03"});
       // He is armed, but for a place of level 3 one weapon isn't enough, and a simple billhook
       // will do as the second.
       he.Have({{"Wood", 10}, {"Stone", 10}});
       return Steps::GetReadyFor({.Level = 3});
     },
     "make Billhook_01"},
};

// The suite GuideAnswer is used for the quests as well; the prefix keeps the names of the two sets
// apart.
INSTANTIATE_TEST_SUITE_P(Readiness, GuideAnswer, testing::ValuesIn(readiness), &NameOf);

// Asks the choice of weapon directly instead of going through a step. The rifle would win by
// strength but is worn down, so the revolver has to be picked: how long a weapon holds counts too.
// At least one weapon must be at hand, since the result is dereferenced.
TEST_F(Settler, PrefersAWeaponThatLastsTheFight) {
  WearWorn("PatrolRifle_04", 40);
  Wear({"Billhook_03", "RevolverRare_03"});
  EXPECT_EQ(Outfit::StrongestOf(Outfit::WeaponsAtHand(), 5)->ID(), "RevolverRare_03");
}

}  // namespace
}  // namespace Game
