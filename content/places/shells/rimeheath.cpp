// The places of the tundra.
#include "content/places/shells/shell.h"

namespace Game::Places {

static const Shell frozenCopseShell("TundraShell", tundra, Crossroads().Mirrored(), {"IceShards", "SnowPine"},
                                    [](Site& site) {
                                      site.Path({{0, -6.5}, {0.4, -2}}, 1.5);
                                      site.Crust({-1, 1.5}, {1, 1.5}, 3.6, 0xB0DCF4);
                                      site.Ring("SnowPine", {0, 1.5}, 4.4, 6);
                                      site.Put("IceShards", {0, 2.2}, {1.6});
                                      site.Spot("Props/CampFire", {0.4, -1.6});
                                    });

static const Shell iceQuarryShell("IceQuarry", tundra, Crossroads(), {"CutBlocks", "OreCart"}, [](Site& site) {
  site.Path({{0, -6.5}, {0, -2}, {-1, 0.4}}, 2.2);
  site.Crust({-3, -0.5}, {3, -0.5}, 2.8, 0xA8CCE4);
  site.RopeClimb({-1, 1.6});
  site.PutAll("SnowBluff", {{-5.4, 4.4}, {3.4, 5}, {5.4, 2.6}}, 1.05);
  site.Raise("CutBlocks", {3.2, 0.8}, 200);
  site.Raise("CutBlocks", {-4.2, -1.6}, 160);
  site.Put("TimberHoist", {5, -1.6}, {.Heading = 200});
  site.Raise("OreCart", {2.6, -3.8}, 140);
});

static const Shell strandedTrainShell("StrandedTrain", tundra, RingRoad(), {"PlankStack", "SpiltSacks"},
                                      [](Site& site) {
                                        site.Path({{0, -6.5}, {0, -2}});
                                        site.Path({{-6.4, 2}, {6.4, 2}}, 2.4);
                                        site.Row("Rails", {{-7, 2}, {7, 2}}, /*isSolid=*/false);
                                        site.Row("Boardwalk", {{-4, -0.4}, {4, -0.4}}, /*isSolid=*/false);
                                        site.Raise("Carriage", {-2.6, 2}, 90);
                                        site.Raise("Carriage", {2.8, 2.2}, 84);
                                        site.Lay("Snowdrift", {5.8, 1.6}, {1.4});
                                        for (const float x : {-4.6f, 4.6f}) site.Lamp({x, -0.8});
                                        site.Spot("Props/CampFire", {-3, -3.8});
                                        site.Companion("Osk", "2", {1.8, -1.8});
                                      });

static const Shell tollBridgeShell("TollBridge", tundra, RingRoad().Mirrored(), {"TollBanner", "TollBanner"},
                                   [](Site& site) {
                                     site.Path({{0, -6.5}, {0, -2.4}}, 2);
                                     site.Path({{0, 2.4}, {0, 9}}, 2);
                                     site.Pond({-4.6, 0.6}, {-2.8, 0}, 1.8);
                                     site.Pond({2.8, 0}, {4.6, -0.6}, 1.8);
                                     site.Bridge({0, -2.6}, {0, 2.6});
                                     site.Put("TollBar", {1.5, -3}, {.Heading = facingCamera});
                                     for (const float side : {-1.f, 1.f}) {
                                       site.Put("TollBanner", {side * 1.6f, 3}, {.Heading = facingCamera});
                                       site.Row("SpikedBarrier", {{side * 2.2f, -3.4}, {side * 5.6f, -4}});
                                     }
                                     site.Raise("TollTent", {-4, 4.6}, 165);
                                     site.Campfire({3.6, 4});
                                   });

}  // namespace Game::Places
