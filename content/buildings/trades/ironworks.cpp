// The furnace, the smithy and the armoury.

#include "content/buildings/trade.h"
#include "content/kit/scenery/fire.h"

namespace Game::Buildings {
namespace {

// Builds three workplaces from simple solids: a furnace, a forge with a trip hammer, and a weapon
// store. A Building constant ties a name and a list of grades to a drawing function and, where
// work shows, to functions for goods or effects. Drawing and effects run apart, so they meet
// through shared places and height functions; change one there and the fire or smoke moves with
// the stonework. Pieces are added or swapped as Has finds higher grades.
const std::vector<Grade> forgeGrades{Grade::Thatch, Grade::Plaster, Grade::Brick, Grade::Grand};
constexpr Engine::Color forgeGlow = Engine::Rgb(0xFF7020, 0.6f);

// Works in a frame with its foot at the origin, scaled as a whole by size. The glowing panel sits
// at z 0.01 because the block behind it ends at z 0; on one plane the two would flicker.
void DrawFireMouth(Shape& shape, Vector3 foot, float size) {
  shape.At({foot, {}, size}, [&] {
    DrawBlock(shape, {0, 0, -0.3}, {1, 0.85, 0.6}, fieldstone.At(0.4));
    DrawBlock(shape, {0, 0.8, -0.25}, {1.15, 0.2, 0.65}, fieldstone.Light);
    DrawPanel(shape, {-0.33, 0.08, 0.01}, {0.66, 0, 0}, {0, 0.66, 0}, {Kit::Glowing(0xFFE070), Kit::Glowing(0xE04818)});
  });
}

constexpr Vector3 kilnPlace{0, 0, -0.45};

// Shared by DrawKiln and EnlivenFurnace, so that the blaze stays at the rim. Level 1 gives 2.4 and
// level 3 gives 4.2. It must stay above 2.1, which DrawKiln takes off for the shaft.
float KilnHeight(const Style& style) {
  return 1.5f + 0.9f * static_cast<float>(style.Level);
}

void DrawKiln(Shape& shape, const Style& style) {
  const float height = KilnHeight(style);
  const Shades stone = style.Has(Grade::Plaster) ? bricks : Shades(0xA87850, 0xD8A878);
  DrawRoundMasonry(shape, {0, 0, 0}, 1.3, 0.9, style.Has(Grade::Brick) ? bricks : fieldstone, 0.95);
  DrawRoundMasonry(shape, {0, 0.9, 0}, 1.18, 0.9, stone, 0.6);
  // The shaft ends at height - 0.3 while the basin starts at height - 0.35, so they overlap by
  // 0.05 and leave no gap. At level 1 the shaft is just 0.3 tall.
  DrawRoundMasonry(shape, {0, 1.8, 0}, 0.68, height - 2.1f, stone, 0.8);
  DrawBasin(shape, {0, height - 0.35f, 0}, 0.62, 0.35, slates, coals);
  if (!style.Has(Grade::Plaster)) return;
  for (const auto& [level, radius] : {std::pair(0.85f, 1.28f), std::pair(1.8f, 0.75f)}) {
    shape.Lathe({0, level, 0},
                {{radius, 0, Palette::darkIron}, {radius, 0.14, Palette::iron}, {radius - 0.15f, 0.14, Palette::iron}},
                {.Sides = 10});
  }
}

void DrawFurnace(Shape& shape, const Style& style) {
  DrawYard(shape, 3.8, style);
  shape.At({kilnPlace}, [&] { DrawKiln(shape, style); });
  DrawFireMouth(shape, {0, 0, 1}, 1.1);
  DrawBlock(shape, {0, 0, 1.35}, {0.5, 0.14, 0.75}, Palette::darkIron);
  DrawStack(shape, {1.2, 0, 1.25}, {0.6, 0.18, 0.3}, 2 + style.Level, bricks);
  if (!style.Has(Grade::Plaster)) return DrawLogPile(shape, {{-1.2, 0, 1.15}, {}, 0.85}, 2);
  DrawStack(shape, {-1.2, 0, 1.25}, {0.7, 0.16, 0.26}, 1 + style.Level, {Palette::iron, Palette::edge});
  if (!style.Has(Grade::Brick)) return;
  shape.BothSides([&] {
    DrawChimney(shape, {1.4, 3, -1.1}, 3, style);
    shape.Limb({{1.4, 2.1, -1}, {1.1, 2.1, -0.5}, {0.5, 2.4, -0.45}}, 0.16, Palette::copper, {.Sides = 5});
  });
}

void DrawHotBars(Shape& shape, const Style&) {
  constexpr Shades hot{Kit::Glowing(0xFF6A1C), Kit::Glowing(0xFFD858)};
  DrawPanel(shape, {-0.15, 0.15, 1.65}, {0.3, 0, 0}, {0, 0, -0.65}, hot);
  DrawStack(shape, {0, 0.14, 1.45}, {0.62, 0.17, 0.26}, 3, hot);
}

void EnlivenFurnace(const Works& works, const Style& style) {
  const Vector3 top = kilnPlace + Vector3(0, KilnHeight(style) - 0.1f, 0);
  // The blaze is tipped by -90 about x and the flame inside it by 90, which cancel. The flame
  // stands upright while the part handed to Turn has its z axis pointing up.
  Engine::GameObject& blaze = Kit::AddPart(works.AtWork, "Blaze", {top, {-90, 0, 0}});
  Kit::Place(blaze, "Flame", {.Turn = {90, 0, 0}, .Scale = 1.1});
  Turn(works.AtWork, blaze, 200);
  AddSmoke(works.AtWork, top + Vector3(0, 0.8, 0), 1.2f);
  AddSparks(works.AtWork, {0, 0.4, 1.2});
  Kit::AddHalo(works.AtWork, {0, 0.7, 1.5}, 1.1f, forgeGlow);
}

const Building furnace({.Name = "Furnace",
                        .Grades = {Grade::Timber, Grade::Plaster, Grade::Brick},
                        .Draw = DrawFurnace,
                        .DrawGoods = DrawHotBars,
                        .Enliven = EnlivenFurnace});

constexpr Vector3 anvilPlace{0.1, 0, 1.15};
constexpr Vector3 forgePlace{-1.05, 0, -0.35};
// The arm is turned by -90 about y, so the head, 1.25 along it, ends up at x 0.2, right over the
// hot bar on the anvil at 0.1 + 0.1. Move the pivot and the anvil together.
constexpr Vector3 hammerPivot{1.45, 1.4, 1.15};

const Kit::Model tripHammerModel("TripHammer", [](Shape& shape) {
  DrawBeam(shape, {0, 0, -0.3}, {0, 0, 1.3}, 0.13, Palette::paleWood);
  shape.Box({0, 0, 1.25}, {0.3, 0.46, 0.3}, Palette::steel);
});

void DrawAnvil(Shape& shape) {
  DrawTimber(shape, {0, 0, 0}, {0, 0.45, 0}, 0.48);
  shape.Box({0, 0.62, 0}, {0.62, 0.36, 0.48}, Palette::darkIron, {.Bevel = 0, .Taper = 0.5});
  shape.Box({0.08, 0.92, 0}, {0.85, 0.27, 0.44}, Palette::iron, {.Bevel = 0.04});
  shape.Rod({-0.3, 0.92, 0}, {-0.9, 1, 0}, 0.16, Palette::iron, {.Tip = 0, .Sides = 5});
  DrawBlock(shape, {0.1, 1.05, 0.08}, {0.55, 0.06, 0.14}, coals, {0, 25, 0});
}

const Kit::Model anvilModel("SmithsAnvil", DrawAnvil);

// The top of the chimney, for the drawing and for the smoke. DrawSmithy takes off 1.9 to get the
// length, so the foot stays at 1.9, inside the hood that reaches up to 2.
float SmithyChimneyHeight(const Style& style) {
  return 2.1f + 0.55f * static_cast<float>(style.Level);
}

void DrawSmithy(Shape& shape, const Style& style) {
  DrawYard(shape, 3.8, style);
  shape.At({anvilPlace}, [&] { DrawAnvil(shape); });
  DrawBlock(shape, {hammerPivot.x, 0, hammerPivot.z}, {0.2, 1.55, 0.3}, Palette::bark);
  DrawMasonry(shape, forgePlace, {1.3, 1.4, 1.3}, style.Has(Grade::Brick) ? bricks : fieldstone);
  shape.Box(forgePlace + Vector3(0, 1.7, 0), {1.4, 0.6, 1.4},
            style.Has(Grade::Grand) ? Palette::copper : Palette::darkIron, {.Bevel = 0, .Taper = 0.45});
  DrawChimney(shape, forgePlace + Vector3(0, SmithyChimneyHeight(style), 0), SmithyChimneyHeight(style) - 1.9f, style);
  DrawFireMouth(shape, forgePlace + Vector3(0, 0.15, 0.8), 1);
  DrawKeg(shape, {-1.3, 0, 1.3}, 0.65, wellWater);
  if (!style.Has(Grade::Plaster)) {
    DrawShelter(shape, {{0.75, 0, -0.8}}, {1.7, 1.6, 1.5}, style);
    return DrawLogPile(shape, {{0.75, 0, -0.4}}, 3);
  }
  const float height = 0.9f + 0.42f * static_cast<float>(style.Level);
  DrawHouse(shape, {{0.55, 0, -0.8}}, {2.1, height, 1.7}, style);
  DrawDoor(shape, {0.7, 0, 0.1}, 0.8, Palette::darkIron);
  if (style.Has(Grade::Brick)) DrawWindow(shape, {0.55, height + 0.2f, 0.1}, 0.36);
  if (style.Has(Grade::Grand)) DrawFlag(shape, {0.55, height + 0.9f, -1.2}, 1.2, Palette::amberCloth);
}

void EnlivenSmithy(const Works& works, const Style& style) {
  // The hammer is placed under Always but its beat is given to AtWork, so it can hang still on its
  // post when no work is done.
  Beat(works.AtWork, Kit::Place(works.Always, "TripHammer", {hammerPivot, {0, -90, 0}}), 40);
  AddSparks(works.AtWork, anvilPlace + Vector3(0.1, 1.15, 0));
  AddSmoke(works.AtWork, forgePlace + Vector3(0, SmithyChimneyHeight(style), 0));
}

const Building smithy(
    {.Name = "Gunsmith", .Grades = forgeGrades, .Tiles = slates, .Draw = DrawSmithy, .Enliven = EnlivenSmithy});

void DrawWeaponRack(Shape& shape) {
  shape.BothSides([&] { DrawBeam(shape, {0.7, 0, -0.1}, {0.7, 1.1, -0.25}, 0.12, Palette::bark); });
  DrawBeam(shape, {-0.8, 0.9, -0.2}, {0.8, 0.9, -0.2}, 0.11, Palette::paleWood);
  for (const float place : {-0.45f, 0.f, 0.45f}) DrawSword(shape, {{place, 0.08, 0.15}, {-17, 0, 0}, 1.1});
}

const Kit::Model crossedSwordsModel("CrossedSwords", [](Shape& shape) {
  shape.BothSides([&] { DrawSword(shape, {{0.42, 0, 0}, {0, 0, 38}}); });
  DrawShield(shape, {0, 0.52, 0.08}, 0.3, Palette::redCloth);
});

void DrawTarget(Shape& shape) {
  shape.Around(3, [&] { DrawBeam(shape, {0, 0, -0.45}, {0, 1.1, 0}, 0.08); });
  // A radius that appears twice at one height changes paint at a sharp edge; with one entry the
  // colours would blend across the ring. The turn of 68 degrees tips the disc to face forward and
  // a little skyward.
  shape.Lathe({0, 0.9, 0.15},
              {{0, 0, thatch.Dark},
               {0.58, 0, thatch.Dark},
               {0.58, 0.14, thatch.Light},
               {0.48, 0.15, thatch.Light},
               {0.48, 0.15, Palette::redCloth},
               {0.33, 0.15, Palette::redCloth},
               {0.33, 0.15, Palette::fur},
               {0.17, 0.15, Palette::fur},
               {0.17, 0.15, Palette::redCloth},
               {0, 0.15, Palette::redCloth}},
              {.Sides = 10, .Turn = {68, 0, 0}});
}

void DrawArsenal(Shape& shape, const Style& style) {
  const float height = 1.1f + 0.42f * static_cast<float>(style.Level);
  const Shades stone = style.Has(Grade::Grand) ? ashlar : fieldstone;
  DrawMasonry(shape, {0, 0, -0.75}, {2.9, height, 1.9}, stone);
  DrawBattlements(shape, {0, height, -0.75}, {3.2, 2.2}, stone);
  DrawDoor(shape, {0, 0, 0.22}, 0.9, Palette::redCloth);
  shape.BothSides([&] { DrawShield(shape, {0.95, height - 0.5f, 0.26}, 0.34, Palette::redCloth); });
  if (!style.Has(Grade::Brick)) return DrawFlag(shape, {0, height, -0.75}, 1.7, Palette::redCloth);
  const auto turret = [&] {
    DrawRoundMasonry(shape, {0.9, height, -1.05}, 0.62, 1.1, stone);
    DrawSpire(shape, {0.9, height + 1.1f, -1.05}, 0.8, 1.3, style);
  };
  // One turret at Brick, a pair at Grand. The flag stands at z -0.3, clear of the turrets, whose
  // fronts reach z -0.43.
  style.Has(Grade::Grand) ? shape.BothSides(turret) : turret();
  DrawFlag(shape, {0, height, -0.3}, 1.9, Palette::redCloth);
}

void DrawArmoury(Shape& shape, const Style& style) {
  DrawYard(shape, 3.8, style);
  shape.At({{0.95, 0, 1.35}, {0, -8, 0}}, [&] { DrawWeaponRack(shape); });
  shape.At({{-1.15, 0, 1.15}, {0, 14, 0}}, [&] { DrawTarget(shape); });
  // Whatever belongs to all grades must come before this return; the tent below is for the lowest
  // grade alone.
  if (style.Has(Grade::Plaster)) return DrawArsenal(shape, style);
  DrawTent(shape, {{0, 0, -0.7}}, {2.9, 2.1, 2}, Palette::redCloth);
  DrawShield(shape, {0, 1.8, 0.4}, 0.34, Palette::blueCloth);
}

const Building armoury({.Name = "Armory", .Grades = forgeGrades, .Tiles = {0x8C2830, 0xD04C44}, .Draw = DrawArmoury});

}  // namespace
}  // namespace Game::Buildings
