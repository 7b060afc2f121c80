/*
 * Describes the control row of gear: the fields of any usable item's control row, plus the shared
 * gear cells.
 */
#include "game/data/records/items/gear_data_control.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<GearDataControl> gearDataControlClass("Game.GearDataControl");

void GearDataControl::Describe(Engine::ClassDescription<GearDataControl>& about) {
  about.Base<UsableItemDataControl>().Fields<&GearDataControl::Gear>();
}

}  // namespace Game
