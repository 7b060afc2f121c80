#pragma once

#include <cstdint>

#include "engine/gpu/picture.h"

namespace Engine {

struct Glyph {
  uint8_t Face = 0;
  uint32_t Index = 0;
  friend bool operator==(const Glyph&, const Glyph&) = default;
};

// Its lengths count in steps of a pixel.
struct GlyphRequest {
  static constexpr int steps = 4;
  static constexpr float largestSize = 384;  // pixels; larger letters are magnified

  Engine::Glyph Glyph;
  int Size = 0;
  int Outline = 0;
  int Shift = 0;  // to the right
  bool IsSlanted = false;
  friend bool operator==(const GlyphRequest&, const GlyphRequest&) = default;
};

struct GlyphPicture {
  Engine::Picture Picture;  // white
  Vector2 Corner{0, 0};     // the lower left one, from the pen
};

// The letters of the game: Lato, a font of symbols in the private-use range, and others for what those lack.
// Measures are shares of the font's size, and the same at every size and density.
class Fonts {
 public:
  static constexpr float middleAboveBaseline = 0.365f;  // of capitals, digits and symbols

  // The mark for a missing letter when no font has it. Throws std::runtime_error when Lato is not installed.
  static Glyph Find(char32_t letter, bool bold);
  static float Advance(Glyph glyph);
  static float Kerning(Glyph first, Glyph second);
  static GlyphPicture Draw(const GlyphRequest& request);
};

}  // namespace Engine
