/*
 * Describes the cells that gear records and gear control rows have in common, so that the names
 * are written once and serve both.
 */
#include "game/data/records/items/gear_fields.h"

#include "engine/reflect/description.h"
#include "game/data/records/items/category_data.h"

namespace Game {

static const Engine::Described<GearFields> gearFieldsClass("Game.GearFields");

void GearFields::Describe(Engine::ClassDescription<GearFields>& about) {
  about.Field<&GearFields::EquipEffects>("EquipEffects")
      .Field<&GearFields::GearSlot>("GearSlot")
      .Field<&GearFields::MaxHealthAdded>("MaxHealthAdded")
      .Field<&GearFields::VariantTags>("VariantTags");
}

}  // namespace Game
