/*
 * Carries deaths and looted items to the registered handlers, without filtering by character: a
 * handler that follows one character has to compare for itself.
 */
#pragma once

#include <string>

#include "game/core/events/global_event_dispatcher_base.h"

namespace Game {
class CharacterComponent;
struct DamageReceivedEventArgs;
}  // namespace Game

namespace Game::Event {

class IEntityEventHandler : public virtual Engine::Referable {
 public:
  // The arguments come by reference and are sure to live only during the call; a handler that
  // needs them later copies them.
  virtual void EntityEventHandler_OnDead(const DamageReceivedEventArgs&) {}
  virtual void EntityEventHandler_OnLootItem(CharacterComponent* /*receiver*/, std::string /*itemID*/,
                                             int /*quantity*/) {}
};

// Deaths and looted items, whoever it happens to.
class EntityEventDispatcher : public GlobalEventDispatcherBase<EntityEventDispatcher, IEntityEventHandler> {
 public:
  static constexpr Raise RaiseDead{&IEntityEventHandler::EntityEventHandler_OnDead};
  static constexpr Raise RaiseLootItem{&IEntityEventHandler::EntityEventHandler_OnLootItem};
};

}  // namespace Game::Event
