/*
 * Keeps a text with its style and lays it out only when someone asks. There are two stages: a
 * block of measured letters, dropped when the text or style changes, and its placement, renewed
 * when the rectangle's area differs from the last one. Painting and questions about positions go
 * through Placed and so see the same letters, while Measure needs only the block. Colours and the
 * outline are read at painting and cost no new layout.
 */
#include "engine/ui/text/text_label.h"

#include <cmath>
#include <limits>

#include "engine/base/colors.h"
#include "engine/ui/canvas/canvas.h"
#include "engine/ui/drawing/brush.h"
#include "engine/ui/graphics/shape_sprite.h"
#include "engine/ui/text/text_block.h"

namespace Engine {

TextLabel::TextLabel() {
  TakesRaycasts = false;
}
// Defined here because the header only declares TextBlock, and unique_ptr needs the whole type to
// delete it.
TextLabel::~TextLabel() = default;

void TextLabel::SetText(std::string text) {
  if (text == text_) return;
  text_ = std::move(text);
  Forget();
}

void TextLabel::SetStyle(const TextStyle& style) {
  // The exchange stores the new style and gives back the old one, so setting an equal style keeps
  // the block.
  if (std::exchange(style_, style) != style) Forget();
}

void TextLabel::SetBold(bool bold) {
  if (std::exchange(style_.IsBold, bold) != bold) Forget();
}

void TextLabel::Forget() {
  block_.reset();
  // Has to go together with the block: a new block has no placed letters, and with an unchanged
  // area Placed would take it for done.
  placedIn_.reset();
  Rectangle().Layout.Invalidate();
}

TextBlock& TextLabel::Block() {
  if (!block_) block_ = std::make_unique<TextBlock>(text_, style_);
  return *block_;
}

TextBlock& TextLabel::Placed() {
  const Rect& area = Rectangle().Area();
  // An empty placedIn_ differs from any area, so a new block is placed at the first question.
  if (std::exchange(placedIn_, area) != area) Block().Place(area);
  return Block();
}

Vector2 TextLabel::RenderedSize() {
  return Placed().PlacedSize();
}

std::span<const PlacedLetter> TextLabel::Letters() {
  return Placed().Letters();
}

std::string TextLabel::Words() {
  return Block().Words();
}

std::optional<Rect> TextLabel::WordsOnScreen() {
  const Rect& area = Rectangle().Area();
  const std::optional<Rect> screen = Rectangle().ScreenArea();
  constexpr float belowBaseline = 0.2f, above = 2 * Fonts::middleAboveBaseline;
  std::optional<Rect> words;
  for (const PlacedLetter& letter : Letters()) {
    if (letter.IsBlank) continue;
    // Estimated from the font's size, not from the pictures of the letters: at size 20 from 4
    // below the baseline to 14.6 above it.
    const Rect ink{{letter.Cell.Minimum.x, letter.Baseline - belowBaseline * letter.Style.Size},
                   {letter.Cell.Maximum.x, letter.Baseline + above * letter.Style.Size}};
    words = words ? Rect{glm::min(words->Minimum, ink.Minimum), glm::max(words->Maximum, ink.Maximum)} : ink;
  }
  if (!words || !screen) return std::nullopt;
  return Rect{screen->At(area.ShareOf(words->Minimum)), screen->At(area.ShareOf(words->Maximum))};
}

Wish TextLabel::Measure(Axis axis) {
  const bool givesWay = style_.ShrinksTo > 0 || style_.EndsInDots;
  if (axis == Horizontal) {
    // Without a limit to the width, only the line breaks in the text divide it. Rounding up keeps
    // a rectangle of this width from being a fraction too narrow.
    const float width = std::ceil(Block().SizeWithin(std::numeric_limits<float>::infinity()).x);
    return {givesWay || style_.Wraps ? 0 : width, width};
  }
  // Depends on the present width, so a layout has to settle widths before it asks for heights.
  const float height = Block().SizeWithin(Rectangle().Width()).y;
  // A text that can give way asks for no more than one line at least, 20.8 at size 16 and a line
  // height of 1.3.
  return {givesWay ? std::min(height, style_.Size * style_.LineHeight) : height, height};
}

std::optional<std::string> TextLabel::LinkAt(Vector2 screenPoint) {
  const std::optional<Vector2> point = Rectangle().ScreenToLocal(screenPoint);
  if (!point) return std::nullopt;
  for (const PlacedLetter& letter : Letters()) {
    // Cells are as high as the line and blanks have them too, so a link has no gaps between its
    // words.
    if (letter.Style.Link >= 0 && letter.Cell.Contains(*point)) return Block().Links()[letter.Style.Link];
  }
  return std::nullopt;
}

void TextLabel::Paint(Brush& tinted) {
  Brush brush = tinted.Untinted();
  // All outlines come before the first letter, so that none covers the letter next to it.
  if (Outline > 0) PaintOutline(brush);
  for (const PlacedLetter& letter : Letters()) {
    const LetterStyle& style = letter.Style;
    const Engine::Color top = style.Color.value_or(WithAlpha(Color, 1));
    const Vector2 pen(letter.Cell.Minimum.x, letter.Baseline);
    if (!letter.IsBlank) {
      // A colour from a tag fills the letter evenly; only letters without one run down to
      // LowerColor.
      brush.Draw(pen, letter.Glyph, {style.Size, top, style.Color ? top : LowerColor.value_or(top), 0, style.IsItalic});
    }
    // Outside the check for blanks, so that the line runs on beneath the spaces. At size 14 it is
    // 1 thick and lies 2 to 3 below the baseline.
    if (style.IsUnderlined) {
      const float thickness = style.Size / 14;
      brush.Draw({{pen.x, pen.y - 3 * thickness}, {letter.Cell.Maximum.x, pen.y - 2 * thickness}}, Shape{top});
    }
  }
}

// It hangs a little, like a shadow.
void TextLabel::PaintOutline(Brush& brush) {
  // Half the outline but at most 1: an outline of 1 drops by 0.5, one of 4 by 1.
  const float drop = std::min(Outline / 2, 1.f);
  for (const PlacedLetter& letter : Letters()) {
    if (letter.IsBlank) continue;
    brush.Draw({letter.Cell.Minimum.x, letter.Baseline - drop}, letter.Glyph,
               {letter.Style.Size, OutlineColor, OutlineColor, Outline, letter.Style.IsItalic});
  }
}

TextLabel& AddWorldText(GameObject& object, float metres) {
  constexpr float size = 20;
  GameObject& child = object.AddChild("Text");
  child.SetLayer(object.Layer());
  auto& canvas = child.Add<Canvas>();
  canvas.SetMode(CanvasMode::World);
  canvas.FacesCamera = true;
  // With no size and a centred alignment, the text reaches out equally to all sides and so stays
  // centred on the child.
  canvas.Rectangle().SetSize({0, 0});
  // For half a metre the scale is 0.5 / 20 = 0.025, which brings the font's size of 20 to 0.5
  // metres.
  child.Transform.SetLocalScale(Vector3(metres / size));
  auto& label = child.Add<TextLabel>();
  label.SetStyle({.Size = size, .IsBold = true, .Alignment = Anchor::centre});
  return label;
}

}  // namespace Engine
