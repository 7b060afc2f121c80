#pragma once

#include "content/kit/palette.h"
#include "content/kit/shape.h"

namespace Game::Buildings {

using Engine::Vector2;
using Engine::Vector3;
using Kit::Paint;
using Kit::Shades;
using Kit::Shape;
namespace Palette = Kit::Palette;

// What a settlement can build with. There is one for each level of the hearth hall.
enum class Grade { Thatch, Timber, Plaster, Brick, Grand };

inline constexpr Shades thatch{0xB08438, 0xE8C468};
inline constexpr Shades shingles{0x74482E, 0xAC7444};
inline constexpr Shades blueTiles{0x28548C, 0x4C90D0};
inline constexpr Shades tealTiles{0x24686C, 0x48A8A0};
inline constexpr Shades slates{0x404C68, 0x74849C};
inline constexpr Shades plumTiles{0x683C68, 0xA8649C};
inline constexpr Shades fieldstone{0x6C748C, 0xACB0BC};
inline constexpr Shades bricks{0x9C4834, 0xD07C54};
inline constexpr Shades ashlar{0xB0A8A0, 0xE8E0D0};
inline constexpr Paint darkTimber = 0x5A3824;
inline constexpr Paint plaster = 0xF0E0C0;
inline constexpr Paint soil = 0x5C3C2C;
inline constexpr Paint wellWater = Kit::Glowing(0x48B4E0, 0.45f);
inline constexpr Paint coals = Kit::Glowing(0xFF8A28);

// How one level of a building is built. The parts ask it, so that all buildings rise alike.
struct Style {
  int Level = 1;
  Buildings::Grade Grade = Grade::Thatch;
  Shades Tiles = Palette::roof;  // the trade's colour, once there are tiles

  constexpr bool Has(Buildings::Grade grade) const { return Grade >= grade; }
  constexpr Shades Roofing() const { return Has(Grade::Plaster) ? Tiles : Has(Grade::Timber) ? shingles : thatch; }
  constexpr Shades Stone() const { return Has(Grade::Grand) ? ashlar : Has(Grade::Brick) ? bricks : fieldstone; }
  constexpr Paint Trim() const { return Has(Grade::Grand) ? Palette::gold : Paint(0xC89458); }
};

}  // namespace Game::Buildings
