/*
 * Describes the rows of what can populate a level and picks one of a row's templates at random, so
 * that the same row can look different each time.
 */
#include "game/data/records/world/encounter_spawnable_entity_data.h"

#include "engine/base/log.h"
#include "engine/reflect/description.h"
#include "game/core/random/game_random.h"

namespace Game {

static const Engine::Described<EncounterSpawnableEntityData> encounterSpawnableEntityDataClass(
    "Game.EncounterSpawnableEntityData");

void EncounterSpawnableEntityData::Describe(Engine::ClassDescription<EncounterSpawnableEntityData>& about) {
  about.Base<OverridableData>()
      .Field<&EncounterSpawnableEntityData::templates_>("Templates")
      .Field<&EncounterSpawnableEntityData::category_>("Category")
      .Field<&EncounterSpawnableEntityData::level_>("Level")
      .Field<&EncounterSpawnableEntityData::rarity_>("Rarity")
      .Field<&EncounterSpawnableEntityData::biome_>("Biome")
      .Field<&EncounterSpawnableEntityData::lootTable_>("LootTable");
}

ResourcePath EncounterSpawnableEntityData::GetRandomTemplate() const {
  // A row without templates is reported and yields an empty path, which the caller has to expect.
  // It also keeps the draw below from getting an empty range.
  if (templates_.empty()) {
    Engine::Log::Error("The spawnable entity {0} has no template", ID());
    return {};
  }
  // The upper bound has to be exclusive, as the result is an index: three templates give 0, 1 or
  // 2.
  const int place = GameRandom::NonDeterministic().Next(0, static_cast<int>(templates_.size()));
  return templates_[static_cast<size_t>(place)];
}

}  // namespace Game
