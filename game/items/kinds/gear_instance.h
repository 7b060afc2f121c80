#pragma once

#include "game/core/owned_things.h"
#include "game/items/kinds/item_kind_contracts.h"
#include "game/items/usable_item_instance.h"

namespace Game {

namespace GameplayEffects {
class GearGameplayStats;
}
class GearData;
class GearVariantData;

// A piece of gear that is worn. Gear that comes in several looks takes one of them for life.
class GearInstance : public UsableItemInstance, public virtual IGearItem {
 public:
  CategoryData* GearSlot() const override;  // none without a record of gear
  GameplayEffects::GearGameplayStats* GearStats() const;
  const GameplayEffects::GameplayTag& Variant() const { return variant_; }
  std::string SpawnPrefab() const override;
  ResourcePath Image() const override;
  bool Use() override;

  static void Describe(Engine::ClassDescription<GearInstance>& about);

 private:
  void CopyFrom(const UsableItemInstance& source) override;
  void InitializeData(MetaDataManagerComponent& metaData) override;
  ItemStats MakeStats(const UsableItemData& data) const override;
  std::vector<std::string> GetDefaultPerksIds() const override;
  Item MakeForClone() const override { return std::make_shared<GearInstance>(); }
  const GearVariantData* FindVariant() const;  // none when the record itself says how it looks

  GameplayEffects::GameplayTag variant_;
};

}  // namespace Game
