#pragma once

#include <span>
#include <vector>

#include "engine/ui/text/fonts.h"
#include "engine/ui/text/rich_text.h"
#include "engine/ui/text/text_style.h"

namespace Engine {

struct PlacedLetter {
  Engine::Glyph Glyph;
  LetterStyle Style;
  Rect Cell;  // as wide as the pen moves, as high as the line
  float Baseline;
  bool IsBlank;
};

// A text set in lines.
class TextBlock {
 public:
  TextBlock(std::string_view text, const TextStyle& style);

  Vector2 SizeWithin(float width) const;  // at its full size
  void Place(const Rect& area);

  // What Place has made of it. Unless it was cut short, there is one letter for each of the text.
  std::span<const PlacedLetter> Letters() const { return placed_; }
  Vector2 PlacedSize() const { return placedSize_; }
  const std::vector<std::string>& Links() const { return text_.Links; }
  std::string Words() const;  // without the tags

 private:
  struct Metrics {
    Engine::Glyph Glyph;
    float Advance;
  };
  struct Line {
    size_t First, End;
    float Width;
    float Size;  // of its largest letter
    bool EndsInDots = false;
  };

  void MeasureLetters();
  std::vector<Line> Break(float width) const;
  size_t EndOfLine(size_t first, float width) const;
  Line LineOf(size_t first, size_t end) const;
  Vector2 SizeOf(const std::vector<Line>& lines) const;
  bool Fits(Vector2 room) const;
  float ScaleFor(Vector2 room) const;
  void CutShort(std::vector<Line>& lines, Vector2 room) const;
  Metrics Dots() const;
  void PlaceLine(const Line& line, Vector2 topLeft, float scale);

  TextStyle style_;
  RichText text_;
  std::vector<Metrics> metrics_;  // of each letter
  std::vector<PlacedLetter> placed_;
  Vector2 placedSize_{0, 0};
};

}  // namespace Engine
