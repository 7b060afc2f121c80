/*
 * Works out which buildings, research and store tabs the player is offered. Recipes and research
 * are sequences that build their list anew at the start of each walk: FirstOfEachSubCategory picks
 * one row for each subcategory, the player's facts are added, and the result is sorted. The sorts
 * are stable, so items with equal keys keep the order of the step before. These sequences hold a
 * pointer to the component and must not be walked after it is gone. Stores come back as a finished
 * vector.
 */
#include <algorithm>
#include <tuple>

#include "engine/base/text.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/building_item_data.h"
#include "game/data/records/category_definition_data.h"
#include "game/data/records/homebase_item_data.h"
#include "game/data/records/research_data.h"
#include "game/data/records/store_info_data.h"

namespace Game {

// A list that is made when a walk through it begins.
template <class MakeList>
static auto MadeAtEachWalk(MakeList makeList) {
  using Item = std::invoke_result_t<MakeList>::value_type;
  // The list maker is a parameter and not a capture: a coroutine copies its parameters into its
  // own frame, while captures stay in the lambda object, which may be gone when the walk goes on.
  return Sequence(
      [](MakeList makeList) -> Walk<Item> {
        const std::vector<Item> items = makeList();
        for (const Item& item : items) co_yield item;
      },
      makeList);
}

// Of each subcategory the row that needs the lowest headquarters level, among those that pass the test. They come in
// the order in which the subcategories were made.
template <class T, class Test>
static std::vector<T*> FirstOfEachSubCategory(const Table<CategoryData>& subCategories, const Table<T>* table,
                                              Test test) {
  std::unordered_map<const CategoryData*, T*> firsts;
  for (T* row : AllRows(table)) {
    if (!row->SubCategory() || !test(*row)) continue;
    // A reference into the map: a new subcategory starts with null, and the assignment below fills
    // its entry directly.
    T*& first = firsts[row->SubCategory()];
    // With equal levels the earlier row stays: of rows that need 5, 3 and 3, the second is kept.
    if (!first || row->HQLevel() < first->HQLevel()) first = row;
  }
  std::vector<T*> rows;
  // Walking the subcategories gives a fixed order, which the unordered map doesn't have.
  for (const CategoryData* subCategory : subCategories) {
    const auto first = firsts.find(subCategory);
    if (first != firsts.end()) rows.push_back(first->second);
  }
  return rows;
}

Sequence<BuildingItemData> MetaDataManagerComponent::GetAvailableRecipes() const {
  return MadeAtEachWalk([this] {
    std::vector<HomebaseItemData*> buildings = FirstOfEachSubCategory(
        categoryData, buildingData, [](const HomebaseItemData& row) { return row.Enabled() && row.Level() == 1; });
    // This order decides between items whose keys are equal in the later sort.
    std::ranges::stable_sort(buildings, [](const HomebaseItemData* a, const HomebaseItemData* b) {
      return Engine::CompareForPeople(a->SubCategory()->ID(), b->SubCategory()->ID()) < 0;
    });

    std::vector<BuildingItemData> items;
    for (HomebaseItemData* building : buildings) {
      const BuildingLimits limits = GetBuildingLimits(building->SubCategory());
      // A building at its limit is left out: 2 of 2 is dropped, 1 of 2 stays.
      if (limits.CurrentCount >= limits.MaximumLimit) continue;
      // A building that needs a higher headquarters level is still listed; the last argument only
      // records whether the level is reached.
      items.emplace_back(building, limits, PlayerFacts().HQLevel() >= building->HQLevel());
    }
    std::ranges::stable_sort(items, {}, [](const BuildingItemData& item) {
      // Tuples compare from left to right and false comes before true, so within one headquarters
      // level the buildable items lead, those with the lowest count first.
      return std::tuple(item.Building()->HQLevel(), !item.IsBuildable(), item.CurrentCount());
    });
    return items;
  });
}

Sequence<ResearchItemData> MetaDataManagerComponent::GetAvailableResearch() const {
  // Read once, when the sequence is made; the other facts are read again at each walk.
  const int armoryLevel = PlayerFacts().GetBuildingLevel(CategoryDefinitions->Armory());
  return MadeAtEachWalk([this, armoryLevel] {
    const auto isNext = [&](const ResearchData& research) {
      return research.Enabled() && research.ArmoryLevel() > 0 &&
             !IsCategory(CategoryDefinitions->Punch(), research.SubCategory()) &&
             research.Level() == PlayerFacts().GetWeaponUnlockLevel(research.SubCategory()) + 1;
    };
    std::vector<ResearchItemData> items;
    for (ResearchData* research : FirstOfEachSubCategory(categoryData, researchData, isNext)) {
      items.push_back({.Research = research,
                       .HasHQLevel = PlayerFacts().HQLevel() >= research->HQLevel(),
                       .HasArmoryLevel = armoryLevel >= research->ArmoryLevel()});
    }
    std::ranges::stable_sort(
        items, {}, [](const ResearchItemData& item) { return std::tuple(item.Research->HQLevel(), !item.HasHQLevel); });
    return items;
  });
}

std::vector<StoreInfoData*> MetaDataManagerComponent::GetAvailableStores() const {
  std::vector<StoreInfoData*> tabs = FindRows(stores, [](const StoreInfoData& tab) { return tab.Enabled(); });
  // Tabs with the same OrderID keep the order in which FindRows gave them.
  std::ranges::stable_sort(tabs, {}, &StoreInfoData::OrderID);
  return tabs;
}

}  // namespace Game
