/*
 * Draws three creatures, Thornback, Cinderling and Sexton, and registers each as a figure with its
 * movements, its skeleton measures and its drawing function. Shapes are drawn relative to a named
 * body part, so the numbers in a drawing and those in its Physique must fit together. Cinderling
 * and Sexton share one skeleton, one repertoire and the coal body of DrawCoals; colours, headgear
 * and scale tell them apart.
 */
#include "content/figures/figure_kind.h"
#include "content/kit/scenery/pieces.h"

namespace Game::Figures {

using Kit::Glowing;
using Kit::Paint;
using Kit::Shape;

static void DrawThornbackHead(Shape& shape) {
  shape.Box({0, -0.07, 0.19}, {0.52, 0.5, 0.5}, 0xB07850, {.Bevel = 0.12, .Turn = {105, 0, 0}, .Taper = 0.7});
  // The snout ends at z = 0.59 in a pale cut face. The nostrils below are centred at 0.595, so
  // that they stand out of it.
  shape.Rod({0, -0.14, 0.35}, {0, -0.19, 0.59}, 0.15, 0xC98070, {.Sides = 7, .Cut = 0xF0A898});
  shape.BothSides([&] {
    shape.Limb({{0.16, -0.22, 0.4}, {0.3, -0.16, 0.57}, {0.31, 0.14, 0.65}}, 0.075, Kit::Palette::fur,
               {.Tip = 0.01, .Sides = 5});
    shape.Rod({0.2, 0.14, 0.07}, {0.38, 0.4, 0.05}, 0.11, 0x6A3A30, {.Tip = 0, .Sides = 4});
    shape.Box({0.17, 0.07, 0.31}, {0.08, 0.055, 0.09}, Glowing(0xFFD040), {.Bevel = 0, .Turn = {20, 0, 20}});
    shape.Box({0.05, -0.19, 0.595}, {0.035, 0.07, 0.02}, 0x6A3A30, {.Bevel = 0});
  });
}

static void DrawThornback(Shape& shape) {
  constexpr Paint legs = 0x4A302C;
  shape.On("Torso", [&] {
    shape.Blob({0, 0, 0.3}, {0.46, 0.44, 0.75}, {0x4A3034, 0x84543E}, {.Jitter = 0.06, .IsFine = true});
    shape.Blob({0, 0.1, 0.65}, {0.5, 0.52, 0.48}, {0x382830, 0x5E3C36}, {.Jitter = 0.06, .IsFine = true});
    // Fifteen spines in five rows of three, running from the shoulders at z = 0.78 back to z =
    // -0.14.
    for (const float row : {0.f, 1.f, 2.f, 3.f, 4.f}) {
      for (const float side : {-1.f, 0.f, 1.f}) {
        // The square of side lowers both outer spines by the same 0.14, which follows the round
        // back. In the first row the middle root is at y = 0.4 and the outer ones are at 0.26.
        const Vector3 root{side * 0.24f, 0.4f - row * 0.06f - side * side * 0.14f, 0.78f - row * 0.23f};
        // Tips lean outward and 0.2 backward, and the spines shorten toward the tail: the middle
        // one rises by 0.5 in the first row and by 0.34 in the last.
        shape.Rod(root, root + Vector3{side * 0.2f, 0.5f - row * 0.04f - side * side * 0.1f, -0.2}, 0.1, 0xF0DCB0,
                  {.Tip = 0, .Sides = 4});
      }
    }
    shape.Limb({{0, 0.1, -0.4}, {0, 0.12, -0.58}, {0, -0.14, -0.64}}, 0.05, legs, {.Tip = 0.03, .Sides = 4});
  });
  shape.On("Head", [&] { DrawThornbackHead(shape); });
  shape.BothSides([&] {
    // It walks on four legs, so the arms are drawn just like the thighs.
    for (const auto& [upper, lower] : {std::pair{"RightArm", "RightForearm"}, {"RightThigh", "RightShin"}}) {
      // The rod reaches 0.29 down while the upper limb is 0.26 long, so it overlaps the next joint
      // by 0.03 and leaves no gap when the leg bends.
      shape.On(upper, [&] { shape.Rod({0, 0.05, 0}, {0, -0.29, 0}, 0.16, legs, {.Tip = 0.1}); });
      shape.On(lower, [&] { shape.Rod({0, 0, 0}, {0, -0.26, 0}, 0.1, legs.Times(0.75), {.Tip = 0.08}); });
    }
  });
}

struct Embers {
  Kit::Shades Coal, Glow;
  Paint Eyes, Mouth;
};

// The body that Cinderling and Sexton have in common; a change of shape here shows on both.
static void DrawCoals(Shape& shape, const Embers& embers) {
  const Kit::Shades& coal = embers.Coal;
  shape.On("Head", [&] {
    shape.Blob({0, 0.03, 0}, {0.42, 0.42, 0.38}, coal, {.Jitter = 0.08, .IsFine = true});
    for (int ember = 0; ember < 9; ++ember) {
      // Nine embers go from 1.45 to 4.81 radians, about 83 to 276 degrees. With 0 at the front,
      // that is round the back from one side to the other, which keeps them off the face.
      const float angle = 1.45f + 0.42f * static_cast<float>(ember);
      shape.Blob({std::sin(angle) * 0.36f, shape.Random(-0.1, 0.22), std::cos(angle) * 0.32f}, 0.075, embers.Glow,
                 {.Jitter = 0.3});
    }
    shape.BothSides(
        [&] { shape.Box({0.15, 0.18, 0.32}, {0.19, 0.12, 0.1}, embers.Eyes, {.Bevel = 0.02, .Turn = {-25, 18, 22}}); });
    shape.Box({0, -0.02, 0.37}, {0.26, 0.08, 0.08}, embers.Mouth, {.Bevel = 0.02});
  });
  shape.BothSides([&] {
    shape.On("RightArm", [&] { shape.Rod({0, 0.04, 0}, {0, -0.17, 0}, 0.08, coal.At(0.4)); });
    shape.On("RightForearm", [&] { shape.Blob({0, -0.13, 0}, 0.16, coal); });
    shape.On("RightThigh", [&] { shape.Rod({0, 0.04, 0}, {0, -0.17, 0}, 0.09, coal.At(0.2)); });
    shape.On("RightShin", [&] { shape.Blob({0, -0.08, 0.03}, {0.13, 0.11, 0.17}, coal); });
  });
}

static void DrawCinderling(Shape& shape) {
  DrawCoals(shape,
            {{0x2C242E, 0x5C4A50}, {Glowing(0xD83810), Glowing(0xFF7020)}, Glowing(0xFFF090), Glowing(0xFF7A20)});
  shape.On("Head", [&] { Kit::DrawFlame(shape, {0, 0.32, -0.08}, 0.78); });
}

// The lake has put him out, and he wears a bell against it.
static void DrawSexton(Shape& shape) {
  constexpr Kit::Shades weeds{0x2C5834, 0x80A848};
  constexpr Paint bronze = Kit::Palette::gold;
  DrawCoals(shape,
            {{0x1C3034, 0x4C6C60}, {Glowing(0x20A080), Glowing(0x80FFD0)}, Glowing(0xD8FF80), Glowing(0x90E850)});
  shape.On("Head", [&] {
    // The bell's profile runs from the wide rim at radius 0.54 up to a closed crown at height
    // 0.68. Its foot is at y = 0.26, so the crown comes to about 0.94 and the hoop at 0.96 sits on
    // top.
    shape.Lathe({0, 0.26, -0.04},
                {{0.54, 0, bronze.Times(0.7)},
                 {0.5, 0.07, bronze},
                 {0.4, 0.2, bronze.Times(0.85)},
                 {0.34, 0.5, bronze},
                 {0.2, 0.64, bronze.Times(1.15)},
                 {0, 0.68, bronze}},
                {.Sides = 11, .Turn = {-8, 0, 9}});
    shape.Hoop({-0.08, 0.96, -0.12}, 0.09, 0.035, Kit::Palette::darkIron, {.Sides = 7, .Turn = {90, 0, 0}});
    // The angles leave a gap from -0.9 to 1 around the front, so that no weed hangs over the eyes.
    for (const float angle : {-2.4f, -1.5f, -0.9f, 1.f, 1.7f, 2.6f}) {
      const Vector3 root{std::sin(angle) * 0.46f, 0.3, std::cos(angle) * 0.42f};
      // The factor 0 drops the root's height of 0.3, so the tip ends between y = 0 and y = -0.25,
      // a little further out than the root.
      shape.Rod(root, root * Vector3(1.15, 0, 1.15) - Vector3(0, shape.Random(0, 0.25), 0), 0.06,
                weeds.At(shape.Random()), {.Tip = 0.02, .Sides = 4});
    }
  });
}

// The neck lies 0.95 forward and not up, which makes the spine level. Legs must match the hip
// height: 0.62 - 0.1 = 0.52, the same as thigh and shin at 0.26 each, or the feet float or sink.
static const Figure thornbackFigure({.Name = "Thornback",
                                     .Plays = ThornbackRepertoire,
                                     .Physique = {.Hips = {0, 0.62, -0.4},
                                                  .Neck = {0, 0, 0.95},
                                                  .Shoulder = {0.28, -0.1, 0.75},
                                                  .Groin = {0.27, -0.1, -0.08},
                                                  .UpperArm = 0.26,
                                                  .Forearm = 0.26,
                                                  .Thigh = 0.26,
                                                  .Shin = 0.26},
                                     .Scale = 1.05,
                                     .Face = {{0, 0.86, 0.7}, 1.55},
                                     .Body = DrawThornback});

// The same sum holds here: hips at 0.34 less 0.02 give 0.32, which is 0.15 of thigh and 0.17 of
// shin.
static const Kit::Physique smallAndRound{.Hips = {0, 0.34, 0},
                                         .Neck = {0, 0.24, 0},
                                         .Shoulder = {0.38, 0.24, 0},
                                         .Groin = {0.19, -0.02, 0},
                                         .UpperArm = 0.15,
                                         .Forearm = 0.15,
                                         .Thigh = 0.15,
                                         .Shin = 0.17};

static const Figure cinderlingFigure({.Name = "Cinderling",
                                      .Plays = CinderlingRepertoire,
                                      .Physique = smallAndRound,
                                      .Scale = 1.15,
                                      .Face = {{0, 1, 0}, 1.6},
                                      .Body = DrawCinderling});

// At scale 1.8 against 1.15 he is over one and a half times a Cinderling's size, so Face has
// values of its own.
static const Figure sextonFigure({.Name = "Sexton",
                                  .Plays = CinderlingRepertoire,
                                  .Physique = smallAndRound,
                                  .Scale = 1.8,
                                  .Face = {{0, 1.7, 0}, 2.5},
                                  .Body = DrawSexton});

}  // namespace Game::Figures
