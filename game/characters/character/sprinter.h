#pragma once

#include <optional>

namespace Game {

class CharacterComponent;

// Sets a character's pace by whether it wants to run: it sprints for as long as its stamina lasts, and then runs.
// Stamina is spent on the move and comes back with rest, later when none was left.
class Sprinter {
 public:
  explicit Sprinter(CharacterComponent& character) : character_(character) {}

  void Update(bool wantsToRun);  // in every frame
  void Recharge();               // likewise
  void Refill();

  float Stamina() const { return stamina_; }
  bool CanSprint() const { return stamina_ > 0; }
  bool IsSprinting() const { return isSprinting_; }
  bool WantsToRun() const { return wantsToRun_; }
  bool IsRecharging() const { return secondsToRecharge_ > 0; }

 private:
  void ChangeSteps(bool isRunning);
  void KeepSprinting();
  void Tell(bool isMoving);
  void End();

  CharacterComponent& character_;
  float stamina_ = 0;
  float secondsToRecharge_ = 0;
  bool isSprinting_ = false;
  bool wantsToRun_ = false;
  bool isRested_ = true;
  bool hasWalkingSteps_ = false;
  std::optional<bool> toldMoving_;  // what OnSprintEvent has said of this sprint
};

}  // namespace Game
