#pragma once

#include <memory>

#include "game/ui/time/countdowns.h"

namespace Engine {
class Animator;
}

namespace Game {

class BlueprintInstance;
class UsableItemInstance;

// Tells on the HUD of a craft or a research that is under way, and offers to skip its wait.
class CraftNotificationItem final : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> iconImg;
  Engine::Ref<Engine::TextLabel> titleTxt;
  Engine::Ref<CountdownUI> notificationCountdown;
  Engine::Ref<Engine::Animator> animator;  // may be none

  // One of the two
  std::shared_ptr<UsableItemInstance> EquipableItemInstance;
  std::shared_ptr<Game::BlueprintInstance> BlueprintInstance;
  void SetData(std::shared_ptr<UsableItemInstance> item);
  void SetData(std::shared_ptr<Game::BlueprintInstance> blueprint);

  Engine::Event<std::shared_ptr<UsableItemInstance>> TimerComplete;  // with none for a research
  void SkipButton_OnClick();

 private:
  void OnCreated() override;
  void RefreshDisplay();
  void notificationCountdownOnTimerComplete() { TimerComplete.Raise(EquipableItemInstance); }
};

}  // namespace Game
