/*
 * Builds the debug menu on an overlay of its own: a button, a number at the top, a plate about
 * encounters and a console window. AddDebugMenu makes the overlay and passes it to the two
 * helpers, which add their components to the overlay itself and not to the pieces they control.
 * Those pieces start hidden, so the components can show them later without being hidden
 * themselves.
 */
#include "content/screens/debug_menu.h"

#include "content/theme/theme.h"
#include "engine/ui/canvas/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/text/text_label.h"
#include "game/debug/console/debug_console.h"
#include "game/debug/console/debug_menu_component.h"
#include "game/debug/console/encounter_overlay.h"
#include "game/ui/look/ui_binder_component.h"

namespace Game::Theme {

static void AddSuggestions(DebugConsole& console, const Piece& window) {
  constexpr int count = 6;
  const Piece row = window.Row("Suggestions").Height(Measure::pill).Spaced(Space::small);
  // The pills are made once and kept in order from left to right, so an index into Suggestions is
  // also a place in the row. The console can offer six suggestions at most.
  for (int place = 0; place < count; ++place) {
    const Piece pill =
        row.Row("Suggestion").On(Surface::Pill).Height(Measure::pill).Padded(Space::usual, 0).Pressable();
    pill.Text().Toned(Tone::Cool);
    console.Suggestions.push_back(pill);
  }
}

static DebugConsole& AddConsole(const Piece& screen) {
  auto& console = screen.Object().Add<DebugConsole>();
  const Piece window =
      screen.Panel("Console").On(Surface::Popup).Cover(Space::usual).Padded(Space::usual).Spaced(Space::gap);
  console.Window = window.Hidden();

  const Piece header = window.Row("Header");
  header.Heading("UI_Title_Console").Grow();
  console.ShareButton = header.RoundButton("ShareLogButton", Symbol::Mail, Measure::tab);
  console.CloseButton = header.RoundButton("CloseConsoleButton", Symbol::Close, Measure::tab);

  // The chain ends with List, so log is the scrolling list inside the well, and the text goes into
  // that.
  const Piece log = window.Column("Log").Grow().On(Surface::Well).Padded(Space::gap).List();
  console.LogView = log;
  console.LogText = log.Prose().Toned(Tone::Plain);
  console.HelpText = window.Text().Toned(Tone::Accent).Height(Measure::badge);
  // SetStyle takes a whole style, so the present one is copied and a single flag changed; a fresh
  // style would lose the label's size and alignment.
  Engine::TextStyle plain = console.HelpText->Style();
  plain.IsRich = false;  // parameters stand in angle brackets
  console.HelpText->SetStyle(plain);
  AddSuggestions(console, window);

  const Piece entry = window.Row("Entry");
  console.Line = entry.Field("CommandField", "UI_Txt_ConsoleHint").Grow();
  console.RunButton = entry.RoundButton("RunCommandButton", Symbol::Send);
  return console;
}

static void AddEncounterOverlay(const Piece& screen) {
  auto& overlay = screen.Object().Add<EncounterOverlay>();
  // A point without size that can be moved to whatever the plate tells of. The plate is pinned to
  // it by its bottom edge, so it stands above the point and grows upwards as its text gets longer.
  const Piece point = screen.Area("EncounterInfo").Size(0).Hidden();
  const Piece plate = point.Column("Plate").On(Surface::Button).Padded(Space::usual).Width(340).Untouchable();
  overlay.Plate = point.Object().Add<UiBinderComponent>();
  // The plate is named here because the point has no size of its own: what has to stay in view is
  // the 340 wide plate.
  overlay.Plate->KeptInView = {plate.Pin(Engine::Anchor::bottom)};
  overlay.Text = plate.Prose().Toned(Tone::Plain).Verbatim();
}

}  // namespace Game::Theme

namespace Game {

void AddDebugMenu(Engine::GameObject& root) {
  constexpr int debugOrder = 31'000;
  auto& menu = root.Add<DebugMenuComponent>();
  const auto screen = Theme::Overlay(root);
  // A high order draws this canvas over those with lower ones, so the button and console stay in
  // reach above the game's screens.
  screen.Get<Engine::Canvas>().SortingOrder = debugOrder;
  // Button and number both start hidden, so nothing of the menu is seen until the component shows
  // it.
  menu.DebugButton = screen.RoundButton("DebugButton", Theme::Symbol::Repair, Theme::Measure::pill)
                         .Pin(Engine::Anchor::top, {0, Theme::Space::tight})
                         .Hidden();
  menu.FpsText = screen.Number().Pin(Engine::Anchor::top, {0, Theme::Measure::tab}).Hidden();
  Theme::AddEncounterOverlay(screen);
  menu.Console = Theme::AddConsole(screen);
}

}  // namespace Game
