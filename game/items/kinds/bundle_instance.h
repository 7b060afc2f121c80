#pragma once

#include "game/core/owned_things.h"
#include "game/items/usable_item_instance.h"

namespace Game {

// A bundle of the shop. Its clones are plain items, without what is in it.
class BundleInstance : public UsableItemInstance {
 public:
  std::string BundleID() const { return FromData(&UsableItemData::ID); }  // empty once its record is gone
  Items BundledItems;                                                     // filled by whoever grants it; never saved

  static void Describe(Engine::ClassDescription<BundleInstance>& about);
};

}  // namespace Game
