#pragma once

#include "content/kit/paint.h"

// The stuffs that the world is made of. A colour that only one model has stands with that model.
namespace Game::Kit::Palette {

inline constexpr Paint wood = 0x9A6238;
inline constexpr Paint paleWood = 0xB67A44;
inline constexpr Paint cutWood = 0xE6BD80;
inline constexpr Paint bark = 0x6B4630;
inline constexpr Paint birchBark = 0xD8D0C0;
inline constexpr Shades logs{0x8C5632, 0xB47842};
inline constexpr Shades roof{0x8E3C30, 0xC8623C};
inline constexpr Shades rock{0x505A74, 0x9CA4B4};
inline constexpr Shades sandstone{0x9A5C44, 0xE0B080};
inline constexpr Paint moss = 0xA8B860;  // paler than grass, or a rock in the shade seems to have a hole
inline constexpr Paint snow = 0xEEF4FA;

inline constexpr Shades needles{0x123C40, 0x3C8658};
inline constexpr Shades leaves{0x2A6A44, 0x9CC84C};
inline constexpr Shades autumnLeaves{0xB8482A, 0xF8B83C};

inline constexpr Paint darkIron = 0x5C6A7E;
inline constexpr Paint iron = 0x7F8FA3;
inline constexpr Paint steel = 0xAEBCCD;
inline constexpr Paint edge = 0xE4EEF5;
inline constexpr Paint gold = 0xF2B63C;
inline constexpr Paint copper = 0xD07840;

inline constexpr Paint strap = 0x4A2E22;
inline constexpr Paint leather = 0x7A4A2C;
inline constexpr Paint hide = 0xA5683A;
inline constexpr Paint fur = 0xF3E8D2;
inline constexpr Paint hemp = 0xD8B070;
inline constexpr Paint redCloth = 0xC9553C;
inline constexpr Paint blueCloth = 0x2F7FC4;
inline constexpr Paint amberCloth = 0xF5A524;

inline constexpr Paint skin = 0xF2B78E;
inline constexpr Paint ink = 0x231C28;  // eyes, mouths, holes
inline constexpr Paint lamplight = Glowing(0xFFCF68);

}  // namespace Game::Kit::Palette
