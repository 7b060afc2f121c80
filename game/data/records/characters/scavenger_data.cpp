/*
 * Describes the resource building to the reflection: its own fields are added to those of a menu
 * item, and it is declared to be spawnable.
 */
#include "game/data/records/characters/scavenger_data.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<ScavengerData> scavengerDataClass("Game.ScavengerData");

// A field added to the class needs its line here too, or the reflection is not told of it.
void ScavengerData::Describe(Engine::ClassDescription<ScavengerData>& about) {
  about.Base<MenuItemData>()
      .Interface<ISpawnableItem>()
      .Field<&ScavengerData::spawnPrefab_>("SpawnPrefab")
      .Field<&ScavengerData::descriptionOnEnter_>("DescriptionOnEnter")
      .Field<&ScavengerData::descriptionOnSelect_>("DescriptionOnSelect")
      .Field<&ScavengerData::normalProduction_>("NormalProduction")
      .Field<&ScavengerData::boostedProduction_>("BoostedProduction")
      .Field<&ScavengerData::autoCollect_>("AutoCollect")
      .Field<&ScavengerData::refillOnUpgrade_>("RefillOnUpgrade");
}

}  // namespace Game
