// Which buildings the player has. One that is being upgraded still counts as what it was, but for its own Level.
#include <algorithm>
#include <iterator>

#include "engine/base/find.h"
#include "engine/scene/component.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/cheat_flags.h"
#include "game/profile/crafting/timed_work.h"
#include "game/profile/profile_contents.h"

namespace Game {

// Returns the earliest building in the list that passes the test, or an empty handle. The test
// gets a reference, not the handle, so the list must hold no null.
template <class Test>
static ProfileContents::Building FirstBuilding(const SavedProfile& player, Test test) {
  return Engine::FirstOrNone(player.Buildings, [&](const auto& building) { return test(*building); });
}

static auto OfCategory(CategoryKey category) {
  return [=](const HomebaseItemInstance& building) { return category.Is(building.Category()); };
}
static auto OfSubCategory(CategoryKey subCategory) {
  return [=](const HomebaseItemInstance& building) { return subCategory.Is(building.SubCategory()); };
}
// The test keeps a view of the identifier, not a copy, so it may only be used while the caller's
// string lives; the searches here finish before they return. Buildings without a record are passed
// over.
static auto OfRecord(std::string_view id) {
  return [=](const HomebaseItemInstance& building) { return building.Data() && building.Data()->ID() == id; };
}

// Splits the list by the revealed flag before the test runs, which lets one category or record
// test serve both families of lookups below.
template <class Test>
static ProfileContents::Building FirstWithRevealed(const SavedProfile& player, bool revealed, Test test) {
  return FirstBuilding(player, [&](const auto& building) { return building.Revealed() == revealed && test(building); });
}

template <class Test>
static int CountBuildings(const SavedProfile& player, Test test) {
  return static_cast<int>(std::ranges::count_if(player.Buildings, [&](const auto& one) { return test(*one); }));
}

// Takes the level of the record in place, so a building on its way from level 3 to 4 still gives
// 3. The result is 0 for an empty handle and for a building without a record.
static int FinishedLevelOf(const ProfileContents::Building& building) {
  return building && building->Data() ? building->Data()->Level() : 0;
}

int ProfileContents::HQLevel() const {
  return FinishedLevelOf(HQ);
}
// Depends on list order: when several buildings share the subcategory, the first one's level is
// returned, even if a later one is higher.
int ProfileContents::GetBuildingLevel(CategoryData* subCategory) const {
  return FinishedLevelOf(GetFirstFacilityOfSubCategory(subCategory));
}
// Hands out a bare pointer that owns nothing, so it shouldn't be kept beyond the building's stay
// in the profile. Null when there is none of that subcategory.
const IOwnedBuilding* ProfileContents::FindBuilding(CategoryData* subCategory) const {
  return GetFirstFacilityOfSubCategory(subCategory).get();
}
// Answers from the debug flag alone; the buildings the player has don't matter.
bool ProfileContents::UnlocksAllBuildings() const {
  return Cheats().DebugUnlockAllBuildableBuildings;
}

int ProfileContents::GetNbrBuildingOfSubType(CategoryKey subCategory) const {
  return CountBuildings(*this, OfSubCategory(subCategory));
}
// Neither the timer nor the revealed flag is looked at, so a building counts from the moment it is
// in the list.
int ProfileContents::GetNbrBuildingOfType(CategoryKey category) const {
  return CountBuildings(*this, OfCategory(category));
}

// Searches all buildings and uses their own Level, not the record's. GetBuildingLevel can
// therefore report less than a level for which this returns true, both during an upgrade and when
// a later building is the higher one.
bool ProfileContents::HasBuildingAtLevel(CategoryKey subCategory, int level) const {
  return std::ranges::any_of(Buildings, [&](const Building& building) {
    return building->Level() >= level && subCategory.Is(building->SubCategory());
  });
}

ProfileContents::Building ProfileContents::GetBuildingByInstanceID(std::string_view instanceID) const {
  return FirstBuilding(*this, [&](const auto& building) { return building.InstanceID() == instanceID; });
}
ProfileContents::Building ProfileContents::GetFirstFacilityOfSubCategory(CategoryKey subCategory) const {
  return FirstBuilding(*this, OfSubCategory(subCategory));
}
// Wants exactly this level, unlike HasBuildingAtLevel, which also accepts higher ones.
ProfileContents::Building ProfileContents::GetFirstFacilityOfSubCategory(CategoryKey subCategory, int level) const {
  return FirstBuilding(*this,
                       [&](const auto& one) { return one.Level() == level && subCategory.Is(one.SubCategory()); });
}

// Null has three causes: no such building, no object for it, or an object that isn't a component
// of the scene.
Engine::GameObject* ProfileContents::GetFirstFacilityOfSubCategoryGameObject(CategoryKey subCategory) const {
  const Building building = GetFirstFacilityOfSubCategory(subCategory);
  auto* component = building ? dynamic_cast<Engine::Component*>(building->BuidlingObject()) : nullptr;
  return component ? &component->Object() : nullptr;
}

ProfileContents::Building ProfileContents::GetFirstBuildingToReveal(std::string_view id) const {
  return FirstWithRevealed(*this, /*revealed=*/false, OfRecord(id));
}
ProfileContents::Building ProfileContents::GetFirstBuildingToRevealByCategory(CategoryKey category) const {
  return FirstWithRevealed(*this, /*revealed=*/false, OfCategory(category));
}
ProfileContents::Building ProfileContents::GetFirstBuildingToRevealBySubCategory(CategoryKey subCategory) const {
  return FirstWithRevealed(*this, /*revealed=*/false, OfSubCategory(subCategory));
}
// Finds any building of this record that is already revealed, whether or not work on it still goes
// on.
ProfileContents::Building ProfileContents::GetFirstBuildingBeingReveal(std::string_view id) const {
  return FirstWithRevealed(*this, /*revealed=*/true, OfRecord(id));
}
ProfileContents::Building ProfileContents::GetFirstBuildingBeingRevealByCategory(CategoryKey category) const {
  return FirstWithRevealed(*this, /*revealed=*/true, OfCategory(category));
}
ProfileContents::Building ProfileContents::GetFirstBuildingBeingRevealBySubCategory(CategoryKey subCategory) const {
  return FirstWithRevealed(*this, /*revealed=*/true, OfSubCategory(subCategory));
}

static bool HoldsInventory(const HomebaseItemInstance& building, InventoryType type) {
  return building.Data() && building.Data()->InventoryType() == type;
}

ProfileContents::Building ProfileContents::GetBuildingByInventory(InventoryType type, CategoryData* inventoryCategory,
                                                                  CategoryData* subCategory) const {
  return FirstBuilding(*this, [&](const HomebaseItemInstance& building) {
    // The order matters: HoldsInventory rules out a missing record before the list of inventory
    // categories is read from it. The subcategory only narrows the search when one is given.
    return HoldsInventory(building, type) && (!subCategory || building.SubCategory() == subCategory) &&
           std::ranges::count(building.Data()->InventoryCategory(), inventoryCategory) > 0;
  });
}

// The result is a separate vector in list order, so changes to Buildings don't disturb a caller
// who walks it. It is empty when no building holds this type.
std::vector<ProfileContents::Building> ProfileContents::GetBuildingsByInventory(InventoryType type) const {
  std::vector<Building> holders;
  std::ranges::copy_if(Buildings, std::back_inserter(holders),
                       [&](const Building& building) { return HoldsInventory(*building, type); });
  return holders;
}

// Tries (0, 0) to (0, 4), then (1, 0) and so on up to (4, 4). Only the GridPosition of each
// building is compared, so the space a larger one covers around it isn't considered. If every cell
// is taken, (0, 0) is returned, the same value as for a free first cell.
Engine::Vector2 ProfileContents::GetFirstEmptyBuildingSlot() const {
  constexpr int searchedCells = 5;  // along each side
  for (int x = 0; x < searchedCells; ++x) {
    for (int y = 0; y < searchedCells; ++y) {
      const Engine::Vector2 cell(x, y);
      if (!FirstBuilding(*this, [&](const auto& building) { return building.GridPosition == cell; })) return cell;
    }
  }
  return {0, 0};
}

// The coroutine lambda captures nothing and gets its values as parameters, since these are copied
// into its frame and last as long as the walk. The profile goes in as a pointer, so it has to be
// alive when the body makes its copy of the list.
Sequence<ProfileContents::Building> ProfileContents::GetStorageBuildingsForCategory(CategoryData* subCategory) const {
  return Sequence(
      [](const SavedProfile* player, CategoryData* stored) -> Walk<Building> {
        const std::vector<Building> buildings = player->Buildings;  // whoever walks them may build
        for (const Building& building : buildings) {
          if (building->Data() && building->Data()->ResourceCapacity().Contains(stored)) co_yield building;
        }
      },
      static_cast<const SavedProfile*>(this), subCategory);
}

int ProfileContents::GetStorageCapacity(CategoryData* subCategory) const {
  // The qualified call runs the base's own version; without the qualifier this method would call
  // itself. With 100 from there and buildings of 500 and 300, the result is 900, and the sum stays
  // at the limit of int if it would go beyond.
  int capacity = IPlayerFacts::GetStorageCapacity(subCategory);
  for (const Building& building : Buildings) {
    const HomebaseItemData* data = building->Data();
    if (data) capacity = Engine::SaturatingAdd(capacity, data->ResourceCapacity().ValueOr(subCategory, 0));
  }
  return capacity;
}

ProfileContents::Building ProfileContents::GetFirstBuildingInConstruction() const {
  // One reading of the server's time serves the whole search. A building without a timer holds the
  // builders while it is unrevealed; one with a timer holds them as long as IsBuilding says so,
  // revealed or not.
  return FirstBuilding(*this, [now = GetServerTime()](const HomebaseItemInstance& building) {
    return building.Timer() ? building.IsBuilding(now) : !building.Revealed();
  });
}

// Success means that no building holds the builders. Otherwise the first holder gives the reason,
// and later ones aren't looked at, even if theirs would differ.
ResponseStatus ProfileContents::ValidateBuildersStatus() const {
  const Building holder = GetFirstBuildingInConstruction();
  if (!holder) return ResponseStatus::Success;
  return holder->Revealed() ? ResponseStatus::BuildersAreBusy : ResponseStatus::BuildingNotRevealed;
}

// Uses the time passed in and doesn't read the clock, so the caller chooses the moment. One
// building whose builders are done is enough; with no buildings the answer is false.
bool ProfileContents::IsBuildersOver(Engine::DateTime currentTime) const {
  return std::ranges::any_of(Buildings,
                             [&](const Building& building) { return AreBuildersDone(*building, currentTime); });
}

}  // namespace Game
