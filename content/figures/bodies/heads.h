/*
 * Describes a head by its skin, hair, beard and brows, and offers the one call that draws it.
 */
#pragma once

#include "content/kit/model.h"

namespace Game::Figures {

// The order counts: DrawHair gives the swept front hair to Bun and whatever follows it.
enum class Hairdo { Covered, Tousled, Cropped, Bun, Braids };
// The order counts: DrawFace leaves out the mouth from Full on.
enum class Beard { None, Moustache, Full, Long };

struct Looks {
  Kit::Paint Skin = Kit::Palette::skin;
  Kit::Paint Hair = 0x9A4820;
  Figures::Hairdo Hairdo = Hairdo::Tousled;
  Figures::Beard Beard = Beard::None;
  float Frown = 9;  // degrees by which the brows slant
};

inline constexpr Looks survivorLooks{.Beard = Beard::Full};

void DrawHead(Kit::Shape& shape, const Looks& looks);

}  // namespace Game::Figures
