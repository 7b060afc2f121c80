#pragma once

#include "engine/base/game_static.h"
#include "game/core/global_components_accessor.h"

// What the functions that find a service are made of: FindQuests(), which may be none, and Quests().
namespace Game {

// For the first, where the service is one of the global components. It is looked for until it is there, then
// remembered: tables have thousands of cells that ask, and a search costs more than to read a cell.
template <class T>
T* GlobalService() {
  static Engine::GameStatic<Engine::Ref<T>> known;
  if (!*known) *known = GlobalComponentsAccessor::GetGlobalComponent<T>();
  return known->Get();
}

// For the second. Throws Engine::MissingReference where there is none.
template <class T>
T& Existing(T* service) {
  if (!service) throw Engine::MissingReference();
  return *service;
}

}  // namespace Game
