/*
 * Binds three animation events, by the names that clips must use, to the CinematicEvents methods.
 * Those only set flags, so a replay finds them still set.
 */
#include "game/presentation/animation/cinematic_events.h"

#include "engine/animation/animation_event.h"

namespace Game {

static const Engine::AnimationEventReceiver<&CinematicEvents::cinematicHasStarted> cinematicStart(
    "cinematicHasStarted");
static const Engine::AnimationEventReceiver<&CinematicEvents::cinematicHasEnded> cinematicEnd("cinematicHasEnded");
static const Engine::AnimationEventReceiver<&CinematicEvents::cinematicNeedDialogue> cinematicTalk(
    "cinematicNeedDialogue");

}  // namespace Game
