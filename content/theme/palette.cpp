/*
 * Looks up the colours of a tone in one table, with the enum's value as the index: a flat colour,
 * and a gradient from top to bottom.
 */
#include "content/theme/palette.h"

namespace Game::Theme {
namespace {

using Engine::Rgb;

struct ToneColors {
  Engine::Color Flat;
  Gradient Raised;
};

// In the order of the tones.
constexpr ToneColors toneColors[] = {{Palette::cream, {Palette::cream, Rgb(0xD8CCB0)}},
                                     {Rgb(0x9FB2C2), {Rgb(0xDCE8F2), Rgb(0xA8BCCD)}},
                                     {Palette::panelBorder, {Palette::panelBorder, Palette::roundButton.Top}},
                                     {Rgb(0xFFC24A), {Palette::amber.Top, Rgb(0xF09A2C)}},
                                     {Rgb(0x8FDC5C), {Rgb(0x9BE35E), Rgb(0x45A83C)}},
                                     {Rgb(0xFF7A68), {Rgb(0xFF7058), Rgb(0xD8342C)}},
                                     {Rgb(0x62B2FF), {Rgb(0x8FD0FF), Rgb(0x4A94DC)}},
                                     {Rgb(0x34200E), Palette::roundButton}};

}  // namespace

Engine::Color ColorOf(Tone tone) {
  // Tone::Bad is 5 and finds the sixth row. Nothing checks the index, so a new tone needs its row
  // at the same position, or later tones shift and the last reads past the end.
  return toneColors[static_cast<size_t>(tone)].Flat;
}

Gradient GradientOf(Tone tone) {
  return toneColors[static_cast<size_t>(tone)].Raised;
}

}  // namespace Game::Theme
