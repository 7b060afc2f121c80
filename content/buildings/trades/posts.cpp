// A settlement's ways to the world, and what makes it a home. Each has one level.

#include "content/buildings/building_template.h"
#include "content/buildings/pigeons.h"
#include "content/buildings/trade.h"
#include "content/figures/figure.h"
#include "game/homebase/buildings/character_building_component.h"

namespace Game::Buildings {
namespace {

using Engine::GameObject;

// Draws the places of a settlement that have a single grade: a scouts' camp, a map table, a wagon,
// a trading stall and street furniture. Since none of them grows, the drawing functions test no
// grades, and some pass a default style to the yard. The wagon and the scales are also models with
// a name, so a change to their drawing function shows in both the building and the model. The
// scouts' camp alone adds a person, through its Equip step.
constexpr Paint scoutsGreen = 0x4C8C4C;
// Shared by the basin, the embers and the smoke, so the fire moves as one.
constexpr Vector3 scoutsFire{0.1, 0, 1.2};

void DrawLookout(Shape& shape) {
  // Four turns of one corner make the tower, with legs that lean inwards from 0.55 at the ground
  // to 0.42 at the top. The rungs are drawn outside this loop, so they are on one side only.
  shape.Around(4, [&] {
    DrawBeam(shape, {0.55, 0, 0.55}, {0.42, 2.7, 0.42}, 0.13);
    DrawBeam(shape, {-0.5, 2.6, 0.44}, {0.5, 2.6, 0.44}, 0.08, Palette::cutWood);
  });
  DrawBlock(shape, {0, 2, 0}, {1.2, 0.12, 1.2}, Palette::paleWood);
  for (const float rung : {0.45f, 0.9f, 1.35f}) {
    DrawBeam(shape, {-0.55, rung, 0.54}, {0.55, rung, 0.54}, 0.08, Palette::cutWood);
  }
  DrawBeam(shape, {0, 2, 0}, {0, 2.9, 0}, 0.08, darkTimber);
  shape.Rod({0.35, 2.8, -0.2}, {-0.6, 3.2, 0.45}, 0.08, Palette::gold, {.Tip = 0.2, .Cut = wellWater});
}

void DrawScoutsPost(Shape& shape, const Style& style) {
  DrawYard(shape, 3.8, style);
  DrawTent(shape, {{0.7, 0, -0.6}}, {2.1, 1.8, 2.1}, scoutsGreen);
  shape.At({{-1.1, 0, -0.7}}, [&] { DrawLookout(shape); });
  DrawBasin(shape, scoutsFire, 0.45, 0.25, fieldstone, Palette::strap);
  DrawEmbers(shape, scoutsFire + Vector3(0, 0.1, 0), 0.55);
  DrawSack(shape, {1.3, 0, 1.2}, Palette::hide);
  shape.Box({-1.15, 0.36, 1.1}, {0.65, 0.72, 0.42}, Palette::leather, {.Bevel = 0.1});
  shape.Rod({-1.58, 0.85, 1.1}, {-0.72, 0.85, 1.1}, 0.18, Palette::redCloth, {.Cut = Palette::fur});
}

// The plot must already have its Lift child, because the result of FindChild is used at once. Set
// meshObject before AddFigure, which works on that same part. Keep post a reference; a copy would
// leave the component on the lift unset.
void StationScout(BuildingComponent& building, const Style&) {
  GameObject& lift = *PlotOf(building).FindChild("Lift");
  auto& post = lift.Add<CharacterBuildingComponent>();
  post.building = building;
  post.meshObject = Kit::AddPart(lift, "Scout", {{0.6f, 0, -0.6f}, towardsCamera});
  Figures::AddFigure(*post.meshObject, "Scout");
}

const Building scoutsPost({.Name = "RecoveryStation",
                           .Grades = {Grade::Timber},
                           .Draw = DrawScoutsPost,
                           .Enliven = [](const Works& works,
                                         const Style&) { AddSmoke(works.AtWork, scoutsFire + Vector3(0, 0.5, 0)); },
                           .Equip = StationScout});

void DrawMapTable(Shape& shape) {
  shape.Lathe({0, 0, 0},
              {{0.6, 0, Palette::bark},
               {0.3, 0.7, Palette::bark},
               {1.15, 0.75, Palette::wood},
               {1.15, 0.9, Palette::paleWood},
               {0, 0.9, Palette::wood}},
              {.Sides = 12});
  DrawBlock(shape, {0, 0.9, 0}, {1.6, 0.02, 1.25}, Palette::fur);
  // The sea is 0.01 thicker than the sheet under it, which shows as a margin around it. The lands
  // then start at 0.9 + 0.03 = 0.93, right on the sea.
  DrawBlock(shape, {0, 0.9, 0}, {1.42, 0.03, 1.07}, 0x6CB8D8);
  for (const auto& [point, land] : {std::pair<Vector3, Paint>({0.3, 0.93, 0.15}, 0x78A850),
                                    {{-0.3, 0.93, -0.18}, Palette::snow},
                                    {{-0.35, 0.93, 0.25}, Palette::hemp}}) {
    shape.Lathe(point, {{0.33, 0, land}, {0, 0.06, land}}, {.Jitter = 0.2});
    shape.Lathe(point, {{0.07, 0, Palette::redCloth}, {0, 0.3, Palette::redCloth}}, {.Sides = 4});
  }
}

void DrawCouncilTable(Shape& shape, const Style& style) {
  DrawYard(shape, 3.8, style);
  shape.At({{0, 0, 0.15}}, [&] {
    DrawMapTable(shape);
    shape.Around(5, [&] { DrawTimber(shape, {0, 0, -1.45}, {0, 0.5, -1.45}, 0.25); });
  });
  shape.BothSides([&] {
    DrawStake(shape, {1.5, 0, -1.55}, 2.9, 0.13);
    DrawHanging(shape, {0.92, 2.35, -1.45}, 1.35, Palette::amberCloth);
  });
  DrawTimber(shape, {-1.75, 2.4, -1.55}, {1.75, 2.4, -1.55}, 0.1);
  // Hung once in the middle, outside BothSides, which would draw it twice in one place.
  DrawHanging(shape, {0, 2.35, -1.45}, 1.7, Palette::blueCloth);
}

const Building councilTable({.Name = "WarRoom", .Grades = {Grade::Timber}, .Draw = DrawCouncilTable});

void DrawWagon(Shape& shape) {
  shape.Box({0, 0.95, 0}, {2.6, 0.6, 1.45}, 0x2F7F8C, {.Bevel = 0.04, .Taper = 1.08});
  DrawBlock(shape, {0, 1.2, 0}, {2.9, 0.1, 1.65}, Palette::gold);
  for (int hoop = 0; hoop < 5; ++hoop) {
    const Paint canvas = hoop % 2 == 0 ? Palette::fur : Palette::redCloth;
    // The lathe's axis is turned from upright to along x, so a section starts at its x and runs
    // 0.48 onwards. With steps of 0.48 from -1.2, the five sections join up and end at 1.2. The
    // radius dips to 0.83 midway, so the canvas sags between the hoops.
    shape.Lathe({-1.2 + 0.48 * hoop, 1.65, 0},
                {{0, 0.03, Palette::strap},
                 {0.68, 0.03, Palette::strap},
                 {0.68, 0, canvas},
                 {0.88, 0, canvas},
                 {0.83, 0.24, canvas},
                 {0.88, 0.48, canvas},
                 {0, 0.48, canvas}},
                {.Sides = 8, .Turn = {0, 0, -90}});
  }
  // BothSides gives the pair of wheels at one end and the half turn gives the pair at the other.
  // The middle of a wheel is as high as its size, 0.56, so it touches the ground.
  shape.Around(2, [&] { shape.BothSides([&] { shape.At({{0.85, 0.56, 0.86}}, [&] { DrawWheel(shape, 0.56); }); }); });
  for (const float side : {-0.4f, 0.4f}) DrawBeam(shape, {-1.2, 0.75, side}, {-2, 0.1, side}, 0.1, Palette::paleWood);
  DrawLamp(shape, {-1.4, 1.3, 0.6}, 0.9);
}

const Kit::Model wagonModel("Wagon", DrawWagon);

void DrawCaravan(Shape& shape, const Style&) {
  DrawYard(shape, 3.8, {});
  shape.At({{0.15, 0, -0.3}, {0, 15, 0}}, [&] { DrawWagon(shape); });
  DrawCrate(shape, {1.2, 0, 1.3});
  DrawSack(shape, {0.55, 0, 1.4});
}

const Building caravan({.Name = "Caravan", .Grades = {Grade::Plaster}, .Draw = DrawCaravan});

void DrawMailbox(Shape& shape, const Style& style) {
  DrawYard(shape, 1.6, {});
  DrawBlock(shape, {0, 0, 0}, {0.2, 1.1, 0.2}, Palette::bark);
  shape.Box({0, 1.35, 0}, {0.85, 0.7, 0.7}, Palette::blueCloth);
  // The scale of 0.55 shrinks the details of the roof as well as its size, which becomes 0.88 by
  // 0.33. The top is then near 2.01, and the pigeons are given 2.12, just above it.
  shape.At({{0, 1.68, 0}, {}, 0.55}, [&] { DrawRoof(shape, {0, 0, 0}, {1.6, 0.6, 1.1}, style); });
  DrawBlock(shape, {0, 1.65, 0}, {0.5, 0.2, 0.68}, Palette::blueCloth);
  DrawBlock(shape, {0, 1.4, 0.35}, {0.55, 0.12, 0.03}, Palette::ink);
  DrawBlock(shape, {0, 1.45, 0.3}, {0.42, 0.36, 0.03}, Palette::fur, {115, 10, 0});
  DrawBlock(shape, {-0.56, 1.2, 0.2}, {0.05, 0.9, 0.05}, Palette::darkIron);
  DrawBlock(shape, {-0.72, 1.86, 0.2}, {0.32, 0.22, 0.04}, 0xF03C38);
  DrawCrate(shape, {0.45, 0, 0.35}, 0.38);
}

const Building mailbox({.Name = "Mailbox",
                        .Cells = 1,
                        .Grades = {Grade::Plaster},
                        .Draw = DrawMailbox,
                        .Enliven = [](const Works& works, const Style&) { AddPigeons(works.Always, {0, 2.12, 0}); }});

void DrawScales(Shape& shape) {
  DrawBeam(shape, {0, 0, 0}, {0, 0.8, 0}, 0.08, Palette::gold);
  DrawBeam(shape, {-0.42, 0.7, 0}, {0.42, 0.7, 0}, 0.06, Palette::gold);
  shape.BothSides([&] {
    DrawBeam(shape, {0.4, 0.7, 0}, {0.4, 0.25, 0}, 0.03, Palette::darkIron);
    shape.Lathe({0.4, 0.18, 0}, {{0, 0, Palette::copper}, {0.22, 0.1, Palette::gold}, {0, 0.06, Palette::gold}});
  });
}

const Kit::Model scalesModel("TradersScales", DrawScales);

void DrawTradingPost(Shape& shape, const Style& style) {
  DrawYard(shape, 3.8, style);
  DrawAwning(shape, {0, 0, -0.65}, {3.2, 2.2, 1.8}, plumTiles.Light);
  DrawBlock(shape, {0, 0, 0.75}, {2.6, 0.8, 0.75}, Palette::wood);
  shape.Box({0, 0.85, 0.75}, {2.9, 0.12, 0.95}, Palette::cutWood);
  // The cloth wraps the counter: it reaches 0.93 where the wood ends at 0.91, and stands out 0.02
  // at the front. So the scales are set at 0.93, while the iron bars beside the cloth rest on the
  // wood.
  DrawBlock(shape, {0, 0.3, 0.77}, {1.1, 0.63, 0.95}, plumTiles.Light);
  shape.At({{0, 0.93, 0.8}}, [&] { DrawScales(shape); });
  DrawStack(shape, {-1, 0.9, 0.8}, {0.45, 0.13, 0.2}, 3, {Palette::iron, Palette::edge});
  for (const auto& [across, cloth] : {std::pair(0.85f, Palette::blueCloth), std::pair(1.17f, Palette::redCloth)}) {
    shape.Rod({across, 1.05, 0.4}, {across, 1.05, 1.15}, 0.15, cloth);
  }
  DrawKeg(shape, {-1.45, 0, 1.5}, 0.65, 0xE05038);
  DrawSack(shape, {1.45, 0, 1.5});
  for (const float across : {-0.9f, 0.f, 0.9f}) DrawCrate(shape, {across, 0, -0.9}, 0.75);
}

const Building tradingPost({.Name = "TradeStation", .Grades = {Grade::Plaster}, .Draw = DrawTradingPost});

void DrawBench(Shape& shape, const Style&) {
  DrawTable(shape, {0, 0, 0.05}, {1.7, 0.55, 0.6}, Palette::paleWood);
  shape.BothSides([&] {
    DrawBeam(shape, {0.65, 0.3, -0.25}, {0.65, 1.2, -0.4}, 0.11, Palette::bark);
    shape.Blob({0.55, 0.25, -0.6}, 0.36, Palette::leaves, {.Cover = 0xF090B0});
  });
  // The z follows the lean of the back posts, so the higher board sits further back: -0.254 at 0.7
  // and -0.284 at 0.95. The turn of -10 degrees roughly matches their slope, 0.15 in 0.9.
  for (const float board : {0.7f, 0.95f}) {
    DrawBlock(shape, {0, board, -0.17f - 0.12f * board}, {1.7, 0.2, 0.06}, Palette::cutWood, {-10, 0, 0});
  }
  DrawBlock(shape, {0.4, 0.3, 0.08}, {0.5, 0.27, 0.62}, Palette::fur);
}

const Building bench({.Name = "Bench", .Cells = 1, .Grades = {Grade::Thatch}, .Draw = DrawBench});

void DrawStreetLantern(Shape& shape, const Style&) {
  // The post stands off centre at x 0.3 and the arm reaches back over the middle to -0.6, which
  // puts the lamp at -0.42, well clear of the post.
  DrawRoundMasonry(shape, {0.3, 0, 0}, 0.36, 0.45, fieldstone, 0.75);
  DrawBlock(shape, {0.3, 0, 0}, {0.17, 2.6, 0.17}, Palette::bark);
  DrawBeam(shape, {0.5, 2.4, 0}, {-0.6, 2.4, 0}, 0.13, Palette::wood);
  DrawBeam(shape, {0.3, 1.9, 0}, {-0.1, 2.4, 0}, 0.08, Palette::wood);
  DrawLamp(shape, {-0.42, 1.45, 0}, 1.6);
}

const Building streetLantern({.Name = "Lantern", .Cells = 1, .Grades = {Grade::Thatch}, .Draw = DrawStreetLantern});

}  // namespace
}  // namespace Game::Buildings
