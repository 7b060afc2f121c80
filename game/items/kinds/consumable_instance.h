#pragma once

#include "game/core/owned_things.h"
#include "game/items/kinds/item_kind_contracts.h"
#include "game/items/usable_item_instance.h"

namespace Game {

class WeaponData;

namespace GameplayEffects {
class ConsumableGameplayStats;
}

// Something that is used up: food, a bandage, a grenade. Its record is that of a weapon, because some are thrown.
class ConsumableInstance : public UsableItemInstance, public virtual IConsumableItem {
 public:
  // None without a record of its kind.
  Game::WeaponData* WeaponData() const;
  GameplayEffects::ConsumableGameplayStats* ConsumableStats() const;

  static void Describe(Engine::ClassDescription<ConsumableInstance>& about);

 private:
  ItemStats MakeStats(const UsableItemData& data) const override;
  Item MakeForClone() const override { return std::make_shared<ConsumableInstance>(); }
};

}  // namespace Game
