#pragma once

#include "engine/base/numbers.h"
#include "game/items/usable_item_instance.h"

namespace Game {

// What a repair costs and takes, and what recycling gives, grows evenly with the wear. Halves go to the even number.
inline int ByWearOf(const UsableItemInstance& item, int whenNew, int whenBroken) {
  const auto least = static_cast<float>(whenNew);
  const auto most = static_cast<float>(whenBroken);
  return Engine::RoundToInteger((1 - item.RemainingDurabilityInPurcent()) * (most - least) + least);
}

}  // namespace Game
