/*
 * Makes the record of a piece of gear for one level out of a control row that covers a range of
 * levels. The shared item part is made first, then the gear cells are copied, the health is scaled
 * from the previous level, and the variants are looked up by tag.
 */
#include "game/data/records/items/gear_data.h"

#include <cmath>

#include "engine/reflect/description.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/gear_data_control.h"
#include "game/data/tables/item_tables.h"

namespace Game {

static const Engine::Described<GearData> gearDataClass("Game.GearData");

void GearData::Describe(Engine::ClassDescription<GearData>& about) {
  about.Base<UsableItemData>().Fields<&GearData::gear_>();
}

void GearData::FindVariants() {
  // The map is emptied first because a record can be filled more than once, and old looks must not
  // remain.
  Variants.Clear();
  for (const GameplayEffects::GameplayTag& tag : gear_.VariantTags)
    Variants.Add(tag, MetaData().Items.GetGearVariant(tag));
}

void GearData::GenerateFrom(const UsableItemDataControl& control, int atLevel, const std::vector<float>& levelScaling,
                            const UsableItemData* previousItem) {
  UsableItemData::GenerateFrom(control, atLevel, levelScaling, previousItem);
  // A control row of another kind has no gear cells, so just the shared item part is made and the
  // variants are left alone.
  const auto* gearControl = dynamic_cast<const GearDataControl*>(&control);
  if (!gearControl) return;
  gear_ = gearControl->Gear;
  // Level 1 takes the health straight from the control row. Any other level builds on the record
  // before it, so previousItem must then be a GearData and not null. With 50 health before and a
  // factor of 1.25, the product 62.5 is rounded up to 63, and the next level starts from 63.
  if (atLevel != 1) {
    const float factor = ScalingFactor(atLevel, levelScaling, previousItem);
    gear_.MaxHealthAdded = std::ceil(dynamic_cast<const GearData&>(*previousItem).MaxHealthAdded() * factor);
  }
  // This has to follow the copy of the gear cells, because it reads the variant tags from them.
  FindVariants();
}

}  // namespace Game
