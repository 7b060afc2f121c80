/*
 * Finds the tagged object that holds the global services and remembers it, so that later calls
 * skip the search.
 */
#include "game/core/global_components_accessor.h"

#include "engine/base/game_static.h"

namespace Game {

static Engine::GameStatic<Engine::Ref<Engine::GameObject>> globalGameObject;

const Engine::GameObject* GlobalComponentsAccessor::LookForGameObject() {
  // A search without a result leaves the reference empty, so the next call looks again.
  if (!*globalGameObject) *globalGameObject = Engine::Scenes::FindTagged("GlobalComponents");
  return globalGameObject->Get();
}

}  // namespace Game
