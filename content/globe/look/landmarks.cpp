// What the places of the world are known by. Each is "Landmark<name>", about four metres across, and stands both on
// its marker and in its picture.

#include "content/buildings/parts/parts.h"
#include "content/kit/model.h"
#include "content/kit/scenery/pieces.h"

namespace Game::Globe {
namespace {

using Buildings::DrawBeam, Buildings::DrawBlock, Buildings::DrawMasonry, Buildings::DrawRoundMasonry;
using Buildings::fieldstone, Buildings::Grade, Buildings::Style;
using Engine::Vector3;
using Kit::Paint, Kit::Shades, Kit::Shape;
namespace Palette = Kit::Palette;

constexpr Paint charredWood = 0x3C3034;
constexpr Shades adobe{0xC88858, 0xF0C890};
constexpr Shades saltCrust{0xD0D8E4, 0xFFFFFF};
constexpr Paint bogWater = Kit::Glowing(0x348C80, 0.3f);

// The profile runs from the rim to the middle, from a rim mixed with snow to a darker centre,
// which makes a flat disc look deep. It starts at 0.03, so the water doesn't coincide with the
// ground.
void DrawPool(Shape& shape, float radius, Paint water) {
  shape.Lathe(
      {0, 0.03, 0},
      {{radius, 0, water.Towards(Palette::snow, 0.3)}, {radius * 0.8f, 0.02, water}, {0, 0.02, water.Times(0.7)}},
      {.Sides = 12});
}

// Scales about the foot, so a smaller pine still stands on the ground.
void DrawPineAt(Shape& shape, Vector3 foot, float scale, Shades needles, Paint tips) {
  shape.At({foot, {}, scale}, [&] { Kit::DrawPine(shape, needles, tips); });
}

// The front is towards +z, so the pines stand behind at -0.9 and the fire before them at 0.9. The
// flame starts at 0.2, below the basin's 0.28, and so rises from within it.
const Kit::Model clearingLandmark("LandmarkClearing", [](Shape& shape) {
  DrawPineAt(shape, {0.9, 0, -0.9}, 0.8, {0x184836, 0x4C8E4C}, 0x9CC468);
  DrawPineAt(shape, {-0.9, 0, -0.9}, 0.62, Palette::needles, 0x84BC78);
  Buildings::DrawBasin(shape, {0, 0, 0.9}, 0.65, 0.28, fieldstone, Buildings::coals);
  Kit::DrawFlame(shape, {0, 0.2, 0.9}, 1.3);
});

const Kit::Model groveLandmark("LandmarkGrove", [](Shape& shape) {
  shape.At({{0.7, 0, -0.5}, {}, 0.8}, [&] { Kit::DrawLeafyTree(shape, Palette::leaves, Palette::bark); });
  shape.At({{-1, 0, -0.2}, {}, 0.6}, [&] { Kit::DrawLeafyTree(shape, Palette::autumnLeaves, Palette::birchBark); });
  Buildings::DrawLogPile(shape, {{0, 0, 1.1}, {0, 15, 0}, 1.1}, 3);
});

const Kit::Model lanternsLandmark("LandmarkLanterns", [](Shape& shape) {
  for (const Kit::Placement& tree :
       {Kit::Placement{{-0.9, 0, -0.7}, {}, 0.75}, Kit::Placement{{1, 0, -0.4}, {}, 0.6}}) {
    shape.At(tree, [&] { Kit::DrawAlder(shape); });
  }
  // The cord sags from 1.9 at its ends to 1.5 in the middle. The posts at 1.5 to either side are
  // 1.95 high, just enough to hold the ends.
  shape.Limb({{-1.5, 1.9, 0.9}, {0, 1.5, 1.1}, {1.5, 1.9, 0.9}}, 0.04, Palette::ink, {.Sides = 3});
  shape.BothSides([&] { shape.Rod({1.5, 0, 0.9}, {1.5, 1.95, 0.9}, 0.08, Palette::wood, {.Sides = 5}); });
  for (const auto& [x, top, paper] : {std::tuple(-0.9f, 1.65f, Kit::amberPaper), std::tuple(0.f, 1.5f, Kit::redPaper),
                                      std::tuple(0.9f, 1.65f, Kit::amberPaper)}) {
    // A lantern is drawn from its foot upwards, so its scaled height is taken off the wanted top.
    // The tops follow the cord: 1.5 in the middle and 1.65 further out.
    shape.At({{x, top - 1.3f * Kit::paperLanternHeight, 1}, {}, 1.3}, [&] { Kit::DrawPaperLantern(shape, paper); });
  }
});

const Kit::Model farmLandmark("LandmarkFarm", [](Shape& shape) {
  DrawMasonry(shape, {0, 0, 0}, {3, 0.5, 2.4}, fieldstone);
  DrawBlock(shape, {0, 0.5, 0}, {2.7, 0.03, 2.1}, charredWood);
  // The quarter turn lays the 1.4 across and the 2.3 front to back. The house that still stands
  // thus covers x from 0.05 to 1.45 and leaves the left half to the ruin.
  Buildings::DrawHouse(shape, {{0.75, 0, 0}, {0, 90, 0}}, {2.3, 1.6, 1.4},
                       {.Grade = Grade::Plaster, .Tiles = {charredWood, 0xB85434}});
  Buildings::DrawDoor(shape, {0.75, 0, 1.2}, 0.7, Palette::ink);
  for (const float rafter : {-0.7f, -1.35f}) {
    for (const float side : {-1.05f, 1.05f}) {
      // Each rafter draws its own random end, at most 1.05 * 0.3 = 0.32 from the middle line, so
      // opposite ones lean together without matching.
      shape.Limb({{rafter, 0.4, side}, {rafter, 1.55, side}, {rafter, 2.4, side * shape.Random(0, 0.3)}}, 0.12,
                 charredWood, {.Sides = 4});
    }
  }
  Buildings::DrawChimney(shape, {-1, 3, -0.6}, 2.6, {});
  Buildings::DrawEmbers(shape, {-0.75, 0.5, 0.45}, 1.3);
});

void DrawSails(Shape& shape, int count, Paint cloth) {
  for (int sail = 0; sail < count; ++sail) {
    // Four sails stand at 40, 130, 220 and 310 degrees, a cross that is not upright. The block for
    // the spar starts at the hub, so turning it swings it outwards like a spoke.
    shape.At({.Turn = {0, 0, 40 + 90 * sail}}, [&] {
      DrawBlock(shape, {0, 0, 0}, {0.13, 2, 0.13}, Buildings::darkTimber);
      // The cloth lies to one side of its spar, from 0.04 on, which overlaps the spar's half width
      // of 0.065 and leaves no gap.
      DrawBlock(shape, {0.32, 0.5, 0}, {0.56, 1.45, 0.05}, cloth);
    });
  }
}

const Kit::Model windmillLandmark("LandmarkWindmill", [](Shape& shape) {
  DrawRoundMasonry(shape, {0, 0, -0.2}, 1.3, 2.6, Buildings::ashlar, 0.7);
  Buildings::DrawSpire(shape, {0, 2.6, -0.2}, 1.15, 1.3, {.Grade = Grade::Plaster});
  Buildings::DrawDoor(shape, {0, 0, 1}, 0.65);
  // The lowest spar, 40 degrees from straight down, ends at about 2.5 - 2 * cos 40 = 0.97 and
  // clears the ground. The tilt of -8 leans the sails back towards the tower.
  shape.At({{0, 2.5, 1.05}, {-8, 0, 0}}, [&] { DrawSails(shape, 4, Palette::fur); });
  Buildings::DrawSack(shape, {1.2, 0, 1});
});

const Kit::Model watermillLandmark("LandmarkWatermill", [](Shape& shape) {
  Buildings::DrawHouse(shape, {{0.3, 0, -0.6}, {0, 90, 0}}, {1.9, 1.8, 2.6},
                       {.Grade = Grade::Plaster, .Tiles = {0x4C5C48, 0x8CA060}});
  Buildings::DrawDoor(shape, {1, 0, 0.4}, 0.6, Palette::ink);
  // Squeezing z to 0.55 makes the round pool an oval, 0.88 from its middle to the front.
  shape.At({{-0.3, 0, 1}, {}, {1, 1, 0.55}}, [&] { DrawPool(shape, 1.6, Buildings::wellWater); });
  // The hub at 0.95 with a radius of 1 lets the wheel dip just below the water. The scale of 3
  // along the axle also widens the paddles, from 0.17 to 0.51.
  shape.At({{-0.6, 0.95, 0.9}, {}, {1, 1, 3}}, [&] {
    Buildings::DrawWheel(shape, 1, Palette::wood);
    // Ten paddles at 36 degrees close the circle, so the count and the angle must change together.
    for (int paddle = 0; paddle < 10; ++paddle) {
      shape.At({.Turn = {0, 0, 36 * paddle}},
               [&] { DrawBlock(shape, {0, 0.9, 0}, {0.1, 0.32, 0.17}, Palette::cutWood); });
    }
  });
});

const Kit::Model campLandmark("LandmarkCamp", [](Shape& shape) {
  shape.Blob({-0.7, 0.9, -0.9}, {1.2, 1.9, 0.9}, Palette::rock, {.Cover = Palette::moss});
  shape.Blob({0.9, 0.6, -1.1}, {0.9, 1.3, 0.7}, Palette::rock, {.Cover = Palette::moss});
  Buildings::DrawTent(shape, {{0.5, 0, 0.5}, {0, -15, 0}}, {2, 1.7, 1.7}, Palette::amberCloth);
  Buildings::DrawBasin(shape, {-1.1, 0, 1}, 0.45, 0.25, fieldstone, Palette::strap);
  // Lies at 0.1, inside the basin, which is 0.25 high.
  Buildings::DrawEmbers(shape, {-1.1, 0.1, 1}, 0.7);
});

const Kit::Model copseLandmark("LandmarkCopse", [](Shape& shape) {
  DrawPineAt(shape, {0.4, 0, -0.7}, 0.85, {0x184450, 0x78A8B4}, 0xFFFFFF);
  DrawPineAt(shape, {-1.05, 0, 0.1}, 0.6, {0x184450, 0x58909C}, 0xFFFFFF);
  shape.At({{0.8, 0, 1}}, [&] {
    // The callback runs anew for each quarter, so every crystal gets a height of its own. Its foot
    // is 0.1 from the middle and its tip 0.55, which spreads the cluster outwards.
    shape.Around(4, [&] {
      shape.Rod({0, 0, 0.1}, {0, shape.Random(0.9, 1.7), 0.55}, 0.3, Kit::Glowing(0x78D0F8, 0.4),
                {.Tip = 0.02, .Sides = 4});
    });
  });
});

const Kit::Model quarryLandmark("LandmarkQuarry", [](Shape& shape) {
  shape.Blob({0, 0.8, -0.6}, {1.9, 2.1, 1.3}, Palette::rock, {.Jitter = 0.13, .IsFine = true, .Cover = Palette::snow});
  // The dark block stands for the opening, and the frame around it hides its edges.
  DrawBlock(shape, {0, 0, 0.45}, {1.2, 1.4, 0.8}, Palette::ink);
  shape.BothSides([&] {
    DrawBlock(shape, {0.65, 0, 0.85}, {0.24, 1.5, 0.24}, Palette::paleWood);
    DrawBlock(shape, {0.28, 0, 1.3}, {0.08, 0.08, 1.2}, Palette::darkIron);
    shape.Blob({1.3, shape.Random(0.2, 0.5), 0.7}, 0.42, {0xA84C28, 0xF09450});
  });
  // The beam starts at 1.4, while the posts reach 1.5, so they join without a gap. At 1.9 wide it
  // juts out 0.18 beyond each post.
  DrawBlock(shape, {0, 1.4, 0.85}, {1.9, 0.26, 0.34}, Palette::cutWood);
  shape.Box({0, 0.38, 1.45}, {0.6, 0.45, 0.6}, Palette::darkIron, {.Bevel = 0, .Taper = 1.3});
  shape.Blob({0, 0.62, 1.45}, 0.32, {0xA84C28, 0xF09450});
});

const Kit::Model trainLandmark("LandmarkTrain", [](Shape& shape) {
  constexpr Paint livery = 0xB83C34;
  shape.At({.Turn = {0, 18, 0}}, [&] {
    DrawBlock(shape, {0, 0.45, 0}, {3.3, 0.22, 1.2}, charredWood);
    shape.Rod({-1.5, 1.25, 0}, {0.6, 1.25, 0}, 0.62, 0x2C5C58, {.Sides = 10, .Cut = Palette::darkIron});
    for (const float band : {-1.1f, -0.1f}) {
      // A radius of 0.65 over the boiler's 0.62 lets the bands stand out by 0.03 instead of
      // vanishing into it.
      shape.Rod({band, 1.25, 0}, {band + 0.12f, 1.25, 0}, 0.65, Palette::gold, {.Sides = 10});
    }
    // The tip is wider than the foot, so the funnel flares upwards.
    shape.Rod({-1, 1.7, 0}, {-1, 2.7, 0}, 0.18, charredWood, {.Tip = 0.38});
    shape.Box({1.05, 1.5, 0}, {1.15, 1.7, 1.3}, livery);
    shape.Box({1.05, 2.45, 0}, {1.5, 0.28, 1.6}, Palette::snow, {.Bevel = 0.1});
    Buildings::DrawWindow(shape, {1.05, 1.8, 0.66});
    shape.Box({-1.7, 0.4, 0}, {0.7, 0.6, 1.3}, livery, {.Bevel = 0, .Taper = 0.4});
    for (const float axle : {-0.95f, 0.f, 1.f}) {
      // Hubs at 0.47 with a radius of 0.46 put the rims just above the ground. Wheels are drawn on
      // the front side alone.
      shape.At({{axle, 0.47, 0.66}}, [&] { Buildings::DrawWheel(shape, 0.46, livery); });
    }
    shape.Blob({-1.4, 0, 0.7}, {0.6, 0.45, 0.5}, saltCrust);
  });
});

const Kit::Model tollLandmark("LandmarkToll", [](Shape& shape) {
  shape.BothSides([&] {
    // The towers' inner faces lie 0.6 from the middle. The road, 1.2 wide, fills that gap exactly,
    // and the 1.3 of the span above it reaches 0.05 into each tower.
    DrawMasonry(shape, {1.15, 0, 0}, {1.1, 2.4, 1.3}, fieldstone);
    Buildings::DrawSpire(shape, {1.15, 2.4, 0}, 1.05, 1.2, {.Grade = Grade::Plaster, .Tiles = {0x7C2028, 0xC83C38}}, 4);
    Buildings::DrawHanging(shape, {1.15, 2.1, 0.68}, 1.3, 0xB02C30);
  });
  DrawMasonry(shape, {0, 1.6, 0}, {1.3, 0.6, 1}, fieldstone);
  DrawBlock(shape, {0, 0, 0.3}, {1.2, 0.15, 3}, Palette::paleWood);
  for (int stripe = 0; stripe < 5; ++stripe) {
    // Five stripes of 0.36 centred on the middle one run from -0.9 to 0.9. Even numbers are red,
    // so both ends of the bar are red.
    DrawBlock(shape, {0.36 * (stripe - 2), 0.65, 1.1}, {0.36, 0.2, 0.14}, stripe % 2 == 0 ? 0xE03838 : Palette::snow);
  }
});

void DrawStiltHut(Shape& shape) {
  // One post is drawn at a corner and repeated by quarter turns. It ends at 0.9, inside the deck,
  // which starts at 0.85.
  shape.Around(4, [&] { DrawBeam(shape, {0.8, 0, 0.8}, {0.8, 0.9, 0.8}, 0.18, Palette::bark); });
  // Shifted forward by 0.15, the deck leaves 0.55 as a porch before the front wall and 0.25 behind
  // the back one.
  DrawBlock(shape, {0, 0.85, 0.15}, {2.2, 0.14, 2.4}, Palette::paleWood);
  DrawBlock(shape, {0, 1, 0}, {1.6, 1.15, 1.6}, Palette::wood);
  Buildings::DrawSpire(shape, {0, 2.1, 0}, 1.45, 1.5, {});
  Buildings::DrawWindow(shape, {0, 1.5, 0.82});
}

const Kit::Model hamletLandmark("LandmarkHamlet", [](Shape& shape) {
  DrawPool(shape, 1.95, bogWater);
  shape.At({{0.5, 0, -0.3}}, [&] { DrawStiltHut(shape); });
  shape.At({{-1.15, 0, 0.5}, {0, 20, 0}, 0.58}, [&] { DrawStiltHut(shape); });
});

const Kit::Model orchardLandmark("LandmarkOrchard", [](Shape& shape) {
  DrawPool(shape, 1.95, bogWater);
  // Sinks the trunk below the water and leans the tree. The pool is drawn outside this block and
  // stays level.
  shape.At({{0, -0.3, -0.3}, {0, 0, 6}, 0.85}, [&] {
    Kit::DrawLeafyTree(shape, {0x285C48, 0x94B44C}, Palette::bark);
    // The fruit belongs to the tree's frame, so it leans and shrinks along with it: 1.62 from the
    // trunk becomes 1.38.
    shape.Around(9, [&] { shape.Blob({0, shape.Random(2.5, 3.1), 1.62}, 0.24, {0xB82C2C, 0xFF6850}); });
  });
  // Fallen fruit lies outside the tree's frame, level with the water, and at 1.6 or less it stays
  // within the pool's 1.95.
  shape.Around(5, [&] { shape.Blob({0, 0.08, shape.Random(1, 1.6)}, 0.2, {0xB82C2C, 0xFF6850}); });
});

const Kit::Model chapelLandmark("LandmarkChapel", [](Shape& shape) {
  constexpr Style mossy{.Grade = Grade::Plaster, .Tiles = Buildings::tealTiles};
  DrawPool(shape, 1.95, bogWater);
  // House and tower tilt and sink as one, so their parts are placed as if the building stood
  // straight. The water is left out and stays level.
  shape.At({{0, -0.15, 0}, {0, 0, 7}}, [&] {
    Buildings::DrawHouse(shape, {{0.6, 0, -0.1}, {0, 90, 0}}, {1.8, 1.3, 1.9}, mossy);
    Buildings::DrawWindow(shape, {0.8, 0.8, 0.85}, 0.4);
    DrawMasonry(shape, {-0.8, 0, 0.2}, {1.2, 2.8, 1.2}, Buildings::ashlar);
    // The tower's front is at 0.8 and this dark block ends at 0.825, just far enough ahead to
    // show. The bell, from 1.9 to 2.46, fits within its height.
    DrawBlock(shape, {-0.8, 1.8, 0.6}, {0.7, 0.85, 0.45}, Palette::ink);
    shape.Lathe(
        {-0.8, 1.9, 0.8},
        {{0.3, 0, Palette::gold}, {0.2, 0.15, Palette::gold}, {0.15, 0.48, Palette::gold}, {0, 0.56, Palette::gold}});
    Buildings::DrawSpire(shape, {-0.8, 2.8, 0.2}, 1.05, 1.5, mossy, 4);
  });
});

void DrawSaltHeap(Shape& shape, Vector3 foot, float size) {
  // The profile is drawn for a size of 1, with a radius of 1 and a height of 1.4: a size of 1.25
  // makes a heap 1.75 high.
  shape.Lathe(foot, {{1, 0, saltCrust.Dark}, {0.5, 0.8, saltCrust.Light}, {0, 1.4, saltCrust.Light}},
              {.Jitter = 0.1, .Scale = size});
}

const Kit::Model pansLandmark("LandmarkPans", [](Shape& shape) {
  for (const auto& [across, brine] : {std::pair<float, Paint>(0.75f, 0x58D0D0), {-0.75f, 0xF090A8}}) {
    DrawBlock(shape, {across, 0, 0.8}, {1.4, 0.22, 1.3}, Palette::wood);
    // The brine stands 0.02 higher than the wood, or it would be hidden inside it. Being 0.25
    // smaller each way, it leaves a rim of 0.125 all around.
    DrawBlock(shape, {across, 0, 0.8}, {1.15, 0.24, 1.05}, Kit::Glowing(brine, 0.4));
  }
  DrawSaltHeap(shape, {0.6, 0, -0.8}, 1.25);
  DrawSaltHeap(shape, {-1, 0, -0.6}, 0.85);
  Buildings::DrawFlag(shape, {-0.3, 0, -1}, 3, Palette::redCloth);
});

void DrawAdobeHouse(Shape& shape, const Kit::Placement& placement, Kit::Extent size) {
  shape.At(placement, [&] {
    DrawMasonry(shape, {0, 0, 0}, size, adobe);
    DrawBlock(shape, {0, size.y, 0}, {size.x + 0.14f, 0.16, size.z + 0.14f}, Palette::fur);
    // Measured down from the roof, so the opening keeps its distance from it at any height.
    // Centred on the front face, it shows by 0.03.
    DrawBlock(shape, {0, size.y - 0.85f, size.z / 2}, {0.4, 0.58, 0.06}, Palette::ink);
  });
}

const Kit::Model townLandmark("LandmarkTown", [](Shape& shape) {
  // The houses lean, so they start at -0.2: the edge that rises stays below the ground.
  DrawAdobeHouse(shape, {{0.5, -0.2, -0.5}, {0, 0, -7}}, {1.5, 2.6, 1.5});
  // The dome is outside the house's frame, so its place allows for the lean: 2.6 * sin 7 = 0.32
  // moves the roof's middle from 0.5 to 0.82. Change the house's height or lean and this must
  // follow.
  shape.Blob({0.82, 2.55, -0.5}, {0.72, 0.85, 0.72}, Buildings::tealTiles, {.Jitter = 0, .IsFine = true});
  DrawAdobeHouse(shape, {{-0.95, -0.2, 0.3}, {6, 15, 9}}, {1.3, 1.6, 1.3});
  shape.Blob({0.6, 0, 0.7}, {1.3, 0.65, 1}, {0xD0A468, 0xF0D498}, {.IsFine = true});
  Buildings::DrawChimney(shape, {0.9, 1.2, 1}, 0.9, {.Grade = Grade::Brick});
});

const Kit::Model worksLandmark("LandmarkWorks", [](Shape& shape) {
  Buildings::DrawHouse(shape, {{0.2, 0, 0}, {0, 90, 0}}, {1.7, 1.5, 2.6},
                       {.Grade = Grade::Brick, .Tiles = Buildings::slates});
  for (const float stack : {-0.5f, 0.8f}) {
    Buildings::DrawWindow(shape, {stack, 0.85, 0.88});
    // The stack's position also sets its height: -0.5 gives 3.1 and 0.8 gives 3.62. The embers use
    // the same term from 3.25, so they always glow 0.05 below the rim.
    DrawRoundMasonry(shape, {stack, 0, -1}, 0.5, 3.3f + 0.4f * stack, Buildings::bricks, 0.7);
    Buildings::DrawEmbers(shape, {stack, 3.25f + 0.4f * stack, -1}, 0.8);
  }
  DrawSaltHeap(shape, {-1.2, 0, 1}, 0.7);
});

const Kit::Model hollowLandmark("LandmarkHollow", [](Shape& shape) {
  constexpr Paint oldBark = 0x54403C, glare = Kit::Glowing(0xA8F048);
  // The profile climbs to a rim at 2.8 and then drops to 2.5 in the middle, which leaves the trunk
  // open and dark at the top.
  shape.Lathe({0, 0, -0.2},
              {{2, 0, oldBark.Times(0.7), 0.45},
               {1.05, 0.7, oldBark},
               {0.95, 2.2, Palette::bark},
               {1.15, 2.8, Palette::bark, 0.4},
               {0, 2.5, Palette::ink}},
              {.Sides = 10, .Jitter = 0.05});
  shape.BothSides([&] {
    shape.Limb({{0.7, 2.1, -0.2}, {1.5, 2.7, -0.2}, {1.7, 3.8, 0}}, 0.34, Palette::bark, {.Tip = 0.05, .Sides = 5});
    shape.Limb({{0.35, 2.5, -0.5}, {0.6, 3.4, -0.6}, {0.3, 4.2, -0.6}}, 0.26, oldBark, {.Tip = 0.03, .Sides = 5});
    shape.Blob({1.4, 3.2, -0.5}, {0.7, 0.5, 0.6}, Palette::autumnLeaves);
    DrawBlock(shape, {0.4, 1.7, 0.7}, {0.5, 0.26, 0.2}, glare, {0, 18, 20});
  });
  shape.Box({0, 0.7, 0.85}, {1, 1.1, 0.45}, Palette::ink, {.Bevel = 0, .Taper = 0.5});
});

const Kit::Model raidLandmark("LandmarkRaid", [](Shape& shape) {
  for (const float along : {-1.5f, -1.f, -0.5f, 0.f, 0.5f, 1.f, 1.5f}) {
    // The square of the distance bends the row: the middle stake is at -0.8 and the outer ones at
    // -0.35, so the ends come forward.
    Buildings::DrawStake(shape, {along, 0, -0.8f + 0.2f * along * along}, shape.Random(1.8, 2.3), 0.27);
  }
  // A lean of 44 degrees carries each blade past the middle, 2.9 * sin 44 = 2 from a start at 1.4,
  // so the mirrored pair cross at a height of about 1.5. The shield sits there and covers the
  // crossing.
  shape.BothSides([&] { Buildings::DrawSword(shape, {{1.4, 0.1, 0.5}, {-12, 0, 44}, 2.9}); });
  shape.At({{0, 1.5, 0.5}, {-18, 0, 0}}, [&] { Buildings::DrawShield(shape, {0, 0, 0}, 0.75, 0xD03038); });
});

const Kit::Model homeLandmark("LandmarkHome", [](Shape& shape) {
  Buildings::DrawHouse(shape, {{0, 0, -0.5}}, {2.6, 1.7, 2}, {.Grade = Grade::Plaster});
  // The house's front wall is at 0.5, so door and window at 0.55 stand just before it.
  Buildings::DrawDoor(shape, {0.5, 0, 0.55});
  Buildings::DrawWindow(shape, {-0.6, 1.1, 0.55});
  Buildings::DrawFlag(shape, {0, 2.7, -0.2}, 1.6, Palette::blueCloth);
  Buildings::DrawBasin(shape, {-0.8, 0, 1.25}, 0.5, 0.28, fieldstone, Buildings::coals);
  // Shares the basin's x and z and starts below its height of 0.28, so the two must be moved
  // together.
  Kit::DrawFlame(shape, {-0.8, 0.2, 1.25}, 1.1);
});

}  // namespace
}  // namespace Game::Globe
