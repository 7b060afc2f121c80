#pragma once

#include <functional>

#include "game/ui/menus/menu.h"

namespace Engine {
class Button;
class TextLabel;
}  // namespace Engine

namespace Game {

// Asks for a newer version of the game, in the backend's words where it has some; or says that the server is older.
class VersionCheckPopup final : public Popup {
 public:
  Engine::Ref<Engine::TextLabel> TitleTxt, DescriptionTxt;
  Engine::Ref<Engine::Button> ConfirmButton, CancelButton;  // each with a label; the second does nothing

  void Setup(bool canBeSkip, std::function<void()> callBackConfirm);  // none: nothing can be done here

 private:
  void onConfirmClick();

  std::function<void()> callBackConfirm_;
};

}  // namespace Game
