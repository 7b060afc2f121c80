#pragma once

#include "game/core/owned_things.h"
#include "game/data/values/loot_list.h"

namespace Game {

// What the player was given, for the popup that shows it.
struct DeliveredRewards {
  bool IsStored = true;  // nothing had to go to the inbox
  Items LootInstances;   // copies of what doesn't stack
  LootList StackableLoots;
};

}  // namespace Game
