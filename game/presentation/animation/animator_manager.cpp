/*
 * Ties the animation event to its component by name and reveals the hidden objects in list order.
 * iterator_ outlives each routine, so a later call goes on where the last one stopped.
 */
#include "game/presentation/animation/animator_manager.h"

#include "engine/animation/animation_event.h"
#include "engine/scene/game_object.h"

namespace Game {

static const Engine::AnimationEventReceiver<&AnimatorManager::RaiseAnimationCompletedEvent> animationHasCompleted(
    "RaiseAnimationCompletedEvent");

void AnimatorManager::ShowHiddenObjects(float delay) {
  (void)StartRoutine(Reveal(delay));
}

Engine::Routine AnimatorManager::Reveal(float delay) {
  do {
    co_await Engine::Seconds{delay};
    // An empty list gets this far too, and another routine may have moved iterator_ during the
    // wait.
    if (iterator_ >= hiddenObjects.size()) co_return;
    if (const Engine::Ref<Engine::GameObject> next = hiddenObjects[iterator_++]) next->SetActive(true);
  } while (iterator_ < hiddenObjects.size());
}

}  // namespace Game
