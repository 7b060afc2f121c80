#pragma once

#include "engine/scene/component.h"

namespace Engine {
class Animator;
class Button;
class TextLabel;
}  // namespace Engine

namespace Game {

// Takes the place of the title while the backend is gone. It can be closed once the connection is back.
class DisconnectPopup : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> TitleTxt, DescriptionTxt;
  Engine::Ref<Engine::Button> OkButton;
  Engine::Ref<Engine::GameObject> LoadingAnimation, TapToStartContainer;
  Engine::Ref<Engine::Animator> titleAnimator, tapAnimator;  // may be none

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;

  void ShowWaiting(bool waiting);
  void Close();

  bool isWaiting_ = false;
};

}  // namespace Game
