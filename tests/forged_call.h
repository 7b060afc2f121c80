#pragma once

#include "engine/online/rooms/network_view.h"

// A remote call as a changed game could make it, or one of another build: under any name, with any arguments.
template <class... Arguments>
void ForgeCall(Engine::NetworkView& view, std::string name, const Arguments&... arguments) {
  struct Forger : Engine::Referable {
    void Make(Arguments...) {}
  } forger;
  view.Receive<&Forger::Make>(std::move(name), forger);
  view.Call<&Forger::Make>(Engine::CallTarget::Others, arguments...);
}
