/*
 * Describes the control row, whose cells are the level range and the six structs that
 * UsableItemData::GenerateFrom copies.
 */
#include "game/data/records/items/usable_item_data_control.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<UsableItemDataControl> usableItemDataControlClass("Game.UsableItemDataControl");

// The structs add their cells without a prefix, so a control row uses the same cell names as an
// item record, plus StartLevel and EndLevel.
void UsableItemDataControl::Describe(Engine::ClassDescription<UsableItemDataControl>& about) {
  about.Base<OverridableData>()
      .Field<&UsableItemDataControl::StartLevel>("StartLevel")
      .Field<&UsableItemDataControl::EndLevel>("EndLevel")
      .Fields<&UsableItemDataControl::Usable>()
      .Fields<&UsableItemDataControl::ItemBase>()
      .Fields<&UsableItemDataControl::Craftable>()
      .Fields<&UsableItemDataControl::Upgradable>()
      .Fields<&UsableItemDataControl::Menu>()
      .Fields<&UsableItemDataControl::Item>();
}

}  // namespace Game
