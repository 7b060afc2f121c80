/*
 * Gives worn gear its slot, stats and look on top of a usable item. The look is a saved variant
 * tag, copied from a source or picked at random once the data is bound. FindVariant turns the tag
 * into a record, which supplies the prefab and image before the item's own data is asked.
 */
#include "game/items/kinds/gear_instance.h"

#include "engine/reflect/description.h"
#include "game/core/sequences/sequence_extensions.h"
#include "game/data/records/items/gear_data.h"
#include "game/data/records/items/gear_variant_data.h"
#include "game/effects/stats/item_gameplay_stats.h"

namespace Game {

static const Engine::Described<GearInstance> gearInstanceClass("Game.GearInstance");

void GearInstance::Describe(Engine::ClassDescription<GearInstance>& about) {
  about.Base<UsableItemInstance>().Interface<IGearItem>().Field<&GearInstance::variant_>("Variant").Saved();
}

// First the look, so that none is chosen.
void GearInstance::CopyFrom(const UsableItemInstance& source) {
  // The cast is unchecked, so the source must itself be a GearInstance.
  variant_ = static_cast<const GearInstance&>(source).variant_;
  UsableItemInstance::CopyFrom(source);
}

void GearInstance::InitializeData(MetaDataManagerComponent& metaData) {
  UsableItemInstance::InitializeData(metaData);
  const auto* data = dynamic_cast<const GearData*>(BoundData());
  // A variant that is already set stays; only an empty one is drawn from the record's tags.
  if (data && !variant_) variant_ = SequenceExtensions::RandomElement(data->VariantTags());
}

UsableItemInstance::ItemStats GearInstance::MakeStats(const UsableItemData& data) const {
  return MakeStatsOf<GameplayEffects::GearGameplayStats, GearData>(data);
}

GameplayEffects::GearGameplayStats* GearInstance::GearStats() const {
  return StatsAs<GameplayEffects::GearGameplayStats>();
}

std::vector<std::string> GearInstance::GetDefaultPerksIds() const {
  const auto* data = dynamic_cast<const GearData*>(BoundData());
  return data ? IDsOf(data->EquipEffects()) : std::vector<std::string>();
}

CategoryData* GearInstance::GearSlot() const {
  const auto* data = dynamic_cast<const GearData*>(Data());
  return data ? data->GearSlot() : nullptr;
}

const GearVariantData* GearInstance::FindVariant() const {
  const auto* data = dynamic_cast<const GearData*>(Data());
  // Find answers a pointer to the stored pointer, or null, and the callers then fall back to the
  // item's own look.
  GearVariantData* const* variant = data && variant_ ? data->Variants.Find(variant_) : nullptr;
  return variant ? *variant : nullptr;
}

std::string GearInstance::SpawnPrefab() const {
  const GearVariantData* variant = FindVariant();
  return variant ? variant->SpawnPrefab() : FromData(&UsableItemData::SpawnPrefab);
}

ResourcePath GearInstance::Image() const {
  const GearVariantData* variant = FindVariant();
  return variant ? variant->Image() : UsableItemInstance::Image();
}

// Breakable gear answers with the result of its durability hit; stackable gear loses one unit;
// other gear stays unchanged.
bool GearInstance::Use() {
  if (IsBreakable()) return ApplyDurabilityHit();
  if (IsStackable()) LoseUnit();
  return true;
}

}  // namespace Game
