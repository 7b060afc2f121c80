#pragma once

#include "engine/base/colors.h"

namespace Game::Theme {

// What a colour says. Screens name these, and never a colour.
enum class Tone {
  Plain,
  Dim,     // what matters less
  Faint,   // what is not there yet
  Accent,  // what the player is after
  Good,
  Bad,
  Cool,
  Dark,  // on light or amber ground
};

struct Gradient {
  Engine::Color Top, Bottom;
};

Engine::Color ColorOf(Tone tone);  // for letters and symbols
Gradient GradientOf(Tone tone);    // for bars, badges and tags

// The colours that the surfaces are made of.
namespace Palette {
using Engine::Rgb;

inline constexpr Engine::Color white = Rgb(0xFFFFFF), cream = Rgb(0xFBF1DC), ink = Rgb(0x121A24), night = Rgb(0x0C1119);
inline constexpr Engine::Color shadow = Rgb(0x060A10), letterOutline = Rgb(0x171420, 0.92f);
inline constexpr Engine::Color shade = Rgb(0x060A10, 0.68f), deepShade = Rgb(0x060A10, 0.88f);  // behind popups
inline constexpr Engine::Color panelBorder = Rgb(0x4D6279), wellBorder = Rgb(0x263444), rim = Rgb(0x7F95AB);
inline constexpr Engine::Color buttonBorder = Rgb(0x6A8199), amberBorder = Rgb(0xFFE9A8), selection = Rgb(0xFFF0C0);

inline constexpr Gradient backdrop{Rgb(0x101C2A, 0.8f), Rgb(0x0A1018, 0.93f)};
inline constexpr Gradient panel{Rgb(0x27374A), Rgb(0x18222F)};
inline constexpr Gradient well{Rgb(0x0E151E), Rgb(0x141D28)};
inline constexpr Gradient button{Rgb(0x42586F), Rgb(0x2C3D50)};
inline constexpr Gradient roundButton{Rgb(0x34485F), Rgb(0x1C2836)};
inline constexpr Gradient amber{Rgb(0xFFD25E), Rgb(0xF08A24)}, amberLip{Rgb(0x9A4A14), Rgb(0x8A3C10)};
inline constexpr Gradient amberHollow{Rgb(0xF09A2C), Rgb(0xFFB840)};
inline constexpr Gradient danger{Rgb(0xE0584A), Rgb(0xA82C2C)}, dangerLip{Rgb(0x5C1818), Rgb(0x4A1214)};
inline constexpr Gradient parchment{Rgb(0xFFF6E2), Rgb(0xE6D4AE)};
inline constexpr Gradient knob{Rgb(0xFFFAF0), Rgb(0xC4C4C4)}, knobHollow{Rgb(0xD4D2CE), Rgb(0xF6F1E6)};
inline constexpr Gradient sky{Rgb(0x7CC4DC), Rgb(0x3A78A0)}, land{Rgb(0x5C9050), Rgb(0x4A7E4A)};

struct RarityColors {
  Gradient Ground;
  Engine::Color Border;
};
// From common to legendary.
inline constexpr RarityColors rarities[] = {{{Rgb(0x2A3848), Rgb(0x3A4B5E)}, Rgb(0x5A6E84)},
                                            {{Rgb(0x24443C), Rgb(0x38784A)}, Rgb(0x74D060)},
                                            {{Rgb(0x243E62), Rgb(0x3470B4)}, Rgb(0x62B2FF)},
                                            {{Rgb(0x3E2E62), Rgb(0x7446B0)}, Rgb(0xC088FF)},
                                            {{Rgb(0x5A3A20), Rgb(0xC07C24)}, Rgb(0xFFC24A)}};
}  // namespace Palette

}  // namespace Game::Theme
