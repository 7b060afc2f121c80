// What hangs in the alders on a lantern night, and what stands below them.
#include "content/places/models/masonry.h"

namespace Game::Places {

constexpr std::array papers{Kit::amberPaper, Kit::redPaper, Kit::palePaper};

// The point given is where the lantern hangs from. Its height is taken off first, because the
// lantern is drawn upward from its own origin.
static void HangLantern(Shape& shape, Vector3 bough, Shades paper) {
  shape.At({bough - Vector3(0, Kit::paperLanternHeight, 0)}, [&] { Kit::DrawPaperLantern(shape, paper); });
}

// They hang outside the crown, where they are seen from above too.
static const Model lanternAlderModel("LanternAlder", [](Shape& shape) {
  Kit::DrawAlder(shape);
  // The count lives outside both loops, so the colours run on from ring to ring: the lower five
  // take papers 0, 1, 2, 0, 1 and the upper three 2, 0, 1.
  size_t hung = 0;
  for (const auto& [height, reach, count] : {std::tuple(2.1f, 1.65f, 5), std::tuple(3.1f, 1.2f, 3)}) {
    shape.Around(count, [&] {
      const Vector3 bough{0, height + shape.Random(-0.2, 0.2), reach};
      // Halving z starts the twig midway to the trunk at the same height. The random height is
      // drawn once into the point, so twig and lantern stay joined.
      shape.Rod(bough * Vector3(1, 1, 0.5), bough, 0.04, Palette::bark, {.Sides = 3});
      HangLantern(shape, bough, papers[hung++ % papers.size()]);
    });
  }
});

// Four metres of a line, along x, with the post that holds it.
static const Model lanternLineModel("LanternLine", [](Shape& shape) {
  const Vector3 post{0, 2.5, 0};
  shape.Rod({0, -0.1, 0}, post, 0.07, Palette::wood, {.Tip = 0.05, .Sides = 5});
  shape.BothSides([&] {
    // The straight line from 2.5 to 1.9 would pass 2.2 at its middle; 2.05 makes it sag by 0.15.
    const Vector3 slack{1, 2.05, 0}, end{2, 1.9, 0};
    shape.Limb({post, slack, end}, 0.025, Palette::ink, {.Tip = 0.02, .Sides = 3});
    HangLantern(shape, slack, papers[0]);
  });
  // This one is left out of BothSides, so that a piece placed four metres on does not hang a
  // second lantern at the shared end.
  HangLantern(shape, {2, 1.9, 0}, papers[1]);
});

// In a paper boat, with a candle.
static const Model floatingLanternModel("FloatingLantern", [](Shape& shape) {
  shape.Lathe({0, 0, 0}, {{0.16, 0, 0xD8C8A8}, {0.42, 0.12, 0xFFF4DC}, {0.36, 0.1, 0xC8A880}, {0, 0.08, 0xC8A880}},
              {.Sides = 4});
  shape.Lathe({0, 0.08, 0},
              {{0.19, 0, Kit::Glowing(papers[0].Dark)},
               {0.22, 0.2, Kit::Glowing(papers[2].Light)},
               {0.16, 0.42, Kit::Glowing(papers[0].Dark)},
               {0, 0.42, Kit::Glowing(papers[2].Light)}},
              {.Sides = 6});
});

// Laid for ten, along x. Nobody has sat down.
static const Model feastTableModel("FeastTable", [](Shape& shape) {
  constexpr Paint cloth = 0xF0E4CC;
  shape.Box({0, 0.78, 0}, {5.2, 0.08, 1.15}, cloth);
  for (const float side : {-0.58f, 0.58f}) {
    shape.Box({0, 0.66, side}, {5.2, 0.26, 0.03}, side > 0 ? Palette::redCloth : cloth, {.Bevel = 0});
    shape.Box({0, 0.4, side * 1.9f}, {4.8, 0.09, 0.34}, Palette::wood);
    for (const float end : {-1.9f, 1.9f}) shape.Box({end, 0.18, side * 1.9f}, {0.12, 0.36, 0.28}, Palette::bark);
    // Five plates stand a metre apart from x -2 to 2, on the table top at 0.78 + 0.04. Their z is
    // a share of the side, so both rows use the same code.
    for (int place = 0; place < 5; ++place) {
      const Vector3 plate{-2 + place, 0.82, side * 0.6f};
      shape.Lathe(plate,
                  {{0.1, 0, bone.Dark}, {0.19, 0.04, bone.Light}, {0.12, 0.03, bone.At(0.6)}, {0, 0.03, bone.At(0.6)}},
                  {.Sides = 8});
      shape.Rod(plate + Vector3(0.3, 0, 0), plate + Vector3(0.3, 0.2, 0), 0.06, Palette::wood,
                {.Tip = 0.07, .Sides = 6});
    }
  }
  for (const float x : {-2.f, 0.f, 2.f}) {
    shape.At({{x * 0.75f, 0.82, 0}, {}, 0.85}, [&] { Kit::DrawLantern(shape); });
  }
  shape.Blob({0.75, 0.95, 0.05}, {0.3, 0.16, 0.2}, {0xA86830, 0xE8B060});  // bread
  shape.Blob({-0.75, 0.92, 0}, {0.2, 0.14, 0.2}, Palette::autumnLeaves);
});

}  // namespace Game::Places
