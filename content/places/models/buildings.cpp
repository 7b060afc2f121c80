/*
 * Draws the houses, ruins and workplaces of the game's places, along with loose parts such as a
 * wheel, millstones and a well. Each model pairs a name with a function that builds it out of
 * simple solids on a Shape. The stone houses share one body, which in turn calls the chimney;
 * walls, roofs, doors and windows come from helpers that are not drawn here. Heights are mostly
 * reckoned from the ground at y = 0, with the front towards +z, and what leans or is sunk gets
 * drawn inside a shape.At that moves the whole of it.
 */
#include "content/places/models/masonry.h"

namespace Game::Places {

// Stacks whole blocks of 0.4, so the height is rounded up: 2 gives five blocks, while 1 gives
// three and ends at 1.2. Only the top one is bevelled, as the others would show gaps at their
// joints.
static void DrawChimney(Shape& shape, Vector3 foot, float height, Shades stones) {
  for (float level = 0; level < height; level += 0.4f) {
    shape.Box(foot + Vector3(0, level + 0.2f, 0), {0.72, 0.4, 0.72}, stones.At(shape.Random(0.3, 1)),
              {.Bevel = level + 0.4f < height ? 0 : 0.05f, .Turn = shape.Scatter({0, 6, 0})});
  }
  // The dark lid stands for the flue. It has to use the same rounding as the blocks, or it would
  // sink into the last one.
  shape.Box(foot + Vector3(0, std::ceil(height / 0.4f) * 0.4f, 0), {0.44, 0.03, 0.44}, Palette::ink, {.Bevel = 0});
}

// Size is width, height of the walls and depth. The chimney starts at the top of the walls and
// rises through the roof, and the third window sits in the gable half a metre above them. There is
// no door: a caller adds its own, as the watermill does at z = 1.8, half its depth.
static void DrawStoneHouse(Shape& shape, Vector3 size, RoofForm roof, Paint pane) {
  DrawWalls(shape, size, fieldstone);
  DrawGables(shape, size, Palette::wood);
  DrawRoof(shape, size, roof);
  DrawChimney(shape, {-size.x * 0.27f, size.y, -0.6}, 2, fieldstone);
  shape.BothSides([&] { DrawWindow(shape, {size.x * 0.32f, 1.3, size.z / 2}, pane); });
  DrawWindow(shape, {0, size.y + 0.5f, size.z / 2}, pane);
}

// Its door is a passage of its own.
static const Model tollHouseModel("TollHouse", [](Shape& shape) {
  DrawStoneHouse(shape, {4.6, 2.3, 3.6}, {{0x38485C, 0x5C7490}, Palette::snow}, Palette::lamplight);
});

static const Model watermillModel("Watermill", [](Shape& shape) {
  DrawStoneHouse(shape, {4.2, 2.6, 3.6}, {.Missing = 0.22}, 0x283848);
  DrawDoor(shape, {0, 0, 1.8}, 0x4C7848);
});

static const Model millWheelModel("WaterWheel", [](Shape& shape) {
  shape.BothSides([&] { DrawWheel(shape, {0.36, 0, 0}, 1.5, Palette::bark); });
  // Around repeats about the upright axis, so the ring of paddles is laid on its side to turn
  // about x like the axle. Their length of 0.86 then reaches past both rims at 0.36.
  shape.At({.Turn = {0, 0, 90}},
           [&] { shape.Around(12, [&] { DrawPlank(shape, {0, 0, 1.45}, {0.07, 0.86, 0.55}, greyBoards); }); });
  shape.Rod({-1.2, 0, 0}, {1.2, 0, 0}, 0.13, Palette::bark);
});

// One leans on the other.
static const Model millstonesModel("Millstones", [](Shape& shape) {
  constexpr Shades grit{0x6C7080, 0xB8BCC8};
  // Drawn around its own middle, from -0.15 to 0.15, so that a stone can be tilted in place.
  // Raised by 0.15, the first one lies flat on the ground.
  const auto drawStone = [&] {
    shape.Lathe({0, -0.15, 0}, {{0.72, 0, grit.Dark}, {0.72, 0.28, grit.At(0.7)}, {0.18, 0.3, grit.Light}},
                {.Sides = 12});
    shape.Lathe({0, 0.14, 0}, {{0.18, 0, Palette::ink}, {0, 0.01, Palette::ink}}, {.Sides = 8});
  };
  shape.At({{0.2, 0.15, 0}, {0, 20, 0}}, drawStone);
  shape.At({{-0.55, 0.62, 0.1}, {0, 0, 62}}, drawStone);
});

static const Model burntHouseModel("BurntHouse", [](Shape& shape) {
  constexpr Shades charred{0x282024, 0x54403A};
  shape.Box({0, 0.05, 0}, {5.2, 0.3, 3.8}, 0x585458, {.Bevel = 0.08});
  // The row is a float so that row / 5 keeps its fraction: the share of char grows from 0.3 in the
  // lowest row to 0.9 in the fourth.
  for (float row = 0; row < 7; ++row) {
    const float height = 0.35f + row * 0.28f;
    const auto log = [&](Vector3 from, Vector3 to) {
      shape.Rod(from, to, 0.16, Palette::logs.Dark.Towards(charred.At(shape.Random()), 0.3f + row / 5),
                {.Cut = charred.Dark});
    };
    // One end of each log stays at the corner while the other draws back further with every row,
    // which gives the broken slope. By the seventh row it ends between -1.4 and 1.
    log({2.6, height, -1.6}, {-2.6f + row * shape.Random(0.2, 0.6), height, -1.6});
    // The side walls sit 0.13 higher, about half a row, so that the logs cross at the corners
    // instead of running through each other.
    log({2.3, height + 0.13f, -1.9}, {2.3, height + 0.13f, 1.9f - row * shape.Random(0.1, 0.35)});
    if (row < 4) log({-2.3, height + 0.13f, -1.9}, {-2.3, height + 0.13f, 1.9f - row * shape.Random(0.4, 0.9)});
    // The front has three short rows on the right only, which leaves the house open to view.
    if (row < 3) log({2.6, height, 1.6}, {0.6f + row * 0.4f, height, 1.6});
  }
  for (const float z : {-1.5f, -0.5f, 0.6f}) {
    // Only the rafter at -1.5 still points up, to 3.5; the other two have fallen and end near the
    // floor.
    shape.Rod({2.4, 2.1, z}, {shape.Random(-1.6, 0), z < -1 ? 3.5f : 0.3f, z + shape.Random(0, 0.7)}, 0.11,
              charred.At(shape.Random()), {.Sides = 4});
  }
  for (int i = 0; i < 16; ++i) {
    const Vector3 place = Vector3(0, 0.26, 0) + shape.Scatter({1.9, 0.04, 1.4});
    // Every third plank has the colour of the roof, and every second one gets an ember beside it.
    // They lie around 0.26, just over the floor, whose top is at 0.2.
    DrawPlank(shape, place, {0.6, 0.07, 0.42}, i % 3 == 0 ? Palette::roof : charred, shape.Scatter({15, 90, 15}));
    if (i % 2 == 0) {
      shape.Blob(place + shape.Scatter({0.3, 0, 0.3}), 0.1, {Kit::Glowing(0xE03810), Kit::Glowing(0xFFA030)});
    }
  }
  DrawChimney(shape, {-1.5, 0, -1.1}, 3.6, {0x403C44, 0x8C8890});
});

static const Model chapelModel("Chapel", [](Shape& shape) {
  constexpr Vector3 nave{3.8, 2.4, 4.4};
  constexpr Shades mossy{0x485C5C, 0x94A49C}, slate{0x305858, 0x5C8C7C};
  // Sunk by 0.3 because it leans: the raised side would otherwise show a gap above the ground.
  shape.At({{0, -0.3, 0}, {2, 0, 5}}, [&] {
    DrawWalls(shape, nave, mossy);
    DrawGables(shape, nave, mossy.At(0.7));
    DrawRoof(shape, nave, {.Tiles = slate, .Missing = 0.25});
    DrawDoor(shape, {-0.3, 0.2, 2.2}, 0x6C3C34);
    // A short, thick rod through the gable at z = 2.2 makes a round window that shows 0.06 in
    // front of it.
    shape.Rod({0, 2.8, 2.1}, {0, 2.8, 2.26}, 0.38, Kit::Glowing(0x70E8C8, 0.7), {.Sides = 8});
  });
});

// It stands by itself, and its bell is the first that one sees of the place.
static const Model bellTowerModel("BellTower", [](Shape& shape) {
  constexpr Shades slate{0x305858, 0x5C8C7C};
  constexpr Paint bronze = Palette::gold;
  shape.At({{0, -0.3, 0}, {-3, 0, 5}}, [&] {
    DrawWalls(shape, {2.3, 1.2, 2.3}, {0x485C5C, 0x94A49C});
    // The posts reach from 1.15 to 3.65, so they stand slightly inside the wall below and the roof
    // above, and no seam is seen.
    shape.Around(4, [&] { shape.Box({0.95, 2.4, 0.95}, {0.2, 2.5, 0.2}, Palette::bark, {.Bevel = 0}); });
    shape.Box({0, 3.5, 0}, {2.1, 0.2, 0.24}, Palette::wood, {.Bevel = 0});
    shape.Lathe({0, 1.75, 0},
                {{0.92, 0, bronze.Times(0.75)},
                 {0.78, 0.18, bronze},
                 {0.58, 0.5, bronze.Times(0.9)},
                 {0.48, 1.1, bronze},
                 {0.28, 1.4, bronze.Times(1.15)},
                 {0, 1.48, bronze}},
                {.Sides = 12});
    // The clapper hangs with its middle just below the rim at 1.75, so that it can be seen from
    // the ground.
    shape.Blob({0, 1.72, 0}, 0.2, {Palette::darkIron, Palette::steel});
    // Four sides turn the lathe's cone into a pointed, square roof.
    shape.Lathe({0, 3.6, 0},
                {{0, 0, slate.Dark}, {1.5, 0, slate.Dark}, {0.6, 0.5, slate.At(0.6)}, {0, 1.2, slate.Light}},
                {.Sides = 4});
  });
});

static const Model stiltHutModel("StiltHut", [](Shape& shape) {
  constexpr Shades thatch{0x6C6034, 0xC8B060};
  constexpr float deck = 0.95f;
  // The stilts begin 0.6 below the ground, for uneven or flooded places, and end as posts 0.6
  // above the deck.
  shape.Around(
      4, [&] { shape.Rod({1.7, -0.6, 1.7}, {1.7, deck + 0.6f, 1.7}, 0.12, Palette::bark, {.Cut = Palette::cutWood}); });
  for (float z = -1.8f; z < 2; z += 0.4f) DrawPlank(shape, {0, deck, z}, {shape.Random(3.7, 4), 0.1, 0.37}, greyBoards);
  shape.At({{0, deck, -0.4}}, [&] {
    shape.Around(4, [&] {
      // Six planks from -1.1 to 1.1. The step of 0.44 leaves 0.02 between planks of 0.42; the
      // limit lies past 1.1 so that the last is drawn.
      for (float x = -1.1f; x < 1.2f; x += 0.44f) DrawPlank(shape, {x, 1, 1.27}, {0.42, 2, 0.1}, {0x5C4434, 0x8C6C48});
    });
    DrawDoor(shape, {0.5, 0, 1.3}, 0x4C8C7C);
    DrawWindow(shape, {-0.7, 1.05, 1.3});
    for (const float tier : {0.f, 1.f, 2.f}) {
      // Each tier starts half a metre higher and is 0.62 narrower: radii of 2.15, 1.53 and 0.91.
      shape.Lathe({0, 1.85f + tier * 0.5f, 0},
                  {{0, 0.1, thatch.Dark},
                   {2.15f - tier * 0.62f, 0, thatch.At(0.5f + tier * 0.2f), 0.1},
                   {0, 1.3f - tier * 0.15f, thatch.At(tier * 0.5f)}},
                  {.Sides = 16, .Jitter = 0.04});
    }
  });
  for (const float step : {0.f, 1.f, 2.f}) {
    // The steps go down and outwards from the deck, centred on x = 0.5 like the door.
    DrawPlank(shape, {0.5, 0.7f - step * 0.27f, 2.15f + step * 0.25f}, {1, 0.08, 0.3}, greyBoards);
  }
});

static const Model adobeHouseModel("AdobeHouse", [](Shape& shape) {
  DrawWalls(shape, {4, 2.3, 3}, adobe);
  // A half turn repeats both boxes, so two of them make the parapet on all four sides.
  shape.Around(2, [&] {
    shape.Box({0, 2.4, 1.4}, {4.1, 0.36, 0.3}, adobe.Light, {.Bevel = 0.08});
    shape.Box({1.9, 2.4, 0}, {0.3, 0.36, 2.9}, adobe.Light, {.Bevel = 0.08});
  });
  for (const float x : {-1.5f, -0.5f, 0.5f, 1.5f}) Kit::DrawLog(shape, {x, 2.05, 1.3}, {x, 2.05, 1.85}, 0.09);
  shape.Lathe({0.7, 2.3, -0.1},
              {{1.05, 0, 0x24788C},
               {0.95, 0.5, 0x30A0B0},
               {0.55, 0.95, 0x58C4C4},
               {0.06, 1.15, 0x80DCD0},
               {0, 1.5, Palette::gold}},
              {.Sides = 10});
  DrawDoor(shape, {-0.7, 0, 1.5}, 0x2C88A0);
  DrawWindow(shape, {1, 1.25, 1.5}, 0x382830);
});

static const Model buriedHouseModel("BuriedHouse", [](Shape& shape) {
  constexpr Vector3 size{3.6, 2, 3.6};
  // Only 0.7 of the 2 m walls stays above the sand, and the gable window at 2.35 ends up 1.05
  // above it.
  shape.At({{0, -1.3, 0}, {4, 0, -6}}, [&] {
    DrawWalls(shape, size, adobe);
    DrawGables(shape, size, adobe.At(0.8));
    DrawRoof(shape, size, {});
    DrawWindow(shape, {0, 2.35, 1.8}, 0x382830);
    DrawChimney(shape, {-1, 2, -0.5}, 2, Palette::sandstone);
  });
  shape.Blob({1.6, -0.1, -0.3}, {1.5, 1.25, 2.4}, Kit::Shades(0xC09464, 0xDCBC84), {.Jitter = 0.05, .IsFine = true});
});

static void DrawOven(Shape& shape, Shades clay) {
  // The outline climbs the outside to 2.3, crosses the rim and dips to 2.1 in the middle, so the
  // glow lies sunk in the mouth.
  shape.Lathe({0, 0, 0},
              {{1.25, 0, clay.Dark},
               {1.2, 0.7, clay.At(0.5)},
               {0.9, 1.4, clay.At(0.8)},
               {0.4, 1.8, clay.Light},
               {0.34, 2.3, clay.At(0.3)},
               {0.24, 2.3, 0x302428},
               {0, 2.1, Kit::Glowing(0xFF7020)}},
              {.Sides = 10, .Jitter = 0.03});
  shape.Box({0, 0.45, 1.1}, {1, 0.95, 0.5}, clay.At(0.35), {.Bevel = 0.1, .Taper = 0.75});
  // Its front stands 0.02 proud of the clay behind it, which keeps the two faces from flickering.
  shape.Box({0, 0.38, 1.35}, {0.56, 0.56, 0.04}, Kit::Glowing(0xFF8C28), {.Bevel = 0, .Taper = 0.7});
}
static const Model kilnModel("BrickKiln", [](Shape& shape) { DrawOven(shape, {0x884430, 0xD89468}); });

static const Model sawShedModel("SawShed", [](Shape& shape) {
  constexpr Vector3 size{3.4, 2.1, 2.6};
  shape.Around(2, [&] {
    shape.BothSides([&] { shape.Box({1.55, 1.05, 1.2}, {0.22, 2.1, 0.22}, Palette::bark); });
    shape.Box({0, 2.05, 1.2}, {3.5, 0.2, 0.2}, Palette::wood);
  });
  DrawRoof(shape, size, {.Tiles = {0x587048, 0x8C9C58}});
  // These supports reach up to 0.7 and the log's underside lies at 0.62, so it rests in them
  // without a gap.
  for (const float z : {-0.6f, 1.9f}) DrawPlank(shape, {0, 0.35, z}, {1.1, 0.7, 0.16});
  Kit::DrawLog(shape, {0, 0.95, -1.2}, {0, 0.95, 2.5}, 0.33);
  // The blade's lower edge is near 1.17 and the top of the log at 1.28, so the saw stands in its
  // cut.
  shape.At({{0, 1.35, 2}, {0, 0, 12}}, [&] {
    shape.Plate({{-0.9, 0.12}, {0.9, 0.12}, {0.7, -0.18}, {-0.7, -0.18}}, Palette::steel,
                {.Thickness = 0.03, .Edge = Palette::edge});
    shape.BothSides([&] { shape.Rod({0.9, -0.1, 0}, {0.9, 0.42, 0}, 0.05, Palette::redCloth); });
  });
});

// Two metres of wall each, along x.
static const Model ruinWallModel("RuinedWall", [](Shape& shape) { DrawBlockWall(shape, 2, 1.6, fieldstone, 0.8); });
static const Model adobeWallModel("AdobeWall", [](Shape& shape) { DrawBlockWall(shape, 2, 1.6, adobe, 0.4); });

static const Model cutBlocksModel("CutBlocks", [](Shape& shape) {
  // The third block lies at 1.05, one block height of 0.7 above the others, and bridges the two.
  for (const Vector3 place : {Vector3(-0.5, 0.35, 0), Vector3(0.5, 0.35, 0.15), Vector3(0, 1.05, 0)}) {
    shape.Box(place, {0.92, 0.7, 0.9}, Shades(0x78A8CC, 0xB8E0F4).At(shape.Random()),
              {.Bevel = 0.07, .Turn = shape.Scatter({0, 12, 0})});
  }
});

static const Model oldWellModel("OldWell", [](Shape& shape) {
  for (const float course : {0.f, 1.f}) {
    // Nine stones are 40 degrees apart, so turning the second course by 20 sets its joints over
    // the middles of the first.
    shape.At({{0, 0.2f + course * 0.38f, 0}, {0, course * 20, 0}}, [&] {
      shape.Around(9, [&] {
        shape.Box({0, 0, 0.85}, {0.64, 0.38, 0.36}, Palette::sandstone.At(shape.Random(0.3, 1)), {.Bevel = 0.05});
      });
    });
  }
  // The radius of 0.8 runs into the stones, whose inner faces are at 0.67, and so hides the edge
  // of the disc.
  shape.Lathe({0, 0.5, 0}, {{0.8, 0, 0x483028}, {0, 0, Palette::ink}});  // above the grass
  shape.BothSides([&] { shape.Box({0.95, 1.1, 0}, {0.17, 2.2, 0.17}, greyBoards.At(0.5)); });
  Kit::DrawLog(shape, {-1.2, 1.95, 0}, {1.2, 1.95, 0}, 0.11);
  shape.Rod({0, 1.95, 0.1}, {0, 1.3, 0.1}, 0.03, Palette::hemp, {.Sides = 3});
  shape.At({.Position = {0, 0.95, 0.1}, .Scale = 0.55}, [&] { Kit::DrawBarrel(shape); });
});

}  // namespace Game::Places
