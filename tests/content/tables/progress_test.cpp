/*
 * Simulates a player's progress one headquarters level at a time and checks that costs met at a
 * level can be paid with what is within reach by then. Progress keeps the found resources, the
 * opened regions and the standing building of each subcategory; Exhaust() grows these until
 * nothing more changes, and Obstacle() judges a cost against them. The fixture alternates
 * Exhaust() with its checks in rising order of level, since the state carries over from one level
 * to the next and never shrinks.
 */
#include <map>
#include <set>

#include "game/data/records/buildings/building_limit.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/buildings/storage_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/world/encounter_data.h"
#include "game/data/records/world/encounter_spawnable_entity_data.h"
#include "game/data/records/world/encounter_type_data.h"
#include "game/data/records/world/loot_table_data.h"
#include "game/data/records/world/map_region_data.h"
#include "game/data/rows.h"
#include "game/data/tables/building_tables.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/recipe_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/items/loot/loot_tables.h"
#include "shipped_tables.h"

namespace Game {
namespace {

// Plays the game without waiting and without luck: who can get a resource at all, gets as much as can be stored.
class Progress {
 public:
  explicit Progress(MetaDataManagerComponent& data) : data_(data) {}

  // Opens, gathers, builds and makes all that the headquarters' level allows.
  void Exhaust(int hqLevel) {
    hqLevel_ = hqLevel;
    size_t before;
    // Each kind of gain can make another possible: a region yields a resource, which pays for a
    // building, whose product opens another region. So the passes repeat until one of them adds
    // nothing.
    do {
      before = Reached();
      for (const MapRegionData* region : data_.WorldMap.GetRegions()) TryToOpen(*region);
      for (const HomebaseItemData* building : data_.Buildings.GetBuildings()) TryToBuild(*building);
      // Work() adds only to resources_, so buildings_ can be walked here while it runs.
      for (const auto& [subCategory, building] : buildings_) Work(*building);
    } while (Reached() > before);
  }

  // Only the highest level of a subcategory is kept, so the row of level 2 still counts as built
  // when level 3 stands.
  bool HasBuilt(const HomebaseItemData& building) const { return LevelOf(building.SubCategory()) >= building.Level(); }
  bool HasOpened(const MapRegionData& region) const { return regions_.contains(region.ID()); }
  // Gives 0 for a subcategory that has no building yet, which makes level 1 the next one to build.
  int LevelOf(CategoryData* subCategory) const {
    const auto building = buildings_.find(subCategory);
    return building == buildings_.end() ? 0 : building->second->Level();
  }
  // What stands in the way of a cost; empty when it can be paid.
  std::string Obstacle(const ResourceList& cost) const {
    // Reports the first hindrance only. Each resource is weighed by itself against the room for
    // it; nothing is used up, so paying one cost never makes another unpayable.
    for (const auto& [resource, quantity] : cost) {
      if (!resources_.contains(resource->ID())) return resource->ID() + " can't be found";
      if (quantity > RoomFor(*resource)) return "so much " + resource->ID() + " can't be stored";
    }
    return {};
  }

 private:
  // Measures progress as one number that only grows. Levels are added up because an upgrade from 2
  // to 3 replaces an entry of buildings_ and leaves its size as it was.
  size_t Reached() const {
    size_t levels = 0;
    for (const auto& [subCategory, building] : buildings_) levels += building->Level();
    return levels + regions_.size() + resources_.size();
  }

