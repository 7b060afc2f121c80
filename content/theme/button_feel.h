#pragma once

#include <string>

#include "content/theme/surfaces.h"
#include "engine/ui/controls/button.h"

namespace Game::Theme {

// Lets the button on its object light up under the mouse, give under a finger, sound, and pale while it is switched
// off. A button whose behaviour squeezes and sounds it by itself switches those two off here.
class ButtonFeel final : public Engine::Component, public Engine::IPressHandler, public Engine::IHoverHandler {
 public:
  bool Gives = true;
  std::string Sound = "Play_ui_select_item";
  SharedSprite DisabledFace;

 private:
  void OnCreated() override;
  void OnDisabled() override;
  void OnPointerDown(const Engine::PointerEvent&) override;
  void OnPointerUp(const Engine::PointerEvent&) override;
  void OnPointerEnter(const Engine::PointerEvent& event) override;
  void OnPointerExit(const Engine::PointerEvent&) override;
  void OnClicked();
  void ShowInteractable();
  void Squeeze(bool squeezed);
  void LightUp(bool lit);

  Engine::Ref<Engine::Button> button_;
  bool isHeld_ = false;
  bool isSqueezed_ = false;
};

}  // namespace Game::Theme
