/*
 * Describes the modules from which levels are put together to reflection and joins a module's tags
 * into one text. The populations are described as plain identifiers, so a record can be filled
 * before anything looks them up.
 */
#include "game/data/records/world/encounter_type_data.h"

#include "engine/reflect/description.h"
#include "game/items/loot/loot_table_group.h"

namespace Game {

static const Engine::Described<EncounterTypeData> encounterTypeDataClass("Game.EncounterTypeData");

void EncounterTypeData::Describe(Engine::ClassDescription<EncounterTypeData>& about) {
  // The header only declares LootTableGroup, to which lootTable_ points; its definition is
  // included in this file, where the field is described.
  about.Base<OverridableData>()
      .Field<&EncounterTypeData::name_>("Name")
      .Field<&EncounterTypeData::template_>("Template")
      .Field<&EncounterTypeData::type_>("Type")
      .Field<&EncounterTypeData::size_>("Size")
      .Field<&EncounterTypeData::difficulty_>("Difficulty")
      .Field<&EncounterTypeData::biome_>("Biome")
      .Field<&EncounterTypeData::weight_>("Weight")
      .Field<&EncounterTypeData::tags_>("Tags")
      .Field<&EncounterTypeData::gameplayTags_>("GameplayTags")
      .Field<&EncounterTypeData::lootTable_>("LootTable")
      .Field<&EncounterTypeData::characterClasses_>("CharacterClasses")
      .Field<&EncounterTypeData::hasRarityChest_>("HasRarityChest")
      .Field<&EncounterTypeData::harvestablePopulation_>("HarvestablePopulation")
      .Field<&EncounterTypeData::enemyPopulation_>("EnemyPopulation")
      .Field<&EncounterTypeData::containerPopulation_>("ContainerPopulation")
      .Field<&EncounterTypeData::rarityContainerPopulation_>("RarityContainerPopulation");
}

std::string EncounterTypeData::TagsString() const {
  // Nothing is put between the tags, so the text follows the order of the list and can't be split
  // into tags again. Without tags it is empty.
  return Engine::Join(tags_.List(), "");
}

}  // namespace Game
