#pragma once

#include <string>

#include "game/core/events/global_event_dispatcher_base.h"

namespace Game::Event {

class ISceneEventHandler : public virtual Engine::Referable {
 public:
  virtual void SceneEventHandler_OnLoadingSceneStarted(std::string /*sceneName*/) {}
  virtual void SceneEventHandler_OnSceneLoaded(std::string /*sceneName*/) {}
};

// The beginning and the end of a change of scene.
class SceneEventDispatcher : public GlobalEventDispatcherBase<SceneEventDispatcher, ISceneEventHandler> {
 public:
  static constexpr Raise RaiseStartLoadingScene{&ISceneEventHandler::SceneEventHandler_OnLoadingSceneStarted};
  static constexpr Raise RaiseSceneLoaded{&ISceneEventHandler::SceneEventHandler_OnSceneLoaded};
};

}  // namespace Game::Event
