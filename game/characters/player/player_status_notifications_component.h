#pragma once

#include "engine/scene/component.h"
#include "game/core/async/when_timer.h"
#include "game/data/enumerations/target_class.h"

namespace Game {

class CategoryData;
class PlayerComponent;

// Now and then looks at one thing that the player should know of, and raises its gameplay event while it holds.
class PlayerStatusNotificationsComponent : public Engine::Component {
 public:
  float Interval = 6;  // seconds between two checks, give or take the variation
  float RandomVariation = 2;
  float LowHealthWarning = 0.35f;
  float DamagedEquipmentWarningPercent = 0.2f;

  void CheckStatus();  // the one whose turn it is
  bool Check_LowHealth() const;
  bool Check_Axe() const;
  bool Check_Pickaxe() const;
  bool Check_BrokenEquipped() const;
  bool Check_NearlyBrokenEquipped() const;

 private:
  void OnStarted() override { WaitForNextCheck(); }
  void OnFrame() override { timer_.Update(); }
  void WaitForNextCheck();
  PlayerComponent* Player() const;
  bool IsHunted() const;
  bool LacksTool(CategoryData* kind, TargetClass workedWithIt) const;

  WhenTimer timer_;
  size_t currentCheck_ = 0;
};

}  // namespace Game
