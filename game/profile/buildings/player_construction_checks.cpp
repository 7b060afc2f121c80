// Whether a building may be put up or upgraded.
#include <algorithm>

#include "engine/base/log.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/tables/building_tables.h"
#include "game/profile/buildings/footprint.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_construction.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/cheat_flags.h"
#include "game/profile/crafting/player_crafting.h"

namespace Game {

// The limit of a sub-category grows or shrinks with the level of the HQ, so the answer can change
// without a building being added.
static bool IsLimitReached(const PlayerHomebase& homebase, const HomebaseItemData& data) {
  // The HQ bypasses the limit table: one is allowed, and the next is refused as soon as
  // homebase.HQ is set.
  if (IsCategory(CategoryRoles().HQ(), data.SubCategory())) return homebase.HQ != nullptr;
  const int limit = MetaData().Buildings.GetBuildingLimit(data.SubCategory(), homebase.HQLevel());
  // A limit of 0 means unlimited. With a limit of 3, two existing buildings let a third through,
  // while three of them refuse a fourth.
  if (limit == 0 || homebase.GetNbrBuildingOfSubType(data.SubCategory()) < limit) return false;
  Engine::Log::Information("Building limit {0} has been reached.", limit);
  return true;
}

// The first failure is returned, so the order decides what the player is told. A building that is
// both over the limit and too expensive gives BuildingLimitReached.
ResponseStatus PlayerConstruction::BasicBuildingValidation(const HomebaseItemData& data, bool instant,
                                                           bool mustValidateBuildingLimit) const {
  // The cheat lifts only the crafting requirements. Limit, builders and price are still checked.
  if (!Cheats().DebugUnlockAllBuildableBuildings) {
    if (const auto status = crafting_.ValidateCraftingRequirements(data); status != ResponseStatus::Success) {
      return status;
    }
  }
  // Upgrades pass false, because they replace a level and add no building to the count.
  if (mustValidateBuildingLimit && IsLimitReached(homebase_, data)) return ResponseStatus::BuildingLimitReached;
  // Structures need no free builders, so they can be put up while the builders are at work
  // elsewhere.
  if (!IsCategory(CategoryRoles().Structure(), data.Category())) {
    if (const auto status = homebase_.ValidateBuildersStatus(); status != ResponseStatus::Success) return status;
  }
  return crafting_.ValidatePrice(data, instant);
}

// Serves both overloads of ValidatePlacement; `moved` is null for a building that doesn't stand
// yet. The record is tested first because the search takes it by reference.
static ResponseStatus ValidatePlace(const PlayerHomebase& homebase, const HomebaseItemData* data,
                                    Engine::Vector2 position, int rotation, const HomebaseItemInstance* moved) {
  if (!data) return ResponseStatus::InvalidBuilding;
  return IsPlaceInUse(homebase.Buildings, *data, position, rotation, moved) ? ResponseStatus::CellInUse
                                                                            : ResponseStatus::Success;
}

ResponseStatus PlayerConstruction::ValidatePlacement(const HomebaseItemData* data, Engine::Vector2 position,
                                                     int rotation) const {
  return ValidatePlace(homebase_, data, position, rotation, nullptr);
}

ResponseStatus PlayerConstruction::ValidatePlacement(const Building& moved, Engine::Vector2 position,
                                                     int rotation) const {
  // A null building is turned into a null record, which ValidatePlace answers with
  // InvalidBuilding.
  return ValidatePlace(homebase_, moved ? moved->Data() : nullptr, position, rotation, moved.get());
}

bool PlayerConstruction::IsOverlapping(const Building& building, const HomebaseItemData* data, Engine::Vector2 position,
                                       int rotation) {
  return building && Footprint(*building).Overlaps(Footprint(data, position, rotation));
}

ResponseStatus PlayerConstruction::ValidateCreateBuilding(const HomebaseItemData* data, Engine::Vector2 position,
                                                          int rotation, bool instant,
                                                          bool ignoreBasicValidation) const {
  // Comes first even when the basic validation is waived. It also catches a null record, which is
  // what permits dereferencing `data` below.
  const ResponseStatus placement = ValidatePlacement(data, position, rotation);
  if (placement != ResponseStatus::Success || ignoreBasicValidation) return placement;
  return BasicBuildingValidation(*data, instant, /*mustValidateBuildingLimit=*/true);
}

ResponseStatus PlayerConstruction::ValidateUpgradeBuilding(const Building& building, bool instant) const {
  const HomebaseItemData* next = building ? building->NextData() : nullptr;
  // Covers a missing building as well as one at its last level.
  if (!next) return ResponseStatus::InvalidBuilding;
  const ResponseStatus status = BasicBuildingValidation(*next, instant, /*mustValidateBuildingLimit=*/false);
  // A piece of wall doesn't wait for the builders, but the level that it is on its way to must not be sold again.
  const bool isUnderWay = next == building->BoundData();
  // Only a Success is replaced; other failures pass through unchanged. For a wall of level 2 on
  // its way to 3, NextData() and BoundData() are both the record of level 3, so the answer is
  // BuildersAreBusy. Once it is finished, the next record is that of level 4 and the two differ.
  return status == ResponseStatus::Success && isUnderWay ? ResponseStatus::BuildersAreBusy : status;
}

ResponseStatus PlayerConstruction::ValidateRevealBuilding(const Building& building) {
  return building ? ResponseStatus::Success : ResponseStatus::InvalidBuilding;
}

}  // namespace Game
