/*
 * Carries a building selection and a debugger switch to the registered handlers, through a handler
 * list of its own. Selections raised through BuildingEventDispatcher don't arrive here; they have
 * to be raised in this family too.
 */
#pragma once

#include "game/core/events/global_event_dispatcher_base.h"
#include "game/core/owned_things.h"

namespace Game::Event {

class ICheatsEventHandler : public virtual Engine::Referable {
 public:
  virtual void CheatsEventHandler_OnBuildingSelected(Building) {}
  virtual void CheatsEventHandler_OnEnableDebugger(bool /*enable*/) {}
};

// What the debug tools follow.
class CheatEventDispatcher : public GlobalEventDispatcherBase<CheatEventDispatcher, ICheatsEventHandler> {
 public:
  static constexpr Raise RaiseSelectedBuilding{&ICheatsEventHandler::CheatsEventHandler_OnBuildingSelected};
  static constexpr Raise RaiseEnableDebugger{&ICheatsEventHandler::CheatsEventHandler_OnEnableDebugger};
};

}  // namespace Game::Event
