/*
 * Builds a head from boxes, blobs and a lathed chin, on the Head bone and in the colours of one
 * Looks. DrawHead runs face, beard and hair in turn; they share nothing but the shape and the
 * looks. The mouth is split between two of them: DrawFace paints it for the lighter beards,
 * DrawBeard for the heavier ones.
 */
#include "content/figures/bodies/heads.h"

namespace Game::Figures {

using Kit::Shape;

static void DrawFace(Shape& shape, const Looks& looks) {
  shape.Box({0, 0.27, 0.01}, {0.5, 0.48, 0.46}, looks.Skin, {.Bevel = 0.11});
  shape.Box({0, 0.245, 0.26}, {0.085, 0.1, 0.09}, looks.Skin.Towards(0xD86850, 0.3), {.Bevel = 0.025, .Taper = 0.7});
  // A full or long beard would bury this mouth, so DrawBeard paints its own further forward, at z
  // 0.28 instead of 0.238.
  if (looks.Beard < Beard::Full) shape.Box({0, 0.145, 0.238}, {0.11, 0.026, 0.015}, 0xA8483C, {.Bevel = 0});
  shape.BothSides([&] {
    shape.Box({0.108, 0.31, 0.238}, {0.058, 0.09, 0.02}, Kit::Palette::ink, {.Bevel = 0});
    shape.Box({0.112, 0.33, 0.249}, {0.02, 0.025, 0.005}, Kit::Glowing(0xFFFFFF), {.Bevel = 0});
    shape.Box({0.115, 0.39, 0.24}, {0.125, 0.036, 0.04}, looks.Hair.Times(0.7),
              {.Bevel = 0, .Turn = {0, 0, looks.Frown}});
    shape.Box({0.265, 0.26, 0.03}, {0.06, 0.12, 0.09}, looks.Skin, {.Bevel = 0.025});
  });
}

static void DrawBeard(Shape& shape, const Looks& looks) {
  if (looks.Beard == Beard::None) return;
  shape.BothSides([&] {
    shape.Box({0.06, 0.18, 0.275}, {0.14, 0.05, 0.05}, looks.Hair.Times(1.08), {.Bevel = 0.018, .Turn = {0, 0, -16}});
  });
  if (looks.Beard == Beard::Moustache) return;
  shape.Box({0, 0.09, 0.14}, {0.46, 0.2, 0.28}, looks.Hair, {.Bevel = 0.08, .Taper = 1.12});
  const bool isLong = looks.Beard == Beard::Long;
  // A cone with its point down: the long beard drops 0.42 below y 0.06, the full one 0.15.
  shape.Lathe({0, 0.06, 0.22}, {{0, isLong ? -0.42f : -0.15f, looks.Hair}, {isLong ? 0.21f : 0.15f, 0, looks.Hair}},
              {.Sides = 5, .Turn = {-10, 0, 0}, .Scale = {1, 1, 0.55}});
  shape.Box({0, 0.135, 0.28}, {0.1, 0.028, 0.015}, 0xFFF3E6, {.Bevel = 0});
}

static void DrawHair(Shape& shape, const Looks& looks) {
  const Kit::Shades hair{looks.Hair, looks.Hair.Towards(0xFFD8A0, 0.16)};
  if (looks.Hairdo == Hairdo::Covered) {
    // Hair for under a hat is less tall, 0.28 against 0.38, and gets no blob on the crown that
    // could poke through.
    shape.Box({0, 0.3, -0.07}, {0.53, 0.28, 0.36}, looks.Hair, {.Bevel = 0.1});
    return;
  }
  shape.Box({0, 0.35, -0.08}, {0.55, 0.38, 0.38}, looks.Hair, {.Bevel = 0.1});
  shape.Blob({0, 0.5, -0.01}, {0.29, 0.13, 0.27}, hair, {.Jitter = 0.05, .IsFine = true});
  if (looks.Hairdo == Hairdo::Tousled) {
    // The middle lock sits highest: at lock 2 the height is 0.56 - 0.009 * 4 = 0.524.
    for (const float lock : {-2.f, -1.f, 0.f, 1.f, 2.f}) {
      shape.Blob({lock * 0.095f, 0.56f - 0.009f * lock * lock, 0.15}, {0.085, 0.08, 0.16}, hair,
                 {.Turn = {-28, 10 + lock * 12, -20}});
    }
  }
  // Leans on the order of Hairdo: Covered has returned above, so Tousled and Cropped stop here and
  // Bun and Braids go on.
  if (looks.Hairdo < Hairdo::Bun) return;
  shape.BothSides([&] { shape.Blob({0.16, 0.48, 0.16}, {0.17, 0.08, 0.12}, hair, {.Turn = {0, 0, -28}}); });
  if (looks.Hairdo == Hairdo::Bun) return shape.Blob({0, 0.66, -0.14}, 0.16, hair, {.Jitter = 0.04, .IsFine = true});
  shape.BothSides([&] {
    // Four knots step down from y 0.2 to -0.13, moving forward and shrinking from 0.085 to 0.067.
    for (const float knot : {0.f, 1.f, 2.f, 3.f}) {
      shape.Blob({0.29, 0.2f - knot * 0.11f, 0.04f + knot * 0.06f}, 0.085f - knot * 0.006f, hair);
    }
  });
}

void DrawHead(Shape& shape, const Looks& looks) {
  shape.On("Head", [&] {
    DrawFace(shape, looks);
    DrawBeard(shape, looks);
    DrawHair(shape, looks);
  });
}

}  // namespace Game::Figures
