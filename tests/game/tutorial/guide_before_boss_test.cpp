// With what does he go to the Old Knot? See guide_readiness_test.cpp for other places.
#include "settler.h"

namespace Game {
namespace {

// Each row holds a name, a function that prepares the settler and asks for a step, and the deed
// expected of it. Neighbouring rows often differ in one thing only, and that thing is what turns
// the answer, so change them together.
const Player beforeTheBoss[] = {
    {"HasABrokenRifleAndASmithyOfLevel1",
     [](Settler& he) {
       // Materials are plentiful, yet the level 4 rifle isn't mended: the smithy of level 1 has to
       // be raised first. With one of level 3, further down, 10 of each are enough to mend the
       // same rifle.
       he.Own("Gunsmith_1");
       he.Wear({"Billhook_01"});
       he.WearBroken("PatrolRifle_04");
       he.Have({{"Plank", 60}, {"IronBar", 60}});
       return he.ForBoss();
     },
     "raise Gunsmith"},
    {"OwnsAnArmouryBesideTheSmithy",
     [](Settler& he) {
       // The same as the row above but for the armoury, which must not draw the advice away from
       // the smithy.
       he.Own("Armory_1");
       he.Own("Gunsmith_1");
       he.Wear({"Billhook_01"});
       he.WearBroken("PatrolRifle_04");
       he.Have({{"Plank", 60}, {"IronBar", 60}});
       return he.ForBoss();
     },
     "raise Gunsmith"},
    {"HasARareRevolverThatIsSoonerMendedThanTheRifle",
     [](Settler& he) {
       he.Own("Gunsmith_2");
       he.Wear({"Billhook_01"});
       he.WearBroken("PatrolRifle_04");
       // With a smithy of level 2 the revolver of level 3 comes before the rifle of level 4,
       // though it is only carried and not worn.
       he.CarryBroken("RevolverRare_03");
       he.Have({{"Plank", 10}, {"IronBar", 10}});
       return he.ForBoss();
     },
     "mend RevolverRare_03"},
    {"HasARifleThatWontLast",
     [](Settler& he) {
       he.Own("Gunsmith_3");
       he.Wear({"Billhook_01"});
       // The rifle still works, but is too worn for this fight, so it is treated like a broken
       // one.
       he.WearWorn("PatrolRifle_04", 30);
       he.Have({{"Plank", 10}, {"IronBar", 10}});
       return he.ForBoss();
     },
     "mend PatrolRifle_04"},
    {"HasABrokenRifleAndAGoodSmithy",
     [](Settler& he) {
       he.Own("Gunsmith_3");
       he.Wear({"Billhook_01"});
       he.WearBroken("PatrolRifle_04");
       he.Have({{"Plank", 10}, {"IronBar", 10}});
       return he.ForBoss();
     },
     "mend PatrolRifle_04"},
    {"HasAWeakRevolver",
     [](Settler& he) {
       he.Own("Gunsmith_3");
       // Nothing is broken here, so the same smithy and materials go into a better weapon.
       he.Wear({"Revolver_03"});
       he.Have({{"Plank", 10}, {"IronBar", 10}});
       return he.ForBoss();
     },
     "better Revolver_03"},
    {"HasOneWeaponAndPlentyOfMaterials",
     [](Settler& he) {
       he.Own("Workbench_1");
       // The one weapon is good enough. What he lacks is a second, and the workbench can make it.
       he.Wear({"PatrolRifle_04"});
       he.Have({{"Plank", 20}, {"IronBar", 20}, {"Wood", 10}, {"Stone", 10}});
       return he.ForBoss();
     },
     "make Shotgun_01"},
    {"WearsRagsAndKnowsAnEasyPlaceAndASwamp",
     [](Settler& he) {
       he.Wear({"PatrolRifle_04", "Billhook_01", "HideCap_01"});
       // The hamlet is the harder of the two places, so he is sent to the grove of level 2 for his
       // clothes.
       he.Know("ReedHamlet", 4, "Sunkenmere");
       he.Know("AlderGrove", 2);
       return he.ForBoss();
     },
     "enter AlderGrove"},
    {"WearsRagsAndHasNeverFallenToHim",
     [](Settler& he) {
       he.Wear({"PatrolRifle_04", "Billhook_01", "HideCap_01"});
       he.Know("AlderGrove", 2);
       // Know returns the place, so it can be asked about at once. Without a fall there, poor
       // clothes alone don't hold him back.
       return Steps::Enter(he.Know("OldKnotsHollow", 5));
     },
     "enter OldKnotsHollow"},
    {"WearsRagsAndHasFallenToHim",
     [](Settler& he) {
       he.Wear({"PatrolRifle_04", "Billhook_01", "HideCap_01"});
       he.Know("AlderGrove", 2);
       // A single fall is all that differs from the row above, and it sends him to the easier
       // place first.
       he.Know("OldKnotsHollow", 5)->Falls = 1;
       return Steps::Enter(he.PlaceCalled("OldKnotsHollow"));
     },
     "enter AlderGrove"},
    {"HasLookedForClothesInVainSinceHeFellToHim",
     [](Settler& he) {
       he.Wear({"PatrolRifle_04", "Billhook_01", "HideCap_01"});
       he.Know("AlderGrove", 2);
       he.Know("OldKnotsHollow", 5)->Falls = 1;
       // After four outings since the fall he is let go again, or the search for clothes could
       // hold him back without end.
       he.PlaceCalled("OldKnotsHollow")->OutingsSinceFall = 4;
       return Steps::Enter(he.PlaceCalled("OldKnotsHollow"));
     },
     "enter OldKnotsHollow"},
    {"CouldWearABetterCoat",
     [](Settler& he) {
       he.Own("Gunsmith_1");
       // Only the jerkin is of level 1 while the cap and the breeches are of level 4, so the
       // weakest piece is the one to better.
       he.Wear({"PatrolRifle_04", "Billhook_01", "HideCap_04", "HideJerkin_01", "HideBreeches_04"});
       he.Have({{"Cloth", 10}, {"Hide", 10}});
       return he.ForBoss();
     },
     "better HideJerkin_01"},
    {"HasOnlyWhatGlancesOff",
     [](Settler& he) {
       he.Own("Gunsmith_3");
       // The bow is whole, but its hits do little to this enemy, so it is bettered before anything
       // else.
       he.Wear({"LongbowUncommon_02", "Billhook_01"});
       he.Have({{"Plank", 10}, {"Stone", 20}});
       return he.ForBoss();
     },
     "better LongbowUncommon_02"},
    {"HasATornCoatInHisBackpack",
     [](Settler& he) {
       he.Own("Gunsmith_1");
       he.Wear({"PatrolRifle_04", "Billhook_01", "HideCap_04", "HideBreeches_04"});
       // No jerkin is worn, and the torn one in the backpack counts as the quickest way to get
       // one.
       he.CarryBroken("HideJerkin_02");
       he.Have({{"Fibre", 10}, {"Hide", 10}});
       return he.ForBoss();
     },
     "mend HideJerkin_02"},
    {"HasOneBandageAndFibre",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Wear({"PatrolRifle_04", "Billhook_01", "HideCap_03", "HideJerkin_03", "HideBreeches_04"});
       // One bandage is too few as long as he can make more. Without the workbench and the fibre,
       // as in the next row, he just puts on the one he has.
       he.Carry("HealthPack_01");
       he.Have({{"Fibre", 10}});
       return he.ForBoss();
     },
     "craft HealthPack"},
    {"HasABandageInHisBackpack",
     [](Settler& he) {
       he.Wear({"PatrolRifle_04", "Billhook_01", "HideCap_03", "HideJerkin_03", "HideBreeches_04"});
       he.Carry("HealthPack_01");
       return he.ForBoss();
     },
     "put on HealthPack_01"},
    {"LacksNothing",
     [](Settler& he) {
       // The same clothes and weapons without a bandage or the means to make one: that alone must
       // not keep him from going.
       he.Wear({"PatrolRifle_04", "Billhook_01", "HideCap_03", "HideJerkin_03", "HideBreeches_04"});
       return he.ForBoss();
     },
     "nothing"},
};

// GoogleTest needs names that are unique within a suite and made of letters, digits and
// underscores, which binds the names of the rows.
INSTANTIATE_TEST_SUITE_P(BeforeTheBoss, GuideAnswer, testing::ValuesIn(beforeTheBoss), &NameOf);

}  // namespace
}  // namespace Game
