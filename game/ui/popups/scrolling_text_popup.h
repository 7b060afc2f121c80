#pragma once

#include "game/ui/menus/menu.h"

namespace Engine {
class TextLabel;
}

namespace Game {

struct ScrollingTextPopupPushParam {
  std::string Title = {};
  std::string Content = {};
};

// A long text under a title.
class ScrollingTextPopup final : public Popup {
 public:
  Engine::Ref<Engine::TextLabel> TitleTxt, ContextTxt;

  void OnPush(const MenuArgument& param) override;
};

}  // namespace Game
