#pragma once

#include "engine/base/handle.h"

namespace Engine {
class NetworkView;
}

namespace Game {

// The character of a player. It leaves a room with him, while all else that he owns there is handed over.
class IPlayerCharacter : public virtual Engine::Referable {
 protected:
  static void RefuseHandOver(Engine::NetworkView& view);  // nobody plays two: one that a peer pushes on him goes
};

}  // namespace Game
