#pragma once

#include <functional>

#include "game/screens/about/legal_pages.h"
#include "game/ui/menus/menu.h"

namespace Engine {
class InputField;
class TextLabel;
}  // namespace Engine

namespace Game {

// Holds the first start back until the player has given an age that is high enough. Then it destroys itself.
class AgeGatePopup final : public Popup {
 public:
  Engine::Ref<Engine::InputField> inputFieldTxt;
  Engine::Ref<Engine::TextLabel> UnderAgeWarning;
  Engine::Ref<Engine::Button> AcceptButton;
  LegalPages Legal;
  Engine::Event<> AgeGateClose;

  void Setup(std::function<void()> callBackConfirm, int minimumAge);  // optional

 private:
  void OnStarted() override;

  void OnAgeChanged(const std::string& text);
  void ValidateAge();
  void onAcceptClick();

  std::function<void()> ageGateConfirm_;
  int actualAge_ = 0;
  int minimumAge_ = 16;
};

}  // namespace Game
