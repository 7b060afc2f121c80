#include "content/kit/scenery/pieces.h"

namespace Game::Kit {

void DrawRock(Shape& shape, Vector3 foot, float radius, Shades shades, std::optional<Paint> cover) {
  const bool isLarge = radius > 0.5f;
  shape.Blob(foot + Engine::up * (radius / 4), Vector3{shape.Random(0.9, 1.2), shape.Random(0.7, 0.9), 1} * radius,
             shades,
             {.Jitter = isLarge ? 0.15f : 0.2f, .IsFine = isLarge, .Turn = shape.Scatter({0, 180, 0}), .Cover = cover});
}

static const Model rockModel("Rock", [](Shape& shape) { DrawRock(shape, {0, 0, 0}, 0.45); });
static const Model boulderModel("Boulder",
                                [](Shape& shape) { DrawRock(shape, {0, 0, 0}, 1, Palette::rock, Palette::moss); });
static const Model snowBoulderModel("SnowBoulder",
                                    [](Shape& shape) { DrawRock(shape, {0, 0, 0}, 1, Palette::rock, Palette::snow); });
static const Model sandBoulderModel("SandBoulder",
                                    [](Shape& shape) { DrawRock(shape, {0, 0, 0}, 1, Palette::sandstone); });

static const Model pebbleModel("Pebble", [](Shape& shape) {
  shape.Blob({0, 0, 0}, {0.11, 0.05, 0.085}, {0x8C8078, 0xC4B8A4}, {.Jitter = 0.2});
});

static const Model flagstoneModel("Flagstone", [](Shape& shape) {
  shape.Lathe({0, -0.02, 0}, {{0.3, 0, 0x80848E}, {0.26, 0.07, 0xA8A6A4}, {0, 0.07, 0xB0AEAA}},
              {.Sides = 6, .Jitter = 0.12, .Scale = {1.2, 1, 0.8}});
});

}  // namespace Game::Kit
