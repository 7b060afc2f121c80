#pragma once

#include "engine/base/vectors.h"
#include "game/characters/states/character_state.h"

namespace Game {

class BaseControlsComponent;

// Walks the character to its move target, or where its controls point.
class LocomotionState : public CharacterState {
 public:
  explicit LocomotionState(CharacterComponent& character);

  bool ShouldEnter() const override;
  void Update(float seconds) override;

 private:
  void OnEnter() override;
  void OnExit() override;

  float ChoosePace() const;
  Engine::Vector3 DirectionOfInput() const;
  void Step(Engine::Vector3 direction, float distance) const;
  void FollowPath(float seconds);
  void StopWhereWayEnds(float seconds);
  bool ArriveIfNear() const;
  bool HasInput() const;

  Engine::Ref<BaseControlsComponent> controls_;
  Engine::Vector3 destination_{0, 0, 0};  // that the agent was last given
  float standingSeconds_ = 0;
  float walkSpeed_ = 0;
  float runSpeed_ = 0;
};

}  // namespace Game
