#include "game/profile/map/opened_chest.h"

#include <algorithm>

#include "engine/reflect/description.h"
#include "game/items/inventories/inventory.h"

namespace Game {

static const Engine::Described<OpenedChest> openedChestClass("Game.OpenedChest");

void OpenedChest::Describe(Engine::ClassDescription<OpenedChest>& about) {
  about.Field<&OpenedChest::Position>("Position");
  about.Field<&OpenedChest::Content>("Content");
}

std::shared_ptr<Inventory> ContentOfChestAt(const std::vector<OpenedChest>& opened, Engine::Vector3 position) {
  constexpr float sameSpot = 0.1f;
  const auto found = std::ranges::find_if(
      opened, [&](const OpenedChest& chest) { return glm::distance(chest.Position, position) < sameSpot; });
  return found == opened.end() ? nullptr : found->Content;
}

}  // namespace Game
