/*
 * Builds the pieces that several start screens share: the game's title over its motto, and a row
 * of links to the legal pages. GameTitle derives its sizes from the size of the letters, so it
 * keeps its proportions on each screen.
 */
#include "content/screens/start/start_pieces.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/text/text_label.h"

namespace Game::Theme {
namespace {

// Changes a copy of the style and sets it whole, so whatever is not named here stays as it was.
void Enlarge(const Piece& text, float size, float spacing) {
  auto& label = text.Get<Engine::TextLabel>();
  Engine::TextStyle style = label.Style();
  style.Size = size;
  style.Spacing = spacing;
  style.ShrinksTo = 0;
  style.IsCapitals = true;
  style.LineHeight = 1.05f;
  label.SetStyle(style);
}

}  // namespace

Piece GameTitle(const Piece& parent, float letterSize) {
  const Piece column = parent.Column("GameTitle").Aligned(Engine::Anchor::centre).Spaced(Space::tight);
  const Piece name = column.Title("UI_Txt_GameTitle").Named("Name").Outlined();
  Enlarge(name, letterSize, letterSize / 22);
  auto& letters = name.Get<Engine::TextLabel>();
  letters.Color = Palette::amberBorder;
  letters.LowerColor = Palette::amber.Bottom;
  letters.Outline = letterSize / 22;
  // The motto is 5.5 times smaller, but never below 14: letters of 124 give about 22.5, while
  // letters of 72 would give 13.1 and get 14.
  Enlarge(column.Label("UI_Txt_GameMotto").Named("Motto").Outlined(), std::max(letterSize / 5.5f, 14.f),
          letterSize / 20);
  return column;
}

LegalPages LegalButtons(const Piece& parent) {
  const Piece row = parent.Row("LegalPages").Aligned(Engine::Anchor::centre).Spaced(Space::margin);
  const auto link = [&row](const char* name, const char* key) {
    const Piece area = row.Row(name).Height(Measure::pill).Pressable();
    area.Text(key).Toned(Tone::Cool);
    return area;
  };
  // The order in braces has to match the fields of LegalPages, and it is also the order of the
  // links in the row.
  return {link("PrivacyButton", "UI_Btn_PrivacyPolicy"), link("TermsButton", "UI_Btn_Terms"),
          link("EulaButton", "UI_Btn_EULA")};
}

}  // namespace Game::Theme
