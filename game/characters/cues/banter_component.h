#pragma once

#include <string>

#include "engine/scene/component.h"
#include "game/core/async/when_timer.h"
#include "game/effects/tags/gameplay_tag.h"

namespace Game {

// Raises a gameplay event on its object now and then, so that a character speaks without a cause.
class BanterComponent : public Engine::Component {
 public:
  std::string GameplayEventTag = "Event.Banter";  // read when it is created
  float Interval = 10;
  float RandomVariation = 5;  // seconds sooner or later

  void IssueBanter();

 private:
  void OnCreated() override;
  void OnStarted() override { ArmTimer(); }
  void OnFrame() override { timer_.Update(); }
  void ArmTimer();

  GameplayEffects::GameplayTag gameplayEventTag_;
  WhenTimer timer_;
};

}  // namespace Game
