// The places of the tundra.
#include "content/places/shells/shell.h"
#include "content/weapons/danger_ground.h"
#include "game/levels/loot/loot_once_an_hour.h"
#include "game/levels/spawning/encounter_spawner.h"

namespace Game::Places {

static constexpr Kit::Paint ice = 0xB0DCF4;

// Whoever touches the pines is heard.
static const Shell frozenCopseShell("TundraShell", tundra, Crossroads().Mirrored().From({0, 10.4}), [](Site& site) {
  site.Crust({-2, -2}, {2, -1.6}, 4, ice);
  site.Spot("Props/CampFire", {-3.4, -4.4});
  site.PutAll("IceShards", {{-4.2, -0.6}, {4.4, -0.8}, {0, 2.8}, {3.6, -5.4}}, 1.5);
  for (const Vector2 point : Points{{-6, 1.2}, {-3.6, 2.8}, {3.4, 3}, {6, 1}, {-6.4, -3}, {6.4, -3.4}}) {
    site.Put("SnowPine", point, {site.Random(1, 1.2)});
  }
  // One spawner holds both pines, so they share the encounter, the loot table and the trigger made
  // from it below.
  EncounterSpawner& pines = site.Spawner("Pines", EncounterSpawnType::harvestable, {{-1.9, 0.2}, {1.9, 0.4}});
  pines.EncounterId = "Tree";
  pines.LootTableOverride = "RingingPineLoot";
  // The sound and the ambush both take this one trigger, so the ringing and the attackers answer
  // the same event. The attackers' places are about 5 m behind the pines.
  TriggerBaseComponent& felled = site.Felled(pines);
  site.Sound("Play_tree_ring", {0, 1}, felled);
  site.Ambush("Thornback", {{-2.4, 5.4}, {2.4, 5.6}}, felled);
});

// The road ends in the pit, where iron lies open below loose ice.
static Layout Quarry() {
  // The second road leaves the first at their common corner {0, -11.4} and ends at {0, -6}.
  // Counted from the heart at {0, -3} that is {0, -3}, on the bare floor of the pit. The narrow
  // third road leads round behind the bluffs.
  return {.Played = wholeLevel,
          .Start = {0, -8.2},
          .Heart = {0, -3},
          .Roads = {{{{-46, -12}, {-26, -11}, {-12, -12.6}, {0, -11.4}, {12, -12.6}, {26, -11.5}, {46, -13}}, 2.3f},
                    {{{0, -11.4}, {0, -6}}, 3},
                    {{{-9, -12.4}, {-9.2, -3}, {-8.6, 4.4}, {-3, 6.4}, {8.6, 5.6}, {9.2, -3}, {9, -12.4}}, 1.4f}},
          .Slots =
              {{3, {-16.5, 15.9}}, {3, {16.5, 15.9}}, {2, {-17, -2.6}}, {2, {17, -2.6}}, {1, {-9, -19}}, {1, {8, -18}}},
          .Exits = {{-26, -11}, {26, -11.5}}};
}

static const Shell iceQuarryShell("IceQuarry", tundra, Quarry(), [](Site& site) {
  site.Cover({-2, -2.4}, {2, -2.4}, 3.6, 0x8C7878);
  site.PutAll("SnowBluff", {{-5.6, -1.4}, {-5.2, 2.4}, {-2, 4.6}, {1.8, 4.8}, {5.2, 2.6}, {5.8, -1.2}}, 1.05);
  for (const Vector2 point : Points{{-2.9, 2.3}, {0.2, 2.7}, {3, 2.2}}) site.Raise("CutBlocks", point, 180);
  site.Row("Rails", {{3.2, -6.4}, {3.2, -0.4}}, /*isSolid=*/false);
  site.Raise("OreCart", {3.2, -2.6});
  site.Put("TimberHoist", {-4, -4.6}, {.Heading = 20});
  for (const Vector2 point : Points{{1.9, -5.9}, {-1.5, 2.4}}) site.Lamp(point);
  // Each vein gets a spawner of its own, unlike the two pines above, so that mining one brings
  // down the ice at that vein and not at the other. The danger is centred half a metre nearer to
  // the camera: for the vein at {0.2, 0.4} that is {0.2, -0.1}.
  for (const Vector2 vein : Points{{-2.8, -0.4}, {0.2, 0.4}}) {
    EncounterSpawner& iron = site.Spawner("Vein", EncounterSpawnType::harvestable, {vein});
    iron.EncounterId = "IronRock";
    site.Danger({.Sound = "Play_ice_fall", .Draw = Armoury::DrawIcefall}, vein - Vector2(0, 0.5), site.Felled(iron));
  }
});

// The line cuts the land in two, and one gets off where it stopped.
static Layout Railway() {
  // The second road is the bed of the railway. Its Winding is 0 because the rails laid on it are
  // straight; with the default of 1.6 it would stray from under them.
  return {.Played = wholeLevel,
          .Start = {0, -9.2},
          .Heart = {0, -6},
          .Roads = {{{{1, -38}, {0, -25}, {0, -6}, {0.4, 2.6}}},
                    {{{-46, -9.3}, {46, -9.3}}, 2.6f, /*Winding=*/0},
                    {{{-46, 1}, {-26, 3}, {-12, 4.2}, {0.4, 2.6}, {12, 3.4}, {26, 4.5}, {46, 4}}}},
          .Slots = {{3, {-16.5, 15.5}},
                    {3, {16.5, 15.5}},
                    {2, {-18, -18.6}},
                    {2, {18, -18.6}},
                    {1, {-13, -2.4}},
                    {1, {13, -2.4}}},
          .Exits = {{0, -25}, {-26, 3}, {26, 4.5}}};
}

static const Shell strandedTrainShell("StrandedTrain", tundra, Railway(), [](Site& site) {
  // The same line as the road at y = -9.3 in the layout, counted from the heart at y = -6: -9.3 +
  // 6 = -3.3. If either number moves, this has to follow.
  constexpr float track = -3.3f;
  site.Row("Rails", {{-32, track}, {32, track}}, /*isSolid=*/false);
  site.Raise("Locomotive", {6.2, track}, 90, 1.1);
  // The carriages stand 5.4 m apart. Between the first of them and the locomotive at x = 6.2 the
  // line stays free, for the road crosses it there at x = 0 and the player starts on it.
  for (const float x : {-5.4f, -10.8f, -16.2f}) site.Raise("Carriage", {x, track}, 90);
  // The platform is in two halves, which leave 2.8 m in the middle for the road.
  site.Row("Boardwalk", {{-6, 0.6}, {-1.4, 0.6}}, /*isSolid=*/false);
  site.Row("Boardwalk", {{1.4, 0.6}, {6, 0.6}}, /*isSolid=*/false);
  for (const float x : {-2.2f, 2.2f}) site.Lamp({x, -0.6});
  site.Raise("PlankStack", {4.4, 4.6}, 195);
  site.Put("SpiltSacks", {4.8, 2.6});
  for (const Vector2 point : Points{{3.2, -5.4}, {-3.8, -5.4}, {9.4, -5.2}}) site.Lay("Snowdrift", point, {1.4, 0});
  site.Spot("Props/CampFire", {-3.6, 4.4});
  site.Companion("Osk", "2", {-2.4, 2.2});
});

// A river from edge to edge, and one bridge. One stands on it.
static Layout RiverCrossing() {
  // The ponds stop at x = -5.6 and 5.6, and the roads at y = -18.2 and -10.6. The shell that uses
  // this plan has to fill the gap with water and a bridge.
  return {.Played = wholeLevel,
          .Start = {0, -14.4},
          .Heart = {0, -11},
          .Roads = {{{{1, -38}, {0, -25}, {0, -18.2}}, 2.4f},
                    {{{0, -10.6}, {0.5, -4}, {0, 3.6}}, 2.4f},
                    {{{-46, 1}, {-26, 3}, {-12, 4.4}, {0, 3.6}, {12, 3.4}, {26, 4.5}, {46, 4}}}},
          .Slots = {{3, {-16.5, 15.5}},
                    {3, {16.5, 15.5}},
                    {2, {-15.5, -4.4}},
                    {2, {15.5, -4.4}},
                    {1, {-9, -21.4}},
                    {1, {9, -21.4}}},
          .Ponds = {{{-46, -15.6}, {-24, -14}, 3},
                    {{-24, -14}, {-5.6, -14.4}, 2.9},
                    {{5.6, -14.4}, {24, -15}, 2.9},
                    {{24, -15}, {46, -13}, 3}},
          .Exits = {{0, -25}, {-26, 3}, {26, 4.5}},
          .IsHeartFramed = false};
}

// The captain lets everybody come as far as his gate, and then stands between him and the way back.
static const Shell tollBridgeShell("TollBridge", tundra, RiverCrossing(), [](Site& site) {
  // Closes the river under the bridge. Counted from the heart at {0, -11} it lies at y = -14.4 and
  // reaches to x = -6.8 and 6.8, so it overlaps the ponds of the layout on both sides.
  site.Ground().AddPond({-4, -3.4}, {4, -3.4}, 2.8);
  // Spans y = -18 to -10.8 in the level, which joins the two ends of the road.
  site.Row("BridgeDeck", {{0, -7}, {0, 0.2}}, /*isSolid=*/false);
  for (const float side : {-1.f, 1.f}) {
    site.Row("BridgeRail", {{side * 2.45f, -7}, {side * 2.45f, 0}});
    // The posts of the gate laid below. Each circle reaches from 1.3 to 3.6 m off the middle, so
    // an opening of 2.6 m remains, and the barrier that starts at 3.8 leaves no way round.
    site.Block({side * 2.45f, 1.4}, 1.15);
    site.Row("SpikedBarrier", {{side * 3.8f, 1.6}, {side * 6.2f, 1.9}});
  }
  for (const Vector2 point : Points{{-4.6, -2.6}, {-7.2, -4.2}, {-10.2, -3}, {4.8, -4.3}, {7.4, -2.7}, {10.8, -3.9}}) {
    site.Float("IceFloe", point, site.Random(0, 360));
  }
  for (const float side : {-1.f, 1.f}) site.Lay("Snowdrift", {side * 3.1f, -7.3f}, {0.9f, 0});
  site.Lay("TollGate", {0, 1.4}, {1, facingCamera});
  site.Put("TollBar", {-1.7, 3.3}, {.Heading = facingCamera});
  site.Raise("TollTent", {-4.4, 5.4}, 165);
  site.Spot("Containers/LostBackpack", {-2.2, 6.9});  // the toll is everything one has
  site.Campfire({3.4, 5});
  // The circle of 1.2 m round {0, 2.2} lies at the gate, while his own place is back on the deck
  // at y = -4.6. Whoever sets him off therefore has him between themselves and the near end of the
  // bridge.
  EncounterSpawner& captain = site.Chief("TollCaptain", {0.4, -4.6}, {{0, 2.2}, 1.2});
  captain.Object().Add<LootOnceAnHour>().LootMeanwhile = "TollmanLoot";
});

}  // namespace Game::Places
