/*
 * Describes one look of a piece of gear, and derives its gameplay tag from its identifier.
 */
#include "game/data/records/items/gear_variant_data.h"

#include "engine/reflect/description.h"
#include "game/effects/tags/gameplay_tags.h"

namespace Game {

static const Engine::Described<GearVariantData> gearVariantDataClass("Game.GearVariantData");

// The base is OverridableData and not MenuItemData, so the menu texts and the image are fields of
// this class, and both interfaces are declared here.
void GearVariantData::Describe(Engine::ClassDescription<GearVariantData>& about) {
  about.Base<OverridableData>()
      .Interface<ISpawnableItem>()
      .Interface<IMenuItem>()
      .Field<&GearVariantData::spawnPrefab_>("SpawnPrefab")
      .Field<&GearVariantData::name_>("Name")
      .Field<&GearVariantData::description_>("Description")
      .Field<&GearVariantData::overview_>("Overview")
      .Field<&GearVariantData::location_>("Location")
      .Field<&GearVariantData::image_>("Image");
}

// The identifier must be the full name of the tag that gear lists among its variant tags, or the
// two do not meet.
GameplayEffects::GameplayTag GearVariantData::GameplayTag() const {
  return GameplayEffects::GameplayTags::RequestTag(ID());
}

}  // namespace Game
