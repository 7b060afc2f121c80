/*
 * Draws the made things of a scene, such as barrels, lanterns, chests and fences, and ties names
 * to those that are models. Larger pieces are put together from smaller ones by moving the shape's
 * placement with At and calling the other drawing. Several measures must therefore agree between
 * functions, above all those of the chest's box, lid and hinge. In the lathe profiles, two rings
 * at one height give a step or a hard change of colour.
 */
#include "content/kit/scenery/pieces.h"

namespace Game::Kit {

using Palette::bark;
using Palette::cutWood;
using Palette::wood;

void DrawLog(Shape& shape, Vector3 from, Vector3 to, float radius) {
  // Thick logs get more sides, as their outline shows more: 0.22 gives 8, and 0.16 itself still
  // gives 6.
  shape.Rod(from, to, radius, Palette::logs.At(shape.Random()), {.Sides = radius > 0.16f ? 8 : 6, .Cut = cutWood});
}

void DrawFlame(Shape& shape, Vector3 foot, float height) {
  // Everything inside is drawn for a flame 1.25 high, the top of the inner core, so a height of
  // 2.5 doubles it in all directions.
  shape.At({.Position = foot, .Scale = height / 1.25f}, [&] {
    shape.Around(6, [&] {
      // Drawn once and kept, because two rings of the same tongue are measured by it. The tongues
      // lean outwards and stay below the paler core.
      const float tip = shape.Random(0.55, 0.9);
      shape.Lathe({0, 0, 0.17},
                  {{0, 0, Glowing(0xFFD24A)},
                   {0.17, 0.16, Glowing(0xFFA020)},
                   {0.1, tip * 0.6f, Glowing(0xFF7018)},
                   {0, tip, Glowing(0xF0441A)}},
                  {.Sides = 4, .Jitter = 0.2, .Turn = {shape.Random(6, 24), 0, 0}});
    });
    shape.Lathe({0, 0.05, 0},
                {{0, 0, Glowing(0xFFFBD0)},
                 {0.23, 0.3, Glowing(0xFFF0A0)},
                 {0.11, 0.75, Glowing(0xFFC838)},
                 {0, 1.25, Glowing(0xFF8A20)}},
                {.Sides = 5, .Jitter = 0.2});
  });
}

void DrawBarrel(Shape& shape) {
  constexpr Paint band = 0x4C5262, staves = Palette::paleWood;
  // Each pair of band rings stands out from the staves next to it. At the top the profile turns
  // inwards and drops from 0.74 to 0.69, which sinks the lid within the rim.
  shape.Lathe({0, 0, 0},
              {{0.27, 0, wood},
               {0.32, 0.15, wood},
               {0.33, 0.15, band},
               {0.345, 0.22, band},
               {0.335, 0.22, wood},
               {0.335, 0.5, staves},
               {0.345, 0.5, band},
               {0.33, 0.57, band},
               {0.32, 0.57, wood},
               {0.28, 0.74, staves},
               {0.24, 0.74, cutWood},
               {0.24, 0.69, bark},
               {0, 0.69, staves}},
              {.Sides = 9});
}

void DrawLantern(Shape& shape) {
  constexpr Paint tin = 0x444A5C, lid = 0x6C768C;
  shape.Lathe({0, 0, 0},
              {{0, 0, tin},
               {0.17, 0, tin},
               {0.15, 0.06, lid},
               {0.12, 0.06, Glowing(0xFFA030)},
               {0.15, 0.32, Glowing(0xFFF0B0)},
               {0.2, 0.32, tin},
               {0.05, 0.46, lid},
               {0, 0.46, lid}},
              {.Sides = 6});
  // The bars run 0.01 outside the glowing pane, and their ends reach 0.01 into the foot and the
  // roof, so no gap shows.
  shape.Around(6, [&] { shape.Rod({0.13, 0.05, 0}, {0.16, 0.33, 0}, 0.014, tin, {.Sides = 4}); });
  shape.Hoop({0, 0.52, 0}, 0.07, 0.016, Palette::gold, {.Sides = 8, .Turn = {90, 0, 0}});
}

void DrawPaperLantern(Shape& shape, Shades paper) {
  const Paint dim = Glowing(paper.Dark), bright = Glowing(paper.Light);
  shape.Lathe({0, 0, 0},
              {{0, 0, Palette::ink},
               {0.12, 0, Palette::ink},
               {0.14, 0.05, dim},
               {0.27, 0.27, bright},
               {0.15, 0.51, dim},
               {0.12, 0.56, Palette::ink},
               {0, 0.58, Palette::ink}},
              {.Sides = 8});
  // The cord starts inside the cap, which closes at 0.58, and ends at the shared constant, so
  // whoever hangs the lantern by that height meets its end.
  shape.Rod({0, 0.56, 0}, {0, paperLanternHeight, 0}, 0.015, Palette::ink, {.Sides = 3});
}

void DrawChestBox(Shape& shape, ChestPaints paints) {
  shape.Box({0, 0.24, 0}, {1, 0.48, 0.66}, paints.Boards.Times(0.84));
  shape.Box({0, 0.46, 0}, {1.04, 0.06, 0.7}, Palette::strap, {.Bevel = 0.01});
  // The bands cover 0.315 to 0.445 along x, the same span as those on the lid; change both
  // together.
  shape.BothSides([&] { shape.Box({0.38, 0.23, 0}, {0.13, 0.48, 0.72}, paints.Bands, {.Bevel = 0.02}); });
}

void DrawChestLid(Shape& shape, ChestPaints paints) {
  // Draws half a ten-sided drum, flattened to 0.8 of its height. Corners 0 to 5 go from the front
  // edge over the top to the back edge in steps of 36 degrees.
  const auto vault = [&](float from, float to, float radius, Paint paint) {
    const auto rim = [&](float along, int corner) {
      const float angle = glm::radians(36.f * static_cast<float>(corner));
      return Shape::Corner{{along, 0.8f * radius * std::sin(angle), radius * std::cos(angle)}, paint};
    };
    for (int corner = 0; corner <= 5; ++corner) {
      // After corner 5 comes corner 0 again, which closes the flat underside.
      const int next = (corner + 1) % 6;
      shape.Triangle(rim(from, corner), rim(to, corner), rim(to, next));
      shape.Triangle(rim(from, corner), rim(to, next), rim(from, next));
      // The ends are fans from corner 0. For corners 0 and 5 two points of the triangle coincide,
      // and Shape::AddFace drops it for having no area.
      shape.Triangle(rim(from, 0), rim(from, corner), rim(from, next));
      shape.Triangle(rim(to, 0), rim(to, next), rim(to, corner));
    }
  };
  // The lid's origin is its hinge, so the vault moves 0.33 forward and its back edge comes to lie
  // on z = 0. Turning the whole lid about its origin then opens it.
  shape.At({{0, 0, -chestHinge.z}}, [&] {
    vault(-0.5, 0.5, 0.33, paints.Boards);
    shape.BothSides([&] { vault(0.315, 0.445, 0.365, paints.Bands); });
    // The lock plate reaches down to -0.16, over the front of the box, but belongs to the lid and
    // moves with it.
    shape.Box({0, -0.04, 0.37}, {0.2, 0.24, 0.06}, paints.Bands);
    shape.Box({0, -0.05, 0.4}, {0.05, 0.1, 0.02}, Palette::ink, {.Bevel = 0});
  });
}

void DrawChest(Shape& shape, ChestPaints paints) {
  DrawChestBox(shape, paints);
  shape.At({chestHinge}, [&] { DrawChestLid(shape, paints); });
}

// The lambda is needed for the default paints: a pointer to a function doesn't carry its default
// arguments.
static const Model chestModel("Chest", [](Shape& shape) { DrawChest(shape); });
static const Model flameModel("Flame", [](Shape& shape) { DrawFlame(shape); });
static const Model barrelModel("Barrel", DrawBarrel);
static const Model lanternModel("Lantern", DrawLantern);

static const Model logModel("Log", [](Shape& shape) {
  DrawLog(shape, {-0.75, 0.2, 0}, {0.75, 0.2, 0}, 0.22);
  shape.Rod({0.2, 0.3, 0}, {0.32, 0.55, 0.1}, 0.07, wood, {.Tip = 0.05, .Sides = 5, .Cut = cutWood});
});

static const Model woodpileModel("Woodpile", [](Shape& shape) {
  for (int row = 0; row < 3; ++row) {
    for (int place = 0; place < 4 - row; ++place) {
      // Rows hold 4, 3 and 2 logs. Each row is shifted by 0.165, half the spacing, so its logs lie
      // in the hollows of the row below.
      const Vector2 end{-0.5 + place * 0.33 + row * 0.165, 0.16 + row * 0.28};
      shape.Rod({end, -0.45}, {end, shape.Random(0.4, 0.55)}, 0.17, bark, {.Sides = 7, .Cut = cutWood});
    }
  }
});

static const Model lampPostModel("LampPost", [](Shape& shape) {
  shape.Box({0, 1, 0}, {0.16, 2.1, 0.16}, bark);
  shape.Box({0, 1.95, 0.3}, {0.12, 0.12, 0.85}, bark);
  // The lantern's hoop has its middle at 1.3 + 0.52 = 1.82 and a radius of 0.07, so it just meets
  // the underside of the arm at 1.89.
  shape.At({{0, 1.3, 0.58}}, [&] { DrawLantern(shape); });
});

static const Model firePitModel("FirePit", [](Shape& shape) {
  shape.Around(10, [&] { DrawRock(shape, {0, 0, 0.66}, shape.Random(0.16, 0.21)); });
  shape.Around(5, [&] { shape.Rod({0, 0.05, 0.5}, {0, 0.36, 0}, 0.09, Palette::strap, {.Tip = 0.07}); });
});

// One metre of a palisade, along x.
static const Model fenceModel("Fence", [](Shape& shape) {
  // Stakes a third of a metre apart keep their spacing across the joint to the next section.
  for (const float along : {-0.333f, 0.f, 0.333f}) {
    const float height = shape.Random(1.05, 1.4);
    const Paint stake = Palette::logs.At(shape.Random()).Times(0.92);
    shape.Lathe({along, 0, 0},
                {{0.17, -0.1, stake.Times(0.7)},
                 {0.16, height, stake},
                 {0.16, height, cutWood.Times(0.9)},
                 {0, height + 0.36f, cutWood}},
                {.Sides = 6, .Jitter = 0.04, .Turn = shape.Scatter({4, 30, 4})});
  }
  // The rails stick out 0.04 beyond the metre at both ends and so overlap those of the next
  // section. The half turn puts the second one on the other face, sloping the opposite way.
  shape.Around(2, [&] { shape.Rod({-0.54, 0.7, 0.19}, {0.54, 0.73, 0.19}, 0.06, 0xC49858, {.Sides = 5}); });
});

}  // namespace Game::Kit
