/*
 * Plays every cue tag of an event on the object's cue handlers, with zero times.
 */
#include "game/effects/events/generic_gameplay_event_handler.h"

#include "game/effects/events/gameplay_event_data.h"

namespace Game {

void GenericGameplayEventHandler::OnGameplayEvent(Engine::GameObject*, const GameplayEventData& gameplayEvent) {
  for (const auto& handler : cueHandlers_.Find(Object())) {
    for (const auto& tag : gameplayEvent.GameplayCueTags()) {
      if (handler) handler->OnTagApplied(tag, 0, 0);
      // Tested again, as the first call may have destroyed the handler.
      if (handler) handler->OnTagRemoved(tag);
    }
  }
}

}  // namespace Game
