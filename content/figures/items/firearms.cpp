/*
 * Draws the firearms, and the pot that the launcher throws, from simple solids, and enters each
 * under its name with ItemModel::Held. All share one frame: x runs along the barrel, y up, and the
 * grip lies near the origin. Small functions draw common parts such as grip, stock and barrel;
 * larger ones put these together into a family of guns, whose members differ in finish, length and
 * extras. The constants at the end do their work by being initialized, as nothing reads them
 * afterwards.
 */
#include "content/figures/items/item.h"

namespace Game::Figures {
namespace {

using Kit::Paint;
using Kit::Shape;
namespace Palette = Kit::Palette;

// Variants name only what differs: {.Barrel = Palette::steel} keeps the other two, and {} keeps
// all three. Lists without names go in the order Wood, Barrel, Fittings.
struct Finish {
  Paint Wood = 0xA5552E;
  Paint Barrel = Palette::iron;
  Paint Fittings = Palette::darkIron;
};

constexpr float bore = 0.17f;  // above the grip
// The usual angle given to ItemModel::Held for long guns; revolvers give -24 and the long rifles
// -38.
constexpr float barrelLean = -32;

void DrawGunBarrel(Shape& shape, float from, float to, float radius, Paint paint, float height = bore) {
  shape.Rod({from, height, 0}, {to, height, 0}, radius, paint, {.Sides = 8, .Cut = Palette::ink});
}

// The radius must exceed that of the barrel beneath, or the band vanishes inside it: 0.058 goes
// round a barrel of 0.04.
void DrawBand(Shape& shape, float at, float radius, Paint paint, float height = bore) {
  shape.Rod({at, height, 0}, {at + 0.055f, height, 0}, radius, paint, {.Sides = 8});
}

void DrawGripAndTrigger(Shape& shape, const Finish& finish) {
  shape.Box({-0.03, -0.02, 0}, {0.15, 0.3, 0.11}, finish.Wood, {.Bevel = 0.04, .Turn = {0, 0, -20}, .Taper = 0.8});
  shape.Hoop({0.12, 0.03, 0}, 0.06, 0.016, finish.Fittings, {.Turn = {90, 0, 0}});
}

// All that long guns share, up to where the barrel begins.
void DrawStock(Shape& shape, const Finish& finish, float foreEnd) {
  DrawGripAndTrigger(shape, finish);
  // Turned by 102 degrees, the box lies almost flat with its top pointing back and slightly down.
  // The taper widens that end to 0.15 * 1.65, about 0.25, to meet the butt plate of 0.26, whose
  // turn of 12 sets it square to the stock.
  shape.Box({-0.22, 0.09, 0}, {0.15, 0.4, 0.1}, finish.Wood, {.Bevel = 0.035, .Turn = {0, 0, 102}, .Taper = 1.65});
  shape.Box({-0.42, 0.05, 0}, {0.04, 0.26, 0.16}, finish.Fittings, {.Bevel = 0.015, .Turn = {0, 0, 12}});
  shape.Box({0.1, 0.15, 0}, {0.32, 0.18, 0.14}, finish.Fittings);
  // Shifting the middle by half the length keeps the rear end at 0.25, so foreEnd moves the front
  // alone: 0.3 reaches to 0.55, and 0.55 to 0.8.
  shape.Box({0.25f + foreEnd / 2, 0.1, 0}, {foreEnd, 0.12, 0.14}, finish.Wood, {.Bevel = 0.04});
}

void DrawSight(Shape& shape, float at, float height, Paint paint) {
  shape.Box({at, height, 0}, {0.05, 0.07, 0.025}, paint, {.Bevel = 0});
}

void DrawRevolver(Shape& shape, const Finish& finish, Paint drum, float length) {
  DrawGripAndTrigger(shape, finish);
  shape.Box({0.12, 0.15, 0}, {0.32, 0.19, 0.09}, Palette::darkIron);
  shape.Rod({0.04, 0.15, 0}, {0.23, 0.15, 0}, 0.11, drum);
  // Begins at 0.2, inside the drum that ends at 0.23, so no gap shows between them.
  DrawGunBarrel(shape, 0.2, length, 0.052, finish.Barrel, 0.19);
  shape.Box({0.38, 0.125, 0}, {0.26, 0.05, 0.06}, Palette::darkIron, {.Bevel = 0});
  shape.Box({-0.05, 0.27, 0}, {0.045, 0.11, 0.04}, finish.Barrel, {.Bevel = 0, .Turn = {0, 0, 40}});
  // Tied to the length, so the sight stays just behind the muzzle: at 0.62 for a barrel that ends
  // at 0.68.
  DrawSight(shape, length - 0.06f, 0.25, finish.Fittings);
}

void DrawShotgun(Shape& shape, const Finish& finish, Paint lowerBarrel, float flare) {
  DrawStock(shape, finish, 0.3);
  // The first pair is spelled out because it gives the list its type. The barrels lie 0.105 apart,
  // a little less than their thickness of 0.112, so they touch along their whole length.
  for (const auto& [height, paint] : {std::pair{bore + 0.075f, finish.Barrel}, {bore - 0.03f, lowerBarrel}}) {
    DrawGunBarrel(shape, 0.2, 0.8, 0.056, paint, height);
    // The muzzle widens from 0.058 to flare: 0.06 is nearly straight, 0.095 a clear funnel. It
    // overlaps the last 0.04 of the barrel.
    shape.Rod({0.76, height, 0}, {0.88, height, 0}, 0.058, paint, {.Tip = flare, .Sides = 8, .Cut = Palette::ink});
  }
  shape.Box({0.64, bore + 0.02f, 0}, {0.05, 0.24, 0.13}, finish.Fittings, {.Bevel = 0.02});
}

void DrawLongRifle(Shape& shape, const Finish& finish, Paint lens) {
  DrawStock(shape, finish, 0.55);
  DrawGunBarrel(shape, 0.2, 1.22, 0.04, finish.Barrel, 0.19);
  // Centred between barrel and fore-end so that one band clasps both: 0.14 + 0.092 reaches 0.232,
  // just above the barrel's top at 0.23. Both bands must lie before the fore-end's tip at 0.8.
  for (const float band : {0.5f, 0.74f}) DrawBand(shape, band, 0.092, finish.Fittings, 0.14);
  DrawBand(shape, 1.14, 0.058, finish.Fittings, 0.19);
  shape.Rod({-0.04, 0.34, 0}, {0.44, 0.34, 0}, 0.045, Palette::gold, {.Tip = 0.072, .Sides = 8, .Cut = lens});
  // The mounts bridge the gap between the receiver's top at 0.24 and the underside of the scope at
  // 0.295.
  for (const float mount : {0.05f, 0.24f}) DrawSight(shape, mount, 0.27, finish.Fittings);
}

void DrawPot(Shape& shape) {
  constexpr Paint soot = 0x444A5C;
  // Each entry is a radius, a height and a paint, from the bottom up. Radius 0 at both ends closes
  // the pot; the step from 0.16 to 0.19 forms the rim of the lid.
  shape.Lathe({0, -0.14, 0},
              {{0, 0, soot},
               {0.13, 0, soot},
               {0.19, 0.1, soot},
               {0.16, 0.22, Palette::darkIron},
               {0.19, 0.24, Palette::iron},
               {0.04, 0.3, Palette::iron},
               {0.045, 0.35, Palette::gold},
               {0, 0.36, Palette::gold}},
              {.Sides = 9});
  shape.BothSides([&] { shape.Hoop({0.2, 0.04, 0}, 0.05, 0.016, Palette::iron, {.Sides = 6}); });
}

const auto revolverItem = ItemModel::Held(
    "Revolver", -24, [](Shape& shape) { DrawRevolver(shape, {.Barrel = Palette::steel}, Palette::iron, 0.68); });
const auto rareRevolverItem = ItemModel::Held("RevolverRare", -24, [](Shape& shape) {
  // Fur colour for the wood, edge for the barrel and gold for the fittings.
  DrawRevolver(shape, {Palette::fur, Palette::edge, Palette::gold}, Palette::gold, 0.8);
  DrawBand(shape, 0.5, 0.066, Palette::gold, 0.19);
});
const auto tollPistolItem = ItemModel::Held("TollPistol", -24, [](Shape& shape) {
  DrawRevolver(shape, {Palette::strap, Palette::iron, Palette::copper}, Palette::copper, 0.58);
});

const auto shotgunItem =
    ItemModel::Held("Shotgun", barrelLean, [](Shape& shape) { DrawShotgun(shape, {}, Palette::iron, 0.06); });
const auto epicShotgunItem = ItemModel::Held("ShotgunEpic", barrelLean, [](Shape& shape) {
  DrawShotgun(shape, {0x5C3868, Palette::edge, Palette::gold}, Palette::copper, 0.095);
});

const auto stuttergunItem = ItemModel::Held("Stuttergun", barrelLean, [](Shape& shape) {
  constexpr Paint enamel = 0x3C8478;
  DrawGripAndTrigger(shape, {});
  // Takes the place of DrawStock's receiver; its front at 0.42 covers the start of the barrel at
  // 0.4.
  shape.Box({0.16, bore, 0}, {0.52, 0.2, 0.15}, enamel, {.Bevel = 0.06});
  DrawGunBarrel(shape, 0.4, 0.76, 0.04, Palette::steel);
  // Fins 0.055 wide at steps of 0.09 leave gaps of 0.035, through which the barrel shows.
  for (const float fin : {0.44f, 0.53f, 0.62f}) DrawBand(shape, fin, 0.075, Palette::darkIron);
  shape.Rod({0.33, -0.02, -0.06}, {0.33, -0.02, 0.06}, 0.15, Palette::gold, {.Sides = 10, .Cut = Palette::darkIron});
  shape.Rod({0.12, 0.26, 0}, {0.12, 0.38, 0}, 0.05, Palette::redCloth,
            {.Cut = Palette::cutWood});  // a bobbin is its sight
  shape.Hoop({-0.13, bore, 0}, 0.12, 0.025, Palette::steel, {.Turn = {0, 0, 90}});
  shape.Limb({{-0.1, bore, 0}, {-0.36, 0.15, 0}, {-0.38, -0.02, 0}}, 0.028, Palette::darkIron, {.Sides = 4});
});

const auto patrolRifleItem = ItemModel::Held("PatrolRifle", barrelLean, [](Shape& shape) {
  DrawStock(shape, {.Wood = 0x74844C}, 0.4);
  DrawGunBarrel(shape, 0.2, 0.98, 0.04, Palette::steel, 0.19);
  // This upper tube stops at 0.72, which leaves the lower barrel free to carry the front sight at
  // 0.82.
  DrawGunBarrel(shape, 0.2, 0.72, 0.035, Palette::darkIron, 0.25);
  DrawBand(shape, 0.9, 0.058, Palette::darkIron, 0.19);
  shape.Box({0.31, -0.06, 0}, {0.13, 0.3, 0.08}, Palette::copper, {.Bevel = 0.02, .Turn = {0, 0, 18}});
  DrawSight(shape, 0.02, 0.27, Palette::iron);
  DrawSight(shape, 0.82, 0.25, Palette::iron);
});

const auto longRifleItem = ItemModel::Held("LongRifle", -38, [](Shape& shape) { DrawLongRifle(shape, {}, 0x62B2FF); });
const auto legendaryRifleItem = ItemModel::Held("LongRifleLegendary", -38, [](Shape& shape) {
  DrawLongRifle(shape, {Palette::fur, 0x48506C, Palette::gold}, Kit::Glowing(0xFF6A50));
  shape.Plate({{0.95, 0.15}, {1.42, 0.14}, {1.25, 0.05}, {0.97, 0.07}}, Palette::gold,
              {.Middle = {1.15, 0.11}, .Thickness = 0.04, .Edge = Palette::edge});
  // At 0.17 the box is thicker than the receiver's 0.14, so the glow stands out by 0.015 on either
  // side.
  shape.Box({0.1, 0.15, 0}, {0.09, 0.09, 0.17}, Kit::Glowing(0xFF4838, 0.6), {.Turn = {0, 0, 45}});
});

const auto potLauncherItem = ItemModel::Held("PotLauncher", barrelLean, [](Shape& shape) {
  DrawStock(shape, {}, 0.3);
  shape.Rod({0.02, 0.27, 0}, {0.66, 0.27, 0}, 0.13, Palette::copper, {.Tip = 0.15, .Sides = 9});
  // Starts at 0.64, inside the tube that ends at 0.66, and with the same radius of 0.15, so the
  // bell grows out of it without a seam.
  shape.Rod({0.64, 0.27, 0}, {0.84, 0.27, 0}, 0.15, Palette::copper.Times(1.15),
            {.Tip = 0.23, .Sides = 9, .Cut = Palette::ink});
  for (const float hoop : {0.08f, 0.52f}) DrawBand(shape, hoop, 0.162, Palette::darkIron, 0.27);
  // At scale 0.7 the pot's bottom comes to 0.5 - 0.7 * 0.14 = 0.402, just below the tube's top, so
  // it sits on the launcher and does not float.
  shape.At({.Position = {0.3, 0.5, 0}, .Scale = 0.7}, [&] { DrawPot(shape); });
});
const auto potItem = ItemModel::Held("Pot", 0, DrawPot);

}  // namespace
}  // namespace Game::Figures
