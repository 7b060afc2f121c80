/*
 * Enters gathered materials and what is made from them through ItemModel::Goods, while the file's
 * constants are constructed. The lambdas draw at about a metre across with the ground near y 0,
 * and Goods does the shrinking. Several take positions, sizes or shades from the shape's own
 * Random, so adding or removing a call can shift the values that later calls in the same drawing
 * get. Bricks and iron bars share one stacking function.
 */
#include "content/figures/items/item.h"
#include "content/kit/scenery/pieces.h"

// What is gathered, and what is made of that.
namespace Game::Figures {

using Kit::Glowing;
using Kit::Paint;
using Kit::Shape;
using Kit::Vector3;
namespace Palette = Kit::Palette;

static const auto woodItem = ItemModel::Goods(
    "Wood",
    [](Shape& shape) {
      // The lower logs lie 0.38 apart across and the upper about 0.37 from either, a little less
      // than two radii of 0.2, so they press together. One is pushed 0.06 along its length to
      // break up the flush ends.
      for (const Vector3 middle : {Vector3(-0.19, 0.2, 0), Vector3(0.19, 0.2, 0.06), Vector3(0, 0.52, 0)}) {
        Kit::DrawLog(shape, middle - Vector3(0, 0, 0.45), middle + Vector3(0, 0, 0.45), 0.2);
      }
    },
    {.From = {-0.85, 0.55, 1}});

static const auto stoneItem = ItemModel::Goods("Stone", [](Shape& shape) {
  Kit::DrawRock(shape, {0, 0.15, 0}, 0.45);
  Kit::DrawRock(shape, {-0.42, 0.08, 0.3}, 0.25);
  Kit::DrawRock(shape, {0.33, 0.06, 0.38}, 0.19);
});

static const auto fibreItem =
    ItemModel::Goods("Fibre",
                     [](Shape& shape) {
                       const Vector3 knot{0, 0.38, 0};
                       // Thirteen stalks cross in the knot: the one at -6 leans to x -0.3 above it
                       // and, by the factor 0.65, to 0.195 below. This gives a sheaf that is wider
                       // at the top.
                       for (int stalk = -6; stalk <= 6; ++stalk) {
                         const Vector3 spread{stalk * 0.05, shape.Random(0.45, 0.65), shape.Random(-0.15, 0.15)};
                         shape.Rod(knot - spread * 0.65f, knot + spread, 0.028,
                                   Kit::Shades(0x9AB850, 0xE0D078).At(shape.Random()), {.Tip = 0.02, .Sides = 4});
                         // Even stalks bear a flower, seven in all. Comparing with 0 also works
                         // for negative numbers, where an odd stalk gives -1.
                         if (stalk % 2 == 0) shape.Blob(knot + spread, 0.085, {0x5A80E0, 0xA8C8FF});
                       }
                       shape.Hoop(knot, 0.06, 0.04, Palette::redCloth);
                     },
                     {.Roll = 30});

static const auto hideItem = ItemModel::Goods(
    "Hide",
    [](Shape& shape) {
      // One half of the outline, from the middle of the top edge to the middle of the bottom edge.
      // Both ends have to stay at x 0, as the loop below relies on it.
      std::vector<Kit::Vector2> outline{{0, 0.55},     {0.16, 0.38},  {0.44, 0.46}, {0.42, 0.24}, {0.3, 0.08},
                                        {0.34, -0.16}, {0.48, -0.42}, {0.2, -0.38}, {0, -0.56}};
      // Adds the mirrored half in reverse order, so the outline runs on round to its start.
      // Corners 0 and 8 are left out because they lie on the axis and would be doubled; 9 corners
      // become 16.
      for (size_t corner = 7; corner > 0; --corner) outline.push_back(outline[corner] * Kit::Vector2(-1, 1));
      // Tilted 70 degrees back, so that the hide lies almost flat with its upper end away from the
      // front.
      shape.At({{0, 0.2, 0}, {-70, 0, 0}},
               [&] { shape.Plate(outline, 0xD6A068, {.Thickness = 0.1, .Edge = 0xA06A3C}); });
    },
    {.From = {-0.2, 1, 0.6}, .Roll = -25});

static const auto ironOreItem = ItemModel::Goods("IronOre", [](Shape& shape) {
  const Vector3 middle{0, 0.35, 0};
  shape.Blob(middle, {0.5, 0.42, 0.45}, {0x3C3C50, 0x74748A}, {.Jitter = 0.14, .IsFine = true});
  shape.Around(11, [&] {
    // Normalising puts the lump's centre 0.43 from the middle whatever height is drawn: -0.1 is
    // about 6 degrees below level, 1.8 about 61 above. Even the smallest lump, 0.09, then sticks
    // out of the rock.
    shape.Blob(middle + glm::normalize(Vector3(0, shape.Random(-0.1, 1.8), 1)) * 0.43f, shape.Random(0.09, 0.14),
               {0xC85C2C, 0xFFB070}, {.Jitter = 0.2});
  });
});

static const auto resinItem = ItemModel::Goods("Resin", [](Shape& shape) {
  constexpr Kit::Shades amber{Glowing(0xC85A10, 0.3), Glowing(0xFFC840, 0.3)};
  // Grain belongs to the shape and not to a single piece, so it is set before anything is drawn.
  shape.Grain = 0.1;
  shape.Blob({0, 0.38, 0}, {0.33, 0.45, 0.33}, amber);
  shape.Blob({-0.33, 0.16, 0.2}, 0.2, amber);
});

static const auto saltpetreItem = ItemModel::Goods("Saltpetre", [](Shape& shape) {
  const auto drawCrystal = [&](float height, float tilt) {
    // The foot moves outwards with the tilt, 0.016 for 4 degrees and 0.168 for 42, so the slanting
    // crystals spread around the upright one. The shoulder stays at 0.72 of the height.
    shape.Lathe({0, 0.05, tilt / 250}, {{0.1, 0, 0xC8B8C8}, {0.15, height * 0.72f, 0xF4F0F4}, {0, height, 0xFFFFFF}},
                {.Sides = 5, .Turn = {tilt, 0, 0}});
  };
  shape.Grain = 0.06;
  shape.Blob({0, 0.06, 0}, {0.48, 0.16, 0.42}, Palette::sandstone);
  drawCrystal(0.85, 4);
  shape.Around(5, [&] { drawCrystal(shape.Random(0.4, 0.62), shape.Random(25, 42)); });
});

static const auto plankItem = ItemModel::Goods("Plank",
                                               [](Shape& shape) {
                                                 for (const float layer : {0.f, 1.f, 2.f}) {
                                                   // Layer 0, 1 and 2 are turned by -55, -38 and -21
                                                   // degrees. They are 0.1 thick and 0.11 apart, which
                                                   // keeps their faces from coinciding.
                                                   shape.Box({0, 0.05f + layer * 0.11f, 0}, {1.1, 0.1, 0.36},
                                                             Palette::paleWood.Towards(Palette::cutWood, layer / 2),
                                                             {.Bevel = 0.02, .Turn = {0, layer * 17 - 55, 0}});
                                                 }
                                               },
                                               {.From = {-0.1, 0.8, 1}});

static const auto clothItem = ItemModel::Goods(
    "Cloth",
    [](Shape& shape) {
      constexpr Paint linen = 0xE4DCC4;
      shape.Rod({-0.45, 0.24, -0.15}, {0.45, 0.24, -0.15}, 0.24, linen, {.Sides = 10, .Cut = linen.Times(0.85)});
      shape.Box({0, 0.03, 0.2}, {0.88, 0.05, 0.62}, linen, {.Bevel = 0.02});
      shape.BothSides([&] {
        // The stripe on the roll is 0.007 thicker than the cloth, so it is not buried in it. It
        // covers x 0.26 to 0.35, as does the box below, which carries the stripe on over the flat
        // sheet.
        shape.Rod({0.26, 0.24, -0.15}, {0.35, 0.24, -0.15}, 0.247, Palette::blueCloth, {.Sides = 10});
        shape.Box({0.305, 0.035, 0.2}, {0.09, 0.055, 0.625}, Palette::blueCloth, {.Bevel = 0});
      });
    },
    {.From = {-0.6, 0.7, 1}});

static void DrawStackOfThree(Shape& shape, Paint paint, float taper) {
  for (const Vector3 middle : {Vector3(0, 0.1, -0.19), Vector3(0, 0.1, 0.19), Vector3(0, 0.31, 0)}) {
    // The turn comes from the height: 0 for the lower two at 0.1, and 23.1 degrees for the one at
    // 0.31. Changing the heights therefore turns the pieces too.
    shape.Box(middle, {0.8, 0.2, 0.35}, paint,
              {.Bevel = 0.025, .Turn = {0, (middle.y - 0.1f) * 110, 0}, .Taper = taper});
  }
}
static const auto brickItem = ItemModel::Goods("Brick", [](Shape& shape) { DrawStackOfThree(shape, 0xCC6240, 1); });
static const auto ironBarItem =
    ItemModel::Goods("IronBar", [](Shape& shape) { DrawStackOfThree(shape, Palette::steel, 0.8); });

static const auto powderItem = ItemModel::Goods("Powder", [](Shape& shape) {
  constexpr Paint sacking = 0xC4A070, powder = 0x3C3848;
  // Two points share radius 0.33 and height 0.52 but differ in paint. This makes a sharp line
  // between sack and powder where a single point would blend them.
  shape.Lathe({0, 0, 0},
              {{0.3, 0, sacking.Times(0.75)},
               {0.42, 0.2, sacking},
               {0.33, 0.52, sacking},
               {0.33, 0.52, powder},
               {0, 0.82, powder.Times(1.5)}},
              {.Sides = 9, .Jitter = 0.03});
  shape.Hoop({0, 0.52, 0}, 0.34, 0.07, sacking.Times(1.12), {.Sides = 9});
  // Leans back by 10 degrees to follow the sack, which narrows upwards there.
  shape.Box({0, 0.26, 0.39}, {0.18, 0.18, 0.05}, Palette::redCloth, {.Bevel = 0.01, .Turn = {-10, 0, 45}});
  shape.Lathe({-0.42, 0, 0.3}, {{0.22, 0, powder}, {0, 0.17, powder.Times(1.5)}}, {.Jitter = 0.1});
});

}  // namespace Game::Figures
