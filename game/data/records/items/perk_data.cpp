/*
 * Describes a perk list to the reflection system, adding the class, the perks, the type and the
 * tag requirements to the identifier and enabled flag from OverridableData.
 */
#include "game/data/records/items/perk_data.h"

#include "engine/reflect/description.h"
#include "game/data/records/items/category_data.h"

namespace Game {

static const Engine::Described<PerkData> perkDataClass("Game.PerkData");

void PerkData::Describe(Engine::ClassDescription<PerkData>& about) {
  about.Base<OverridableData>()
      .Field<&PerkData::class_>("Class")
      .Field<&PerkData::perks_>("Perks")
      .Field<&PerkData::type_>("Type")
      .Field<&PerkData::tagRequirements_>("TagRequirements");
}

}  // namespace Game
