#pragma once

#include <vector>

#include "content/theme/piece.h"

namespace Engine {
class Graphic;
}

namespace Game::Theme {

// Shows which tab of a row is chosen, and follows taps on them. The first one is at first.
class TabChoice final : public Engine::Component {
 public:
  size_t Chosen() const { return chosen_; }
  void Choose(size_t index);
  Engine::Event<size_t> Changed;

 private:
  friend struct Tabs;
  struct Look {
    Engine::Ref<Engine::GameObject> Highlight;
    std::vector<Engine::Ref<Engine::Graphic>> Lettering;
  };
  void Show() const;

  std::vector<Look> looks_;
  size_t chosen_ = 0;
};

// A row of tabs that share its width by the lengths of their words, with a TabChoice.
struct Tabs : Piece {
  explicit Tabs(const Piece& parent);
  // A button, whose child "Highlight" shows while it is chosen.
  Piece Tab(std::string name, std::string_view key, Symbol symbol = Symbol::None) const;
};

}  // namespace Game::Theme
