#pragma once

#include "game/core/owned_things.h"
#include "game/ui/time/countdowns.h"

namespace Engine {
class Animator;
}

namespace Game {

// Tells on the HUD of a craft or a research that is under way, and offers to skip its wait.
class CraftNotificationItem final : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> iconImg;
  Engine::Ref<Engine::TextLabel> titleTxt;
  Engine::Ref<CountdownUI> notificationCountdown;
  Engine::Ref<Engine::Animator> animator;  // may be none

  // One of the two
  Item EquipableItemInstance;
  Blueprint BlueprintInstance;
  void SetData(Item item);
  void SetData(Blueprint blueprint);

  Engine::Event<Item> TimerComplete;  // with none for a research
  void SkipButton_OnClick();

 private:
  void OnCreated() override;
  void RefreshDisplay();
  void notificationCountdownOnTimerComplete() { TimerComplete.Raise(EquipableItemInstance); }
};

}  // namespace Game
