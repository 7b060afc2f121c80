#pragma once

#include "game/loading/darkness.h"

namespace Engine {
class Button;
}

namespace Game {

// Hides a change of scene, and tells the player when one has failed. The title and the ring show only while it is
// wholly opaque.
class UILoadingScreen : public Darkness {
 public:
  Engine::Ref<Engine::GameObject> Canvas;
  Engine::Ref<Engine::GameObject> Title, Ring, Failure;  // these may be none
  Engine::Ref<Engine::Button> WayOutButton;              // on the failure's panel
  Engine::Event<> WayOutChosen;

  // A later fade takes over: the earlier task still ends in its time, but changes nothing then.
  Engine::Task<> FadeInTask(float duration);
  Engine::Task<> FadeOutTask(float duration);
  void PlayFadeIn(float duration, std::function<void()> onCompleted = {}) override;
  void PlayFadeOut(float duration, std::function<void()> onCompleted = {}) override;

  void ShowLoading();
  void HideLoading();
  void ShowFailure();         // after a moment, unless a fade has begun by then
  bool HidesLoading() const;  // it is wholly opaque, and no failure shows

 private:
  void OnCreated() override;

  int BeginFade();
  void ShowCanvas(bool shown);
  void ShowSigns(bool shown);
  Engine::Task<> ShowFailureUnlessFollowed();

  int latestFade_ = 0;
};

}  // namespace Game
