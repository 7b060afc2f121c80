/*
 * Keeps objects from being doubled when their scene loads again. One component keeps its first
 * object across unloads and holds it in a static reference; the other records the names of started
 * objects in a static set.
 */
#include "game/loading/single_instances.h"

#include <set>

#include "engine/base/game_static.h"
#include "engine/scene/scene.h"

namespace Game {

static Engine::GameStatic<Engine::Ref<SceneComponentsHandler>> keptHandler;
static Engine::GameStatic<std::set<std::string>> startedInstances;

SceneComponentsHandler* SceneComponentsHandler::This() {
  return keptHandler->Get();
}

void SceneComponentsHandler::OnCreated() {
  if (This()) return Engine::Destroy(Object());
  Engine::Scenes::KeepAcrossUnloads(Object());
  *keptHandler = this;
}

void SingleInstanceHandler::OnStarted() {
  // The second of insert's result is false for a name already there. Names are not removed, so a
  // later object goes even if the first no longer exists.
  if (!startedInstances->insert(Object().Name).second) Engine::Destroy(Object());
}

}  // namespace Game
