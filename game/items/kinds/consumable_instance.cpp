/*
 * Ties a consumable to its weapon record and its own class of gameplay stats, which MakeStats
 * creates and ConsumableStats reads back.
 */
#include "game/items/kinds/consumable_instance.h"

#include "engine/reflect/description.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/effects/stats/item_gameplay_stats.h"

namespace Game {

static const Engine::Described<ConsumableInstance> consumableInstanceClass("Game.ConsumableInstance");

void ConsumableInstance::Describe(Engine::ClassDescription<ConsumableInstance>& about) {
  about.Base<UsableItemInstance>().Interface<IConsumableItem>();
}

// None without a record or with one of another class. The type is written Game::WeaponData because
// this method hides the plain name inside the class.
Game::WeaponData* ConsumableInstance::WeaponData() const {
  return dynamic_cast<Game::WeaponData*>(Data());
}

GameplayEffects::ConsumableGameplayStats* ConsumableInstance::ConsumableStats() const {
  return StatsAs<GameplayEffects::ConsumableGameplayStats>();
}

UsableItemInstance::ItemStats ConsumableInstance::MakeStats(const UsableItemData& data) const {
  return MakeStatsOf<GameplayEffects::ConsumableGameplayStats, Game::WeaponData>(data);
}

}  // namespace Game
