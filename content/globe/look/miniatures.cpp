// What the globe is strewn with. A tree is one unit high, and there are hundreds.

#include "content/buildings/parts/parts.h"
#include "content/kit/model.h"

namespace Game::Globe {
namespace {

using Engine::Vector3;
using Kit::Paint, Kit::Shades, Kit::Shape;
namespace Palette = Kit::Palette;

// Each tier starts 0.3 above the last but is 0.62 tall, so the cones overlap and leave no gap:
// their tips are at 0.7, 1.0 and 1.3. Only the topmost ends in the light shade.
void DrawMapPine(Shape& shape, Shades needles) {
  for (const float tier : {0.f, 1.f, 2.f}) {
    shape.Lathe({0, 0.08f + 0.3f * tier, 0},
                {{0.44f - 0.11f * tier, 0, needles.At(0.6f + 0.2f * tier), 0.2},
                 {0, 0.62, tier == 2 ? needles.Light : needles.Dark}},
                {.Sides = 8, .Turn = {0, 40 * tier, 0}});
  }
}

// The crown's centre is at 0.66 and its half-height is 0.42, so it reaches down to about 0.24 and
// hides the trunk's end at 0.4.
void DrawMapTree(Shape& shape, Shades leaves) {
  shape.Rod({0, 0, 0}, {0, 0.4, 0}, 0.07, Palette::bark, {.Sides = 3});
  shape.Blob({0, 0.66, 0}, {0.44, 0.42, 0.44}, leaves);
  shape.Blob({0.22, 0.48, 0.18}, 0.28, leaves);
}

// The number of strands also sets the detail of the crown: above 8 it is fine. So the small map
// willow with 6 stays coarse, and the bog willow with 14 does not. Strands are 0.58 long and start
// between 0.15 and 0.35, which puts their tops at 0.73 to 0.93, about the rim of the crown.
void DrawWillow(Shape& shape, int strands) {
  constexpr Shades leaves{0x24544C, 0x8CB058};
  shape.Lathe({0, 0, 0}, {{0.16, 0, Palette::strap, 0.4}, {0.06, 0.2, Palette::bark}, {0.05, 0.7, Palette::bark}},
              {.Sides = 6});
  shape.Blob({0, 0.78, 0}, {0.44, 0.26, 0.44}, {leaves.At(0.5), leaves.Light}, {.IsFine = strands > 8});
  shape.Around(strands, [&] {
    shape.Lathe({0, shape.Random(0.15, 0.35), 0.38},
                {{0, 0, leaves.Dark}, {0.11, 0.4, leaves.At(0.6)}, {0, 0.58, leaves.Light}}, {.Sides = 3});
  });
}

// The arms have one side fewer than the trunk, so sides must be at least 4 for them to remain
// solid tubes.
void DrawCactus(Shape& shape, int sides) {
  constexpr Paint green = 0x58985C;
  shape.Lathe({0, 0, 0}, {{0.11, 0, green.Times(0.7)}, {0.13, 0.75, green}, {0, 0.88, green.Times(1.2)}},
              {.Sides = sides});
  shape.BothSides([&] {
    // The arms start on the trunk's axis, which buries the joint. Even from the highest fork they
    // end at 0.45 + 0.32 = 0.77, below the trunk's top at 0.88.
    const float fork = shape.Random(0.2, 0.45);
    shape.Limb({{0, fork, 0}, {0.28, fork + 0.04f, 0}, {0.3, fork + 0.32f, 0}}, 0.075, green, {.Sides = sides - 1});
  });
}

void DrawPeak(Shape& shape, Shades rock, Paint cap) {
  // The first pair spells out its type because the list's type is deduced from it; the bare braces
  // after it could not supply one. Each foot is sunk by 0.1, so the tallest summit stands at 1.7.
  for (const auto& [foot, size] :
       {std::pair<Vector3, float>({0, -0.1, 0}, 1), {{0.65, -0.1, 0.3}, 0.6f}, {{-0.6, -0.1, 0.35}, 0.45f}}) {
    // Sizes 1 and 0.6 wear the cap, while the smallest peak, at 0.45, ends in plain light rock.
    const Paint top = size > 0.5f ? cap : rock.Light;
    shape.Lathe(foot,
                {{1.1, 0, rock.Dark},
                 {0.72, 0.6, rock.At(0.6)},
                 {0.42, 1.05, rock.Light, 0.2},
                 {0.34, 1.22, top, 0.1},
                 {0, 1.8, top}},
                {.Sides = 8, .Jitter = 0.16, .Scale = size});
  }
}

// Radius 1 is listed twice at one height, so the shore stops at a crisp line where a pale band of
// shallows begins. From there the water darkens towards the middle, and the last scale squeezes
// the circle into an oval.
void DrawMapPond(Shape& shape, Paint shore, Shades water) {
  shape.Lathe({0, 0, 0},
              {{1.15, -0.02, shore},
               {1, 0.05, shore},
               {1, 0.05, water.Light.Towards(Palette::snow, 0.4)},
               {0.82, 0.05, water.Light},
               {0, 0.05, water.Dark}},
              {.Sides = 12, .Scale = {1, 1, 0.72}});
}

const Kit::Model mapPine("MapPine", [](Shape& shape) { DrawMapPine(shape, {0x184836, 0x54984C}); });
const Kit::Model mapSnowPine("MapSnowPine", [](Shape& shape) { DrawMapPine(shape, {0x143C48, 0x88B4C0}); });
const Kit::Model mapTree("MapTree", [](Shape& shape) { DrawMapTree(shape, Palette::leaves); });
const Kit::Model mapAutumnTree("MapAutumnTree", [](Shape& shape) { DrawMapTree(shape, Palette::autumnLeaves); });
const Kit::Model mapWillow("MapWillow", [](Shape& shape) { DrawWillow(shape, 6); });
// The same drawing as the map's willow, enlarged for the swamp country, which names this model
// among its trees. The crown's top comes to about 1.04 * 3.6 = 3.7 units.
const Kit::Model bogWillow("BogWillow", [](Shape& shape) { shape.At({.Scale = 3.6}, [&] { DrawWillow(shape, 14); }); });
const Kit::Model mapCactus("MapCactus", [](Shape& shape) { DrawCactus(shape, 4); });
// The desert country names this one among its trees; at its larger scale it gets eight sides where
// the map's cactus makes do with four.
const Kit::Model tallCactus("TallCactus",
                            [](Shape& shape) { shape.At({.Scale = 3.8}, [&] { DrawCactus(shape, 8); }); });
const Kit::Model mapPeak("MapPeak", [](Shape& shape) { DrawPeak(shape, Palette::rock, Palette::snow); });
const Kit::Model mapCrag("MapCrag", [](Shape& shape) { DrawPeak(shape, {0x48645C, 0x909C9C}, 0xB8BCC4); });
const Kit::Model mapLake("MapLake", [](Shape& shape) { DrawMapPond(shape, 0xC2B07C, {0x2474A0, 0x4CB8BC}); });
const Kit::Model mapIce("MapIce", [](Shape& shape) { DrawMapPond(shape, Palette::snow, {0x4C90C4, 0x98D4EC}); });
const Kit::Model mapBog("MapBog", [](Shape& shape) { DrawMapPond(shape, 0x84985C, {0x246060, 0x48A090}); });
const Kit::Model mapSaltPan("MapSaltPan", [](Shape& shape) { DrawMapPond(shape, 0xF0ECE0, {0x70DCD0, 0xE8F4F0}); });

const Kit::Model mapSnag("MapSnag", [](Shape& shape) {
  shape.Rod({0, 0, 0}, {0.05, 1, 0}, 0.1, 0x5C4C48, {.Tip = 0, .Sides = 4});
  // The branches leave the trunk's axis at differing heights but all end at 0.85, below the
  // trunk's tip at 1.
  shape.Around(
      3, [&] { shape.Rod({0, shape.Random(0.25, 0.5), 0}, {0, 0.85, 0.35}, 0.05, 0x6C5C54, {.Tip = 0, .Sides = 3}); });
});

const Kit::Model mapMesa("MapMesa", [](Shape& shape) {
  constexpr Shades stone = Palette::sandstone;
  // Here the size is a vector, so that the lesser block can be narrow yet fairly tall: it tops out
  // at 1.2 * 0.7 - 0.1 = 0.74, beside 1.1 for the greater one.
  for (const auto& [foot, size] :
       {std::pair<Vector3, Vector3>({0, -0.1, 0}, {1, 1, 0.85}), {{0.85, -0.1, 0.45}, {0.4, 0.7, 0.4}}}) {
    shape.Lathe(foot,
                {{1.15, 0, stone.At(0.6)},
                 {0.8, 0.35, stone.Dark},
                 {0.76, 0.7, 0xC8704C},
                 {0.7, 0.75, stone.At(0.8)},
                 {0.66, 1.15, 0xD88454},
                 {0, 1.2, stone.Light}},
                {.Jitter = 0.08, .Scale = size});
  }
});

const Kit::Model mapDune("MapDune", [](Shape& shape) {
  shape.Lathe({0, -0.03, 0}, {{0.8, 0, 0xD0A870}, {0, 0.34, 0xF0D498}},
              {.Sides = 5, .Jitter = 0.15, .Scale = {1.3, 1, 0.65}});
});

const Kit::Model mapField("MapField", [](Shape& shape) {
  for (int furrow = 0; furrow < 5; ++furrow) {
    // Subtracting 2 centres the five strips on x = 0, from -0.52 to 0.52. The step equals a
    // strip's width, so they touch at their edges; changing one number means changing the other.
    shape.Box({0.26 * (furrow - 2), 0.02, 0}, {0.26, 0.14, 1}, furrow % 2 == 0 ? 0xE0BC54 : 0xB89440,
              {.Bevel = 0, .Taper = 0.85});
  }
});

const Kit::Model mapHouse("MapHouse", [](Shape& shape) {
  Buildings::DrawBlock(shape, {0, 0, 0}, {0.5, 0.34, 0.6}, Buildings::plaster);
  // Four sides make the turning a pyramid. Its stretch of 1.2 is the ratio of the walls' depth to
  // their width, 0.6 / 0.5, and has to follow them.
  shape.Lathe({0, 0.34, 0}, {{0.46, 0, Palette::roof.Dark}, {0, 0.36, Palette::roof.Light}},
              {.Sides = 4, .Scale = {1, 1, 1.2}});
});

const Kit::Model mapHut("MapHut", [](Shape& shape) {
  // Wall and roof are one turning. The third point goes outwards and 0.04 down from the wall's
  // top, which makes eaves that overhang by 0.16.
  shape.Lathe({0, 0, 0},
              {{0.26, 0, Palette::bark},
               {0.26, 0.36, Palette::wood},
               {0.42, 0.32, Buildings::thatch.Dark},
               {0, 0.8, Buildings::thatch.Light}},
              {.Sides = 6});
});

const Kit::Model mapAdobe("MapAdobe", [](Shape& shape) {
  Buildings::DrawBlock(shape, {0, 0, 0}, {0.6, 0.45, 0.6}, Buildings::plaster);
  Buildings::DrawBlock(shape, {0, 0, 0.3}, {0.16, 0.28, 0.02}, Palette::strap);
  // The ball is centred on the roof at 0.45, so only its upper half shows, as a dome. Without
  // jitter it stays evenly round.
  shape.Blob({0, 0.45, 0}, 0.24, Buildings::tealTiles, {.Jitter = 0});
});

const Kit::Model mapReeds("MapReeds", [](Shape& shape) {
  shape.Around(
      5, [&] { shape.Rod({0, 0, 0.1}, {0, shape.Random(0.4, 0.7), 0.3}, 0.08, 0xB4C060, {.Tip = 0, .Sides = 3}); });
});

const Kit::Model mapWave("MapWave", [](Shape& shape) {
  constexpr Paint crest = Kit::Glowing(0x98D4E8, 0.5f);
  // The triangle lies flat at height 0.1 with one edge on x = 0, so its mirror image joins it
  // there and the two form a swept-back chevron.
  shape.BothSides(
      [&] { shape.Triangle({{0, 0.1, -0.12}, crest}, {{0, 0.1, 0.06}, crest}, {{0.7, 0.1, 0.14}, crest}); });
});

const Kit::Model mapCloud("MapCloud", [](Shape& shape) {
  constexpr Shades vapour{Kit::Glowing(0xA8C0E0, 0.6f), Kit::Glowing(0xFFFFFF, 0.6f)};
  for (const float along : {-1.f, 0.f, 0.9f, 1.6f}) {
    // The puffs shrink away from the middle: -1 gives 0.67, 0 gives 1, 0.9 gives 0.70 and 1.6
    // gives 0.47. With the limit at 0.68, only the two largest are drawn fine.
    const float size = 1 - 0.33f * std::abs(along);
    shape.Blob({along, 0.3f * size, shape.Random(-0.3, 0.3)}, {size, 0.6f * size, 0.85f * size}, vapour,
               {.Jitter = 0.05, .IsFine = size > 0.68f});
  }
});

}  // namespace
}  // namespace Game::Globe
