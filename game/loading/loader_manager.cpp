/*
 * Runs the two set-up steps of a scene as coroutines. Each awaits the loader's own virtual step
 * first and then the components below the scene's roots, root by root. Other code can run during
 * these awaits, so roots and components are tested for null just before their use.
 */
#include "game/loading/loader_manager.h"

#include "engine/scene/scene.h"
#include "game/core/log/slog.h"

namespace Game {

// Asked root by root, so that a step sees what earlier ones have made below the later roots.
template <class T>
static std::vector<Engine::Ref<T>> FindLoadingComponentsOfType(const Engine::Ref<Engine::GameObject>& root) {
  if (!root) return {};
  const std::vector<T*> components = root->GetAllBelow<T>();
  return {components.begin(), components.end()};
}

// LoadingScene clears this event after raising it, so a subscription lasts for one arrival.
void LoaderManager::OnStarted() {
  SceneChanger().OnSceneLoadedEvent.Subscribe<&LoaderManager::LoadingScene_OnSceneLoadedEvent>(*this);
}

Engine::Task<> LoaderManager::PostSceneLoadedInitialize(LoadingOptions loadingOptions) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  co_await Engine::NextFrame{};
  co_await OnPostSceneLoadedInitialize(loadingOptions);
  co_await Engine::NextFrame{};
  for (const auto& root : Roots()) {
    for (const auto& component : FindLoadingComponentsOfType<IRequiresPostSceneLoadedInitialize>(root)) {
      if (component) co_await component->PostSceneLoadedInitialize(loadingOptions);
      // This wait spreads the set-up: ten components take at least twelve frames, counting the two
      // waits above.
      co_await Engine::NextFrame{};
    }
  }
}

Engine::Task<> LoaderManager::PostAllScenesLoadedInitialize(LoadingOptions loadingOptions) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  co_await OnAllScenesLoadedInitialize(loadingOptions);
  for (const auto& root : Roots()) {
    for (const auto& component : FindLoadingComponentsOfType<IRequiresPostAllScenesLoadedInitialize>(root)) {
      if (component) co_await component->PostAllScenesLoadedInitialize(loadingOptions);
    }
  }
}

// A copy, because the scene's own list may change while the callers await between two roots.
std::vector<Engine::Ref<Engine::GameObject>> LoaderManager::Roots() const {
  std::vector<Engine::Ref<Engine::GameObject>> roots;
  for (const auto& root : Object().Scene().Roots()) roots.emplace_back(*root);
  return roots;
}

}  // namespace Game
