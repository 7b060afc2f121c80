/*
 * Enters the tundra's landmarks, encounters and fillers into the catalogue as a side effect of
 * constructing static objects. Landmarks and encounters draw a path from the front edge first,
 * then set their props, and finish with the boxes, to which landmarks add a treasure. Props that
 * belong together, such as a cart and its rails, are tied by nothing but their numbers and have to
 * be moved together.
 */
#include "content/places/modules/module.h"

namespace Game::Places {

static const Module tollHouseModule(tundra, "TollHouse", easyLandmark, [](Site& site) {
  site.Path({{0, -9}, {0, -3}, {1.5, 0}, {3.2, 4}, {3.5, 8}}, 2.1);
  site.Path({{0, -1}, {-2.6, 0.6}, {-2.8, 2}});
  site.Raise("TollHouse", {-2.8, 4.6});
  site.Smoke({-1.5, 5.2}, 4.4);
  site.Put("TollBar", {1.5, -4.4}, {.Heading = facingCamera});
  // The fences end at x = 2.1 and -1.6, which leaves a gap of 3.7 m for the toll bar and for the
  // road, 2.1 m wide, that passes here at about x = 0.
  site.Row("Fence", {{2.1, -4.4}, {5.5, -4}});
  site.Row("Fence", {{-1.6, -4.4}, {-5, -4}});
  site.Put("TollBanner", {0.6, 2.6}, {.Heading = facingCamera});
  site.Lamp({-5.6, 2.2});
  site.Campfire({4.4, -0.8});
  site.Raise("Woodpile", {-6.4, 4.6}, 170);
  // The entrance is at the end of the side path, in front of the house. Both boxes go to the
  // places that the room answers, so none stands outside.
  site.Boxes(AddInterior(site, Interior::House, {-2.8, 2.7}));
  site.Treasure({5.8, 3});
});

static const Module frozenEngineModule(tundra, "FrozenEngine", hardLandmark, [](Site& site) {
  site.Path({{0, -9}, {0.8, -4}, {0, 0}});
  site.Path({{-8, 3.2}, {8, 3.2}}, 2.4);
  // Shares y = 3.2 with the cross path above and the locomotive below; a change to one of the
  // three needs the same change in the others.
  site.Row("Rails", {{-8, 3.2}, {8, 3.2}}, /*isSolid=*/false);
  site.Raise("Locomotive", {-0.5, 3.2}, 270, 1.1);
  site.Crust({-4.5, 0.5}, {-5.5, -1.5}, 2.2, 0xA8D8F0);
  site.PutAll("IceShards", {{-4.6, 1.6}, {-5.6, 2.6}, {-6, -1}, {2.8, 1.5}}, 1.15);
  site.Lay("Snowdrift", {3.6, 3.4}, {1.5});
  site.Lamp({4.6, 0.8});
  site.Spot("Spots/ColdFire", {3.4, -3.4});
  site.Boxes({{5.6, 5.8}, {-3, -3.4}, {6.4, -1}});
  site.Treasure({-1.6, 0.4});
});

static const Module driftCampModule(tundra, "DriftCamp", easyEncounter, [](Site& site) {
  site.Path({{0, -6}, {0.2, -1}}, 1.4);
  site.Yard({0, -0.3}, 2.1);
  site.Raise("CanvasTent", {-2.2, 3}, 160);
  site.Raise("TollTent", {2.3, 3.2}, 200, 0.85);
  for (const Vector2 point : Points{{-3.8, 3}, {3.7, 3.4}, {0, 4.4}}) site.Lay("Snowdrift", point, {1.35});
  site.Spot("Props/CampFire", {0, -0.3});
  site.Raise("Log", {2.2, -1}, 70);
  site.Boxes({{-3, -0.6}});
});

static const Module snowFenceModule(tundra, "SnowFence", easyEncounter, [](Site& site) {
  site.Path({{0, -6}, {0.6, -2}, {-0.4, 1}, {0.4, 4}}, 1.4);
  site.Row("SlatFence", {{-5, 1.4}, {-1.6, 2.4}});
  site.Row("SlatFence", {{1.3, 2.6}, {5, 1.8}});
  site.Row("SlatFence", {{2, -2}, {5, -2.8}});
  // Each drift lies about 0.6 m on the camera side of one fence: at x = 3.2 the fence passes y =
  // 2.2, and the drift is at 1.6.
  for (const Vector2 point : Points{{-3.4, 1.3}, {3.2, 1.6}, {3.6, -3}}) site.Lay("Snowdrift", point, {1.3, 0});
  site.Spot("Spots/BuriedLoot", {-2.8, -2.4});
  site.Boxes({{2, 4.2}});
});

static const Module oreCutModule(tundra, "OreCut", normalEncounter, [](Site& site) {
  site.Path({{0, -6}, {0, 1.5}}, 2.2);
  site.Cover({-2, 1.6}, {2, 1.6}, 1.6, 0x8C7878);
  site.PutAll("SnowBluff", {{-2.6, 4.2}, {0.2, 4.8}, {2.8, 4.2}}, 0.9);
  site.Row("Rails", {{0, -2.4}, {0, 3}}, /*isSolid=*/false);
  // Stands on the rails, which run along x = 0 from y = -2.4 to 3.
  site.Raise("OreCart", {0, 1.4});
  site.Put("TimberHoist", {-3.4, 0.8}, {0.85, 20});
  site.PowderKegs({{1.6, -1.2}});
  site.Boxes({{2.6, 0.8}, {-2.4, -2.4}});
});

static const Module barricadeModule(tundra, "Barricade", hardEncounter, [](Site& site) {
  site.Path({{0, -6}, {0, 2}}, 2);
  site.Yard({0, 1.6}, 2.2);
  site.Row("SpikedBarrier", {{-5, -1.2}, {-1.4, -2.2}});
  // Mirrors the barrier above. Their inner ends at x = -1.4 and 1.4 leave 2.8 m for a path 2 m
  // wide, so the way to the fire stays open.
  site.Row("SpikedBarrier", {{1.4, -2.2}, {5, -1.2}});
  site.Row("Fence", {{-2.6, 4.8}, {2.6, 4.8}});
  for (const float x : {-2.9f, 2.9f}) site.Put("TollBanner", {x, 4.3}, {.Heading = facingCamera});
  site.Campfire({0, 1.6});
  site.PowderKegs({{-2.4, 0.6}, {2.4, 0.8}});
  site.Boxes({{-1.3, 3.8}, {1.3, 3.8}});
});

static const Module bouldersModule(tundra, "Boulders", filler, [](Site& site) {
  site.Put("SnowBluff", {-0.1, 0.5}, {0.55});
  site.Put("SnowBoulder", {0.9, -0.5}, {0.55});
  site.Lay("Snowdrift", {-0.7, -0.6}, {0.7});
  site.Lay("IceShards", {-1.2, 0.3}, {0.6f});
  for (const Vector2 point : Points{{0.1, -1.2}, {1.7, 0.3}}) site.Lay("Heather", point, {1.2f});
});

static const Module iceShrubsModule(tundra, "IceShrubs", filler, [](Site& site) {
  // Both ends are the same point, which makes one patch round the middle. Its radius of 1.8 stays
  // within the 3 m that a filler reaches.
  site.Crust({0, 0}, {0, 0}, 1.8, 0xB8E0F4);
  site.Put("IceShards", {0, 0.3}, {0.9});
  for (const Vector2 point : Points{{-0.9, -0.2}, {0.8, -0.4}}) site.Lay("FrostShrub", point);
});

}  // namespace Game::Places
