#pragma once

#include "engine/base/handle.h"
#include "game/core/owned_things.h"

namespace Game {

// Finishes what buildings did to an item. The profile answers, and may do more about it than these do.
class IItemWork : public virtual Engine::Referable {
 public:
  virtual bool ApplyItemRepairAction(Item item);
  virtual bool ApplyItemUpgradeAction(Item item);
  // The next save comes within so many seconds; with 0 when it would have come anyway.
  virtual void MarkProfileAsChanged(int /*maxInterval*/) {}
};

// The building has done its work.
void EndWait(UsableItemInstance& item);

// That of the profile. Without one, the items are worked on and nothing is saved.
IItemWork& ItemWork();

}  // namespace Game
