/*
 * Answers a remote request with success after a millisecond's wait, or ends cancelled if the token
 * was cancelled by then.
 */
#include "game/profile/operations/request_contexts.h"

#include "engine/async/waits.h"

namespace Game {

Engine::Task<ResponseStatus> RemoteRequestContext::InvokeAsync(Engine::CancellationToken token,
                                                               std::vector<Engine::Value>) {
  co_await Engine::RealSeconds{0.001};
  token.ThrowIfCancelled();
  co_return ResponseStatus::Success;
}

}  // namespace Game
