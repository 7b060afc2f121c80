// Walls and pillars. There are hundreds, so each has few triangles.

#include "content/buildings/measures.h"
#include "content/buildings/trade.h"
#include "engine/scene/scene.h"
#include "game/homebase/buildings/building_component.h"

namespace Game::Buildings {
namespace {

// Draws walls, pillars and gates, the first two in a wooden and a stone look. A wall fills its
// cell along z so that neighbours meet, and it gives its component a template for the posts, which
// picks a ready model by the wall's level. The gates are models with no grade to follow, and the
// shut leaves are sized to fit between the gate posts.
const std::vector<Grade> wallGrades{Grade::Thatch, Grade::Brick};

void DrawWall(Shape& shape, const Style& style) {
  if (style.Has(Grade::Brick)) {
    DrawMasonry(shape, {0, 0, 0}, {0.42, 1.1, cellSize}, bricks);
    DrawBlock(shape, {0, 1.1, 0}, {0.56, 0.14, cellSize}, fieldstone.At(0.8));
    // The cap ends at 1.1 + 0.14 = 1.24, where these blocks begin.
    for (const float along : {-0.4f, 0.4f}) DrawBlock(shape, {0, 1.24, along}, {0.46, 0.28, 0.42}, fieldstone.Light);
    return;
  }
  for (const float along : {-0.8f, -0.4f, 0.f, 0.4f, 0.8f}) {
    DrawStake(shape, {0, 0, along}, shape.Random(1.35, 1.7), 0.22);
  }
  DrawBlock(shape, {0, 0.62, 0}, {0.5, 0.12, cellSize}, 0xC49858);
}

// A post tops the wall beside it: the stake is 2 high against 1.7 at most, and the stone block
// reaches 1.55 against 1.52 for the blocks on the wall.
void DrawWallPost(Shape& shape, const Style& style) {
  if (!style.Has(Grade::Brick)) return DrawStake(shape, {0, 0, 0}, 2, 0.28);
  DrawBlock(shape, {0, 0, 0}, {0.62, 1.55, 0.62}, fieldstone.At(0.6));
  shape.Lathe({0, 1.55, 0}, {{0.55, 0, fieldstone.At(0.7)}, {0.55, 0.12, fieldstone.Light}, {0, 0.4, ashlar.Light}},
              {.Sides = 4});
}

// The digit is the wall's level, which EquipWall adds to the name. A third entry in wallGrades
// would need a WallPost3 here.
const Kit::Model stakePostModel("WallPost1", [](Shape& shape) { DrawWallPost(shape, {}); });
const Kit::Model stonePostModel("WallPost2", [](Shape& shape) { DrawWallPost(shape, {.Grade = Grade::Brick}); });

void EquipWall(BuildingComponent& wall, const Style& style) {
  // Half a cell is the way from the middle of the wall to its end.
  wall.PillarDistance = cellSize / 2;
  wall.ParentPillar = wall.BuildingVisual->FindChild("Plot/Lift");
  // The function copies the level instead of holding on to style, so it can still run once that
  // style is gone.
  wall.WallPillarPrefab = Engine::Template::Unlisted("WallPost", [level = style.Level](Engine::GameObject& root) {
    Kit::Show(root, "WallPost" + std::to_string(level));
  });
}

const Building wall(
    {.Name = "Wall", .Cells = 1, .Grades = wallGrades, .Draw = DrawWall, .Equip = EquipWall, .WallLength = cellSize});

void DrawPillar(Shape& shape, const Style& style) {
  if (style.Has(Grade::Brick)) {
    DrawMasonry(shape, {0, 0, 0}, {0.75, 1.7, 0.75}, bricks);
    DrawBlock(shape, {0, 1.7, 0}, {0.95, 0.2, 0.95}, fieldstone.Light);
    return DrawLamp(shape, {0, 1.9, 0}, 1.3);
  }
  DrawTimber(shape, {0, 0, 0}, {0, 1.9, 0}, 0.33);
  shape.Rod({0, 1.2, 0}, {0, 1.45, 0}, 0.37, Palette::hemp);
  DrawLamp(shape, {0, 1.9, 0}, 1.1);
}

const Building pillar({.Name = "Pillar", .Cells = 1, .Grades = wallGrades, .Draw = DrawPillar, .WallLength = 0.6f});

// Over a road that runs along z, four metres wide.
const Kit::Model gatewayModel("Gateway", [](Shape& shape) {
  shape.BothSides([&] {
    DrawMasonry(shape, {2.2, 0, 0}, {0.9, 0.7, 0.9}, fieldstone);
    DrawTimber(shape, {2.2, 0.7, 0}, {2.2, 3.4, 0}, 0.3);
    DrawBeam(shape, {2.2, 2.3, 0}, {1.3, 3.3, 0}, 0.16);
    DrawLamp(shape, {2.2, 1.9, 0.48}, 1.2);
    // The stakes get lower away from the road, from 2.885 at x 2.9 to 2.465 at 4.1.
    for (const float along : {2.9f, 3.3f, 3.7f, 4.1f}) DrawStake(shape, {along, 0, 0}, 3.9f - 0.35f * along, 0.24);
  });
  DrawTimber(shape, {-2.9, 3.3, 0}, {2.9, 3.3, 0}, 0.22);
  shape.At({{0, 3.5, 0}, {0, 90, 0}}, [&] { DrawRoof(shape, {0, 0, 0}, {0.9, 0.45, 5}, {.Grade = Grade::Plaster}); });
  DrawHanging(shape, {0, 3.2, 0.3}, 1.1, Palette::blueCloth);
});

// The same width without a roof, which would hide those who fight behind it.
const Kit::Model gatePostsModel("GatePosts", [](Shape& shape) {
  shape.BothSides([&] {
    DrawMasonry(shape, {2.35, 0, 0}, {0.95, 1.7, 0.95}, fieldstone);
    DrawBlock(shape, {2.35, 1.7, 0}, {1.15, 0.2, 1.15}, fieldstone.Light);
    DrawLamp(shape, {2.35, 1.9, 0}, 1.4);
    DrawHanging(shape, {2.35, 1.65, 0.52}, 1.1, Palette::blueCloth);
    for (const float along : {3.1f, 3.5f, 3.9f, 4.3f}) DrawStake(shape, {along, 0, 0}, 1.9f, 0.24);
  });
});

// Both leaves between them, shut.
const Kit::Model gateModel("Gate", [](Shape& shape) {
  shape.BothSides([&] {
    for (const float along : {0.22f, 0.6f, 0.98f, 1.36f, 1.74f}) {
      DrawStake(shape, {along, 0, 0}, 2.1f - 0.25f * along, 0.2);
    }
    // A band runs from x 0.055 to 1.905, so the leaves almost meet in the middle and their ends
    // reach just into the gate posts, whose inner faces are at 1.875. At 0.46 deep, it shows on
    // both faces of the stakes.
    for (const float band : {0.35f, 1.05f}) DrawBlock(shape, {0.98, band, 0}, {1.85, 0.18, 0.46}, Palette::darkIron);
  });
});

}  // namespace
}  // namespace Game::Buildings
