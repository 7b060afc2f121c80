#pragma once

#include <memory>

#include "engine/base/handle.h"

namespace Game {

class UsableItemInstance;

// Finishes what buildings did to an item. The profile answers, and may do more about it than these do.
class IItemWork : public virtual Engine::Referable {
 public:
  virtual bool ApplyItemRepairAction(std::shared_ptr<UsableItemInstance> item);
  virtual bool ApplyItemUpgradeAction(std::shared_ptr<UsableItemInstance> item);
  // The next save comes within so many seconds; with 0 when it would have come anyway.
  virtual void MarkProfileAsChanged(int /*maxInterval*/) {}
};

// The building has done its work.
void EndWait(UsableItemInstance& item);

// That of the profile. Without one, the items are worked on and nothing is saved.
IItemWork& ItemWork();

}  // namespace Game
