/*
 * Registers the two kinds of row that size inventories and ties their columns to private fields.
 * Both build directly on OverridableData.
 */
#include "game/data/records/buildings/storage_data.h"

#include "engine/reflect/description.h"
#include "game/data/records/items/category_data.h"

namespace Game {

static const Engine::Described<StorageData> storage("Game.StorageData");
static const Engine::Described<BackPackData> backPack("Game.BackPackData");

// Category, SubCategory and GrowsWith are pointers to category records, not texts. Each is null
// until it is set, so a reader has to allow for a missing category.
void StorageData::Describe(Engine::ClassDescription<StorageData>& about) {
  about.Base<OverridableData>()
      .Field<&StorageData::type_>("Type")
      .Field<&StorageData::category_>("Category")
      .Field<&StorageData::subCategory_>("SubCategory")
      .Field<&StorageData::maximumCapacity_>("MaximumCapacity")
      .Field<&StorageData::defaultCapacity_>("DefaultCapacity")
      .Field<&StorageData::growsWith_>("GrowsWith");
}

void BackPackData::Describe(Engine::ClassDescription<BackPackData>& about) {
  about.Base<OverridableData>()
      .Field<&BackPackData::category_>("Category")
      .Field<&BackPackData::numberOfSlotsInventory_>("NumberOfSlotsInventory")
      .Field<&BackPackData::numberOfSlotsStash_>("NumberOfSlotsStash");
}

}  // namespace Game
