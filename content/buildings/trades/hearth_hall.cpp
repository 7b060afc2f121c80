// The hearth hall: a great fire, and behind it a roof that grows from a shelter into a keep.

#include "content/buildings/trade.h"
#include "content/kit/scenery/fire.h"
#include "content/kit/scenery/pieces.h"

namespace Game::Buildings {
namespace {

// Shared by the drawn hearth and its fire, which must move together.
constexpr Vector3 hearthPlace{0, 0, 2.55};
constexpr Paint hearthBanner = 0x2F7FC4;

// Also sets where the fire burns. From Plaster on it rises with the level, from 0.45 at level 3 to
// 0.75 at level 5.
float HearthHeight(const Style& style) {
  return style.Has(Grade::Plaster) ? 0.15f * static_cast<float>(style.Level) : 0.2f;
}

// From Plaster on the hall is narrower, which leaves room for wings and towers beside it, and
// gains 0.45 in height with each level.
Extent HallWalls(const Style& style) {
  if (!style.Has(Grade::Plaster)) return {4.2, 1.9, 3.8};
  return {3.6, 1.1f + 0.45f * static_cast<float>(style.Level), 4.2};
}

// Both the chimney and its smoke start from this point, so the smoke follows when the walls rise.
Vector3 HallChimney(const Style& style) {
  return {-1.05, HallWalls(style).y + 1.75f, -2.3};
}

void DrawHearth(Shape& shape, const Style& style) {
  const float height = HearthHeight(style);
  if (style.Has(Grade::Plaster)) {
    DrawRoundMasonry(shape, {0, 0, 0}, 1.3, 0.16, fieldstone);
    // The basin's filling lies 0.12 below its rim, so the extra 0.1 brings the coals to within
    // 0.02 of the hearth's height.
    DrawBasin(shape, {0, 0, 0}, 0.98, height + 0.1f, style.Stone(), coals);
  } else {
    shape.Lathe({0, 0.04, 0}, {{1, 0, Palette::strap}, {0.5, 0.08, 0x8C3820}, {0, 0.1, coals}});
    shape.Around(11, [&] { Kit::DrawRock(shape, {0, 0, 0.98}, shape.Random(0.24, 0.32)); });
  }
  // The logs lean together over the middle. Their feet at 0.68 fit inside the basin's inner radius
  // of 0.76.
  shape.Around(5, [&] { DrawBeam(shape, {0, height - 0.1f, 0.68}, {0, height + 0.4f, 0.05}, 0.17, Palette::strap); });
}

void DrawCamp(Shape& shape, const Style& style) {
  shape.At({{0, 0, -1.2}}, [&] {
    DrawRoof(shape, {0, 0.3, 0}, {4, 2.5, 3.2}, style);
    // A dark sheet behind the open flaps makes the tent look deep.
    shape.Triangle({{-2, 0, 0.9}, Palette::strap}, {{2, 0, 0.9}, Palette::strap}, {{0, 2.8, 0.9}, Palette::ink});
    // The half turn and the mirroring give four flaps, two at each end. They meet at the top and
    // leave a gap of 1.2 at the ground.
    shape.Around(2, [&] {
      shape.BothSides([&] {
        shape.Triangle({{0.6, 0, 1.65}, Palette::leather}, {{2.2, 0, 1.55}, Palette::leather},
                       {{0, 2.85, 1.55}, Palette::hide});
      });
    });
    DrawHanging(shape, {0, 2.5, 1.9}, 0.9, hearthBanner);
  });
  DrawLogPile(shape, {{3.05, 0, -0.4}}, 3);
  DrawKeg(shape, {-3, 0, 0.1});
  DrawSack(shape, {-3.1, 0, -0.7});
  DrawFlag(shape, {-2.8, 0, -2.6}, 3.4, hearthBanner);
}

void DrawHall(Shape& shape, const Style& style) {
  const Extent walls = HallWalls(style);
  // The house is centred on z = -1.4, so this is its front wall: 0.5 at level 2 and 0.7 from level
  // 3 on. What hangs there is set slightly forward to stay clear of the wall.
  const float front = walls.z / 2 - 1.4f;
  DrawHouse(shape, {{0, 0, -1.4}}, walls, style);
  DrawDoor(shape, {0, 0, front + 0.05f}, 1.15);
  DrawChimney(shape, HallChimney(style), 1.4, style);
  shape.BothSides([&] { DrawWindow(shape, {1.2, 1.1, front + 0.05f}, 0.46); });
  DrawShield(shape, {0, walls.y + 0.5f, front + 0.1f}, 0.42, hearthBanner);
  if (style.Has(Grade::Brick)) {
    shape.BothSides([&] { DrawHanging(shape, {1.15, walls.y - 0.2f, front + 0.12f}, 1.15, hearthBanner); });
  }
}

void DrawWing(Shape& shape, const Style& style) {
  // The quarter turn lays the 2.4 along z, so the front wall is at 0.1 and the window sits just
  // before it. The inner end reaches into the hall, which hides the joint.
  DrawHouse(shape, {{2.5, 0, -1.1}, {0, 90, 0}}, {2.4, 1.7, 1.9}, style);
  DrawWindow(shape, {2.65, 1.05, 0.14});
}

void DrawHallTower(Shape& shape, const Style& style, float height) {
  constexpr Vector3 foot{2.75, 0, -0.6};
  DrawRoundMasonry(shape, foot, 1.05, height, style.Stone(), 0.88);
  DrawRoundMasonry(shape, foot + Vector3(0, height, 0), 1.08, 0.35, fieldstone);
  // Ten sides, like the round masonry below at this radius.
  DrawSpire(shape, foot + Vector3(0, height + 0.35f, 0), 1.25, 2.2, style, 10);
  for (const float floor : {1.3f, height - 0.75f}) {
    // The window moves back as it gets higher, because the tower narrows upwards.
    DrawWindow(shape, foot + Vector3(0, floor, 0.98f - 0.03f * floor), 0.4);
  }
  DrawFlag(shape, foot + Vector3(0, height + 2.4f, 0), 1, Palette::amberCloth);
}

void DrawOutbuildings(Shape& shape, const Style& style) {
  if (style.Has(Grade::Grand)) {
    shape.BothSides([&] { DrawHallTower(shape, style, 4.4); });
    // The turret ends at 4.4 + 1.2 = 5.6, where its spire begins.
    DrawBlock(shape, {0, 4.4, -1.8}, {0.9, 1.2, 0.9}, ashlar.Light);
    DrawWindow(shape, {0, 5.25, -1.35}, 0.4);
    DrawSpire(shape, {0, 5.6, -1.8}, 0.95, 1.3, style, 4);
  } else if (style.Has(Grade::Brick)) {
    DrawHallTower(shape, style, 3.6);
    // The wing is drawn for the right side, where the tower now stands, so it is mirrored to the
    // left.
    shape.At({.Scale = {-1, 1, 1}}, [&] { DrawWing(shape, style); });
  } else if (style.Has(Grade::Plaster)) {
    shape.BothSides([&] { DrawWing(shape, style); });
    DrawFlag(shape, {0, 3.9, 0.8}, 1.7, hearthBanner);
  } else {
    // Only Timber comes here, as DrawHearthHall returns earlier for a camp.
    DrawLogPile(shape, {{3.15, 0, -0.4}}, 3);
    DrawKeg(shape, {-3.1, 0, 0.4});
    DrawCrate(shape, {-3.15, 0, -0.5}, 0.7);
    DrawFlag(shape, {-2.7, 0, 1.1}, 3.4, hearthBanner);
  }
}

// Drawn for the right side only; the caller mirrors it.
void DrawHearthSeats(Shape& shape, const Style& style) {
  if (!style.Has(Grade::Plaster)) return DrawTimber(shape, {2.1, 0.25, 1.7}, {2.35, 0.25, 3.3}, 0.26);
  shape.At({{2.1, 0, 2.5}, {0, 90, 0}}, [&] { DrawTable(shape, {0, 0, 0}, {1.6, 0.5, 0.5}, Palette::paleWood); });
  DrawMasonry(shape, {3.3, 0, 3.3}, {0.5, 0.9, 0.5}, style.Stone());
  // Stands on the pillar, so its height must follow the pillar's 0.9.
  DrawLamp(shape, {3.3, 0.9, 3.3}, 1.2);
  if (style.Has(Grade::Brick)) shape.Blob({3.2, 0.35, 1.3}, {0.5, 0.55, 0.5}, Palette::leaves);
}

void DrawHearthHall(Shape& shape, const Style& style) {
  DrawYard(shape, 7.9, style);
  shape.At({hearthPlace}, [&] { DrawHearth(shape, style); });
  shape.BothSides([&] { DrawHearthSeats(shape, style); });
  // The camp replaces both hall and outbuildings, so nothing after this may be needed at level 1.
  if (!style.Has(Grade::Timber)) return DrawCamp(shape, style);
  DrawHall(shape, style);
  DrawOutbuildings(shape, style);
}

void EnlivenHearthHall(const Works& works, const Style& style) {
  Kit::AddFire(works.Always, hearthPlace + Vector3(0, HearthHeight(style), 0), 1.35f);
  // The camp has no chimney, so smoke would rise from empty air.
  if (style.Has(Grade::Timber)) AddSmoke(works.Always, HallChimney(style));
}

const Building hearthHall(
    {.Name = "Headquarters", .Cells = 4, .Grades = allGrades, .Draw = DrawHearthHall, .Enliven = EnlivenHearthHall});

}  // namespace
}  // namespace Game::Buildings
