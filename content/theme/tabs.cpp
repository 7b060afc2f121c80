/*
 * Builds rows of tabs. Face makes the look of a tab, a Furnish overload hands its parts to the
 * kind of item that runs it, and Enter sets what all items share and adds the item to the row. Tab
 * in the header calls them in that order, and Furnish finds parts by the names that Face gave
 * them.
 */
#include "content/theme/tabs.h"

#include "content/theme/button_feel.h"
#include "content/theme/widgets.h"
#include "game/tutorial/tutorial_object_component.h"
#include "game/ui/look/image_util.h"
#include "game/ui/menus/menu.h"

namespace Game::Theme {

Tabs::Tabs(const Piece& parent, Menu& menu) : Tabs(Of<MenuTabs>(parent)) {
  Get<MenuTabs>().menu = menu;
}

Piece Tabs::Well(const Piece& parent) {
  return parent.Row("Tabs").On(Surface::Well).Padded(Space::tight).Spaced(Space::none);
}

Piece Tabs::Face(TabsType type, std::string_view key, Symbol symbol) const {
  const Piece tab = Row(ToText(type) + "Tab").Height(Measure::tab).Pressable();
  tab.Aligned(Engine::Anchor::centre).Padded(6, 0).Spaced(Space::tight);
  tab.Get<ButtonFeel>().Pales = false;  // the active one is switched off too
  // Made first, so that it lies behind the icon and the word.
  tab.Decoration(SpriteOf(Surface::ActiveTab), "Highlight").Hidden();
  if (symbol != Symbol::None) tab.Icon(symbol);
  tab.Label(key);
  // Comes last, when icon, word and padding all count towards the wished width. Tabs that wish for
  // 60 and 90 share the spare room 2 to 3.
  return tab.Grow(tab.Get<Engine::RectTransform>().Layout.Wished(Engine::Horizontal).Preferred);
}

Piece Tabs::PictureTab(TabsType type) const {
  const Piece tab = Tab(type, {}).Height(Measure::button).Grow();
  const Piece picture = tab.Picture().Size(Measure::tab);
  // Place 0 is the highlight, so the picture lands on top of it and before the word.
  picture.Object().SetPlaceAmongChildren(1);
  auto& item = tab.Get<MenuTabItem>();
  // Its own icon would be tinted like its word.
  item.LayoutUpdated.Subscribe(item, [&item, picture] {
    if (!item.Image().empty()) ImageUtil::Show(picture, item.Image());
  });
  return tab;
}

void Tabs::Furnish(MenuTabItem& item, const Piece& tab) {
  item.TabText = tab;
  // A tab without a symbol has no such child, and tabIcon then stays unset. The highlight below is
  // there in each tab that Face made.
  if (Engine::GameObject* icon = tab.Object().FindChild("Icon")) item.tabIcon = Piece(*icon);
  item.ActiveTabColor = ColorOf(Tone::Dark);
  item.InnactiveTabColor = ColorOf(Tone::Dim);
  item.LockedTabAlpha = 0.3f;
  item.Widget = CornerWord(tab).CentreOn(Engine::Anchor::top);  // at a corner it might be the next tab's
  Engine::GameObject& highlight = *tab.Object().FindChild("Highlight");
  item.LayoutUpdated.Subscribe(highlight, [&] { highlight.SetActive(item.IsActive()); });
}

void Tabs::Furnish(HorizontalTabItem& item, const Piece& tab) {
  item.TabText = tab;
  item.ActiveState = tab.Object().FindChild("Highlight");
  item.ActiveTabTextColor = ColorOf(Tone::Dark);
  item.InactiveTabTextColor = ColorOf(Tone::Dim);
}

void Tabs::Enter(TabItem& item, TabsType type, const Piece& tab) const {
  item.Type = type;
  item.myButton = tab;
  item.NotificationCount = CornerCount(tab).CentreOn(Engine::Anchor::top);
  tab.Object().Add<TutorialObjectComponent>();
  // Tabs stand in the list in the order in which they were created.
  Get<TabsBase>().tabs.emplace_back(item);
}

}  // namespace Game::Theme
