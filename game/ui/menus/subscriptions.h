#pragma once

#include <optional>

#include "engine/scene/component.h"

namespace Game {

// Owns subscriptions that end together, before the one who has them does.
//
//   events.Opened.Subscribe(listeners_.Owner(), [this] { Show(); });
class Subscriptions {
 public:
  Engine::Referable& Owner() { return owner_ ? *owner_ : owner_.emplace(); }
  void End() { owner_.reset(); }

  template <auto Method, class Receiver, class... Arguments>
  void Add(Engine::Event<Arguments...>& event, Receiver& receiver) {
    event.Subscribe(Owner(), [&receiver](Arguments... arguments) { (receiver.*Method)(arguments...); });
  }

 private:
  struct Life final : Engine::Referable {};

  std::optional<Life> owner_;
};

}  // namespace Game
