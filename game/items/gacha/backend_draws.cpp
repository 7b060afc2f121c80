/*
 * Hands out the global backend, or a shared offline object whose draws all fail.
 */
#include "game/items/gacha/backend_draws.h"

#include <stdexcept>

#include "game/core/global_components_accessor.h"

namespace Game {

IBackendDraws& BackendDraws() {
  static IBackendDraws offline;
  return GlobalComponentsAccessor::GetGlobalComponentOr(offline);
}

static Engine::Task<IBackendDraws::Results> Fail() {
  throw std::runtime_error("There is no backend that could draw");
  // Never reached, but it makes this a coroutine: the throw happens inside the task, not in a
  // plain call.
  co_return IBackendDraws::Results();
}

Engine::Task<IBackendDraws::Results> IBackendDraws::DrawFromLootTableGroup(std::string) {
  return Fail();
}
Engine::Task<IBackendDraws::Results> IBackendDraws::DrawFromGacha(std::string, int, int) {
  return Fail();
}

}  // namespace Game
