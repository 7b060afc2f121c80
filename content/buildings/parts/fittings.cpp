/*
 * Draws the small things that stand in and around buildings, from flags and lamps to weapons.
 * Round things are lathed from a profile of radius, height and paint, and a ring that is listed
 * twice in two paints gives a hard edge between them. Many parts are drawn at unit size and scaled
 * as a whole. Thin panels lie about 0.01 in front of what they decorate, as they would flicker in
 * the same plane.
 */
#include "content/buildings/parts/parts.h"

namespace Game::Buildings {

// A lathe turns around y. This tips its axis onto z, so that the end of the profile faces
// forwards.
static constexpr Vector3 aroundZ{90, 0, 0};

void DrawFlag(Shape& shape, Vector3 foot, float height, Paint cloth) {
  const Vector3 top = foot + Vector3(0, height, 0);
  DrawBeam(shape, foot, top, 0.08, darkTimber);
  shape.Lathe(top, {{0, -0.05, Palette::gold}, {0.1, 0.05, Palette::gold}, {0, 0.24, Palette::gold}}, {.Sides = 4});
  const std::array<Vector3, 4> wave{{{0, 0, 0}, {-0.35, -0.04, 0.12}, {-0.7, -0.08, -0.04}, {-1.1, -0.24, 0.1}}};
  // How far the cloth hangs down at each fold. The last is 0, which lets the flag end in a point.
  const std::array<float, 4> drops{0.62f, 0.52f, 0.36f, 0};
  const auto corner = [&](size_t fold, float way) {
    return Shape::Corner{top + wave[fold] - Vector3(0, 0.06f + drops[fold] * way, 0), cloth};
  };
  for (size_t fold = 1; fold < wave.size(); ++fold) {
    // Draws the cloth in both directions, since a triangle faces one way and a flag is seen from
    // either side.
    for (const auto& [from, to] : {std::pair(fold - 1, fold), std::pair(fold, fold - 1)}) {
      shape.Triangle(corner(from, 0), corner(to, 0), corner(to, 1));
      shape.Triangle(corner(from, 0), corner(to, 1), corner(from, 1));
    }
  }
}

void DrawHanging(Shape& shape, Vector3 top, float length, Paint cloth) {
  // Drawn for a length of 1, so the width grows too: a length of 1.5 makes the cloth 0.69 wide.
  shape.At({top, {}, length}, [&] {
    DrawBeam(shape, {-0.29, 0, 0}, {0.29, 0, 0}, 0.06, Palette::gold);
    DrawPanel(shape, {-0.23, -0.8, 0.02}, {0.46, 0, 0}, {0, 0.8, 0}, {cloth, cloth});
    shape.Triangle({{0.23, -0.8, 0.02}, cloth}, {{-0.23, -0.8, 0.02}, cloth}, {{0, -1, 0.02}, cloth.Times(0.8)});
    // The two edges aren't at right angles, which makes a lozenge with its lowest corner at -0.66
    // and its highest at -0.26.
    DrawPanel(shape, {0, -0.66, 0.03}, {0.13, 0.17, 0}, {-0.13, 0.23, 0},
              Palette::lamplight.Towards(Palette::gold, 0.6));
  });
}

void DrawLamp(Shape& shape, Vector3 foot, float size) {
  constexpr Paint tin = 0x444A5C;
  shape.Lathe(foot,
              {{0.19, 0, tin},
               {0.15, 0.06, tin},
               {0.15, 0.06, Kit::Glowing(0xFFA030)},
               {0.2, 0.38, Kit::Glowing(0xFFF0B0)},
               {0.24, 0.38, tin},
               {0, 0.56, Palette::iron}},
              {.Sides = 4, .Scale = size});
}

void DrawEmbers(Shape& shape, Vector3 foot, float height) {
  shape.At({foot, {}, height}, [&] {
    shape.Around(3, [&] {
      // The flames stand off the middle and lean outwards by 8 degrees. Their tips end between 0.7
      // and 1 of the height.
      shape.Lathe({0, 0, 0.13},
                  {{0.14, 0, Kit::Glowing(0xFFF0A0)},
                   {0.22, 0.25, Kit::Glowing(0xFFB028)},
                   {0, shape.Random(0.7, 1), Kit::Glowing(0xF0501A)}},
                  {.Sides = 4, .Jitter = 0.15, .Turn = {8, 0, 0}});
    });
  });
}

void DrawTable(Shape& shape, Vector3 foot, Extent size, Paint top) {
  shape.At({foot}, [&] {
    // The box is placed by its middle, so its upper face lies exactly at size.y. The legs end 0.1
    // below that, inside the slab.
    shape.Box({0, size.y - 0.08f, 0}, {size.x, 0.16, size.z}, top);
    shape.BothSides(
        [&] { DrawBlock(shape, {size.x / 2 - 0.22f, 0, 0}, {0.16, size.y - 0.1f, size.z * 0.8f}, Palette::bark); });
    DrawBlock(shape, {0, size.y * 0.3f, 0}, {size.x - 0.2f, 0.1, 0.12}, Palette::wood);
  });
}

void DrawCrate(Shape& shape, Vector3 foot, float size) {
  shape.At({foot, shape.Scatter({0, 20, 0}), size}, [&] {
    DrawBlock(shape, {0, 0, 0}, 1, 0xD0A064);
    shape.Around(4, [&] { DrawPanel(shape, {-0.34, 0.16, 0.51}, {0.68, 0, 0}, {0, 0.68, 0}, Palette::wood); });
    // Across x and up along -z, the panel faces upwards and makes the lid.
    DrawPanel(shape, {-0.34, 1.01, 0.34}, {0.68, 0, 0}, {0, 0, -0.68}, Palette::paleWood);
  });
}

// The profile turns inwards at the rim and down to 0.97, so the lid lies sunk in the keg. Radii
// scale with the height: 0.75 gives a belly of about 0.34.
void DrawKeg(Shape& shape, Vector3 foot, float height, Paint lid) {
  shape.Lathe(foot,
              {{0.36, 0, Palette::bark},
               {0.45, 0.45, Palette::wood},
               {0.45, 0.45, 0x4C5262},
               {0.45, 0.6, 0x4C5262},
               {0.45, 0.6, Palette::wood},
               {0.38, 1, Palette::paleWood},
               {0.31, 0.97, Palette::bark},
               {0.31, 0.97, lid},
               {0, 0.97, lid}},
              {.Scale = height});
}

void DrawSack(Shape& shape, Vector3 foot, Paint cloth) {
  shape.Lathe(foot,
              {{0.22, 0, cloth.Times(0.7)},
               {0.31, 0.22, cloth},
               {0.2, 0.48, cloth},
               {0.07, 0.56, Palette::strap},
               {0.15, 0.68, cloth},
               {0, 0.64, cloth}},
              {.Sides = 6, .Jitter = 0.08, .Turn = shape.Scatter({6, 90, 6})});
}

void DrawLogPile(Shape& shape, const Kit::Placement& placement, int rows) {
  shape.At(placement, [&] {
    for (int row = 0; row < rows; ++row) {
      for (int place = 0; place < rows - row; ++place) {
        // Dividing by 2.0 keeps the half steps that put a row over the gaps of the one below. With
        // 3 rows the lowest lies at -0.35, 0 and 0.35, the next at -0.175 and 0.175. Rows rise by
        // 0.29, less than a log's 0.38, so the logs settle into each other.
        const Vector2 end{(place - (rows - row - 1) / 2.0) * 0.35, 0.18 + row * 0.29};
        DrawTimber(shape, {end, -0.55}, {end, shape.Random(0.45, 0.62)}, 0.19);
      }
    }
  });
}

void DrawStack(Shape& shape, Vector3 foot, Extent piece, int layers, Shades shades) {
  for (int layer = 0; layer < layers; ++layer) {
    for (const float side : {-0.54f, 0.54f}) {
      // The top layer has one piece only, so 3 layers make 5 pieces.
      if (layer == layers - 1 && side > 0) continue;
      DrawBlock(shape, foot + Vector3(0, layer * piece.y, side * piece.z) + shape.Scatter({0.06, 0, 0}), piece,
                shades.At(shape.Random()), shape.Scatter({0, 5, 0}));
    }
  }
}

void DrawWheel(Shape& shape, float radius, Paint rim) {
  const float inner = radius * 0.78f;
  shape.At({.Turn = aroundZ}, [&] {
    shape.Lathe({0, 0, 0},
                {{inner, -0.07, rim},
                 {radius, -0.07, rim},
                 {radius, 0.07, Palette::iron},
                 {radius, 0.07, rim},
                 {inner, 0.07, rim},
                 {inner, -0.07, rim}},
                {.Sides = 10});
    // Three bars through the hub make six spokes. They reach 0.85 of the radius, which is inside
    // the rim that begins at 0.78.
    for (const float heading : {0.f, 60.f, 120.f}) {
      DrawBlock(shape, {0, -0.03, 0}, {radius * 1.7f, 0.06, 0.08}, Palette::cutWood, {0, heading, 0});
    }
    DrawBlock(shape, {0, -0.1, 0}, {0.18, 0.2, 0.18}, Palette::darkIron);
  });
}

void DrawToothedDisc(Shape& shape, float radius, Paint paint, int teeth) {
  shape.Around(2, [&] {
    for (int tooth = 0; tooth < teeth; ++tooth) {
      const float step = 360.f / static_cast<float>(teeth);
      // A tooth spans the angle from root to next, and its tip is their sum times 0.66. With 12
      // teeth that lies at about 1.02 of the radius. The tips have a z of 0, so the teeth of both
      // faces meet in one edge.
      const Vector3 root{0, radius * 0.8f, 0.02}, next = Engine::FromAngles({0, 0, step}) * root;
      shape.At({.Turn = {0, 0, step * static_cast<float>(tooth)}}, [&] {
        shape.Triangle({{0, 0, 0.08}, paint.Times(tooth % 2 == 0 ? 0.6f : 0.72f)}, {root, paint}, {next, paint});
        shape.Triangle({root, paint}, {Vector3(Vector2(root + next) * 0.66f, 0), paint.Times(1.2)}, {next, paint});
      });
    }
  });
  DrawBeam(shape, {0, 0, -0.13}, {0, 0, 0.13}, radius * 0.22f, Palette::darkIron);
}

void DrawSword(Shape& shape, const Kit::Placement& placement) {
  shape.At(placement, [&] {
    // The blade starts at 0.34, hidden in the guard, which covers 0.27 to 0.36. The scale flattens
    // it along z.
    shape.Lathe({0, 0.34, 0}, {{0.13, 0, Palette::steel}, {0.13, 0.8, Palette::edge}, {0, 1.05, Palette::edge}},
                {.Sides = 4, .Scale = {1, 1, 0.35}});
    DrawBlock(shape, {0, 0.27, 0}, {0.42, 0.09, 0.1}, Palette::gold);
    DrawBlock(shape, {0, 0, 0}, {0.09, 0.28, 0.09}, Palette::leather);
  });
}

void DrawShield(Shape& shape, Vector3 middle, float radius, Paint paint) {
  // The profile is given in radii, so the bulge grows with the shield: a radius of 0.5 brings the
  // boss 0.225 forwards.
  shape.Lathe(middle,
              {{0, -0.1, Palette::bark},
               {1, 0, Palette::steel},
               {0.8, 0.16, Palette::steel},
               {0.8, 0.16, paint},
               {0.28, 0.26, paint},
               {0.28, 0.26, Palette::gold},
               {0, 0.45, Palette::gold}},
              {.Sides = 8, .Turn = aroundZ, .Scale = radius});
}

}  // namespace Game::Buildings
