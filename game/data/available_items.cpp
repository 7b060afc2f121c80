/*
 * Works out what the player can be offered to build, research, craft and browse. Apart from the
 * stores, each list takes the rows of a table that pass a test, keeps one for each subcategory,
 * notes whether the player's levels suffice, and sorts the result. These lists are sequences that
 * are worked out anew at each walk, so they follow the player's progress. The levels of armory and
 * workbench are the exception: they are read when the sequence is asked for and stay fixed in it.
 */
#include "game/data/available_items.h"

#include <algorithm>
#include <tuple>

#include "engine/base/text.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/buildings/building_item_data.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/buildings/research_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/shops/store_info_data.h"
#include "game/data/records/weapons/weapon_item_data.h"
#include "game/data/tables/building_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/price_tables.h"
#include "game/data/tables/recipe_tables.h"

namespace Game {

// A list that is made when a walk through it begins.
template <class MakeList>
static auto MadeAtEachWalk(MakeList makeList) {
  using Element = std::invoke_result_t<MakeList>::value_type;
  // The lambda is a coroutine and gets makeList as a parameter, not as a capture: parameters are
  // copied into the coroutine's frame, while captures stay in the lambda object and could be gone
  // before the walk ends.
  return Sequence(
      [](MakeList makeList) -> Walk<Element> {
        const std::vector<Element> items = makeList();
        for (const Element& item : items) co_yield item;
      },
      makeList);
}

// Of each subcategory the row that needs the lowest headquarters level, among those that pass the test. They come in
// the order in which the subcategories were made.
template <class T, class Test>
static std::vector<T*> FirstOfEachSubCategory(const Table<T>* table, Test test) {
  std::unordered_map<const CategoryData*, T*> firsts;
  for (T* row : AllRows(table)) {
    if (!row->SubCategory() || !test(*row)) continue;
    // A new subcategory starts with a null pointer here, which the next line takes as no row yet.
    T*& first = firsts[row->SubCategory()];
    // Among equal levels the earlier row stays: of rows that need 3, 2 and 2 the second is kept.
    if (!first || row->HQLevel() < first->HQLevel()) first = row;
  }
  std::vector<T*> rows;
  // The map has no dependable order, so the rows are gathered along the table of categories.
  for (const CategoryData* subCategory : MetaData().categoryData) {
    const auto first = firsts.find(subCategory);
    if (first != firsts.end()) rows.push_back(first->second);
  }
  return rows;
}

// A building above the player's headquarters level still gets an item; the level only decides the
// last argument.
BuildingItemData GetRecipe(HomebaseItemData& building) {
  return {&building, MetaData().Buildings.GetBuildingLimits(building.SubCategory()),
          PlayerFacts().HQLevel() >= building.HQLevel()};
}

Sequence<BuildingItemData> GetAvailableRecipes() {
  return MadeAtEachWalk([] {
    std::vector<HomebaseItemData*> buildings =
        FirstOfEachSubCategory(MetaData().Buildings.buildingData,
                               [](const HomebaseItemData& row) { return row.Enabled() && row.Level() == 1; });
    // This order by ID survives below wherever the second sort finds a tie, because that sort is
    // stable. Swapping the two would lose it.
    std::ranges::stable_sort(buildings, [](const HomebaseItemData* a, const HomebaseItemData* b) {
      return Engine::CompareForPeople(a->SubCategory()->ID(), b->SubCategory()->ID()) < 0;
    });

    std::vector<BuildingItemData> items;
    for (HomebaseItemData* building : buildings) {
      const BuildingItemData item = GetRecipe(*building);
      // Buildings that have reached their limit are left out altogether, unlike those that only
      // need a higher level.
      if (item.CurrentCount() < item.MaximumLimit()) items.push_back(item);
    }
    std::ranges::stable_sort(items, {}, [](const BuildingItemData& item) {
      // False sorts before true, so within one headquarters level the buildable ones come first,
      // then those of which the player has fewer.
      return std::tuple(item.Building()->HQLevel(), !item.IsBuildable(), item.CurrentCount());
    });
    return items;
  });
}

Sequence<ResearchItemData> GetAvailableResearch() {
  // Read once, outside the lambda: later walks through the same sequence still use this level.
  const int armoryLevel = PlayerFacts().GetBuildingLevel(CategoryRoles().Armory());
  return MadeAtEachWalk([armoryLevel] {
    const IPlayerFacts& player = PlayerFacts();
    const auto isNext = [&](const ResearchData& research) {
      return research.Enabled() && research.ArmoryLevel() > 0 &&
             !IsCategory(CategoryRoles().Punch(), research.SubCategory()) &&
             research.Level() == player.GetWeaponUnlockLevel(research.SubCategory()) + 1;
    };
    std::vector<ResearchItemData> items;
    for (ResearchData* research : FirstOfEachSubCategory(MetaData().Recipes.researchData, isNext)) {
      // Levels that the player lacks don't remove the research; they are noted in the two flags.
      items.push_back({.Research = research,
                       .HasHQLevel = player.HQLevel() >= research->HQLevel(),
                       .HasArmoryLevel = armoryLevel >= research->ArmoryLevel()});
    }
    std::ranges::stable_sort(
        items, {}, [](const ResearchItemData& item) { return std::tuple(item.Research->HQLevel(), !item.HasHQLevel); });
    return items;
  });
}

// The level of the player's blueprint; without one the weapon is made at its first level.
static bool IsUnlocked(const WeaponData& weapon, const IPlayerFacts& player) {
  // Both 0 and 1 select the row of level 1, and 4 selects that of level 4 alone.
  return weapon.Level() == std::max(player.GetWeaponUnlockLevel(weapon.SubCategory()), 1);
}

// The caller chooses which level counts: that of the headquarters for weapons, that of the
// workbench for tools. Either is compared with the HQLevel of the row.
static std::vector<WeaponItemData> MakeItems(const std::vector<WeaponData*>& weapons, int buildableLevel) {
  std::vector<WeaponItemData> items;
  for (WeaponData* weapon : weapons) items.emplace_back(weapon, buildableLevel >= weapon->HQLevel());
  std::ranges::stable_sort(
      items, {}, [](const WeaponItemData& item) { return std::tuple(item.Weapon()->HQLevel(), !item.IsBuildable()); });
  return items;
}

Sequence<WeaponItemData> GetAvailableWeapons() {
  return MadeAtEachWalk([] {
    const IPlayerFacts& player = PlayerFacts();
    const CategoryDefinitionData& roles = CategoryRoles();
    const auto canBeCrafted = [&](const WeaponData& weapon) {
      return weapon.Enabled() && weapon.Rarity() == Rarity::Common && !IsCategory(roles.Startup(), weapon.Category()) &&
             !IsCategory(roles.EnemyWeapon(), weapon.Category()) && !IsCategory(roles.Punch(), weapon.SubCategory()) &&
             IsUnlocked(weapon, player);
    };
    return MakeItems(FirstOfEachSubCategory(MetaData().Items.weaponData, canBeCrafted), player.HQLevel());
  });
}

// While it is being built, or waits for the player to see it, a workbench works as it did a level before.
static int FindWorkbenchLevel(const CategoryDefinitionData& roles) {
  const IPlayerFacts& player = PlayerFacts();
  const IOwnedBuilding* workbench = player.FindBuilding(roles.Workbench());
  if (!workbench) return 0;
  const bool isReady = workbench->Revealed() && !workbench->IsBuilding(player.GetServerTime());
  // A workbench on its way to level 3 counts as 2, and one being built for the first time as 0,
  // the same as having none.
  return isReady ? workbench->Level() : std::max(workbench->Level() - 1, 0);
}

Sequence<WeaponItemData> GetAvailableTools() {
  // The workbench is looked up when the sequence is made, so one that is finished later shows only
  // in a new sequence.
  return MadeAtEachWalk([workbenchLevel = FindWorkbenchLevel(CategoryRoles())] {
    const IPlayerFacts& player = PlayerFacts();
    const CategoryDefinitionData& roles = CategoryRoles();
    const auto canBeCrafted = [&](const WeaponData& item) {
      // A tool passes by its category alone; being enabled and having the right level are asked of
      // consumables only.
      return IsCategory(roles.Tool(), item.Category()) ||
             (IsCategory(roles.Consumable(), item.Category()) && item.Enabled() && IsUnlocked(item, player));
    };
    return MakeItems(FirstOfEachSubCategory(MetaData().Items.weaponData, canBeCrafted), workbenchLevel);
  });
}

std::vector<StoreInfoData*> GetAvailableStores() {
  std::vector<StoreInfoData*> tabs =
      FindRows(MetaData().Prices.stores, [](const StoreInfoData& tab) { return tab.Enabled(); });
  // Tabs with the same OrderID keep the order in which FindRows gave them. The result is a plain
  // list and doesn't change afterwards.
  std::ranges::stable_sort(tabs, {}, &StoreInfoData::OrderID);
  return tabs;
}

}  // namespace Game
