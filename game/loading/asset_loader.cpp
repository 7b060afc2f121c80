/*
 * Loads assets by type and address. Get shares one task per pair through handlesToRelease, or
 * calls Load afresh for an asset that isn't to be released; Load turns every failure to find one
 * into null.
 */
#include "game/loading/asset_loader.h"

#include <map>

#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/graph/behaviour_graph.h"
#include "game/core/async/more_async.h"
#include "game/core/log/slog.h"

namespace Game {

// Each type has addresses of its own.
static Engine::GameStatic<std::map<std::pair<std::type_index, std::string>, Engine::Task<std::shared_ptr<void>>>>
    handlesToRelease;

void AssetLoader::Init() {
  // Nobody takes the result: the graph stays in handlesToRelease, ready for a later request.
  MoreAsync::FireAndForgetTask(GetAsync<Engine::BehaviourGraph>("FTUE_01"));
}

bool AssetLoader::IsValid(const AssetReference& reference) {
  if (reference.Address.empty()) Engine::Log::Warning("Trying to load asset without a reference!");
  return !reference.Address.empty();
}

AssetLoader::Loading AssetLoader::Get(std::type_index type, Finder find, std::string assetName, bool releaseAsset) {
  if (assetName.empty()) {
    Engine::Log::Warning("Trying to load asset with no name!");
    co_return nullptr;
  }
  if (!releaseAsset) co_return co_await Load(find, std::move(assetName));

  auto handle = handlesToRelease->find({type, assetName});
  if (handle == handlesToRelease->end()) {
    // The task is stored before it is awaited, so a second request during loading waits for the
    // same one.
    handle = handlesToRelease->emplace(std::pair(type, assetName), Load(find, assetName)).first;
  }
  co_return co_await handle->second;
}

AssetLoader::Loading AssetLoader::Load(Finder find, std::string assetName) {
  // Even an asset that is at hand takes a frame, so callers must expect the scene to have changed.
  co_await Engine::NextFrame{};
  try {
    std::shared_ptr<void> asset = find(assetName);
    if (!asset) SLog::Log(LogCat::Loading, "There is no asset {0}", assetName);
    co_return asset;
  } catch (...) {
    Engine::Log::Error("Asset {0} could not be made: {1}", assetName, Engine::CaughtErrorText());
  }
  co_return nullptr;
}

void AssetLoader::ReleaseAllAssets() {
  // An asset whose shared_ptr a caller still holds lives on.
  handlesToRelease->clear();
}

}  // namespace Game
