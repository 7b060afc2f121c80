#pragma once

#include "game/data/records/items/item_data.h"

namespace Game {

// A bundle of the backend's catalogue. No table has these: one is made when a bundle arrives.
class BundleData : public UsableItemData {
 public:
  static void Describe(Engine::ClassDescription<BundleData>& about);
};

}  // namespace Game
