// The places of the forest.
#include <cmath>

#include "content/figures/neighbour.h"
#include "content/kit/model.h"
#include "content/kit/scenery/fire.h"
#include "content/places/shells/shell.h"
#include "game/levels/spawning/encounter_spawner.h"

namespace Game::Places {

// The last snow, and the camp of the man who found the player in it.
static const Shell alderClearingShell("AlderClearing", forest, SmallClearing(), {}, [](Site& site) {
  constexpr Kit::Paint lastSnow = 0xF4F8FF;
  site.Crust({2.6, -2.7}, {4.6, -3.3}, 1.25, lastSnow);
  site.Crust({1.3, -4.7}, {1.7, -4.8}, 0.45, lastSnow);
  site.Crust({6.2, 0.9}, {7.4, -0.3}, 0.8, lastSnow);
  site.Crust({5.2, -0.9}, {5.3, -1}, 0.35, lastSnow);
  site.Crust({4, 14}, {5, 18}, 1.5, lastSnow);
  site.Lay("PrintOfABody", {3.2, -2.9}, {1, 25});
  site.Lay("Snowdrift", {5.3, -3.5}, {0.65, 20});
  site.Lay("Snowdrift", {7.4, -0.1}, {0.7});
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
  Figures::AddNeighbour(site.Root(), "Tobb", {OnGround(tobb), {0, 155, 0}});
  site.Block(tobb, 0.5);
});

static const Shell woodlotShell("Woodlot", forest, QuietClearing(), {}, [](Site& site) {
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

static const Shell alderGroveShell("ForestShell", forest, Crossroads(), {"LogStack", "AutumnTree"}, [](Site& site) {
  site.Path({{0, -6.5}, {-0.5, -2.5}}, 1.5);
  site.Yard({-0.5, -2.5}, 2);
  site.Spot("Props/CampFire", {-0.5, -2.5});
  site.Pond({-1.5, 2}, {2, 2.4}, 2);
  site.PutAll("AutumnTree", {{-4.6, 4.2}, {4.8, 4.6}});
  site.PutAll("Alder", {{-1.6, 5.6}, {1.5, 6}, {-5.6, 1.4}, {5.6, 1.2}, {-5, -1.8}}, 1.1);
  for (const Vector2 point : Points{{-3.6, 2}, {4.4, 2}}) site.Lay("FallenLeaves", point);
  site.Raise("Log", {1.7, -2.8}, 75);
});

static const Shell burntFarmShell("BurntFarm", forest, RingRoad(), {"Scarecrow", "Haystack"}, [](Site& site) {
  site.Path({{0, -6.5}, {0, -2}, {-1, 0.5}});
  site.Yard({0, -1.8}, 2.3);
  site.Cover({-2, 2.8}, {0.5, 2.6}, 3.2, 0x4A3830);
  site.Raise("BurntHouse", {-1.2, 3.2}, 176);
  site.Smoke({-1.6, 3}, 0.6);
  site.Smoke({0.3, 4.3}, 3.6);
  site.Glow({-1.2, 3}, 0.5, Engine::Rgb(0xFF6018, 0.25));
  site.Put("DeadTree", {3.2, 5});
  site.PutAll("Haystack", {{4.2, 1.6}});
  site.Raise("BrokenCart", {3.6, -1.6}, 150, 0.85);
  site.Row("SlatFence", {{-6, -1}, {-5.4, -4.6}, {-1.8, -5.2}});
  site.Put("OldWell", {-3.6, -1.8}, {0.8, 170});
  for (const float z : {-4.4f, -5.1f, -5.8f}) site.Row("ScorchedRow", {{1.7, z}, {5.7, z + 0.4f}}, /*isSolid=*/false);
  site.Put("Scarecrow", {5.4, -3.9}, {.Heading = 195});
  Kit::AddFire(site.Root(), {-2.4, 0.2, 2.4}, 0.75);
  Kit::AddFire(site.Root(), {-0.2, 0.2, 3.8}, 1.1);
});

static const Shell millShell("Mill", forest, RingRoad().Mirrored(), {"Haystack", "SpiltSacks"}, [](Site& site) {
  site.Path({{0, -6.5}, {-0.5, -2.5}, {-1.6, 0.4}});
  site.Pond({2.6, 4.6}, {2.6, 0.6}, 1.4);
  site.Pond({2.8, 0.2}, {4.2, -2.4}, 1.7);
  site.Raise("Watermill", {-1.6, 3}, 186);
  Engine::GameObject& wheel = site.Lay("WaterWheel", {1.9, 2.4}, {.Heading = 160});
  wheel.Transform.SetLocalPosition({1.9, 1.1, 2.4});
  site.Row("RuinedWall", {{-6, 2}, {-5.6, -1.8}, {-3.6, -3.2}});
  site.Put("SpiltSacks", {-3.6, 0.2});
  site.Put("LeafyTree", {5.4, 5.2});
});

static const Shell ravineCampShell("RavineCamp", forest, Crossroads().Mirrored(), {"CanvasTent", "FallenTrunk"},
                                   [](Site& site) {
                                     site.Path({{0, -6.5}, {0, -1}, {0.8, 0.4}});
                                     site.Yard({0, -2.4}, 2.1);
                                     site.RopeClimb({1, 1.6});
                                     site.PutAll("MossyBluff",
                                                 {{-3.4, 5}, {-5.2, 2.4}, {-5.6, -1}, {5.4, 4.6}, {5.6, 1}});
                                     site.Raise("CanvasTent", {-2.7, 0.4}, 150, 0.9);
                                     site.Spot("Spots/ColdFire", {0, -2.4});
                                     site.Put("SpiltSacks", {2.8, -1.6});
                                     site.Companion("Runa", "1", {-1.2, -0.6});
                                   });

static const Shell oldKnotsHollowShell("OldKnotsHollow", forest, Arena(), {}, [](Site& site) {
  site.Cover({-1.6, 0}, {1.6, 0}, 5.8, 0x74543C);  // leaf mould
  site.Cover({0, 3}, {0, 3}, 3.4, 0x4C7844);
  site.Lay("KnotRoots", {0, 3}, {.Heading = facingCamera});
  for (float degrees = 6; degrees < 360; degrees += 12) {  // what is left of a paved ring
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
  site.Lay("HollowOak", {0, 11.5}, {1.15, facingCamera});
  for (const float x : {-2.2f, 2.8f}) site.Lamp({x, -10.5});
  site.Spawner("Boss", EncounterSpawnType::enemy, {{0, 3}}).EncounterId = "OldKnot";
});

}  // namespace Game::Places
