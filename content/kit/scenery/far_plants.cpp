// What grows beyond the forest: in the tundra, the swamp and the desert.
#include "content/kit/scenery/pieces.h"

namespace Game::Kit {

// Four skirts stacked on a trunk, with radii of 1.4, 1.11, 0.82 and 0.53. They stand 0.85 apart
// but are 1.45 high, so each tip is hidden in the skirt above, but for the last.
static const Model frostPineModel("FrostPine", [](Shape& shape) {
  constexpr Paint shaded = 0x10303C, needles = 0x2A6060, thinSnow = 0xB8D0E4;
  shape.Rod({0, -0.1, 0}, {0, 1.2, 0}, 0.22, Palette::bark, {.Tip = 0.16, .Sides = 5});
  for (const float tier : {0.f, 1.f, 2.f, 3.f}) {
    const float radius = 1.4f - tier * 0.29f;
    shape.Lathe({0, 0.75f + tier * 0.85f, 0},
                {{0, 0.25, shaded},
                 {radius, 0, needles, 0.22},
                 {radius * 0.66f, 0.42, needles.Times(0.8), 0.25},
                 {radius * 0.66f, 0.42, thinSnow, 0.25},
                 {0, 1.45, Palette::snow}},
                {.Sides = 12, .Turn = shape.Scatter({4, 90, 3})});
  }
});

// Each twig bends at an elbow and forks into two tips. drawTip gets the tip in the frame of the
// twig, which Around has turned, so it has to draw at once; a tip kept for later would land in the
// wrong place.
static void DrawTwigs(Shape& shape, int count, Paint wood, const std::function<void(Vector3 tip)>& drawTip) {
  shape.Around(count, [&] {
    const Vector3 elbow{0, shape.Random(0.25, 0.4), shape.Random(0.15, 0.35)};
    for (const float side : {-0.17f, 0.17f}) {
      const Vector3 tip = elbow + Vector3(side, shape.Random(0.2, 0.5), shape.Random(0.05, 0.3));
      shape.Rod(elbow, tip, 0.035, wood.Times(1.15), {.Tip = 0, .Sides = 3});
      drawTip(tip);
    }
    shape.Rod({0, 0, 0}, elbow, 0.05, wood, {.Tip = 0.035, .Sides = 3});
  });
}

static const Model frostShrubModel("FrostShrub", [](Shape& shape) {
  DrawTwigs(shape, 6, 0x6C4C50, [&](Vector3 tip) {
    // Six twigs have twelve tips, and about half of them bear a berry.
    if (shape.Random() < 0.5f) shape.Blob(tip, 0.075, {0xC02840, 0xFF5C60}, {.Jitter = 0});
  });
  shape.Blob({0, 0, 0}, {0.45, 0.16, 0.45}, {0xB8D0E8, Palette::snow});
});

static const Model juniperModel("Juniper", [](Shape& shape) {
  shape.Around(3, [&] {
    const float size = shape.Random(0.42, 0.56);
    shape.Blob({0, 0.25, 0.34}, {size, size * 0.85f, size}, {0x143C44, 0x3C7870},
               {.IsFine = true, .Cover = Palette::snow});
  });
});

// Leaves that spread from one root, each of two faces.
static void DrawRosette(Shape& shape, int count, Vector3 tip, float width, Shades shades) {
  // The bend lies at 0.7 of the height but only 0.45 of the way out, so a leaf climbs first and
  // then arches over. For the sedge's tip of 0.35 up and 0.75 out that is about 0.25 up and 0.34
  // out, where a straight leaf would be at 0.16.
  shape.Around(count, [&] {
    const Vector3 end = tip * shape.Random(0.75, 1.15), bend = end * Vector3(1, 0.7, 0.45);
    const Shape::Corner left{bend - Engine::right * width, shades.At(0.6)},
        right{bend + Engine::right * width, shades.At(0.5)};
    shape.Triangle({{0, 0, 0}, shades.Dark}, left, right);
    // Right and left change places here, so that this triangle runs the same way round as the one
    // below it and faces the same side.
    shape.Triangle(right, left, {end, shades.Light});
  });
}

static const Model heatherModel("Heather", [](Shape& shape) {
  DrawRosette(shape, 7, {0, 0.3, 0.36}, 0.06, {0x58485C, 0xC080B0});
});
static const Model sedgeModel("Sedge",
                              [](Shape& shape) { DrawRosette(shape, 7, {0, 0.35, 0.75}, 0.11, {0x24403C, 0x64906C}); });
// Seven low leaves spread outwards, and four steep ones fill the middle.
static const Model agaveModel("Agave", [](Shape& shape) {
  DrawRosette(shape, 7, {0, 0.25, 0.55}, 0.085, {0x3C6858, 0x8CB488});
  DrawRosette(shape, 4, {0, 0.5, 0.25}, 0.06, {0x3C6858, 0xA8C898});
});

// A strand tapers to a point at `length` below `from` and is widest at three tenths of the way
// down. Its top goes 0.1 above `from`, into the leaves it hangs on, so that no gap shows.
static void DrawHangingMoss(Shape& shape, Vector3 from, float length, Shades shades) {
  shape.Lathe(from, {{0, -length, shades.Dark}, {0.2, -0.3f * length, shades.At(0.6)}, {0.1, 0.1, shades.Light}},
              {.Sides = 3, .Turn = shape.Scatter({0, 60, 0})});
}

static const Model cypressModel("Cypress", [](Shape& shape) {
  constexpr Paint trunk = 0x5C4C40;
  constexpr Shades crown{0x142C3C, 0x3C6C5C};
  // The foot flares to more than twice the width of the trunk above it, and starts below the
  // ground so that no edge shows on a slope.
  shape.Lathe({0, -0.2, 0}, {{0.85, 0, trunk.Times(0.7), 0.45}, {0.36, 0.8, trunk, 0.15}, {0.17, 3.6, trunk}},
              {.Sides = 8, .Jitter = 0.08});
  shape.Around(3, [&] {
    const Vector3 bough{0, shape.Random(2.4, 3.2), 0.95};
    shape.Rod({0, 1.7, 0}, bough, 0.11, trunk, {.Tip = 0.05, .Sides = 3});
    shape.Blob(bough, {1.05, 0.42, 0.95}, crown, {.IsFine = true});
    for (const float side : {-0.6f, 0.1f, 0.7f}) {
      // The further a strand is to the side, the less far out it hangs, so the three follow the
      // round edge of the bough's leaves: 0.51, 0.71 and 0.47 beyond its middle.
      DrawHangingMoss(shape, bough + Vector3(side, -0.15, 0.75f - 0.4f * std::abs(side)), shape.Random(0.7, 1.3),
                      {0x587868, 0x8CA880});
    }
  });
  shape.Blob({0, 3.8, 0}, {1.05, 0.5, 1.05}, {crown.At(0.3), 0x54846C}, {.IsFine = true});
});

static const Model weepingWillowModel("WeepingWillow", [](Shape& shape) {
  constexpr Shades leaves{0x24403C, 0x748458};
  shape.Lathe({0, -0.1, 0}, {{0.6, 0, 0x40342C, 0.4}, {0.27, 0.5, 0x584434}, {0.2, 2.8, 0x584434}}, {.Sides = 8});
  shape.Blob({0, 3, 0}, {1.35, 0.8, 1.35}, leaves, {.IsFine = true});
  // Nine curtains start 1.2 out, still within the crown's 1.35, so their tops are covered. Their
  // ends hang between 0.6 and 1.5 above the root.
  shape.Around(9, [&] {
    const Vector3 shoulder{0, shape.Random(2.6, 2.9), 1.2};
    shape.Lathe(shoulder,
                {{0, -shape.Random(1.4, 2), leaves.Dark},
                 {0.42, -0.4, leaves.At(0.55)},
                 {0.36, 0.15, leaves.At(0.85)},
                 {0, 0.4, leaves.Light}},
                {.Sides = 5, .Jitter = 0.12, .Turn = {-7, 0, 0}});
  });
});

static const Model bogBushModel("BogBush", [](Shape& shape) {
  shape.Around(3, [&] {
    shape.Blob({0, 0.22, 0.36}, {0.52, shape.Random(0.32, 0.46), 0.5}, {0x1C383C, 0x4C7860}, {.IsFine = true});
  });
  // The flower spikes start at 0.45, about where the leaves end, and stand free above them.
  shape.Around(4, [&] {
    shape.Lathe({0, 0.45, shape.Random(0.2, 0.55)}, {{0, 0, 0x7048A0}, {0.07, 0.14, 0xA878DC}, {0, 0.42, 0xD8B8F8}},
                {.Sides = 3});
  });
});

static const Model glowcapsModel("Glowcaps", [](Shape& shape) {
  shape.Around(4, [&] {
    // Stalk and cap are one profile. The rim at 0.24 is lower than the top of the stalk at 0.26,
    // so the cap droops over it. The glow grows from 0.6 to 0.8 towards the tip and stays below
    // full, so the caps keep some shading.
    shape.Lathe({0, 0, shape.Random(0.12, 0.4)},
                {{0.05, 0, 0xB0C8C0},
                 {0.035, 0.26, 0xD8F0E0},
                 {0.18, 0.24, Glowing(0x30B8B0, 0.6)},
                 {0, 0.4, Glowing(0x98FFE0, 0.8)}},
                {.Sides = 6, .Scale = shape.Random(0.6, 1.3)});
  });
});

// The widths follow the radius, and the rounding starts 0.7 of a radius below the top. So the
// thick trunk and the thin arms end in a dome of the same form, whatever their height.
static void DrawCactusStem(Shape& shape, Vector3 foot, float height, float radius) {
  constexpr Shades green{0x2C6048, 0x7CAC60};
  shape.Lathe(foot,
              {{radius * 0.8f, 0, green.Dark, 0.2},
               {radius, height * 0.5f, green.At(0.6), 0.2},
               {radius * 0.85f, height - radius * 0.7f, green.Light, 0.2},
               {0, height, green.Light}},
              {.Sides = 10});
}

static const Model cactusModel("Cactus", [](Shape& shape) {
  DrawCactusStem(shape, {0, -0.1, 0}, 2.9, 0.34);
  for (const auto& [side, height] : {std::pair(-0.66f, 1.f), {0.64f, 1.45f}}) {
    // The joint goes on past the arm's middle, to 0.74 for the arm at 0.66, and so closes the
    // corner below the arm.
    shape.Rod({0, height, 0}, {side * 1.12f, height + 0.1f, 0}, 0.17, 0x44804C);
    DrawCactusStem(shape, {side, height, 0}, 1.05, 0.23);
  }
  // The trunk starts at -0.1 and is 2.9 high, so its top is at 2.8 and the blossom sits right on
  // it.
  shape.Blob({0, 2.82, 0}, {0.13, 0.08, 0.13}, {0xE04868, 0xFF98A8});
});

static const Model pricklyPearModel("PricklyPear", [](Shape& shape) {
  constexpr Shades pads{0x346850, 0x88B068};
  shape.Around(4, [&] {
    // Two pads and a fruit are stacked in one leaning frame, so that they tilt together and stay
    // joined however the random angles fall.
    shape.At({{0, 0, 0.26}, {22, shape.Random(-40, 40), shape.Random(-15, 15)}}, [&] {
      shape.Blob({0, 0.28, 0}, {0.27, 0.36, 0.11}, pads, {.Jitter = 0.05});
      shape.Blob({0.12, 0.72, 0}, {0.2, 0.25, 0.09}, pads, {.Jitter = 0.05, .Turn = {0, 30, -20}});
      shape.Blob({0.2, 0.96, 0}, 0.07, {0xD83858, 0xFF8878});
    });
  });
});

// The same twigs as the frost shrub's, with bare tips.
static const Model thornbushModel("Thornbush", [](Shape& shape) { DrawTwigs(shape, 8, 0x7C5438, [](Vector3) {}); });

static const Model datePalmModel("DatePalm", [](Shape& shape) {
  constexpr Shades fronds{0x24644C, 0x88B850};
  // Trunk and crown both use this point. Move it and the fronds go with the end of the trunk.
  constexpr Vector3 head{0.5, 3.7, 0};
  shape.Limb({{0, -0.1, 0}, {0.05, 1, 0}, {0.22, 2.3, 0}, head}, 0.26, 0x8C6440, {.Tip = 0.15});
  shape.At({head}, [&] {
    shape.Around(9, [&] {
      // The tilt differs from frond to frond, from 22 degrees one way to 14 the other, so the
      // crown does not look like a wheel.
      shape.At({.Turn = {shape.Random(-22, 14), 0, 0}}, [&] {
        const Shape::Corner root{{0, 0, 0}, fronds.Dark}, rib{{0, 0.5, 0.95}, fronds.Light},
            tip{{0, -0.3, 2}, fronds.At(0.7)};
        const Shape::Corner edge{{0.38, 0.22, 1}, fronds.At(0.45)};
        // Half a frond, mirrored. The rib is at 0.5 and the edge at 0.22, so the frond is folded
        // like a roof, and the third triangle closes it from beneath. The tip ends 0.3 below the
        // root, which makes it hang.
        shape.BothSides([&] {
          shape.Triangle(root, rib, edge);
          shape.Triangle(rib, tip, edge);
          shape.Triangle(root, edge, tip);
        });
      });
    });
    // The dates hang just under the point where the fronds meet.
    shape.Around(3, [&] { shape.Blob({0, -0.2, 0.22}, 0.17, {0xA04820, 0xE89038}); });
  });
});

}  // namespace Game::Kit
