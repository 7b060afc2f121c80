/*
 * Decides for each kind of scene when it counts as loaded, and reports that through OnAllLoaded.
 * The home base gathers three arrivals in flags, and the last of them starts the graphs; their
 * completion then makes the scene ready. Other loaders wait for a level's event or for the
 * building placement, or report as soon as they start.
 */
#include "game/loading/scene_loaders.h"

#include "engine/base/type_name.h"
#include "engine/scene/scene.h"
#include "game/core/log/slog.h"
#include "game/loading/start_fsm_manually.h"

namespace Game {

// Throws when no loaded scene has the part, so callers use the reference without a test.
template <class Part>
static Part& NeededPart() {
  Part* part = Engine::Scenes::FindFirst<Part>();
  if (!part) throw std::logic_error("The scene has no " + Engine::ShortTypeName(typeid(Part)));
  return *part;
}

void GraphsLoaderManager::StartFSM() {
  for (StartFSMManually* graph : Engine::Scenes::FindAll<StartFSMManually>()) {
    if (graph->IsCompleted) continue;
    awaitedGraphs_.emplace_back(graph);
    graph->onCompleted.Subscribe<&GraphsLoaderManager::OnFSMCompleted>(*this);
    graph->StartFSM();
  }
  // Covers the case in which there is nothing to wait for: with no graphs, or only completed ones,
  // no event would ever call this.
  OnFSMCompleted();
}

void GraphsLoaderManager::OnFSMCompleted() {
  // A graph sets IsCompleted before it raises its event, so the one that reports is itself removed
  // here. References to graphs that are gone are dropped with it.
  std::erase_if(awaitedGraphs_, [](const auto& graph) { return !graph || graph->IsCompleted; });
  if (awaitedGraphs_.empty()) OnAllLoaded();
}

Engine::Task<> ActionLoaderManager::OnPostSceneLoadedInitialize(LoadingOptions loadingOptions) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  auto* level = Engine::Scenes::FindFirst<ILevelController>();
  if (!level) co_return;  // that of a shared level comes later, and this step with it once more
  // The flag keeps a repeated call from subscribing twice. Subscribing before the await lets an
  // event raised during the level's own initialization be heard.
  if (!std::exchange(isListening_, true)) level->OnGameReadyEvent.Subscribe(*this, [this] { OnAllLoaded(); });
  co_await level->PostSceneLoadedInitialize(std::move(loadingOptions));
}

Engine::Task<> HomebaseLoaderManager::OnPostSceneLoadedInitialize(LoadingOptions) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  WorldMapLoaded();
  co_await NeededPart<IBuildingPlacement>().Initialize();
  CheckLoadedAssets(buildingLoaded_);
  co_await LoadCharacters();
}

void HomebaseLoaderManager::WorldMapLoaded() {
  auto& world = NeededPart<IHomebaseWorld>();
  // Asks first, because a world that is initialized already may have raised its event before this
  // loader subscribed.
  if (world.IsInitialized()) return OnWorldMapLoaded();
  world.OnInitialized.Subscribe<&HomebaseLoaderManager::OnWorldMapLoaded>(*this);
}

void HomebaseLoaderManager::OnWorldMapLoaded() {
  CheckLoadedAssets(worldmapLoaded_);
}

Engine::Task<> HomebaseLoaderManager::LoadCharacters() {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  auto& spawner = NeededPart<IPartySpawner>();
  // Must precede SpawnCharacters, which may raise the event before it ends.
  spawner.OnPartyInstantiated.Subscribe<&HomebaseLoaderManager::OnMCInstantiated>(*this);
  co_await spawner.SpawnCharacters();
}

void HomebaseLoaderManager::OnMCInstantiated(CharacterComponent*) {
  CheckLoadedAssets(mcLoaded_);
}

// Only the first news of each counts.
void HomebaseLoaderManager::CheckLoadedAssets(bool& arrived) {
  if (std::exchange(arrived, true)) return;
  // If world and party have arrived, the buildings' report makes all three true and starts the
  // graphs. A second report of any of them has returned above, so they start once.
  if (worldmapLoaded_ && buildingLoaded_ && mcLoaded_) StartFSM();
}

Engine::Task<> BaseDefenseLoaderManager::OnPostSceneLoadedInitialize(LoadingOptions) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  if (BuildingPlacement) co_await BuildingPlacement->Initialize();
  OnAllLoaded();
}

Engine::Task<> UILoaderManager::OnPostSceneLoadedInitialize(LoadingOptions) {
  StartFSM();
  co_return;
}

void SplashLoaderManager::OnStarted() {
  LoaderManager::OnStarted();
  OnAllLoaded();
}

void FTUELevelLoaderManager::OnStarted() {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  LoaderManager::OnStarted();
  OnAllLoaded();
}

}  // namespace Game
