// Where somebody has hung lanterns in the alders. Its modules belong to the event that brings it, and to no table.
#include "content/lighting/lighting.h"
#include "content/places/modules/module.h"
#include "content/places/shells/shell.h"

namespace Game::Places {

static void HangLanterns(Site& site, const Points& trees) {
  for (const Vector2 tree : trees) {
    site.Put("LanternAlder", tree, {site.Random(0.9f, 1.1f), site.Random(0, 360)});
    site.Lay("FallenLeaves", tree - Vector2(0, 1.2f));
    for (const float side : {-1.f, 1.f}) site.Glow(tree + Vector2(side, -1), 1.9f, Engine::Rgb(0xFFA040, 0.4f));
  }
}

// All glow, but few give light to what is below: a camera sees eight lamps at most.
static void Shine(Site& site, Vector2 point) {
  Lighting::AddLamp(site.Root(), {point.x, 2.4f, point.y}, 8);
}

static const Shell lanternNightShell("LanternNight", forest, Crossroads().From({0, 9.2}), [](Site& site) {
  site.Path({{0, -6.5}, {0, -1}}, 2);
  site.Yard({0, 0.4}, 3.6);
  site.Raise("FeastTable", {0, 1.2});
  site.Row("LanternLine", {{-4, 3.4}, {4, 3.4}}, /*isSolid=*/false);
  HangLanterns(site, {{-4.6, -2.8}, {4.6, -2.6}, {-5.6, 1.4}, {5.6, 1.6}, {-2.6, 5.2}, {2.8, 5.3}});
  for (const Vector2 point : Points{{-3.4, -1}, {3.4, -1}, {0, 3}}) Shine(site, point);
});

static const Module lanternPondModule(forest, "LanternPond", easyLandmark, [](Site& site) {
  site.Path({{0, -9}, {0.4, -5}, {-0.6, -3.2}});
  site.Pond({-1.8, 1.2}, {2, 1.6}, 2.8);
  for (const Vector2 point : Points{{-3, 0.4}, {-1.6, 2.4}, {-0.4, 0.2}, {1, 2.6}, {2.4, 0.6}, {3.4, 2}}) {
    site.Float("FloatingLantern", point, site.Random(0, 360));
    site.Glow(point, 0.4f, Engine::Rgb(0xFFA040, 0.35f));
  }
  HangLanterns(site, {{-6, -1.6}, {6.2, -1.2}, {-4.4, 5.8}, {4.6, 6}});
  Shine(site, {0, 1.4});
  site.Spot("Containers/StrongboxRare", {0, 5.8}).Name = "LanternChest";
  site.Boxes({{-3.4, -4}, {4, -3.6}});
});

static const Module lanternStallsModule(forest, "LanternStalls", easyLandmark, [](Site& site) {
  site.Path({{0, -9}, {0, 2}}, 2.4);
  site.Yard({0, 0.5}, 3);
  site.Raise("MarketAwning", {-4, 1.6}, 150);
  site.Raise("MarketAwning", {4, 1.8}, 210);
  site.Raise("MarketAwning", {0, 5});
  site.Put("SpiltSacks", {2.2, 3.8});
  site.Row("LanternLine", {{-4, -3.4}, {4, -3.4}}, /*isSolid=*/false);
  HangLanterns(site, {{-6.4, -2}, {6.4, -1.8}, {-4, 6.2}, {4.2, 6.4}});
  Shine(site, {0, 1});
  site.Boxes({{-1.8, 4}, {5.6, -4.8}});
});

// Who still dances there has been at it for a while.
static const Module lanternDanceModule(forest, "LanternDance", easyEncounter, [](Site& site) {
  site.Path({{0, -6}, {0, -2}});
  site.Yard({0, 0}, 2.6);
  site.Row("LanternLine", {{-3.6, 2.9}, {3.6, 2.9}}, /*isSolid=*/false);
  HangLanterns(site, {{-4, -0.6}, {4, -0.4}});
  Shine(site, {0, 0.4});
  site.Boxes({{-2, 4.4}});
});

}  // namespace Game::Places
