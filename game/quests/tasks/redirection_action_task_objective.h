#pragma once

#include "game/data/enumerations/inventory_type.h"
#include "game/quests/tasks/highlighting_objective.h"

namespace Game {

// An objective whose button leads to the building in which its work is done.
class RedirectionActionTaskObjective : public HighlightingObjective {
 public:
  static void Describe(Engine::ClassDescription<RedirectionActionTaskObjective>& about);

  // The prefix and the sub-category of the player's building that works on that item or category; empty without one.
  static std::string CreateRedirection(const std::string& id, const std::string& prefixRedirection,
                                       InventoryType inventoryType);
};

}  // namespace Game
