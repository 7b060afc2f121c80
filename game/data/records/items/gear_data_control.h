#pragma once

#include "game/data/records/items/gear_fields.h"
#include "game/data/records/items/usable_item_data_control.h"

namespace Game {

// A piece of gear for a range of levels.
class GearDataControl : public UsableItemDataControl {
 public:
  GearFields Gear;

  static void Describe(Engine::ClassDescription<GearDataControl>& about);
};

}  // namespace Game
