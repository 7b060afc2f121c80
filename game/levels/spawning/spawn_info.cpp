/*
 * Describes what an object was placed as, and finds the record again from an identifier. Of
 * combines the record with the encounter being played; FindFor reaches it through
 * GetEncounterSpawnableEntityData.
 */
#include "game/levels/spawning/spawn_info.h"

#include "engine/base/text.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/world/encounter_spawnable_entity_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/levels/played_encounter.h"
#include "game/profile/map/encounter_instance.h"

namespace Game {

EncounterSpawnableEntityDataContainer EncounterSpawnableEntityDataContainer::Of(EncounterSpawnableEntityData& record) {
  const auto encounter = PlayedEncounter();
  EncounterSpawnableEntityDataContainer info;
  info.ID = record.ID();
  info.Biome = record.Biome();
  // Without an encounter the level is 0 and the rarity None.
  info.Level = encounter ? encounter->Level : 0;
  info.Rarity = encounter ? encounter->GetRarity() : Game::Rarity::None;
  info.Data = &record;
  return info;
}

std::optional<EncounterSpawnableEntityDataContainer> EncounterSpawnableEntityDataContainer::FindFor(
    const Engine::GameObject& object) {
  // An object without a targetable component, or with an unknown ID, gives nullopt. Level and
  // rarity are those of the moment of asking.
  const auto* target = object.Get<TargetableComponent>();
  EncounterSpawnableEntityData* record = target ? GetEncounterSpawnableEntityData(target->ID) : nullptr;
  return record ? std::optional(Of(*record)) : std::nullopt;
}

EncounterSpawnableEntityData* GetEncounterSpawnableEntityData(std::string_view targettableID) {
  constexpr std::string_view sharedPrefix = "net_";
  // Lowered before the prefix test, which is why the prefix is in small letters: "NET_Wolf"
  // becomes "net_wolf", then "wolf", and matches a record "Wolf".
  std::string id = Engine::ToLower(targettableID);
  if (id.starts_with(sharedPrefix)) id.erase(0, sharedPrefix.size());
  if (id.empty()) return nullptr;
  for (EncounterSpawnableEntityData* record : MetaData().Encounters.GetEncountersSpawnableEntitiesData()) {
    if (Engine::ToLower(record->ID()) == id) return record;
  }
  return nullptr;
}

}  // namespace Game
