/*
 * Keeps closestTargetAggro set on the enemy nearest to the main character, and moves it as that
 * changes. While player_ is empty, a frame is spent on looking for him instead. If no enemy is
 * found, the last mark stays.
 */
#include "game/characters/enemies/aggro_manager.h"

#include "game/characters/character/character_component.h"
#include "game/characters/enemies/aggro_component.h"
#include "game/characters/targeting/targetable_manager_component.h"

namespace Game {

void AggroManager::OnStarted() {
  targetableManager_ = Object().Get<TargetableManagerComponent>();
}

void AggroManager::OnFrame() {
  if (!targetableManager_) return;
  if (!player_) return InitialisePlayer();
  const ITargetable* nearest = targetableManager_->GetClosestTargetOfClasses(player_->Position(), TargetClass::Enemy);
  if (nearest) Mark(nearest->Object().Get<AggroComponent>());
}

void AggroManager::InitialisePlayer() {
  for (const ITargetable* target : targetableManager_->GetTargetsOfClasses(TargetClass::Player)) {
    auto* character = target->Object().Get<CharacterComponent>();
    if (character && character->IsMainCharacter()) player_ = character;
  }
}

// Acts only on a change, because ResetAggro hides the circle at once and would cut off its fade if
// it ran each frame. Either side can be null: the old one at first, the new one when the nearest
// enemy has no AggroComponent.
void AggroManager::Mark(AggroComponent* closest) {
  if (currentClosestAggroCmp_ == closest) return;
  for (AggroComponent* aggro : {currentClosestAggroCmp_.Get(), closest}) {
    if (!aggro) continue;
    aggro->closestTargetAggro = aggro == closest;
    aggro->ResetAggro(/*resetColor=*/false);
  }
  currentClosestAggroCmp_ = closest;
}

}  // namespace Game
