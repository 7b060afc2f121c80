/*
 * Holds the ground colours of four regions as constants of one type, for code that paints ground
 * and sets plants on it. Colours given in pairs are Shades and run from dark to light. The
 * constants name their fields, and C++ wants these in the order of the declaration, so a field
 * that moves has to move in all four.
 */
#pragma once

#include <array>
#include <optional>

#include "content/kit/paint.h"

namespace Game::Kit {

// The colours of a region's ground, and how much grows on it.
struct Climate {
  // Paint and Shades have no default constructor, so a climate that leaves out a colour without a
  // default does not compile.
  Shades Turf;
  Paint DryTurf;    // in patches, and beside paths
  Paint Outskirts;  // the darker frame around the place to play
  Shades Path;
  Paint Shore;
  Shades Water;
  // Forest leaves this out and takes the default; the other three set their own.
  Paint Foam = 0xD8F4EC;
  std::optional<Paint> Blades;  // of grass; the ground's own colour without
  std::array<Paint, 3> Blossoms;
  // It may exceed 1, as in the swamp with 1.15. Left out, it would quietly be 0, unlike the
  // colours.
  float Growth;  // 1 is a meadow
};

inline constexpr Climate forest{.Turf = {0x458048, 0x86AC4E},
                                .DryTurf = 0xB0B852,
                                .Outskirts = 0x2F6C48,
                                .Path = {0xA88458, 0xC8A674},
                                .Shore = 0xC2B07C,
                                .Water = {0x2474A0, 0x4CB8BC},
                                .Blades = {},
                                .Blossoms = {0xFFF8EC, 0xA8B4FF, 0xFFD858},
                                .Growth = 1};

// The shore has the colour of the light end of the turf, so the snow runs on to the water without
// a rim.
inline constexpr Climate tundra{.Turf = {0xB4CCEC, 0xE8F2FF},
                                .DryTurf = 0xC8CCD0,
                                .Outskirts = 0x7C9CC4,
                                .Path = {0x847C88, 0xB0A49C},
                                .Shore = 0xE8F2FF,
                                .Water = {0x3C7CB8, 0x70BCE0},
                                .Foam = 0x90D0EC,
                                .Blades = 0xB09468,
                                .Blossoms = {0xC878B0, 0xA068B0, 0xE8C8E0},
                                .Growth = 0.25f};

// No blades are named here, as in the forest, so the grass follows the turf.
inline constexpr Climate swamp{.Turf = {0x2C644C, 0x7CA04C},
                               .DryTurf = 0xA89840,
                               .Outskirts = 0x243C44,
                               .Path = {0x6C5040, 0x9C7850},
                               .Shore = 0x44443C,
                               .Water = {0x14485C, 0x3C9C88},
                               .Foam = 0x88AC64,
                               .Blades = {},
                               .Blossoms = {0x9878C8, 0xC088E0, 0x80C8B8},
                               .Growth = 1.15f};

// The array needs three blossoms, so one colour stands in it twice.
inline constexpr Climate desert{.Turf = {0xBC9060, 0xDCBC84},
                                .DryTurf = 0xE8DCC4,
                                .Outskirts = 0xA06C50,
                                .Path = {0xA47450, 0xB88C60},
                                .Shore = 0xF0ECE0,
                                .Water = {0x2090B0, 0x50CCC8},
                                .Foam = 0x80DCD0,
                                .Blades = 0xA09C50,
                                .Blossoms = {0xF07858, 0xFFD858, 0xF07858},
                                .Growth = 0.15f};

}  // namespace Game::Kit
