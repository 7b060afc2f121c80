#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/base/handle.h"

namespace Game {

class CharacterComponent;
class Inventory;
class InventoryBase;

// Follows the items between an open chest and the player's backpack, and tells of those that are loot: what he has put
// in himself and takes back is none. Units that join a stack don't say where they come from, so it counts the chest.
class ChestTrade : public Engine::Referable {
 public:
  using Amounts = std::map<std::string, int>;  // by item

  // The deposits outlive it.
  ChestTrade(std::shared_ptr<Inventory> chest, CharacterComponent& opener, Amounts& deposits);

 private:
  template <auto OnGain>
  void Follow(InventoryBase& inventory);
  void OnChestGained(const std::string& itemID, int quantity);
  void OnBackpackGained(const std::string& itemID, int quantity);

  std::shared_ptr<Inventory> chest_;
  Engine::Ref<CharacterComponent> opener_;
  Amounts& deposits_;
  Amounts counted_;  // in the chest, after the moves that were heard of
};

}  // namespace Game
