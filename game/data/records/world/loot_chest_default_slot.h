#pragma once

#include "game/data/records/overridable_data.h"

namespace Game {

// How many slots a loot chest has when nothing else says so, in the first row of its table.
class LootChestDefaultSlot : public OverridableData {
 public:
  int Capacity() const { return capacity_; }

  static void Describe(Engine::ClassDescription<LootChestDefaultSlot>& about);

 private:
  int capacity_ = 0;
};

}  // namespace Game
