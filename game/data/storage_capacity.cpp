/*
 * Works out a storage's slots by going in even steps from its default to its maximum capacity as
 * its building rises.
 */
#include "game/data/storage_capacity.h"

#include <algorithm>

#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/buildings/storage_data.h"
#include "game/data/tables/building_tables.h"

namespace Game {

int StorageCapacityAt(const StorageData& storage, int buildingLevel) {
  // Starting at 1 keeps the range of the clamp below valid when no building is found.
  int highest = 1;
  for (const HomebaseItemData* row : MetaData().Buildings.GetBuildingDataBySubCategory(storage.GrowsWith())) {
    highest = std::max(highest, row->Level());
  }
  const int steps = std::clamp(buildingLevel, 1, highest) - 1;
  // When the highest level is 1, steps is 0 and this returns before the division by highest - 1.
  if (!storage.GrowsWith() || steps == 0) return storage.DefaultCapacity();
  // Multiplies before it divides, or the whole numbers would lose the steps: 10 to 20 slots over 4
  // levels give 10 + 10 * 1 / 3 = 13 at level 2.
  return storage.DefaultCapacity() + (storage.MaximumCapacity() - storage.DefaultCapacity()) * steps / (highest - 1);
}

}  // namespace Game
