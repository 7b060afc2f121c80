/*
 * Gives pieces their words. Each kind of text, from Banner down to Number, picks a style and a
 * tone and passes them to Written, which adds a TextLabel to a new area, colours it and has
 * Translates look up the key. Says, Verbatim and Outlined work on a label that exists already, so
 * they come later in a chain.
 */
#include "content/theme/piece.h"
#include "engine/ui/text/text_label.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/localization/localization_text_component.h"

namespace Game::Theme {

static constexpr float smallestLetters = 12;

// Letters may shrink to 70 percent, but not below 12, before dots cut the line off: 56 goes down
// to 39.2, 15 stops at 12 instead of 10.5, and 12 cannot shrink at all.
static Engine::TextStyle OneLine(float size, bool bold) {
  return {.Size = size, .IsBold = bold, .ShrinksTo = std::max(smallestLetters, size * 0.7f), .EndsInDots = true};
}

Piece Piece::Banner(std::string_view key) const {
  const Piece banner = Written("Banner", key, OneLine(56, true), Tone::Plain).Aligned(Engine::Anchor::centre);
  banner.Get<Engine::TextLabel>().LowerColor = ColorOf(Tone::Accent);
  return banner;
}

Piece Piece::Title(std::string_view key) const {
  return Written("Title", key, OneLine(32, true), Tone::Plain);
}

Piece Piece::Heading(std::string_view key) const {
  return Written("Heading", key, OneLine(22, true), Tone::Plain);
}

Piece Piece::Label(std::string_view key) const {
  return Written("Label", key, OneLine(17, true), Tone::Plain);
}

Piece Piece::Message(std::string_view key) const {
  return Written("Message", key, {.Size = 18, .LineHeight = 1.35f, .Alignment = Engine::Anchor::centre, .Wraps = true},
                 Tone::Plain);
}

Piece Piece::Text(std::string_view key) const {
  return Written("Text", key, OneLine(15, false), Tone::Plain);
}

Piece Piece::Prose(std::string_view key) const {
  return Written("Prose", key, {.Size = 15, .LineHeight = 1.35f, .Alignment = Engine::Anchor::topLeft, .Wraps = true},
                 Tone::Dim);
}

Piece Piece::Note(std::string_view key) const {
  return Written("Note", key, OneLine(13, false), Tone::Dim);
}

Piece Piece::Caption(std::string_view key) const {
  Engine::TextStyle style = OneLine(12, true);
  style.IsCapitals = true;
  style.Spacing = 1;
  return Written("Caption", key, style, Tone::Dim);
}

Piece Piece::Number() const {
  return Written("Number", {}, {.Size = 15, .IsBold = true, .Alignment = Engine::Anchor::centre}, Tone::Plain)
      .Outlined();
}

// The label has to be added before Toned and Translates, as both fetch it from the new piece.
Piece Piece::Written(std::string name, std::string_view key, const Engine::TextStyle& style, Tone tone) const {
  const Piece text = Area(std::move(name));
  text.Object().Add<Engine::TextLabel>().SetStyle(style);
  return text.Toned(tone).Translates(key);
}

// An empty key adds no component and leaves the words alone, which is how numbers and badges get a
// label that is filled through code.
Piece Piece::Translates(std::string_view key) const {
  if (key.empty()) return Same();
  auto& translation = Get<Engine::TextLabel>().Object().Add<LocalizationTextComponent>();
  translation.LocId = key;
  translation.LocalizeAtAwake = false;  // that would undo what the screen writes when it is created itself
  // The component does not localize at awake, so the first words have to be set here.
  return Says(LocalizationManager::Localize(key));
}

Piece Piece::Says(std::string words) const {
  Get<Engine::TextLabel>().SetText(std::move(words));
  return Same();
}

// Changes a copy of the current style and sets it again, so size, weight and the rest survive.
Piece Piece::Verbatim() const {
  auto& label = Get<Engine::TextLabel>();
  Engine::TextStyle style = label.Style();
  style.IsRich = false;
  label.SetStyle(style);
  return Same();
}

Piece Piece::Outlined() const {
  auto& label = Get<Engine::TextLabel>();
  label.Outline = std::max(1.75f, label.Style().Size / 9);
  label.OutlineColor = Palette::letterOutline;
  return Same();
}

}  // namespace Game::Theme
