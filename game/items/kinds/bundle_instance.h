#pragma once

#include "game/items/usable_item_instance.h"

namespace Game {

// A bundle of the shop. Its clones are plain items, without what is in it.
class BundleInstance : public UsableItemInstance {
 public:
  std::string BundleID() const { return FromData(&UsableItemData::ID); }  // empty once its record is gone
  std::vector<std::shared_ptr<UsableItemInstance>> BundledItems;          // filled by whoever grants it; never saved

  static void Describe(Engine::ClassDescription<BundleInstance>& about);
};

}  // namespace Game
