/*
 * Builds walls, roofs, doors, wheels and boats out of simple solids, adding them straight to the
 * caller's shape. Walls, gables and roof are separate calls that fit together when they get the
 * same size, in which x is the width, y the height of the walls and z the depth along the ridge.
 * The ridge height and the pitch are shared, so gable tips and roof slopes meet. Boards, tiles and
 * loose stones go through DrawPlank, which varies their shade and angle by the shape's random
 * numbers. Nothing is kept between calls.
 */
#include "content/places/models/masonry.h"

#include <cmath>

namespace Game::Places {

static constexpr float roofPitch = 36;

// Walls 4 wide and 3 high put the ridge at 3 + 2 * tan 36, about 4.45.
static float RidgeAbove(Vector3 walls) {
  return walls.y + walls.x / 2 * std::tan(glm::radians(roofPitch));
}

void DrawPlank(Shape& shape, Vector3 centre, Kit::Extent size, Shades boards, Vector3 turn) {
  shape.Box(centre, size, boards.At(shape.Random()), {.Bevel = 0, .Turn = turn + shape.Scatter(1.5)});
}

void DrawBlockWall(Shape& shape, float length, float height, Shades stones, float ruin) {
  // The count is rounded and the width then stretched to fill the length exactly: a length of 4
  // gives 6 columns of about 0.67. Below 0.34 it rounds to no columns, and nothing is drawn.
  const int columns = static_cast<int>(std::lround(length / 0.68f)),
            rows = static_cast<int>(std::lround(height / 0.4f));
  const float width = length / static_cast<float>(columns);
  for (int column = 0; column < columns; ++column) {
    const float way = (static_cast<float>(column) + 0.5f) / static_cast<float>(columns);
    // The loss grows along x, with some chance added. For 6 rows at ruin 1, a way of 0.9 and a
    // draw of 0, 6 * 0.28 leaves 1.68, so two blocks are laid. The loop below keeps at least one.
    const float left = static_cast<float>(rows) * (1 - ruin * (way * 0.8f + shape.Random(-0.1, 0.2)));
    for (float row = 0; row < std::max(left, 1.f); ++row) {
      const Vector3 centre{(way - 0.5f) * length + (std::fmod(row, 2.f) - 0.5f) * 0.16f, 0.18f + row * 0.4f, 0};
      // Upper rows are lighter. The block on top of what is left gets rounded edges, since it is
      // the one seen from above.
      shape.Box(centre, {width * 0.97f, 0.39, shape.Random(0.5, 0.6)},
                stones.At(shape.Random(0, 0.55) + 0.45f * row / static_cast<float>(rows)),
                {.Bevel = row + 1 >= left ? 0.06f : 0, .Turn = shape.Scatter({0, 4, 0})});
    }
  }
}

void DrawWalls(Shape& shape, Vector3 size, Shades stones) {
  shape.Box({0, size.y / 2, 0}, size, stones.At(0.7), {.Bevel = 0.08});
  shape.Box({0, 0.1, 0}, {size.x + 0.16f, 0.5, size.z + 0.16f}, stones.At(0.15), {.Bevel = 0.06});
  shape.BothSides([&] {
    for (int i = 0; i < 7; ++i) {
      // The range needs walls higher than 0.75, and the one for x below needs them wider than 1.
      // The front stone and the side stone share this height.
      const float height = shape.Random(0.5, size.y - 0.25f);
      DrawPlank(shape, {shape.Random(0.3, size.x / 2 - 0.2f), height, size.z / 2}, {0.5, 0.26, 0.08}, stones);
      DrawPlank(shape, {size.x / 2, height, shape.Random(-0.4, 0.4) * size.z}, {0.08, 0.26, 0.55}, stones);
    }
  });
}

void DrawGables(Shape& shape, Vector3 size, Paint paint) {
  shape.Around(2, [&] {
    const Vector3 eave = size * Vector3(0.5, 1, 0.5);
    shape.Triangle({eave, paint.Times(0.85)}, {{0, RidgeAbove(size), eave.z}, paint},
                   {{-eave.x, eave.y, eave.z}, paint.Times(0.85)});
  });
}

static void DrawRoofSide(Shape& shape, float length, float depth, const RoofForm& form) {
  // Here x runs down the slope from the ridge and z along the ridge. Both counts are rounded, and
  // the tiles are spread over the true length and depth.
  const float rows = std::round(length / 0.55f), columns = std::round(depth / 0.55f);
  if (form.Missing == 0) shape.Box({length / 2, -0.08, 0}, {length, 0.1, depth - 0.1f}, Palette::strap, {.Bevel = 0});
  for (float column = 0; column < columns; ++column) {
    const float z = ((column + 0.5f) / columns - 0.5f) * depth;
    // With tiles missing, the closed sheet above is left out and a rafter under each column shows
    // through the holes.
    if (form.Missing > 0) DrawPlank(shape, {length / 2, -0.1, z}, {length, 0.13, 0.12}, form.Tiles.Dark.Times(0.7));
    for (float row = 0; row < rows; ++row) {
      // The chance of a hole rises along z: the first column loses nothing, and with 0.3 missing
      // the last of ten loses 0.54 of its tiles. The average comes close to the share asked for.
      if (shape.Random() < form.Missing * 2 * column / columns) continue;
      DrawPlank(shape, {(row + 0.5f) * length / rows, 0.04, z}, {0.68, 0.07, depth / columns * 0.96f}, form.Tiles,
                {0, 0, 8});
    }
    if (!form.Cover) continue;
    const float reach = length * shape.Random(0.6, 0.85);
    shape.Box({reach / 2 - 0.08f, 0.17, z}, {reach, 0.24, depth / columns + 0.14f}, *form.Cover, {.Bevel = 0.09});
  }
  for (const float gable : {-0.5f, 0.5f}) {
    DrawPlank(shape, {length / 2 - 0.1f, 0.02, gable * depth}, {length + 0.3f, 0.2, 0.12}, form.Tiles.Dark);
  }
}

void DrawRoof(Shape& shape, Vector3 size, RoofForm form) {
  // Half the width over the cosine is the slope from ridge to wall; 0.45 more hangs over the eave.
  // A width of 4 gives about 2.92.
  const float length = size.x / 2 / std::cos(glm::radians(roofPitch)) + 0.45f;
  shape.BothSides([&] {
    shape.At({{0, RidgeAbove(size) + 0.1f, 0}, {0, 0, -roofPitch}},
             [&] { DrawRoofSide(shape, length, size.z + 0.5f, form); });
  });
  const Vector3 end{0, RidgeAbove(size) + 0.16f, size.z / 2 + 0.35f};
  shape.Rod(end * Vector3(1, 1, -1), end, 0.12, form.Cover.value_or(form.Tiles.Dark.Times(0.85)));
}

void DrawDoor(Shape& shape, Vector3 foot, Paint paint) {
  shape.Box(foot + Vector3(0, 0.85, 0), {1.1, 1.7, 0.2}, 0x4A3024);
  for (const float board : {-0.28f, 0.f, 0.28f}) {
    DrawPlank(shape, foot + Vector3(board, 0.8, 0.1), {0.26, 1.5, 0.08}, paint);
  }
  shape.Box(foot + Vector3(0, 0.05, 0.35), {1.2, 0.16, 0.5}, fieldstone.Light, {.Bevel = 0.05});
}

void DrawWindow(Shape& shape, Vector3 middle, Paint pane) {
  shape.Box(middle, {0.72, 0.72, 0.16}, 0x4A3024, {.Bevel = 0});
  for (const Vector2 corner : {Vector2(-1, -1), Vector2(-1, 1), Vector2(1, -1), Vector2(1, 1)}) {
    shape.Box(middle + Vector3(corner * 0.145f, 0.08), {0.23, 0.23, 0.03}, pane, {.Bevel = 0});
  }
}

void DrawWheel(Shape& shape, Vector3 hub, float radius, Paint paint) {
  // The turn lays the local y axis along x, so the hoop and the hub are built flat. Three bars as
  // long as the diameter make six spokes.
  shape.At({hub, {0, 0, 90}}, [&] {
    shape.Hoop({0, 0, 0}, radius, 0.04f + radius * 0.06f, paint, {.Sides = 10});
    shape.Around(3, [&] { shape.Box({0, 0, 0}, {0.08, 0.08, 2 * radius}, paint.Times(1.2), {.Bevel = 0}); });
    shape.Rod({0, -0.13, 0}, {0, 0.13, 0}, radius * 0.22f, Palette::darkIron, {.Sides = 5});
  });
}

void DrawHull(Shape& shape, Vector3 size, Shades boards, int strakes) {
  constexpr float step = 0.25f;
  // Maps a place on the hull to a point: along runs from -1 at the stern to 1 at the bow, rise
  // from keel to rim, inset from the middle to the outside. Breadth falls to 0 at the bow but
  // keeps 0.55 at the stern, which the flat boards at along -1 close.
  const auto at = [&](float along, float rise, float inset) {
    const float breadth = along > 0 ? 1 - along * along * along : 1 - 0.45f * along * along;
    return Vector3(along * size.x / 2 * (0.84f + 0.16f * rise), rise * size.y * (1 + 0.3f * along * along),
                   size.z / 2 * breadth * (0.5f + 0.5f * std::sqrt(rise)) * inset);
  };
  const auto quad = [&](Vector3 a, Vector3 b, Vector3 c, Vector3 d, Paint paint) {
    shape.Triangle({a, paint}, {b, paint}, {c, paint});
    shape.Triangle({a, paint}, {c, paint}, {d, paint});
  };
  const auto drawSide = [&] {
    for (int strake = 0; strake < strakes; ++strake) {
      const float low = static_cast<float>(strake) / static_cast<float>(strakes),
                  high = low + 1 / static_cast<float>(strakes);
      const Paint paint = boards.At(low * 0.6f + (strake % 2 == 0 ? 0 : 0.4f));
      // A step of 0.25 is exact in binary, so the last piece ends at 1 precisely and the two sides
      // meet at the bow.
      for (float x = -1; x < 1; x += step) {
        quad(at(x, low, 1), at(x + step, low, 1), at(x + step, high, 1), at(x, high, 1), paint);
        // The inner skin lists its corners the other way round from the outer one, so that it
        // faces into the boat.
        quad(at(x, high, 0.86), at(x + step, high, 0.86), at(x + step, low, 0.86), at(x, low, 0.86), paint.Times(0.85));
      }
      quad(at(-1, low, 0), at(-1, low, 1), at(-1, high, 1), at(-1, high, 0), paint);
      quad(at(-1, high, 0), at(-1, high, 1), at(-1, low, 1), at(-1, low, 0), paint.Times(0.85));
    }
    for (float x = -1; x < 1; x += step) {
      quad(at(x, 1, 1), at(x + step, 1, 1), at(x + step, 1, 0.86), at(x, 1, 0.86), boards.Light.Times(1.2));
      quad(at(x, 0.3, 0.9), at(x + step, 0.3, 0.9), at(x + step, 0.3, 0), at(x, 0.3, 0),
           boards.At(shape.Random(0, 0.5)));
    }
  };
  drawSide();
  shape.At({.Scale = {1, 1, -1}}, drawSide);
  for (const float thwart : {-0.5f, 0.3f}) {
    DrawPlank(shape, at(thwart, 0.85, 0), {0.3, 0.07, 2 * at(thwart, 0.85, 0.9).z}, boards.Light);
  }
}

}  // namespace Game::Places
