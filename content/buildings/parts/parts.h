#pragma once

#include "content/buildings/parts/style.h"

// What all buildings are put together from. A part stands on the point that it is given, or on the origin, and faces
// along z. Hundreds of them are seen at once, so they have no bevels, and no faces where nobody looks.
namespace Game::Buildings {

using Kit::Extent;

// walls.cpp
void DrawPanel(Shape& shape, Vector3 corner, Vector3 across, Vector3 up, Shades shades);  // faces cross(across, up)
void DrawBlock(Shape& shape, Vector3 foot, Extent size, Paint paint, Vector3 turn = {0, 0, 0});
void DrawBeam(Shape& shape, Vector3 from, Vector3 to, float thickness = 0.16f, Paint paint = Palette::wood);
void DrawTimber(Shape& shape, Vector3 from, Vector3 to, float radius);  // a log
void DrawStake(Shape& shape, Vector3 foot, float height, float radius = 0.17f, Vector3 lean = {0, 0, 0});
void DrawMasonry(Shape& shape, Vector3 foot, Extent size, Shades stone);
void DrawRoundMasonry(Shape& shape, Vector3 foot, float radius, float height, Shades stone, float taper = 1);
void DrawBasin(Shape& shape, Vector3 foot, float radius, float height, Shades stone, Paint filling);
void DrawBattlements(Shape& shape, Vector3 foot, Vector2 size, Shades stone);
void DrawYard(Shape& shape, float width, const Style& style);  // trodden earth, later paved

// houses.cpp. Ridges run along z.
void DrawRoof(Shape& shape, Vector3 eaves, Extent size, const Style& style);
void DrawHouse(Shape& shape, const Kit::Placement& placement, Extent walls, const Style& style);
void DrawShelter(Shape& shape, const Kit::Placement& placement, Extent posts, const Style& style);
void DrawSpire(Shape& shape, Vector3 foot, float radius, float height, const Style& style, int sides = 8);
void DrawTent(Shape& shape, const Kit::Placement& placement, Extent size, Paint cloth);
void DrawAwning(Shape& shape, Vector3 foot, Extent size, Paint stripes);  // on four poles
void DrawDoor(Shape& shape, Vector3 foot, float width = 0.8f, Paint boards = 0x2F7F8C);
void DrawWindow(Shape& shape, Vector3 middle, float size = 0.5f);
void DrawChimney(Shape& shape, Vector3 top, float height, const Style& style);

// fittings.cpp
void DrawFlag(Shape& shape, Vector3 foot, float height, Paint cloth);
void DrawHanging(Shape& shape, Vector3 top, float length, Paint cloth);
void DrawLamp(Shape& shape, Vector3 foot, float size = 1);
void DrawEmbers(Shape& shape, Vector3 foot, float height);
void DrawTable(Shape& shape, Vector3 foot, Extent size, Paint top = Palette::cutWood);
void DrawCrate(Shape& shape, Vector3 foot, float size = 0.6f);
void DrawKeg(Shape& shape, Vector3 foot, float height = 0.75f, Paint lid = Palette::cutWood);
void DrawSack(Shape& shape, Vector3 foot, Paint cloth = Palette::hemp);
void DrawLogPile(Shape& shape, const Kit::Placement& placement, int rows);
void DrawStack(Shape& shape, Vector3 foot, Extent piece, int layers, Shades shades);  // of planks, bricks or bars
void DrawWheel(Shape& shape, float radius, Paint rim = darkTimber);                   // around z
void DrawToothedDisc(Shape& shape, float radius, Paint paint, int teeth);             // around z
void DrawSword(Shape& shape, const Kit::Placement& placement);
void DrawShield(Shape& shape, Vector3 middle, float radius, Paint paint);

}  // namespace Game::Buildings
