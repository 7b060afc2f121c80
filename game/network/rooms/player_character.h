#pragma once

#include <optional>
#include <string>

#include "engine/base/handle.h"

namespace Game {

// The character of a player. It leaves a room with him, while all else that he owns there is handed over.
class IPlayerCharacter : public virtual Engine::Referable {
 public:
  virtual std::optional<std::string> PlayerFaction() const { return std::nullopt; }
};

}  // namespace Game
