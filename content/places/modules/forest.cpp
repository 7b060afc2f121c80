/*
 * The forest's places, from landmarks with a treasure down to small fillers that only scatter a
 * few models. Each function runs against a Site and combines ground paint, models looked up by
 * name and boxes. The hollow oak is the exception in reach: it also builds a cave elsewhere and
 * puts its boxes there through AddInterior. Things that belong together, such as a mound and its
 * smoke, are tied only by repeating the same coordinates, so they have to be moved together.
 */
#include "content/places/modules/module.h"

namespace Game::Places {

static const Module sawyersModule(forest, "Sawyers", easyLandmark, [](Site& site) {
  site.Path({{0, -9}, {0.6, -5}, {0, -1}, {-3.3, 2.4}});
  site.Yard({0.5, -0.5}, 2.8);
  // The pale patch runs up to the saw shed at (3.6, 3.6), so it has to follow if the shed moves.
  site.Cover({3.6, 1}, {3.6, 2.5}, 1.3, 0xD8B880);
  site.Raise("Cabin", {-3.2, 4.8}, 174);
  site.Raise("SawShed", {3.6, 3.6}, 195);
  site.Raise("LogStack", {6.4, -1}, 110);
  site.Raise("PlankStack", {-4.6, -2.2}, 160);
  site.Raise("Woodpile", {-6.4, 2.2}, 140);
  site.Row("Fence", {{-0.9, 6.6}, {1.6, 6.9}});
  site.Lamp({2, -5.2}, 270);
  site.Campfire({-1, -1});
  site.PutAll("Stump", {{4.2, -4.6}, {-6.2, -5.4}, {7, 6}});
  site.Boxes({{-4.6, 0.2}, {3.6, -2}});
  site.Treasure({0.2, 4.4});
});

static const Module hollowOakModule(forest, "HollowOak", hardLandmark, [](Site& site) {
  site.Path({{0, -9}, {-1, -5}, {0, -1}, {0, 1.5}}, 1.4);
  site.Yard({0, -1}, 2.4);
  site.Ground().Darken({0, 4.5}, 6, 0.4);
  site.Lay("HollowOak", {0, 4.6}, {.Heading = facingCamera});
  // The blocked disc is smaller than the foot of the trunk and set 0.3 further back. It ends at z
  // = 4.9 - 2 = 2.9, which leaves the cave entrance at 2.6 within reach.
  site.Block({0, 4.9}, 2);
  // The type has to be written out, since a list of bare brace pairs gives a range loop nothing to
  // deduce from.
  for (const Vector2 point : Points{{-3, 2}, {3, 2.4}, {0.5, -1}}) site.Lay("FallenLeaves", point);
  site.PutAll("Menhir", {{-3.6, -2.6}, {3.4, -2.8}}, 0.8);
  site.Raise("FallenTrunk", {-6, 1.5}, 120);
  site.Lay("Mushrooms", {2.2, 2.2}, {1.6});
  site.Pond({5.5, -5.5}, {6.5, -4.5}, 1.5);
  // The call does more than supply points: it builds the cave and the passage at (0, 2.6), and the
  // two points it returns lie inside, so this landmark's boxes are found indoors.
  site.Boxes(AddInterior(site, Interior::Cave, {0, 2.6}));
  site.Treasure({4, 0.8});
});

static const Module thicketModule(forest, "Thicket", easyEncounter, [](Site& site) {
  site.Path({{0, -6}, {-0.8, -3}, {0.3, 0}, {0.5, 1.5}}, 1.2);
  site.Ground().Darken({0, 3}, 5, 0.25);
  site.PutAll("BerryBush", {{-2.2, 2.6}, {2.8, 2.2}, {-4.6, -3.2}, {4.6, -2.8}}, 1.15);
  site.PutAll("Bush", {{-1.2, 3.9}, {0.4, 4.4}, {2, 3.8}, {-3.2, 1.6}, {4.4, 0.2}}, 1.2);
  for (const Vector2 point : Points{{-2.6, -2.4}, {1.7, 1.7}, {3, -3.4}}) site.Lay("Foxglove", point, {1.2f});
  site.Lay("Mushrooms", {-1.3, 1.6}, {1.3});
  // Just past the end of the path at (0.5, 1.5), with the row of bushes from z = 3.8 closing the
  // view behind it.
  site.Boxes({{0.4, 2.6}});
});

static const Module brokenCartModule(forest, "BrokenCart", easyEncounter, [](Site& site) {
  site.Path({{0, -6}, {0.3, -2}, {-0.8, 1}, {-3, 4}}, 1.9);
  site.Raise("BrokenCart", {0.8, 2.2}, 235);
  site.Put("SpiltSacks", {2.4, -0.8});
  site.Put("Waypost", {-1.9, -3.4}, {.Heading = 170});
  site.Put("Boulder", {3.2, 4.4}, {0.9});
  site.Boxes({{-2.9, 0.6}, {3.2, -2.8}});
});

static const Module charcoalCampModule(forest, "CharcoalCamp", normalEncounter, [](Site& site) {
  site.Path({{0, -6}, {0, -1}});
  site.Yard({0, -0.5}, 2.3);
  // Scorch, mound and smoke share one point and must move together.
  site.Scorch({2.6, 2.8}, 2.3);
  site.Put("CharcoalMound", {2.6, 2.8});
  site.Smoke({2.6, 2.8}, 1.5);
  site.Raise("CanvasTent", {-2.6, 3}, 160);
  site.Raise("Woodpile", {4, -1.4}, 240);
  site.Spot("Props/CampFire", {-0.4, -0.4});
  site.Boxes({{-3.4, -0.2}, {0, 4.4}});
});

static const Module wolfPitModule(forest, "WolfPit", hardEncounter, [](Site& site) {
  // The path stops at z = -2, a metre short of the pit, whose rim of radius 2.2 around z = 1.2
  // begins at -1.
  site.Path({{0, -6}, {0.3, -2}}, 1.3);
  site.Yard({0, 1}, 3.2);
  site.Put("StakePit", {0, 1.2});
  site.Row("SpikedBarrier", {{-3.2, 4.2}, {-1.2, 5}, {1, 5}});
  for (const Vector2 point : Points{{-2.4, -1.6}, {2.8, -0.8}}) site.Lay("OldBones", point);
  site.Boxes({{3.3, 3.2}, {-3.8, 1.6}});
});

static const Module saplingsModule(forest, "Saplings", filler, [](Site& site) {
  for (const Vector2 point : Points{{-0.5, 0.6}, {0.6, 0.9}, {0.2, -0.2}}) {
    // The full-grown pine serves as a sapling at about a third of its size, with a scale drawn
    // anew for each.
    site.Put("Pine", point, {site.Random(0.28, 0.42)});
  }
  site.Lay("Mushrooms", {-0.8, -0.5});
});

static const Module oldStumpsModule(forest, "OldStumps", filler, [](Site& site) {
  site.Cover({-0.3, 0.3}, {0.3, 0.1}, 1.1, 0xD8B880);
  site.Put("ChoppingBlock", {-0.3, 0.5});
  site.Put("Stump", {0.8, -0.2}, {0.8});
  site.Lay("Mushrooms", {-0.8, -0.7}, {1.3f});
  for (const Vector2 point : Points{{1.5, 0.9}, {-1.5, 0.2}, {0.3, 1.6}}) site.Lay("Fern", point, {1.1f});
});

static const Module cordwoodModule(forest, "Cordwood", filler,
                                   [](Site& site) { site.Raise("Woodpile", {0, 0.3}, 160, 0.8); });

static const Module leafFallModule(forest, "LeafFall", filler, [](Site& site) {
  site.Put("AutumnTree", {0, 0.5}, {0.8});
  for (const Vector2 point : Points{{-0.8, -0.5}, {0.9, -0.3}, {-1.4, 0.8}, {1.5, 0.9}, {0.1, -1.5}}) {
    site.Lay("FallenLeaves", point, {1.2f});
  }
  site.Lay("Mushrooms", {0.7, -0.9}, {1.4f});
});

static const Module fallenLogModule(forest, "FallenLog", filler, [](Site& site) {
  site.Raise("FallenTrunk", {0, 0.2}, 165, 0.85);
  site.Lay("Mushrooms", {0.6, -0.7});
});

}  // namespace Game::Places
