#include "game/data/meta_data_manager_component.h"
#include "game/effects/gameplay_damage_data.h"
#include "game/effects/gameplay_effect_data.h"
#include "game/effects/gameplay_event_data.h"

namespace Game {

using GameplayEffects::GameplayTag;

GameplayEffectData* MetaDataManagerComponent::GetGameplayEffectData(const std::string& id) const {
  return gameplayEffectData.ValueOr(id, nullptr);
}

GameplayEventData* MetaDataManagerComponent::FindGameplayEvent(const GameplayTag& tag) const {
  if (!gameplayEventData) return nullptr;
  GameplayEventData* above = nullptr;
  for (GameplayEventData* row : *gameplayEventData) {
    if (tag.MatchesExact(row->GameplayTag())) return row;
    if (!above && tag.Matches(row->GameplayTag())) above = row;
  }
  return above;
}

GameplayDamageData* MetaDataManagerComponent::GetGameplayDamageDataByTag(const GameplayTag& tag,
                                                                         bool exactMatch) const {
  if (!gameplayDamageData) return nullptr;
  GameplayDamageData* last = nullptr;
  for (GameplayDamageData* row : *gameplayDamageData) {
    if (exactMatch ? tag.MatchesExact(row->GameplayTag()) : tag.Matches(row->GameplayTag())) last = row;
  }
  return last;
}

}  // namespace Game
