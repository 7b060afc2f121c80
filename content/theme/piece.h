#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "content/theme/measures.h"
#include "content/theme/surfaces.h"
#include "engine/ui/rectangles/rect_transform.h"
#include "game/ui/buttons/button_behaviour.h"

namespace Engine {
struct TextStyle;
}

namespace Game {
class ActionButton;
class CurrencyButton;
}  // namespace Game

namespace Game::Theme {

// A part of a screen while a template builds it. Nouns add a child and answer that; the other words change the piece
// and answer it again. Where a component wants one of its parts, a piece becomes that:
//
//   popup.Confirm = buttons.MainButton("ConfirmButton", "UI_Btn_Confirm").Grow();   // a Ref<Button>
//
// Texts are given as keys of content/texts, or left empty for the game to fill.
class Piece {
 public:
  explicit Piece(Engine::GameObject& object) : Piece(object, object) {}

  // Containers
  Piece Row(std::string name = "Row") const;        // its children stand on one middle line
  Piece Column(std::string name = "Column") const;  // its children are as wide as it is
  Piece Grid(int columns, Engine::Vector2 cellSize = {Measure::cell, Measure::cell}) const;  // 0: as many as fit
  Piece Panel(std::string name = "Panel") const;                                             // a column on a panel
  Piece Card(std::string name = "Card") const;                                               // a row on a card
  Piece Area(std::string name) const;  // arranges nothing: its children are pinned
  Piece SafeArea() const;              // covers this piece, but for the notches at the display's sides
  Piece Spacer() const;                // takes the room that is left
  Piece Line() const;

  // Containers that scroll, and grow to take the room that is left
  Piece List(std::string name = "List") const;
  Piece SidewaysList(std::string name = "List") const;
  Piece GridList(int columns, Engine::Vector2 cellSize = {Measure::cell, Measure::cell}) const;
  Piece LongList(float rowHeight, std::string name = "List") const;  // a VirtualList of templates below "UI/"

  // Texts, from the largest to the smallest. All but messages and prose keep to one line, and shrink when they must.
  Piece Banner(std::string_view key = {}) const;  // of a great moment
  Piece Title(std::string_view key = {}) const;
  Piece Heading(std::string_view key = {}) const;
  Piece Label(std::string_view key = {}) const;
  Piece Message(std::string_view key = {}) const;  // what a popup has to say: centred, over several lines
  Piece Text(std::string_view key = {}) const;
  Piece Prose(std::string_view key = {}) const;
  Piece Note(std::string_view key = {}) const;
  Piece Caption(std::string_view key = {}) const;  // in capitals
  Piece Number() const;                            // small and heavy, with an outline

  // Pictures
  Piece Icon(Symbol symbol, float size = Measure::symbol) const;
  Piece Picture(std::string_view address = {}) const;                            // of a sprite; keeps its proportions
  Piece Stage(Rarity rarity = Rarity::Rare) const;                               // where a thing is shown, in its glow
  Piece Decoration(SharedSprite sprite, std::string name = "Decoration") const;  // covers this piece
  Piece Bar(Tone tone, float height = Measure::bar) const;                       // its Image is the fill
  Piece Ring(Tone tone) const;                                // a bar around the edge of a round piece
  Piece Badge(Tone tone, float size = Measure::badge) const;  // a count or a word; pin it to a corner
  Piece Dot(Tone tone) const;
  Piece Spinner(float size = Measure::portrait) const;  // while the player waits

  // Controls. A screen has one main button at most. Each has a behaviour, of the class that it is given, and the parts
  // that this needs: MainButton<CurrencyButton>("BuyButton", "UI_Btn_Buy") has a price.
  template <class Behaviour = ButtonBehaviour>
  Piece Button(std::string name, std::string_view key, Symbol symbol = Symbol::None) const {
    return WideButton(std::move(name), Surface::Button, Tone::Plain, key, symbol).Behaving<Behaviour>();
  }
  template <class Behaviour = ButtonBehaviour>
  Piece MainButton(std::string name, std::string_view key, Symbol symbol = Symbol::None) const {
    return WideButton(std::move(name), Surface::MainButton, Tone::Dark, key, symbol).Behaving<Behaviour>();
  }
  template <class Behaviour = ButtonBehaviour>
  Piece DangerButton(std::string name, std::string_view key, Symbol symbol = Symbol::None) const {
    return WideButton(std::move(name), Surface::DangerButton, Tone::Plain, key, symbol).Behaving<Behaviour>();
  }
  template <class Behaviour = ButtonBehaviour>
  Piece RoundButton(std::string name, Symbol symbol, float size = Measure::smallRoundButton) const {
    return Disc(std::move(name), Surface::RoundButton, Tone::Plain, symbol, size).Behaving<Behaviour>();
  }
  template <class Behaviour = ButtonBehaviour>
  Piece MainRoundButton(std::string name, Symbol symbol, float size = Measure::attackButton) const {
    return Disc(std::move(name), Surface::MainRoundButton, Tone::Dark, symbol, size).Behaving<Behaviour>();
  }
  Piece TapAnywhere(std::string name) const;  // an unseen button that covers this piece
  Piece Field(std::string name, std::string_view placeholderKey = {}) const;

