// What the map shows of a place, as large as one finds it there.
#include "content/buildings/parts/parts.h"
#include "content/places/models/masonry.h"

namespace Game::Places {

static constexpr Shades rime{0x5C6884, 0xA4B0C4};

// The road runs through it, along z.
static const Model tollGateModel("TollGate", [](Shape& shape) {
  constexpr Buildings::Style red{.Grade = Buildings::Grade::Plaster, .Tiles = {0x7C2028, 0xC83C38}};
  // The towers are 1.9 wide around x 2.45, so their inner faces stand at 1.5 and leave a road 3
  // metres wide.
  shape.BothSides([&] {
    Buildings::DrawMasonry(shape, {2.45, 0, 0}, {1.9, 2.9, 2.1}, rime);
    Buildings::DrawBattlements(shape, {2.45, 2.9, 0}, {2.1, 2.3}, rime);
    Buildings::DrawSpire(shape, {2.45, 3.1, 0}, 1.45, 1.7, red, 4);
    Buildings::DrawHanging(shape, {2.45, 2.7, 1.1}, 1.7, 0xB02C30);
    Buildings::DrawLamp(shape, {1.3, 0, 1.5}, 0.9);
  });
  // These pieces are placed by their foot, not their middle: 2.4 + 0.7 gives the 3.1 on which the
  // battlements stand. A width of 3.2 lets the beam reach 0.1 into either tower.
  Buildings::DrawMasonry(shape, {0, 2.4, 0}, {3.2, 0.7, 1.4}, rime);
  Buildings::DrawBattlements(shape, {0, 3.1, 0}, {3.1, 1.5}, rime);
  for (const float x : {-0.95f, 0.4f}) {
    shape.Blob({x, 3.3, shape.Random(-0.25, 0.25)}, {0.55, 0.16, 0.36}, {Palette::snow.Times(0.9), Palette::snow});
  }
  // Seven teeth from -1.2 to 1.2. The limit lies past the last one, so that rounding in the sum
  // cannot drop it. They start inside the beam and leave 1.95 of clear height.
  for (float tooth = -1.2f; tooth < 1.3f; tooth += 0.4f) {
    shape.Rod({tooth, 2.45, 0.4}, {tooth, 1.95, 0.4}, 0.07, Palette::darkIron, {.Tip = 0.02, .Sides = 4});
  }
});

// Two metres of a bridge, along x.
static const Model bridgeDeckModel("BridgeDeck", [](Shape& shape) {
  for (float x = -0.8f; x < 1; x += 0.4f) {
    Buildings::DrawBlock(shape, {x, -0.06, 0}, {0.37, 0.12, 4.7}, Shades(0x74583C, 0xB08C5C).At(shape.Random()));
  }
});
static const Model bridgeRailModel("BridgeRail", [](Shape& shape) {
  // The posts are a metre apart and off centre, so that the next piece, two metres on, continues
  // the spacing at 1.1 without doubling a post.
  for (const float x : {-0.9f, 0.1f}) {
    Buildings::DrawBlock(shape, {x, -0.6, 0}, {0.24, 1.6, 0.24}, Palette::bark);
    Buildings::DrawBlock(shape, {x, 1, 0}, {0.3, 0.1, 0.3}, Palette::snow);
  }
  for (const float height : {0.35f, 0.75f})
    Buildings::DrawBlock(shape, {0, height, 0}, {2, 0.13, 0.12}, Palette::paleWood);
});

// Its sails turn on their own, at the height of 4.1 metres.
static const Model windmillModel("Windmill", [](Shape& shape) {
  Buildings::DrawRoundMasonry(shape, {0, 0, 0}, 2.1, 3.9, Buildings::ashlar, 0.72);
  Buildings::DrawSpire(shape, {0, 3.9, 0}, 1.85, 1.7, {.Grade = Buildings::Grade::Plaster});
  Buildings::DrawDoor(shape, {0, 0, 2.05}, 1);
  Buildings::DrawWindow(shape, {0, 2.4, 1.75}, 0.6);
  shape.BothSides([&] { Buildings::DrawSack(shape, {1.1, 0, 2.3}); });
});
static const Model windmillSailsModel("WindmillSails", [](Shape& shape) {
  // The origin is the hub, so the whole model can turn about z. The cloth lies to one side of the
  // spar from 0.06 to 0.84, and its 12 degrees of pitch are the same on all four sails.
  for (const float turn : {20.f, 110.f, 200.f, 290.f}) {
    shape.At({.Turn = {0, 0, turn}}, [&] {
      Buildings::DrawBlock(shape, {0, 0, 0}, {0.16, 2.9, 0.14}, Buildings::darkTimber);
      Buildings::DrawBlock(shape, {0.45, 0.7, 0}, {0.78, 2.1, 0.04}, Palette::fur, {0, 12, 0});
      Buildings::DrawBlock(shape, {0.45, 2.25, 0}, {0.8, 0.24, 0.06}, Palette::redCloth, {0, 12, 0});
    });
  }
  Buildings::DrawBeam(shape, {0, 0, -0.9}, {0, 0, 0.2}, 0.34, Palette::darkIron);
});

// Two metres of ripe ears, along x, to wade through.
static const Model wheatModel("Wheat", [](Shape& shape) {
  constexpr Shades ripe{0x9C6C28, 0xFCE08C};
  // Ten ears, the last at 0.88. The next would be at 1.08, which is where the following piece has
  // its first, so the row shows no seam.
  for (float x = -0.92f; x < 1; x += 0.2f) {
    const float height = shape.Random(0.72, 1);
    shape.Lathe({x, 0, shape.Random(-0.1, 0.1)},
                {{0.1, 0, ripe.Dark}, {0.2, height * 0.62f, ripe.At(0.55)}, {0, height, ripe.Light}},
                {.Sides = 5, .Jitter = 0.12, .Turn = shape.Scatter({9, 90, 9})});
  }
});

// What is left of the ice, a step out of the water.
static const Model iceFloeModel("IceFloe", [](Shape& shape) {
  // The foot is 0.12 under the origin, so the top comes out at 0.22. Few sides and a strong jitter
  // break up the round outline, and the scale narrows it along z.
  shape.Lathe({0, -0.12, 0}, {{1.08, 0, 0x3C84C0}, {1.02, 0.26, 0x9CCCEC}, {0.8, 0.3, 0xD0E4F4}, {0, 0.34, 0xE4EEF8}},
              {.Sides = 6, .Jitter = 0.28, .Scale = {1, 1, 0.72}});
});

}  // namespace Game::Places
