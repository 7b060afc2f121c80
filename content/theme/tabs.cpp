#include "content/theme/tabs.h"

#include "content/theme/button_feel.h"
#include "engine/ui/graphics/graphic.h"

namespace Game::Theme {

void TabChoice::Choose(size_t index) {
  if (std::exchange(chosen_, index) == index) return;
  Show();
  Changed.Raise(index);
}

void TabChoice::Show() const {
  for (size_t i = 0; i < looks_.size(); ++i) {
    looks_[i].Highlight->SetActive(i == chosen_);
    for (const auto& graphic : looks_[i].Lettering) graphic->Color = ColorOf(i == chosen_ ? Tone::Dark : Tone::Dim);
  }
}

Tabs::Tabs(const Piece& parent) : Piece(parent.Row("Tabs").On(Surface::Well).Padded(Space::tight).Spaced(Space::none)) {
  Object().Add<TabChoice>();
}

Piece Tabs::Tab(std::string name, std::string_view key, Symbol symbol) const {
  const Piece tab = Row(std::move(name)).Height(Measure::tab).Pressable();
  tab.Aligned(Engine::Anchor::centre).Padded(6, 0).Spaced(Space::tight);
  tab.Get<ButtonFeel>().Sound = "Play_ui_switch_tab";

  TabChoice::Look look{tab.Decoration(SpriteOf(Surface::ActiveTab), "Highlight"), {}};
  if (symbol != Symbol::None) look.Lettering.push_back(tab.Icon(symbol));
  look.Lettering.push_back(tab.Label(key));
  tab.Grow(tab.Get<Engine::RectTransform>().Layout.Wished(Engine::Horizontal).Preferred);

  auto& choice = Get<TabChoice>();
  tab.Get<Engine::Button>().Clicked.Subscribe(choice,
                                              [&choice, index = choice.looks_.size()] { choice.Choose(index); });
  choice.looks_.push_back(std::move(look));
  choice.Show();
  return tab;
}

}  // namespace Game::Theme
