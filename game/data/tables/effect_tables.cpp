/*
 * Looks up effects by identifier, events and damage by gameplay tag, and rarities by value, and
 * hands out two tables whole. A tag can match a row of exactly that tag or of a tag above it.
 * Where several rows fit, events prefer an exact row, while damage takes the last row that fits.
 */
#include "game/data/tables/effect_tables.h"

#include "game/data/records/characters/appearance_data.h"
#include "game/data/records/characters/level_difference_modifier_data.h"
#include "game/data/records/world/encounter_difficulty_data.h"
#include "game/data/records/world/encounter_spawnable_entity_data.h"
#include "game/effects/events/gameplay_event_data.h"
#include "game/effects/gameplay_damage_data.h"
#include "game/effects/gameplay_effect_data.h"

namespace Game {

using GameplayEffects::GameplayTag;

GameplayEffectData* EffectTables::GetGameplayEffectData(const std::string& id) const {
  return gameplayEffectData.ValueOr(id, nullptr);
}

GameplayEventData* EffectTables::FindGameplayEvent(const GameplayTag& tag) const {
  const auto isOf = [&](const GameplayEventData& row) { return tag.MatchesExact(row.GameplayTag()); };
  const auto isAbove = [&](const GameplayEventData& row) { return tag.Matches(row.GameplayTag()); };
  // Two passes, so that an exact row wins wherever it stands: for A.B.C, a row A.B.C beats an
  // earlier row A. Among the rows above, table order decides and not nearness.
  GameplayEventData* exact = FindRow(gameplayEventData, isOf);
  return exact ? exact : FindRow(gameplayEventData, isAbove);
}

GameplayDamageData* EffectTables::GetGameplayDamageDataByTag(const GameplayTag& tag, bool exactMatch) const {
  GameplayDamageData* last = nullptr;
  // There is no early exit, as a later row replaces an earlier one: without exactMatch, a later
  // row A.B takes over from a row A.B.C.
  for (GameplayDamageData* row : AllRows(gameplayDamageData)) {
    if (exactMatch ? tag.MatchesExact(row->GameplayTag()) : tag.Matches(row->GameplayTag())) last = row;
  }
  return last;
}

RarityData* EffectTables::GetRarityData(Rarity rarity) const {
  return FindRow(rarityData, [=](const RarityData& row) { return row.Enabled() && row.Rarity() == rarity; });
}

const Table<RarityConstantData>& EffectTables::GetRarityConstants() const {
  return AllRows(rarityConstantData);
}

const Table<LevelDifferenceModifierData>& EffectTables::GetLevelDifferenceModifers() const {
  return AllRows(levelDifferenceModifierData);
}

}  // namespace Game
