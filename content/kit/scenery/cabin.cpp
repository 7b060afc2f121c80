/*
 * Draws the log cabin, the model "Cabin", out of boxes, rods and blobs. Walls and roof are drawn
 * in the cabin's own measure, while door and window are drawn around their own origin and then set
 * into the front. Wall heights, roof slope and the depth of the front depend on one another, so a
 * change to one has to be carried to the others.
 */
#include "content/kit/scenery/pieces.h"

namespace Game::Kit {

static constexpr Paint cabinFrames = 0x5A3824;

static void DrawCabinWalls(Shape& shape) {
  shape.Box({0, 0.1, 0}, {3.5, 0.3, 2.9}, 0x80848E, {.Bevel = 0.08});
  // A dark core just behind the logs, so that no one sees through between them.
  shape.Box({0, 1, 0}, {2.9, 1.6, 2.3}, 0x3A2820, {.Bevel = 0});
  // Done twice, half a turn apart: one long and one short wall give all four.
  shape.Around(2, [&] {
    for (const float row : {0.f, 1.f, 2.f, 3.f, 4.f, 5.f}) {
      // Logs 0.3 thick lie 0.26 apart and so sink into each other. The short walls sit 0.12
      // higher, which makes the logs cross at the corners as in a real cabin.
      const float height = 0.38f + row * 0.26f;
      DrawLog(shape, {-1.75, height, 1.2}, {1.75, height, 1.2}, 0.15);
      DrawLog(shape, {1.5, height + 0.12f, -1.48}, {1.5, height + 0.12f, 1.48}, 0.15);
    }
    for (const float row : {0.f, 1.f, 2.f, 3.f, 4.f}) {
      // The gable narrows by 0.3 on either side for 0.24 of height, a slope of about 38 degrees,
      // the same as the roof's.
      const float reach = 1.45f - row * 0.3f, height = 1.92f + row * 0.24f;
      DrawLog(shape, {-reach, height, 1.2}, {reach, height, 1.2}, 0.15);
    }
  });
}

static void DrawRoofSlope(Shape& shape) {
  shape.Box({1.2, -0.08, 0}, {2.4, 0.1, 3.1}, Palette::strap, {.Bevel = 0});
  for (int row = 0; row < 5; ++row) {
    for (int column = 0; column < 7; ++column) {
      // Shingles are 0.6 long at steps of 0.48, so each row overlaps the next, and every second
      // row is shifted by 0.06. The shade reaches at most 0.7 + 4 * 0.07 = 0.98, within the range
      // of the roof's colours.
      shape.Box({0.28 + row * 0.48 + shape.Random(-0.04, 0.04), 0.04, -1.38 + column * 0.46 + row % 2 * 0.06},
                {0.6, 0.07, 0.44}, Palette::roof.At(shape.Random(0, 0.7) + static_cast<float>(row) * 0.07f),
                {.Bevel = 0, .Turn = Vector3(0, 0, 8) + shape.Scatter({2, 3, 0})});
    }
  }
  for (const float gable : {-1.64f, 1.64f}) shape.Box({1.02, 0.06, gable}, {3, 0.2, 0.12}, 0xC89458);
}

static void DrawCabinRoof(Shape& shape) {
  // A slope is drawn from the ridge outwards, then tipped down by 38 degrees at the height of the
  // ridge.
  shape.Around(2, [&] { shape.At({{0, 3.15, 0}, {0, 0, -38}}, [&] { DrawRoofSlope(shape); }); });
  shape.Rod({0, 3.24, -1.75}, {0, 3.24, 1.75}, 0.13, Palette::bark, {.Cut = Palette::cutWood});
  for (const float height : {2.4f, 2.67f, 2.94f, 3.21f}) {
    shape.Box({-0.95, height, -0.5}, {0.56, 0.27, 0.56}, Palette::rock.At(shape.Random(0.5, 1)),
              {.Bevel = 0.05, .Turn = shape.Scatter({0, 7, 0})});
  }
  // The top stone ends at 3.345, and this dark plate on it passes for the flue.
  shape.Box({-0.95, 3.35, -0.5}, {0.34, 0.02, 0.34}, Palette::ink, {.Bevel = 0});
}

static void DrawCabinDoor(Shape& shape) {
  shape.Box({0, 0.92, 0}, {1, 1.4, 0.14}, cabinFrames);
  for (const float board : {-0.25f, 0.f, 0.25f}) {
    shape.Box({board, 0.86, 0.06}, {0.235, 1.2, 0.08}, 0x2F7F8C, {.Bevel = 0.015});
  }
  shape.Blob({-0.25, 0.85, 0.13}, 0.05, Palette::gold);
  shape.Box({0, 0.1, 0.36}, {1.1, 0.2, 0.5}, 0x9A9CA2, {.Bevel = 0.06});
}

static void DrawCabinWindow(Shape& shape) {
  shape.Box({0, 0, 0}, {0.72, 0.68, 0.12}, cabinFrames);
  // Two panes on one side, mirrored, make four.
  shape.BothSides([&] {
    for (const float pane : {-0.135f, 0.135f}) {
      shape.Box({0.14, pane, 0.06}, {0.23, 0.22, 0.03}, Palette::lamplight, {.Bevel = 0});
    }
  });
  shape.Box({0, -0.41, 0.14}, {0.8, 0.16, 0.22}, Palette::bark);
  for (int i = -2; i <= 2; ++i) {
    shape.Blob({i * 0.14, -0.28, 0.16}, 0.09, {0x4A8A3A, i % 2 == 0 ? 0xF0709Au : 0xFFF0E0u});
  }
}

static const Model cabinModel("Cabin", [](Shape& shape) {
  DrawCabinWalls(shape);
  DrawCabinRoof(shape);
  // The logs reach out to 1.2 + 0.15 = 1.35, so at 1.34 the frames stand out a little from the
  // wall.
  shape.At({{0.45, 0, 1.34}}, [&] { DrawCabinDoor(shape); });
  shape.At({{-0.75, 1.15, 1.34}}, [&] { DrawCabinWindow(shape); });
  shape.Rod({0, 2.3, 1.3}, {0, 2.3, 1.4}, 0.25, cabinFrames, {.Sides = 8});
  // It reaches 0.02 further out than its frame, or the frame would cover the light.
  shape.Rod({0, 2.3, 1.3}, {0, 2.3, 1.42}, 0.17, Palette::lamplight, {.Sides = 8});
});

}  // namespace Game::Kit
