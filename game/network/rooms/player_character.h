#pragma once

#include <optional>
#include <string>

#include "engine/base/handle.h"

namespace Engine {
class NetworkView;
}

namespace Game {

// The character of a player. It leaves a room with him, while all else that he owns there is handed over.
class IPlayerCharacter : public virtual Engine::Referable {
 public:
  virtual std::optional<std::string> PlayerFaction() const { return std::nullopt; }

 protected:
  static void RefuseHandOver(Engine::NetworkView& view);  // nobody plays two: one that a peer pushes on him goes
};

}  // namespace Game
