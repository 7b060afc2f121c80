/*
 * Carries two groups of events to the registered handlers: enemies, harvestables and containers
 * being registered, and the same three kinds being killed or collected. The dispatcher keeps no
 * count itself; a handler that wants progress has to match the second group against the first.
 * Handlers registered late don't get earlier events again.
 */
#pragma once

#include "game/core/events/global_event_dispatcher_base.h"

namespace Game {
// Declarations are enough here because only pointers pass through; a handler that looks into a
// component includes its header.
class ChestComponent;
class EnemyComponent;
class LootComponent;
}  // namespace Game

namespace Game::Event {

class IEncounterCompletionEventHandler : public virtual Engine::Referable {
 public:
  // The pointers arrive just as they were raised, without a null check on the way, and they don't
  // keep the component alive.
  virtual void EncounterCompletionEventHandler_OnEncounterEnemyRegister(EnemyComponent*) {}
  virtual void EncounterCompletionEventHandler_OnEncounterHarvestableRegister(LootComponent*) {}
  virtual void EncounterCompletionEventHandler_OnEncounterContainerRegister(ChestComponent*) {}
  virtual void EncounterCompletionEventHandler_OnEnemyDead(EnemyComponent*) {}
  virtual void EncounterCompletionEventHandler_OnHarvestableCollected(LootComponent*) {}
  virtual void EncounterCompletionEventHandler_OnContainerCollected(ChestComponent*) {}
};

// What an action level holds, and how much of it the player has dealt with.
class EncounterCompletionEventDispatcher
    : public GlobalEventDispatcherBase<EncounterCompletionEventDispatcher, IEncounterCompletionEventHandler> {
 public:
  static constexpr Raise RaiseEnemyRegister{
      &IEncounterCompletionEventHandler::EncounterCompletionEventHandler_OnEncounterEnemyRegister};
  static constexpr Raise RaiseHarvestableRegister{
      &IEncounterCompletionEventHandler::EncounterCompletionEventHandler_OnEncounterHarvestableRegister};
  static constexpr Raise RaiseContainerRegister{
      &IEncounterCompletionEventHandler::EncounterCompletionEventHandler_OnEncounterContainerRegister};
  static constexpr Raise RaiseEnemyDead{&IEncounterCompletionEventHandler::EncounterCompletionEventHandler_OnEnemyDead};
  static constexpr Raise RaiseHarvestableCollected{
      &IEncounterCompletionEventHandler::EncounterCompletionEventHandler_OnHarvestableCollected};
  static constexpr Raise RaiseContainerCollected{
      &IEncounterCompletionEventHandler::EncounterCompletionEventHandler_OnContainerCollected};
};

}  // namespace Game::Event
