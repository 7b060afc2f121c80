#pragma once

#include "content/theme/piece.h"
#include "game/ui/tabs/tabs_base.h"

namespace Game::Theme {

// A row of tabs that share its width by the lengths of their words.
struct Tabs : Piece {
  explicit Tabs(const Piece& parent) : Tabs(Of<TabsContainer>(parent)) {}
  Tabs(const Piece& parent, Menu& menu);  // MenuTabs, which tell that menu
  template <std::derived_from<TabsBase> Row>
  static Tabs Of(const Piece& parent) {
    const Piece well = Well(parent);
    return Tabs(well.Object().Add<Row>());
  }

  // It is called after its type, "GearTab", and has a hidden badge for a count and one for a word.
  template <std::derived_from<TabItem> Item = MenuTabItem>
  Piece Tab(TabsType type, std::string_view key, Symbol symbol = Symbol::None) const {
    const Piece tab = Face(type, key, symbol);
    Item& item = tab.Object().Add<Item>();
    Furnish(item, tab);
    Enter(item, type, tab);
    return tab;
  }
  Piece PictureTab(TabsType type) const;  // its menu gives it a word, and a picture in colour

 private:
  explicit Tabs(TabsBase& row) : Piece(row.Object()) {}

  static Piece Well(const Piece& parent);
  Piece Face(TabsType type, std::string_view key, Symbol symbol) const;
  static void Furnish(MenuTabItem& item, const Piece& tab);
  static void Furnish(HorizontalTabItem& item, const Piece& tab);
  void Enter(TabItem& item, TabsType type, const Piece& tab) const;
};

}  // namespace Game::Theme
