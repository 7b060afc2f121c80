/*
 * Draws rocks, ledges and flat stones, and ties each to its model names. One rock drawing serves
 * for loose stones, for boulders with or without a cover, and for the rubble at the foot of a
 * ledge. The ledges share a single form and height and differ only in their shades, so one can
 * stand in for another.
 */
#include <utility>

#include "content/kit/scenery/pieces.h"

namespace Game::Kit {

void DrawRock(Shape& shape, Vector3 foot, float radius, Shades shades, std::optional<Paint> cover) {
  const bool isLarge = radius > 0.5f;
  const float grain = std::exchange(shape.Grain, 0.09f);  // or in the shade only an outline is left of it
  // The middle lies only a quarter of the radius above the foot, so the rock is sunk in. With
  // radius 1 it reaches up to between 0.95 and 1.15 before the jitter, and at least 0.45 below
  // ground.
  shape.Blob(foot + Engine::up * (radius / 4), Vector3{shape.Random(0.9, 1.2), shape.Random(0.7, 0.9), 1} * radius,
             shades,
             {.Jitter = isLarge ? 0.15f : 0.2f, .IsFine = isLarge, .Turn = shape.Scatter({0, 180, 0}), .Cover = cover});
  // The grain belongs to the whole shape, so what is drawn after the rock needs the old value
  // back.
  shape.Grain = grain;
}

static const Model rockModel("Rock", [](Shape& shape) { DrawRock(shape, {0, 0, 0}, 0.45); });
static const Model boulderModel("Boulder",
                                [](Shape& shape) { DrawRock(shape, {0, 0, 0}, 1, Palette::rock, Palette::moss); });
static const Model snowBoulderModel("SnowBoulder",
                                    [](Shape& shape) { DrawRock(shape, {0, 0, 0}, 1, Palette::rock, Palette::snow); });
static const Model sandBoulderModel("SandBoulder",
                                    [](Shape& shape) { DrawRock(shape, {0, 0, 0}, 1, Palette::sandstone); });

// Five metres across, behind the origin, with a stake for a rope.
static void DrawLedge(Shape& shape, Shades rock, Shades top) {
  // Moves the round block back, so that the origin is at its front edge, where the wall of about
  // 2.5 begins.
  shape.At({{0, 0, 2.5}}, [&] {
    shape.Lathe({0, 0, 0},
                {{2.75, 0, rock.Dark},
                 {2.7, 1.2, rock.At(0.45)},
                 {2.55, ledgeHeight - 0.2f, rock.Light},
                 {2.65, ledgeHeight - 0.15f, top.Dark.Times(0.75)},
                 {2.4, ledgeHeight, top.Dark},
                 {1.2, ledgeHeight, top.Light},
                 {0, ledgeHeight, top.Dark}},
                {.Sides = 13, .Jitter = 0.03});
    // The buttresses stand on the diagonals and the loose rocks well to the side of the middle,
    // which leaves the front at x = 0 open.
    shape.Around(4, [&] {
      shape.Blob({1.85, 1.15, 1.85}, {1, 1.65, 1}, rock, {.IsFine = true, .Cover = top.Dark});
      DrawRock(shape, {shape.Random(1.2, 1.6), 0, 2.6}, shape.Random(0.35, 0.6), rock);
    });
  });
  // Drawn outside the shift, so 0.7 counts from the front edge. The stake stands on the top and
  // ends 0.7 above it, at 3.3.
  shape.Rod({0, ledgeHeight, 0.7}, {0, ledgeHeight + 0.7f, 0.75}, 0.11, Palette::wood, {.Cut = Palette::cutWood});
}

static const Model ledgeModel("Ledge", [](Shape& shape) { DrawLedge(shape, Palette::rock, {0x6C9450, 0x86AC4E}); });
static const Model snowLedgeModel("SnowLedge",
                                  [](Shape& shape) { DrawLedge(shape, Palette::rock, {0xD0E0F4, Palette::snow}); });
static const Model bogLedgeModel("BogLedge",
                                 [](Shape& shape) { DrawLedge(shape, {0x38444C, 0x748484}, {0x4C7054, 0x648458}); });
static const Model sandLedgeModel("SandLedge",
                                  [](Shape& shape) { DrawLedge(shape, {0x804434, 0xC88458}, {0xC89C68, 0xDCBC84}); });

static const Model pebbleModel("Pebble", [](Shape& shape) {
  shape.Lathe({0, -0.01, 0}, {{0.12, 0, 0xA0948A}, {0, 0.07, 0xCCC0AC}},
              {.Sides = 5, .Jitter = 0.2, .Scale = {1, 1, 0.8}});
});

static const Model flagstoneModel("Flagstone", [](Shape& shape) {
  // The profile starts at the outer edge, so there is no underside. Sunk by 0.02, the stone shows
  // 0.05 above the ground.
  shape.Lathe({0, -0.02, 0}, {{0.3, 0, 0x80848E}, {0.26, 0.07, 0xA8A6A4}, {0, 0.07, 0xB0AEAA}},
              {.Sides = 6, .Jitter = 0.12, .Scale = {1.2, 1, 0.8}});
});

}  // namespace Game::Kit
