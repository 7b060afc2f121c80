#pragma once

#include "game/data/records/items/gear_fields.h"
#include "game/data/records/items/item_data.h"

namespace Game {

class GearVariantData;

// A piece of wearable gear at one level.
class GearData : public UsableItemData {
 public:
  const GameplayEffects::GameplayEffectList& EquipEffects() const { return gear_.EquipEffects; }  // on the wearer
  CategoryData* GearSlot() const { return gear_.GearSlot; }
  float MaxHealthAdded() const { return gear_.MaxHealthAdded; }
  const GameplayEffects::GameplayTagCollection& VariantTags() const { return gear_.VariantTags; }

  Engine::OrderedMap<GameplayEffects::GameplayTag, GearVariantData*> Variants;  // how it can look, by variant tag
  // Each tag must have a row in the table of variants.
  void FindVariants();

  void GenerateFrom(const UsableItemDataControl& control, int atLevel, const std::vector<float>& levelScaling,
                    const UsableItemData* previousItem) override;

  static void Describe(Engine::ClassDescription<GearData>& about);

 private:
  GearFields gear_;
};

}  // namespace Game
