// Code that goes with the states of animator controllers.
// Waiting: for animators.
#pragma once

#include "engine/animation/state_behaviour.h"
#include "engine/scene/component.h"

namespace Game {

// Lets the AnimatorManager beside the animator tell when the state is left.
class AnimationEnded final : public Engine::StateBehaviour {
 public:
  void OnStateExit(Engine::Animator& animator, const Engine::AnimatorStateInfo&) override;
};

// Deactivates the animator's object when the state is left.
class BackpackBehaviour final : public Engine::StateBehaviour {
 public:
  void OnStateExit(Engine::Animator& animator, const Engine::AnimatorStateInfo&) override;
};

// The rest keep many copies of one animation out of step. This one draws the parameters "Random01", "Random02", and so
// on, with "Random010" after the ninth.
class GenerateRandomValueForAnimator final : public Engine::StateBehaviour {
 public:
  explicit GenerateRandomValueForAnimator(int count = 0) : numberOfRandom(count) {}

  int numberOfRandom;

  void OnStateEnter(Engine::Animator& animator, const Engine::AnimatorStateInfo&) override;
};

// Draws "CycleOffset".
class RandomCycleOffsetValue final : public Engine::StateBehaviour {
 public:
  void OnStateEnter(Engine::Animator& animator, const Engine::AnimatorStateInfo&) override;
};

// Lets each clip of the SimpleAnimation beside it begin anywhere.
class RandomCycleOffsetValue_Legacy final : public Engine::Component {
  void OnStarted() override;
};

}  // namespace Game
