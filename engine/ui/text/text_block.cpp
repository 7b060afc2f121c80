/*
 * Sets a text in lines within a rectangle. The letters are measured once, at full size, and lines
 * are ranges of letter indices over those measures, with the end excluded. Place first finds a
 * scale, then breaks the lines in a room divided by that scale, cuts them short if the style asks
 * for it, and multiplies by the scale only when it writes out the letters. The letters and their
 * metrics run in parallel, so an index is good for both.
 */
#include "engine/ui/text/text_block.h"

#include <algorithm>

#include "engine/base/text.h"

namespace Engine {
namespace {

constexpr float textTolerance = 0.01f;  // a text fits the size that was measured for it

// Line breaks and other control characters, zero-width characters and variation selectors. They
// take no width of their own but keep their place in the list, so that indices still match the
// text.
bool IsUnseen(char32_t letter) {
  const bool isJoinerOrMark = letter >= 0x200B && letter <= 0x200F, isVariant = letter >= 0xFE00 && letter <= 0xFE0F;
  return (letter < ' ' && letter != '\t') || isJoinerOrMark || isVariant;
}

bool IsBlank(char32_t letter) {
  return letter == ' ' || letter == '\t' || IsUnseen(letter);
}

// The break comes behind the letter, so a hyphen stays on the line that it ends. A no-break space
// isn't among these and holds its words together.
bool MayBreakAfter(char32_t letter) {
  const bool isWordByItself = letter >= 0x2E80 && letter <= 0x9FFF;  // the scripts of East Asia have no spaces
  return letter == ' ' || letter == '\t' || letter == '-' || letter == 0x200B || isWordByItself;
}

}  // namespace

TextBlock::TextBlock(std::string_view text, const TextStyle& style) : style_(style) {
  const LetterStyle base{.Size = style.Size, .IsBold = style.IsBold, .IsItalic = style.IsItalic};
  text_ = style.IsRich ? RichText::Read(text, base) : RichText::Plain(text, base);
  MeasureLetters();
}

void TextBlock::MeasureLetters() {
  metrics_.reserve(text_.Letters.size());
  // The whole text is capitalised at once and then read by index, so ToUpper has to keep the
  // number of letters. With fewer, the call of at would throw.
  const std::u32string capitals = style_.IsCapitals ? ToLetters(ToUpper(Words())) : U"";
  for (const auto& [code, style] : text_.Letters) {
    const char32_t shown = IsBlank(code) ? U' ' : style_.IsCapitals ? capitals.at(metrics_.size()) : code;
    const Glyph glyph = Fonts::Find(shown, style.IsBold);
    // Kerning goes to the letter before, as it shifts where this one begins. An advance is thus
    // final only when the next letter has been measured.
    if (!metrics_.empty()) metrics_.back().Advance += Fonts::Kerning(metrics_.back().Glyph, glyph) * style.Size;
    metrics_.push_back({glyph, IsUnseen(code) ? 0 : Fonts::Advance(glyph) * style.Size + style_.Spacing});
  }
}

std::string TextBlock::Words() const {
  std::u32string words;
  for (const StyledLetter& letter : text_.Letters) words += letter.Code;
  return ToUtf8(words);
}

Vector2 TextBlock::SizeWithin(float width) const {
  const size_t end = EndOfLine(0, width);
  if (end < metrics_.size()) return SizeOf(Break(width));
  const Line only = LineOf(0, end);  // as most texts have, which then need no list
  return {only.Width, only.Size * style_.LineHeight};
}

std::vector<TextBlock::Line> TextBlock::Break(float width) const {
  std::vector<Line> lines;
  // Even an empty text gets one line, and with it a height. A line break at the very end opens no
  // further line.
  do {
    const size_t first = lines.empty() ? 0 : lines.back().End;
    lines.push_back(LineOf(first, EndOfLine(first, width)));
  } while (lines.back().End < metrics_.size());
  return lines;
}

// Blanks at the end of a line hang over. A word that is longer than a line is broken where the line ends.
size_t TextBlock::EndOfLine(size_t first, float width) const {
  float pen = 0;
  size_t lastBreak = first;
  for (size_t i = first; i < metrics_.size(); ++i) {
    const char32_t letter = text_.Letters[i].Code;
    if (letter == '\n') return i + 1;
    pen += metrics_[i].Advance;
    // At least one letter is taken, or Break would never end. With letters 10 wide and a width of
    // 35, "ab cd" passes the limit at c and breaks behind the blank, while "abcd" has no such
    // place and breaks before d.
    if (style_.Wraps && pen > width + textTolerance && i > first && !IsBlank(letter)) {
      return lastBreak > first ? lastBreak : i;
    }
    if (MayBreakAfter(letter)) lastBreak = i + 1;
  }
  return metrics_.size();
}

TextBlock::Line TextBlock::LineOf(size_t first, size_t end) const {
  // An empty line has no letter to take its size from, so it gets that of the style.
  Line line{first, end, 0, first == end ? style_.Size : 0};
  float pen = 0;
  for (size_t i = first; i < end; ++i) {
    pen += metrics_[i].Advance;
    // Blanks count only once something visible follows them, so those at the end don't disturb the
    // alignment.
    if (!IsBlank(text_.Letters[i].Code)) line.Width = pen;
    line.Size = std::max(line.Size, text_.Letters[i].Style.Size);
  }
  return line;
}

Vector2 TextBlock::SizeOf(const std::vector<Line>& lines) const {
  Vector2 size{0, 0};
  for (const Line& line : lines) size = {std::max(size.x, line.Width), size.y + line.Size * style_.LineHeight};
  return size;
}

bool TextBlock::Fits(Vector2 room) const {
  const Vector2 size = SizeWithin(room.x);
  return size.x <= room.x + textTolerance && size.y <= room.y + textTolerance;
}

float TextBlock::ScaleFor(Vector2 room) const {
  if (style_.ShrinksTo <= 0) return 1;
  // The measures stay at full size, so the room grows instead: half the size is tried as twice the
  // room, and the lines break anew each time. From 20 with a limit of 19 it tries 20 and 19.5,
  // then settles for 19 whether that fits or not, a scale of 0.95.
  constexpr float step = 0.5f;
  float size = style_.Size;
  while (size > style_.ShrinksTo && !Fits(room * style_.Size / size)) size = std::max(size - step, style_.ShrinksTo);
  return size / style_.Size;
}

TextBlock::Metrics TextBlock::Dots() const {
  const Glyph glyph = Fonts::Find(U'…', style_.IsBold);
  return {glyph, Fonts::Advance(glyph) * style_.Size};
}

void TextBlock::CutShort(std::vector<Line>& lines, Vector2 room) const {
  size_t kept = 1;
  for (float height = lines[0].Size * style_.LineHeight; kept < lines.size(); ++kept) {
    height += lines[kept].Size * style_.LineHeight;
    if (height > room.y + textTolerance) break;
  }
  lines[kept - 1].EndsInDots = kept < lines.size();
  lines.resize(kept);

  const float dots = Dots().Advance;
  for (Line& line : lines) {
    if (!line.EndsInDots && line.Width <= room.x + textTolerance) continue;
    size_t end = line.First;
    // The pen starts behind the dots to leave room for them. With dots 15 wide, letters of 10 and
    // a room of 50, three letters stay. In a room too narrow for any, the dots stand alone.
    for (float pen = dots; end < line.End && pen + metrics_[end].Advance <= room.x; ++end) pen += metrics_[end].Advance;
    while (end > line.First && IsBlank(text_.Letters[end - 1].Code)) --end;
    // The line keeps its old size even if its largest letter was cut, so the height that was just
    // checked still holds.
    line = {line.First, end, LineOf(line.First, end).Width + dots, line.Size, true};
  }
}

void TextBlock::Place(const Rect& area) {
  const float scale = ScaleFor(area.Size());
  std::vector<Line> lines = Break(area.Width() / scale);
  if (style_.EndsInDots && !metrics_.empty()) CutShort(lines, area.Size() / scale);
  placedSize_ = SizeOf(lines) * scale;

  // Spans that Letters gave out before are no longer valid after this.
  placed_.clear();
  // An alignment of 1 is at the top and 0 at the bottom. If the text is higher than the area, the
  // difference is negative and the text reaches beyond by the same shares.
  float top = area.Maximum.y - (area.Height() - placedSize_.y) * (1 - style_.Alignment.y);
  for (const Line& line : lines) {
    PlaceLine(line, {area.Minimum.x + (area.Width() - line.Width * scale) * style_.Alignment.x, top}, scale);
    top -= line.Size * style_.LineHeight * scale;
  }
}

void TextBlock::PlaceLine(const Line& line, Vector2 topLeft, float scale) {
  const float height = line.Size * style_.LineHeight * scale;
  // Puts the middle of the capitals at the middle of the line. At size 20 and a line height of 1.3
  // the line is 26 high, and the baseline is 13 + 7.3 = 20.3 below its top.
  const float baseline = topLeft.y - height / 2 - line.Size * scale * Fonts::middleAboveBaseline;
  float pen = topLeft.x;
  const auto place = [&](Metrics metrics, LetterStyle style, bool isBlank) {
    style.Size *= scale;
    const float start = std::exchange(pen, pen + metrics.Advance * scale);
    placed_.push_back({metrics.Glyph, style, {{start, topLeft.y - height}, {pen, topLeft.y}}, baseline, isBlank});
  };
  for (size_t i = line.First; i < line.End; ++i) {
    place(metrics_[i], text_.Letters[i].Style, IsBlank(text_.Letters[i].Code));
  }
  if (line.EndsInDots) place(Dots(), {.Size = style_.Size}, false);
}

}  // namespace Engine
