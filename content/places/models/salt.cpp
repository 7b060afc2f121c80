// Where salt was made, and what its town was built of.
#include <cmath>

#include "content/buildings/parts/parts.h"
#include "content/kit/model.h"
#include "content/kit/noise.h"

namespace Game::Places {
namespace {

using namespace Buildings;

// Brine that is left to the sun, ankle deep. The sky lies on it in a band, and it dries from the edge.
void DrawBrinePan(Shape& shape, Shades brine, float dryness) {
  constexpr Paint salt = 0xFCF6F0;
  constexpr Vector2 size{3.6f, 3};
  constexpr float columns = 9, rows = 7;
  // A corner is worked out from its grid place alone, so cells that share one ask for the same
  // point and paint.
  const auto at = [&](float column, float row) -> Shape::Corner {
    const Vector2 place = Vector2(column / columns, row / rows) - 0.5f;
    // Without the noise this is 0 in the middle and 1 at the frame. The noise bends the line along
    // which the salt begins.
    const float toEdge = 2 * std::max(std::abs(place.x), std::abs(place.y)) + 0.3f * Kit::Noise(place * size, 0.9f);
    const float sky = Kit::Ramp(0.35f, 0.9f, std::sin(5 * place.x + 7 * place.y + 0.8f));
    const Paint paint = brine.At(0.5f * Kit::Ramp(0.2f, 1, toEdge) + 0.5f * sky);
    // Dryness moves the salt inward: at 0.15 it sets in at 0.9 from the middle and is full at 1.1,
    // at 0.8 it sets in at 0.25 and is full at 0.45. The height stays level throughout.
    return {{place.x * size.x, 0.12f, place.y * size.y},
            paint.Towards(salt, Kit::Ramp(1.05f - dryness, 1.25f - dryness, toEdge))};
  };
  for (float column = 0; column < columns; ++column) {
    for (float row = 0; row < rows; ++row) {
      const auto corner = at(column, row), opposite = at(column + 1, row + 1);
      shape.Triangle(corner, at(column, row + 1), opposite);
      shape.Triangle(corner, opposite, at(column + 1, row));
    }
  }
  for (const float side : {-1.f, 1.f}) {
    DrawBlock(shape, {0, 0, side * size.y / 2}, {size.x + 0.3f, 0.3, 0.22}, Palette::wood);
    DrawBlock(shape, {side * size.x / 2, 0, 0}, {0.22, 0.27, size.y}, Palette::paleWood);
  }
  // Of the three pans below, the white one at 0.8 is dry enough for this; 0.15 and 0.35 are not.
  if (dryness > 0.5f) shape.Blob({0.7, 0.12, 0.3}, {0.8, 0.4, 0.6}, {0xDCD4DC, 0xFFFFFF});  // raked up
}
const Kit::Model tealPanModel("TealPan", [](Shape& shape) {
  DrawBrinePan(shape, {Kit::Glowing(0x1C7C94, 0.3f), Kit::Glowing(0x74D4D4, 0.3f)}, 0.15f);
});
const Kit::Model rosePanModel("RosePan", [](Shape& shape) {
  DrawBrinePan(shape, {Kit::Glowing(0xC4587C, 0.3f), Kit::Glowing(0xF8B0B0, 0.3f)}, 0.35f);
});
const Kit::Model whitePanModel("WhitePan", [](Shape& shape) {
  DrawBrinePan(shape, {Kit::Glowing(0xE08C98, 0.3f), Kit::Glowing(0xF8D0C8, 0.3f)}, 0.8f);
});

// Lifts the brine from pan to pan. Its wheel turns on its own, at the height of 3.4 metres.
const Kit::Model windPumpModel("WindPump", [](Shape& shape) {
  shape.Around(4, [&] { DrawBeam(shape, {0.75, 0, 0.75}, {0.22, 3.3, 0.22}, 0.14, Palette::wood); });
  for (const float height : {0.9f, 2.f}) {
    // The legs lean in from 0.75 to 0.22 over 3.3 metres, about 0.16 a metre. At height 2 that
    // gives 0.43, so the braces end on the legs; a new slope of the legs has to be carried over
    // here.
    const float reach = 0.75f - 0.16f * height;
    shape.Around(4, [&] { DrawBeam(shape, {-reach, height, reach}, {reach, height, reach}, 0.1, Palette::paleWood); });
  }
  DrawBlock(shape, {0, 3.25, -0.1}, {0.4, 0.35, 0.9}, Palette::darkIron);
  DrawBlock(shape, {0, 3.2, -1.1}, {0.06, 0.7, 0.8}, Palette::redCloth);
  DrawBasin(shape, {0, 0, 0}, 0.5, 0.5, ashlar, Kit::Glowing(0x44B4C0, 0.4f));
});
const Kit::Model windPumpWheelModel("WindPumpWheel", [](Shape& shape) {
  for (float turn = 0; turn < 360; turn += 45) {
    shape.At({.Turn = {0, 0, turn}},
             [&] { DrawBlock(shape, {0, 0.25, 0}, {0.42, 0.95, 0.05}, Palette::fur, {0, 18, 0}); });
  }
  // The block is placed by its foot, so -0.14 centres it on the origin, about which the eight
  // blades are set and the wheel turns.
  DrawBlock(shape, {0, -0.14, 0}, {0.28, 0.28, 0.2}, Palette::redCloth);
});

const Kit::Model panFlagModel("PanFlag", [](Shape& shape) { DrawFlag(shape, {0, 0, 0}, 3, Palette::redCloth); });

const Kit::Model boilingHouseModel("BoilingHouse", [](Shape& shape) {
  constexpr Style brick{.Grade = Grade::Brick, .Tiles = slates};
  // The quarter turn lays the depth of 6.8 along x, so the front wall is at z 1.6 and the ends at
  // 3.4 to either side. The openings and chimneys below are placed by those numbers.
  DrawHouse(shape, {{0, 0, 0}, {0, 90, 0}}, {3.2, 2, 6.8}, brick);
  DrawBlock(shape, {0, 0, 1.75}, {1.9, 1.9, 0.1}, Palette::ink);
  shape.BothSides([&] {
    DrawBlock(shape, {1.05, 0, 1.8}, {0.24, 2.1, 0.24}, Palette::sandstone.Light);
    shape.Box({2.2, 0.75, 1.72}, {1, 0.8, 0.14}, Kit::Glowing(0xFF8C28), {.Bevel = 0, .Taper = 0.7});
    shape.Box({2.2, 0.72, 1.8}, {0.08, 0.8, 0.06}, Palette::darkIron, {.Bevel = 0});
    DrawRoundMasonry(shape, {4.2, 0, 0.9}, 0.85, 3.8, bricks, 0.72);
    DrawRoundMasonry(shape, {4.2, 3, 0.9}, 0.74, 0.4, ashlar);
    // The embers lie 0.1 below the chimney's top at 3.8, so they glow from within the mouth.
    DrawEmbers(shape, {4.2, 3.7, 0.9}, 1.1);
  });
  DrawBlock(shape, {0, 1.95, 1.78}, {2.4, 0.26, 0.26}, Palette::sandstone.Light);
});

// What the sand has left of a tower: its last storey, and a dome.
const Kit::Model buriedTowerModel("BuriedTower", [](Shape& shape) {
  constexpr Shades adobe{0xC08454, 0xF0C890};
  // Tower, dome and windows sink and lean as one. The sand is drawn after this block and so stays
  // level, covering a corner of the foot.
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
  // The dark slab lies 0.01 above the cap, which ends at 1.68. On the same height the two faces
  // would flicker; like this it looks like an open flue.
  DrawBlock(shape, {0, 1.69, 0}, {0.6, 0.02, 0.6}, Palette::ink);
  shape.Blob({0.3, -0.05, 0.5}, {0.9, 0.4, 0.7}, {0xC09464, 0xDCBC84}, {.Jitter = 0.05, .IsFine = true});
});

}  // namespace
}  // namespace Game::Places
