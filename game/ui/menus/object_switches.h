#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace Engine {
class Animator;
}

namespace Game {

// Toggles an object, which begins hidden.
class ActivateMenu final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> Menu;

  void ActivateMenuFonction();

 private:
  void OnStarted() override;
};

// Hides all graphics of the layer "Homebase", and shows again what it has hidden.
// Waiting: for screen designers.
class Hide_UIComponents final : public Engine::Component {
 public:
  std::vector<Engine::Ref<Engine::GameObject>> uiItems;

  void ShowHomebaseUI(bool showHomebaseUI);
};

// Marks the tag that says that something is ready.
class ReadyTag final : public Engine::Component {
 public:
  Engine::Ref<Engine::Animator> MyAnimator;
};

}  // namespace Game