  // A region opens when the Well's level reaches its radar level and both its own cost and that of
  // exploring its lowest encounter level can be paid.
  void TryToOpen(const MapRegionData& region) {
    if (region.RadarLevel() > LevelOf(data_.CategoryDefinitions->Well()) || !Obstacle(region.Cost()).empty()) return;
    if (!Obstacle(data_.Encounters.GetExploreCost(region.MinEncounterLevel())).empty()) return;
    // The insertion fails for a region that is already open, so its modules are plundered only
    // once.
    if (!regions_.insert(region.ID()).second) return;
    for (const EncounterTypeData* module : data_.Encounters.GetModulesTypeData()) {
      if (module->Biome() == BiomeOf(region)) Plunder(*module);
    }
  }
  // A region looks like the encounters that have their fixed places there.
  BiomeType BiomeOf(const MapRegionData& region) const {
    const EncounterData* encounter = FindRow(data_.Encounters.encounterData,
                                             [&](const EncounterData& row) { return row.RegionID() == region.ID(); });
    // Without an encounter of its own the region counts as Any, which matches only modules whose
    // biome is Any too, as the caller compares for equality.
    return encounter ? encounter->Biome() : BiomeType::Any;
  }
  // Follows the names from table to table: a population of the module is the ID of spawner rows,
  // each of these names a spawnable entity, and the entity names the loot to find.
  void Plunder(const EncounterTypeData& module) {
    const std::vector<std::string> populations = PopulationsOf(module);
    for (const LootTableSpawnerData* place : data_.Database.GetObjectsOfType<LootTableSpawnerData>()) {
      if (std::ranges::find(populations, place->ID()) == populations.end()) continue;
      for (const EncounterSpawnableEntityData* entity : data_.Encounters.GetEncountersSpawnableEntitiesData()) {
        if (entity->ID() == place->EncounterSpawnableEntityID()) Find(entity->LootTable());
      }
    }
  }
  // Takes each item that the loot can yield, however small its chance. A meta table may lead to
  // another, which is followed by recursion, so the tables must not lead back to themselves.
  void Find(const std::string& loot) {
    for (const MetaLootTableData* meta : data_.Loot.GetMetaLootTables(loot)) {
      if (data_.Loot.IsMetaLootTable(meta->TableID())) Find(meta->TableID());
      for (const LootTableData* row : data_.Loot.GetLootTable(meta->TableID())) {
        if (row->Item()) resources_.insert(row->Item()->ID());
      }
    }
  }

  void TryToBuild(const HomebaseItemData& building) {
    // Levels can't be skipped: with level 2 standing, only the row of level 3 is considered.
    const bool isNext = building.Level() == LevelOf(building.SubCategory()) + 1;
    if (isNext && building.HQLevel() <= hqLevel_ && Obstacle(building.Recipe()).empty()) {
      const bool isHeadquarters = building.SubCategory() == data_.CategoryDefinitions->HQ();
      // At level 0 the limit is still 1, so the first headquarters can be built then if its row
      // allows it. From there on the headquarters may not outgrow the level being played.
      if (!isHeadquarters || building.Level() <= std::max(1, hqLevel_)) buildings_[building.SubCategory()] = &building;
    }
  }
  // Amounts and hours don't matter, only that a resource can be had. Recipes of the building's
  // present level are tried; what was made at lower levels stays in resources_.
  void Work(const HomebaseItemData& building) {
    for (const auto& [resource, hourly] : building.HourlyProductionResources()) resources_.insert(resource->ID());
    for (const TransformationData* recipe : *data_.Recipes.TransformationData) {
      if (recipe->SubCategory() != building.SubCategory() || recipe->BuildingLevel() != building.Level()) continue;
      if (!Obstacle(recipe->Recipe()).empty()) continue;
      for (const auto& [resource, quantity] : recipe->Output()) resources_.insert(resource->ID());
    }
  }

  // Currencies are kept by buildings; all else fills the slots of the backpack, and of the stash once it stands.
  int RoomFor(const ResourceData& resource) const {
    const CategoryDefinitionData& roles = *data_.CategoryDefinitions;
    if (resource.SubCategory() == roles.HardCurrency() || resource.SubCategory() == roles.FactionCurrency()) {
      // No limit applies to these two, so a cost in them fails only if the currency can't be found
      // at all.
      return std::numeric_limits<int>::max();
    }
    int room = 0;
    if (resource.ItemType() == EItemType::SoftCurrency) {
      // Capacities of the standing buildings add up: one that holds 500 and another that holds 300
      // make room for 800.
      for (const auto& [subCategory, building] : buildings_) {
        for (const auto& [stored, quantity] : building->ResourceCapacity()) {
          if (stored == resource.SubCategory()) room += quantity;
        }
      }
      return room;
    }
    for (const StorageData* storage : *data_.Buildings.StorageData) {
      const bool isOpen = storage->Type() == InventoryType::backpack ||
                          (storage->Type() == InventoryType::stash && LevelOf(roles.Stash()) > 0);
      // Counts slots, which become an amount below: 20 slots in the backpack and 10 in the stash,
      // with stacks of 50, hold 1500.
      if (isOpen && storage->Category() == resource.Category()) room += storage->DefaultCapacity();
    }
    return room * resource.MaximumStack();
  }

