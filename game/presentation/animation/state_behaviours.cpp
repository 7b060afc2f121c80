/*
 * Reacts to animator states being entered or left: leaving one raises an event or deactivates the
 * object, entering one draws random parameters. The legacy component does its draw once, at its
 * start, on the clips themselves.
 */
#include "game/presentation/animation/state_behaviours.h"

#include "engine/animation/animator.h"
#include "engine/animation/simple_animation.h"
#include "engine/base/random.h"
#include "game/presentation/animation/animator_manager.h"

namespace Game {

void AnimationEnded::OnStateExit(Engine::Animator& animator, const Engine::AnimatorStateInfo&) {
  // The manager is looked up on the animator's own object; without one there, leaving the state
  // goes unreported.
  if (auto* manager = animator.Object().Get<AnimatorManager>()) manager->RaiseAnimationCompletedEvent();
}

void BackpackBehaviour::OnStateExit(Engine::Animator& animator, const Engine::AnimatorStateInfo&) {
  animator.Object().SetActive(false);
}

void GenerateRandomValueForAnimator::OnStateEnter(Engine::Animator& animator, const Engine::AnimatorStateInfo&) {
  // Counts from 1, so the default count of 0 draws nothing.
  for (int number = 1; number <= numberOfRandom; ++number) {
    const std::string parameter = "Random0" + std::to_string(number);
    animator.SetFloat(std::string_view(parameter), Engine::Random::Shared().Fraction(0, 1));
  }
}

void RandomCycleOffsetValue::OnStateEnter(Engine::Animator& animator, const Engine::AnimatorStateInfo&) {
  animator.SetFloat("CycleOffset", Engine::Random::Shared().Fraction(0, 1));
}

void RandomCycleOffsetValue_Legacy::OnStarted() {
  auto* animation = Object().Get<Engine::SimpleAnimation>();
  if (!animation) return;
  // Each state gets its own draw within its own length: one of length 2 begins somewhere from 0 to
  // 2.
  for (auto& state : animation->States()) state.Time = Engine::Random::Shared().Fraction(0, state.Length());
}

}  // namespace Game
