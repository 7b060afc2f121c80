/*
 * Writes an author's loot override as text: the neighbouring EncounterSpawner's ID, an equals
 * sign, and the table's name.
 */
#include "game/debug/test_scenes/encounter_creation.h"

#include "engine/scene/game_object.h"
#include "game/levels/spawning/encounter_spawner.h"

namespace Game {

std::string EncounterCreationEncounterSpawner::GetLootOverrideJSONString() const {
  return OverrideActive ? Engine::Ref(Object().Get<EncounterSpawner>())->ID + "=" + LootTableOverride : "";
}

}  // namespace Game
