// The places of the desert.
#include "content/buildings/works.h"
#include "content/kit/model.h"
#include "content/places/shells/shell.h"
#include "content/weapons/danger_ground.h"
#include "game/levels/spawning/encounter_spawner.h"

namespace Game::Places {

static constexpr Kit::Paint saltCrust = 0xF4F0E8;

// A white plain with one way over it.
static Layout Plain() {
  // These points count from the shell's origin, while the function below counts from `Heart`: its
  // (x, y) is (x, y - 5) here. The roads go on past the exits, to -38 and ±46, so that the land
  // beyond the played plot has them too.
  return {
      .Played = wholeLevel,
      .Start = {0, -9},
      .Heart = {0, -5},
      .Roads = {{{{1, -38}, {0, -25}, {0, -17}}},
                {{{-46, 3}, {-26, 5}, {-12, 5.4}, {0, 5}, {12, 5.4}, {26, 5}, {46, 6}}}},
      .Slots = {{3, {-16.5, 15.7}}, {3, {16.5, 15.7}}, {2, {-20, -14}}, {2, {20, -14}}, {1, {-20, -1}}, {1, {20, -1}}},
      .Open = {{{-14, -20}, {14, 6}}},
      .Exits = {{0, -25}, {-26, 5}, {26, 5}},
      .IsHeartFramed = false};
}

// Brine bursts through the boards, one after the other.
static const Shell saltPansShell("DesertShell", desert, Plain(), [](Site& site) {
  site.Crust({-6, -7}, {6, -7}, 8.5f, saltCrust);
  site.Crust({-6, 2}, {6, 2}, 8.2f, saltCrust);
  // In the layout this runs from (0, -17) to (0, 5): from the end of the first road to a corner of
  // the second. If `Heart` moves, these ends have to move as well.
  site.Row("Boardwalk", {{0, -12}, {0, 10}}, /*isSolid=*/false);
  // From south to north the brine grows stronger, until there is only salt.
  constexpr std::array<std::array<const char*, 4>, 5> pans{{{"TealPan", "TealPan", "TealPan", "TealPan"},
                                                            {"TealPan", "SaltMound", "TealPan", "RosePan"},
                                                            {"RosePan", "TealPan", "", "RosePan"},
                                                            {"RosePan", "RosePan", "WhitePan", "SaltMound"},
                                                            {"SaltMound", "WhitePan", "WhitePan", "WhitePan"}}};
  // The rows go north in steps of 4.2, from -9.4 to 7.4. The columns leave the middle free between
  // -3.8 and 3.8, where the boards run. An empty name leaves its place bare.
  for (size_t row = 0; row < pans.size(); ++row) {
    for (size_t column = 0; column < 4; ++column) {
      const std::string_view pan = pans[row][column];
      const Vector2 place{std::array{-8.4f, -3.8f, 3.8f, 8.4f}[column], -9.4f + 4.2f * static_cast<float>(row)};
      if (pan == "SaltMound") {
        site.Put(pan, place, {site.Random(0.9f, 1.15f)});
      } else if (!pan.empty()) {
        site.Lay(pan, place, {1, facingCamera * (site.Random() < 0.5f ? 0.f : 1.f)});
      }
    }
  }
  constexpr Vector2 pump{4, -0.6};
  site.Put("WindPump", pump, {.Heading = facingCamera});
  // The wheel is a part of its own because it turns. Its place derives from the pump, so that both
  // move together: (4, -0.6) gives (4, 3.4, -1.2).
  const Kit::Placement axle{{pump.x, 3.4f, pump.y - 0.6f}, {0, facingCamera, 0}};
  Buildings::Turn(site.Root(), Kit::Place(site.Root(), "WindPumpWheel", axle, "Tall"), 50);
  site.PutAll("SpiltSacks", {{-2.4, -7.2}, {-5.4, -3.6}});
  site.Put("Barrel", {2.1, 0.7});
  for (const float side : {-1.f, 1.f}) site.Put("PanFlag", {side * 1.5f, 4.8}, {.Heading = facingCamera});
  // All four share the 14 and differ in `first`: 6, 8.2, 10.4 and 12.6 from south to north, so the
  // last still comes before 14. With x = 0 each of them lies on the boards.
  float first = 6;
  for (const float place : {-1.f, 2.f, 5.f, 8.f}) {
    site.Danger({.Sound = "Play_brine_burst", .Draw = Armoury::DrawBrine}, {0, place}, site.Every(14, first, 6));
    first += 2.2f;
  }
});

// The street runs over the houses.
static Layout OverTheRoofs() {
  // The second, third and fourth roads close a ring around the houses. They meet at (-12, -9.6),
  // (-11, 5) and (12, 5), and each of these corners is written twice: change both, or the ring
  // opens.
  return {
      .Played = wholeLevel,
      .Start = {-3, -9.6},
      .Heart = {0, -6.7},
      .Roads = {{{{-6, -38}, {-5, -25}, {-6, -16}, {-3.4, -9.8}}},
                {{{-46, -12}, {-26, -11}, {-12, -9.6}, {-3, -9.6}, {4, -9}, {11.4, -8.4}, {12.6, 0}, {12, 5}}},
                {{{-12, -9.6}, {-12.6, -2}, {-11, 5}}, 1.4f},
                {{{-11, 5}, {0, 5.6}, {12, 5}, {26, 4}, {46, 6}}}},
      .Slots = {{3, {-16.5, 15.7}}, {3, {16.5, 15.7}}, {2, {20, -8}}, {2, {-20, -2}}, {1, {6, -20}}, {1, {-16, -18}}},
      .Open = {{{-10, -13}, {10, 2}}},
      .Exits = {{-5, -25}, {-26, -11}, {26, 4}},
      .IsHeartFramed = false};
}

// Lio lives under the third roof from the left.
static const Shell buriedTownShell("BuriedTown", desert, OverTheRoofs(), [](Site& site) {
  site.Path({{1, -3.2}, {1.8, -0.6}}, 1.4f);
  // The headings swing to either side of 180, so that the row doesn't look ruled. Lio's place
  // depends on the house at x = 1.4.
  site.Raise("BuriedHouse", {-8.2, 0.8}, 172, 0.95);
  site.Raise("BuriedHouse", {-3.6, 1.6}, 188);
  site.Raise("BuriedHouse", {1.4, 1.6}, 176, 1.05);
  site.Raise("BuriedHouse", {6.4, 1}, 190, 0.9);
  site.Raise("BuriedTower", {-1.2, 4.6}, 180, 1.15f);
  for (const Vector2 point : Points{{-6, -1.6}, {-8.2, -5.4}, {0.6, -5.8}}) site.Put("RoofChimney", point);
  // The same point as the last chimney's; they have to move together.
  site.Smoke({0.6, -5.8}, 1.8);
  site.Row("AdobeWall", {{4.6, -5.6}, {8.6, -5}});
  site.Put("ClayUrns", {3.9, -0.9});
  site.Put("DatePalm", {9, -1.6});
  site.Spot("Spots/BuriedLoot", {-4.8, -6});
  site.Companion("Lio", "3", {2.2, -1});
});

// The kilns stand along the rails, and the rails lead to the boiling house.
static Layout Yard() {
  // The party starts inside the yard: (0, -6.2) is (0, -1.2) to the heart. The third road leaves
  // the cross road near x = -10.4, goes round behind the boiling house and comes back near x =
  // 10.4.
  return {
      .Played = wholeLevel,
      .Start = {0, -6.2},
      .Heart = {0, -5},
      .Roads = {{{{1, -38}, {0, -25}, {0, -13}}, 2.2f},
                {{{-46, -15}, {-26, -14}, {-12, -14.6}, {0, -14}, {12, -14.6}, {26, -14}, {46, -15}}},
                {{{-10.4, -14.4}, {-10.6, -2}, {-9, 5}, {0, 5.8}, {9, 5}, {10.6, -2}, {10.4, -14.4}}, 1.6f}},
      .Slots = {{3, {-16.5, 15.7}}, {3, {16.5, 15.7}}, {2, {-18, -4}}, {2, {18, -4}}, {1, {-7, -20}}, {1, {7, -20}}},
      .Open = {{{-8.6, -13}, {8.6, 4}}},
      .Exits = {{0, -25}, {-26, -14}, {26, -14}},
      .IsHeartFramed = false};
}

static const Shell saltWorksShell("SaltWorks", desert, Yard(), [](Site& site) {
  site.Cover({0, -5}, {0, 2}, 5.6f, 0x6C5048);
  // Begins where the first road ends, at (0, -13) in the layout. It isn't solid, since the party
  // starts on it.
  site.Row("Rails", {{0, -8}, {0, 2}}, /*isSolid=*/false);
  site.Raise("BoilingHouse", {0, 4.4});
  for (const float x : {-4.2f, 4.2f}) site.Smoke({x, 3.5}, 4);
  for (const float side : {-1.f, 1.f}) {
    for (const float row : {-3.4f, 0.6f}) {
      // `side` mirrors the yard, turns included. The glow lies 0.8 nearer to the middle and 1.2
      // farther south than its kiln: the one at (5, -3.4) glows at (4.2, -4.6).
      site.Put("BrickKiln", {side * 5, row}, {1.1, facingCamera - side * 35});
      site.Glow({side * 4.2f, row - 1.2f}, 0.5, Engine::Rgb(0xFF7020, 0.35));
    }
    site.Put("SaltMound", {side * 7.6f, -1.2}, {0.9});
    site.Put("SaltMound", {side * 6.4f, -6.4}, {0.75});
  }
  for (const float side : {-1.f, 1.f}) {
    site.Crust({side * 7.4f, -1.6}, {side * 6.2f, -6.6}, 1.5f, saltCrust);
    site.Smoke({side * 5, 0.6}, 2.6f);
  }
  site.Crust({-2.6, -5.6}, {-1.2, -6}, 0.8f, saltCrust);
  site.Raise("OreCart", {-1.6, -4.6}, 205);
  site.Put("SpiltSacks", {-2.6, 2.6});
  site.PutAll("Barrel", {{2.6, -3.8}, {3.2, -4.5}});
  site.Raise("PlankStack", {2.9, -6.6}, 165, 0.8f);
  site.Spawner("Wages", EncounterSpawnType::container, {{0.9, 1.7}}).EncounterId = "Crate";
  site.Chief("Stoker", {-3, 1.6}, {{0.5, 0.9}, 1.1f});
});

}  // namespace Game::Places
