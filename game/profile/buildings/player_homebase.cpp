// Which buildings the player has. One that is being upgraded still counts as what it was, but for its own Level.
#include "game/profile/buildings/player_homebase.h"

#include <algorithm>
#include <iterator>

#include "engine/base/find.h"
#include "engine/scene/component.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/crafting/timed_work.h"

namespace Game {

// Walks the list in its own order and stops at the first building that passes, so the oldest match
// wins. An empty Building comes back when none does. Each element is dereferenced without a check,
// which relies on Buildings holding no null.
template <class Test>
static Building FirstBuilding(const SavedHomebase& homebase, Test test) {
  return Engine::FirstOrNone(homebase.Buildings, [&](const auto& building) { return test(*building); });
}

// The key is captured by copy, so the returned test can outlive this call's parameter.
static auto OfCategory(CategoryKey category) {
  return [=](const HomebaseItemInstance& building) { return category.Is(building.Category()); };
}
static auto OfSubCategory(CategoryKey subCategory) {
  return [=](const HomebaseItemInstance& building) { return subCategory.Is(building.SubCategory()); };
}
// Only the view is captured, not its characters, so the identifier must stay alive while the test
// is in use. A building without a record never matches.
static auto OfRecord(std::string_view id) {
  return [=](const HomebaseItemInstance& building) { return building.Data() && building.Data()->ID() == id; };
}

// The flag is compared first, so the test only sees buildings on the wanted side of it.
template <class Test>
static Building FirstWithRevealed(const SavedHomebase& homebase, bool revealed, Test test) {
  return FirstBuilding(homebase,
                       [&](const auto& building) { return building.Revealed() == revealed && test(building); });
}

template <class Test>
static int CountBuildings(const SavedHomebase& homebase, Test test) {
  return static_cast<int>(std::ranges::count_if(homebase.Buildings, [&](const auto& one) { return test(*one); }));
}

// Reads the level from the record, not from the building, so an upgrade that still runs doesn't
// count. No building and no record both give 0.
static int FinishedLevelOf(const Building& building) {
  return building && building->Data() ? building->Data()->Level() : 0;
}

int PlayerHomebase::HQLevel() const {
  return FinishedLevelOf(HQ);
}
// Only the oldest building of the subcategory is asked. With one at level 2 and a later one at
// level 5, the answer is 2.
int PlayerHomebase::GetBuildingLevel(CategoryData* subCategory) const {
  return FinishedLevelOf(GetFirstFacilityOfSubCategory(subCategory));
}

// Counts by subcategory alone, so buildings that are under construction or not yet revealed are
// included.
int PlayerHomebase::GetNbrBuildingOfSubType(CategoryKey subCategory) const {
  return CountBuildings(*this, OfSubCategory(subCategory));
}
int PlayerHomebase::GetNbrBuildingOfType(CategoryKey category) const {
  return CountBuildings(*this, OfCategory(category));
}

// Compares the building's own Level, where GetBuildingLevel reads the record's, so the two can
// differ during an upgrade. It also looks past the oldest: with levels 2 and 5, asking for 4 gives
// true.
bool PlayerHomebase::HasBuildingAtLevel(CategoryKey subCategory, int level) const {
  return std::ranges::any_of(Buildings, [&](const Building& building) {
    return building->Level() >= level && subCategory.Is(building->SubCategory());
  });
}

Building PlayerHomebase::GetBuildingByInstanceID(std::string_view instanceID) const {
  return FirstBuilding(*this, [&](const auto& building) { return building.InstanceID() == instanceID; });
}
Building PlayerHomebase::GetFirstFacilityOfSubCategory(CategoryKey subCategory) const {
  return FirstBuilding(*this, OfSubCategory(subCategory));
}
// The level must match exactly and is the building's own, so asking for 3 passes over a building
// at level 4.
Building PlayerHomebase::GetFirstFacilityOfSubCategory(CategoryKey subCategory, int level) const {
  return FirstBuilding(*this,
                       [&](const auto& one) { return one.Level() == level && subCategory.Is(one.SubCategory()); });
}

Engine::GameObject* PlayerHomebase::GetFirstFacilityOfSubCategoryGameObject(CategoryKey subCategory) const {
  const Building building = GetFirstFacilityOfSubCategory(subCategory);
  // The cast gives null both for a null object and for one that isn't a component, so either case
  // ends in a null result, as does a missing building.
  auto* component = building ? dynamic_cast<Engine::Component*>(building->BuidlingObject()) : nullptr;
  return component ? &component->Object() : nullptr;
}

Building PlayerHomebase::GetFirstBuildingToReveal(std::string_view id) const {
  return FirstWithRevealed(*this, /*revealed=*/false, OfRecord(id));
}
Building PlayerHomebase::GetFirstBuildingToRevealByCategory(CategoryKey category) const {
  return FirstWithRevealed(*this, /*revealed=*/false, OfCategory(category));
}
Building PlayerHomebase::GetFirstBuildingToRevealBySubCategory(CategoryKey subCategory) const {
  return FirstWithRevealed(*this, /*revealed=*/false, OfSubCategory(subCategory));
}
// The same search as GetFirstBuildingToReveal with the flag turned round. It doesn't look at
// timers, so a building that was finished long ago is found too.
Building PlayerHomebase::GetFirstBuildingBeingReveal(std::string_view id) const {
  return FirstWithRevealed(*this, /*revealed=*/true, OfRecord(id));
}
Building PlayerHomebase::GetFirstBuildingBeingRevealByCategory(CategoryKey category) const {
  return FirstWithRevealed(*this, /*revealed=*/true, OfCategory(category));
}
Building PlayerHomebase::GetFirstBuildingBeingRevealBySubCategory(CategoryKey subCategory) const {
  return FirstWithRevealed(*this, /*revealed=*/true, OfSubCategory(subCategory));
}

static bool HoldsInventory(const HomebaseItemInstance& building, InventoryType type) {
  return building.Data() && building.Data()->InventoryType() == type;
}

Building PlayerHomebase::GetBuildingByInventory(InventoryType type, CategoryData* inventoryCategory,
                                                CategoryData* subCategory) const {
  return FirstBuilding(*this, [&](const HomebaseItemInstance& building) {
    // HoldsInventory must come first: it establishes that there is a record, which the last
    // condition then reads unchecked. A null subCategory accepts every subcategory.
    return HoldsInventory(building, type) && (!subCategory || building.SubCategory() == subCategory) &&
           std::ranges::count(building.Data()->InventoryCategory(), inventoryCategory) > 0;
  });
}

std::vector<Building> PlayerHomebase::GetBuildingsByInventory(InventoryType type) const {
  std::vector<Building> holders;
  std::ranges::copy_if(Buildings, std::back_inserter(holders),
                       [&](const Building& building) { return HoldsInventory(*building, type); });
  return holders;
}

// Goes through y before x: with (0, 0) and (0, 1) taken, the answer is (0, 2), and (1, 0) is tried
// only after (0, 4). When all 25 cells are taken it falls back to (0, 0), so that result alone
// doesn't prove the cell is free.
Engine::Vector2 PlayerHomebase::GetFirstEmptyBuildingSlot() const {
  constexpr int searchedCells = 5;  // along each side
  for (int x = 0; x < searchedCells; ++x) {
    for (int y = 0; y < searchedCells; ++y) {
      const Engine::Vector2 cell(x, y);
      if (!FirstBuilding(*this, [&](const auto& building) { return building.GridPosition == cell; })) return cell;
    }
  }
  return {0, 0};
}

// The lambda takes the homebase and the category as parameters because a coroutine keeps those in
// its frame, while captures would stay behind in the lambda object. The homebase is passed as a
// pointer and must still exist when the list is copied. Buildings added after that copy aren't
// visited.
Sequence<Building> PlayerHomebase::GetStorageBuildingsForCategory(CategoryData* subCategory) const {
  return Sequence(
      [](const SavedHomebase* homebase, CategoryData* stored) -> Walk<Building> {
        const std::vector<Building> buildings = homebase->Buildings;  // whoever walks them may build
        for (const Building& building : buildings) {
          if (building->Data() && building->Data()->ResourceCapacity().Contains(stored)) co_yield building;
        }
      },
      static_cast<const SavedHomebase*>(this), subCategory);
}

// Adds up what the records allow; a building that doesn't store the category adds 0. Capacities of
// 500, none and 300 give 800. The saturating sum stops at the limit of int instead of overflowing.
int PlayerHomebase::CapacityOfBuildings(CategoryData* subCategory) const {
  int capacity = 0;
  for (const Building& building : Buildings) {
    const HomebaseItemData* data = building->Data();
    if (data) capacity = Engine::SaturatingAdd(capacity, data->ResourceCapacity().ValueOr(subCategory, 0));
  }
  return capacity;
}

Building PlayerHomebase::GetFirstBuildingInConstruction() const {
  // The clock is read once, when the test is made, so every building is measured against the same
  // moment. Where there is a timer it decides alone; without one, a building holds the builders
  // only until it is revealed.
  return FirstBuilding(*this, [now = ServerClock::GetServerTime()](const HomebaseItemInstance& building) {
    return building.Timer() ? building.IsBuilding(now) : !building.Revealed();
  });
}

// The oldest holder alone decides the answer. If it isn't revealed, the status is
// BuildingNotRevealed, even while its timer still runs; a revealed one, as during an upgrade,
// means BuildersAreBusy.
ResponseStatus PlayerHomebase::ValidateBuildersStatus() const {
  const Building holder = GetFirstBuildingInConstruction();
  if (!holder) return ResponseStatus::Success;
  return holder->Revealed() ? ResponseStatus::BuildersAreBusy : ResponseStatus::BuildingNotRevealed;
}

bool PlayerHomebase::IsBuildersOver(Engine::DateTime currentTime) const {
  return std::ranges::any_of(Buildings,
                             [&](const Building& building) { return AreBuildersDone(*building, currentTime); });
}

// Passes one entry for each building that has a record, so two buildings of the same record appear
// twice and both can count towards the limits.
void PlayerHomebase::UpdateStorageLimits() {
  std::vector<HomebaseItemData*> records;
  for (const Building& building : Buildings) {
    if (building->Data()) records.push_back(building->Data());
  }
  StorageLimits.UpdateLimits(records);
}

}  // namespace Game
