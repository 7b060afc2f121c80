/*
 * Swaps an object's visual for a freshly loaded one, placed as its child with the same position
 * and rotation.
 */
#include "game/levels/modules/visual_module_loader_component.h"

#include "engine/base/temporarily.h"
#include "engine/scene/scene.h"
#include "game/loading/asset_loader.h"

namespace Game {

Engine::Task<> VisualModuleLoaderComponent::CreateVisualModule() {
  if (loadingVisual_) co_return;
  // Resets the flag however the coroutine ends, so a failed load does not block the next call.
  const Engine::Temporarily loading(loadingVisual_, true);
  if (Visual) Engine::Destroy(*Visual);
  Visual = nullptr;
  const auto found = co_await AssetLoader::GetAsync<Engine::Template>(prefabName);
  if (!found) co_return;
  Visual = Engine::Instantiate(*found, Object().Transform.Position(), Object().Transform.Rotation(), &Object());
}

}  // namespace Game
