/*
 * Draws the clothes and gear that figures wear, as separate pieces that a figure's drawing can
 * combine. Each function picks the body parts it belongs to and adds shapes there; limbs are drawn
 * for the right side only and mirrored by BothSides. The pieces are fitted to one build, so a
 * change to the coat's torso also concerns the belt, sash, scarf and pack that lie against it.
 * DrawBackpack alone names no body part, and DrawWornBackpack puts it on the back.
 */
#include "content/figures/bodies/clothes.h"

namespace Game::Figures {

using Kit::Paint;
using Kit::Shape;
namespace Palette = Kit::Palette;

static void DrawBelt(Shape& shape) {
  shape.Box({0, 0.1, 0}, {0.55, 0.1, 0.43}, Palette::strap, {.Bevel = 0.035});
  // Each layer stands slightly before the last: the strap's front is at z = 0.215, the buckle's at
  // 0.235 and the inner patch's at 0.24. The patch leaves only a golden frame to be seen.
  shape.Box({0, 0.1, 0.215}, {0.14, 0.125, 0.04}, Palette::gold, {.Bevel = 0.015});
  shape.Box({0, 0.1, 0.23}, {0.07, 0.06, 0.02}, Palette::strap, {.Bevel = 0});
}

static void DrawFurCollar(Shape& shape, Paint fur) {
  for (int tuft = 0; tuft < 9; ++tuft) {
    // The tufts run from 0.62 to 5.66 radians, which leaves an equal gap on both sides of the
    // front, so the collar is open at the throat.
    const float angle = 0.62f + 0.63f * static_cast<float>(tuft);
    shape.Blob({std::sin(angle) * 0.25f, 0.56, std::cos(angle) * 0.18f}, {0.125, 0.09, 0.12}, fur,
               {.Turn = shape.Scatter({0, 45, 0})});
  }
}

void DrawCoat(Shape& shape, const Coat& coat) {
  shape.On("Torso", [&] {
    shape.Box({0, 0.3, 0}, {0.48, 0.54, 0.36}, coat.Cloth, {.Bevel = 0.08, .Taper = 1.16});
    DrawBelt(shape);
    if (coat.HasFurCollar) DrawFurCollar(shape, coat.Trim);
  });
  shape.On("Hips", [&] {
    // A longer skirt is also wider: a Skirt of 0.5 puts the hem at -0.5 with a radius of 0.46.
    const float hem = -coat.Skirt, width = 0.3f + coat.Skirt * 0.32f;
    shape.Lathe({0, 0, 0},
                {{0, hem, coat.Cloth},
                 {width, hem, coat.Trim},
                 {width, hem + 0.07f, coat.Trim},
                 {width - 0.015f, hem + 0.07f, coat.Cloth},
                 {0.26, 0.1, coat.Cloth},
                 {0, 0.12, coat.Cloth}},
                {.Sides = 10, .Scale = {1, 1, 0.8}});
  });
  // A coat without sleeves of its own colour takes its cloth for them.
  const Paint sleeves = coat.Sleeves.value_or(coat.Cloth);
  shape.BothSides([&] {
    shape.On("RightArm", [&] { shape.Box({0, -0.11, 0}, {0.17, 0.35, 0.19}, sleeves, {.Bevel = 0.05, .Taper = 1.2}); });
    shape.On("RightForearm", [&] {
      shape.Box({0, -0.08, 0}, {0.165, 0.22, 0.175}, sleeves, {.Bevel = 0.04});
      shape.Hoop({0, -0.18, 0}, 0.08, 0.04, coat.Trim, {.Sides = 6});
    });
  });
}

void DrawTrousers(Shape& shape, const Trousers& trousers) {
  shape.On("Hips", [&] { shape.Box({0, -0.02, 0}, {0.48, 0.18, 0.26}, trousers.Cloth, {.Bevel = 0.05}); });
  shape.BothSides([&] {
    shape.On("RightThigh",
             [&] { shape.Box({0, -0.15, 0}, {0.19, 0.38, 0.21}, trousers.Cloth, {.Bevel = 0.05, .Taper = 1.15}); });
    shape.On("RightShin", [&] {
      shape.Box({0, -0.17, 0}, {0.19, 0.32, 0.2}, trousers.Boots, {.Bevel = 0.04});
      // The cuff goes round the top of the boot and covers the place where it meets the trouser
      // leg.
      shape.Hoop({0, -0.04, 0}, 0.1, 0.05, trousers.Cuffs, {.Sides = 7});
    });
    shape.On("RightFoot", [&] {
      shape.Box({0, 0.08, 0.05}, {0.21, 0.14, 0.33}, trousers.Boots, {.Bevel = 0.05});
      // The sole is 0.01 wider and longer than the boot and reaches down to y = 0, so it shows as
      // a dark edge.
      shape.Box({0, 0.02, 0.05}, {0.22, 0.04, 0.34}, 0x3B2A26, {.Bevel = 0});
    });
  });
}

void DrawHands(Shape& shape, Paint paint) {
  shape.BothSides(
      [&] { shape.On("RightHand", [&] { shape.Box({0, 0, 0}, {0.17, 0.17, 0.18}, paint, {.Bevel = 0.05}); }); });
}

void DrawScarf(Shape& shape, Paint paint) {
  shape.On("Torso", [&] {
    shape.Hoop({0, 0.61, 0.03}, 0.17, 0.07, paint, {.Sides = 8, .Turn = {12, 0, 0}});
    shape.Box({-0.1, 0.43, 0.23}, {0.12, 0.3, 0.04}, paint, {.Bevel = 0.015, .Turn = {-8, 0, -10}, .Taper = 0.85});
  });
}

void DrawSash(Shape& shape) {
  shape.On("Torso", [&] {
    // Centred at z = 0.197, just before the coat's front at 0.18, half its depth of 0.36.
    shape.Box({0, 0.33, 0.197}, {0.075, 0.5, 0.03}, Palette::leather, {.Bevel = 0, .Turn = {3, 0, 38}});
  });
}

void DrawShoulderPieces(Shape& shape, Kit::Shades shades, float size) {
  shape.BothSides([&] {
    shape.On("RightArm", [&] {
      // The size scales the whole cap: at 1 it has a radius of 0.15 and a height of 0.15.
      shape.Lathe({0.01, -0.03, 0},
                  {{0, 0, shades.Dark}, {0.15, 0, shades.Dark}, {0.125, 0.1, shades.At(0.6)}, {0, 0.15, shades.Light}},
                  {.Turn = {0, 0, -14}, .Scale = size});
    });
  });
}

void DrawBrimmedHat(Shape& shape, Paint felt, Paint band, float brim) {
  shape.On("Head", [&] {
    // Radius 0.3 at height 0.05 is given twice, as felt and as band, so that the colour changes
    // there at once. The brim has to be wider than that 0.3 to show. The middle ends at 0.31,
    // below the edge at 0.34, which dents the crown.
    shape.Lathe({0, 0.46, -0.02},
                {{0, 0, felt.Times(0.6)},
                 {brim, 0.01, felt.Times(0.7)},
                 {brim, 0.05, felt.Times(1.15)},
                 {0.3, 0.05, felt},
                 {0.3, 0.05, band},
                 {0.29, 0.14, band},
                 {0.285, 0.14, felt},
                 {0.24, 0.34, felt.Times(1.2)},
                 {0, 0.31, felt}},
                {.Sides = 10, .Turn = {-13, 0, 0}});
  });
}

void DrawBackpack(Shape& shape) {
  shape.Box({0, 0, 0}, {0.46, 0.46, 0.24}, Palette::hide, {.Bevel = 0.07});
  shape.Box({0, 0.12, 0.03}, {0.48, 0.24, 0.24}, Palette::leather, {.Bevel = 0.06});
  shape.Box({0, -0.13, 0.13}, {0.28, 0.16, 0.08}, Palette::hide.Times(1.14));
  shape.Rod({-0.31, 0.32, 0}, {0.31, 0.32, 0}, 0.11, Palette::redCloth, {.Sides = 8, .Cut = 0xF0C9A0});
  shape.BothSides([&] {
    shape.Box({0.13, 0.08, 0.15}, {0.05, 0.28, 0.02}, Palette::strap, {.Bevel = 0});
    shape.Box({0.13, 0.02, 0.165}, {0.075, 0.06, 0.02}, Palette::gold, {.Bevel = 0});
    // With a radius of 0.12 against the roll's 0.11, the strap lies visibly around it.
    shape.Rod({0.13, 0.32, 0}, {0.17, 0.32, 0}, 0.12, Palette::strap, {.Sides = 8});
  });
}

void DrawWornBackpack(Shape& shape) {
  // Turned by 180 degrees, since the pack is drawn with its pocket toward +z and must show it
  // behind the wearer. At z = -0.29 its inner side comes to -0.17, which is 0.01 inside the coat's
  // back at -0.18, so no gap shows.
  shape.On("Torso", [&] { shape.At({{0, 0.3, -0.29}, {0, 180, 0}}, [&] { DrawBackpack(shape); }); });
}

}  // namespace Game::Figures
