#include "game/data/player_facts.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/building_tables.h"
#include "game/data/tables/recipe_tables.h"
#include "game/items/usable_item_instance.h"
#include "table_fixture.h"

namespace Game {
namespace {

struct OwnedBuilding : IOwnedBuilding {
  CategoryData* SubCategory() const override { return subCategory; }
  int Level() const override { return 1; }
  bool Revealed() const override { return true; }
  bool IsBuilding(Engine::DateTime) const override { return false; }

  CategoryData* subCategory = nullptr;
};

class RecipeLookups : public TableFixture {};

TEST_F(RecipeLookups, FollowTheItem) {
  Ship("ResourceData", R"([
      {"ID": "Sword_02", "Category": "Weapon", "SubCategory": "Sword", "Level": "2",
       "RepairRecipeSubCategory": "Blades", "RecycleRecipeSubCategory": "Scrap"},
      {"ID": "Sword_03", "Category": "Weapon", "SubCategory": "Sword", "Level": "3",
       "UpgradeRecipeSubCategory": "Blades"},
      {"ID": "Rope", "Level": "2"}])");
  Ship("RepairData", R"([{"Level": "2"}, {"SubCategory": "Blades", "Level": "1"},
                         {"SubCategory": "Blades", "Level": "2", "Enabled": "False"}])");
  Ship("RecycleData", R"([{"SubCategory": "Blades", "Level": "2"}, {"SubCategory": "Scrap", "Level": "2"}])");
  Ship("UpgradeData", R"([{"SubCategory": "Blades", "Level": "2"}, {"SubCategory": "Blades", "Level": "3"}])");
  Database& database = Initialized();
  database.GetTable<ResourceData>("ResourceData");
  metaData_->Recipes.repairData = database.GetTable<RepairData>("RepairData");
  metaData_->Recipes.recycleData = database.GetTable<RecycleData>("RecycleData");
  metaData_->Recipes.UpgradeData = database.GetTable<UpgradeData>("UpgradeData");
  const auto make = [&](const char* id) {
    return UsableItemInstance::Make<UsableItemInstance>(*database.GetObjectAs<ResourceData>(id), 1);
  };

  const auto sword = make("Sword_02");
  EXPECT_EQ(metaData_->Recipes.GetRepairData(*sword), (*metaData_->Recipes.repairData)[2]);
  EXPECT_EQ(metaData_->Recipes.GetRecycleData(*sword), (*metaData_->Recipes.recycleData)[1]);
  EXPECT_EQ(metaData_->Recipes.GetUpgradeItemData(*sword), (*metaData_->Recipes.UpgradeData)[1]);
  EXPECT_EQ(metaData_->Recipes.GetUpgradeItemData(*make("Sword_03")), nullptr) << "it has reached its last level";
  EXPECT_EQ(metaData_->Recipes.GetRepairData(*make("Rope")), nullptr)
      << "nor does it take the recipe without a subcategory";
  EXPECT_EQ(metaData_->Recipes.GetRepairData(UsableItemInstance()), nullptr) << "its record is gone";
}

TEST_F(RecipeLookups, FollowTheBuilding) {
  Ship("TransformationData", R"([{"SubCategory": "Sawmill"}, {"SubCategory": "Forge"}, {"SubCategory": "Sawmill"}])");
  metaData_->Recipes.TransformationData = Initialized().GetTable<TransformationData>("TransformationData");
  const auto countOf = [&](const IOwnedBuilding* building) {
    return std::ranges::distance(metaData_->Recipes.GetTransformationData(building));
  };
  OwnedBuilding sawmill;
  sawmill.subCategory = metaData_->GetCategory("Sawmill");
  EXPECT_EQ(countOf(&sawmill), 2);
  EXPECT_EQ(countOf(nullptr), 3);
}

TEST_F(RecipeLookups, FindBuildingsByIdentifierAndByTheNameThatIsShown) {
  ShipTexts("EN", R"({"Wall": "Palisade"})");
  Ship("BuildingData", R"([{"SubCategory": "Wall", "Category": "Structure", "Level": "1", "Enabled": "False"},
                           {"Level": "1"}, {"SubCategory": "Wall", "Category": "Structure", "Level": "1"}])");
  EXPECT_EQ(metaData_->Buildings.GetBuildingBySubCategory("Wall", 1), nullptr) << "before the load";
  metaData_->Buildings.buildingData = Initialized().GetTable<HomebaseItemData>("BuildingData");
  HomebaseItemData* wall = (*metaData_->Buildings.buildingData)[2];
  EXPECT_EQ(metaData_->Buildings.GetBuildingBySubCategory("Wall", 1), wall);
  EXPECT_EQ(metaData_->Buildings.GetBuildingBySubCategory("Palisade", 1), wall);
  EXPECT_EQ(metaData_->Buildings.GetBuildingBySubCategory(metaData_->GetCategory("Wall"), 1), wall);
  EXPECT_EQ(metaData_->Buildings.GetBuildingByCategory("Structure", 1), wall);
  EXPECT_EQ(metaData_->Buildings.GetBuildingByCategory(metaData_->GetCategory("Structure"), 1), wall);
  EXPECT_EQ(metaData_->Buildings.GetBuildingBySubCategory("Wall", 2), nullptr);
  EXPECT_EQ(metaData_->Buildings.GetBuildingDataBySubCategory(metaData_->GetCategory("Wall")).size(), 2u);
}

}  // namespace
}  // namespace Game
