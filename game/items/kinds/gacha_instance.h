#pragma once

#include "game/items/usable_item_instance.h"

namespace Game {

struct GachaPreview;

// A box of surprises that hasn't been opened. Its clones are plain items.
class GachaInstance : public UsableItemInstance {
 public:
  virtual GachaPreview GetRewards() const;  // what it may give

  static void Describe(Engine::ClassDescription<GachaInstance>& about);
};

}  // namespace Game
