/*
 * Enters the models and pictures of things carried in the hand as a side effect of constructing
 * file-level constants, in the order written. A constant gives ItemModel a name, a lean and a
 * lambda that draws onto the Shape it receives; it holds no data itself, and signs.cpp reaches the
 * models by those names. Variants share a drawing function that takes paints and measures. Held
 * things keep the grip near the origin and the shaft along y, while the fist goes through Goods
 * instead.
 */
#include "content/figures/items/item.h"
#include "content/kit/scenery/pieces.h"

// Blades, bows and tools. They are oversized, so that they read from the action camera.
namespace Game::Figures {

using Kit::Paint;
using Kit::Shape;
namespace Palette = Kit::Palette;

// signs.cpp repeats this 38 for its pickaxe emojis, so a change here has to be made there too.
static constexpr float shaftLean = 38;

// The lower end is fixed at y -0.28 so that the grip stays at the origin; top moves the upper end
// alone.
static void DrawWrappedHandle(Shape& shape, float top) {
  shape.Limb({{0, -0.28, 0}, {-0.02, 0.3, 0}, {0, top, 0}}, 0.046, Palette::paleWood);
  // Wraps are 0.06 high and 0.075 apart, which leaves 0.015 of wood showing between them.
  for (const float turn : {-0.2f, -0.125f, -0.05f, 0.025f}) {
    shape.Rod({0, turn, 0}, {0, turn + 0.06f, 0}, 0.06, 0x5C3524, {.Tip = 0.054});
  }
  shape.Blob({0, -0.29, 0}, 0.068, Palette::gold, {.Jitter = 0});
}

static const auto axeItem = ItemModel::Held("Axe", 24, [](Shape& shape) {
  DrawWrappedHandle(shape, 0.86);
  shape.Plate(
      {{0.02, 0.76}, {0.2, 0.79}, {0.42, 0.92}, {0.5, 0.74}, {0.51, 0.56}, {0.4, 0.34}, {0.23, 0.56}, {0.02, 0.59}},
      Palette::iron, {.Middle = {0.2, 0.68}, .Thickness = 0.08, .Edge = Palette::edge});
  // Covers y 0.58 to 0.78 and so hides the blade's root, which runs from 0.59 to 0.76 at x 0.02.
  shape.Box({-0.02, 0.68, 0}, {0.21, 0.2, 0.13}, Palette::darkIron);
  shape.Rod({0, 0.48, 0}, {0, 0.55, 0}, 0.062, Palette::gold);
});

static const auto pickaxeItem = ItemModel::Held("Pickaxe", shaftLean, [](Shape& shape) {
  DrawWrappedHandle(shape, 0.8);
  shape.Box({0, 0.68, 0}, 0.19, Palette::darkIron);
  shape.BothSides([&] {
    shape.Rod({0, 0.68, 0}, {0.26, 0.64, 0}, 0.09, Palette::steel, {.Tip = 0.075, .Sides = 4});
    // Starts at x 0.24, before the first piece ends at 0.26, so the bend has no gap. The first has
    // narrowed to about 0.076 there, the thickness this one begins with.
    shape.Rod({0.24, 0.645, 0}, {0.52, 0.46, 0}, 0.076, Palette::edge, {.Tip = 0, .Sides = 4});
  });
});

static void DrawBillhook(Shape& shape, Paint handle, Paint fittings, Paint blade) {
  shape.Rod({0, -0.24, 0}, {0, 0.2, 0}, 0.058, handle, {.Tip = 0.05});
  // The ferrules reach past both ends of the handle; the upper one, from 0.15 to 0.22, also hides
  // where the blade begins at 0.2.
  for (const float ferrule : {-0.27f, 0.15f}) shape.Rod({0, ferrule, 0}, {0, ferrule + 0.07f, 0}, 0.078, fittings);
  for (const float turn : {-0.14f, -0.065f, 0.01f, 0.085f}) {
    shape.Rod({0, turn, 0}, {0, turn + 0.018f, 0}, 0.063, Palette::cutWood);
  }
  shape.Plate({{-0.07, 0.2},
               {-0.11, 0.65},
               {-0.06, 0.87},
               {0.08, 1},
               {0.26, 0.99},
               {0.44, 0.77},
               {0.24, 0.82},
               {0.14, 0.71},
               {0.13, 0.45},
               {0.06, 0.2}},
              blade, {.Middle = {0.04, 0.81}, .Edge = Palette::edge});
}

static const auto billhookItem = ItemModel::Held(
    "Billhook", 26, [](Shape& shape) { DrawBillhook(shape, Palette::wood, Palette::darkIron, Palette::iron); });
static const auto rareBillhookItem = ItemModel::Held("BillhookRare", 26, [](Shape& shape) {
  DrawBillhook(shape, 0x8A3C30, Palette::gold, 0x84A8D0);
  shape.Box({0, 0.23, 0}, {0.28, 0.05, 0.11}, Palette::gold, {.Bevel = 0.02});
  // The two corners near x -0.08 lie inside the blade's back, so the spike grows out of it without
  // a seam.
  shape.Plate({{-0.08, 0.56}, {-0.27, 0.72}, {-0.07, 0.72}}, Palette::steel,
              {.Middle = {-0.12, 0.68}, .Edge = Palette::edge});
});

static void DrawArrow(Shape& shape) {
  shape.Rod({-0.4, 0, 0}, {0.3, 0, 0}, 0.02, Palette::cutWood, {.Sides = 4});
  shape.Rod({0.27, 0, 0}, {0.46, 0, 0}, 0.07, Palette::edge, {.Tip = 0, .Sides = 4});
  shape.Rod({-0.42, 0, 0}, {-0.2, 0, 0}, 0.075, 0xE0523C, {.Tip = 0.02, .Sides = 3});
}

// Just the upper half is drawn by drawLimb; the lower is its mirror image, so stave, grip and
// string have to start or end at y 0 to meet. With recurve the tips bend on from the nock at x
// -0.32: -0.06 takes them back to -0.38, 0.1 forward to -0.22.
static void DrawLongbow(Shape& shape, Paint stave, Paint fittings, float recurve) {
  const auto drawLimb = [&] {
    const Kit::Vector3 nock{-0.32, 0.62, 0};
    shape.Limb({{0, 0, 0}, {-0.025, 0.2, 0}, {-0.1, 0.38, 0}, {-0.21, 0.52, 0}, nock}, 0.062, stave, {.Tip = 0.034});
    shape.Rod(nock, nock + Kit::Vector3{recurve, 0.12, 0}, 0.042, fittings, {.Tip = 0.015});
    shape.Rod(nock, {-0.33, 0, 0}, 0.012, Palette::fur, {.Sides = 4});
    shape.Rod({0, 0, 0}, {-0.012, 0.13, 0}, 0.072, 0x5C3524);
    shape.Rod({-0.012, 0.13, 0}, {-0.018, 0.17, 0}, 0.075, fittings);
  };
  drawLimb();
  shape.At({.Scale = {1, -1, 1}}, drawLimb);
  // Shifted along z so that the arrow lies beside the grip instead of running through it.
  shape.At({{0.04, 0.04, -0.07}}, [&] { DrawArrow(shape); });
}

static const auto longbowItem =
    ItemModel::Held("Longbow", -40, [](Shape& shape) { DrawLongbow(shape, 0xD0904C, Palette::hemp, -0.06); });
static const auto yewLongbowItem =
    ItemModel::Held("LongbowUncommon", -40, [](Shape& shape) { DrawLongbow(shape, 0xB04C30, Palette::gold, 0.1); });

// The blade is drawn upwards like other heads, and the lean of 220, which is 180 and 40 more,
// turns it down in the picture.
static const auto shovelItem = ItemModel::Held("Shovel", 220, [](Shape& shape) {
  shape.Rod({0, -0.1, 0}, {0, 0.7, 0}, 0.042, Palette::paleWood);
  shape.Hoop({0, -0.19, 0}, 0.1, 0.034, Palette::leather, {.Sides = 6, .Turn = {90, 0, 0}});
  shape.Rod({0, 0.52, 0}, {0, 0.82, 0}, 0.058, Palette::darkIron, {.Tip = 0.04});
  shape.Plate({{-0.21, 0.64}, {0.21, 0.64}, {0.21, 0.94}, {0.12, 1.08}, {0, 1.15}, {-0.12, 1.08}, {-0.21, 0.94}},
              Palette::iron, {.Middle = {0, 0.8}, .Thickness = 0.05, .Edge = Palette::steel});
});

static const auto torchItem = ItemModel::Held("Torch", 28, [](Shape& shape) {
  shape.Rod({0, -0.22, 0}, {0, 0.42, 0}, 0.04, Palette::wood, {.Tip = 0.062});
  // The wraps darken towards the flame: the factor is about 0.96 at 0.32 and 0.72 at 0.46.
  for (const float turn : {0.32f, 0.39f, 0.46f}) {
    shape.Hoop({0, turn, 0}, 0.07, 0.042, Palette::hemp.Times(1.5f - 1.7f * turn), {.Sides = 7});
  }
  Kit::DrawFlame(shape, {0, 0.46, 0}, 0.52);
});

// Goods does not turn the model sideways as Held does, so the knuckles keep facing along z. The
// human class picture in signs.cpp shows this model too.
static const auto punchItem = ItemModel::Goods(
    "Punch",
    [](Shape& shape) {
      shape.Box({0, 0.5, 0}, {0.6, 0.5, 0.34}, Palette::hide, {.Bevel = 0.12});
      // Fingers are as wide as their spacing, 0.16, so they touch. The outer two sit lower, at
      // 0.651 against 0.670.
      for (const float finger : {-0.24f, -0.08f, 0.08f, 0.24f}) {
        shape.Box({finger, 0.68f - std::abs(finger) * 0.12f, 0.12}, {0.16, 0.32, 0.36}, Palette::hide.Times(1.15),
                  {.Bevel = 0.055});
      }
      shape.Box({0.14, 0.44, 0.24}, {0.42, 0.17, 0.2}, Palette::hide.Times(1.08), {.Bevel = 0.06, .Turn = {0, 0, -10}});
      shape.Rod({0, -0.05, 0}, {0, 0.25, 0}, 0.22, Palette::blueCloth, {.Sides = 8});
      shape.Hoop({0, 0.22, 0}, 0.22, 0.08, Palette::fur);
    },
    {.From = {-0.25, 0.2, 1}, .Roll = 20});

}  // namespace Game::Figures
