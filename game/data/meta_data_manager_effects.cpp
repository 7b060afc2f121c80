/*
 * Finds effects by identifier, and events and damage rows by gameplay tag. Tag lookups walk the
 * table row by row, and what differs is which of several matching rows wins.
 */
#include "game/data/meta_data_manager_component.h"
#include "game/effects/events/gameplay_event_data.h"
#include "game/effects/gameplay_damage_data.h"
#include "game/effects/gameplay_effect_data.h"

namespace Game {

using GameplayEffects::GameplayTag;

GameplayEffectData* MetaDataManagerComponent::GetGameplayEffectData(const std::string& id) const {
  return gameplayEffectData.ValueOr(id, nullptr);
}

// An exact row wins wherever it stands in the table; only without one does the first row that the
// tag merely matches count.
GameplayEventData* MetaDataManagerComponent::FindGameplayEvent(const GameplayTag& tag) const {
  const auto isOf = [&](const GameplayEventData& row) { return tag.MatchesExact(row.GameplayTag()); };
  const auto isAbove = [&](const GameplayEventData& row) { return tag.Matches(row.GameplayTag()); };
  GameplayEventData* exact = FindRow(gameplayEventData, isOf);
  return exact ? exact : FindRow(gameplayEventData, isAbove);
}

GameplayDamageData* MetaDataManagerComponent::GetGameplayDamageDataByTag(const GameplayTag& tag,
                                                                         bool exactMatch) const {
  // Later rows override earlier ones: if the second and the fifth row match, the fifth is
  // returned.
  GameplayDamageData* last = nullptr;
  for (GameplayDamageData* row : AllRows(gameplayDamageData)) {
    if (exactMatch ? tag.MatchesExact(row->GameplayTag()) : tag.Matches(row->GameplayTag())) last = row;
  }
  return last;
}

}  // namespace Game
