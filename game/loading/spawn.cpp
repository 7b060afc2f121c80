/*
 * Turns an address into an object in the scene: it loads the template, then instantiates it below
 * the parent.
 */
#include "game/loading/spawn.h"

#include "engine/scene/scene.h"
#include "game/loading/asset_loader.h"

namespace Game {

Engine::Task<Engine::Ref<Engine::GameObject>> SpawnBelow(std::string address, Engine::Ref<Engine::GameObject> parent) {
  if (address.empty() || !parent) co_return nullptr;
  const auto loaded = co_await AssetLoader::GetAsync<Engine::Template>(std::move(address));
  // The parent is tested again because it may have been destroyed while the load was awaited.
  if (!loaded || !parent) co_return nullptr;
  co_return &Engine::Instantiate(*loaded, parent.Get());
}

}  // namespace Game
