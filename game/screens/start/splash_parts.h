// The small components of the title screen.
#pragma once

#include "engine/scene/component.h"

namespace Engine {
class TextLabel;
}

namespace Game {

// Reports that the title was seen, and hides a part of the scene until the start-up is over.
class SplashMenu : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> toHide;  // may be none

 private:
  void OnStarted() override;
};

// Lets its two texts vanish when it is switched off, so that they don't flash up before their animation begins anew.
class SplashTap : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> title, tapLabel;

 private:
  void OnDisabled() override;
};

// A shield over the screen, until the player has logged in.
class ConnectingPanel : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> Text;

 private:
  void OnFrame() override;
  void OnBackendConnected(bool success);

  bool didInit_ = false;
};

}  // namespace Game
