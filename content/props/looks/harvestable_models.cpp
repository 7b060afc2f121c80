// What can be felled, broken or picked. It must not be taken for scenery: trees are slim and marked, stone is cracked.

#include "content/kit/palette.h"
#include "content/kit/scenery/pieces.h"
#include "content/props/looks/lands.h"

namespace Game::Props {
namespace {

using Kit::Paint;
using Kit::Shades;
using Kit::Shape;
using Kit::Vector3;

// The woodcutters peel a ring of bark off what may be felled, and tie a red rag below it.
void DrawFellingMark(Shape& shape, float radius) {
  shape.Rod({0, 0.52, 0}, {0, 0.78, 0}, radius, Kit::Palette::cutWood, {.Sides = 8});
  shape.Hoop({0, 0.48, 0}, radius, 0.055, Kit::Palette::redCloth, {.Sides = 6});
}

const Kit::Model alderModel("Props/Alder", [](Shape& shape) {
  // Narrower than the tree it is drawn from, by 0.72 against 0.92 in height, which gives the slim
  // shape.
  shape.At({.Scale = {0.72, 0.92, 0.72}}, [&] { Kit::DrawLeafyTree(shape, {0x347844, 0xB4DC58}, Kit::Palette::wood); });
  DrawFellingMark(shape, 0.2);
});

const Kit::Model birchModel("Props/Birch", [](Shape& shape) {
  shape.At({.Scale = {0.64, 0.98, 0.64}},
           [&] { Kit::DrawLeafyTree(shape, {0xB87828, 0xFCD84C}, Kit::Palette::birchBark); });
  // The dark bands leave out the stretch from about 0.42 to 0.78, where the rag and the peeled
  // ring go.
  for (const float height : {0.25f, 0.95f, 1.2f, 1.5f}) {
    shape.Box(Vector3(0, height, 0) + shape.Scatter({0.04, 0, 0.04}), {0.25, 0.05, 0.25}, 0x484450,
              {.Bevel = 0, .Turn = shape.Scatter({0, 45, 0})});
  }
  DrawFellingMark(shape, 0.18);
});

const Kit::Model markedPineModel("Props/Pine", [](Shape& shape) {
  shape.Lathe({0, -0.1, 0}, {{0.42, 0, Kit::Palette::bark, 0.4}, {0.2, 0.4, Kit::Palette::wood}, {0.17, 1.2, 0x5C3C2C}},
              {.Sides = 8});
  // The tree is shrunk and lifted to 0.95, clear of the mark, which ends at 0.78. The trunk below
  // is drawn separately for that reason, at full size.
  shape.At({.Position = {0, 0.95, 0}, .Scale = 0.68}, [&] { Kit::DrawPine(shape, {0x14504C, 0x58A080}, 0xFFFFFF); });
  DrawFellingMark(shape, 0.22);
});

const Kit::Model markedWillowModel("Props/Willow", [](Shape& shape) {
  constexpr Paint trunk = 0x6C5440;
  constexpr Shades leaves{0x3C7048, 0xB4C858};
  shape.Lathe({0, -0.1, 0}, {{0.6, 0, trunk.Times(0.7), 0.45}, {0.25, 0.5, trunk}, {0.22, 1, trunk}}, {.Sides = 8});
  shape.Limb({{0, 0.8, 0}, {0.14, 1.6, 0}, {-0.05, 2.6, 0}}, 0.23, trunk, {.Tip = 0.12});
  shape.Blob({0, 2.85, 0}, {0.85, 0.55, 0.85}, {leaves.At(0.4), leaves.Light}, {.IsFine = true});
  shape.Around(9, [&] {
    const float length = shape.Random(0.9, 1.35);
    // A strand starts lower the longer it is, so that the tops meet inside the crown. With a
    // length of 1.2 it runs from 1.65 up to 2.97, before the tilt; with 0.9 it starts at 1.95 and
    // ends at the same height.
    shape.Lathe({0, 2.85f - length, shape.Random(0.8, 0.95)},
                {{0, 0, leaves.Dark},
                 {0.24, 0.6f * length, leaves.At(0.5)},
                 {0.27, 0.9f * length, leaves.At(0.8)},
                 {0, length + 0.12f, leaves.Light}},
                {.Sides = 5, .Jitter = 0.1, .Turn = {-8, 0, 0}});
  });
  DrawFellingMark(shape, 0.27);
});

const Kit::Model bleachedTreeModel("Props/DeadTree", [](Shape& shape) {
  constexpr Shades bleached{0x6C5044, 0xA88C74};
  shape.Lathe({0, -0.1, 0}, {{0.55, 0, bleached.Dark, 0.45}, {0.24, 0.5, bleached.At(0.4)}}, {.Sides = 8});
  shape.Limb({{0, 0.3, 0}, {0, 1, 0}, {0.2, 1.8, 0.05}, {-0.1, 2.9, 0}}, 0.25, bleached.At(0.5), {.Tip = 0.07});
  shape.Around(5, [&] {
    // The forks differ in height, but elbow and tip keep their offsets from them. A branch thus
    // ends 0.95 above its fork and 0.95 out from the trunk's axis, and the turn around the trunk
    // spreads the five.
    const Vector3 fork{0, shape.Random(1.2, 2.1), 0}, elbow = fork + Vector3(0.15, 0.3, 0.7);
    const Vector3 tip = elbow + Vector3(-0.15, 0.65, 0.25);
    shape.Limb({fork, elbow, tip}, 0.13, bleached.Light, {.Tip = 0.03, .Sides = 5});
    shape.Blob(tip, {0.34, 0.13, 0.34}, {0x7C7C3C, 0xB8B058});
  });
  DrawFellingMark(shape, 0.27);
});

// Three slabs that lean apart, with rubble between their feet.
void DrawOutcrop(Shape& shape, Shades stone, std::optional<Paint> cover) {
  const auto slab = [&](Vector3 middle, Vector3 radii, Vector3 turn) {
    shape.Blob(middle, radii, stone, {.Jitter = 0.1, .Turn = turn, .Cover = cover});
  };
  slab({-0.12, 0.5, -0.05}, {0.58, 0.82, 0.55}, {4, 20, 10});
  slab({0.46, 0.28, 0.08}, {0.42, 0.55, 0.45}, {0, 60, -18});
  slab({-0.3, 0.16, 0.45}, {0.4, 0.36, 0.34}, {15, 0, 8});
  shape.Around(4, [&] { Kit::DrawRock(shape, {0, 0, 0.78}, shape.Random(0.12, 0.2), stone); });
}

// Takes its stone from the colours of the land, so it is drawn for each land anew, unlike the iron
// rock, whose colours are fixed.
const ModelInEachLand outcropModels("Rock", [](Shape& shape, const LandColors& land) {
  DrawOutcrop(shape, land.Stone, std::nullopt);
});

const ModelInEachLand coveredOutcropModels("MossyRock", [](Shape& shape, const LandColors& land) {
  // The same outcrop, turned and flattened, so that the two rocks do not show the same outline
  // side by side.
  shape.At({.Turn = {0, 130, 0}, .Scale = {1.1, 0.85, 1.05}}, [&] { DrawOutcrop(shape, land.Stone, land.Cover); });
});

// The widths follow the length, so small and large crystals have one shape. At 1.2 long, the foot
// has a radius of 0.19 and the widest part one of 0.26, at a height of 0.84.
void DrawCrystal(Shape& shape, Vector3 foot, Vector3 turn, float length, Shades shades) {
  shape.Lathe(
      foot,
      {{0.16f * length, 0, shades.Dark}, {0.22f * length, 0.7f * length, shades.Light}, {0, length, shades.Light}},
      {.Sides = 5, .Turn = turn});
}

const Kit::Model ironRockModel("Props/IronRock", [](Shape& shape) {
  DrawOutcrop(shape, {0x343848, 0x6C7088}, std::nullopt);
  shape.Around(7, [&] {
    const float height = shape.Random(0.3, 0.95);
    // The higher a lump, the nearer it is to the middle, as the slabs narrow upwards: at 0.3 it
    // sits 0.59 out, at 0.95 only 0.32. With a fixed distance the upper lumps would float beside
    // the stone.
    shape.Box({0, height, 0.72f - 0.42f * height}, shape.Random(0.2, 0.3), Kit::Glowing(0xE07838, 0.25),
              {.Bevel = 0, .Turn = shape.Scatter(45)});
  });
});

const Kit::Model saltCrustModel("Props/SaltCrust", [](Shape& shape) {
  constexpr Shades salt{0xD8A8B0, Kit::Glowing(0xFFFFFF, 0.3)};
  // Centred on the ground, so half of the crust is below it and the edge runs out flat.
  shape.Blob({0, 0, 0}, {0.85, 0.25, 0.8}, {0xB89484, 0xF0E0D8});
  DrawCrystal(shape, {0, 0.1, 0}, {5, 0, -6}, 1.2, salt);
  shape.Around(
      6, [&] { DrawCrystal(shape, {0, 0.08, 0.3}, {shape.Random(22, 45), 0, 0}, shape.Random(0.5, 0.85), salt); });
});

const Kit::Model resinStumpModel("Props/ResinStump", [](Shape& shape) {
  constexpr Paint wet = 0x54402F;
  constexpr Shades amber{Kit::Glowing(0xD86810, 0.4), Kit::Glowing(0xFFC840, 0.6)};
  // The profile climbs the outside to 0.85, then turns inwards and down to 0.8, which leaves a
  // raised rim around the resin. The order of the points matters, since the surface follows them
  // from the foot to the middle.
  shape.Lathe({0, -0.05, 0},
              {{0.8, 0, wet.Times(0.7), 0.45},
               {0.46, 0.3, wet},
               {0.42, 0.85, Kit::Palette::bark, 0.15},
               {0.3, 0.8, Kit::Palette::wood},
               {0.28, 0.8, amber.Dark},
               {0, 0.86, amber.Light}},
              {.Sides = 10, .Jitter = 0.06});
  shape.Around(5,
               [&] { shape.Blob({0, shape.Random(0.3, 0.65), 0.44}, {0.13, shape.Random(0.16, 0.28), 0.1}, amber); });
});

const Kit::Model deadfallModel("Props/Deadfall", [](Shape& shape) {
  // The first two logs lie on the ground, their middles a centimetre lower than their thickness so
  // that they sink in a little. The third lies across them and rises from 0.24 to 0.36.
  Kit::DrawLog(shape, {-0.7, 0.13, -0.15}, {0.65, 0.13, -0.28}, 0.14);
  Kit::DrawLog(shape, {-0.55, 0.11, 0.3}, {0.7, 0.11, 0.12}, 0.12);
  Kit::DrawLog(shape, {-0.45, 0.24, -0.42}, {0.4, 0.36, 0.45}, 0.11);
  shape.Rod({0.05, 0.32, 0.08}, {0.42, 0.66, -0.05}, 0.06, Kit::Palette::wood, {.Tip = 0.03, .Sides = 4});
  shape.Blob({0.45, 0.68, -0.06}, {0.16, 0.06, 0.11}, Kit::Palette::autumnLeaves);
});

const ModelInEachLand looseStoneModels("LooseStones", [](Shape& shape, const LandColors& land) {
  // Starts at 0.4 of the land's stone shades and goes a tenth beyond their light end, so loose
  // stones stand out from the outcrops that need a tool.
  const Shades pale{land.Stone.At(0.4), land.Stone.Light.Times(1.1)};
  shape.Around(4, [&] { Kit::DrawRock(shape, {0, 0.05, 0.3}, shape.Random(0.2, 0.27), pale); });
  Kit::DrawRock(shape, {0, 0.27, 0}, 0.22, pale);
});

const Kit::Model flaxModel("Props/FlaxBush", [](Shape& shape) {
  shape.Blob({0, 0.1, 0}, {0.36, 0.26, 0.36}, {0x3C7844, 0x84B450});
  for (const float spread : {0.2f, 0.48f}) {
    // Three stems stand in the inner ring and six in the outer one.
    shape.Around(spread < 0.3f ? 3 : 6, [&] {
      // The outer blossoms hang lower: 0.74 to 0.89 high, against 0.95 to 1.1 for the inner ones.
      // This rounds the bush.
      const Vector3 blossom{0, shape.Random(1.1, 1.25) - spread * 0.75f, spread};
      shape.Rod({0, 0, spread / 3}, blossom, 0.045, 0xB0C860, {.Tip = 0.025, .Sides = 3});
      shape.Lathe(
          blossom,
          {{0, -0.06, 0x5878E0}, {0.16, 0.04, Kit::Glowing(0x5890FF, 0.5)}, {0, 0.03, Kit::Glowing(0xA8D0FF, 0.5)}},
          {.Sides = 5, .Turn = {40 * spread, 0, 0}});
    });
  }
});

}  // namespace
}  // namespace Game::Props
