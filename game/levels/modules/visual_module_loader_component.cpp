#include "game/levels/modules/visual_module_loader_component.h"

#include "engine/scene/scene.h"
#include "game/loading/asset_loader.h"

namespace Game {

Engine::Task<> VisualModuleLoaderComponent::CreateVisualModule() {
  if (std::exchange(loadingVisual_, true)) co_return;
  if (Visual) Engine::Destroy(*Visual);
  Visual = nullptr;
  const auto found = co_await AssetLoader::GetAsync<Engine::Template>(prefabName);
  if (!found) co_return;
  Visual = Engine::Instantiate(*found, Object().Transform.Position(), Object().Transform.Rotation(), &Object());
  loadingVisual_ = false;
}

}  // namespace Game
