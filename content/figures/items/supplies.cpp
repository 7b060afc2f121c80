/*
 * Enters supplies, payment, quest things and containers as goods, by constructing the constants in
 * the order written. Where several items look alike or are made of the same parts, a static
 * function draws the common shape and the constants differ in paint or add to it: the two flasks,
 * the two crates and the whole trap with its parts work this way. Others are drawn by functions
 * from included headers. The last constant makes a picture without making a model.
 */
#include "content/figures/bodies/clothes.h"
#include "content/figures/items/item.h"
#include "content/kit/scenery/pieces.h"

// What is used up, paid with, kept for a quest or opened.
namespace Game::Figures {

using Kit::Glowing;
using Kit::Paint;
using Kit::Shape;
namespace Palette = Kit::Palette;

static const auto healthPackItem = ItemModel::Goods("HealthPack", [](Shape& shape) {
  constexpr Paint cross = 0x2FAE5C;
  shape.Box({0, 0.28, 0}, {0.8, 0.56, 0.32}, 0xEADFC6, {.Bevel = 0.08});
  // The pieces get deeper in steps, 0.32 for the pack, 0.35 for its top and 0.38 for the straps,
  // so that the outer ones show and no two overlapping fronts lie in one plane.
  shape.Box({0, 0.47, 0}, {0.83, 0.22, 0.35}, 0xFAF3E2, {.Bevel = 0.06});
  shape.Hoop({0, 0.58, 0}, 0.14, 0.03, Palette::leather, {.Sides = 8, .Turn = {90, 0, 0}});
  shape.BothSides([&] { shape.Box({0.29, 0.29, 0}, {0.07, 0.61, 0.38}, Palette::leather, {.Bevel = 0.02}); });
  shape.Box({0, 0.27, 0}, {0.34, 0.11, 0.38}, cross, {.Bevel = 0});
  // Slightly deeper than the bar it crosses, 0.384 against 0.38, because equal fronts would
  // flicker where they overlap.
  shape.Box({0, 0.27, 0}, {0.11, 0.34, 0.384}, cross, {.Bevel = 0});
});

static void DrawFlask(Shape& shape, Kit::Shades liquid) {
  constexpr Paint glass = 0xCFE6EA;
  // One closed surface from the middle of the bottom to the middle of the cork; there is no
  // separate liquid inside. The point at radius 0.32 and height 0.38 appears twice, first as
  // glowing liquid and then as glass, which draws the liquid's level as a sharp line. Moving the
  // level means moving both.
  shape.Lathe({0, 0, 0},
              {{0, 0, liquid.Dark},
               {0.2, 0, liquid.Dark},
               {0.33, 0.18, Glowing(liquid.Dark, 0.2)},
               {0.32, 0.38, Glowing(liquid.Light, 0.3)},
               {0.32, 0.38, glass},
               {0.11, 0.58, glass},
               {0.1, 0.72, glass},
               {0.14, 0.74, Palette::edge},
               {0.14, 0.78, Palette::edge},
               {0.08, 0.78, Palette::wood},
               {0.09, 0.88, Palette::cutWood},
               {0, 0.88, Palette::cutWood}},
              {.Sides = 9});
  shape.Hoop({0, 0.62, 0}, 0.11, 0.025, Palette::leather);
}
static const auto waterItem = ItemModel::Goods("Water", [](Shape& shape) { DrawFlask(shape, {0x2878D0, 0x60C8F5}); },
                                               {.From = {0, 0.3, 1}, .Roll = 14});
static const auto fireFlaskItem = ItemModel::Goods("FireFlask",
                                                   [](Shape& shape) {
                                                     DrawFlask(shape, {0xD8401C, 0xFFA030});
                                                     // Starts at 0.86, just under the cork's top at 0.88,
                                                     // so that no gap shows below the flame.
                                                     Kit::DrawFlame(shape, {0, 0.86, 0}, 0.36);
                                                   },
                                                   {.From = {0, 0.3, 1}, .Roll = 14});

static const auto ropeItem =
    ItemModel::Goods("Rope",
                     [](Shape& shape) {
                       for (const float coil : {0.f, 1.f, 2.f, 3.f}) {
                         // The coils rise by 0.095 but are 0.116 thick, so they press into each
                         // other. The small random shift and shade keep them apart to the eye.
                         shape.Hoop({shape.Random(-0.02, 0.02), 0.06f + coil * 0.095f, 0}, 0.36, 0.058,
                                    Palette::hemp.Times(shape.Random(0.88, 1.04)), {.Sides = 12});
                       }
                       // The loose end starts about 0.36 from the middle, on the line of the top
                       // coil, and so seems to run out of it.
                       shape.Limb({{-0.2, 0.36, 0.3}, {-0.42, 0.25, 0.42}, {-0.52, 0.03, 0.55}}, 0.055, Palette::hemp);
                       // Reaches from y -0.02 to 0.42 and thereby binds all four coils.
                       shape.Box({0.1, 0.2, 0.35}, {0.13, 0.44, 0.16}, Palette::leather);
                     },
                     {.From = {-0.2, 0.95, 1}});

// One jaw around its hinge, which runs along x. It lies open.
static void DrawTrapJaw(Shape& shape) {
  std::vector<Kit::Vector3> arc;
  // Seven corners in steps of 30 degrees make a half circle of radius 0.62, from positive x
  // through positive z to negative x.
  for (int corner = 0; corner <= 6; ++corner) {
    const float angle = glm::radians(30.f * static_cast<float>(corner));
    arc.emplace_back(0.62f * std::cos(angle), 0.06, 0.62f * std::sin(angle));
    // The first and last corners are the hinges and get no tooth, which leaves five.
    if (corner % 6 != 0) {
      // The tip is the corner itself scaled: inwards to 0.88 and up from 0.06 to 0.36. Corner 3,
      // at z 0.62, has its tip at about z 0.55. Since the height is a multiple, changing the 0.06
      // changes the teeth too.
      shape.Rod(arc.back(), arc.back() * Kit::Vector3(0.88, 6, 0.88), 0.1, Palette::edge, {.Tip = 0, .Sides = 4});
    }
  }
  shape.Limb(arc, 0.07, Palette::iron, {.Sides = 4});
}
static void DrawTrapBase(Shape& shape) {
  shape.Box({0, 0.04, 0}, {1.4, 0.08, 0.16}, Palette::darkIron);
  shape.Rod({0, 0.05, 0}, {0, 0.13, 0}, 0.24, Palette::copper, {.Sides = 8});
  // The knobs sit at 0.64 on both sides, over the jaw's ends at 0.62.
  shape.BothSides([&] { shape.Blob({0.64, 0.08, 0}, 0.12, Palette::gold); });
}
// Jaw and base are also entered singly, with the same origin as in the whole trap, so the parts
// fit when put together without a shift.
static const auto trapJawItem = ItemModel::Goods("JawTrapJaw", DrawTrapJaw);
static const auto trapBaseItem = ItemModel::Goods("JawTrapBase", DrawTrapBase);
static const auto jawTrapItem =
    ItemModel::Goods("JawTrap",
                     [](Shape& shape) {
                       DrawTrapBase(shape);
                       // The tilt stands inside Around, so either jaw is raised about its own
                       // hinge line, by about 0.17 at its far edge. With the two swapped, the pair
                       // would tilt as one plate, one jaw up and the other down.
                       shape.Around(2, [&] { shape.At({.Turn = {-16, 0, 0}}, [&] { DrawTrapJaw(shape); }); });
                     },
                     {.From = {-0.6, 0.9, 1}});

static const auto foodItem = ItemModel::Goods("Food",
                                              [](Shape& shape) {
                                                shape.Lathe({0, 0.4, 0},
                                                            {{0, -0.5, Palette::fur},
                                                             {0.08, -0.28, Palette::fur},
                                                             {0.3, -0.12, Palette::fur},
                                                             {0.36, 0.08, 0xE8B8D0},
                                                             {0.26, 0.26, 0xB0408C},
                                                             {0, 0.32, 0x903078}},
                                                            {.Sides = 9, .Jitter = 0.03});
                                                for (const float fan : {-35.f, 0.f, 35.f}) {
                                                  // The leaves start at 0.67, a little below the top
                                                  // of the body at 0.72, so their ends are hidden in
                                                  // it.
                                                  shape.At({{0, 0.67, 0}, {0, 0, fan}}, [&] {
                                                    shape.Plate({{0, 0}, {0.12, 0.28}, {0, 0.52}, {-0.12, 0.28}},
                                                                0x7CC44C, {.Middle = {0, 0.28}, .Edge = 0x4C9A3C});
                                                  });
                                                }
                                              },
                                              {.From = {-0.2, 0.3, 1}, .Roll = 20});

static const auto gemItem = ItemModel::Goods(
    "Gem",
    [](Shape& shape) {
      shape.Grain = 0.12;
      // Heights count from the base point at 0.45, so the lowest tip comes to rest at y 0. The
      // last two points share a height and close the top with a flat face.
      shape.Lathe({0, 0.45, 0},
                  {{0, -0.45, 0x18A070}, {0.45, 0.08, 0x38E0A0}, {0.28, 0.3, 0x80F0CC}, {0, 0.3, 0xB0F8E0}},
                  {.Sides = 6});
    },
    {.From = {-0.2, 0.35, 1}, .Roll = 10});

static const auto circleTokenItem =
    ItemModel::Goods("CircleToken",
                     [](Shape& shape) {
                       // Rods and hoops run around y, so the coin is drawn lying down and then
                       // stood up. The turn brings its upper side to the front.
                       shape.At({{0, 0.48, 0}, {90, 0, 0}}, [&] {
                         shape.Rod({0, -0.05, 0}, {0, 0.05, 0}, 0.44, Palette::copper, {.Sides = 12});
                         shape.Hoop({0, 0, 0}, 0.43, 0.08, Palette::gold, {.Sides = 12});
                         // Set at y 0.05, on the side that faces the viewer after the turn.
                         shape.Around(8, [&] { shape.Blob({0, 0.05, 0.26}, 0.055, Palette::gold, {.Jitter = 0}); });
                       });
                       // Plates stand upright already, so this part is outside the turned block.
                       // At 0.18 thick against 0.1 for the coin it shows on both sides.
                       shape.At({{0, 0.48, 0}}, [&] {
                         shape.Plate({{0, -0.15}, {0.11, -0.05}, {0.08, 0.06}, {0, 0.18}, {-0.11, -0.04}}, 0xFFF0A0,
                                     {.Thickness = 0.18});
                       });
                     },
                     {.From = {-0.4, 0.2, 1}});

static const auto silentRadioItem = ItemModel::Goods("SilentRadio", [](Shape& shape) {
  shape.Box({0, 0.3, 0}, {0.92, 0.6, 0.36}, 0x3C8C94, {.Bevel = 0.09});
  // The case ends at z 0.18. The speaker comes out to 0.2 and its slats to 0.21, and the dial and
  // its needle are stepped in the same way, so that none is swallowed.
  shape.Rod({0.19, 0.3, 0.1}, {0.19, 0.3, 0.2}, 0.2, Palette::fur, {.Sides = 10, .Cut = Palette::strap});
  for (const float slat : {0.22f, 0.3f, 0.38f}) {
    shape.Box({0.19, slat, 0.2}, {0.28, 0.025, 0.02}, Palette::fur, {.Bevel = 0});
  }
  shape.Box({-0.21, 0.4, 0.18}, {0.3, 0.14, 0.03}, Palette::lamplight.Times(0.9), {.Bevel = 0});
  shape.Box({-0.17, 0.4, 0.195}, {0.02, 0.14, 0.02}, Palette::redCloth, {.Bevel = 0});
  for (const float knob : {-0.13f, -0.29f}) shape.Rod({knob, 0.19, 0.15}, {knob, 0.19, 0.24}, 0.055, Palette::gold);
  shape.Rod({-0.3, 0.58, 0}, {0.1, 1, 0}, 0.022, Palette::steel, {.Sides = 4});
  shape.Blob({0.1, 1, 0}, 0.05, Palette::redCloth);
});

// 1.7 here and 0.55 in Goods make about 0.94, so the pack on the ground is nearly the size in
// which DrawBackpack draws it.
static const auto backpackItem = ItemModel::Goods(
    "Backpack", [](Shape& shape) { shape.At({.Position = {0, 0.4, 0}, .Scale = 1.7}, [&] { DrawBackpack(shape); }); });

static const auto travellersBagItem = ItemModel::Goods("TravellersBag", [](Shape& shape) {
  constexpr Paint canvas = 0x6C9458;
  // Narrows to 0.13 at the tied neck, flares to 0.3, and then dips to 0.85 in the middle, below
  // the rim at 0.98, which makes the mouth look hollow. The cord's hoop has to stay at the neck's
  // height, 0.76.
  shape.Lathe({0, 0, 0},
              {{0.3, 0, canvas.Times(0.7)},
               {0.48, 0.22, canvas},
               {0.4, 0.55, canvas},
               {0.13, 0.76, canvas.Times(0.8)},
               {0.3, 0.98, canvas.Times(1.2), 0.25},
               {0, 0.85, canvas.Times(0.5)}},
              {.Sides = 10, .Jitter = 0.04});
  shape.Hoop({0, 0.76, 0}, 0.15, 0.045, Palette::hemp);
  shape.Limb({{0, 0.76, 0.17}, {0.1, 0.64, 0.37}, {0.14, 0.42, 0.47}}, 0.035, Palette::hemp);
  shape.Box({-0.16, 0.3, 0.42}, {0.22, 0.2, 0.06}, Palette::hide, {.Bevel = 0.02, .Turn = {-6, -20, 10}});
});

static void DrawCrate(Shape& shape, Paint boards, Paint frame, Paint badge) {
  for (const float board : {0.14f, 0.4f, 0.66f}) {
    // Boards are 0.25 high and 0.26 apart, which leaves a thin groove. Random is asked once per
    // board, so their shades differ.
    shape.Box({0, board, 0}, {0.86, 0.25, 0.86}, boards.Times(shape.Random(0.9, 1.08)), {.Bevel = 0.02});
  }
  // Draws one side with one corner post and repeats it by quarter turns, so the four posts are not
  // doubled. Posts, rails and badge stand out beyond the boards, which end at 0.43.
  shape.Around(4, [&] {
    shape.Box({0.41, 0.4, 0.41}, {0.14, 0.82, 0.14}, frame);
    for (const float rail : {0.05f, 0.77f}) shape.Box({0, rail, 0.41}, {0.8, 0.1, 0.12}, frame, {.Bevel = 0.02});
    shape.Box({0, 0.41, 0.43}, {0.26, 0.26, 0.08}, badge, {.Turn = {0, 0, 45}});
  });
}
static const auto smithsCrateItem = ItemModel::Goods(
    "SmithsCrate", [](Shape& shape) { DrawCrate(shape, Palette::paleWood, Palette::iron, Palette::copper); });
static const auto wardensCrateItem =
    ItemModel::Goods("WardensCrate", [](Shape& shape) { DrawCrate(shape, 0x3C6CA8, Palette::gold, Palette::edge); });

static const auto huntersChestItem = ItemModel::Goods("HuntersChest", [](Shape& shape) {
  Kit::DrawChest(shape, {.Boards = 0x4C8450, .Bands = Palette::steel});
  shape.BothSides([&] {
    shape.Limb({{0.06, 0.58, 0.3}, {0.24, 0.72, 0.36}, {0.3, 0.98, 0.32}}, 0.055, Palette::fur,
               {.Tip = 0.01, .Sides = 5});
    // Begins exactly at the middle point of the limb above, so the branch stays attached; move the
    // two together.
    shape.Rod({0.24, 0.72, 0.36}, {0.48, 0.84, 0.36}, 0.04, Palette::fur, {.Tip = 0.01, .Sides = 5});
  });
});

// Uses PictureOfModel directly because just the picture is made here, from a model named Chest.
// ItemModel would enter a model under that name as well.
static const Kit::PictureOfModel chestPicture("2d/Items/Chest", "Chest");

}  // namespace Game::Figures
