#pragma once

namespace Game {

class StorageData;

// In slots, when the building that the storage grows with has that level. Its highest one opens the last of them.
int StorageCapacityAt(const StorageData& storage, int buildingLevel);

}  // namespace Game
