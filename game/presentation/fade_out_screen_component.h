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
  Engine::Ref<Engine::GameObject> Transition;  // with particles; may be none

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
