/*
 * Draws trees, bushes and small plants from simple solids, and ties each drawing to the name of a
 * model. A drawing adds to the Shape it is given and takes its variation from that shape's random
 * numbers, which run on from solid to solid. An added or moved random call therefore changes the
 * look of what is drawn after it. Shape::Around runs its lambda anew for each turn, so the copies
 * in a ring differ wherever the lambda asks for chance.
 */
#include "content/kit/scenery/pieces.h"

namespace Game::Kit {

using Palette::bark;
using Palette::cutWood;

// Stacks five star-edged skirts on a trunk. The rims shrink from 1.42 to 0.42 and take on more of
// the tip colour as they rise, from none at the lowest to 0.44 at the highest.
void DrawPine(Shape& shape, Shades needles, Paint tips) {
  shape.Rod({0, -0.1, 0}, {0, 1.2, 0}, 0.24, bark, {.Tip = 0.16});
  for (const float tier : {0.f, 1.f, 2.f, 3.f, 4.f}) {
    const float radius = 1.42f - tier * 0.25f;
    const Paint rim = needles.Light.Towards(tips, tier * 0.11f);
    const Paint heart = tier == 4 ? rim : needles.Dark;
    // The first ring lies 0.25 above the rim, which makes the underside hollow. The third leaves
    // the top open: on the lowest tier it is 0.60 wide and 0.66 up, under the next rim, which is
    // 1.17 wide and 0.68 up.
    std::vector<Ring> profile{
        {0, 0.25, needles.Dark}, {radius, 0, rim, 0.24}, {radius * 0.42f, 0.66, heart.Towards(rim, 0.3)}};
    // The last tier stands at 0.75 + 4 * 0.68 = 3.47, so its point puts the top of the tree at
    // 4.72.
    if (tier == 4) profile.push_back({0, 1.25, heart});  // the others end in the next one
    shape.Lathe({shape.Random(-0.04, 0.04), 0.75f + tier * 0.68f, 0}, profile,
                {.Sides = 12, .Jitter = 0.06, .Turn = shape.Scatter({4, 90, 0})});
  }
}

void DrawLeafyTree(Shape& shape, Shades leaves, Paint trunk) {
  // The star of 0.4 pulls every other corner at the ground from 0.5 in to 0.3, so the eight sides
  // spread into four roots.
  shape.Lathe({0, -0.1, 0}, {{0.5, 0, trunk, 0.4}, {0.23, 0.45, trunk}, {0.17, 2.6, trunk}},
              {.Sides = 8, .Jitter = 0.08});
  shape.Around(5, [&] {
    const Vector3 bough = Vector3(0, 2.5, 0.95) + shape.Scatter({0.25, 0.3, 0.15});
    const float size = shape.Random(0.74, 0.96);
    // The limb ends in the middle of the blob drawn next, which hides its tip; both must use the
    // same bough.
    shape.Rod({0, 1.2, 0}, bough, 0.11, trunk, {.Tip = 0.06, .Sides = 3});
    shape.Blob(bough, {size, size * 0.8f, size}, {leaves.Dark, leaves.At(0.85)}, {.Jitter = 0.1, .IsFine = true});
    // A small light tuft sits further out on the same bough: (0, 2.5, 0.95) becomes (0, 2.65,
    // 1.43) before the scatter.
    shape.Blob(bough * Vector3(1.5, 1.06, 1.5) + shape.Scatter(0.28), {0.34, 0.27, 0.34},
               {leaves.At(0.3), leaves.Light});
  });
  // The crown fills the middle that the ring of boughs leaves open, and reaches up to about 3.25 +
  // 0.85 = 4.1.
  shape.Blob({0, 3.25, 0}, {1.05, 0.85, 1.05}, {leaves.At(0.25), leaves.Light}, {.Jitter = 0.1, .IsFine = true});
}

void DrawAlder(Shape& shape) {
  constexpr Shades leaves{0x1C4C44, 0x5C9450};
  shape.Rod({0, -0.1, 0}, {0.1, 2, 0}, 0.2, bark, {.Tip = 0.12, .Sides = 5});
  shape.Around(5, [&] {
    const float size = shape.Random(0.6, 0.8);
    shape.Blob({0, shape.Random(1.5, 2.3), 0.8}, {size, size, size}, {leaves.Dark, leaves.At(0.8)});
  });
  // Each layer sits higher and nearer to the trunk than the one before and starts from a lighter
  // shade, which rounds the crown off.
  shape.Around(3, [&] { shape.Blob({0, 2.9, 0.45}, {0.55, 0.6, 0.55}, {leaves.At(0.2), leaves.At(0.95)}); });
  shape.Blob({0.1, 3.3, 0}, {0.65, 0.8, 0.65}, {leaves.At(0.35), leaves.Light}, {.IsFine = true});
}

static void DrawBush(Shape& shape, int berries) {
  shape.Around(3, [&] {
    const Vector3 middle{0, 0.3, 0.36};
    const float size = shape.Random(0.4, 0.54);
    shape.Blob(middle, {size, size * 0.85f, size}, {0x225C40, 0x74B04C}, {.IsFine = true});
    for (int i = 0; i < berries; ++i) {
      // The height before normalizing stays between 0.4 and 1, so berries sit on the upper half
      // and the vector can't have zero length.
      const Vector3 outwards = glm::normalize(Vector3(0, 0.7, 0) + shape.Scatter({1, 0.3, 1}));
      // The foliage is flattened to 0.85 of its size, so a berry straight above the middle stands
      // out: with a size of 0.5 its centre is at 0.46 and the leaves end at 0.425.
      shape.Lathe(middle + outwards * size * 0.92f, {{0, -0.06, 0xC8386C}, {0.07, 0, 0xE85888}, {0, 0.06, 0xFF7AA0}},
                  {.Sides = 5});
    }
  });
}

static const Model pineModel("Pine", [](Shape& shape) { DrawPine(shape, {0x184836, 0x4C8E4C}, 0x9CC468); });
static const Model darkPineModel("DarkPine", [](Shape& shape) {
  // Narrower and taller than the plain pine: the top goes from 4.72 to about 5.29.
  shape.At({.Scale = {0.78, 1.12, 0.78}}, [&] { DrawPine(shape, Palette::needles, 0x84BC78); });
});
static const Model snowPineModel("SnowPine", [](Shape& shape) { DrawPine(shape, {0x184450, 0xB4D0DC}, 0xFFFFFF); });
static const Model leafyTreeModel("LeafyTree", [](Shape& shape) { DrawLeafyTree(shape, Palette::leaves, bark); });
static const Model autumnTreeModel("AutumnTree", [](Shape& shape) {
  DrawLeafyTree(shape, Palette::autumnLeaves, Palette::birchBark);
});
static const Model alderModel("Alder", DrawAlder);
static const Model aspenModel("Aspen", [](Shape& shape) {
  constexpr Shades leaves{0x2C5C38, 0xB8C850};
  shape.Rod({0, -0.1, 0}, {0.05, 2, 0}, 0.15, Palette::birchBark, {.Tip = 0.1, .Sides = 5});
  shape.Blob({0.05, 2, 0}, {0.95, 1.1, 0.95}, {leaves.Dark, leaves.At(0.7)}, {.Jitter = 0.08, .IsFine = true});
  shape.Around(3, [&] { shape.Blob({0, 2.5, 0.5}, {0.5, 0.65, 0.5}, {leaves.At(0.3), leaves.At(0.85)}); });
  shape.Blob({0, 3.4, 0}, {0.6, 1.05, 0.6}, {leaves.At(0.35), leaves.Light}, {.Jitter = 0.08, .IsFine = true});
});
static const Model bushModel("Bush", [](Shape& shape) { DrawBush(shape, 0); });
static const Model berryBushModel("BerryBush", [](Shape& shape) { DrawBush(shape, 4); });

static const Model deadTreeModel("DeadTree", [](Shape& shape) {
  constexpr Paint greyed = 0x6C5C54;
  shape.Lathe({0, -0.1, 0}, {{0.55, 0, greyed.Times(0.7), 0.4}, {0.26, 0.5, greyed}}, {.Sides = 8});
  // The trunk starts at 0.3, inside the flared foot, which ends open at 0.4; starting it higher
  // would show the hole.
  shape.Limb({{0, 0.3, 0}, {0.1, 1.4, 0.05}, {-0.12, 2.4, 0}, {0.1, 3.6, -0.1}}, 0.27, greyed, {.Tip = 0.04});
  shape.Around(5, [&] {
    // A branch first runs outwards, then mostly upwards. From the highest fork, 2.5, it ends at
    // 3.6, level with the top of the trunk.
    const Vector3 fork{0, shape.Random(1.2, 2.5), 0}, elbow = fork + Vector3(0.1, 0.35, 0.7);
    shape.Limb({fork, elbow, elbow + Vector3(-0.15, 0.75, 0.3)}, 0.11, greyed, {.Tip = 0.01, .Sides = 4});
  });
});

static const Model stumpModel("Stump", [](Shape& shape) {
  // The last four rings share one height and make the flat cut. Those at 0.15 and 0.14 are so
  // close together that the darker shade ends in a sharp line, like a ring in the wood.
  shape.Lathe({0, 0, 0},
              {{0.6, -0.05, bark, 0.4},
               {0.35, 0.18, bark},
               {0.32, 0.45, Palette::wood},
               {0.27, 0.46, cutWood},
               {0.15, 0.46, cutWood.Times(0.85)},
               {0.14, 0.46, cutWood},
               {0, 0.46, cutWood.Times(0.9)}},
              {.Sides = 10, .Jitter = 0.04});
});

static const Model fernModel("Fern", [](Shape& shape) {
  constexpr Paint frond = 0x58A050;
  const Shape::Corner left{{-0.11, 0.3, 0.3}, frond}, right{{0.11, 0.3, 0.3}, frond};
  shape.Around(7, [&] {
    shape.Triangle({{0, 0, 0}, frond.Times(0.6)}, left, right);
    // Right comes before left here, so that this outer half is wound to face upwards like the
    // inner one. Fronds have no faces below.
    shape.Triangle(right, left, {{0, 0.27, 0.7}, frond.Times(1.2)});
  });
});

static const Model foxgloveModel("Foxglove", [](Shape& shape) {
  constexpr Paint leaf = 0x4C9450;
  constexpr Shades bells{0xA05CA8, 0xF0B8E0};
  shape.Around(3, [&] {
    for (const float side : {-0.35f, 0.35f}) {
      shape.Triangle({{-0.1, 0.02, 0.05}, leaf}, {{0.1, 0.02, 0.05}, leaf}, {{side, 0.16, 0.55}, leaf.Times(1.3)});
    }
    std::vector<Ring> profile{{0.03, 0, leaf}, {0.02, 0.3, leaf}};
    // Each tier flares out at the height where the one below ended: 0.15 to 0.06, then 0.115 to
    // 0.045, then 0.08 to 0.03. The shade climbs with them and reaches exactly 1 at the last ring.
    for (float tier = 0; tier < 3; ++tier) {
      profile.push_back({0.15f - 0.035f * tier, 0.3f + 0.19f * tier, bells.At(0.2f + 0.3f * tier)});
      profile.push_back({0.06f - 0.015f * tier, 0.49f + 0.19f * tier, bells.At(0.4f + 0.3f * tier)});
    }
    profile.push_back({0, 1, leaf.Times(1.4)});
    shape.Lathe({0, 0, 0.2}, profile,
                {.Sides = 5, .Turn = {shape.Random(2, 12), 0, 0}, .Scale = shape.Random(0.75, 1.1)});
  });
});

static const Model mushroomsModel("Mushrooms", [](Shape& shape) {
  shape.Around(3, [&] {
    // The cap's edge at 0.17 lies a little below the end of the stem at 0.18, so the cap hangs
    // over it.
    shape.Lathe({0, 0, shape.Random(0.12, 0.3)},
                {{0.05, 0, Palette::fur},
                 {0.04, 0.18, Palette::fur},
                 {0.17, 0.17, 0xC85A2C},
                 {0.12, 0.27, 0xF08038},
                 {0, 0.31, 0xFFB060}},
                {.Sides = 5, .Scale = shape.Random(0.6, 1.15)});
  });
});

static const Model reedsModel("Reeds", [](Shape& shape) {
  for (int i = 0; i < 7; ++i) {
    const Vector3 root = shape.Scatter({0.25, 0, 0.25}),
                  tip = root + Vector3(0, 0.95, 0) + shape.Scatter({0.15, 0.25, 0.15});
    shape.Rod(root, tip, 0.035, Shades(0x4F8C42, 0xA8C458).At(shape.Random()), {.Tip = 0.008, .Sides = 3});
    // Reeds 1, 3 and 5 get a brown head over their upper fifth. It is thicker than the blade,
    // which has thinned to about 0.013 there, and so encloses it.
    if (i % 2 == 1) shape.Rod(glm::mix(root, tip, 0.8f), tip, 0.045, 0x7A4426, {.Sides = 4});
  }
});

static const Model liliesModel("WaterLilies", [](Shape& shape) {
  shape.Around(3, [&] {
    // The chance in the height keeps overlapping leaves from lying in one plane, where they would
    // flicker.
    shape.Lathe({0, shape.Random(0.03, 0.04), shape.Random(0.2, 0.45)},
                {{shape.Random(0.14, 0.26), 0, 0x6CB050}, {0, 0.01, 0x8CC860}}, {.Jitter = 0.06});
  });
  shape.Lathe({0, 0.05, 0.3},
              {{0, 0, 0xF080B0}, {0.12, 0.1, Glowing(0xFFB0D4, 0.5), 0.3}, {0, 0.08, Glowing(0xFFE070, 0.5)}},
              {.Sides = 10});
});

static const Model fallenLeavesModel("FallenLeaves", [](Shape& shape) {
  for (int i = 0; i < 40; ++i) {
    const Paint leaf = Palette::autumnLeaves.At(shape.Random(0.3, 1));
    // The leaves fall on a square 4.4 across. Braces fix the order of the two draws: the place
    // first, then the turn.
    shape.At({shape.Scatter({2.2, 0, 2.2}), shape.Scatter({0, 180, 0})}, [&] {
      shape.Lathe({0, 0.05, 0}, {{0.08, 0, leaf}, {0, 0.01, leaf}}, {.Sides = 4, .Scale = {0.8, 1, 1.5}});
    });
  }
});

}  // namespace Game::Kit
