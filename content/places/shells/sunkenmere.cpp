// The places of the swamp.
#include "content/places/shells/shell.h"

namespace Game::Places {

static const Shell drownedOrchardShell("SwampShell", swamp, Crossroads(), {"DeadTree", "Rowboat"}, [](Site& site) {
  site.Path({{0, -6.5}, {0, -2.6}}, 1.5);
  site.Pond({-3, 2.4}, {3, 2.4}, 3.2);
  for (const float x : {-3.8f, 0.f, 3.8f}) {
    for (const float z : {0.8f, 4.2f}) site.Lay(x * z == 0 ? "DeadTree" : "AutumnTree", {x, z}, {0.75});
  }
  site.Row("SlatFence", {{-5.6, -2}, {-1.8, -2.2}});
  site.Raise("Rowboat", {3.4, -2}, 200);
  site.Spot("Props/CampFire", {-3, -4.6});
});

static const Shell reedHamletShell("ReedHamlet", swamp, RingRoad(), {"NetRack", "EelTrap"}, [](Site& site) {
  site.Path({{0, -6.5}, {0, -2.6}}, 1.6);
  site.Path({{0, 3.4}, {0, 9}}, 1.4);
  site.Pond({-3.9, 2}, {-3.7, -0.6}, 2.6);
  site.Pond({3.7, 0}, {3.9, 2.4}, 2.6);
  site.Bridge({0, -2.6}, {0, 3.4});
  site.Float("StiltHut", {-3.7, 1.6}, 165);
  site.Float("StiltHut", {3.9, 2.2}, 200);
  site.Float("Rowboat", {3.6, -1.4}, 10);
  site.Lamp({1.5, -3.4});
  site.Raise("NetRack", {-3.4, -4.6}, 170);
});

static const Shell drownedChapelShell(
    "DrownedChapel", swamp, RingRoad().Mirrored(), {"Gravestone", "Gravestone"}, [](Site& site) {
      site.Path({{0, -6.5}, {0.3, -1.4}}, 1.5);
      site.Pond({-2, 2.6}, {2, 2.6}, 3.4);
      site.Float("Chapel", {0.4, 3}, 184);
      for (const Vector2 point : Points{{-2.2, -2.2}, {-3.8, -1.8}, {-3, -4}, {2.4, -2.4}, {4.2, -1.8}, {3.4, -4.2}}) {
        site.Put("Gravestone", point, {site.Random(0.9, 1.2), facingCamera + site.Random(-20, 20)});
      }
      site.Glow({-1.6, -1}, 1.2, Engine::Rgb(0x50F0D0, 0.25));
      site.Lay("Glowcaps", {-1.4, -1.4}, {1.3});
    });

}  // namespace Game::Places
