// The workbench and the sawpit.

#include "content/buildings/trade.h"

namespace Game::Buildings {
namespace {

const Kit::Model grindstoneModel("Grindstone", [](Shape& shape) {
  shape.Rod({0, 0, -0.1}, {0, 0, 0.1}, 0.42, fieldstone.At(0.5), {.Sides = 9, .Cut = ashlar.At(0.6)});
  shape.Limb({{0, 0, -0.2}, {0, 0, 0.22}, {0.25, 0, 0.22}, {0.25, 0, 0.42}}, 0.05, Palette::darkIron, {.Sides = 4});
});
const Kit::Model cogModel("Cog", [](Shape& shape) { DrawToothedDisc(shape, 0.55, Palette::gold, 10); });
const Kit::Model sawBladeModel("SawBlade", [](Shape& shape) { DrawToothedDisc(shape, 0.92, Palette::edge, 16); });
const Kit::Model sailsModel("MillSails", [](Shape& shape) {
  for (const float turn : {20.f, 110.f, 200.f, 290.f}) {
    shape.At({.Turn = {0, 0, turn}}, [&] {
      DrawBlock(shape, {0, 0, 0}, {0.1, 1.9, 0.1}, darkTimber);
      DrawBlock(shape, {0.28, 0.45, 0}, {0.5, 1.4, 0.03}, Palette::amberCloth, {0, 12, 0});
      DrawBlock(shape, {0.28, 1.5, 0}, {0.52, 0.18, 0.05}, Palette::redCloth, {0, 12, 0});
    });
  }
  DrawBeam(shape, {0, 0, -0.7}, {0, 0, 0.15}, 0.26, Palette::darkIron);
});

constexpr Vector3 benchPlace{0.4, 0, 1};
constexpr Vector3 grindstonePlace{-1.25, 0.75, 1.1};

float WorkshopHeight(const Style& style) {
  return 0.7f + 0.35f * static_cast<float>(style.Level);
}

void DrawBenchWithTools(Shape& shape) {
  DrawTable(shape, {0, 0, 0}, {2.2, 0.95, 0.95});
  shape.Box({0.8, 1.08, 0.25}, {0.34, 0.3, 0.44}, Palette::blueCloth);
  DrawBeam(shape, {0.62, 1.05, 0.55}, {1, 1.15, 0.55}, 0.06, Palette::steel);
  shape.At({{-0.6, 0.95, 0.05}, {0, 35, 0}}, [&] {
    DrawBlock(shape, {0, 0, 0}, {0.09, 0.09, 0.7}, Palette::redCloth);
    DrawBlock(shape, {0, 0, -0.28}, {0.42, 0.2, 0.2}, Palette::darkIron);
  });
  DrawBlock(shape, {0.15, 0.95, 0}, {0.55, 0.02, 0.6}, 0x6CA8DC, {0, -12, 0});
}

void DrawToolBoard(Shape& shape) {
  shape.BothSides([&] { DrawBlock(shape, {0.95, 0, 0}, {0.14, 2.1, 0.14}, Palette::bark); });
  for (const float board : {1.1f, 1.4f, 1.7f}) {
    DrawBlock(shape, {0, board, 0.08}, {2.2, 0.28, 0.06}, Palette::logs.At(shape.Random()));
  }
  shape.Box({0.3, 1.55, 0.14}, {0.34, 0.95, 0.03}, Palette::edge, {.Bevel = 0, .Turn = {0, 0, -90}, .Taper = 0.45});
  DrawBlock(shape, {-0.25, 1.38, 0.14}, {0.22, 0.36, 0.08}, Palette::redCloth);
  DrawBlock(shape, {-0.72, 1.2, 0.14}, {0.08, 0.65, 0.06}, Palette::cutWood);
  DrawBlock(shape, {-0.72, 1.7, 0.14}, {0.34, 0.18, 0.12}, Palette::steel);
}

void DrawWorkshop(Shape& shape, const Style& style) {
  const float height = WorkshopHeight(style);
  DrawHouse(shape, {{0.3, 0, -0.85}}, {2.5, height, 1.6}, style);
  DrawDoor(shape, {-0.25, 0, 0});
  DrawWindow(shape, {0.85, 1.15, 0});
  if (style.Has(Grade::Brick)) DrawChimney(shape, {1, height + 1.4f, -1.1}, 1.2, style);
  if (!style.Has(Grade::Grand)) return DrawKeg(shape, {-1.4, 0, -0.4});
  DrawRoundMasonry(shape, {-1.2, 0, -0.7}, 0.62, 3.2, style.Stone());
  DrawSpire(shape, {-1.2, 3.2, -0.7}, 0.8, 1.4, style);
  DrawHanging(shape, {-1.2, 2.9, -0.06}, 1.2, Palette::blueCloth);
}

void DrawWorkbench(Shape& shape, const Style& style) {
  DrawYard(shape, 3.8, style);
  shape.At({benchPlace}, [&] { DrawBenchWithTools(shape); });
  for (const float side : {-0.17f, 0.17f}) {
    shape.Box(grindstonePlace + Vector3(0, -0.35, side), {0.7, 0.8, 0.08}, Palette::wood, {.Bevel = 0, .Taper = 0.25});
  }
  if (style.Has(Grade::Plaster)) return DrawWorkshop(shape, style);

  shape.At({benchPlace - Vector3(0, 0, 0.65)}, [&] { DrawToolBoard(shape); });
  DrawCrate(shape, {-1.25, 0, -0.1}, 0.7);
  if (style.Has(Grade::Timber)) return DrawHouse(shape, {{0.1, 0, -0.95}, {0, 90, 0}}, {1.4, 1.7, 2.6}, style);
  DrawStack(shape, {0.3, 0, -1}, {2, 0.12, 0.36}, 4, {Palette::paleWood, Palette::cutWood});
}

void EnlivenWorkbench(const Works& works, const Style& style) {
  Turn(works.AtWork, Kit::Place(works.Always, "Grindstone", {grindstonePlace}), 400);
  AddSparks(works.AtWork, grindstonePlace + Vector3(0, 0.45, 0));
  AddSawdust(works.AtWork, benchPlace + Vector3(0.5, 1, 0));
  const float height = WorkshopHeight(style);
  if (style.Has(Grade::Plaster)) Turn(works.AtWork, Kit::Place(works.Always, "Cog", {{0.3, height + 0.3f, 0.3}}), 90);
  if (style.Has(Grade::Brick)) AddSmoke(works.AtWork, {1, height + 1.4f, -1.1}, 0.8f);
}

const Building workbench(
    {.Name = "Workbench", .Grades = allGrades, .Tiles = tealTiles, .Draw = DrawWorkbench, .Enliven = EnlivenWorkbench});

constexpr Vector3 sawPlace{0.3, 1.05, 1.5};
constexpr Vector3 millPlace{0.9, 0, -1.3};

void DrawLoom(Shape& shape) {
  shape.BothSides([&] { DrawBeam(shape, {0.6, 0, 0.3}, {0.6, 1.7, -0.15}, 0.12); });
  DrawTimber(shape, {-0.78, 1.6, -0.1}, {0.78, 1.6, -0.1}, 0.09);
  const std::array<Paint, 5> stripes{Palette::blueCloth, Palette::fur, Palette::redCloth, Palette::fur, Palette::hemp};
  Vector3 corner{-0.52, 0.3, 0.3};
  for (const Paint stripe : stripes) {
    DrawBlock(shape, corner + Vector3(0.52, 0, 0), {1.04, 0.27, 0.03}, stripe, {-15, 0, 0});
    corner += Vector3(0, 0.26, -0.07);
  }
}

void DrawSawpit(Shape& shape, const Style& style) {
  DrawYard(shape, 5.8, style);
  DrawTable(shape, {sawPlace.x, 0, sawPlace.z}, {3.8, 0.8, 0.95}, Palette::wood);
  DrawTimber(shape, {0.95, 1.1, sawPlace.z}, {2.6, 1.1, sawPlace.z}, 0.33);
  DrawStack(shape, {-1.1, 0.8, sawPlace.z}, {1.3, 0.1, 0.3}, 2, Palette::cutWood);
  shape.Blob({0.3, 0, 2.15}, {0.6, 0.25, 0.45}, {Palette::hemp, 0xF8DCA0});
  shape.At({{-1.8, 0, -1.6}, {0, 10, 0}}, [&] { DrawLoom(shape); });
  if (style.Has(Grade::Plaster)) {
    DrawHouse(shape, {millPlace}, {3, 2.5, 2.4}, style);
    DrawDoor(shape, millPlace + Vector3(0, 0, 1.25), 1.2);
    return DrawLogPile(shape, {{-2, 0, 2.3}, {0, 90, 0}, 0.9}, 2);
  }
  DrawLogPile(shape, {millPlace + Vector3(0, 0, 0.3), {}, {1.6, 1.6, 2.2}}, 3);
  if (style.Has(Grade::Timber)) DrawShelter(shape, {millPlace - Vector3(0, 0, 0.2)}, {2.9, 1.9, 1.9}, style);
}

void DrawPlanks(Shape& shape, const Style& style) {
  DrawStack(shape, {-1.7, 0, 0.2}, {1.7, 0.14, 0.4}, 4 + style.Level, {Palette::paleWood, Palette::cutWood});
}

void EnlivenSawpit(const Works& works, const Style& style) {
  Turn(works.AtWork, Kit::Place(works.Always, "SawBlade", {sawPlace}), 500);
  AddSawdust(works.AtWork, sawPlace + Vector3(0.6, 0.5, 0));
  if (style.Has(Grade::Plaster)) {
    Turn(works.AtWork, Kit::Place(works.Always, "MillSails", {millPlace + Vector3(0, 3.2, 1.75)}), 60);
  }
}

const Building sawpit({.Name = "Sawpit",
                       .Cells = 3,
                       .Grades = {Grade::Thatch, Grade::Timber, Grade::Plaster},
                       .Tiles = {0x3C6C3C, 0x78A850},
                       .Draw = DrawSawpit,
                       .DrawGoods = DrawPlanks,
                       .Enliven = EnlivenSawpit});

}  // namespace
}  // namespace Game::Buildings
