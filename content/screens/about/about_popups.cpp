/*
 * Builds two popups as templates, each registered under its menu address: one with facts about the
 * player and the game, the other with the credits. The first hands its labels and buttons to the
 * popup component, which has to fill and answer them, as nothing is subscribed here.
 */
#include "content/screens/start/start_pieces.h"
#include "content/theme/theme.h"
#include "engine/scene/scene.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/text/text_label.h"
#include "game/screens/about/about_popup.h"
#include "game/ui/hub/menu_addresses.h"

namespace Game::Theme {

// Adds a card with a dim caption that takes the spare width, and answers the empty label after it,
// for the popup to fill.
static Piece AboutFact(const Piece& parent, std::string_view key) {
  const Piece row = parent.Card();
  row.Text(key).Toned(Tone::Dim).Grow();
  return row.Label();
}

static const Engine::Template aboutPopup(MenuAddresses::AboutPopup, [](Engine::GameObject& root) {
  auto& popup = root.Add<AboutPopup>();
  const PopupFrame frame(popup, "UI_Menu_About", Measure::widePopup);
  const Piece facts = frame.Column("Facts");
  popup.PlayerIDValueTxt = AboutFact(facts, "UI_Txt_playerID");
  popup.VersionNumberText = AboutFact(facts, "UI_Txt_Version");

  // Two cells and the gap between them make the popup's width less a margin on either side. The
  // height includes the button's lip.
  const Piece buttons =
      frame.Grid(2, {(Measure::widePopup - Space::gap) / 2 - Space::margin, Measure::button + Measure::lip});
  popup.HelpButton = buttons.Button("HelpButton", "UI_Btn_Help", Symbol::Help);
  popup.CustomerCareButton = buttons.Button("CustomerCareButton", "UI_Btn_CustomerCare", Symbol::Mail);
  popup.ParentalInfoButton = buttons.Button("ParentalInfoButton", "UI_Btn_ParentalInfo", Symbol::People);
  popup.CreditButton = buttons.Button("CreditButton", "UI_Btn_Credit", Symbol::Star);
  frame.Line();
  popup.Legal = LegalButtons(frame);
  frame.CloseButton();
});

static const Engine::Template creditPopup(MenuAddresses::CreditPopup, [](Engine::GameObject& root) {
  const PopupFrame frame(root.Add<CreditPopup>(), "UI_Btn_Credit", Measure::widePopup);
  GameTitle(frame, 56);
  frame.Prose("UI_Txt_Credits").Aligned(Engine::Anchor::centre);
  frame.CloseButton();
});

}  // namespace Game::Theme
