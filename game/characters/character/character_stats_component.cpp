/*
 * Finds the table row for a character's ID and level and applies it to the parent's active
 * effects, as an initialization effect and loose tags. ReloadStats drives this and ends by raising
 * OnStatsChanged, while a speed changed by an effect raises OnGameplayStatsChanged. The player's
 * variant can take its row from the local profile instead.
 */
#include "game/characters/character/character_stats_component.h"

#include "engine/base/log.h"
#include "engine/online/rooms/network_view.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/character_data.h"
#include "game/data/tables/character_tables.h"
#include "game/effects/active_effects_container.h"
#include "game/effects/code_built_effects.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"

namespace Game {

using GameplayEffects::EffectContext;
using GameplayEffects::GameplayStat;

CharacterStatsComponent::CharacterStatsComponent() {
  CreateStat(GameplayStat::WalkSpeed, 0);
  CreateStat(GameplayStat::RunSpeed, 0);
  CreateStat(GameplayStat::SprintSpeed, 0);
}

void CharacterStatsComponent::PostEffectStatChanged(const GameplayEffects::PostEffectEventArgs&) {
  OnGameplayStatsChanged.Raise();  // it only hears of its own three
}

void CharacterStatsComponent::ReloadStats(int level, TargetClass targetClass) {
  // An initialized character at the same effective level returns without an event. With forceLevel
  // 5, LevelUp asks for 6, gets 5 again and stops here.
  if (EffectiveLevel(level) == level_ && initializationState_ == CharacterInitializationState::Initialized) return;
  // This reads the tags from data_, so it must run before data_ is replaced, or the old row's tags
  // would stay on the host.
  RemoveExistingGameplayTags();
  level_ = EffectiveLevel(level);
  if (!characterID.empty()) {
    data_ = FindData(/*includePlayer=*/false);
    ApplyInitializationEffect();
    if (targetClass == TargetClass::Enemy) ApplyInitializationEffectEnemy();
  }
  initializationState_ = CharacterInitializationState::Initialized;
  StatsChanged();
}

bool CharacterStatsComponent::HasRowOfLevel(int level) const {
  MetaDataManagerComponent& metaData = *FindMetaData();
  return metaData.Characters.GetCharacterByCategory(metaData.GetCategory(characterID), level,
                                                    /*includePlayer=*/false) != nullptr;
}

CharacterData* CharacterStatsComponent::FindData(bool includePlayer) const {
  MetaDataManagerComponent& metaData = *FindMetaData();
  CategoryData* kind = metaData.GetCategory(characterID);
  CharacterData* data = metaData.Characters.GetCharacterByCategory(kind, level_, includePlayer);
  return data ? data : metaData.Characters.GetCharacterByCategory(kind, defaultLevel, /*includePlayer=*/true);
}

void CharacterStatsComponent::ApplyInitializationEffect() {
  auto* host = ParentActiveEffects();
  if (!data_ || !host) return;
  host->ApplyEffect(EffectContext::Create(GameplayEffects::InitializeCharacterStatsEffect(*data_), &Object(), this));
  host->AddLooseTags(data_->GameplayTags());
}

void CharacterStatsComponent::ApplyInitializationEffectEnemy() {
  auto* host = ParentActiveEffects();
  // The aggro effect is applied only where the host has the stat for it.
  const bool hasAggro = host && host->GetGameplayStats()->Contains(GameplayStat::BroadcastAggroRange);
  if (!data_ || !hasAggro) return;
  host->ApplyEffect(EffectContext::Create(GameplayEffects::InitializeAggroStats(*data_), &Object(), this));
}

void CharacterStatsComponent::RemoveExistingGameplayTags() {
  if (auto* host = ParentActiveEffects(); host && data_) host->RemoveLooseTags(data_->GameplayTags());
}

void PlayerStatsComponent::ReloadStats(int level, TargetClass) {
  level_ = EffectiveLevel(level);
  Engine::Log::Information("Loading stats for character: {0}", characterID);
  if (characterID.empty()) {
    const auto* view = Object().Get<Engine::NetworkView>();
    // Another player's copy must not take the profile of this machine. An object without a network
    // view counts as local.
    const PlayerProfileComponent* profile = !view || view->IsMine() ? FindProfile() : nullptr;
    // Listeners are told even though no row was loaded, and data_ keeps its earlier value.
    if (!profile) return StatsChanged();
    data_ = profile->Identity.Player.Data();
  } else {
    data_ = FindData(/*includePlayer=*/true);
  }
  ApplyInitializationEffect();
  StatsChanged();
}

}  // namespace Game
