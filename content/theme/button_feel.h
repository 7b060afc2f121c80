#pragma once

#include "content/theme/surfaces.h"
#include "engine/ui/controls/button.h"

namespace Game::Theme {

// Lets the button on its object light up under the mouse, and pale while it is switched off.
class ButtonFeel final : public Engine::Component, public Engine::IHoverHandler {
 public:
  bool Pales = true;
  SharedSprite DisabledFace;

 private:
  void OnCreated() override;
  void OnDisabled() override { LightUp(false); }
  void OnPointerEnter(const Engine::PointerEvent& event) override;
  void OnPointerExit(const Engine::PointerEvent&) override { LightUp(false); }
  void ShowInteractable();
  void LightUp(bool lit);

  Engine::Ref<Engine::Button> button_;
};

}  // namespace Game::Theme
