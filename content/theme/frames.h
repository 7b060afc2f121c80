#pragma once

#include "content/theme/piece.h"
#include "engine/input/key_code.h"

namespace Game {
class Menu;
}

// What a template begins with. Each makes a canvas of the root, which fills the screen or the canvas around it.
// Given a menu in place of the root, a frame also fits it to the stack: it slides in and out, and its back or close
// button cancels and pops it.
namespace Game::Theme {

Piece Overlay(Engine::GameObject& root);  // clear: for what lies over the world
Piece Overlay(Menu& menu);                // that one doesn't slide

// A whole screen, before the blurred world. The piece is the row below the header, whose children are as high as it is.
struct ScreenFrame : Piece {
  ScreenFrame(Engine::GameObject& root, std::string_view titleKey) : ScreenFrame(Page(root), titleKey) {}
  ScreenFrame(Menu& menu, std::string_view titleKey);
  // The next of up to three panels, each of which slides in by itself. Those without a width share the rest.
  Piece NextPanel(float width = 0) const;
  // That panel ends where its list does, in place of an empty rest.
  static void EndBelow(const Piece& list);

  Piece Header;  // a row; what is added comes to stand at its right end
  Piece BackButton, TitleText;

 private:
  static Piece Page(Engine::GameObject& root);
  static Piece Page(Menu& menu);
  ScreenFrame(const Piece& page, std::string_view titleKey);
};

// A panel in the middle of a shaded screen, as high as what is put on it. It swings in whenever it is shown.
// The piece is the column below the title.
struct PopupFrame : Piece {
  PopupFrame(Engine::GameObject& root, std::string_view titleKey, float width = Measure::popup);
  PopupFrame(Menu& menu, std::string_view titleKey, float width = Measure::popup);
  Piece CloseButton() const;  // adds one to its corner

  Piece Header, TitleText;  // the first is the title with its line

 private:
  PopupFrame(const Piece& panel, std::string_view titleKey, float width, bool isStacked);

  bool isStacked_;
};

void BlurWorldBehind(const Piece& cover);  // while that is shown; nothing moves there
// Lets a key press a button. The one that opens a screen also closes it.
Piece OnKey(const Piece& button, Engine::KeyCode key);
Piece OnEscape(const Piece& button);       // lets that key press a menu's own way out, as it does those of the frames
Piece OnEnter(const Piece& button);        // the same for what a popup asks or tells
Piece OnSpaceAndEnter(const Piece& area);  // and for the way on, where there is only one and nobody fights
Piece Ornament(const Piece& column, Symbol symbol);  // between two lines, over a banner

}  // namespace Game::Theme
