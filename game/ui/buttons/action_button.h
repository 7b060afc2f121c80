#pragma once

#include <string>

#include "engine/base/colors.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "game/ui/buttons/button_behaviour.h"
#include "game/ui/look/color_scheme.h"

namespace Game {

// A word on the corner of a button or a tab.
class ButtonWidget final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> TagTxt;

  const std::string& StringID() const { return stringID_; }
  void SetStringID(std::string key);

 private:
  std::string stringID_;
};

// A button with a label, an icon and a badge. With a canvas group on its object it shows whether it is enabled.
class ActionButton : public ButtonBehaviour {
 public:
  Engine::Ref<Engine::TextLabel> ButtonLabel;
  Engine::Ref<Engine::Image> Icon;
  Engine::Ref<ButtonWidget> Widget;
  Engine::Ref<ColorSchemeManager> ColorManager;  // 0 released, 1 pressed
  // With neither mainBg nor disableBg, it pales as a whole.
  Engine::Ref<Engine::Image> MainBg;
  Engine::Ref<Engine::GameObject> DisableBg;
  Engine::Color regularColor = Engine::Rgb(0xFFFFFF), highlightColor = Engine::Rgb(0xFFC600);
  Engine::Color disableColor = Engine::Rgb(0xB4B4B4);

  void ShowWidget();
  void HideWidget();
  bool IsHighlight() const { return isHighlight_; }
  void SetIsHighlight(bool highlight);
  void SetIsEnable(bool enable) override;

  void OnPointerDown(const Engine::PointerEvent& event) override;
  void OnPointerUp(const Engine::PointerEvent& event) override;
  void OnPointerExit(const Engine::PointerEvent& event) override;

 protected:
  void OnCreated() override;

 private:
  void ShowPressed(bool pressed) const;

  bool isHighlight_ = false;
};

}  // namespace Game
