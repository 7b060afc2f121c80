// The ways in and out of houses and caves. One enters them against z.

#include "content/kit/palette.h"
#include "content/kit/scenery/pieces.h"
#include "content/props/looks/lands.h"

namespace Game::Props {
namespace {

// The posts' inner edges lie at 0.72 - 0.12 = 0.6 from the middle, and the opening reaches 0.62,
// so it runs a little into both posts and shows no gap. It is a flat panel behind the middle of
// the frame, not a hole.
void DrawTimberFrame(Kit::Shape& shape, Kit::Paint opening) {
  shape.BothSides([&] { shape.Box({0.72, 1.08, 0}, {0.24, 2.2, 0.3}, Kit::Palette::wood); });
  shape.Box({0, 2.25, 0}, {2, 0.26, 0.38}, Kit::Palette::paleWood);
  shape.Box({0, 1.08, -0.06}, {1.24, 2.16, 0.04}, opening, {.Bevel = 0});
}

const Kit::Model doorFrameModel("Props/Door", [](Kit::Shape& shape) {
  DrawTimberFrame(shape, Kit::Glowing(0x140E12));
  shape.Box({0, 0.04, 0.42}, {1.4, 0.12, 0.55}, Kit::Palette::rock.Light);
});

const Kit::Model doorLeafModel("Props/DoorLeaf", [](Kit::Shape& shape) {
  // The planks run from the pivot towards negative x, 0.4 apart and 0.385 wide, which leaves gaps
  // of 0.015. BuildDoor puts the pivot at 0.6, the inner edge of a post, so a turn about y swings
  // the leaf as on hinges.
  for (const float along : {-0.2f, -0.6f, -1.f}) {
    shape.Box({along, 1.1, 0}, {0.385, 2.02, 0.08}, Kit::Shades(0x2C7888, 0x3C98A4).At(shape.Random()),
              {.Bevel = 0.02});
  }
  for (const float height : {0.5f, 1.7f}) {
    shape.Box({-0.45, height, 0.05}, {0.9, 0.12, 0.03}, Kit::Palette::darkIron, {.Bevel = 0});
  }
  shape.Hoop({-0.98, 1.05, 0.08}, 0.09, 0.025, Kit::Palette::gold, {.Sides = 6, .Turn = {90, 0, 0}});
});

void DrawCaveWall(Kit::Shape& shape, Kit::Shades stone, std::optional<Kit::Paint> cover) {
  const auto mass = [&](Kit::Vector3 middle, Kit::Extent radii) {
    shape.Blob(middle, radii, stone, {.Jitter = 0.1, .IsFine = true, .Cover = cover});
  };
  mass({0, 1, -1.6}, {1.9, 2, 1.4});
  mass({0, 2.55, -0.65}, {1.35, 0.6, 0.7});
  shape.BothSides([&] {
    mass({1.5, 0.7, -0.5}, {0.8, 1.6, 0.95});
    Kit::DrawRock(shape, {2.1, 0, 0.3}, shape.Random(0.35, 0.5), stone, cover);
  });
}

// ModelInEachLand puts "Props/" in front and the land behind, so the bare name is given here,
// unlike for the exit below.
const ModelInEachLand caveMouthModels("CaveMouth", [](Kit::Shape& shape, const LandColors& land) {
  DrawCaveWall(shape, {land.Stone.Dark, land.Stone.At(0.8)}, land.Cover);
  DrawTimberFrame(shape, Kit::Glowing(0x0C0A12));
  shape.At({{0.95, 1.55, 0.3}}, [&] { Kit::DrawLantern(shape); });
});

const Kit::Model caveExitModel("Props/CaveExit", [](Kit::Shape& shape) {
  DrawCaveWall(shape, Kit::Palette::rock, std::nullopt);
  // The exit's opening is pale and bright where the mouth's is nearly black.
  DrawTimberFrame(shape, Kit::Glowing(0xFFF0C0));
  shape.Box({0, 0.02, 0.45}, {1.2, 0.04, 0.9}, Kit::Glowing(0xD8B878, 0.6), {.Bevel = 0});
});

}  // namespace
}  // namespace Game::Props
