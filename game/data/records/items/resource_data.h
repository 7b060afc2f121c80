#pragma once

#include "game/data/records/items/item_data.h"

namespace Game {

// A material or a currency that the player collects, stores and pays with.
class ResourceData : public UsableItemData {
 public:
  float HCValue() const { return hcValue_; }  // of one unit, in hard currency

  static void Describe(Engine::ClassDescription<ResourceData>& about);

 private:
  float hcValue_ = 0;
};

}  // namespace Game
