// What stands in houses. Backs are left out: it leans on a wall, or is seen from above.
#include "content/places/models/masonry.h"

namespace Game::Places {

static const Model fireplaceModel("Fireplace", [](Shape& shape) {
  shape.Box({0, 0.05, 0.15}, {2.2, 0.12, 1.3}, fieldstone.Dark);
  // The dark back is 1.2 wide and the pillars leave at most 1.16 between them, so its edges stay
  // hidden behind the stones.
  shape.Box({0, 0.7, -0.35}, {1.2, 1.2, 0.1}, Palette::ink, {.Bevel = 0});
  shape.BothSides([&] {
    for (const float height : {0.3f, 0.7f, 1.1f}) {
      shape.Box({0.78, height, 0}, {shape.Random(0.4, 0.5), 0.38, 0.75}, fieldstone.At(shape.Random()),
                {.Bevel = 0.05});
    }
  });
  shape.Box({0, 1.38, 0.03}, {2.2, 0.2, 0.9}, Palette::paleWood);
  shape.Box({0, 2.1, -0.12}, {1.5, 1.3, 0.55}, fieldstone.At(0.4), {.Bevel = 0.06, .Taper = 0.7});
  for (const float along : {-0.75f, 0.8f}) {
    shape.Lathe({along, 1.48, 0.1},
                {{0.1, 0, Palette::copper}, {0.15, 0.16, Palette::gold}, {0.07, 0.3, Palette::copper}}, {.Sides = 6});
  }
});

static const Model tableModel("LaidTable", [](Shape& shape) {
  shape.Box({0, 0.78, 0}, {1.9, 0.1, 1}, Palette::paleWood);
  // The half turn gives four legs from one mirrored pair, and a bench on either side. The plate is
  // outside BothSides, so there are two, set diagonally at x 0.5 and -0.5.
  shape.Around(2, [&] {
    shape.BothSides([&] { shape.Box({0.75, 0.37, 0.36}, {0.14, 0.75, 0.14}, Palette::wood, {.Bevel = 0}); });
    shape.Box({0, 0.42, 0.88}, {1.6, 0.09, 0.36}, Palette::wood);
    shape.Box({0, 0.2, 0.88}, {1.2, 0.38, 0.2}, Palette::bark, {.Bevel = 0});
    shape.Lathe({0.5, 0.83, 0.22}, {{0.13, 0, Palette::steel}, {0.19, 0.05, Palette::edge}, {0, 0.02, Palette::steel}});
  });
  shape.Rod({0, 0.83, 0}, {0, 1.08, 0}, 0.05, Palette::fur);
  shape.Lathe({0, 1.08, 0},
              {{0, 0, Kit::Glowing(0xFFF0A0)}, {0.06, 0.07, Palette::lamplight}, {0, 0.24, Palette::lamplight}},
              {.Sides = 5});
});

static const Model shelfModel("FullShelf", [](Shape& shape) {
  constexpr std::array<Paint, 4> spines{Palette::redCloth, Palette::blueCloth, Palette::moss, Palette::amberCloth};
  shape.BothSides([&] { shape.Box({0.95, 1, 0}, {0.1, 2, 0.5}, Palette::bark, {.Bevel = 0}); });
  for (const float height : {0.1f, 0.75f, 1.4f, 2.f}) {
    shape.Box({0, height, 0}, {1.9, 0.09, 0.52}, Palette::wood, {.Bevel = 0});
    for (float along = -0.75f; along < 0.8f; along += 0.17f) {
      // The size is drawn before the test for a gap, so an empty place uses up a size too. Ten
      // places fit on a board, and about a quarter of them stay empty.
      const float size = shape.Random(0.22, 0.42);
      if (shape.Random() < 0.25f) continue;
      // Adding half the size stands the book on the board, whatever its height. The index is cut
      // down to a whole number, and the upper limit of 3.99 keeps it within the four spines.
      shape.Box({along, height + 0.05f + size / 2, 0.03}, {0.14, size, 0.32},
                spines[static_cast<size_t>(shape.Random(0, 3.99f))], {.Bevel = 0});
    }
  }
});

}  // namespace Game::Places
