#pragma once

#include <functional>
#include <string>

#include "engine/scene/component.h"

namespace Engine {
class Button;
}

namespace Game {

class AgeGatePopup;
class NetConfiguration;
class VersionCheckPopup;

// The title screen. It holds the player back for the age gate, a refused version or a lost connection, and decides
// where a tap leads.
class SplashPage : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> TapToStartContainer, AnimationContainer;  // their animators wait for the age gate
  Engine::Ref<Engine::Button> TapToStart;
  Engine::Ref<Game::VersionCheckPopup> VersionCheckPopup;
  Engine::Ref<Game::AgeGatePopup> AgeGatePopup;  // may be none
  Engine::Ref<Engine::GameObject> DisconnectedPopup;

  // Where LoadDefault leads: to the homebase, then to an action scene.
  bool LoadsHomebase = false;
  std::string SceneToLoad;

  // The ways on, for the scene's controls. Their work outlives the page.
  void AdvanceNextStep();
  void StartFirstEncounter();
  void LoadDefault();

  void CheckVersionAvailibility();

 private:
  void OnCreated() override;
  void OnStarted() override;
  void OnFrame() override;

  void OnAgeGateClose() { PlayAnimations(true); }
  void PlayAnimations(bool playing);
  static std::function<void()> WayToNewVersion(const NetConfiguration& configuration);
  static void OnUpgradeRequiredConfirmCallBack();
  bool IsLeaving() const;
  void Leave(Engine::Task<> way);

  Engine::Task<> leaving_ = Engine::Task<>::Completed();
};

}  // namespace Game
