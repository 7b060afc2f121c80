/*
 * Each object here is built during static initialization and hands over a region, a name, a kind
 * and a function that furnishes the place through Site. The functions lay ground first, then
 * models by name, then boxes and, on landmarks, a treasure. Names are plain strings that must
 * match a declared Model, as "GlassShards" does in wonders.cpp. Positions are relative to the
 * place, and paths enter from the low edge, at -9 for landmarks and -6 for encounters.
 */
#include "content/places/modules/module.h"

namespace Game::Places {

static constexpr Kit::Paint desertSalt = 0xF4F0E8;

static const Module dryDockModule(desert, "DryDock", easyLandmark, [](Site& site) {
  site.Path({{0, -9}, {-0.5, -5}, {0.5, -1.5}});
  site.Crust({-4, 4}, {4, 4}, 3.6, desertSalt);
  site.Raise("DockedShip", {0, 4.4}, 184);
  // The walkway runs right across the front of the ship, and the treasure at (2.4, 0.5) lies
  // beside it, so it must not bar the way.
  site.Row("Boardwalk", {{-5, 0.2}, {5, 0.2}}, /*isSolid=*/false);
  site.Put("TimberHoist", {-6.4, 2}, {.Heading = 340});
  site.Raise("PlankStack", {4.6, -2.8}, 200);
  site.PutAll("Barrel", {{-3, -1.8}, {-3.7, -2.1}});
  site.Spot("Props/CampFire", {-4.4, -5});
  site.PowderKegs({{-1.6, -2.4}});
  site.Boxes({{6.4, 0.6}, {2.4, -4.6}});
  site.Treasure({2.4, 0.5});
});

static const Module glassCraterModule(desert, "GlassCrater", hardLandmark, [](Site& site) {
  constexpr Vector2 middle{0, 1.5};
  site.Path({{0, -9}, {0, -4}}, 1.5);
  // The widest patch comes first, because the three share a centre and the smaller ones have to
  // lie on top. The boulder ring at 6.3 then follows the outer edge at 6.4.
  site.Cover(middle, middle, 6.4, 0x7C5444);
  site.Cover(middle, middle, 4.2, 0x384C4C);
  site.Cover(middle, middle, 2.6, 0x389078);
  site.Ring("SandBoulder", middle, 6.3, 9);
  site.Put("GlassShards", middle + Vector2(0, 1.4), {2});
  site.PutAll("GlassShards", {{-3.2, 3.4}, {3.6, 1.2}, {-2.8, -1.4}}, 0.8);
  site.Glow(middle + Vector2(0, 1.2), 1.6, Engine::Rgb(0x50F0B0, 0.35));
  site.Boxes({{-3.6, 0.9}, {2.6, -1.6}});
  site.Treasure({0, 0.6});
});

static const Module saltHeapModule(desert, "SaltHeap", easyEncounter, [](Site& site) {
  site.Path({{0, -6}, {0.4, -2}});
  site.Crust({-1.5, 2}, {1.5, 1.5}, 3.2, desertSalt);
  site.Put("SaltMound", {-1, 3}, {1.2});
  site.Put("SaltMound", {1.6, 3.4}, {0.75});
  site.Put("SpiltSacks", {-3, 0.2});
  site.Raise("OreCart", {2.8, 0.6}, 130, 0.9);
  site.PowderKegs({{-1.6, -1}});
  site.Boxes({{0, 0.2}});
});

static const Module dryWellModule(desert, "DryWell", easyEncounter, [](Site& site) {
  site.Path({{0, -6}, {0, -1}}, 1.4);
  site.Yard({0, 1}, 2.7);
  // The first value is the scale and the second the heading; with a heading alone the field is
  // named instead.
  site.Put("OldWell", {0, 1.2}, {1.1, 190});
  site.Put("DatePalm", {-3, 3.6});
  site.Put("ClayUrns", {2, 2.8});
  site.Lay("OldBones", {1.8, -1.2});
  site.Spot("Spots/BuriedLoot", {-3, -2.4});
  site.Boxes({{3.4, 1}});
});

static const Module caravanseraiModule(desert, "Caravanserai", normalEncounter, [](Site& site) {
  site.Path({{0, -6}, {0, -1}});
  site.Yard({0, 0}, 2.4);
  site.Raise("AdobeHouse", {-1.6, 4});
  site.Raise("MarketAwning", {2.8, 3.2}, 200);
  site.Row("AdobeWall", {{-4, 2.4}, {-4, -1.6}});
  site.Put("ClayUrns", {-2.9, 1.6});
  site.Spot("Spots/ColdFire", {0, -0.2});
  site.Boxes({{3, 0.6}, {-2.7, -0.8}});
});

static const Module kilnRowModule(desert, "KilnRow", hardEncounter, [](Site& site) {
  site.Path({{0, -6}, {0, 0}});
  site.Path({{-3.4, 0.6}, {3.4, 0.6}}, 2);
  // Scorch and glow sit about 1.4 in front of each kiln, on the side of the cross path. The kegs
  // below stand at 1.5 to either side, halfway between neighbouring kilns.
  for (const float x : {-3.f, 0.f, 3.f}) {
    site.Scorch({x, 2.2}, 1.2);
    site.Put("BrickKiln", {x, 3.6}, {.Heading = facingCamera});
    site.Glow({x, 2.1}, 0.5, Engine::Rgb(0xFF7020, 0.3));
  }
  site.Smoke({0, 3.6}, 2.4);
  site.Put("ClayUrns", {2.4, -1.6});
  site.PowderKegs({{-1.5, 1.9}, {1.5, 1.9}});
  site.Boxes({{-2.6, -1.4}, {4.6, 0.4}});
});

static const Module bonesModule(desert, "Bones", filler, [](Site& site) { site.Raise("Ribcage", {0, 0.2}, 115, 0.8); });

static const Module deadTreesModule(desert, "DeadTrees", filler, [](Site& site) {
  site.Put("DeadTree", {-0.4, 0.4}, {0.7});
  site.Put("DeadTree", {0.6, -0.1}, {0.45});
  site.Lay("Thornbush", {-0.3, -0.7});
});

}  // namespace Game::Places