  // Its place
  Piece Grow(float weight = 1) const;
  Piece Width(float width) const;
  Piece Height(float height) const;
  Piece Size(float side) const { return Width(side).Height(side); }
  // What is pinned, centred or covers takes it out of its parent's row or column. The margin counts inwards from the
  // anchor's edges.
  Piece Pin(Engine::Vector2 anchor, Engine::Vector2 margin = {0, 0}) const;
  Piece CentreOn(Engine::Vector2 anchor, Engine::Vector2 margin = {0, 0}) const;
  Piece Cover(float margin = 0) const;

  // What is in it
  Piece Arranging(Engine::Axis direction) const;  // makes a row or a column of it, as a template's root needs
  // Gives a list or a grid a ListBase, whose cells are made of that template, or by that function.
  Piece Listing(std::string_view cellAddress) const;
  Piece Listing(std::function<void(Engine::GameObject& root)> buildCell) const;
  Piece Padded(float padding) const { return Padded(padding, padding); }
  Piece Padded(float leftAndRight, float topAndBottom) const;
  Piece Spaced(float gap) const;
  Piece Aligned(Engine::Vector2 anchor) const;  // its text, or its children, which then keep their own sizes
  Piece Filling() const;                        // the children of a row are as high as it is

  // Its look
  Piece On(Surface surface) const { return On(SpriteOf(surface)); }
  Piece On(SharedSprite sprite) const;  // a background, which stops pointers
  Piece Toned(Tone tone) const;
  Piece Outlined() const;  // for a text over the world or a picture
  Piece Verbatim() const;  // it reads no tags: for what players write
  Piece Says(std::string words) const;
  Piece Translates(std::string_view key) const;
  Piece Filled(float amount) const;
  Piece Trailing(float amount, Tone tone) const;  // a second fill behind a bar's own, on its child "Trail"

  Piece Named(std::string name) const;
  Piece Hidden() const;
  template <class Behaviour = ButtonBehaviour>
  Piece Pressable() const {  // makes a button of it
    return Clickable().Behaving<Behaviour>();
  }
  Piece Untouchable() const;  // pointers pass through it and all on it

  Engine::GameObject& Object() const { return *outer_; }
  Engine::GameObject& Content() const { return *inner_; }  // where children go: of a list, what scrolls

  // The component of its content, else the first one in it. Throws Engine::MissingReference when it has none.
  template <class T>
  T& Get() const {
    if constexpr (std::is_same_v<T, Engine::GameObject>) {
      return *outer_;
    } else {
      T* own = std::is_same_v<T, Engine::RectTransform> ? nullptr : inner_->Get<T>();
      return *Engine::Ref<T>(own ? own : outer_->GetBelow<T>(Engine::GameObject::Which::All));
    }
  }
  template <class T>
  operator Engine::Ref<T>() const {
    return Get<T>();
  }

 private:
  Piece(Engine::GameObject& outer, Engine::GameObject& inner);

  Piece Same() const { return {*outer_, *inner_}; }
  Engine::RectTransform& Rectangle() const { return Engine::RectTransform::Of(*outer_); }
  Piece ArrangingCells(int columns, Engine::Vector2 cellSize) const;
  Piece Scrolling(std::string name, Engine::Axis direction) const;
  Piece Written(std::string name, std::string_view key, const Engine::TextStyle& style, Tone tone) const;
  Piece Drawn(std::string name, SharedSprite sprite) const;
  Piece WideButton(std::string name, Surface face, Tone tone, std::string_view key, Symbol symbol) const;
  Piece Disc(std::string name, Surface face, Tone tone, Symbol symbol, float size) const;
  Piece Clickable() const;
  template <class Behaviour>
  Piece Behaving() const {
    Furnish(outer_->Add<Behaviour>());
    return Same();
  }
  void Furnish(ButtonBehaviour&) const {}
  void Furnish(ActionButton& button) const;
  void Furnish(CurrencyButton& button) const;
  Piece Floating(Engine::Vector2 anchor, Engine::Vector2 margin, Engine::Vector2 pivot) const;
  Piece WithLength(Engine::Axis axis, float length) const;

  Engine::GameObject* outer_;
  Engine::GameObject* inner_;
};

}  // namespace Game::Theme
