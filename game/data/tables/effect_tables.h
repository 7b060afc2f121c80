#pragma once

#include "engine/base/ordered_map.h"
#include "game/data/enumerations/rarity.h"
#include "game/data/rows.h"
#include "game/data/tables/data_part.h"
#include "game/effects/tags/gameplay_tag.h"

namespace Game {

class GameplayDamageData;
class GameplayEffectData;
class GameplayEventData;
class LevelDifferenceModifierData;
class RarityConstantData;
class RarityData;

// Effects, damage, and what rarities and levels change about them.
class EffectTables : public DataPart {
 public:
  using DataPart::DataPart;

  Engine::OrderedMap<std::string, GameplayEffectData*> gameplayEffectData;  // all rows
  Table<GameplayDamageData>* gameplayDamageData = nullptr;
  Table<GameplayEventData>* gameplayEventData = nullptr;
  Table<RarityData>* rarityData = nullptr;
  Table<RarityConstantData>* rarityConstantData = nullptr;
  Table<LevelDifferenceModifierData>* levelDifferenceModifierData = nullptr;  // the largest difference first

  // Level differences. Waiting: for programmers.
  const Table<RarityConstantData>& GetRarityConstants() const;
  const Table<LevelDifferenceModifierData>& GetLevelDifferenceModifers() const;  // the largest difference first

  // Effects and fighting
  GameplayEffectData* GetGameplayEffectData(const std::string& id) const;
  // The row of exactly that tag, else the first one of a tag above it.
  GameplayEventData* FindGameplayEvent(const GameplayEffects::GameplayTag& tag) const;
  // The last row of that tag; of it or a tag above it, unless the match must be exact.
  GameplayDamageData* GetGameplayDamageDataByTag(const GameplayEffects::GameplayTag& tag, bool exactMatch) const;
  RarityData* GetRarityData(Rarity rarity) const;
};

}  // namespace Game
