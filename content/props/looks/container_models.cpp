// What holds loot. A lid is a model of its own, drawn around its hinge.

#include "content/kit/model.h"
#include "content/kit/palette.h"
#include "content/kit/scenery/pieces.h"

namespace Game::Props {
namespace {

// The boxes and casks are not hollow. A thin slab in this paint lies at the rim and passes for the
// inside once the lid is off.
constexpr Kit::Paint emptiness = 0x2C1C1C;
constexpr Kit::Shades lockerPaint{0x3C6C74, 0x5C9C9C};

const Kit::Model crateModel("Props/Crate", [](Kit::Shape& shape) {
  shape.Box({0, 0.38, 0}, {0.84, 0.76, 0.84}, Kit::Palette::wood, {.Bevel = 0});
  // Reaches from 0.75 to 0.77, a centimetre above the boards, so that the two faces do not
  // coincide. The corner posts end at 0.78 and still frame it.
  shape.Box({0, 0.76, 0}, {0.72, 0.02, 0.72}, emptiness, {.Bevel = 0});
  shape.Around(4, [&] {
    shape.Box({0.4, 0.39, 0.4}, {0.14, 0.78, 0.14}, 0xD09C58, {.Bevel = 0});
    shape.Box({0, 0.07, 0.43}, {0.7, 0.13, 0.06}, Kit::Palette::paleWood, {.Bevel = 0});
    shape.Box({0, 0.41, 0.43}, {0.9, 0.12, 0.05}, 0xC48C4C, {.Bevel = 0, .Turn = {0, 0, 40}});
  });
});

const Kit::Model crateLidModel("Props/CrateLid", [](Kit::Shape& shape) {
  // Boards 0.3 wide at steps of 0.32 leave gaps of two centimetres, and each draws its own shade.
  for (const float across : {-0.32f, 0.f, 0.32f}) {
    shape.Box({across, 0.04, 0}, {0.3, 0.08, 0.96}, Kit::Shades(0xB87C44, 0xD8A864).At(shape.Random()),
              {.Bevel = 0.02});
  }
  shape.Around(2, [&] { shape.Box({0, 0.1, 0.3}, {0.96, 0.05, 0.13}, Kit::Palette::wood, {.Bevel = 0}); });
});

const Kit::Model caskModel("Props/Barrel", [](Kit::Shape& shape) {
  shape.At({.Scale = {1.35, 1.08, 1.35}}, [&] { Kit::DrawBarrel(shape); });
  // Two profile points at one height make a flat disc. It lies outside the scaled block, so its
  // measures are final.
  shape.Lathe({0, 0.76, 0}, {{0.31, 0, emptiness}, {0, 0, emptiness}}, {.Sides = 9});
});

const Kit::Model powderKegModel("Props/PowderKeg", [](Kit::Shape& shape) {
  constexpr Kit::Shades red{0x982418, 0xF05038};
  shape.Lathe({0, 0, 0}, {{0.36, 0, red.Dark}, {0.47, 0.45, red.At(0.7)}, {0.36, 0.9, red.Light}, {0, 0.9, 0x383038}},
              {.Sides = 9});
  // The hoops must be wider than the belly where they sit. At 0.24 the keg's radius is about 0.36
  // + 0.11 * 0.24 / 0.45 = 0.42, so 0.45 stands out by three centimetres.
  for (const float height : {0.16f, 0.66f}) {
    shape.Rod({0, height, 0}, {0, height + 0.08f, 0}, 0.45, Kit::Palette::gold, {.Sides = 9});
  }
  shape.Limb({{0, 0.9, 0}, {0.05, 1.12, 0}, {0.22, 1.2, 0}}, 0.035, Kit::Palette::hemp);
  shape.Blob({0.24, 1.21, 0}, 0.07, Kit::Glowing(0xFFB040));
});

const Kit::Model caskLidModel("Props/BarrelLid", [](Kit::Shape& shape) {
  shape.Rod({0, 0, 0}, {0, 0.08, 0}, 0.37, Kit::Palette::wood, {.Sides = 9, .Cut = 0xD8A864});
  shape.Box({0, 0.11, 0}, {0.5, 0.07, 0.1}, Kit::Palette::wood, {.Bevel = 0});
});

const Kit::Model lockerModel("Props/Locker", [](Kit::Shape& shape) {
  shape.Box({0, 0.82, 0}, {0.92, 1.44, 0.6}, lockerPaint.Dark);
  shape.Box({0, 1.56, 0}, {1, 0.1, 0.7}, lockerPaint.Light);
  shape.Box({0, 0.07, 0}, {0.98, 0.14, 0.66}, Kit::Palette::darkIron, {.Bevel = 0});
  shape.Box({0.25, 1.61, 0.12}, {0.3, 0.02, 0.26}, 0xB06838, {.Bevel = 0, .Turn = {0, 20, 0}});
  // The body's front is at 0.3, so this dark sheet stands out by one centimetre and looks like an
  // opening. The shelves below reach one centimetre further and stay visible across it.
  shape.Box({0, 0.82, 0.3}, {0.74, 1.24, 0.02}, 0x182428, {.Bevel = 0});
  for (const float height : {0.6f, 1.05f}) {
    shape.Box({0, height, 0.3}, {0.74, 0.05, 0.04}, lockerPaint.Light, {.Bevel = 0});
  }
});

const Kit::Model lockerDoorModel("Props/LockerLid", [](Kit::Shape& shape) {
  // The hinge is at x = 0 and the door extends to -0.84, so turning the model about its origin
  // swings it open. It is wider and higher than the dark opening of the locker, 0.82 by 1.3
  // against 0.74 by 1.24, and covers it when shut. The handle sits near the free edge.
  shape.Box({-0.43, 0.82, 0.02}, {0.82, 1.3, 0.06}, lockerPaint.Light, {.Bevel = 0.02});
  for (const float height : {1.1f, 1.2f, 1.3f}) {
    shape.Box({-0.43, height, 0.05}, {0.48, 0.04, 0.02}, 0x24383C, {.Bevel = 0});
  }
  shape.Box({-0.72, 0.75, 0.08}, {0.08, 0.24, 0.07}, Kit::Palette::gold, {.Bevel = 0});
  shape.Box({-0.25, 0.33, 0.05}, {0.3, 0.2, 0.015}, 0xB06838, {.Bevel = 0, .Turn = {0, 0, 12}});
});

// Makes a box and its lid under matching names. The rarity has to be spelt as in the look that the
// strongbox template asks for. Paints and jewel are captured by value, as the drawing functions
// may run after this call has ended.
void AddStrongboxModels(const std::string& rarity, Kit::ChestPaints paints, std::optional<Kit::Paint> jewel) {
  Kit::Model("Props/Strongbox" + rarity, [=](Kit::Shape& shape) {
    Kit::DrawChestBox(shape, paints);
    shape.Box({0, 0.49, 0}, {0.86, 0.02, 0.52}, emptiness, {.Bevel = 0});
  });
  Kit::Model("Props/Strongbox" + rarity + "Lid", [=](Kit::Shape& shape) {
    Kit::DrawChestLid(shape, paints);
    // A darker underside, which shows when the lid is up. It lies in front of the hinge, from z =
    // 0.03 to 0.63.
    shape.Box({0, -0.005, 0.33}, {0.94, 0.03, 0.6}, paints.Boards.Times(0.6), {.Bevel = 0});
    // Common and Uncommon pass no jewel, so the value is read only after this test.
    if (jewel) shape.Blob({0, 0.27, 0.36}, {0.14, 0.09, 0.14}, Kit::Glowing(*jewel, 0.6), {.Jitter = 0});
  });
}

// The value does not matter: initializing it runs the calls when the program starts, as happens
// for the models that are constants.
[[maybe_unused]] const bool areStrongboxModelsAdded = [] {
  AddStrongboxModels("Common", {0x9C6438, Kit::Palette::iron}, {});
  AddStrongboxModels("Uncommon", {0x4C8C48, Kit::Palette::copper}, {});
  AddStrongboxModels("Rare", {0x3470B8, Kit::Palette::edge}, 0x62B2FF);
  AddStrongboxModels("Epic", {0x7844B0, Kit::Palette::gold}, 0xE0A8FF);
  AddStrongboxModels("Legendary", {0xC03828, Kit::Glowing(0xFFD25E, 0.35)}, 0xFFF0B0);
  return true;
}();

const Kit::Model lostBackpackModel("Props/Backpack", [](Kit::Shape& shape) {
  // The whole pack leans as one, so the parts inside can be placed as if it stood upright.
  shape.At({.Turn = {-14, 0, 5}}, [&] {
    shape.Box({0, 0.33, 0}, {0.66, 0.66, 0.44}, Kit::Palette::hide, {.Bevel = 0.09, .Taper = 0.88});
    shape.Box({0, 0.56, 0.05}, {0.62, 0.26, 0.42}, Kit::Palette::leather, {.Bevel = 0.06});
    shape.Box({0, 0.2, 0.25}, {0.4, 0.26, 0.14}, Kit::Palette::leather, {.Bevel = 0.04});
    shape.Box({0, 0.45, 0.27}, {0.12, 0.14, 0.04}, Kit::Palette::gold, {.Bevel = 0});
    shape.Rod({-0.42, 0.8, 0}, {0.42, 0.8, 0}, 0.15, Kit::Palette::redCloth, {.Sides = 7, .Cut = Kit::Palette::fur});
  });
});

}  // namespace
}  // namespace Game::Props
