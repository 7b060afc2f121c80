/*
 * Checks that the levels of items and buildings follow on from each other and that the recipes,
 * limits and prices around them keep pace. The fixture sorts levelled items into series, which the
 * first two tests walk from the lowest level up. The other tests go to the tables directly and
 * compare a row with the one before it, or with the recipe, research or price that belongs to it.
 */
#include <map>
#include <set>

#include "game/data/records/buildings/building_limit.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/shops/price_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/rows.h"
#include "game/data/tables/building_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/price_tables.h"
#include "game/data/tables/recipe_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/screens/buildings/level_gains.h"
#include "shipped_tables.h"

namespace Game {
namespace {

class ShippedLevels : public ShippedTables {
 protected:
  // GoogleTest builds a fixture anew for each test, so the series are sorted afresh each time. The
  // base class is constructed first, which lets Data() be used here.
  ShippedLevels() {
    for (BaseItemData* item : Data().Database.GetObjectsOfType<BaseItemData>()) {
      const int level = LevelOf(*item);
      // A level of 0 means that the class has no such column, or no number in it. Rows that share
      // a level are kept side by side, so that a duplicate can be reported. The inner map orders
      // by level, whatever the order of the rows in their tables.
      if (level > 0 && item->SubCategory() && !ClosesRun(*item, level)) series_[KeyOf(*item)][level].push_back(item);
    }
  }

  // Rows of one kind that differ by their level.
  using Key = std::tuple<const Engine::Class*, CategoryData*, Rarity>;
  using Series = std::map<int, std::vector<BaseItemData*>>;

  static int LevelOf(const BaseItemData& item) { return NumberIn(item, "Level"); }
  static int NumberIn(const BaseItemData& item, std::string_view column) {
    const Engine::Member* member = Engine::ClassOf(item)->FindMember(column);
    // Casting to a void pointer gives the address of the complete object, which is what the class
    // from ClassOf describes; that of a base within it may differ.
    return member ? member->Get(dynamic_cast<const void*>(&item)).To<int>().value_or(0) : 0;
  }
  static Key KeyOf(const BaseItemData& item) {
    const auto* upgradable = dynamic_cast<const IUpgradableItem*>(&item);
    // Items without a rarity share Rarity::None, so class and subcategory alone tell their series
    // apart.
    return {Engine::ClassOf(item), item.SubCategory(), upgradable ? upgradable->Rarity() : Rarity::None};
  }
  // See README.md on the weapons of enemies.
  static bool ClosesRun(const BaseItemData& item, int level) {
    // Such a row is left out of its series, so levels 1, 2, 3 and 50 are judged as a run from 1 to
    // 3, with neither a gap nor a higher last level.
    return level == 50 && dynamic_cast<const WeaponData*>(&item);
  }

