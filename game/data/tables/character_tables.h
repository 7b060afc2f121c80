#pragma once

#include "game/data/rows.h"
#include "game/data/tables/data_part.h"
#include "game/effects/tags/gameplay_tag.h"

namespace Game {

class CategoryData;
class CharacterData;
class PlayerData;
class SpeechCueData;

// Characters and what they say; and the levels of the player, who is one too.
class CharacterTables : public DataPart {
 public:
  using DataPart::DataPart;

  Table<CharacterData>* characterData = nullptr;
  Table<PlayerData>* playerData = nullptr;  // one row a level
  Table<SpeechCueData>* speechCueData = nullptr;

  CharacterData* GetCharacter(std::string_view id) const;  // in any letter case
  CharacterData* GetCharacterByCategory(CategoryData* subCategory, int level, bool includePlayer) const;
  PlayerData* GetPlayerLevelData(int level) const;
  const Table<PlayerData>& GetAllPlayerLevels() const;
  Rows<SpeechCueData> FindSpeechData(const GameplayEffects::GameplayTag& tag) const;
};

}  // namespace Game
