// What keeps a settlement alive: the well, the garden and the storehouse.

#include "content/buildings/neighbours.h"
#include "content/buildings/trade.h"
#include "content/kit/scenery/pieces.h"

namespace Game::Buildings {
namespace {

// Draws the well, the garden and the storehouse, which gain parts as the grade rises and swap
// others to make room. The cistern's place and height are shared, because its masonry is drawn in
// one step and the turning wheel is hung on it in another. The garden works from a list of beds:
// the same list gives the soil and shoots of the building and the ripe crops of its goods, so the
// two line up plant by plant.
constexpr Vector3 cisternPlace{-0.95, 0, -0.95};

const Kit::Model windWheelModel("WindWheel", [](Shape& shape) {
  for (int blade = 0; blade < 8; ++blade) {
    shape.At({.Turn = {0, 0, 45 * blade}}, [&] {
      shape.Box({0, 0.52, 0}, {0.12, 0.8, 0.03}, blade % 2 == 0 ? Palette::fur : Palette::redCloth,
                {.Bevel = 0, .Turn = {0, 20, 0}, .Taper = 3});
    });
  }
  DrawBeam(shape, {0, 0, -0.6}, {0, 0, 0.1}, 0.22, Palette::darkIron);
});

// DrawCistern builds the stone up to this height and EnlivenWell hangs the wheel 1 above it, so
// both must ask here.
float CisternHeight(const Style& style) {
  return style.Has(Grade::Grand) ? 2.4f : 1.6f;
}

void DrawCistern(Shape& shape, const Style& style) {
  const float height = CisternHeight(style);
  DrawRoundMasonry(shape, {0, 0, 0}, 0.8, height, style.Stone(), 0.85);
  if (style.Has(Grade::Grand)) {
    DrawRoundMasonry(shape, {0, height, 0}, 0.85, 1.1, {0xA85C30, 0xE09458});
    DrawSpire(shape, {0, height + 1.1f, 0}, 1, 1.3, style, 10);
  } else {
    DrawKeg(shape, {0, height, 0}, 1.7, wellWater);
  }
  // The pipe starts inside the wall, so no gap shows. Its mouth is 1.7 in front of the cistern's
  // middle, which puts the falling water near z 0.75, within the basin that DrawWell sets at z
  // 1.05 with a radius of 0.6. The water ends at 0.3, below the rim at 0.45.
  shape.Limb({{0, height - 0.3f, 0.5}, {0, height - 0.3f, 1.5}, {0, 0.9, 1.7}}, 0.1, Palette::copper, {.Sides = 5});
  DrawBeam(shape, {0, 0.3, 1.72}, {0, 0.9, 1.7}, 0.1, wellWater);
}

void DrawWellHead(Shape& shape, const Style& style) {
  DrawBasin(shape, {0, 0, 0}, 1, 0.75, style.Stone(), wellWater);
  const float height = style.Has(Grade::Timber) ? 2.3f : 1.9f;
  shape.BothSides([&] { DrawBlock(shape, {0.92, 0, -0.2}, {0.2, height, 0.2}, Palette::wood); });
  DrawTimber(shape, {-1.15, 1.65, -0.2}, {1.15, 1.65, -0.2}, 0.11);
  shape.Rod({-0.25, 1.65, -0.2}, {0.25, 1.65, -0.2}, 0.18, Palette::hemp);
  DrawBeam(shape, {0, 1.65, -0.05}, {0, 1.2, -0.05}, 0.05, Palette::hemp);
  DrawKeg(shape, {0, 0.85, -0.05}, 0.4, wellWater);
  shape.Limb({{1.15, 1.65, -0.2}, {1.18, 1.3, -0.05}, {1.45, 1.3, -0.05}}, 0.05, Palette::darkIron, {.Sides = 4});
  if (style.Has(Grade::Timber)) {
    // The roof's long side is given along z, so a quarter turn lays it along the line of the two
    // posts. It starts at their top.
    shape.At({{0, height, -0.2}, {0, 90, 0}}, [&] { DrawRoof(shape, {0, 0, 0}, {0.9, 0.5, 1.7}, style); });
  }
}

void DrawWell(Shape& shape, const Style& style) {
  DrawYard(shape, 3.8, style);
  const bool hasCistern = style.Has(Grade::Brick);
  // The cistern takes the back left corner, so the well head moves forward to the right and
  // shrinks from 1.05 to 0.9.
  shape.At({hasCistern ? Vector3(0.6, 0, 0.55) : Vector3(0.1, 0, -0.1), {}, hasCistern ? 0.9f : 1.05f},
           [&] { DrawWellHead(shape, style); });
  if (hasCistern) shape.At({cisternPlace}, [&] { DrawCistern(shape, style); });
  if (style.Has(Grade::Plaster)) DrawBasin(shape, {-1.1, 0, 1.05}, 0.6, 0.45, fieldstone, wellWater);
  if (!style.Has(Grade::Plaster)) DrawKeg(shape, {-1.1, 0, 1.1}, 0.5, wellWater);
  // This keg goes when the cistern comes, because the well head then moves into its corner.
  if (style.Has(Grade::Timber) && !hasCistern) DrawKeg(shape, {1.3, 0, 1.15}, 0.85, wellWater);
}

void EnlivenWell(const Works& works, const Style& style) {
  // No cistern is drawn below Brick, and the wheel would hang in the air.
  if (!style.Has(Grade::Brick)) return;
  Turn(works.Always, Kit::Place(works.Always, "WindWheel", {cisternPlace + Vector3(0, CisternHeight(style) + 1, 1.1)}),
       50);
}

// The well is the start of each map that he draws.
void SettleIvo(BuildingComponent& building, const Style&) {
  SettleNeighbour(*PlotOf(building).FindChild("Lift"), "Ivo", {{1.3f, 0, 1.2f}, towardsCamera});
}

const Building well({.Name = "Well",
                     .Grades = allGrades,
                     .Tiles = blueTiles,
                     .Draw = DrawWell,
                     .Enliven = EnlivenWell,
                     .Equip = SettleIvo});

void DrawTurnip(Shape& shape) {
  shape.Lathe({0, 0, 0}, {{0.13, 0, Palette::fur}, {0.19, 0.13, 0xD060A8}, {0, 0.28, 0xA83C8C}}, {.Sides = 5});
  shape.Lathe({0, 0.22, 0}, {{0, 0, 0x2A6A44}, {0.27, 0.2, 0x8CCC50, 0.65}, {0, 0.14, 0x3C8C44}},
              {.Sides = 8, .Turn = shape.Scatter({8, 90, 0})});
}

void DrawPumpkin(Shape& shape) {
  shape.Lathe({0, 0, 0}, {{0.18, 0, 0xC85A1C}, {0.3, 0.16, 0xF08024}, {0.2, 0.35, 0xFFA840}, {0, 0.33, 0xC86820}},
              {.Sides = 7});
  DrawBlock(shape, {0, 0.3, 0}, {0.07, 0.16, 0.07}, 0x3C7C3C);
}

void DrawWheat(Shape& shape) {
  shape.Lathe({0, 0, 0},
              {{0.2, 0, thatch.Dark}, {0.12, 0.35, thatch.At(0.4)}, {0.36, 0.72, 0xFFD860, 0.4}, {0, 0.9, 0xFFE080}},
              {.Sides = 8, .Jitter = 0.1});
}

void DrawShoot(Shape& shape) {
  shape.Lathe({0, -0.01, 0}, {{0.02, 0, 0x2A6A44}, {0.12, 0.12, 0x8CCC50, 0.65}, {0, 0.06, 0x3C8C44}}, {.Sides = 6});
}

using Plant = void (*)(Shape& shape);

// A row of plants along x, with Middle at ground level. Ripe is what DrawCrops puts there; the bed
// itself shows shoots, whatever it will bear. Being a plain function pointer, Ripe cannot take a
// lambda that captures.
struct Bed {
  Vector3 Middle;
  int Plants;
  Plant Ripe;
};

// Both DrawGarden and DrawCrops call this, so a bed gets its soil and its crops from one entry.
// The wheat goes at Brick, when the glasshouse takes its place at the back.
std::vector<Bed> BedsOf(const Style& style) {
  std::vector<Bed> beds{{{0, 0, 1.2}, 5, DrawTurnip},
                        {{0, 0, 0.1}, 5, style.Has(Grade::Plaster) ? DrawPumpkin : DrawTurnip}};
  if (style.Has(Grade::Timber) && !style.Has(Grade::Brick)) beds.push_back({{0.6, 0, -1.05}, 3, DrawWheat});
  return beds;
}

void DrawPlants(Shape& shape, const Bed& bed, Plant drawPlant) {
  for (int i = 0; i < bed.Plants; ++i) {
    // Centres the row on the bed with a spacing of 0.6: five plants stand at -1.2, -0.6, 0, 0.6
    // and 1.2, three at -0.6, 0 and 0.6. The height of 0.25 sinks them 0.01 into the soil, whose
    // top is at 0.26.
    shape.At({bed.Middle + Vector3((i + 0.5) * 0.6 - bed.Plants * 0.3, 0.25, 0), {}, shape.Random(0.9, 1.2)},
             [&] { drawPlant(shape); });
  }
}

void DrawCrops(Shape& shape, const Style& style) {
  for (const Bed& bed : BedsOf(style)) DrawPlants(shape, bed, bed.Ripe);
}

void DrawBed(Shape& shape, const Bed& bed, const Style& style) {
  const float length = 0.62f * static_cast<float>(bed.Plants);
  if (style.Has(Grade::Timber)) {
    DrawBlock(shape, bed.Middle, {length + 0.2f, 0.2, 0.92},
              style.Has(Grade::Plaster) ? style.Stone().At(0.8) : Palette::paleWood);
  }
  shape.Box(bed.Middle + Vector3(0, 0.13, 0), {length + 0.08f, 0.26, 0.8}, soil, {.Bevel = 0, .Taper = 0.92});
  DrawPlants(shape, bed, DrawShoot);
}

void DrawScarecrow(Shape& shape) {
  DrawBeam(shape, {0, 0, 0}, {0, 1.6, 0}, 0.09);
  DrawBeam(shape, {-0.7, 1.35, 0}, {0.7, 1.42, 0}, 0.1, thatch.Light);
  DrawBlock(shape, {0, 1.26, 0}, {1, 0.24, 0.2}, Palette::redCloth);
  shape.Box({0, 1.05, 0}, {0.55, 0.7, 0.24}, Palette::redCloth, {.Bevel = 0, .Taper = 0.7});
  shape.Blob({0, 1.72, 0}, 0.24, Palette::fur);
  shape.Lathe({0, 1.85, 0}, {{0.42, 0, thatch.Light}, {0.18, 0.08, thatch.Dark}, {0, 0.36, thatch.Light}},
              {.Turn = {-12, 0, 8}});
}

void DrawGlasshouse(Shape& shape) {
  constexpr Shades glass{Kit::Glowing(0x58A898, 0.3), Kit::Glowing(0xB8E8E4, 0.3)};
  DrawMasonry(shape, {0, 0, 0}, {2.2, 0.4, 1.2}, bricks);
  // Draws one long side, half the roof and one gable; the half turn adds the rest. The roof panes
  // start at y 1.2, rise by 0.55 and go back by 0.56, so the two slopes meet at the ridge, at y
  // 1.75 and z 0.
  shape.Around(2, [&] {
    DrawPanel(shape, {-1.05, 0.4, 0.56}, {2.1, 0, 0}, {0, 0.8, 0}, glass);
    DrawPanel(shape, {-1.05, 1.2, 0.56}, {2.1, 0, 0}, {0, 0.55, -0.56}, glass);
    DrawPanel(shape, {1.05, 0.4, 0.56}, {0, 0, -1.12}, {0, 0.8, 0}, glass);
    shape.Triangle({{1.05, 1.2, 0.56}, glass.Light}, {{1.05, 1.2, -0.56}, glass.Light}, {{1.05, 1.75, 0}, glass.Light});
    for (const float rib : {-1.05f, -0.35f, 0.35f, 1.05f}) {
      shape.Limb({{rib, 0.4, 0.56}, {rib, 1.2, 0.56}, {rib, 1.75, 0}}, 0.06, Palette::fur, {.Sides = 3});
    }
  });
  DrawBeam(shape, {-1.15, 1.77, 0}, {1.15, 1.77, 0}, 0.11, Palette::fur);
}

void DrawGarden(Shape& shape, const Style& style) {
  DrawYard(shape, 3.8, {});
  for (const Bed& bed : BedsOf(style)) DrawBed(shape, bed, style);
  // The back right corner is filled at each grade: a sack and a keg at first, the wheat bed from
  // BedsOf at Timber and Plaster, then the glasshouse.
  if (style.Has(Grade::Brick)) {
    shape.At({{0.55, 0, -1.15}}, [&] { DrawGlasshouse(shape); });
  } else if (!style.Has(Grade::Timber)) {
    DrawSack(shape, {1.1, 0, -1.05});
    DrawKeg(shape, {0.4, 0, -1.1}, 0.5, wellWater);
  }
  shape.At({{-1.15, 0, -1.05}, {0, 12, 0}}, [&] { DrawScarecrow(shape); });
  for (const float post : {-1.7f, -0.57f, 0.57f, 1.7f}) {
    DrawBlock(shape, {post, 0, -1.8}, {0.12, 0.85, 0.12}, Palette::wood);
  }
  for (const float rail : {0.35f, 0.68f}) {
    DrawBeam(shape, {-1.8, rail, -1.8}, {1.8, rail, -1.8}, 0.08, Palette::cutWood);
  }
}

const Building garden({.Name = "Garden",
                       .Grades = {Grade::Thatch, Grade::Timber, Grade::Plaster, Grade::Brick},
                       .Draw = DrawGarden,
                       .DrawGoods = DrawCrops});

void DrawStorehouse(Shape& shape, const Style& style) {
  DrawYard(shape, 3.8, style);
  const float height = style.Has(Grade::Plaster) ? 2.2f : 1.4f;
  DrawHouse(shape, {{0, 0, -0.6}}, {2.7, height, 1.9}, style);
  DrawDoor(shape, {0, 0, 0.4}, style.Has(Grade::Plaster) ? 1.3f : 0.9f, Palette::redCloth);
  shape.At({{0.95, 0, 1.25}, {0, -14, 0}, 1.1}, [&] { Kit::DrawChest(shape); });
  DrawCrate(shape, {-1.25, 0, 1.05}, 0.75);
  DrawSack(shape, {-0.6, 0, 1.4});
  if (!style.Has(Grade::Plaster)) return;
  DrawCrate(shape, {-1.25, 0.75, 1}, 0.55);
  // The beam starts at z 0.2, behind the house front at 0.35, so it seems to grow out of the wall.
  // Rope and sack share z 1 and hang clear of the door.
  DrawBeam(shape, {0, 2.95, 0.2}, {0, 2.95, 1.1}, 0.14);
  DrawBeam(shape, {0, 2.95, 1}, {0, 2.4, 1}, 0.04, Palette::hemp);
  DrawSack(shape, {0, 1.8, 1});
}

const Building storehouse({.Name = "Stash",
                           .Grades = {Grade::Thatch, Grade::Plaster},
                           .Tiles = {0xA86828, 0xE8A440},
                           .Draw = DrawStorehouse});

}  // namespace
}  // namespace Game::Buildings
