#pragma once

#include "game/data/records/items/item_fields.h"
#include "game/data/records/overridable_data.h"

namespace Game {

// Describes an item once for a range of levels; the load makes a record of each level from it.
class UsableItemDataControl : public OverridableData {
 public:
  int StartLevel = 0;
  int EndLevel = 0;  // the last one
  BaseItemFields Item;
  MenuItemFields Menu;
  UpgradableItemFields Upgradable;
  CraftableItemFields Craftable;
  ItemBaseFields ItemBase;
  UsableItemFields Usable;

  static void Describe(Engine::ClassDescription<UsableItemDataControl>& about);
};

}  // namespace Game
