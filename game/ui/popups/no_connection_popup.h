#pragma once

#include "game/ui/menus/menu.h"

namespace Engine {
class TextLabel;
}

namespace Game {

class ActionButton;

// The hub shows it over all menus; it is never on the stack.
// Waiting: for programmers.
class NoConnectionPopup final : public Popup {
 public:
  Engine::Ref<Engine::TextLabel> TitleTxt, DescriptionTxt;
  Engine::Ref<ActionButton> ConfirmButton;

  void Setup(std::function<void()> callBackConfirm);

 private:
  void OnCreated() override;
  void OnConfirm();

  std::function<void()> callBackConfirm_;
};

}  // namespace Game
