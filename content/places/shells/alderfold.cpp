// The places of the forest.
#include <cmath>

#include "content/buildings/works.h"
#include "content/figures/neighbour.h"
#include "content/kit/model.h"
#include "content/kit/scenery/fire.h"
#include "content/places/shells/shell.h"
#include "game/levels/spawning/encounter_spawner.h"

namespace Game::Places {

// The last snow, and the camp of the man who found the player in it.
static const Shell alderClearingShell("AlderClearing", forest, SmallClearing(), [](Site& site) {
  constexpr Kit::Paint lastSnow = 0xF4F8FF;
  site.Crust({2.6, -2.7}, {4.6, -3.3}, 1.25, lastSnow);
  site.Crust({1.3, -4.7}, {1.7, -4.8}, 0.45, lastSnow);
  site.Crust({6.2, 0.9}, {7.4, -0.3}, 0.8, lastSnow);
  site.Crust({5.2, -0.9}, {5.3, -1}, 0.35, lastSnow);
  site.Crust({4, 14}, {5, 18}, 1.5, lastSnow);
  site.Crust({5, 5.8}, {7, 6.4}, 0.9, lastSnow);
  site.Crust({-7.3, -0.6}, {-7, -2.2}, 0.8, lastSnow);
  site.Lay("PrintOfABody", {3.2, -2.9}, {1, 25});
  // Ten drifts that break up the rims and middles of the crusts above, so a crust that moves
  // should take its drifts along. The first entry spells out its type, from which the compiler
  // deduces the type of the whole list; the braced entries are then converted to it.
  for (const auto& [place, size] : {std::pair(Vector2(5.3f, -3.5f), 0.75f),
                                    {{3.4f, -4.3f}, 0.6f},
                                    {{1.5f, -4.7f}, 0.5f},
                                    {{2.6f, -1.6f}, 0.45f},
                                    {{7.4f, -0.1f}, 0.8f},
                                    {{6, 0.9f}, 0.55f},
                                    {{5.2f, -1}, 0.4f},
                                    {{5.2f, 5.9f}, 0.8f},
                                    {{6.9f, 6.5f}, 0.65f},
                                    {{-7.2f, -1.2f}, 0.75f}}) {
    site.Lay("Snowdrift", place, {size, 20});
  }
  // Points count from the layout's heart, here {0, -4}. So {0.6, 0} is {0.6, -4} in the level,
  // exactly where the road of SmallClearing begins.
  site.Path({{0.6, 0}, {-2.8, 0.6}, {-3.8, 3}}, 1.4);
  site.Yard({-2.8, 0.4}, 1.9);
  site.Pond({-4.5, -5}, {-2.8, -5.4}, 1.4);
  site.Campfire({-2.8, 0.4});
  site.Raise("Cabin", {-3.8, 5}, 172, 0.94);
  site.Raise("Woodpile", {-5.9, 2.2}, 150, 0.9);
  site.Raise("Log", {-4.7, -0.3}, 110);
  site.PutAll("Barrel", {{-1.3, 4.5}});
  site.Lamp({2.9, 3.6}, 250);
  site.Put("Stump", {4.6, 1});
  site.Lay("Mushrooms", {4, 0.5});

  constexpr Vector2 tobb{-1.2, 1.6};
  // He is added to the root and not through the site, so his place is blocked separately below.
  // Both calls use the same constant and stay together when he moves.
  Figures::AddNeighbour(site.Root(), "Tobb", {OnGround(tobb), {0, 155, 0}});
  site.Block(tobb, 0.5);
});

static const Shell woodlotShell("Woodlot", forest, QuietClearing(), [](Site& site) {
  // Leads past the player's start and on out of the played area: with the heart at y = -4 the last
  // corner lies at -20, while the area ends at -11.
  site.Path({{0.6, 0}, {0.2, -2.5}, {1.2, -7}, {0.4, -16}}, 1.5);
  site.Path({{0.8, 1}, {-2.8, 1.4}}, 1.5);
  site.Yard({-2.9, 1.8}, 2.4);
  site.Cover({-3.4, 3.4}, {-2.6, 3}, 1.1, 0xD8B880);
  site.Raise("SawShed", {-3.6, 4.6}, 172, 0.9);
  site.Raise("Woodpile", {-5.6, 1.4}, 120, 0.9);
  site.Campfire({-2.6, 0.4});
  site.Raise("Log", {-4.1, -0.9}, 140);
  site.Pond({3.8, -4.6}, {5.2, -4.2}, 1.3);
  site.Raise("LogStack", {4.8, 0.6}, 160, 0.85);
  site.PutAll("Stump", {{3, -1.6}, {-2.5, -4.5}});
  site.Lay("Mushrooms", {-1.9, -5});
  site.Lamp({2.9, 3.6}, 250);
});

// A fire draws the neighbours, and burns them.
static const Shell alderGroveShell("ForestShell", forest, Crossroads().From({0, 9.6}), [](Site& site) {
  // Takes up the road of Crossroads, which ends at {0, 7.5}: the heart is at {0, 14}, and 14 - 6.5
  // is 7.5.
  site.Path({{0, -6.5}, {0, -1}}, 1.5);
  site.Yard({0, -1}, 2.5);
  // Kept for the last line of this layout, where using this very fire becomes the trigger of the
  // ambush.
  Engine::GameObject& fire = site.Spot("Props/CampFire", {0, -0.8});
  site.Raise("Log", {-2.1, -0.6}, 100);
  site.Raise("Log", {2.1, -0.4}, 80);
  site.Raise("LogStack", {-4.6, -3.8}, 165);
  site.PutAll("Stump", {{3.4, -4}, {5, -4.8}, {-2.6, -5.6}});
  site.PutAll("AutumnTree", {{-4.6, 0.4}, {0.2, 3}, {4.8, 0.2}}, 1.05);
  site.PutAll("Alder", {{-2.6, 2.9}, {2.9, 2.7}, {-6.2, 3}, {6.2, 2.8}, {6.4, -2.6}, {-6.4, -2}, {6, -6}}, 1.05);
  site.PutAll("BerryBush", {{-3.4, 1}, {3.6, 1.4}, {-5.8, -5.8}});
  site.Lay("Mushrooms", {3.9, -4.6}, {1.3f});
  for (const Vector2 point : Points{{-3.4, -1.6}, {3.4, -1.8}, {0.6, 1.2}}) site.Lay("FallenLeaves", point);
  site.Ambush("Stillwalker", {{-3.4, 5.4}, {3.4, 5.4}}, site.Used(fire));
});

// Lays out the farm for both of its shells. The one by day passes this function as it is, the one
// by night calls it and then adds to it, so a change here shows in both.
static void LayOutBurntFarm(Site& site) {
  site.Path({{0, -6.5}, {0, -2}, {-0.4, -0.6}});
  site.Yard({0, -2.2}, 2.3);
  site.Cover({-2, 1.8}, {0.5, 1.6}, 3.2, 0x4A3830);
  site.Raise("BurntHouse", {-0.8, 1.8}, 176);
  site.Smoke({-1.2, 1.6}, 0.6);
  site.Smoke({0.7, 2.9}, 3.6);
  site.Glow({-0.8, 1.6}, 0.5, Engine::Rgb(0xFF6018, 0.25));
  site.Put("DeadTree", {4, 4});
  site.PutAll("Haystack", {{4.6, 0.8}});
  site.Raise("BrokenCart", {3.4, -1.8}, 150, 0.85);
  site.Put("OldWell", {-4, -1.8}, {0.8, 170});
  // Mirrors the field about the path: a row runs from x = -2.2 to -6.2 on one side and from 2.2 to
  // 6.2 on the other. That keeps a lane of 4.4 m, which the fences narrow to 3.4 m at the front.
  for (const float side : {-1.f, 1.f}) {
    for (const float z : {-3.9f, -4.7f, -5.5f}) {
      site.Row("ScorchedRow", {{side * 2.2f, z}, {side * 6.2f, z + 0.2f}}, /*isSolid=*/false);
    }
    site.Row("SlatFence", {{side * 1.7f, -6.3}, {side * 6.3f, -6.2}});
  }
  site.Put("Scarecrow", {4.2, -4.3}, {.Heading = 195});
  // These positions have three parts, with the height in the middle: the fire burns 0.2 m up,
  // above the point {-2, 1} of the plan.
  Kit::AddFire(site.Root(), {-2, 0.2, 1}, 0.75);
  Kit::AddFire(site.Root(), {0.2, 0.2, 2.4}, 1.1);
}
static const Shell burntFarmShell("BurntFarm", forest, RingRoad().From({0, -5.4}), &LayOutBurntFarm);

// Somebody stands in the scorched field, with his back to who comes along the road.
static const Shell burntFarmNightShell("BurntFarmNight", forest, RingRoad().From({-0.4, -12}), [](Site& site) {
  LayOutBurntFarm(site);
  // His place is in the left half of the field, between the scorched rows at about y = -3.9 and
  // -4.7.
  EncounterSpawner& joss = site.Spawner("Joss", EncounterSpawnType::enemy, {{-3, -4.3}});
  joss.EncounterId = "Joss";
  // Turns the spawner's first child, not the spawner itself. It relies on there being at least one
  // child; the list above gives a single place.
  joss.Object().Children().front()->Transform.SetLocalRotation(Engine::noRotation);
});

// A windmill among its fields. The miller comes round it when somebody reaches his door.
static const Shell oldMillShell("OldMill", forest, RingRoad().Mirrored().From({-1.6, -4}), [](Site& site) {
  constexpr Vector2 mill{1.8, 1.2};
  site.Path({{0, -6.5}, {-1.2, -4}, {0.6, -2.4}, {1.8, -1.8}}, 2);
  site.Path({{-1.2, -4}, {-2, 0}, {-1, 4.4}, {2, 5.2}}, 1.6);
  site.Lay("Windmill", mill, {0.9, facingCamera});
  // The blocked circle reaches forward to y = 1.2 - 1.9 = -0.7, so the path that ends at -1.8
  // stops 1.1 m short of it.
  site.Block(mill, 1.9);
  // The sails are a model of their own, so that they can turn while the mill stands still. The
  // axle is 3.7 m up and 2 m in front of the mill's middle, and its last number, 0.9, is the size
  // the mill was laid with: change both or the sails no longer fit.
  const Kit::Placement axle{{mill.x, 3.7, mill.y - 2}, {0, facingCamera, 0}, 0.9};
  Buildings::Turn(site.Root(), Kit::Place(site.Root(), "WindmillSails", axle, "Tall"), 24);
  // Six rows, 0.9 m apart, for two fields. The right one lies 2 m nearer to the camera, from y =
  // -5.4 to -0.9, against -3.4 to 1.1 on the left.
  for (const float z : {-3.4f, -2.5f, -1.6f, -0.7f, 0.2f, 1.1f}) {
    site.Row("Wheat", {{-7.2, z}, {-3.2, z}}, /*isSolid=*/false);
    site.Row("Wheat", {{5, z - 2}, {9, z - 2}}, /*isSolid=*/false);
  }
  site.Row("SlatFence", {{-7.6, -4.6}, {-3, -4.5}});
  site.Put("Scarecrow", {-5.4, 2.1}, {.Heading = 165});
  site.PutAll("Alder", {{-6.4, 4.4}, {-0.2, 5.9}});
  site.PutAll("Haystack", {{-3.6, 3.4}, {5.4, 1.4}});
  site.Raise("BrokenCart", {4, -5}, 215, 0.8);
  // The first point is behind the mill, where he waits. The circle of 1.3 m round {1.8, -1.9}
  // takes in the end of the path at the door, so whoever follows the path to its end steps into
  // it.
  site.Chief("Miller", {-0.8, 3.6}, {{1.8, -1.9}, 1.3});
});

// The stream comes from the north and turns a wheel that nobody needs any more.
static Layout Millstream() {
  // Each pond starts where the one before it ends, at {3.4, 22}, {2, 9} and {3, 1}, so the four
  // make one stream. Moving a single end would break it. The two narrow roads lead round the heart
  // on either side and end at the height where the large slots begin.
  return {
      .Played = wholeLevel,
      .Start = {0.6, -5.8},
      .Heart = {0, -1},
      .Roads = {{{{2, -38}, {0, -25}, {-1, -16}, {0.4, -9.4}}},
                {{{-46, -7}, {-26, -8.5}, {-12, -9.8}, {0.4, -9.4}, {12, -10.6}, {26, -9}, {46, -10}}},
                {{{-8.6, -9.6}, {-8.8, 2}, {-7.6, 5.4}, {-14, 6}}, 1.3f},
                {{{9.4, -10.2}, {9.4, 2}, {8.4, 5.6}, {14, 6}}, 1.3f}},
      .Slots = {{3, {-17, 15.6}}, {3, {17, 15.6}}, {2, {-17, -1.6}}, {2, {17, -2.4}}, {1, {-8, -18.5}}, {1, {8, -19}}},
      .Ponds = {{{4, 40}, {3.4, 22}, 2.2f},
                {{3.4, 22}, {2, 9}, 2},
                {{2, 9}, {3, 1}, 1.8f},
                {{3, 1}, {4.6, -4.4}, 2.3f}},
      .Exits = {{0, -25}, {-26, -8.5}, {26, -9}}};
}

static const Shell millRuinsShell("Mill", forest, Millstream(), [](Site& site) {
  site.Path({{0, -6.5}, {-0.8, -3.4}, {-2.2, -1}, {-5.2, -0.6}, {-6.4, 4}}, 1.6);
  site.Raise("Watermill", {-1.6, 1.8}, 186);
  // The position is set anew to lift the wheel 1.3 m off the ground. It replaces all three parts,
  // so x and z have to repeat the point {1.8, 1} given to Lay.
  site.Lay("WaterWheel", {1.8, 1}, {1.25, 160}).Transform.SetLocalPosition({1.8, 1.3, 1});
  site.Row("RuinedWall", {{-6.2, -4.6}, {-3.4, -4.2}});
  site.Row("RuinedWall", {{-6, 2.4}, {-4.6, 4.8}});
  site.Put("SpiltSacks", {-3.8, -1.8});
  site.Put("Millstones", {-2.4, -6}, {.Heading = 200});
  site.PutAll("Barrel", {{0.3, -1.1}});
  site.PutAll("Alder", {{-6.4, -2.6}, {6.2, -5.6}});
  site.Put("LeafyTree", {5.8, 4.6});
  // The last stretch of the path crosses this circle: at y = 1.4 it passes x = -5.7, half a metre
  // from the middle.
  site.Sound("Play_mill_creak", {{-6.2, 1.4}, 2});
});

// Two walls of rock, and what was left between them.
static Layout Ravine() {
  // The first road goes right through the heart and on to the cross road at {0, 7.4}, hence no
  // frame of thickets. The exits are corners of these roads that lie on the edge of the played
  // area, so area, roads and exits have to change together.
  return {.Played = {{-26, -20}, {26, 27}},
          .Start = {0, -11.6},
          .Heart = {0, -8},
          .Roads = {{{{1, -34}, {0, -20}, {-0.6, -13}, {-1, -7}, {0.4, -2}, {0, 7.4}}, 2.4f},
                    {{{-46, 5}, {-26, 7.4}, {-12, 7.6}, {0, 7.4}, {12, 7.6}, {26, 7.2}, {46, 8}}}},
          .Slots = {{3, {-16.5, 17.5}}, {3, {16.5, 17.5}}, {2, {-14, 0}}, {2, {14, 0}}, {1, {-5, 12}}, {1, {5, 12}}},
          .Exits = {{0, -20}, {-26, 7.4}, {26, 7.2}},
          .IsHeartFramed = false};
}

static const Shell ravineCampShell("RavineCamp", forest, Ravine(), [](Site& site) {
  // Five pairs of bluffs, 3 m apart, form the two walls. The random shift moves them between 5.2
  // and 5.8 m from the middle line, so the way between stays open while the walls look uneven.
  for (const float y : {-10.6f, -7.6f, -4.6f, -1.6f, 1.4f}) {
    for (const float side : {-1.f, 1.f}) {
      site.Put("MossyBluff", {side * site.Random(5.2, 5.8), y}, {site.Random(0.85, 1.05)});
    }
  }
  site.Yard({0.4, 0}, 2.3);
  site.Raise("CanvasTent", {-2.6, 1.4}, 150, 0.9);
  site.Spot("Spots/ColdFire", {0.6, 0});
  site.Put("SpiltSacks", {2.8, 1.6});
  site.Raise("FallenTrunk", {2.8, -4.4}, 100, 0.8);
  site.RopeClimb({4, 3.4});
  site.Companion("Runa", "1", {-1.4, -0.6});
});

static const Shell oldKnotsHollowShell("OldKnotsHollow", forest, Arena(), [](Site& site) {
  site.Cover({-1.6, 0}, {1.6, 0}, 5.8, 0x74543C);  // leaf mould
  site.Cover({0, 3}, {0, 3}, 3.4, 0x4C7844);
  site.Lay("KnotRoots", {0, 3}, {.Heading = facingCamera});
  // Thirty places, from 6 to 354 degrees. About four in five get a stone, and the others stay as
  // gaps in the ring.
  for (float degrees = 6; degrees < 360; degrees += 12) {  // what is left of a paved ring
    // Sine gives x and cosine gives y, so 0 degrees is at the back and the angle grows towards
    // positive x: 90 degrees gives {6.6, 0}. The same angle serves as the heading, which turns the
    // stones along with the ring.
    const Vector2 point =
        Vector2(6.6f, 4.6f) * Vector2(std::sin(glm::radians(degrees)), std::cos(glm::radians(degrees)));
    if (site.Random() < 0.8f) site.Lay("Flagstone", point, {site.Random(1.2f, 1.7f), degrees});
  }
  for (const Vector2 point : Points{{-2.6, 4.4}, {2.9, 3.8}, {-8.6, -2.8}, {8.8, -1.6}, {-5, -6.2}, {5.6, -5.8}}) {
    site.Lay("Glowcaps", point, {1.3});
    site.Glow(point, 0.7, Engine::Rgb(0x50F0D0, 0.35));
  }
  site.Ring("Menhir", {0, 0}, 9.4, 9);
  for (const Vector2 point : Points{{-4, 2}, {4, -2}, {0, -3}, {3, 4}, {-5, -3}}) site.Lay("FallenLeaves", point);
  // Stands 1.5 m behind the played area of the arena, which ends at y = 10, so it closes the view
  // and takes no room from the fight.
  site.Lay("HollowOak", {0, 11.5}, {1.15, facingCamera});
  // The pair is centred on x = 0.3, which is where the line of the arena's road passes at y =
  // -10.5.
  for (const float x : {-2.2f, 2.8f}) site.Lamp({x, -10.5});
  site.Spawner("Boss", EncounterSpawnType::enemy, {{0, 3}}).EncounterId = "OldKnot";
});

}  // namespace Game::Places
