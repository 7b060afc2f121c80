#pragma once

#include <memory>
#include <vector>

#include "engine/base/vectors.h"

namespace Engine {
template <class Class>
class ClassDescription;
}

namespace Game {

class Inventory;

// As the player has left it, for when he comes back to its level.
struct OpenedChest {
  Engine::Vector3 Position{0, 0, 0};  // no two chests of a level stand on one spot
  std::shared_ptr<Inventory> Content;
  static void Describe(Engine::ClassDescription<OpenedChest>& about);
};

std::shared_ptr<Inventory> ContentOfChestAt(const std::vector<OpenedChest>& opened, Engine::Vector3 position);

}  // namespace Game
