// The places of the desert.
#include "content/places/shells/shell.h"

namespace Game::Places {

static constexpr Kit::Paint saltCrust = 0xF4F0E8;

static const Shell saltPansShell("DesertShell", desert, RingRoad().Mirrored(), {"SaltMound", "OldBones"},
                                 [](Site& site) {
                                   site.Crust({-1.5, 0}, {1.5, 0}, 6, saltCrust);
                                   site.Crust({-14, -12}, {-20, -20}, 3.4, saltCrust);
                                   site.Crust({4, -13}, {16, -20}, 2.6, saltCrust);
                                   for (const float x : {-3.4f, 3.4f}) {
                                     for (const float z : {-2.f, 2.4f}) site.Pond({x - 0.8f, z}, {x + 0.8f, z}, 1.4);
                                   }
                                   site.Row("Boardwalk", {{0, -6}, {0, 4}}, /*isSolid=*/false);
                                   site.PutAll("SaltMound", {{-2, 5.6}, {1.8, 5.4}}, 0.7);
                                 });

static const Shell buriedTownShell("BuriedTown", desert, Crossroads(), {"ClayUrns", "DatePalm"}, [](Site& site) {
  site.Path({{0, -6.5}, {0.4, -2}, {-0.2, 2}});
  site.Raise("BuriedHouse", {-3.6, 3.4}, 165);
  site.Raise("BuriedHouse", {3.8, -0.6}, 205, 0.9);
  site.Raise("AdobeHouse", {1.8, 5}, 186).Transform.SetLocalPosition({1.8, -1, 5});
  site.Row("AdobeWall", {{-6, -0.6}, {-2.4, -1.4}});
  site.Put("ClayUrns", {-2.2, -2.6});
  site.Spot("Spots/BuriedLoot", {-4, -4.4});
  site.Put("DatePalm", {5.6, 3.6});
  site.Companion("Lio", "3", {-0.8, -0.8});
});

static const Shell saltWorksShell("SaltWorks", desert, RingRoad(), {"OreCart", "SaltMound"}, [](Site& site) {
  site.Path({{0, -6.5}, {0, 0}}, 2);
  site.Crust({-4, -2}, {4, -2.4}, 2.4, saltCrust);
  site.Row("Rails", {{-6, 0.2}, {6, 0.2}}, /*isSolid=*/false);
  site.Raise("OreCart", {-3.4, 0.2}, 90);
  site.Raise("Smokestack", {0, 4.2});
  site.Smoke({0, 4.2}, 5);
  for (const float x : {-2.8f, 2.8f}) {
    site.Put("BrickKiln", {x, 3.6}, {1.15, facingCamera});
    site.Glow({x, 1.9}, 0.5, Engine::Rgb(0xFF7020, 0.3));
  }
  site.PutAll("SaltMound", {{4, -2.8}, {-4.2, -3.2}}, 0.85);
});

}  // namespace Game::Places
