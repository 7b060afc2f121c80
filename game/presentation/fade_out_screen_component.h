#pragma once

#include "engine/scene/component.h"

namespace Engine {
class Image;
}

namespace Game {

// Covers the switch between the base and the world map. Here "out" is to black, unlike in Darkness.
class FadeOutScreenComponent : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> blackScreenImage;
  // These may be none
  Engine::Ref<Engine::GameObject> Transition;  // with particles
  Engine::Ref<Engine::GameObject> Ring;        // once it takes long

  void InstantFadeOut();  // shows nothing by itself: the next FadeIn begins black
  Engine::Task<> FadeOut(float duration);
  Engine::Task<> FadeIn(float duration);
  void StartFadeOut(float duration);
  void StartFadeIn(float duration);

 private:
  void OnStarted() override;

  void Show(bool shown);
  void StartFade(float targetAlpha, float duration);
  Engine::Routine Fade(float targetAlpha, float duration);

  bool hasFaded_ = false;
};

}  // namespace Game
