/*
 * Stands in when no global component changes scenes: the static default answers each load with
 * false or AbortLoading and loads nothing, so callers of SceneChanger() get a usable object either
 * way.
 */
#include "game/loading/scene_changer.h"

#include "engine/base/game_static.h"
#include "game/core/global_components_accessor.h"

namespace Game {

static Engine::GameStatic<ISceneChanger> noSceneChanger;

ISceneChanger& SceneChanger() {
  return GlobalComponentsAccessor::GetGlobalComponentOr(*noSceneChanger);
}

Engine::Task<bool> ISceneChanger::LoadSplash(bool) {
  co_return false;
}

Engine::Task<LoadingSceneResult> ISceneChanger::LoadActionTask(LoadingOptions, std::string) {
  co_return LoadingSceneResult::AbortLoading;
}

Engine::Task<bool> ISceneChanger::LoadHomeBase(bool) {
  co_return false;
}

}  // namespace Game
