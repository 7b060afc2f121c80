#pragma once

#include <memory>
#include <vector>

#include "game/data/values/loot_list.h"

namespace Game {

class UsableItemInstance;

// What the player was given, for the popup that shows it.
struct DeliveredRewards {
  bool IsStored = true;                                            // nothing had to go to the inbox
  std::vector<std::shared_ptr<UsableItemInstance>> LootInstances;  // copies of what doesn't stack
  LootList StackableLoots;
};

}  // namespace Game
