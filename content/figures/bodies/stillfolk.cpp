/*
 * Draws the risen dead from one body in two builds, sturdy and frail. Risen turns a Corpse into a
 * builder that draws head, torso and limbs on their bones, and the plain stillwalkers use that
 * builder as it is. The miller and the carpenter call it first and then add their clothes and
 * tools on top. The figures at the end name the results and give them all the same repertoire.
 */
#include "content/figures/figure_kind.h"

namespace Game::Figures {
namespace {

using Kit::Paint;
using Kit::Shape;

// Filled in by position below, skin before rags, so swapping the two paints would compile and go
// unnoticed.
struct Corpse {
  Paint Skin;
  Paint Rags;
  bool IsFrail;
};

constexpr Paint rottenCord = 0xC9B080;

void DrawStillHead(Shape& shape, const Corpse& corpse) {
  shape.Box({0, 0.27, 0.05}, 0.42, corpse.Skin, {.Bevel = 0.1, .Taper = 1.12});
  // The jaw is a box of its own, tipped forward and to one side so that it seems to hang loose.
  shape.Box({0, 0.02, 0.14}, {0.27, 0.1, 0.26}, corpse.Skin, {.Turn = {18, 0, 6}});
  shape.Box({0, 0.11, 0.235}, {0.2, 0.09, 0.06}, Kit::Palette::ink, {.Bevel = 0});
  shape.BothSides([&] {
    // Shared by socket and glow to keep them in line. The sign of the slant sets the expression:
    // 14 degrees one way for the sturdy, 12 the other way for the frail.
    const Kit::BoxForm slanted{.Bevel = 0, .Turn = {0, 0, corpse.IsFrail ? -12 : 14}};
    shape.Box({0.105, 0.29, 0.265}, {0.15, 0.14, 0.03}, 0x2C3450, slanted);
    shape.Box({0.105, 0.29, 0.28}, {0.07, 0.06, 0.02}, Kit::Glowing(0xB0FFFF), slanted);
  });
  if (corpse.IsFrail) {
    shape.Box({0, 0.42, 0.05}, {0.48, 0.09, 0.48}, Kit::Palette::fur.Times(0.9), {.Bevel = 0.04, .Turn = {-6, 0, 12}});
  } else {
    shape.Blob({0.04, 0.45, -0.04}, {0.26, 0.12, 0.26}, {0x4A5068, 0x69708A}, {.Jitter = 0.2});
  }
}

void DrawStillTorso(Shape& shape, const Corpse& corpse) {
  constexpr Paint shawl = 0x5F5478;
  // The frail go bare-chested, which is why the ribs further down are drawn for them alone.
  shape.Box({0, 0.3, 0}, {0.4, 0.56, 0.3}, corpse.IsFrail ? corpse.Skin : corpse.Rags, {.Bevel = 0.06, .Taper = 1.35});
  shape.Lathe({0, 0, 0}, {{0.36, -0.26, corpse.Rags.Times(0.7), 0.3}, {0.22, 0.16, corpse.Rags}},
              {.Sides = 10, .Jitter = 0.08, .Scale = {1, 1, 0.8}});
  shape.Box({0, 0.1, 0}, {0.46, 0.05, 0.38}, rottenCord, {.Bevel = 0});
  // The sturdy wear a shawl over the shoulders and are finished here.
  if (!corpse.IsFrail) {
    shape.Lathe({0, 0, 0}, {{0.42, 0.34, shawl.Times(0.8), 0.25}, {0.3, 0.58, shawl}, {0, 0.68, shawl}},
                {.Sides = 10, .Jitter = 0.06, .Scale = {1, 1, 0.75}});
    return;
  }
  // Ribs get wider going up: 0.1 + 0.24 / 2 = 0.22 for the lowest and 0.31 for the highest.
  for (const float rib : {0.24f, 0.33f, 0.42f}) {
    shape.Box({0, rib, 0.18}, {0.1f + rib / 2, 0.03, 0.04}, corpse.Skin.Times(0.6), {.Bevel = 0});
  }
}

void DrawStillLimbs(Shape& shape, const Corpse& corpse) {
  constexpr Kit::BoxForm sharp{.Bevel = 0};
  const Paint skin = corpse.Skin;
  shape.On("RightArm", [&] {
    // Returning the call is a short way to leave, and works because Box gives nothing back, like
    // the path below. Frail arms are bare and thinner, 0.11 against 0.15 for a sleeve.
    if (corpse.IsFrail) return shape.Box({-0.02, -0.11, 0}, {0.11, 0.34, 0.11}, skin, sharp);
    shape.Box({0, -0.11, 0}, {0.15, 0.32, 0.16}, corpse.Rags);
  });
  shape.On("RightForearm", [&] { shape.Box({0, -0.13, 0}, {0.1, 0.32, 0.1}, skin, sharp); });
  shape.On("RightHand", [&] {
    shape.Box({0, -0.04, 0}, {0.18, 0.14, 0.08}, skin, sharp);
    // The claws fan out, from 0.06 apart at the root to 0.09 at the tip, and bend to negative z.
    for (const float claw : {-1.f, 0.f, 1.f}) {
      shape.Rod({claw * 0.06f, -0.09, 0}, {claw * 0.09f, -0.25, -0.06}, 0.03, skin, {.Tip = 0.008, .Sides = 3});
    }
  });
  shape.On("RightThigh", [&] { shape.Box({0, -0.15, 0}, {0.16, 0.36, 0.17}, 0x3F3C50, sharp); });
  shape.On("RightShin", [&] { shape.Box({0, -0.17, 0}, {0.1, 0.34, 0.11}, skin, sharp); });
  shape.On("RightFoot", [&] { shape.Box({0, 0.05, 0.06}, {0.16, 0.1, 0.27}, skin); });
}

// The corpse is copied into the builder, since callers pass a temporary that doesn't live as long
// as the figure.
Kit::Model::Builder Risen(const Corpse& corpse) {
  return [corpse](Shape& shape) {
    shape.On("Head", [&] { DrawStillHead(shape, corpse); });
    shape.On("Torso", [&] { DrawStillTorso(shape, corpse); });
    shape.BothSides([&] { DrawStillLimbs(shape, corpse); });
  };
}

// White from his hat to his apron: flour outlasts its miller.
void DrawMiller(Shape& shape) {
  constexpr Paint flour = 0xF4ECDC;
  // Makes the builder and calls it at once, to put the plain body into the same shape. Being
  // sturdy, it comes with shawl and hair, which the hat and apron then overlay.
  Risen({0x9CC4D0, 0xB4A48C, false})(shape);
  shape.On("Head", [&] {
    shape.Lathe({0.02, 0.46, 0.02},
                {{0.34, -0.06, flour.Times(0.8)}, {0.36, 0.06, flour}, {0.4, 0.22, flour}, {0, 0.36, flour}},
                {.Sides = 9, .Jitter = 0.06, .Turn = {-6, 0, 10}});
  });
  shape.On("Torso", [&] {
    shape.Box({0, 0.32, 0.26}, {0.42, 0.5, 0.05}, flour, {.Bevel = 0, .Taper = 0.8});
    // Leans outwards and overlaps the bib above, whose lower edge is at about 0.07, while this
    // piece reaches up to about 0.16.
    shape.Box({0, -0.1, 0.3}, {0.56, 0.52, 0.05}, flour.Times(0.94), {.Bevel = 0, .Turn = {-10, 0, 0}, .Taper = 0.85});
    // A single sack on one shoulder, drawn outside BothSides so that it gets no twin.
    shape.Blob({-0.42, 0.56, 0}, {0.3, 0.22, 0.26}, {Kit::Palette::hemp.Times(0.8), Kit::Palette::hemp});
  });
}

// A carpenter, down to the nails in his apron.
void DrawJoss(Shape& shape) {
  constexpr Paint leather = 0x9C6438, iron = 0xC8D0DC;
  Risen({0xA8C8BC, 0x4C6480, false})(shape);
  shape.On("Torso", [&] {
    shape.Box({0, 0.3, 0.25}, {0.4, 0.46, 0.05}, leather, {.Bevel = 0, .Taper = 0.8});
    shape.Box({0, -0.08, 0.3}, {0.52, 0.4, 0.05}, leather.Times(0.9), {.Bevel = 0, .Turn = {-10, 0, 0}});
    // Uneven spacing keeps the nails from looking like a pattern. Their upper ends spread by a
    // fifth: the one at -0.15 leans out to -0.18.
    for (const float x : {-0.15f, -0.09f, -0.02f, 0.06f, 0.13f}) {
      shape.Rod({x, 0.02, 0.33}, {x * 1.2f, 0.2, 0.34}, 0.014, iron, {.Sides = 3});
    }
  });
}

// Face follows Scale by hand throughout this list, at about 1.5 times the scale: 1.58 at 1.05,
// 1.35 at 0.9, 2.12 at 1.4. Change one and the other needs changing too.
const Figure stillwalkerFigure({.Name = "Stillwalker",
                                .Plays = StillfolkRepertoire,
                                .Scale = 1.05,
                                .Face = {{0, 1.58, 0.15}, 1},
                                .Body = Risen({0x9CC4D0, 0x8C5A9C, false})});
const Figure frailStillwalkerFigure({.Name = "FrailStillwalker",
                                     .Plays = StillfolkRepertoire,
                                     .Scale = 0.9,
                                     .Face = {{0, 1.35, 0.13}, 0.86},
                                     .Body = Risen({0xB4C8BC, 0x7C6C84, true})});
const Figure jossFigure(
    {.Name = "Joss", .Plays = StillfolkRepertoire, .Scale = 1.12, .Face = {{0, 1.7, 0.15}, 1.1}, .Body = DrawJoss});
const Figure millerFigure(
    {.Name = "Miller", .Plays = StillfolkRepertoire, .Scale = 1.4, .Face = {{0, 2.12, 0.2}, 1.4}, .Body = DrawMiller});

}  // namespace
}  // namespace Game::Figures
