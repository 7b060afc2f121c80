// What grows and watches on fields that nobody tends, dry or drowned.
#include "content/places/models/masonry.h"

namespace Game::Places {

// Two metres of stubble, of which the fire has left little.
static const Model scorchedRowModel("ScorchedRow", [](Shape& shape) {
  constexpr Shades withered{0x947038, 0xF0C860};
  shape.Box({0, 0.02, 0}, {2.1, 0.12, 0.5}, 0x5C4430, {.Bevel = 0.04});
  for (float along = -0.9f; along < 1; along += 0.3f) {
    // About one stalk in four is burnt. Those get the fixed height of 0.3, well below the 0.55 to
    // 0.95 of the others, so the two kinds differ in size as well as in shape.
    const bool isBurnt = shape.Random() < 0.25f;
    const float height = isBurnt ? 0.3f : shape.Random(0.55, 0.95);
    shape.At({{along, 0, shape.Random(-0.08, 0.08)}, shape.Scatter({12, 90, 12})}, [&] {
      if (isBurnt) {
        shape.Rod({0, 0, 0}, {0, height, 0}, 0.04, Palette::ink, {.Sides = 3});
      } else {
        shape.Lathe({0, 0, 0},
                    {{0.04, 0, withered.Dark}, {0.17, height * 0.7f, withered.At(0.6)}, {0, height, withered.Light}},
                    {.Sides = 5, .Jitter = 0.15});
      }
    });
  }
});

static const Model scarecrowModel("Scarecrow", [](Shape& shape) {
  constexpr Paint straw = 0xE0B858;
  shape.At({.Turn = {0, 0, 7}}, [&] {
    shape.Box({0, 0.95, 0}, {0.11, 1.9, 0.11}, Palette::bark, {.Bevel = 0});
    // The straw reaches 0.85 to each side while the sleeves end at 0.67, so 0.18 of it sticks out
    // at either hand.
    shape.Rod({-0.85, 1.4, 0}, {0.85, 1.52, 0}, 0.06, straw, {.Sides = 5});
    shape.Box({0, 1.18, 0}, {0.56, 0.75, 0.3}, Palette::blueCloth, {.Bevel = 0.05, .Taper = 0.8});
    shape.BothSides([&] { shape.Box({0.42, 1.44, 0}, {0.5, 0.24, 0.24}, Palette::blueCloth, {.Bevel = 0.04}); });
    shape.Blob({0, 1.85, 0}, 0.26, {0xB89868, Palette::fur});
    shape.Lathe({0, 2, 0}, {{0.46, 0, straw.Times(0.8)}, {0.2, 0.08, straw}, {0, 0.4, straw}}, {.Turn = {-14, 0, 10}});
  });
});

static constexpr Shades apples{0xB82C2C, 0xFF6850};

// Its foot is under water.
static const Model appleTreeModel("AppleTree", [](Shape& shape) {
  shape.At({{0, -0.4, 0}, shape.Scatter({4, 0, 5})}, [&] {
    Kit::DrawLeafyTree(shape, {0x285C48, 0x94B44C}, Palette::bark);
    // The tree is lowered by 0.4 above, so the apples end up at about 1.8 to 2.7. Their height is
    // drawn inside the callback, which keeps the ring from being level.
    shape.Around(9, [&] { shape.Blob({0, shape.Random(2.2, 3.1), 1.62}, 0.2, apples); });
  });
});

static const Model floatingApplesModel("FloatingApples", [](Shape& shape) {
  for (int apple = 0; apple < 6; ++apple) {
    shape.Blob(shape.Scatter({1.3, 0.03, 0.9}) + Vector3(0, 0.06, 0), 0.18, apples);
  }
});

// What could be saved.
static const Model appleBasketModel("AppleBasket", [](Shape& shape) {
  constexpr Shades wicker{0x7C5430, 0xD0A060};
  // The profile turns in over the rim and stops at radius 0.36, leaving the middle open. The apple
  // in the centre and the ring of five cover that opening; the last apple lies on the ground
  // outside.
  shape.Lathe(
      {0, 0, 0},
      {{0.34, 0, wicker.Dark}, {0.46, 0.34, wicker.Light}, {0.4, 0.36, wicker.Light}, {0.36, 0.26, wicker.Dark}},
      {.Sides = 9});
  shape.Blob({0, 0.3, 0}, 0.17, apples);
  shape.Around(5, [&] { shape.Blob({0, 0.28, 0.22}, 0.17, apples); });
  shape.Blob({0.55, 0.14, 0.3}, 0.16, apples);
});

}  // namespace Game::Places
