#pragma once

#include "content/kit/scenery/pieces.h"

// Pieces that the buildings of several regions are put together from. Each stands on the origin and faces along z.
namespace Game::Places {

using Engine::Vector2;
using Engine::Vector3;
using Kit::Model;
using Kit::Paint;
using Kit::Shades;
using Kit::Shape;
namespace Palette = Kit::Palette;

inline constexpr Shades fieldstone{0x646C80, 0xA8ACB4};
inline constexpr Shades adobe{0xB87C54, 0xE8C498};
inline constexpr Shades greyBoards{0x5C4C40, 0x948068};
inline constexpr Shades bone{0xB8A888, 0xF8F0DC};

struct RoofForm {
  Shades Tiles = Palette::roof;
  std::optional<Paint> Cover{};  // snow, on its upper rows
  float Missing = 0;             // the share of tiles that have fallen off
};

void DrawPlank(Shape& shape, Vector3 centre, Kit::Extent size, Shades boards = Palette::logs, Vector3 turn = {0, 0, 0});
// Along x, block by block. At `ruin` 1 little is left of one end.
void DrawBlockWall(Shape& shape, float length, float height, Shades stones, float ruin = 0);
void DrawWalls(Shape& shape, Vector3 size, Shades stones);  // solid, with some stones that stand out
void DrawGables(Shape& shape, Vector3 size,
                Paint paint);  // on top of such walls, below a roof whose ridge runs along z
void DrawRoof(Shape& shape, Vector3 size, RoofForm form);
void DrawDoor(Shape& shape, Vector3 foot, Paint paint);
void DrawWindow(Shape& shape, Vector3 middle, Paint pane = Palette::lamplight);
void DrawWheel(Shape& shape, Vector3 hub, float radius, Paint paint);       // its axle runs along x
void DrawHull(Shape& shape, Vector3 size, Shades boards, int strakes = 4);  // an open boat; its bow points along x

}  // namespace Game::Places
