// What people have put up and left behind.
#include "content/places/models/masonry.h"

namespace Game::Places {

// The slopes hang from a ridge at height 1.8, with local x running down the cloth at 54 degrees.
// The strips end at x 2.225, which is 1.8 - 2.225 * sin 54, about 0, above the ground. Change
// ridge, angle or strip length alone and the cloth floats or sinks.
static void DrawTent(Shape& shape, Paint cloth, Paint stripe) {
  shape.BothSides([&] {
    shape.At({{0, 1.8, 0}, {0, 0, -54}}, [&] {
      // Five strips of 0.5 cover z from -1.25 to 1.25. In C++ -1 % 2 is -1, so the test against 0
      // also sorts the negative ones: -2, 0 and 2 are cloth, -1 and 1 stripe.
      for (int strip = -2; strip <= 2; ++strip) {
        shape.Box({1.1, 0, strip * 0.5}, {2.25, 0.05, 0.5}, strip % 2 == 0 ? cloth : stripe, {.Bevel = 0});
      }
    });
    shape.Triangle({{0.45, 0, 1.22}, cloth.Times(0.8)}, {{1.28, 0, 1.22}, cloth.Times(0.8)}, {{0, 1.78, 1.22}, cloth});
  });
  // The half turn repeats the dark wall and the pole at the far end. At 1.1 the wall lies behind
  // the flaps at 1.22, so the gap of 0.9 between them looks deep.
  shape.Around(2, [&] {
    shape.Triangle({{-1.25, 0, 1.1}, Palette::ink}, {{1.25, 0, 1.1}, Palette::ink}, {{0, 1.75, 1.1}, 0x403038});
    shape.Rod({0, 0, 1.3}, {0, 2.1, 1.3}, 0.05, Palette::wood, {.Sides = 4});
  });
}
static const Model tentModel("CanvasTent", [](Shape& shape) { DrawTent(shape, 0xD8C498, 0xC0A878); });
static const Model tollTentModel("TollTent", [](Shape& shape) { DrawTent(shape, Palette::redCloth, 0xE8D8C0); });

static const Model awningModel("MarketAwning", [](Shape& shape) {
  shape.Around(2, [&] {
    shape.BothSides([&] { shape.Rod({1.2, 0, 0.8}, {1.2, 2.1, 0.8}, 0.06, Palette::wood, {.Sides = 4}); });
  });
  for (int strip = -3; strip <= 3; ++strip) {
    const Paint cloth = strip % 2 == 0 ? Palette::redCloth : Palette::fur;
    shape.Box({strip * 0.38, 2.1, 0}, {0.38, 0.05, 1.9}, cloth, {.Bevel = 0, .Turn = {10, 0, 0}});
    // The tilt of 10 degrees lowers the front edge of the roof by 0.95 * sin 10, to about 1.94.
    // This flap reaches up to 1.95 and closes onto that edge, so it has to move when the tilt
    // does.
    shape.Box({strip * 0.38, 1.82, 0.94}, {0.36, 0.26, 0.04}, cloth, {.Bevel = 0});
  }
  shape.Box({0, 0.35, 0.7}, {2.2, 0.7, 0.7}, Palette::wood);
  for (const float x : {-0.7f, 0.f, 0.7f}) {
    shape.Blob({x, 0.78, 0.75}, {0.28, 0.2, 0.28}, Palette::autumnLeaves.At(shape.Random()));
  }
});

static const Model sacksModel("SpiltSacks", [](Shape& shape) {
  constexpr Shades burlap{0x987848, 0xE0C48C};
  shape.Around(3, [&] {
    // The profile is pinched to 0.07 at the strap, flares to 0.15 and then drops to the axis
    // slightly lower, which leaves a hollow on top. The lean is drawn inside the callback and
    // tends to the positive side, away from the middle.
    shape.Lathe({0, 0, 0.34},
                {{0.24, 0, burlap.Dark},
                 {0.33, 0.25, burlap.At(0.6)},
                 {0.25, 0.55, burlap.Light},
                 {0.07, 0.66, Palette::strap},
                 {0.15, 0.8, burlap.Light},
                 {0, 0.76, burlap.Dark}},
                {.Jitter = 0.08, .Turn = {shape.Random(-8, 30), 0, 0}});
  });
});

static const Model urnsModel("ClayUrns", [](Shape& shape) {
  constexpr Shades clay{0x984C30, 0xD88850};
  shape.Around(3, [&] {
    shape.Lathe({0, 0, 0.36},
                {{0.16, 0, clay.Dark},
                 {0.33, 0.38, clay.At(0.6)},
                 {0.31, 0.5, 0x30A0B0},
                 {0.14, 0.7, clay.Light},
                 {0.2, 0.82, clay.Light},
                 {0, 0.7, Palette::ink}},
                {.Scale = shape.Random(0.7, 1.2)});
  });
});

static const Model logStackModel("LogStack", [](Shape& shape) {
  for (int row = 0; row < 3; ++row) {
    for (int place = 0; place < 3 - row; ++place) {
      // Rows hold 3, 2 and 1 logs, shifted by half the spacing: row 1 lies at z -0.28 and 0.28,
      // over the hollows of row 0, and row 2 at 0. The spacing of 0.56 is below the thickness of
      // 0.58, so neighbours touch without a gap.
      const float z = static_cast<float>(place - 1) * 0.56f + static_cast<float>(row) * 0.28f,
                  y = 0.27f + static_cast<float>(row) * 0.47f;
      Kit::DrawLog(shape, {shape.Random(-1.7, -1.4), y, z}, {shape.Random(1.4, 1.7), y, z}, 0.29);
    }
  }
});

static const Model plankStackModel("PlankStack", [](Shape& shape) {
  for (float layer = 0; layer < 4; ++layer) {
    for (const float z : {-0.34f, 0.f, 0.34f}) {
      DrawPlank(shape, {shape.Random(-0.15, 0.15), 0.1f + layer * 0.15f, z}, {2.2, 0.1, 0.3},
                {Palette::paleWood, Palette::cutWood}, shape.Scatter({0, 4, 0}));
    }
  }
});

static const Model charcoalMoundModel("CharcoalMound", [](Shape& shape) {
  constexpr Shades sod{0x382C28, 0x74604C};
  shape.Lathe({0, 0, 0},
              {{1.4, 0, sod.Dark},
               {1.2, 0.7, sod.At(0.6)},
               {0.7, 1.3, sod.Light},
               {0.28, 1.45, Palette::ink},
               {0, 1.35, Kit::Glowing(0xFF7020)}},
              {.Sides = 11, .Jitter = 0.05});
  shape.Around(9, [&] { Kit::DrawLog(shape, {0, 0, 1.55}, {0, shape.Random(0.7, 1), 1.15}, 0.08); });
  shape.Around(5, [&] {
    shape.Blob({0.2, shape.Random(0.85, 1), 0.95}, 0.11, {Kit::Glowing(0xE03810), Kit::Glowing(0xFFA030)});
  });
});

static const Model haystackModel("Haystack", [](Shape& shape) {
  constexpr Shades hay{0xA07C34, 0xECCC68};
  // The third point is wider than the second but lower, 1.05 at 0.65 after 0.9 at 0.7, which folds
  // the hay into an overhang.
  shape.Lathe({0, 0, 0},
              {{0.95, 0, hay.Dark},
               {0.9, 0.7, hay.At(0.4)},
               {1.05, 0.65, hay.At(0.7), 0.12},
               {0.55, 1.4, hay.Light},
               {0, 1.75, hay.Light}},
              {.Sides = 12, .Jitter = 0.06});
  shape.Rod({0, 1.6, 0}, {0.05, 2.2, 0}, 0.05, Palette::wood, {.Sides = 4});
});

// Two metres each, along x.
static const Model spikesModel("SpikedBarrier", [](Shape& shape) {
  Kit::DrawLog(shape, {-1, 0.55, 0}, {1, 0.55, 0}, 0.14);
  for (const float x : {-0.7f, 0.f, 0.7f}) {
    for (const float side : {-1.f, 1.f}) {
      // A pair leans opposite ways and crosses at the log: at height 0.55 the stake is at z -0.5 +
      // 0.92 * 0.55, about 0. The shift of 0.08 along x lets the two pass side by side.
      shape.Rod({x + side * 0.08f, 0, -0.5f * side}, {x + side * 0.08f, 1, 0.42f * side}, 0.09,
                Palette::logs.At(shape.Random()), {.Sides = 5});
      shape.Rod({x + side * 0.08f, 1, 0.42f * side}, {x + side * 0.08f, 1.3, 0.7f * side}, 0.09, Palette::cutWood,
                {.Tip = 0, .Sides = 5});
    }
  }
});

// What raiders have left of one, some winters ago.
static const Model brokenBarrierModel("BrokenBarrier", [](Shape& shape) {
  constexpr Shades weathered{0x50565C, 0x8E9490};
  constexpr Shades moss{0x3E6A40, 0x78A050};
  const auto lay = [&](Vector3 from, Vector3 to, float radius) {
    shape.Rod(from, to, radius, weathered.At(shape.Random()), {.Sides = 6, .Cut = weathered.Light});
  };
  lay({-1.05, 0.14, 0.2}, {-0.12, 0.2, -0.05}, 0.15);
  lay({0.1, 0.12, -0.2}, {0.95, 0.14, 0.3}, 0.15);
  lay({-0.75, 0.08, -0.6}, {-0.2, 0.3, 0.5}, 0.08);
  lay({0.5, 0.08, 0.65}, {0.75, 0.2, -0.45}, 0.08);
  lay({0.02, 0, 0.35}, {0.1, 0.42, 0.3}, 0.09);
  for (const Vector3 patch : {Vector3(-0.6, 0.3, 0.08), Vector3(0.55, 0.26, 0.08), Vector3(-0.95, 0.08, 0.32)}) {
    shape.Blob(patch, {0.26, 0.09, 0.18}, moss.At(shape.Random()));
  }
});

static const Model slatFenceModel("SlatFence", [](Shape& shape) {
  for (float x = -0.85f; x < 1; x += 0.34f) {
    // The centre stays at 0.55 while the length varies, so a longer slat grows at both ends: 1
    // spans 0.05 to 1.05, and 1.4 spans -0.15 to 1.25.
    DrawPlank(shape, {x, 0.55, 0}, {0.2, shape.Random(1, 1.4), 0.06}, {0x7C4838, 0xB06C48}, shape.Scatter({4, 0, 4}));
  }
  for (const float height : {0.35f, 0.9f}) DrawPlank(shape, {0, height, -0.06}, {2, 0.1, 0.07}, greyBoards);
});

static const Model boardwalkModel("Boardwalk", [](Shape& shape) {
  for (float x = -0.8f; x < 1; x += 0.4f) {
    DrawPlank(shape, {x, 0, shape.Random(-0.06, 0.06)}, {0.36, 0.1, 2}, {0x74583C, 0xB08C5C});
  }
  shape.Around(2, [&] {
    shape.Rod({0.8, -0.6, 1.05}, {0.8, 0.45, 1.05}, 0.1, Palette::bark, {.Sides = 5, .Cut = Palette::cutWood});
  });
});

static const Model tollBarModel("TollBar", [](Shape& shape) {
  shape.Box({0, 0.55, 0}, {0.36, 1.1, 0.36}, Palette::bark);
  // The origin here is the pivot, and the bar is raised by 55 degrees about it. Seven bands run
  // from x -0.5 to 3, and the iron block is centred behind the pivot so that it encloses the short
  // end.
  shape.At({{0, 1, 0.25}, {0, 0, 55}}, [&] {
    for (int band = -1; band < 6; ++band) {
      shape.Rod({band * 0.5, 0, 0}, {band * 0.5 + 0.5, 0, 0}, 0.1, band % 2 == 0 ? Palette::redCloth : Palette::fur);
    }
    shape.Box({-0.6, 0, 0}, 0.42, Palette::darkIron);
  });
});

static const Model bannerModel("TollBanner", [](Shape& shape) {
  shape.Rod({0, 0, 0}, {0, 3, 0}, 0.07, Palette::bark, {.Sides = 5});
  shape.Rod({-0.55, 2.75, 0.06}, {0.55, 2.75, 0.06}, 0.045, Palette::wood, {.Sides = 4});
  shape.At({{0, 2.1, 0.1}}, [&] {
    shape.Plate({{-0.45, 0.62}, {0.45, 0.62}, {0.45, -0.75}, {0, -0.4}, {-0.45, -0.75}}, 0xB83030);
    shape.Rod({0, 0.12, 0}, {0, 0.12, 0.05}, 0.22, Palette::gold, {.Sides = 8});
  });
});

static const Model signpostModel("Waypost", [](Shape& shape) {
  shape.Box({0, 0.85, 0}, {0.15, 1.7, 0.15}, Palette::bark);
  // The first entry names its type so that the bare braces after it can be read as the same pair.
  // A turn of 165 degrees makes the lower board point nearly opposite to the upper one.
  for (const auto& [height, turn] : {std::pair(1.45f, 12.f), {1.05f, 165.f}}) {
    shape.At({{0, height, 0.1}, {0, turn, 4}}, [&] {
      shape.Plate({{-0.4, 0.15}, {0.45, 0.15}, {0.68, 0}, {0.45, -0.15}, {-0.4, -0.15}}, Palette::cutWood,
                  {.Thickness = 0.1});
    });
  }
});

static const Model hoistModel("TimberHoist", [](Shape& shape) {
  shape.Around(3, [&] { shape.Rod({0, 0, 0.85}, {0, 1.5, 0}, 0.09, Palette::wood, {.Sides = 4}); });
  shape.Box({0, 1.7, 0}, {0.26, 3.4, 0.26}, Palette::bark);
  // The boom climbs 0.6 over 2.6, so it is at about 3.04 inside the post and 3.47 at x 1.85. The
  // brace and the rope below end inside it at those slopes; move one and the others come loose.
  shape.Rod({-0.6, 2.9, 0}, {2, 3.5, 0}, 0.11, Palette::wood, {.Sides = 4, .Cut = Palette::cutWood});
  shape.Rod({0, 1.9, 0}, {1.1, 3.25, 0}, 0.07, Palette::wood, {.Sides = 4});
  shape.Rod({1.85, 3.45, 0}, {1.85, 2.1, 0}, 0.03, Palette::hemp, {.Sides = 3});
  shape.At({.Position = {1.85, 1.5, 0}, .Scale = 0.9}, [&] { Kit::DrawBarrel(shape); });
});

static const Model eelTrapModel("EelTrap", [](Shape& shape) {
  // The turn by -90 degrees lays local y along x, so the trap is built upright and then put on its
  // side. Its height of 0.38 equals the radius of the mouth, which rests it on the ground.
  shape.At({{-0.7, 0.38, 0}, {0, 0, -90}}, [&] {
    shape.Around(
        8, [&] { shape.Limb({{0, 0, 0.38}, {0, 0.8, 0.34}, {0, 1.55, 0.04}}, 0.035, Palette::hemp, {.Sides = 3}); });
    for (const float along : {0.f, 0.42f, 0.84f}) {
      shape.Hoop({0, along, 0}, 0.39f - along * 0.05f, 0.045, Palette::wood);
    }
    // The profile starts on the axis 0.3 deep and comes out to the rim, which makes a dark funnel
    // in the mouth. The rest is a lining that stays within the ribs.
    shape.Lathe({0, 0.05, 0}, {{0, 0.3, Palette::ink}, {0.3, 0, 0x584430}, {0.27, 0.8, 0x584430}, {0, 1.4, 0x584430}});
  });
});

static const Model netRackModel("NetRack", [](Shape& shape) {
  shape.BothSides([&] { shape.Rod({1.2, 0, 0}, {1.15, 1.85, 0}, 0.07, Palette::bark, {.Sides = 5}); });
  shape.Rod({-1.35, 1.7, 0}, {1.35, 1.7, 0}, 0.05, Palette::wood, {.Sides = 4});
  for (float x = -1; x < 1.1f; x += 0.25f) {
    shape.Rod({x, 1.7, 0}, {x * 0.9f, 0.4, 0.3}, 0.018, Palette::hemp, {.Sides = 3});
  }
  // Four cross strands, at 0.2 to 0.8 of the way down, use the drop of 1.3 and the slant of 0.3 of
  // the strands above, so they lie in the same plane.
  for (float way = 0.2f; way < 1; way += 0.2f) {
    shape.Rod({-1, 1.7f - 1.3f * way, 0.3f * way}, {1, 1.7f - 1.3f * way, 0.3f * way}, 0.018, Palette::hemp,
              {.Sides = 3});
  }
  for (const float x : {-0.6f, 0.1f, 0.7f}) {
    shape.Blob({x, shape.Random(1, 1.3), 0.22}, {0.1, 0.34, 0.06}, {0x587888, 0xC8E0E8});
  }
});

static const Model gravestoneModel("Gravestone", [](Shape& shape) {
  // The stone reaches 0.55 below this origin, about 0.1 under the ground, so that the tilt does
  // not lift a corner of its foot into view.
  shape.At({{0, 0.45, 0}, {-8, 0, 6}}, [&] {
    shape.Plate({{-0.36, -0.55}, {-0.36, 0.3}, {-0.2, 0.52}, {0.2, 0.52}, {0.36, 0.3}, {0.36, -0.55}}, 0x94A09C,
                {.Thickness = 0.28});
    for (const float line : {0.2f, 0.02f}) shape.Box({0, line, 0.14}, {0.32, 0.05, 0.02}, 0x485454, {.Bevel = 0});
  });
});

}  // namespace Game::Places
