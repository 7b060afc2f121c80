#pragma once

#include "engine/base/enumeration.h"

namespace Game {

GAME_ENUM(HUDActionType, None, ShootBtnPressed, RunBtnPressed, InteractBtnPressed, ConsumableBtnPressed, JoystickMoved)

// Which controls of the HUD the player has used. All are forgotten together, once none has been used for a while.
class RecentHudActions {
 public:
  float maxTimer = 1;  // seconds

  void UpdateBtnPressed(HUDActionType actionType) {
    if (actionType != HUDActionType::None) used_ |= BitOf(actionType);
    timer_ = 0;
  }

  bool ShootBtnPressed() const { return used_ & BitOf(HUDActionType::ShootBtnPressed); }
  bool RunBtnPressed() const { return used_ & BitOf(HUDActionType::RunBtnPressed); }
  bool InteractBtnPressed() const { return used_ & BitOf(HUDActionType::InteractBtnPressed); }
  bool ConsumableBtnPressed() const { return used_ & BitOf(HUDActionType::ConsumableBtnPressed); }
  bool JoystickMoved() const { return used_ & BitOf(HUDActionType::JoystickMoved); }

 protected:
  void AgeHudActions(float seconds) {
    if (timer_ > maxTimer) used_ = 0;
    if (used_ != 0) timer_ += seconds;
  }

 private:
  static unsigned BitOf(HUDActionType type) { return 1u << static_cast<unsigned>(type); }

  unsigned used_ = 0;
  float timer_ = 0;
};

}  // namespace Game
