/*
 * Draws houses, shelters, tents and awnings, along with roofs, doors, windows and chimneys. The
 * style decides how a house is walled and what covers it. DrawHouse sets walls, gables and roof on
 * each other, and DrawShelter puts the same roof on posts. Much is drawn for one half and repeated
 * by a half turn or a mirroring, so the code inside such a call describes only one side.
 */
#include <cmath>

#include "content/buildings/parts/parts.h"

namespace Game::Buildings {

static constexpr float roofOverhang = 0.26f;
// The gables and the roofs above them both take their rise from this, or they would not meet. A
// span of 4 rises by 1.6.
static constexpr float roofPitch = 0.4f;  // the rise against the span

// From the ridge along x. Each tile lifts its lower edge over the next.
static void DrawTiles(Shape& shape, float slope, float length, const Style& style) {
  const bool isThatch = !style.Has(Grade::Timber);
  // Rounds to whole rows, then stretches them to fill the slope: 2.5 of tiles gives 6 rows of
  // about 0.42. The columns need no lower limit, since the length contains 0.52 of overhang.
  const float rows = std::max(2.f, std::round(slope / (isThatch ? 0.6f : 0.44f)));
  const float columns = std::round(length / (isThatch ? 0.3f : 0.46f));
  const float down = slope / rows, along = length / columns, lip = isThatch ? 0.17f : 0.09f;
  for (float row = 0; row < rows; ++row) {
    for (float column = 0; column < columns; ++column) {
      const Paint paint = style.Roofing().At(shape.Random(0.25, 0.8) + 0.25f * row / rows);
      const Vector3 top{row * down, 0.02, column * along - length / 2};
      // Reaches a little further than its row and ends higher than the next one starts, so the
      // rows overlap without gaps.
      const Vector3 fall{down + shape.Random(0.02, isThatch ? 0.2f : 0.1f), lip + shape.Random(0, 0.02), 0};
      DrawPanel(shape, top, {0, 0, along}, fall, {paint.Times(0.84), paint});
      // Closes the front below the raised edge, where one could otherwise look under the tile.
      DrawPanel(shape, top + fall, {0, 0, along}, {0, -lip, 0}, paint.Times(0.62));
    }
  }
}

// The eaves are given by their middle, and size holds span, rise and length. A span of 4 with a
// rise of 1.6 makes a slope of about 2.56, plus the overhang.
void DrawRoof(Shape& shape, Vector3 eaves, Extent size, const Style& style) {
  const float slope = std::hypot(size.x / 2, size.y) + roofOverhang, length = size.z + 2 * roofOverhang;
  // How far the gable boards run past the ridge. At 0.4 those of both sides visibly cross, at 0.05
  // they just meet.
  const float crossing = style.Has(Grade::Plaster) ? 0.05f : 0.4f;
  shape.At({eaves + Vector3(0, size.y + 0.08f, 0)}, [&] {
    shape.Around(2, [&] {
      // From here on x runs down the slope and y stands off the roof, as DrawTiles expects.
      shape.At({.Turn = {0, 0, -glm::degrees(std::atan2(size.y, size.x / 2))}}, [&] {
        DrawBlock(shape, {slope / 2, -0.08, 0}, {slope, 0.09, length - 0.04f}, style.Roofing().At(0.4));
        DrawTiles(shape, slope, length, style);
        for (const float gable : {-length / 2, length / 2}) {
          // Reaches from -crossing to slope, measured from the ridge.
          DrawBlock(shape, {(slope - crossing) / 2, -0.08, gable}, {slope + crossing, 0.24, 0.11}, style.Trim());
        }
      });
    });
    // Covers the seam where both slopes meet.
    DrawBeam(shape, {0, 0.06, -length / 2 - 0.08f}, {0, 0.06, length / 2 + 0.08f}, 0.18,
             style.Has(Grade::Grand) ? Palette::gold : Palette::bark);
  });
}

static void DrawLogWalls(Shape& shape, Extent size) {
  constexpr float radius = 0.19f, step = 0.31f;
  // A dark core that keeps one from seeing through between the logs.
  DrawBlock(shape, {0, 0, 0}, {size.x - 0.3f, size.y, size.z - 0.3f}, 0x3A2820);
  // Moves the logs inwards by their radius, so that their outer side keeps to the given size.
  const Vector3 half = size / 2.f - radius;
  shape.Around(2, [&] {
    for (float height = radius; height < size.y; height += step) {
      DrawTimber(shape, {-half.x - 0.36f, height, half.z}, {half.x + 0.36f, height, half.z}, radius);
      // The logs of the other two walls lie half a step higher, so they interlock at the corners.
      // One whose middle would be above the wall is left out.
      if (height + step / 2 > size.y) continue;
      DrawTimber(shape, {half.x, height + step / 2, -half.z - 0.36f}, {half.x, height + step / 2, half.z + 0.36f},
                 radius);
    }
  });
}

static void DrawFramedWalls(Shape& shape, Extent size) {
  constexpr float plinth = 0.55f;
  DrawMasonry(shape, {0, 0, 0}, {size.x + 0.1f, plinth, size.z + 0.1f}, fieldstone);
  // Slightly narrower than the walls, so that posts and beams stand out from the plaster. The
  // walls must be higher than the plinth, or nothing is left for it.
  DrawBlock(shape, {0, plinth, 0}, {size.x - 0.04f, size.y - plinth, size.z - 0.04f}, plaster);
  DrawBlock(shape, {0, size.y - 0.14f, 0}, {size.x + 0.06f, 0.14, size.z + 0.06f}, darkTimber);
  shape.Around(2, [&] {
    shape.BothSides([&] {
      DrawBlock(shape, {size.x / 2 - 0.04f, plinth, size.z / 2 - 0.04f}, {0.18, size.y - plinth, 0.18}, darkTimber);
      // A brace that leans from the corner towards the middle. Mirrored and turned, it gives each
      // side wall a pair.
      DrawBeam(shape, {size.x / 2, plinth, size.z * 0.42f}, {size.x / 2, size.y - 0.1f, size.z * 0.1f}, 0.1,
               darkTimber);
    });
  });
}

static void DrawStoneWalls(Shape& shape, Extent size, const Style& style) {
  const Paint dressing = style.Has(Grade::Grand) ? fieldstone.At(0.6) : ashlar.At(0.7);
  DrawMasonry(shape, {0, 0, 0}, size, style.Stone());
  DrawBlock(shape, {0, 0, 0}, {size.x + 0.16f, 0.3, size.z + 0.16f}, fieldstone.At(0.4));
  DrawBlock(shape, {0, size.y - 0.14f, 0}, {size.x + 0.12f, 0.14, size.z + 0.12f}, dressing);
  shape.Around(2, [&] {
    shape.BothSides(
        [&] { DrawBlock(shape, {size.x / 2 - 0.08f, 0, size.z / 2 - 0.08f}, {0.26, size.y, 0.26}, dressing); });
  });
}

static void DrawGables(Shape& shape, Extent walls, const Style& style) {
  const Paint paint = style.Has(Grade::Plaster) ? plaster : Palette::paleWood;
  const Vector3 foot{0, walls.y, walls.z / 2 - 0.03f}, half{walls.x / 2, 0, 0}, rise{0, roofPitch * walls.x, 0};
  shape.Around(2, [&] {
    shape.Triangle({foot - half, paint}, {foot + half, paint}, {foot + rise, paint.Times(0.8)});
    for (const float post : {-0.45f, 0.f, 0.45f}) {
      // Shortened by its distance from the middle, so that it ends at the slope: with a rise of
      // 1.6 the outer posts are 0.88 high.
      DrawBlock(shape, foot + half * post, {0.1, rise.y * (1 - std::abs(post)), 0.07}, darkTimber);
    }
  });
}

void DrawHouse(Shape& shape, const Kit::Placement& placement, Extent walls, const Style& style) {
  shape.At(placement, [&] {
    // The order matters: a style that has both grades gets stone walls.
    if (style.Has(Grade::Brick)) {
      DrawStoneWalls(shape, walls, style);
    } else if (style.Has(Grade::Plaster)) {
      DrawFramedWalls(shape, walls);
    } else {
      DrawLogWalls(shape, walls);
    }
    DrawGables(shape, walls, style);
    DrawRoof(shape, {0, walls.y, 0}, {walls.x, roofPitch * walls.x, walls.z}, style);
  });
}

void DrawShelter(Shape& shape, const Kit::Placement& placement, Extent posts, const Style& style) {
  shape.At(placement, [&] {
    shape.Around(2, [&] {
      shape.BothSides(
          [&] { DrawBlock(shape, {posts.x / 2 - 0.1f, 0, posts.z / 2}, {0.18, posts.y, 0.18}, Palette::wood); });
      DrawBlock(shape, {0, posts.y - 0.14f, posts.z / 2}, {posts.x, 0.14, 0.14}, darkTimber);
    });
    // The posts' height is where the eaves lie, as with the walls of a house.
    DrawRoof(shape, {0, posts.y, 0}, {posts.x, roofPitch * posts.x, posts.z}, style);
  });
}

// The radius jumps outwards at 0.3 and 0.62 of the height, so each tier of tiles hangs over the
// one below. The trim is 0.1 high at any size, so the height must be well above 0.33.
void DrawSpire(Shape& shape, Vector3 foot, float radius, float height, const Style& style, int sides) {
  const Shades tiles = style.Roofing();
  shape.Lathe(foot,
              {{0, 0, Palette::strap},
               {radius, 0, style.Trim()},
               {radius, 0.1, style.Trim()},
               {radius, 0.1, tiles.Light},
               {radius * 0.6f, height * 0.3f, tiles.At(0.2)},
               {radius * 0.67f, height * 0.3f, tiles.Light},
               {radius * 0.3f, height * 0.62f, tiles.At(0.3)},
               {radius * 0.36f, height * 0.62f, tiles.Light},
               {0, height, tiles.At(0.7)}},
              {.Sides = sides});
  shape.Blob(foot + Vector3(0, height, 0), 0.12, style.Trim(), {.Jitter = 0});
}

void DrawTent(Shape& shape, const Kit::Placement& placement, Extent size, Paint cloth) {
  const float half = size.x / 2, end = size.z / 2, strip = size.z / 5;
  shape.At(placement, [&] {
    shape.Around(2, [&] {
      // An odd number of strips puts plain cloth at both ends, and after the half turn equal
      // strips meet at the ridge.
      for (int i = 0; i < 5; ++i) {
        const Vector3 hem{half, 0, end - strip * static_cast<float>(i)};
        DrawPanel(shape, hem, {0, 0, -strip}, {-half, size.y, 0},
                  i % 2 == 0 ? cloth : cloth.Towards(Palette::fur, 0.3));
      }
      // A dark surface set back by 0.1 behind the flaps, which passes for the inside.
      shape.Triangle({{-half, 0, end - 0.1f}, Palette::ink}, {{half, 0, end - 0.1f}, Palette::ink},
                     {{0, size.y, end - 0.1f}, Palette::strap});
      shape.BothSides([&] {
        shape.Triangle({{half * 0.4f, 0, end + 0.1f}, cloth.Times(0.8)}, {{half, 0, end}, cloth.Times(0.8)},
                       {{0, size.y, end}, cloth});
        // Runs through the tip and 0.16 beyond it, so the poles of both sides cross above the
        // ridge.
        DrawBeam(shape, {half, 0, end}, {-0.16f * half, 1.16f * size.y, end}, 0.09, Palette::cutWood);
      });
    });
  });
}

void DrawAwning(Shape& shape, Vector3 foot, Extent size, Paint stripes) {
  constexpr int count = 7;
  const float width = size.x / count, rise = 0.3f * size.z;
  shape.At({foot}, [&] {
    shape.BothSides([&] {
      DrawBlock(shape, {size.x / 2 - 0.08f, 0, size.z / 2 - 0.08f}, {0.12, size.y, 0.12}, Palette::wood);
      DrawBlock(shape, {size.x / 2 - 0.08f, 0, 0.08f - size.z / 2}, {0.12, size.y + rise + 0.1f, 0.12}, Palette::wood);
    });
    for (int i = 0; i < count; ++i) {
      const Paint cloth = i % 2 == 0 ? stripes : Palette::fur;
      const Vector3 hem{width * static_cast<float>(i) - size.x / 2, size.y, size.z / 2}, across{width, 0, 0};
      // The cloth climbs 0.35 of the rise in the front half and 0.65 in the back half, so it sags.
      // At a depth of 2 the rise is 0.6 and the middle lies at 0.21 instead of 0.3.
      const Vector3 sagging{0, 0.35f * rise, -size.z / 2};
      DrawPanel(shape, hem, across, sagging, {cloth, cloth.Times(0.9)});
      DrawPanel(shape, hem + sagging, across, {0, 0.65f * rise, -size.z / 2}, {cloth.Times(0.9), cloth});
      shape.Triangle({hem + across, cloth}, {hem, cloth}, {hem + Vector3(width / 2, -0.3, 0.04), cloth.Times(0.85)});
    }
  });
}

void DrawDoor(Shape& shape, Vector3 foot, float width, Paint boards) {
  const float height = 0.85f + 0.5f * width, board = width / 3;
  DrawBlock(shape, foot, {width + 0.22f, height + 0.12f, 0.16}, darkTimber);
  for (const float left : {-1.5f, -0.5f, 0.5f}) {
    // Each board is 0.02 narrower than its share, so the dark frame behind shows as a gap. The
    // default width of 0.8 gives a height of 1.25.
    DrawPanel(shape, foot + Vector3(left * board + 0.01f, 0, 0.09), {board - 0.02f, 0, 0}, {0, height, 0}, boards);
  }
  DrawBlock(shape, foot + Vector3(-board, height * 0.45f, 0.1), 0.09, Palette::gold);
  DrawBlock(shape, foot + Vector3(0, 0, 0.24), {width + 0.3f, 0.14, 0.36}, fieldstone.Light);
}

void DrawWindow(Shape& shape, Vector3 middle, float size) {
  const float frame = size + 0.16f, pane = size / 2 - 0.025f;
  DrawBlock(shape, middle - Vector3(0, frame / 2, 0), {frame, frame, 0.12}, darkTimber);
  // The panes leave a bar of 0.05 between them: at a size of 0.5 they reach from -0.25 to -0.025
  // and from 0.025 to 0.25.
  for (const float left : {-size / 2, 0.025f}) {
    for (const float below : {-size / 2, 0.025f}) {
      DrawPanel(shape, middle + Vector3(left, below, 0.07), {pane, 0, 0}, {0, pane, 0},
                {Kit::Glowing(0xFFB040), Palette::lamplight});
    }
  }
}

// Measured downwards from the top, so a caller sets where it ends and how deep it reaches into the
// roof. The height must exceed the 0.14 that the cap takes.
void DrawChimney(Shape& shape, Vector3 top, float height, const Style& style) {
  const Shades stone = style.Has(Grade::Brick) ? bricks : fieldstone;
  DrawMasonry(shape, top - Vector3(0, height, 0), {0.52, height - 0.14f, 0.52}, stone);
  DrawBlock(shape, top - Vector3(0, 0.15, 0), {0.68, 0.14, 0.68}, fieldstone.At(0.8));
  DrawPanel(shape, top + Vector3(-0.19, 0, 0.19), {0.38, 0, 0}, {0, 0, -0.38}, Palette::ink);
}

}  // namespace Game::Buildings
