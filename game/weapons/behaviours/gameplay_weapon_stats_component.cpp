/*
 * Answers which weapon an object stands for and at what level. An item, once set, takes
 * precedence; until then the values read from a WeaponStatsComponent at creation apply. Record and
 * stats come only from the item, as pointers that may be null or as references that throw.
 */
#include "game/weapons/behaviours/gameplay_weapon_stats_component.h"

#include "engine/scene/game_object.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/weapons/behaviours/weapon_stats_component.h"

namespace Game {

// Read once, so later changes to that component go unnoticed. Without one, the ID stays empty and
// the level 1.
void GameplayWeaponStatsComponent::OnCreated() {
  const auto* named = Object().Get<WeaponStatsComponent>();
  if (!named) return;
  weaponID_ = named->WeaponID;
  overrideWeaponLevel_ = named->ForceLevel;
}

const std::string& GameplayWeaponStatsComponent::WeaponID() const {
  return weaponInstance_ ? weaponInstance_->ID() : weaponID_;
}

int GameplayWeaponStatsComponent::Level() const {
  return weaponInstance_ ? weaponInstance_->Level() : overrideWeaponLevel_;
}

// Null also when the item's record is of another class.
WeaponData* GameplayWeaponStatsComponent::WeaponData() const {
  return weaponInstance_ ? dynamic_cast<Game::WeaponData*>(weaponInstance_->Data()) : nullptr;
}

GameplayEffects::WeaponGameplayStats* GameplayWeaponStatsComponent::WeaponStats() const {
  return weaponInstance_ ? weaponInstance_->WeaponStats() : nullptr;
}

const WeaponData& GameplayWeaponStatsComponent::Record() const {
  const Game::WeaponData* record = WeaponData();
  if (!record) throw Engine::MissingReference();
  return *record;
}

const GameplayEffects::WeaponGameplayStats& GameplayWeaponStatsComponent::Stats() const {
  const GameplayEffects::WeaponGameplayStats* stats = WeaponStats();
  if (!stats) throw Engine::MissingReference();
  return *stats;
}

}  // namespace Game
