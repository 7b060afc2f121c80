/*
 * Furnishes the swamp's modules, from landmarks down to fillers. Constructing the static objects
 * enters the templates, and nothing here reads the objects afterwards. Each layout is handed over
 * as a plain function pointer, so its lambda can capture nothing. Points are metres from the
 * module's middle with negative y towards the camera, which is why paths start at y = -9 in
 * landmarks and at -6 in encounters.
 */
#include "content/places/modules/module.h"

namespace Game::Places {

static constexpr Kit::Paint swampMud = 0x54442F;

static const Module stiltHouseModule(swamp, "StiltHouse", easyLandmark, [](Site& site) {
  site.Path({{0, -9}, {-0.6, -5}, {0, -1.5}});
  site.Yard({0, -2}, 2.2);
  site.Pond({-3.5, 4.4}, {3, 4.6}, 3);
  // Not solid, because one walks on it. Its far end at y = 1.8 reaches just over the front edge of
  // the pond, which lies at about 4.5 - 3 = 1.5.
  site.Row("Boardwalk", {{-0.5, -0.2}, {-0.5, 1.8}}, /*isSolid=*/false);
  site.Float("StiltHut", {0, 4.6}, facingCamera);
  site.Float("Rowboat", {-4.2, 3.4}, 30);
  site.Raise("NetRack", {4.4, -1.2}, 200);
  site.Put("EelTrap", {-3.8, -0.6});
  site.Lamp({1.4, 0.6});
  site.Spot("Props/CampFire", {-3.4, -4});
  site.Boxes({{-6, 0}, {3.6, -3.8}});
  site.Treasure({6.8, 0.8});
});

static const Module sunkenBargeModule(swamp, "SunkenBarge", hardLandmark, [](Site& site) {
  site.Path({{0, -9}, {1, -5}, {0, -1}});
  site.Cover({-4, 0}, {4, -0.4}, 2, swampMud);
  site.Pond({-4, 4}, {4, 4.6}, 3.2);
  site.Float("Barge", {0, 3.8}, 188);
  site.Glow({2, 2.6}, 1.4, Engine::Rgb(0x60F0C0, 0.3));
  site.PutAll("Barrel", {{-5.6, 0}, {5, -0.2}});
  site.Spot("Spots/BuriedLoot", {-4.6, -4.6});
  site.PowderKegs({{2.6, -3.2}});
  site.Boxes({{-3.4, -0.8}, {3.2, -1}, {5.4, -4.6}});
  site.Treasure({-1.2, -0.4});
});

static const Module reedBankModule(swamp, "ReedBank", easyEncounter, [](Site& site) {
  site.Path({{0, -6}, {-0.6, -2.5}, {0.4, 0}}, 1.3);
  site.Pond({-2, 3.2}, {2, 3.4}, 1.9);
  // Twelve clumps, from x = -3.6 to 3.55. The term x * x * 0.07 bends the row round the pond: it
  // adds nothing in the middle and about 0.9 m at the ends.
  for (float x = -3.6f; x < 3.8f; x += 0.65f) {
    site.Lay("Reeds", {x, site.Random(1, 1.6) + x * x * 0.07f}, {site.Random(1.1, 1.6)});
  }
  site.Float("Rowboat", {0.6, 3.3}, 200);
  site.Boxes({{2.2, -0.4}});
});

static const Module mudBankModule(swamp, "MudBank", easyEncounter, [](Site& site) {
  site.Path({{0, -6}, {0.4, -3}}, 1.3);
  site.Cover({-1.5, 0.5}, {1.5, 0}, 3.4, swampMud);
  site.Pond({-2, 2.4}, {-1, 2.8}, 1.2);
  for (const Vector2 point : Points{{1.2, 1.2}, {-2.6, -0.8}, {2.8, -1.6}, {-0.4, -1}}) {
    site.Lay("MudHeap", point, {site.Random(0.7, 1.2)});
  }
  site.Raise("FallenTrunk", {2.6, 3.2}, 205, 0.8);
  site.Spot("Spots/BuriedLoot", {-1.6, -2.4});
  site.Boxes({{3.4, 0.6}});
});

static const Module eelTrapsModule(swamp, "EelTraps", normalEncounter, [](Site& site) {
  site.Path({{0, -6}, {0, -0.5}}, 1.4);
  site.Pond({-3.2, 2.2}, {-2.6, 2}, 1.5);
  site.Pond({2.6, 2}, {3.2, 2.4}, 1.5);
  // Runs between the two ponds, whose inner edges lie at x = -1.1 and 1.1, and leads to the box at
  // {0, 5}.
  site.Bridge({0, 0}, {0, 4});
  site.Float("EelTrap", {-2.6, 2}, 20);
  site.Float("EelTrap", {2.9, 2.2}, 140);
  site.PutAll("EelTrap", {{2.2, -1}});
  site.Raise("NetRack", {-2.8, -1.2}, 170);
  site.Boxes({{0, 5}, {3.8, -2.4}});
});

static const Module wispRingModule(swamp, "WispRing", hardEncounter, [](Site& site) {
  site.Path({{0, -6}, {0, -2}}, 1.2);
  site.Cover({0, 1}, {0, 1}, 2.5, 0x385858);
  site.Ring("Menhir", {0, 1}, 3.2, 6);
  for (const Vector2 point : Points{{-1.6, 2}, {1.7, 1.6}, {-1.2, -0.4}, {1.3, -0.6}}) {
    site.Lay("Glowcaps", point, {1.2});
    site.Glow(point, 1.2, Engine::Rgb(0x50F0D0, 0.25));
  }
  // Only 0.8 m from the middle of the ring, so one has to step between the stones to reach it.
  site.Boxes({{0, 1.8}});
});

// A filler is one unit wide, so all of it has to fit within 3 m of the middle. Its form has no
// guards and no pack, so no enemies are added.
static const Module stumpsModule(swamp, "Stumps", filler, [](Site& site) {
  site.Cover({-0.3, 0.2}, {0.3, 0.2}, 1.1f, swampMud);
  site.Raise("FallenTrunk", {0, 0.6}, 195, 0.55f);
  site.Put("Stump", {-0.9, -0.4}, {0.8f});
  site.Lay("Glowcaps", {0.5, -0.5}, {1.3f});
  for (const Vector2 point : Points{{-1.3, 0.8}, {1.3, 0.2}, {-0.2, -1.1}}) site.Lay("Sedge", point, {1.1f});
  site.Glow({0.5, -0.5}, 0.6f, Engine::Rgb(0x50F0D0, 0.25f));
});

static const Module willowsModule(swamp, "Willows", filler, [](Site& site) {
  site.Put("WeepingWillow", {0, 0.3}, {0.7});
  site.Lay("Reeds", {0.7, -0.4});
});

}  // namespace Game::Places
