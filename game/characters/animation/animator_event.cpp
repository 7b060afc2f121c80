/*
 * Registers OnAnimEvent by name, so that clip events can reach AnimatorEvent.
 */
#include "game/characters/animation/animator_event.h"

#include "engine/animation/animation_event.h"

namespace Game {

static const Engine::AnimationEventReceiver<&AnimatorEvent::OnAnimEvent> animatorEventReceiver("OnAnimEvent");

}  // namespace Game
