#pragma once

#include <functional>
#include <vector>

#include "engine/base/game_static.h"

namespace Game {

// Stands at the beginning of a function that changes inventories. Their listeners hear of the changes when it ends.
//
// Listeners move items on at once: a weapon that comes into the backpack goes straight into the hand. In the middle of
// a trade they would lose or double the item that is on its way. A change within another one is a part of it.
class InventoryChange {
 public:
  InventoryChange();
  ~InventoryChange();
  InventoryChange(const InventoryChange&) = delete;

  // At once when nothing is being changed.
  static void Report(std::function<void()> news);

 private:
  static Engine::GameStatic<InventoryChange*> running_;

  std::vector<std::function<void()>> news_;
};

}  // namespace Game
