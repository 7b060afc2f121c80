/*
 * Checks the records for repairing, recycling, upgrading, transforming and researching, along with
 * those for shops, prices and key-value pairs. Cells with lists, amounts and durations are read
 * from small rows and compared. Amounts name resources, so the fixture loads Wood and Stone before
 * a test begins. The last test covers records that take their identifier from another column.
 */
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/buildings/research_data.h"
#include "game/data/records/characters/level_difference_modifier_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/key_value_data.h"
#include "game/data/records/shops/gacha_data.h"
#include "game/data/records/shops/price_data.h"
#include "game/data/tables/resource_tables.h"
#include "record_columns.h"

namespace Game {
namespace {

class CraftingRecords : public RecordFixture {
 protected:
  CraftingRecords() {
    Ship("ResourceData", R"([{"ID": "Wood"}, {"ID": "Stone"}])");
    // The rows belong to the database, and the dictionary just points to them. Without these
    // entries Resource() would not find Wood and Stone, and the amounts below could not be
    // compared.
    for (ResourceData* row : *Initialized().GetTable<ResourceData>("ResourceData")) {
      metaData_->Resources.resourceDataDictionary.Add(row->ID(), row);
    }
  }
  ResourceData* Resource(const char* id) { return metaData_->Resources.GetResource(id); }
};

TEST_F(CraftingRecords, HaveTheirColumns) {
  EXPECT_COLUMNS(RepairData, Level, BuildingLevel);
  EXPECT_COLUMNS(RecycleData, Level);
  EXPECT_COLUMNS(UpgradeData, Level, BuildingLevel);
  EXPECT_COLUMNS(TransformationData, BuildingLevel);
  EXPECT_COLUMNS(ResearchData, ArmoryLevel, XPGain, HQLevel);
  EXPECT_COLUMNS(GachaData, Title, Message, MetaID, TableID);
  EXPECT_COLUMNS(GachaItemLevelData, PlayerLevel, MinLevel, MaxLevel);
  EXPECT_COLUMNS(LevelDifferenceModifierData, LevelDifference, ResistChance);

  // The three recipe columns run in parallel: Wood needs 1 to 10 pieces and Stone 2 to 20. The
  // names stay plain texts here and are not resolved to resources.
  const auto& repair = Read<RepairData>(
      R"({"RecipeResources": "Wood,Stone", "RecipeQuantityMin": "1,2", "RecipeQuantityMax": "10,20",
          "RepairTimeMin": "5s", "RepairTimeMax": "1h"})");
  EXPECT_EQ(repair.RecipeResources(), (std::vector<std::string>{"Wood", "Stone"}));
  EXPECT_EQ(repair.RecipeQuantityMin(), (std::vector{1, 2}));
  EXPECT_EQ(repair.RecipeQuantityMax(), (std::vector{10, 20}));
  EXPECT_EQ(repair.RepairTimeMin(), TimerDuration(5));
  EXPECT_EQ(repair.RepairTimeMax(), TimerDuration(3600));
  // A cell with a single piece still gives a list, of one element.
  const auto& recycle = Read<RecycleData>(R"({"OutputResources": "Wood", "OutputQtyMin": "1", "OutputQtyMax": "3"})");
  EXPECT_EQ(recycle.OutputResources(), std::vector<std::string>{"Wood"});
  EXPECT_EQ(recycle.OutputQtyMin(), std::vector{1});
  EXPECT_EQ(recycle.OutputQtyMax(), std::vector{3});
  const auto& transformation =
      Read<TransformationData>(R"({"Recipe": "Wood:3", "Output": "Stone:1", "TransformationTime": "1m"})");
  EXPECT_EQ(transformation.Recipe().Quantity(Resource("Wood")), 3);
  EXPECT_EQ(transformation.Output().Quantity(Resource("Stone")), 1);
  EXPECT_EQ(transformation.TransformationTime(), TimerDuration(60));
  // RecipeResources has another form here than in RepairData: names and amounts share one cell, as
  // in "Stone:4".
  const auto& upgrade = Read<UpgradeData>(R"({"RecipeResources": "Stone:4", "UpgradeTime": "2m"})");
  EXPECT_EQ(upgrade.RecipeResources().Quantity(Resource("Stone")), 4);
  EXPECT_EQ(upgrade.UpgradeTime(), TimerDuration(120));
}

TEST_F(CraftingRecords, NameThemselvesWhereTheyHaveNoIdentifier) {
  // ResourceCost falls back to Gems and the key-value records to Key. An ID of their own goes
  // before it, so "Own" wins over "Speed". ResourceListData has no such fallback and stays without
  // a name.
  EXPECT_EQ(Read<ResourceCost>(R"({"Gems": "12", "Quantity": "500"})").ID(), "12");
  EXPECT_EQ(Read<KeyValueFloatPairData>(R"({"Key": "Speed", "Value": "1.5"})").ID(), "Speed");
  EXPECT_EQ(Read<KeyValueIntPairData>(R"({"ID": "Own", "Key": "Speed"})").ID(), "Own");
  EXPECT_EQ(Read<ResourceListData>(R"({"Quantity": "2"})").ID(), "");
}

}  // namespace
}  // namespace Game
