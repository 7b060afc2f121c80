#include "game/data/player_facts.h"
#include "game/data/records/homebase_item_data.h"
#include "game/data/records/recipe_data.h"
#include "game/data/records/resource_data.h"
#include "table_fixture.h"

namespace Game {
namespace {

struct OwnedItem : IOwnedItem {
  UsableItemData* Data() const override { return data; }
  UsableItemData* NextData() const override { return next; }
  int Level() const override { return level; }

  UsableItemData* data = nullptr;
  UsableItemData* next = nullptr;
  int level = 0;
};

struct OwnedBuilding : IOwnedBuilding {
  CategoryData* SubCategory() const override { return subCategory; }
  int Level() const override { return 1; }
  bool Revealed() const override { return true; }
  bool IsBuilding(Engine::DateTime) const override { return false; }

  CategoryData* subCategory = nullptr;
};

class RecipeLookups : public TableFixture {};

TEST_F(RecipeLookups, FollowTheItem) {
  Ship("Items", R"([{"Level": "2", "RepairRecipeSubCategory": "Blades", "RecycleRecipeSubCategory": "Scrap"},
                    {"Level": "3", "UpgradeRecipeSubCategory": "Blades"}, {"Level": "2"}])");
  Ship("RepairData", R"([{"Level": "2"}, {"SubCategory": "Blades", "Level": "1"},
                         {"SubCategory": "Blades", "Level": "2", "Enabled": "False"}])");
  Ship("RecycleData", R"([{"SubCategory": "Blades", "Level": "2"}, {"SubCategory": "Scrap", "Level": "2"}])");
  Ship("UpgradeData", R"([{"SubCategory": "Blades", "Level": "2"}, {"SubCategory": "Blades", "Level": "3"}])");
  Database& database = Initialized();
  const Table<ResourceData>& items = *database.GetTable<ResourceData>("Items");
  metaData_->repairData = database.GetTable<RepairData>("RepairData");
  metaData_->recycleData = database.GetTable<RecycleData>("RecycleData");
  metaData_->UpgradeData = database.GetTable<UpgradeData>("UpgradeData");

  OwnedItem sword;
  sword.data = items[0];
  sword.next = items[1];
  sword.level = 2;
  EXPECT_EQ(metaData_->GetRepairData(sword), (*metaData_->repairData)[2]);
  EXPECT_EQ(metaData_->GetRecycleData(sword), (*metaData_->recycleData)[1]);
  EXPECT_EQ(metaData_->GetUpgradeItemData(sword), (*metaData_->UpgradeData)[1]);

  sword.level = 3;
  EXPECT_EQ(metaData_->GetRepairData(sword), nullptr);
  sword.next = nullptr;
  EXPECT_EQ(metaData_->GetUpgradeItemData(sword), nullptr) << "it has reached its last level";
  OwnedItem rope;
  rope.data = items[2];
  rope.level = 2;
  EXPECT_EQ(metaData_->GetRepairData(rope), nullptr) << "nor does it take the recipe without a subcategory";
}

TEST_F(RecipeLookups, FollowTheBuilding) {
  Ship("TransformationData", R"([{"SubCategory": "Sawmill"}, {"SubCategory": "Forge"}, {"SubCategory": "Sawmill"}])");
  metaData_->TransformationData = Initialized().GetTable<TransformationData>("TransformationData");
  const auto countOf = [&](const IOwnedBuilding* building) {
    return std::ranges::distance(metaData_->GetTransformationData(building));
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
  EXPECT_EQ(metaData_->GetBuildingBySubCategory("Wall", 1), nullptr) << "before the load";
  metaData_->buildingData = Initialized().GetTable<HomebaseItemData>("BuildingData");
  HomebaseItemData* wall = (*metaData_->buildingData)[2];
  EXPECT_EQ(metaData_->GetBuildingBySubCategory("Wall", 1), wall);
  EXPECT_EQ(metaData_->GetBuildingBySubCategory("Palisade", 1), wall);
  EXPECT_EQ(metaData_->GetBuildingBySubCategory(metaData_->GetCategory("Wall"), 1), wall);
  EXPECT_EQ(metaData_->GetBuildingByCategory("Structure", 1), wall);
  EXPECT_EQ(metaData_->GetBuildingByCategory(metaData_->GetCategory("Structure"), 1), wall);
  EXPECT_EQ(metaData_->GetBuildingBySubCategory("Wall", 2), nullptr);
  EXPECT_EQ(metaData_->GetBuildingDataBySubCategory(metaData_->GetCategory("Wall")).size(), 2u);
}

}  // namespace
}  // namespace Game
