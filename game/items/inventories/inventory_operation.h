#pragma once

#include <functional>
#include <vector>

#include "engine/base/game_static.h"

namespace Game {

// While one lives, what inventories have to tell their listeners waits; in the end they hear it, in that order.
//
// Listeners move items on at once: a weapon that comes into the backpack goes straight into the hand. In the middle of
// a trade they would lose or double the item that is on its way. An operation within another one is a part of that one.
class InventoryOperation {
 public:
  InventoryOperation();
  ~InventoryOperation();
  InventoryOperation(const InventoryOperation&) = delete;

  // At once when no operation is running.
  static void Report(std::function<void()> news);

 private:
  static Engine::GameStatic<InventoryOperation*> running_;

  std::vector<std::function<void()>> news_;
};

}  // namespace Game
