#pragma once

#include "game/items/gacha/gacha.h"
#include "game/items/usable_item_instance.h"

namespace Game {

// A box of surprises that hasn't been opened. Its clones are plain items.
class GachaInstance : public UsableItemInstance {
 public:
  virtual GachaPreview GetRewards() const { return Gacha::GetRewards(ID()); }

  static void Describe(Engine::ClassDescription<GachaInstance>& about);
};

}  // namespace Game
