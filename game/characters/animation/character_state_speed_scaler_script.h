#pragma once

#include "engine/animation/state_behaviour.h"
#include "engine/base/handle.h"

namespace Game {

class CharacterComponent;

// Lets a state of a figure's animator play at the pace of the character, or take as long as its weapon says.
class CharacterStateSpeedScalerScript : public Engine::StateBehaviour {
 public:
  enum class ActionType { RELOAD, WALK, RUN, SHOOT, GATHER, FLINCH };

  explicit CharacterStateSpeedScalerScript(ActionType type) : type_(type) {}

  void OnStateEnter(Engine::Animator& animator, const Engine::AnimatorStateInfo& state) override;
  void OnStateFrame(Engine::Animator& animator, const Engine::AnimatorStateInfo& state) override;

 private:
  void ScaleAction(Engine::Animator& animator, float clipSeconds) const;
  void ScaleMove(Engine::Animator& animator) const;

  ActionType type_;
  Engine::Ref<CharacterComponent> character_;
};

}  // namespace Game
