#pragma once

#include <functional>

#include "engine/scene/component.h"

namespace Engine {
class Image;
}

namespace Game {

// An image over the whole screen that darkens it ("in") and clears it again ("out"). A fade that is asked for during
// another goes on from that one's progress, and the earlier callback is dropped.
class Darkness : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> image;
  Engine::Ref<Engine::GameObject> Transition;  // with particles; may be none

  // The callback runs a frame after the end.
  virtual void PlayFadeIn(float duration, std::function<void()> onCompleted = {});
  virtual void PlayFadeOut(float duration, std::function<void()> onCompleted = {});

 protected:
  void OnStarted() override;
  void OnFrame() override;

  bool RestsAt(float alpha) const;
  void StopAt(float alpha);
  void Complete();

 private:
  void Begin(float from, float to, float duration, std::function<void()> onCompleted);

  bool isRamping_ = false;
  float time_ = 0;  // from 0 to 1
  float duration_ = 0;
  float fromValue_ = 0, toValue_ = 0;
  std::function<void()> onCompleted_;
};

// Puts the object just in front of the main camera and plays its particles. Nothing without either.
void PlayScreenTransition(Engine::GameObject* transition);

}  // namespace Game