  MetaDataManagerComponent& data_;
  int hqLevel_ = 0;
  std::set<std::string> resources_;
  std::set<std::string> regions_;
  std::map<CategoryData*, const HomebaseItemData*> buildings_;
};

class ShippedProgress : public ShippedTables {
 protected:
  void ExpectToPay(const OverridableData& row, const ResourceList& cost) const {
    const std::string obstacle = progress_.Obstacle(cost);
    EXPECT_TRUE(obstacle.empty()) << row << "at headquarters level " << hqLevel_ << " " << obstacle;
  }
  // Checks the costs of craftable items, regions, upgrades and transformations, leaving out those
  // that the present levels still lock.
  void ExpectToPayAll() const {
    for (ICraftableItem* item : Data().Database.GetObjectsOfType<ICraftableItem>()) {
      // A cast to a reference throws when it fails, so a craftable item that isn't upgradable ends
      // the test with an exception.
      const auto& needs = dynamic_cast<const IUpgradableItem&>(*item);
      const bool isOneOfSeries = dynamic_cast<const UsableItemData*>(item) && needs.Level() > 1;  // of one recipe
      if (needs.HQLevel() <= hqLevel_ && !isOneOfSeries) {
        ExpectToPay(dynamic_cast<const OverridableData&>(*item), item->Recipe());
      }
    }
    for (const MapRegionData* region : Data().WorldMap.GetRegions()) {
      // The cost of exploring isn't looked at here; a region that stays shut because of it is
      // reported at the end of the test.
      if (region->RadarLevel() <= LevelOf(Data().CategoryDefinitions->Well())) ExpectToPay(*region, region->Cost());
    }
    for (const UpgradeData* upgrade : *Data().Recipes.UpgradeData) {
      const int smithy = LevelOf(Data().CategoryDefinitions->Gunsmith());
      if (upgrade->BuildingLevel() <= smithy && MayHaveOneFor(*upgrade)) {
        ExpectToPay(*upgrade, upgrade->RecipeResources());
      }
    }
    for (const TransformationData* recipe : *Data().Recipes.TransformationData) {
      // Recipes of lower building levels are included, unlike in Work(), which tries those of the
      // present level only.
      if (recipe->BuildingLevel() <= LevelOf(recipe->SubCategory())) ExpectToPay(*recipe, recipe->Recipe());
    }
  }
  int LevelOf(CategoryData* building) const { return progress_.LevelOf(building); }
  // An upgrade matters only once some item that uses its recipe is within the headquarters' level.
  bool MayHaveOneFor(const UpgradeData& upgrade) const {
    return std::ranges::any_of(*Data().Items.EquipementData, [&](const UsableItemData* item) {
      return item->UpgradeRecipeSubCategory() == upgrade.SubCategory() && item->HQLevel() <= hqLevel_;
    });
  }

  Progress progress_{Data()};
  int hqLevel_ = 0;
};

// It stops at the first level with a fault: what comes later suffers from the same.
TEST_F(ShippedProgress, NeverAsksForWhatCannotBeHadYet) {
  for (; hqLevel_ <= HighestHQLevel() && !HasFailure(); ++hqLevel_) {
    // Must come before the check, which judges costs by what has been reached at this level.
    progress_.Exhaust(hqLevel_);
    ExpectToPayAll();
  }
  // After an early stop the later buildings and regions were never tried, and reporting them would
  // bury the real fault.
  if (HasFailure()) return;
  for (const HomebaseItemData* building : Data().Buildings.GetBuildings()) {
    EXPECT_TRUE(progress_.HasBuilt(*building)) << *building << "nobody ever gets to build it";
  }
  for (const MapRegionData* region : Data().WorldMap.GetRegions()) {
    EXPECT_TRUE(progress_.HasOpened(*region)) << *region << "nobody ever gets there";
  }
}

}  // namespace
}  // namespace Game
