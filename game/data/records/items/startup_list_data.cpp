/*
 * Describes a starting item as a pointer to something lootable and a quantity, which stay null and
 * 0 when not set.
 */
#include "game/data/records/items/startup_list_data.h"

#include "engine/reflect/description.h"
#include "game/data/item_contracts.h"

namespace Game {

static const Engine::Described<StartupListData> startupListDataClass("Game.StartupListData");

void StartupListData::Describe(Engine::ClassDescription<StartupListData>& about) {
  about.Base<OverridableData>()
      .Field<&StartupListData::resource_>("Resource")
      .Field<&StartupListData::quantity_>("Quantity");
}

}  // namespace Game
