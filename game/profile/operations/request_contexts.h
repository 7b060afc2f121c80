// Where an operation would be handed to a game server. There is none: every context answers that it isn't to be
// invoked, so the profile's requests validate and apply on this device without asking.
// Waiting: for programmers.
#pragma once

#include <source_location>
#include <string_view>
#include <vector>

#include "engine/async/task.h"
#include "engine/reflect/value.h"
#include "game/profile/operations/responses.h"

namespace Engine {
class Component;
}

namespace Game {

struct RemoteRequestContext {
  bool ShouldInvoke() const { return false; }
  static Engine::Task<ResponseStatus> InvokeAsync(Engine::CancellationToken token, std::vector<Engine::Value> args);
};

// Of a call that has no answer.
struct RemoteCallContext {
  bool ShouldInvoke() const { return false; }
  void Invoke(const std::vector<Engine::Value>& /*args*/) const {}
};

inline RemoteRequestContext RemoteRequest(const Engine::Component&, std::string_view /*name*/,
                                          std::source_location = std::source_location::current()) {
  return {};
}

inline RemoteCallContext RemoteCall(const Engine::Component&, bool /*queue*/, std::string_view /*name*/,
                                    std::source_location = std::source_location::current()) {
  return {};
}

}  // namespace Game
