/*
 * Feeds small JSON rows to the building record classes and compares what their getters return.
 * Plain columns are handed as a list to EXPECT_COLUMNS, while cells with a structure of their own,
 * such as grids, amounts and categories, are compared with values built by hand. The later tests
 * cover grids that have to be refused and an identifier put together from other columns.
 */
#include "game/data/records/buildings/building_limit.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/buildings/storage_data.h"
#include "record_columns.h"

namespace Game {
namespace {

class BuildingRecords : public RecordFixture {};

TEST_F(BuildingRecords, HaveTheirColumns) {
  EXPECT_COLUMNS(HomebaseItemData, CellWidth, CellDepth, Layer, SpawnPrefab, XPGain, Health, AimingTime, Range,
                 OptimalRange, AutoTargetRange, AoeRange, EffectiveAngle, AggroMultiplierWeapon, ReloadTime,
                 BulletSpeed, MaximumAmmoQuantity, AmmoQuantity, Damage, ZoneDamage, MinDamage, AoeAttack, AttackSpeed,
                 DelayAttack, ProductionEarlyCollect, SFX_Collect, ScavengerPortrait, Special, AnimationID,
                 ContextualIcon, MenuHeaderFunctionImg, MenuHeaderFunctionColor, MenuHeaderUpgradeImg,
                 MenuHeaderUpgradeColor);
  EXPECT_COLUMNS(StorageData, MaximumCapacity, DefaultCapacity);
  EXPECT_COLUMNS(BackPackData, NumberOfSlotsInventory, NumberOfSlotsStash);
  EXPECT_COLUMNS(BuildingLimit, HQLevel, Max);

  const auto& well = Read<HomebaseItemData>(
      R"({"GridOccupation": "[[true,true],[true,false]]", "ResourceCapacity": "Water:50,Food:20",
          "InventoryCategory": "Weapon,Gear", "InventoryType": "repairUpgradeItem"})");
  // Expected categories come from the same lookup by name, so the reader has to resolve "Water" to
  // the very category that GetCategory returns.
  const auto category = [&](const char* id) { return metaData_->GetCategory(id); };
  EXPECT_EQ(well.GridOccupation().Grid, (std::vector<std::vector<bool>>{{true, true}, {true, false}}));
  EXPECT_EQ(well.ResourceCapacity(), (CategoryList{{category("Water"), 50}, {category("Food"), 20}}));
  EXPECT_EQ(well.InventoryCategory(), (ListCategory{category("Weapon"), category("Gear")}));
  EXPECT_EQ(well.InventoryType(), InventoryType::repairUpgradeItem);
}

TEST_F(BuildingRecords, RefuseAGridThatIsNone) {
  // These are an empty cell, a bare value, a list without rows, a number for a boolean, an object
  // and an unclosed list. The cell is pasted in unescaped, so one with a quote would break the
  // JSON row itself.
  for (const std::string cell : {"", "true", "[true]", "[[1]]", "{}", "[[true]"}) {
    EXPECT_THROW(Read<HomebaseItemData>(R"({"GridOccupation": ")" + cell + R"("})"), DataError) << cell;
  }
}

TEST_F(BuildingRecords, LimitsAreNamedAfterTheirBuildingAndLevel) {
  // The name is SubCategory followed by HQLevel, and a missing SubCategory adds nothing: "Wall"
  // and 3 give "Wall3".
  EXPECT_EQ(Read<BuildingLimit>(R"({"SubCategory": "Wall", "HQLevel": "3"})").ID(), "Wall3");
  EXPECT_EQ(Read<BuildingLimit>(R"({"HQLevel": "2"})").ID(), "2");
}

}  // namespace
}  // namespace Game
