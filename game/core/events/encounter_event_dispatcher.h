/*
 * Carries encounter events, from spawning to the result of the quest, to the registered handlers.
 * Each Raise constant takes the arguments of the method it is bound to and calls that method on
 * the handlers in turn. Nothing here enforces an order between the events or remembers them, so a
 * handler hears only what is raised while it is registered.
 */
#pragma once

#include <string>

#include "game/core/events/global_event_dispatcher_base.h"
#include "game/core/owned_things.h"

namespace Game::Event {

class IEncounterEventHandler : public virtual Engine::Referable {
 public:
  // The only event that brings a Quest. The ID is passed by value, so each handler gets a string
  // of its own that it may keep or change.
  virtual void EncounterEventHandler_OnSpawnEncounter(std::string /*encounterID*/, Quest) {}
  virtual void EncounterEventHandler_OnLoadEncounter(std::string /*encounterID*/, Encounter) {}
  virtual void EncounterEventHandler_OnEncounterStarted(std::string /*encounterID*/, Encounter) {}
  virtual void EncounterEventHandler_OnEncounterCompleted(Encounter) {}
  // Brings just the ID; a handler that needs the encounter has to look it up.
  virtual void EncounterEventHandler_OnEncounterQuestCompleted(std::string /*encounterID*/) {}
  // Tells the outcome by its flag, so success and failure both arrive through this one method.
  virtual void EncounterEventHandler_OnEncounterQuestStatusUpdate(Encounter, bool /*success*/) {}
  virtual void EncounterEventHandler_NewEncounterCreated(Encounter) {}
  virtual void EncounterEventHandler_OnEncounterSelected(Encounter) {}
};

// What happens to the encounters on the world map, from their creation to their outcome.
class EncounterEventDispatcher : public GlobalEventDispatcherBase<EncounterEventDispatcher, IEncounterEventHandler> {
 public:
  static constexpr Raise RaiseSpawnEncounter{&IEncounterEventHandler::EncounterEventHandler_OnSpawnEncounter};
  static constexpr Raise RaiseLoadEncounter{&IEncounterEventHandler::EncounterEventHandler_OnLoadEncounter};
  static constexpr Raise RaiseEncounterStarted{&IEncounterEventHandler::EncounterEventHandler_OnEncounterStarted};
  static constexpr Raise RaiseEncounterCompleted{&IEncounterEventHandler::EncounterEventHandler_OnEncounterCompleted};
  static constexpr Raise RaiseEncounterQuestCompleted{
      &IEncounterEventHandler::EncounterEventHandler_OnEncounterQuestCompleted};
  static constexpr Raise RaiseEncounterStatusUpdate{
      &IEncounterEventHandler::EncounterEventHandler_OnEncounterQuestStatusUpdate};
  static constexpr Raise RaiseNewEncounterCreated{&IEncounterEventHandler::EncounterEventHandler_NewEncounterCreated};
  static constexpr Raise RaiseEncounterSelected{&IEncounterEventHandler::EncounterEventHandler_OnEncounterSelected};
};

}  // namespace Game::Event
