#pragma once

#include <memory>
#include <string>
#include <typeindex>

#include "engine/assets/catalogue.h"
#include "engine/scene/component.h"

namespace Game {

// An asset that a scene or a template names without loading it.
struct AssetReference {
  std::string Address;
};

// The door through which the game loads assets on demand. What is released with the scene is loaded once, and held
// until the next change of scene; so is a failure.
//
//   auto wolf = co_await AssetLoader::GetAsync<Engine::Template>("Enemies/Wolf");
class AssetLoader : public Engine::Component {
 public:
  // None when there is no such asset or it can't be made. One that isn't released belongs to the caller alone.
  template <class T>
  static Engine::Task<std::shared_ptr<T>> GetAsync(std::string assetName, bool releaseAsset = true) {
    co_return std::static_pointer_cast<T>(co_await Get(typeid(T), &Find<T>, std::move(assetName), releaseAsset));
  }
  template <class T>
  static Engine::Task<std::shared_ptr<T>> GetAsync(AssetReference reference) {
    if (!IsValid(reference)) co_return nullptr;
    co_return co_await GetAsync<T>(std::move(reference.Address));
  }

  static void ReleaseAllAssets();

  void Init();
  void UnloadAll() { ReleaseAllAssets(); }

 private:
  using Finder = std::shared_ptr<void> (*)(std::string_view address);
  using Loading = Engine::Task<std::shared_ptr<void>>;

  template <class T>
  static std::shared_ptr<void> Find(std::string_view address) {
    return Engine::Catalogue::Find<T>(address);
  }
  static Loading Get(std::type_index type, Finder find, std::string assetName, bool releaseAsset);
  static Loading Load(Finder find, std::string assetName);
  static bool IsValid(const AssetReference& reference);

  void OnStarted() override { Init(); }
  void OnDestroyed() override { UnloadAll(); }
};

}  // namespace Game
