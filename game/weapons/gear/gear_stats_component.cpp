/*
 * Looks up the gear record for an object, from its item if one is given and otherwise by ID, and
 * signals when there is one.
 */
#include "game/weapons/gear/gear_stats_component.h"

#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/gear_data.h"
#include "game/data/tables/item_tables.h"
#include "game/items/usable_item_instance.h"

namespace Game {

void GearStatsComponent::Initiliaze(std::string id, int level) {
  ID = std::move(id);
  ReloadStats(level, nullptr);
}

void GearStatsComponent::ReloadStats(int /*level*/, const UsableItemInstance* instance) {
  if (!FindMetaData()) return;
  // An item whose record is no gear leaves Data null, and then no event is raised.
  Data = instance ? dynamic_cast<GearData*>(instance->Data()) : MetaData().Items.GetGear(ID);
  if (Data) OnStatsChanged.Raise();
}

}  // namespace Game
