/*
 * Lists what gets better when a building goes from one level to the next, as names with the value
 * now and then. GainsOfNextLevel lets one GainList look at defence, storage slots, room for
 * currencies and allowed buildings in turn, and the order of those calls is the order of the
 * result. They pass their numbers to Add, which decides whether there is a gain.
 */
#include "game/screens/buildings/level_gains.h"

#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/buildings/storage_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/storage_capacity.h"
#include "game/data/tables/building_tables.h"
#include "game/homebase/buildings/building_kind.h"

namespace Game {
namespace {

using Texts = LocalizationManager;

class GainList {
 public:
  // Keeps references to both rows, so they have to outlive the list.
  explicit GainList(const HomebaseItemData& level, const HomebaseItemData& next) : level_(level), next_(next) {}

  void Add(std::string name, int now, int next) {
    // Equal or lower values are dropped: 10 to 10 leaves no entry, 0 to 5 does.
    if (next > now) gains_.push_back({std::move(name), now, next});
  }
  void AddDefence();
  void AddSlots(InventoryType type, const char* nameKey);
  void AddRoomForCurrencies();
  void AddAllowedBuildings();
  // Moves the entries out, so it has to be the last call.
  std::vector<LevelGain> Take() { return std::move(gains_); }

 private:
  const HomebaseItemData &level_, &next_;
  std::vector<LevelGain> gains_;
};

// Only these buildings stand where raiders come.
void GainList::AddDefence() {
  const BuildingKind kind = KindOf(&next_);
  if (kind != BuildingKind::Defense && kind != BuildingKind::Structure) return;
  // The casts cut off fractions before Add compares, so a rise from 10.2 to 10.9 would count as 10
  // to 10 and not be listed.
  Add(Texts::Localize("UI_Txt_statsDamage"), static_cast<int>(level_.Damage()), static_cast<int>(next_.Damage()));
  Add(Texts::Localize("UI_Txt_Range"), static_cast<int>(level_.Range()), static_cast<int>(next_.Range()));
  Add(Texts::Localize("UI_Txt_Health"), level_.Health(), next_.Health());
}

void GainList::AddSlots(InventoryType type, const char* nameKey) {
  int now = 0, next = 0;
  for (const StorageData* storage : AllRows(MetaData().Buildings.StorageData)) {
    // Storages of this type that grow with the building are summed into one entry: 10 to 15 and 5
    // to 5 give 15 to 20.
    if (storage->Type() != type || storage->GrowsWith() != next_.SubCategory()) continue;
    now += StorageCapacityAt(*storage, level_.Level());
    next += StorageCapacityAt(*storage, next_.Level());
  }
  Add(Texts::Localize(nameKey), now, next);
}

void GainList::AddRoomForCurrencies() {
  for (const auto& [currency, capacity] : next_.ResourceCapacity()) {
    // A currency that the present level has no room for counts from 0.
    const int* now = level_.ResourceCapacity().Find(currency);
    Add(Texts::LocalizeWithVar("UI_Txt_MostInStore", currency->Name()), now ? *now : 0, capacity);
  }
}

// More of what can be built already.
void GainList::AddAllowedBuildings() {
  if (!IsCategory(CategoryRoles().HQ(), next_.SubCategory())) return;
  for (const HomebaseItemData* building : MetaData().Buildings.GetBuildings()) {
    // Level 1 rows stand for their buildings, so higher levels don't repeat them. Going from
    // headquarters level 3 to 4, a building that needs level 4 is skipped, while one that needs
    // level 2 is listed if its limit rises.
    if (building->Level() != 1 || building->HQLevel() > level_.Level()) continue;
    const auto allowedAt = [&](const HomebaseItemData& hall) {
      return MetaData().Buildings.GetBuildingLimit(building->SubCategory(), hall.Level());
    };
    Add(building->Name(), allowedAt(level_), allowedAt(next_));
  }
}

}  // namespace

std::vector<LevelGain> GainsOfNextLevel(const HomebaseItemData& level, const HomebaseItemData& next) {
  GainList gains(level, next);
  gains.AddDefence();
  gains.AddSlots(InventoryType::stash, "UI_Txt_PlacesInStash");
  gains.AddSlots(InventoryType::backpack, "UI_Txt_PlacesInBackpack");
  gains.AddRoomForCurrencies();
  gains.AddAllowedBuildings();
  return gains.Take();
}

}  // namespace Game
