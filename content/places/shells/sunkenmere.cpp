// The places of the swamp.
#include "content/places/shells/shell.h"
#include "content/weapons/danger_ground.h"
#include "game/levels/spawning/encounter_spawner.h"

namespace Game::Places {

// Two drowned fields, and the dyke between them.
static Layout Dyke() {
  // On each side two ponds overlap into one field, from x = 5.7 - 3.5 = 2.2 to 9 + 3.2 = 12.2.
  // That leaves a dyke 4.4 wide for a road of 2.2. Larger radii would eat into it.
  return {
      .Played = wholeLevel,
      .Start = {0, -9.6},
      .Heart = {0, -5},
      .Roads = {{{{1, -38}, {0, -25}, {0, -16.4}, {0, 4.8}}, 2.2f},
                {{{-46, 3}, {-26, 5}, {-12, 5}, {0, 4.8}, {12, 5}, {26, 5}, {46, 6}}}},
      .Slots = {{3, {-16.5, 15.5}}, {3, {16.5, 15.5}}, {2, {-19, -7}}, {2, {19, -7}}, {1, {-5, -20}}, {1, {5, -20}}},
      .Ponds = {{{-5.7f, -12}, {-5.7f, -0.4}, 3.5f},
                {{5.7f, -12}, {5.7f, -0.4}, 3.5f},
                {{-9, -12}, {-9, -0.4}, 3.2f},
                {{9, -12}, {9, -0.4}, 3.2f}},
      .Exits = {{0, -25}, {-26, 5}, {26, 5}},
      .IsHeartFramed = false};
}

// What floats between the trees isn't all apples.
static const Shell drownedOrchardShell("SwampShell", swamp, Dyke(), [](Site& site) {
  // Even with their random shift the trees keep between 3.8 and 9.2 from the middle, in the water
  // and off the dyke. About three in ten are dead and drop no apples; the others have theirs
  // floating 1.9 to the south.
  for (const float row : {-6.6f, -2.6f, 1.4f, 5.2f}) {
    for (const float x : {-8.6f, -4.4f, 4.4f, 8.6f}) {
      const Vector2 place{x + site.Random(-0.6f, 0.6f), row + site.Random(-0.7f, 0.7f)};
      const bool isDead = site.Random() < 0.3f;
      site.Lay(isDead ? "DeadTree" : "AppleTree", place, {site.Random(0.6f, 0.95f), site.Random(0, 360)});
      if (!isDead) site.Float("FloatingApples", place + Vector2(site.Random(-1, 1), -1.9f), site.Random(0, 360));
    }
  }
  for (const Vector2 point : Points{{-1.5, -5.6}, {1.6, -1.8}, {1.7, 3.4}}) site.Lay("AppleBasket", point);
  for (const float y : {-3.4f, 2.6f}) site.Lamp({-1.8, y}, 250);
  site.Lay("SlatFence", {2, -6.2}, {1, 95});
  site.Lay("SlatFence", {-2, 0.4}, {1, 88});
  site.Float("Rowboat", {-2.9, -0.8}, 80);
  // Held by reference, so that the two settings below reach the spawner itself. Its three places
  // all lie on the dyke, within 0.9 of the middle.
  EncounterSpawner& apples = site.Ambush("CinderBurst", {{-0.9, 0.4}, {0.9, 3.6}, {-0.6, 7}}, site.After(9));
  apples.RandomSpawnDelay = 16;
  apples.StartingHealthScaler = 0.4f;  // one arrow is enough for each
});

// A lake in the way, and boards across it from bank to bank.
static Layout Boards() {
  // The first and third roads pass the lake's two ends at y = -9, at x = -13.2 and 12.4. The long
  // boardwalk of the heart is laid between these two corners.
  return {
      .Played = wholeLevel,
      .Start = {-6.6, -9},
      .Heart = {-2, -8},
      .Roads = {{{{-10, -38}, {-11, -25}, {-13, -16}, {-13.2, -9}, {-12.6, -2}, {-13, 5}}},
                {{{-46, 3}, {-26, 5}, {-13, 5}, {0, 5.4}, {13, 5}, {26, 5}, {46, 6}}},
                {{{13, 5}, {12.8, -2}, {12.4, -9}}}},
      .Slots =
          {{3, {-16.5, 15.5}}, {3, {16.5, 15.5}}, {2, {19.6, -4}}, {2, {-19.8, -16}}, {1, {7, -20}}, {1, {-19, -1}}},
      .Ponds = {{{-7.6, -4}, {7.6, -4}, 3.7f}, {{-7.6, -13.9}, {-4, -13.9}, 1.9f}, {{-1.2, -12.6}, {8, -12.6}, 2.4f}},
      .Exits = {{-11, -25}, {-26, 5}, {26, 5}},
      .IsHeartFramed = false};
}

// Halfway over, the ground floor comes up at both ends.
static const Shell reedHamletShell("ReedHamlet", swamp, Boards(), [](Site& site) {
  constexpr float boards = -1;
  // Joins the layout's ponds under the boards. The party arrives right above this water, at (-6.6
  // + 2, -9 + 8) = (-4.6, -1), which is why the boards have to run through that point and need a
  // second row to the south.
  site.Ground().AddPond({-7.4, boards}, {11.4, boards}, 2);
  site.Row("Boardwalk", {{-10.4, boards}, {14, boards}}, /*isSolid=*/false);
  site.Row("Boardwalk", {{-7.6, boards - 1.8f}, {-2.8, boards - 1.8f}}, /*isSolid=*/false);  // where one lands
  for (const Vector2 hut : Points{{-8, 3.6}, {-2.6, 4}, {2.8, 3.5}, {8.2, 4}}) {
    site.Float("StiltHut", hut, facingCamera + site.Random(-12, 12));
    // Turned across the long boards, to lead from them to the hut's front.
    site.Lay("Boardwalk", hut - Vector2(0, 3.3), {1, 90});
  }
  site.Float("Rowboat", {-5.4, -4.8}, 10);
  site.Float("Rowboat", {5.4, -3.6}, 165);
  for (const float x : {-5.4f, 0.2f, 5.6f}) site.Float("EelTrap", {x, 0.9}, site.Random(0, 360));
  for (const float x : {-10.6f, 14.2f}) site.Lamp({x, boards + 1.6f});
  site.Raise("NetRack", {-11.6, -3.6}, 110);
  // The zone lies near the middle between both places, (-10.8 + 14.4) / 2 = 1.8, so whoever sets
  // it off is about equally far from either bank.
  site.Ambush("Stillwalker", {{-10.8, boards}, {14.4, boards}}, Zone{{2, boards}, 1.4f});
});

// One comes in among the graves; the lake has the rest of the parish.
static Layout Lakeside() {
  // The third road goes round the lake: the water ends at x = 7.6 + 4.3 = 11.9, and the road keeps
  // to 13 and beyond there. A larger pond would flood it.
  return {
      .Played = wholeLevel,
      .Start = {0, -9},
      .Heart = {0, -6},
      .Roads = {{{{2, -38}, {0, -25}, {0.6, -18}, {0, -12}}},
                {{{-46, -14}, {-26, -13}, {-12, -14.4}, {0.4, -14.6}, {12, -14.4}, {26, -13}, {46, -14}}},
                {{{-12.6, -14.4},
                  {-13.4, -6},
                  {-13, 1},
                  {-10, 5.4},
                  {0, 5.6},
                  {10, 5.4},
                  {13, 1},
                  {13.4, -6},
                  {12.6, -14.4}},
                 1.5f}},
      .Slots = {{3, {-16.5, 15.7}}, {3, {16.5, 15.7}}, {2, {-20, -4}}, {2, {20, -4}}, {1, {-7, -20}}, {1, {8, -20}}},
      .Ponds = {{{-7.6, -0.6}, {7.6, -0.6}, 4.3f}},
      .Exits = {{0, -25}, {-26, -13}, {26, -13}},
      .IsHeartFramed = false};
}

// Its bell hurts whoever is dead already: the graves are the place to fight.
static const Shell drownedChapelShell("DrownedChapel", swamp, Lakeside(), [](Site& site) {
  site.Path({{0, -6}, {0.2, 0.2}}, 1.6);
  site.Float("Chapel", {3, 3.4}, 172);
  site.Float("BellTower", {-2, 2.2}, facingCamera);
  // The northernmost row lies at -7.2 in the layout, short of the shore at -4.9. Between the inner
  // columns, at ±2.8, an aisle stays free for the path and the arriving party.
  for (const float row : {-6.2f, -3.6f, -1.2f}) {
    for (const float x : {-7.6f, -5.2f, -2.8f, 2.8f, 5.2f, 7.6f}) {
      const Vector2 place{x + site.Random(-0.3f, 0.3f), row + site.Random(-0.3f, 0.3f)};
      site.Put("Gravestone", place, {site.Random(1, 1.3f), facingCamera + site.Random(-20, 20)});
    }
  }
  for (const float side : {-1.f, 1.f}) {
    site.Lamp({side * 1.7f, -0.4});
    site.Float("Gravestone", {side * 5, 2.6}, facingCamera + side * 15);
    site.Lay("Glowcaps", {side * 4, -2.4}, {1.3});
    site.Glow({side * 4, -2.4}, 1, Engine::Rgb(0x50F0D0, 0.25));
  }
  // Centred on the party's start, (0, -9) less the heart's (0, -6). A radius of 6 takes in the
  // inner four columns' middle row, but not the graves at ±7.6.
  site.Danger({.Radius = 6,
               .Damage = 45,
               .Warning = 2.4f,
               .Sound = "Play_bell_toll",
               .SparesPlayers = true,
               .Draw = Armoury::DrawToll},
              {0, -3}, site.ByTheClock(40));
  site.Spawner("Offering", EncounterSpawnType::container, {{2.6, 0}}).EncounterId = "Crate";
  site.Chief("Sexton", {-3.4, 0.4}, {{0.5, -0.3}, 1.5f});
});

}  // namespace Game::Places
