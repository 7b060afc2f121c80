/*
 * Finds characters, player levels and speech cues by walking their tables. Characters and player
 * levels come from separate tables, which GetCharacterByCategory joins by falling back from the
 * first to the second.
 */
#include "game/data/tables/character_tables.h"

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/character_data.h"
#include "game/data/records/characters/speech_data.h"
#include "game/data/records/items/category_data.h"

namespace Game {

CharacterData* CharacterTables::GetCharacter(std::string_view id) const {
  // Both sides are lowered, so the case of an identifier doesn't matter here, unlike in FindByID.
  const std::string lowerID = Engine::ToLower(id);
  return FindRow(characterData, [&](const CharacterData& character) {
    return character.Enabled() && Engine::ToLower(character.ID()) == lowerID;
  });
}

CharacterData* CharacterTables::GetCharacterByCategory(CategoryData* subCategory, int level, bool includePlayer) const {
  if (All()._debugDataLogs) Engine::Log::Information("GetCharacterByCategory: {0} - {1}", IDOf(subCategory), level);
  CharacterData* found = FindRow(characterData, [&](const CharacterData& character) {
    return character.Enabled() && character.Level() == level && character.SubCategory() == subCategory;
  });
  // A character wins over the player's row, for which only the level counts and not the
  // subcategory.
  return found || !includePlayer ? found : GetPlayerLevelData(level);
}

PlayerData* CharacterTables::GetPlayerLevelData(int level) const {
  return FindRow(playerData, [=](const PlayerData& player) { return player.Enabled() && player.Level() == level; });
}

// Disabled levels are included, unlike in GetPlayerLevelData. Before the table is loaded this is a
// shared empty one that doesn't fill later, so ask again instead of keeping the reference.
const Table<PlayerData>& CharacterTables::GetAllPlayerLevels() const {
  return AllRows(playerData);
}

Rows<SpeechCueData> CharacterTables::FindSpeechData(const GameplayEffects::GameplayTag& tag) const {
  // The tag is captured by copy because the test runs during later walks, when the caller's tag
  // may be gone.
  return {speechCueData, [tag](const SpeechCueData& cue) { return tag.Matches(cue.GameplayTag()); }};
}

}  // namespace Game
