#pragma once

#include "game/ui/menus/menu.h"

namespace Engine {
class Button;
}

namespace Game {

// The hub shows it over all menus; it is never on the stack.
class NoConnectionPopup final : public Popup {
 public:
  Engine::Ref<Engine::Button> ConfirmButton;

  void Setup(std::function<void()> callBackConfirm) { callBackConfirm_ = std::move(callBackConfirm); }

 private:
  void OnCreated() override;
  void OnConfirm();

  std::function<void()> callBackConfirm_;
};

}  // namespace Game
