// What nobody has built: rocks, ice, bones, and one very old oak.
#include "content/places/models/masonry.h"

namespace Game::Places {

// The trunk profile climbs the outside to the rim at radius 1.6, then turns inwards and down to
// 3.1 on the axis. That fold makes the top a dark funnel, so the points must stay in this order.
static const Model hollowOakModel("HollowOak", [](Shape& shape) {
  constexpr Shades bark{0x403028, 0x80603C};
  shape.Lathe({0, -0.1, 0},
              {{2.3, 0, bark.Dark, 0.3},
               {1.6, 0.9, bark.At(0.4), 0.14},
               {1.35, 2.6, bark.At(0.8), 0.12},
               {1.6, 3.7, bark.Light, 0.3},
               {1.1, 3.6, Palette::cutWood.Times(0.7)},
               {0, 3.1, Palette::ink}},
              {.Sides = 14, .Jitter = 0.05});
  // The five turns leave 145 degrees bare, from 110 round to -105. The half turn brings that gap
  // round to the +z side, so no root or bough stands in front of the trunk there.
  shape.At({.Turn = {0, 180, 0}}, [&] {
    for (const float turn : {-105.f, -50.f, 5.f, 55.f, 110.f}) {
      shape.At({.Turn = {0, turn, 0}}, [&] {
        // Drawn once and kept, because the bough must end exactly where the leaves are hung,
        // whatever height comes out.
        const Vector3 end{0, shape.Random(4.2, 5), 3};
        shape.Limb({{0, 0.7, 1.4}, {0.2, 0.35, 2.4}, {-0.1, -0.1, 3.3}}, 0.42, bark.At(0.3), {.Tip = 0.12});
        shape.Limb({{0, 2.8, 1}, {0.2, 3.5, 2.2}, end}, 0.42, bark.At(0.7), {.Tip = 0.15});
        shape.Blob(end, {1.45, 0.95, 1.35}, Palette::autumnLeaves, {.IsFine = true});
        shape.Blob(end + shape.Scatter({1, 0.2, 0.8}) + Vector3(0, 0.6, 0), {0.8, 0.6, 0.8}, Palette::autumnLeaves,
                   {.IsFine = true});
      });
    }
  });
  // These centres lie almost on the bark: (1, 1) is 1.41 from the axis, where the trunk at height
  // 2.2 is about 1.39 wide. About half of each flat disc therefore stands out, and a change to the
  // trunk profile has to move them too.
  for (const Vector3 place : {Vector3(1, 2.2, 1), Vector3(1.15, 1.8, 0.95), Vector3(-1.05, 2.6, 0.9)}) {
    shape.Blob(place, {0.4, 0.1, 0.4}, {0xC88848, 0xF8D898});
  }
});

static const Model fallenTrunkModel("FallenTrunk", [](Shape& shape) {
  // Height and radius shrink together, 0.45 against 0.52 and 0.35 against 0.42, so both ends sink
  // 0.07 into the ground and the trunk does not hover.
  shape.Rod({-1.7, 0.45, 0}, {1.8, 0.35, 0}, 0.52, Palette::bark, {.Tip = 0.42, .Sides = 9, .Cut = Palette::cutWood});
  shape.Limb({{0.5, 0.6, 0}, {0.8, 1.2, -0.2}, {1.3, 1.45, -0.1}}, 0.15, Palette::bark, {.Tip = 0.05, .Sides = 5});
  for (const float x : {-1.1f, -0.4f, 1.2f}) shape.Blob({x, 0.78, 0.05}, {0.5, 0.2, 0.38}, {0x3C7040, 0x8CB858});
  for (const float x : {-0.8f, 0.1f, 0.4f}) {
    shape.Blob({x, shape.Random(0.4, 0.6), 0.5}, {0.2, 0.06, 0.2}, {0xC85A2C, 0xFFB060});
  }
});

static const Model stakePitModel("StakePit", [](Shape& shape) {
  // The pit is not dug. Its floor stays 0.04 to 0.05 above the ground, which would otherwise cover
  // it, and the raised rim and darkening colours supply the depth.
  shape.Lathe({0, 0, 0},
              {{2.2, -0.05, 0x5C7440},
               {1.85, 0.32, 0x8C6840},
               {1.6, 0.28, 0x6C4C30},
               {1.35, 0.05, 0x302018},
               {0, 0.04, 0x181214}},
              {.Sides = 13, .Jitter = 0.015});
  for (int i = 0; i < 13; ++i) {
    const Vector3 foot = shape.Scatter({0.95, 0, 0.95}), tip = foot + Vector3(0, 0.85, 0) + shape.Scatter(0.2);
    // Bark and pale point are two rods that meet at 55 percent of the same line with the same
    // thickness, so they read as one sharpened stake.
    shape.Rod(foot, mix(foot, tip, 0.55f), 0.08, Palette::bark, {.Sides = 4});
    shape.Rod(mix(foot, tip, 0.55f), tip, 0.08, Palette::cutWood, {.Tip = 0, .Sides = 4});
  }
});

// Drawn about its own origin with the snout towards +z, so callers place and size it through At:
// 1.2 for the rib cage, 0.55 for the loose bones. Only one eye and one horn are written out, since
// BothSides supplies the others.
static void DrawBeastSkull(Shape& shape) {
  shape.Blob({0, 0.3, 0}, {0.38, 0.32, 0.4}, bone, {.Jitter = 0.05, .IsFine = true});
  shape.Box({0, 0.17, 0.5}, {0.36, 0.26, 0.55}, bone.At(0.8), {.Bevel = 0.07, .Turn = {10, 0, 0}});
  shape.BothSides([&] {
    shape.Blob({0.19, 0.42, 0.28}, 0.1, Palette::ink);
    shape.Limb({{0.3, 0.45, -0.05}, {0.7, 0.55, 0}, {0.85, 0.95, 0.15}}, 0.11, bone.Light, {.Tip = 0, .Sides = 5});
  });
}

static const Model ribcageModel("Ribcage", [](Shape& shape) {
  for (float z = -1.5f; z < 1; z += 0.48f) {
    // Ribs are largest near z = 0 and shrink with the square of the distance: about 1 at -0.06,
    // 0.89 at 0.9 and 0.70 at -1.5.
    const float size = 1 - 0.22f * z * z * 0.6f;
    shape.Blob({0, 0.1, z}, {0.2, 0.17, 0.24}, bone);
    shape.BothSides([&] {
      // Products with a variable need the f suffix, because braces refuse to narrow a computed
      // double to float. Bare constants such as 0.3 are allowed.
      shape.Limb({{0, 0.05, z}, {0.75f * size, 0.3, z}, {0.95f * size, size, z}, {0.5f * size, 1.7f * size, z + 0.1f}},
                 0.11, bone.At(shape.Random(0.6, 1)), {.Tip = 0.03, .Sides = 4});
    });
  }
  shape.At({{0.1, 0, 1.5}, {0, 25, 0}, 1.2}, [&] { DrawBeastSkull(shape); });
});

static const Model oldBonesModel("OldBones", [](Shape& shape) {
  shape.At({.Scale = 0.55}, [&] { DrawBeastSkull(shape); });
  shape.Around(3, [&] {
    const Vector3 from{-0.2, 0.05, shape.Random(0.45, 0.6)}, to{0.25, 0.05, shape.Random(0.5, 0.9)};
    shape.Rod(from, to, 0.04, bone.Light, {.Sides = 4});
    for (const Vector3 end : {from, to}) shape.Blob(end, 0.07, bone);
  });
});

static void DrawShards(Shape& shape, Shades shades) {
  // Widths follow the height, so each size keeps its proportions: a shard of 1.5 is 0.21 wide in
  // radius at the foot, 0.285 at 1.02, and closes to a point. The foot is a fixed 0.1 below
  // ground, which hides the gap that leaning would open.
  const auto shard = [&](Vector3 foot, float height, float lean) {
    shape.Lathe(foot,
                {{height * 0.14f, -0.1, shades.Dark},
                 {height * 0.19f, height * 0.68f, shades.At(0.65)},
                 {0, height, shades.Light}},
                {.Sides = 5, .Jitter = 0.1, .Turn = {lean, shape.Random(-20, 20), 0}});
  };
  shard({0, 0, 0}, 1.5, 6);
  shape.Around(5, [&] { shard({0, 0, 0.25}, shape.Random(0.55, 1.05), shape.Random(22, 42)); });
}
static const Model iceShardsModel("IceShards",
                                  [](Shape& shape) { DrawShards(shape, {0x4890D0, Kit::Glowing(0xD0F4FF, 0.4)}); });
static const Model glassShardsModel("GlassShards",
                                    [](Shape& shape) { DrawShards(shape, {0x146058, Kit::Glowing(0x70F0C0, 0.6)}); });

// They lie so low that one walks over them.
static const Model knotRootsModel("KnotRoots", [](Shape& shape) {
  shape.Around(9, [&] {
    // Using the bend once with each sign gives an S: with bend 0.4 and reach 4 the root passes x =
    // 0.4 at z = 2 and x = -0.4 at z = 3.2. Its axis sinks to -0.08 while the radius falls to
    // 0.06, so the tip ends underground.
    const float bend = shape.Random(-0.5, 0.5), reach = shape.Random(3, 4.2);
    shape.Limb({{0, -0.02, 0.8}, {bend, -0.06, 0.5f * reach}, {-bend, -0.07, 0.8f * reach}, {0, -0.08, reach}}, 0.3,
               0x584030, {.Tip = 0.06, .Sides = 5});
  });
});

static const Model menhirModel("Menhir", [](Shape& shape) {
  shape.Box({0, 0.85, 0}, {0.85, 1.9, 0.55}, 0x647478, {.Bevel = 0.13, .Turn = {-4, 0, 3}, .Taper = 0.68});
  shape.Blob({0, 1.76, -0.05}, {0.34, 0.14, 0.25}, {0x406C40, Palette::moss});
  shape.Blob({0.2, 0.05, 0.15}, {0.5, 0.22, 0.4}, {0x305840, Palette::moss});
  // The half turn repeats the sign on the back. The stone tapers to a half depth of about 0.24 at
  // height 0.75, and the bar spans 0.21 to 0.31, so it is rooted in the stone yet stands out.
  shape.Around(2, [&] {
    shape.Hoop({0, 1.15, 0.24}, 0.15, 0.035, Kit::Glowing(0x80FFD8), {.Sides = 4, .Turn = {90, 0, 0}});
    shape.Box({0, 0.75, 0.26}, {0.06, 0.45, 0.1}, Kit::Glowing(0x80FFD8), {.Bevel = 0});
  });
});

static void DrawHeap(Shape& shape, Vector3 radii, Shades shades) {
  // The profile is one unit wide and high, and the radii stretch it. The same curve thus gives a
  // steep salt mound 1.7 high and a flat drift of 0.38.
  shape.Lathe({0, -0.04, 0},
              {{1, 0, shades.Dark}, {0.72, 0.35, shades.At(0.55)}, {0.3, 0.85, shades.Light}, {0, 1, shades.Light}},
              {.Sides = 10, .Jitter = 0.07, .Scale = radii});
}
static const Model saltMoundModel("SaltMound",
                                  [](Shape& shape) { DrawHeap(shape, {1.5, 1.7, 1.5}, {0xC8C0C0, 0xFFFFFF}); });
static const Model snowdriftModel("Snowdrift",
                                  [](Shape& shape) { DrawHeap(shape, {1.4, 0.38, 0.8}, {0xCCE0F4, 0xF4FAFF}); });
// Where somebody has lain in the snow, two metres tall and with his arms spread.
static const Model printOfABodyModel("PrintOfABody", [](Shape& shape) {
  constexpr Shades dent{0x7C9CC8, 0xA4BEE0};
  // Nothing is really pressed in: each part is a flat blob that rises 0.03 above the ground, and
  // only the darker blue makes it look hollow. Raising the thickness would turn the print into a
  // figure.
  const auto press = [&](Vector3 middle, float width, float length, float turn = 0) {
    shape.Blob(middle, {width, 0.03, length}, dent, {.Jitter = 0.04, .IsFine = true, .Turn = {0, turn, 0}});
  };
  press({0, 0, 0.72}, 0.32, 0.32);
  press({0, 0, 0.08}, 0.34, 0.46);
  shape.BothSides([&] {
    press({0.46, 0, 0.22}, 0.12, 0.34, 48);
    press({0.2, 0, -0.6}, 0.14, 0.4, -12);
  });
});
static const Model mudHeapModel("MudHeap", [](Shape& shape) { DrawHeap(shape, {1, 0.38, 0.8}, {0x483828, 0x7C6448}); });

// A tower of rock in layers, some four metres wide.
static void DrawBluff(Shape& shape, Shades rock, Paint top) {
  // The radius swings out and in to form ledges: at radius 1.6 and height 3 it is 1.6 wide at
  // 1.08, 1.38 at 1.86 and 1.44 again at 2.1. The shades alternate with it to mark the layers. The
  // random turn keeps the two seven-sided towers from lining up.
  const auto tower = [&](Vector3 foot, float radius, float height) {
    shape.Lathe(foot,
                {{radius * 1.1f, -0.2, rock.Dark.Times(0.85)},
                 {radius * 0.94f, height * 0.3f, rock.At(0.3)},
                 {radius, height * 0.36f, rock.At(0.6)},
                 {radius * 0.86f, height * 0.62f, rock.At(0.2)},
                 {radius * 0.9f, height * 0.7f, rock.At(0.75)},
                 {radius * 0.8f, height * 0.94f, rock.At(0.55)},
                 {radius * 0.66f, height, top.Times(0.92)},
                 {0, height * 1.04f, top}},
                {.Sides = 7, .Jitter = 0.07, .Turn = shape.Scatter({3, 90, 3})});
  };
  tower({-0.3, 0, -0.2}, 1.6, 3);
  // The centres are about 1.57 apart, less than the larger radius alone, so the towers merge into
  // one rock.
  tower({1.05, 0, 0.6}, 0.95, 1.7);
  Kit::DrawRock(shape, {-0.6, 0, 1.45}, 0.48, rock);
}
static const Model redBluffModel("RedBluff", [](Shape& shape) { DrawBluff(shape, {0x703830, 0xC07C54}, 0xC08858); });
static const Model paleBluffModel("PaleBluff", [](Shape& shape) { DrawBluff(shape, {0x945040, 0xE0B080}, 0xE4C088); });
static const Model snowBluffModel("SnowBluff",
                                  [](Shape& shape) { DrawBluff(shape, {0x38445C, 0x8490A8}, Palette::snow); });
static const Model mossyBluffModel("MossyBluff", [](Shape& shape) { DrawBluff(shape, Palette::rock, 0x5C8C4C); });
static const Model caveWallModel("CaveWall", [](Shape& shape) { DrawBluff(shape, {0x383848, 0x787488}, 0x302C38); });

static const Model sandRockModel("SandRock", [](Shape& shape) {
  Kit::DrawRock(shape, {0, 0, 0}, 0.42, Palette::sandstone);
  Kit::DrawRock(shape, {0.5, 0, 0.25}, 0.22, Palette::sandstone);
});

}  // namespace Game::Places
