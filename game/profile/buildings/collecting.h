// What the buildings share that hand items to the player.
#pragma once

#include <memory>
#include <string>

#include "engine/base/handle.h"

namespace Game {

class CategoryInventory;
class UsableItemInstance;

// The player's inventory of the item's category, when the whole stack fits in; else none.
std::shared_ptr<CategoryInventory> BackpackWithRoomFor(const UsableItemInstance& item);
std::shared_ptr<CategoryInventory> StashWithRoomFor(const UsableItemInstance& item);  // while it is available
std::shared_ptr<CategoryInventory> BackpackOrStashWithRoomFor(const UsableItemInstance& item);
// Likewise, when a slot is free. The stash counts even before it is built.
std::shared_ptr<CategoryInventory> BackpackOrStashWithFreeSlotFor(const UsableItemInstance& item);

// How they are heard. A global component answers; without one they are silent.
class IInterfaceSounds : public virtual Engine::Referable {
 public:
  virtual void PlayInterfaceSound(const std::string& name) = 0;  // as the table of these sounds calls it
};

void PlayCollectSound();

}  // namespace Game