  std::map<Key, Series> series_;
};

TEST_F(ShippedLevels, RiseByOneFromTheFirst) {
  for (const auto& [key, series] : series_) {
    int expected = dynamic_cast<UpgradeData*>(series.begin()->second.front()) ? 2 : 1;  // to that level
    for (const auto& [level, items] : series) {
      EXPECT_EQ(level, expected) << *items.front() << "the level before it is missing";
      EXPECT_EQ(items.size(), 1u) << *items.back() << "\"" << items.front()->ID() << "\" has this level already";
      // Going on from the level found reports a gap once: for 1, 2, 4, 5 the 4 fails against 3,
      // then 5 is expected and fits.
      expected = level + 1;
    }
    for (const auto& [level, items] : series) {
      if (dynamic_cast<HomebaseItemData*>(items.front())) continue;  // there it is that of the items it works on
      // NumberIn also gives 0 where the class has no such column, so 0 passes. Otherwise all rows
      // must state the last level of the series, not their own.
      const int highest = NumberIn(*items.front(), "MaxItemLevel");
      EXPECT_TRUE(highest == 0 || highest == series.rbegin()->first)
          << *items.front() << "MaxItemLevel is " << highest << ", the last row has level " << series.rbegin()->first;
    }
  }
}

TEST_F(ShippedLevels, TakeLongerTheHigherTheyAre) {
  for (const auto& [key, series] : series_) {
    int before = 0;
    for (const auto& [level, items] : series) {
      const auto* craftable = dynamic_cast<const ICraftableItem*>(items.front());
      // The class is part of the key, so if the first item can't be crafted, none of the series
      // can.
      if (!craftable) break;
      // Equal times pass; only a shorter one fails.
      EXPECT_GE(craftable->CraftingTime().Value, before) << *items.front() << "the level before it takes longer";
      before = craftable->CraftingTime().Value;
    }
  }
}

// Whoever works faster saves only a wait, which gems do too.
static int UnitsMadeAt(const MetaDataManagerComponent& data, const HomebaseItemData& building) {
  int units = 0;
  for (const TransformationData* recipe : *data.Recipes.TransformationData) {
    // The level must match exactly: recipes of lower levels aren't added in, so the units of two
    // levels can be compared directly.
    if (recipe->SubCategory() != building.SubCategory() || recipe->BuildingLevel() != building.Level()) continue;
    for (const auto& [product, quantity] : recipe->Output()) units += quantity;
  }
  return units;
}

TEST_F(ShippedLevels, OfBuildingsAllGiveSomething) {
  for (const HomebaseItemData* next : Data().Buildings.GetBuildings()) {
    const HomebaseItemData* level = Data().Buildings.GetBuildingBySubCategory(next->SubCategory(), next->Level() - 1);
    // One kind of gain is enough. The first level of a building has none before it and passes;
    // that test must stand first, since the others dereference level.
    EXPECT_TRUE(!level || !GainsOfNextLevel(*level, *next).empty() || next->MaxItemLevel() > level->MaxItemLevel() ||
                UnitsMadeAt(Data(), *next) > UnitsMadeAt(Data(), *level))
        << *next << "it gives no more than the level before it";
  }
}

TEST_F(ShippedLevels, OfTheHeadquartersLimitEachBuilding) {
  for (const HomebaseItemData* building : Data().Buildings.GetBuildings()) {
    int before = 1;
    // Limits belong to the subcategory, so a building is gone through once, from its row of level
    // 1; for its other rows the loop ends at once.
    for (int level = 1; building->Level() == 1 && level <= HighestHQLevel(); ++level) {
      const int limit = Data().Buildings.GetBuildingLimit(building->SubCategory(), level);
      EXPECT_GE(limit, before) << *building << "BuildingLimit has no row for headquarters level " << level
                               << ", or allows fewer than before (0 is any number)";
      // The next limit is measured against this one even after a failure: 2, 1, 1 fails once,
      // where it drops.
      before = limit;
    }
  }
}

template <class T>
bool HasRecipe(const Table<T>* table, const CategoryData* subCategory, int level) {
  return FindRow(table, [=](const T& row) { return row.SubCategory() == subCategory && row.Level() == level; });
}

TEST_F(ShippedLevels, HaveRecipesToRepairRecycleAndUpgradeThem) {
  for (const UsableItemData* item : Data().Database.GetObjectsOfType<UsableItemData>()) {
    const int level = item->Level();
    EXPECT_TRUE(!item->IsRepairable() || HasRecipe(Data().Recipes.repairData, item->RepairRecipeSubCategory(), level))
        << *item << "RepairData has no row of its level";
    EXPECT_TRUE(!item->IsRecyclable() || HasRecipe(Data().Recipes.recycleData, item->RecycleRecipeSubCategory(), level))
        << *item << "RecycleData has no row of its level";
    // An upgrade row bears the level that it leads to: an item of level 4 needs the row with level
    // 4. Nothing leads to level 1.
    EXPECT_TRUE(!item->IsUpgradable() || level == 1 ||
                HasRecipe(Data().Recipes.UpgradeData, item->UpgradeRecipeSubCategory(), level))
        << *item << "UpgradeData has no row that leads to its level";
  }
}

// Players make common weapons, at the level that they have researched.
TEST_F(ShippedLevels, OfWeaponsCanBeResearched) {
  const CategoryDefinitionData& roles = *Data().CategoryDefinitions;
  for (const WeaponData* weapon : *Data().Items.weaponData) {
    // Weapons outside these conditions pass without a look at the research table.
    const bool isMade = IsCategory(roles.Weapon(), weapon->Category()) && weapon->Rarity() == Rarity::Common &&
                        !IsCategory(roles.Punch(), weapon->SubCategory());
    EXPECT_TRUE(!isMade || Data().Recipes.GetResearchByCategory(weapon->SubCategory(), weapon->Level()))
        << *weapon << "ResearchData has no row for it";
  }
}

// Or a workbench and a smithy would make iron of nothing.
TEST_F(ShippedLevels, OfWeaponsAreWorthLessInPiecesThanTheyCost) {
  for (const WeaponData* weapon : *Data().Items.weaponData) {
    const RecycleData* pieces = FindRow(Data().Recipes.recycleData, [&](const RecycleData& row) {
      return row.SubCategory() == weapon->RecycleRecipeSubCategory() && row.Level() == weapon->Level();
    });
    // Without pieces or without a recipe there are no two values to compare.
    if (!pieces || weapon->Recipe().empty()) continue;
    float cost = 0, gain = 0;
    for (const auto& [resource, quantity] : weapon->Recipe()) {
      cost += resource->HCValue() * static_cast<float>(quantity);
    }
    for (size_t place = 0; place < pieces->OutputResources().size(); ++place) {
      const ResourceData& resource = *Data().Resources.GetResource(pieces->OutputResources()[place]);
      // Resources and quantities are parallel lists, joined by their place. The highest quantity
      // is taken, so the luckiest result counts: a recipe of 10 units worth 0.5 costs 5, and up to
      // 8 units back give 4, which passes; 10 would give 5 and fail.
      gain += resource.HCValue() * static_cast<float>(pieces->OutputQtyMax()[place]);
    }
    EXPECT_LT(gain, cost) << *weapon << "recycling it pays for more than another one";
  }
}

TEST_F(ShippedLevels, CostGemsAsTheCurvesSay) {
  const TimeHCCost* before = nullptr;
  for (const TimeHCCost* point : *Data().Prices.timeHCCostData) {
    // The first row has none before it to be compared with.
    if (before) {
      EXPECT_GT(point->TotalTime().Value, before->TotalTime().Value) << *point << "the rows must rise by time";
      EXPECT_GT(point->SkipCost(), before->SkipCost()) << *point << "more time can't be cheaper";
    }
    before = point;
  }
  for (ICraftableItem* item : Data().Database.GetObjectsOfType<ICraftableItem>()) {
    if (!item->IsCraftable()) continue;
    const int price = std::max(1, Data().Prices.GetMissingResourcesCost(item->Recipe()) +
                                      Data().Prices.SkipTimerHCCost(item->CraftingTime().Value));
    // The tolerance is a tenth, rounded down, but at least 1: a price of 85 admits 77 to 93, a
    // price of 5 admits 4 to 6.
    EXPECT_NEAR(item->InstantCost(), price, std::max(1, price / 10))
        << dynamic_cast<OverridableData&>(*item) << "its InstantCost is far from the price of its recipe and time";
  }
}

}  // namespace
}  // namespace Game
