/*
 * Builds the masonry, timber and ground that buildings are put together from, adding triangles,
 * boxes, rods and lathes to one Shape. Flat walls come down to DrawPanel, which draws one stone at
 * a time, and a basin is a rim on top of DrawRoundMasonry. Piece sizes are only wishes:
 * CountWithin picks a whole number of pieces, which are then stretched to fill the length. Shades
 * and irregularities use up the shape's random numbers, so a draw added or moved shifts the
 * numbers that later parts get.
 */
#include <cmath>
#include <utility>

#include "content/buildings/parts/parts.h"

namespace Game::Buildings {

static constexpr float courseHeight = 0.32f;
static constexpr float stoneLength = 0.62f;

static int CountWithin(float length, float piece) {
  return std::max(1, static_cast<int>(std::lround(length / piece)));
}

// Both triangles share the diagonal, dark along the first edge and light along the far one. The
// corners run so that the face looks along across x up: +x and +y face +z, +x and -z face up.
void DrawPanel(Shape& shape, Vector3 corner, Vector3 across, Vector3 up, Shades shades) {
  const float grain = std::exchange(shape.Grain, 0);
  const Shape::Corner first{corner, shades.Dark}, opposite{corner + across + up, shades.Light};
  shape.Triangle(first, {corner + across, shades.Dark}, opposite);
  shape.Triangle(first, opposite, {corner + up, shades.Light});
  shape.Grain = grain;
}

// The box is centred on its origin, so it is raised by half its height to stand on the foot. The
// turn pivots about the foot too.
void DrawBlock(Shape& shape, Vector3 foot, Extent size, Paint paint, Vector3 turn) {
  shape.At({foot, turn}, [&] { shape.Box({0, size.y / 2, 0}, size, paint, {.Bevel = 0}); });
}

// A four-sided rod of radius r has sides of 1.414 r, so 0.707 of the thickness makes the sides as
// wide as asked.
void DrawBeam(Shape& shape, Vector3 from, Vector3 to, float thickness, Paint paint) {
  shape.Rod(from, to, thickness * 0.707f, paint, {.Sides = 4});
}

void DrawTimber(Shape& shape, Vector3 from, Vector3 to, float radius) {
  const Paint bark = Palette::logs.At(shape.Random());
  const float length = glm::distance(from, to);
  const Vector3 along = (to - from) / length;
  // Tips the upright profile towards +z, then swings it round y. A timber along +x gets 90 and 90.
  // The ends must differ, or the division by length fails.
  const Vector3 turn{glm::degrees(std::acos(along.y)), glm::degrees(std::atan2(along.x, along.z)), 0};
  // Points that repeat a place with another paint make a sharp edge between bark and cut wood
  // instead of a blend.
  shape.Lathe(from,
              {{0, 0, Palette::cutWood.Times(0.85)},
               {radius, 0, Palette::cutWood},
               {radius, 0, bark},
               {radius, length, bark},
               {radius, length, Palette::cutWood},
               {0, length, Palette::cutWood.Times(0.85)}},
              {.Sides = radius > 0.2f ? 8 : 5, .Turn = turn});
}

void DrawStake(Shape& shape, Vector3 foot, float height, float radius, Vector3 lean) {
  const Paint bark = Palette::logs.At(shape.Random());
  const float shoulder = height - 2.2f * radius;
  // The profile starts 0.1 below the foot, so that a leaning stake shows no gap at the ground. The
  // height must exceed 2.2 radii to leave a shaft under the point.
  shape.Lathe(foot,
              {{radius, -0.1, bark.Times(0.7)},
               {radius, shoulder, bark},
               {radius, shoulder, Palette::cutWood.Times(0.9)},
               {0, height, Palette::cutWood}},
              {.Sides = 5, .Turn = lean + shape.Scatter({3, 0, 3})});
}

// Each course begins half a stone further than the one below.
static void DrawCourses(Shape& shape, Vector2 size, float distance, Shades stone) {
  const int courses = CountWithin(size.y, courseHeight);
  const Vector2 piece = size / Vector2(CountWithin(size.x, stoneLength), courses);
  for (int course = 0; course < courses; ++course) {
    const float height = piece.y * static_cast<float>(course);
    // Odd courses start at minus half a stone and are clipped to the wall. With three stones of
    // 0.7 they run 0.35, 0.7, 0.7, 0.35. The 0.01 keeps rounding from adding a sliver at the end.
    for (float begin = course % 2 == 0 ? 0 : -piece.x / 2; begin < size.x - 0.01f; begin += piece.x) {
      const float from = std::max(begin, 0.f), to = std::min(begin + piece.x, size.x);
      const Paint paint = stone.At(shape.Random(0.1, 0.75) + 0.25f * height / size.y);
      DrawPanel(shape, {from - size.x / 2, height, distance}, {to - from, 0, 0}, {0, piece.y, 0},
                {paint.Times(0.88), paint});
    }
  }
}

void DrawMasonry(Shape& shape, Vector3 foot, Extent size, Shades stone) {
  shape.At({foot}, [&] {
    // Two half turns, each with a quarter turn inside, give four walls. The quarter turn swaps the
    // roles of x and z. Only the top is closed, not the underside.
    shape.Around(2, [&] {
      DrawCourses(shape, {size.x, size.y}, size.z / 2, stone);
      shape.At({.Turn = {0, 90, 0}}, [&] { DrawCourses(shape, {size.z, size.y}, size.x / 2, stone); });
    });
    DrawPanel(shape, {-size.x / 2, size.y, size.z / 2}, {size.x, 0, 0}, {0, 0, -size.z},
              {stone.At(0.7), stone.At(0.6)});
  });
}

void DrawRoundMasonry(Shape& shape, Vector3 foot, float radius, float height, Shades stone, float taper) {
  const int courses = CountWithin(height, 1.3f * courseHeight), sides = radius > 0.6f ? 10 : 6;
  // One corner of a side, with side as -1 or 1. The radius reaches the corners, not the middle of
  // a side, and taper is the top radius as a share of the bottom one.
  const auto corner = [&](int course, Paint paint, float side) {
    const float way = static_cast<float>(course) / static_cast<float>(courses);
    const float reach = radius * glm::mix(1.f, taper, way), angle = glm::radians(180.f / static_cast<float>(sides));
    return Shape::Corner{{side * reach * std::sin(angle), height * way, reach * std::cos(angle)}, paint};
  };
  shape.At({foot}, [&] {
    shape.Around(sides, [&] {
      for (int course = 0; course < courses; ++course) {
        const Paint light = stone.At(shape.Random(0.15, 0.95)), dark = light.Times(0.88);
        shape.Triangle(corner(course, dark, -1), corner(course, dark, 1), corner(course + 1, light, 1));
        shape.Triangle(corner(course, dark, -1), corner(course + 1, light, 1), corner(course + 1, light, -1));
      }
      shape.Triangle(corner(courses, stone.At(0.7), -1), corner(courses, stone.At(0.7), 1),
                     {{0, height, 0}, stone.At(0.5)});
    });
  });
}

void DrawBasin(Shape& shape, Vector3 foot, float radius, float height, Shades stone, Paint filling) {
  // The filling lies 0.01 above the masonry's closed top, so the two never share a plane. The rim
  // uses the same limit of 0.6 for its sides as DrawRoundMasonry; change both together.
  const float inner = radius - std::min(0.22f, 0.25f * radius), level = height - 0.13f;
  DrawRoundMasonry(shape, foot, radius, level, stone);
  shape.Lathe(foot,
              {{radius + 0.05f, level - 0.04f, stone.At(0.5)},
               {radius + 0.03f, height, stone.Light},
               {inner, height, stone.Light},
               {inner, level + 0.01f, stone.Dark},
               {inner, level + 0.01f, filling.Times(0.72)},
               {0, level + 0.01f, filling}},
              {.Sides = radius > 0.6f ? 10 : 6});
}

void DrawBattlements(Shape& shape, Vector3 foot, Vector2 size, Shades stone) {
  DrawBlock(shape, foot, {size.x, 0.22, size.y}, stone.At(0.75));
  DrawBlock(shape, foot, {size.x - 0.5f, 0.24, size.y - 0.5f}, Palette::wood);
  // Merlons are as wide as the gaps between them. For 2.55 this gives 3 steps of 0.73, so 4
  // merlons a side, the outer ones flush with the edge.
  const glm::ivec2 last{CountWithin(size.x - 0.36f, 0.72f), CountWithin(size.y - 0.36f, 0.72f)};
  for (int column = 0; column <= last.x; ++column) {
    for (int row = 0; row <= last.y; ++row) {
      if (column % last.x != 0 && row % last.y != 0) continue;
      const Vector2 point = (Vector2(column, row) / Vector2(last) - 0.5f) * (size - 0.36f);
      DrawBlock(shape, foot + Vector3(point.x, 0.22, point.y), 0.36, stone.At(shape.Random(0.6, 1)));
    }
  }
}

static void DrawPaving(Shape& shape, float width, Shades stone) {
  const int across = CountWithin(width, width > 5 ? 0.85f : 0.7f);
  const float step = width / static_cast<float>(across);
  for (int column = 0; column < across; ++column) {
    for (int row = 0; row < across; ++row) {
      // Counts how many edges of the paving a stone touches. The width must fit at least two
      // stones, because the remainder is taken by across - 1.
      const int rims = (column % (across - 1) == 0 ? 1 : 0) + (row % (across - 1) == 0 ? 1 : 0);
      // Inner stones always stay, as the limit is -0.25. On an edge it is 0.17, so about one in
      // six is missing, and at a corner 1.43, so all four are.
      if (shape.Random() < 0.42f * static_cast<float>(rims * rims) - 0.25f) continue;
      const Paint paint = stone.At(shape.Random());
      shape.At({{(column + 0.5f) * step - width / 2, 0.05, (row + 0.5f) * step - width / 2}, shape.Scatter({0, 4, 0})},
               [&] {
                 const float side = step - 0.07f;
                 DrawPanel(shape, {-side / 2, 0, side / 2}, {side, 0, 0}, {0, 0, -side}, {paint, paint.Times(0.94)});
               });
    }
  }
}

void DrawYard(Shape& shape, float width, const Style& style) {
  constexpr int corners = 20;
  constexpr Shades earth{0x80644C, 0xB89868};
  std::array<Vector3, corners> rim;
  for (size_t i = 0; i < corners; ++i) {
    const float angle = glm::radians(360.f * static_cast<float>(i) / corners);
    const Vector2 way{std::sin(angle), std::cos(angle)};
    // Stretches the circle towards a square: 1 along the axes, 1.26 on the diagonals, where a true
    // square would have 1.41. The random part only shortens, so the yard stays within its width.
    const float roundedSquare = std::pow(std::pow(way.x, 6.f) + std::pow(way.y, 6.f), -1 / 6.f);
    rim[i] = Vector3(way.x, 0, way.y) * (roundedSquare * (width / 2 - shape.Random(0, 0.16))) + Vector3(0, 0.025, 0);
  }
  // The rim is finished first, because neighbouring triangles must share the same random points.
  // The remainder joins the last point to the first.
  for (size_t i = 0; i < corners; ++i) {
    const Vector3 next = rim[(i + 1) % corners];
    shape.Triangle({{0, 0.025, 0}, earth.Dark}, {rim[i], earth.Light}, {next, earth.Light});
    shape.Triangle({{0, -0.4, 0}, earth.Dark}, {next, earth.Dark}, {rim[i], earth.Dark});  // gives an outline its body
  }
  if (!style.Has(Grade::Plaster)) return;
  DrawPaving(shape, width - 0.3f, style.Has(Grade::Grand) ? Shades(0x9C9CA4, 0xC4C0B8) : Shades(0x84848C, 0xACA8A4));
}

}  // namespace Game::Buildings
