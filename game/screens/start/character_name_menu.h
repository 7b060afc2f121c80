#pragma once

#include <optional>
#include <string>

#include "engine/base/vectors.h"
#include "engine/scene/component.h"

namespace Engine {
class Button;
class InputField;
class TextLabel;
}  // namespace Engine

namespace Game {

// Where a new player names the character. It has a scene of its own, which goes when the backend has taken the name.
class CharacterNameMenu : public Engine::Component {
 public:
  Engine::Ref<Engine::InputField> inputFieldTxt;
  Engine::Ref<Engine::TextLabel> ValidationTxt;
  Engine::Ref<Engine::Button> ConfirmButton;
  Engine::Ref<Engine::GameObject> InputBlocker;  // while a name is being checked
  Engine::Ref<Engine::GameObject> NetworkPopup;  // of its own, since the hub's menus are hidden here
  Engine::Ref<Engine::Button> NetworkPopupButton;
  Engine::Color ValidationGoodColor, ValidationBadColor;
  float AnswerTimeout = 10;  // seconds

  void ConfirmButton_OnClick();

 private:
  void OnCreated() override;
  void OnStarted() override;

  std::string ChosenName() const;  // without blanks around it
  void changeButtonState();
  Engine::Task<> confirmPlayerName(std::string name);
  Engine::Task<std::optional<bool>> AskBackend(std::string name);
  void SetChecking(bool checking);
  void Tell(std::string_view key, Engine::Color color);
};

}  // namespace Game
