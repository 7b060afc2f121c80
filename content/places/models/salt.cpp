// Where salt was made, and what its town was built of.
#include "content/buildings/parts/parts.h"
#include "content/kit/model.h"

namespace Game::Places {
namespace {

using namespace Buildings;

// Brine that is left to the sun, ankle deep.
void DrawBrinePan(Shape& shape, Paint brine) {
  const Extent pan{3.6, 0.12, 3};
  for (const float x : {-1.35f, -0.45f, 0.45f, 1.35f}) {
    for (const float z : {-1.f, 0.f, 1.f}) {
      DrawBlock(shape, {x, 0, z}, {pan.x / 4, pan.y, pan.z / 3}, brine.Times(shape.Random(0.96, 1.02)));
    }
  }
  for (const float side : {-1.f, 1.f}) {
    DrawBlock(shape, {0, 0, side * pan.z / 2}, {pan.x + 0.3f, 0.3, 0.22}, Palette::wood);
    DrawBlock(shape, {side * pan.x / 2, 0, 0}, {0.22, 0.27, pan.z}, Palette::paleWood);
    shape.Blob({side * 1.3f, 0.1, side * 0.9f}, {0.5, 0.12, 0.4}, {0xF4ECE8, 0xFFFFFF});
  }
}
const Kit::Model tealPanModel("TealPan", [](Shape& shape) { DrawBrinePan(shape, Kit::Glowing(0x44B4C0, 0.3f)); });
const Kit::Model rosePanModel("RosePan", [](Shape& shape) { DrawBrinePan(shape, Kit::Glowing(0xE490A0, 0.35f)); });

const Kit::Model panFlagModel("PanFlag", [](Shape& shape) { DrawFlag(shape, {0, 0, 0}, 3, Palette::redCloth); });

const Kit::Model boilingHouseModel("BoilingHouse", [](Shape& shape) {
  constexpr Style brick{.Grade = Grade::Brick, .Tiles = slates};
  DrawHouse(shape, {{0, 0, 0}, {0, 90, 0}}, {3.2, 2, 6.8}, brick);
  DrawBlock(shape, {0, 0, 1.75}, {1.9, 1.9, 0.1}, Palette::ink);
  shape.BothSides([&] {
    DrawBlock(shape, {1.05, 0, 1.8}, {0.24, 2.1, 0.24}, Palette::sandstone.Light);
    shape.Box({2.2, 0.75, 1.72}, {1, 0.8, 0.14}, Kit::Glowing(0xFF8C28), {.Bevel = 0, .Taper = 0.7});
    shape.Box({2.2, 0.72, 1.8}, {0.08, 0.8, 0.06}, Palette::darkIron, {.Bevel = 0});
    DrawRoundMasonry(shape, {4.2, 0, 0.9}, 0.85, 3.8, bricks, 0.72);
    DrawRoundMasonry(shape, {4.2, 3, 0.9}, 0.74, 0.4, ashlar);
    DrawEmbers(shape, {4.2, 3.7, 0.9}, 1.1);
  });
  DrawBlock(shape, {0, 1.95, 1.78}, {2.4, 0.26, 0.26}, Palette::sandstone.Light);
});

// What the sand has left of a tower: its last storey, and a dome.
const Kit::Model buriedTowerModel("BuriedTower", [](Shape& shape) {
  constexpr Shades adobe{0xC08454, 0xF0C890};
  shape.At({{0, -0.3, 0}, {3, 0, -6}}, [&] {
    DrawMasonry(shape, {0, 0, 0}, {2.5, 2.6, 2.5}, adobe);
    DrawBlock(shape, {0, 2.6, 0}, {2.8, 0.22, 2.8}, Palette::fur);
    shape.Lathe({0, 2.8, 0},
                {{1.2, 0, tealTiles.Dark},
                 {1.25, 0.5, tealTiles.At(0.5)},
                 {0.8, 1.2, tealTiles.At(0.8)},
                 {0.08, 1.6, tealTiles.Light},
                 {0, 2.2, Palette::gold}},
                {.Sides = 10});
    for (const float x : {-0.55f, 0.55f}) DrawBlock(shape, {x, 1.2, 1.26}, {0.5, 0.9, 0.06}, Palette::ink);
  });
  shape.Blob({1.3, -0.1, 0.6}, {1.6, 0.9, 1.6}, {0xC09464, 0xDCBC84}, {.Jitter = 0.05, .IsFine = true});
});

// One knocks, and somebody comes up.
const Kit::Model roofChimneyModel("RoofChimney", [](Shape& shape) {
  DrawMasonry(shape, {0, 0, 0}, {0.95, 1.5, 0.95}, bricks);
  DrawBlock(shape, {0, 1.5, 0}, {1.15, 0.18, 1.15}, Palette::sandstone.Light);
  DrawBlock(shape, {0, 1.69, 0}, {0.6, 0.02, 0.6}, Palette::ink);
  shape.Blob({0.3, -0.05, 0.5}, {0.9, 0.4, 0.7}, {0xC09464, 0xDCBC84}, {.Jitter = 0.05, .IsFine = true});
});

}  // namespace
}  // namespace Game::Places
