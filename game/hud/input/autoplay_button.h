#pragma once

#include "game/characters/controls/character_autoplay_component.h"
#include "game/ui/buttons/button_behaviour.h"
#include "game/ui/look/color_scheme.h"

namespace Game {

// Switches the autoplay on and off, and is lit while that is on.
class AutoplayButton final : public ButtonBehaviour {
 public:
  Engine::Ref<ColorSchemeManager> ColorManager;  // 0 off, 1 on
  Engine::Event<Autoplay> isToggled;

  bool IsToggle() const { return isToggle_; }
  void SetIsToggle(bool isOn) {
    isToggle_ = isOn;
    ColorManager->ApplyColorScheme(isOn ? 1 : 0);
  }

  void button_onClick() override {
    ButtonBehaviour::button_onClick();
    SetIsToggle(!isToggle_);
    isToggled.Raise(isToggle_ ? Autoplay::Enabled : Autoplay::Disabled);
  }

 private:
  bool isToggle_ = false;
};

}  // namespace Game
