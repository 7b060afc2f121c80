/*
 * Checks the lookups of weapons, gear, gachas and items by kind, level, rarity or ID. The
 * constructor ships control tables, generates one record for each level from them and puts the
 * results into the metadata, where the lookups find them. Generated IDs end in a two-digit level,
 * so Bat with levels 1 to 2 becomes Bat_01 and Bat_02. Most checks compare IDs through IDOf, which
 * turns a missing record into "none".
 */
#include "game/data/level_scaling.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/gear_data.h"
#include "game/data/records/items/gear_data_control.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/shops/gacha_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/records/weapons/weapon_data_control.h"
#include "game/data/tables/draw_tables.h"
#include "game/data/tables/item_tables.h"
#include "log_lines.h"
#include "table_fixture.h"

namespace Game {
namespace {

class ItemLookups : public TableFixture {
 protected:
  ItemLookups() {
    Ship("CategoryDefinitionData", R"([{"Weapon": "Weapon", "CharacterWeapon": "CharacterWeapon", "Tool": "Tool",
                                        "Consumable": "Consumable", "Resource": "Resource"}])");
    Ship("Scaling", R"([{"Level": 1}, {"Level": 2, "Common": 1, "Rare": 1}])");
    // Clubs are spread over two weapon categories, and Bone is the only one of level 5. The
    // resource Wood has the subcategory Club too, so a lookup that ignored the category could mix
    // them up.
    Ship("WeaponDataControl", R"([
        {"ID": "Bat", "Category": "Weapon", "SubCategory": "Club", "StartLevel": 1, "EndLevel": 2, "Rarity": "Common"},
        {"ID": "Mace", "Category": "Weapon", "SubCategory": "Club", "StartLevel": 1, "EndLevel": 1, "Rarity": "Rare"},
        {"ID": "Bone", "Category": "CharacterWeapon", "SubCategory": "Club", "ItemType": "Tool", "StartLevel": 5,
         "EndLevel": 5, "Rarity": "Common"},
        {"ID": "Trap", "Category": "Consumable", "SubCategory": "Trap", "StartLevel": 1, "EndLevel": 1,
         "Rarity": "Common"}])");
    Ship("GearDataControl", R"([
        {"ID": "Cap", "Category": "Gear", "SubCategory": "Hat", "StartLevel": 1, "EndLevel": 2, "Rarity": "Rare",
         "MaxHealthAdded": 3}])");
    Ship("ResourceData", R"([{"ID": "Wood", "Category": "Resource", "SubCategory": "Club"}])");
    Database& tables = Initialized();
    metaData_->CategoryDefinitions = tables.GetTable<CategoryDefinitionData>("CategoryDefinitionData")->FirstOrNone();
    const ScalingTable scaling = LoadScalingTable(tables, "Scaling");
    metaData_->Items.weaponData =
        GenerateWeaponData(tables, scaling, *tables.GetTable<WeaponDataControl>("WeaponDataControl"));
    metaData_->Items.gearData = GenerateGearData(tables, scaling, *tables.GetTable<GearDataControl>("GearDataControl"));
    // The result is not kept: reading the table is enough for GetItemByID to find Wood later.
    tables.GetTable<ResourceData>("ResourceData");
  }

  static std::string IDOf(const OverridableData* record) { return record ? record->ID() : "none"; }
  CategoryData* Category(const char* id) { return metaData_->GetCategory(id); }
};

TEST_F(ItemLookups, FindWeaponsInTheFirstCategoryThatHasTheirKind) {
  const auto find = [&](const char* subCategory, int level, Rarity rarity) {
    return IDOf(metaData_->Items.GetWeaponBySubCategory(subCategory, level, rarity));
  };
  // For weapons, Rarity::None accepts any rarity. Bat_01 and Mace_01 both fit here, and the first
  // is taken.
  EXPECT_EQ(find("Club", 1, Rarity::None), "Bat_01");
  EXPECT_EQ(find("Club", 1, Rarity::Rare), "Mace_01");
  // The category is settled by the subcategory alone, before level and rarity are looked at. Clubs
  // exist under Weapon, so the search stops there and does not go on to Bone under
  // CharacterWeapon.
  EXPECT_EQ(find("Club", 5, Rarity::None), "none") << "characters have one, but players have clubs too";
  EXPECT_EQ(find("Trap", 1, Rarity::Common), "Trap_01");
}

TEST_F(ItemLookups, ReportAMissingKindOfWeaponWhenAsked) {
  LogLines log;
  // The last argument turns the report off; left out, as in the loop below, a miss is logged.
  EXPECT_EQ(metaData_->Items.GetWeaponBySubCategory(Category("Spoon"), 1, Rarity::Rare, false), nullptr);
  EXPECT_TRUE(log.lines.empty());
  for (const char* subCategory : {"Spoon", "Unheard of"}) {
    // The comparison expects exactly one line, so the line of the previous round has to go first.
    log.lines.clear();
    EXPECT_EQ(metaData_->Items.GetWeaponBySubCategory(subCategory, 1, Rarity::Rare), nullptr);
    EXPECT_EQ(log.lines, std::vector{Engine::Format(
                             "Cannot find item subCategory:[{0}] level:[1] rarity:[Rare] in weaponData", subCategory)});
  }
}

TEST_F(ItemLookups, FindGearOfTheExactRarity) {
  CategoryData* hat = Category("Hat");
  EXPECT_EQ(IDOf(metaData_->Items.GetGearBySubCategory(hat, 2, Rarity::Rare)), "Cap_02");
  // Unlike the weapon lookup, this one takes Rarity::None literally, and no gear here has it.
  EXPECT_EQ(metaData_->Items.GetGearBySubCategory(hat, 2, Rarity::None), nullptr);
  EXPECT_EQ(IDOf(metaData_->Items.GetGearBySubCategory("Hat", 2, "Rare")), "Cap_02");
  EXPECT_EQ(IDOf(metaData_->Items.GetGearBySubCategory("Hat", 2, "")), "Cap_02") << "in words, none is any";
  EXPECT_EQ(metaData_->Items.GetGearBySubCategory("Hat", 2, "Epic"), nullptr);
  // A null subcategory does not filter, so both levels of Cap are counted.
  EXPECT_EQ(metaData_->Items.GetGearsBySubCategory(nullptr).size(), 2u);
  // Club is used by weapons and a resource, but not by gear.
  EXPECT_TRUE(metaData_->Items.GetGearsBySubCategory(Category("Club")).empty());
  EXPECT_EQ(std::ranges::distance(metaData_->Items.GetGearsByCategory(Category("Gear"))), 2);
  // This fixture never fills the variant dictionary, so the lookup throws instead of returning
  // null.
  EXPECT_THROW(metaData_->Items.GetGearVariant(GameplayEffects::GameplayTag("Look.Red")), std::out_of_range);
}

TEST_F(ItemLookups, FindAGachaByItsLootToo) {
  Ship("GachaData", R"([{"ID": "Old", "MetaID": "Loot", "Enabled": false}, {"ID": "Loot"}])");
  metaData_->Draws.GachaData = Initialized().GetTable<GachaData>("GachaData");
  // A row answers by its ID or its MetaID, and the order of the rows decides. Old is found through
  // its MetaID although it is disabled and a later row has the very ID.
  EXPECT_EQ(IDOf(metaData_->Draws.GetGachaData("Loot")), "Old") << "the first row that answers to it, either way";
  EXPECT_EQ(metaData_->Draws.GetGachaData("Unheard of"), nullptr);
}

TEST_F(ItemLookups, LeadFromOneLevelOfAnItemToAnother) {
  const auto convert = [&](const char* id, int level) {
    return IDOf(metaData_->Items.ConverteItemIdAtLevel(metaData_->GetItemByID(id), level));
  };
  EXPECT_EQ(convert("Bat_01", 2), "Bat_02");
  EXPECT_EQ(convert("Cap_01", 2), "Cap_02");
  EXPECT_EQ(convert("Cap_01", 9), "Cap_01") << "there is no such level";
  EXPECT_EQ(convert("Wood", 1), "Wood") << "a resource has no levels, whatever its subcategory";
  // GetItemByID finds nothing here, and the conversion passes the null on.
  EXPECT_EQ(convert("Missing", 1), "none");

  EXPECT_EQ(IDOf(metaData_->Items.GetBundleItemData("Bat", 2)), "Bat_02");
  // There is no Wood_02, so the plain ID is used.
  EXPECT_EQ(IDOf(metaData_->Items.GetBundleItemData("Wood", 2)), "Wood");
  // The string is built from the text alone, as no Big_Bat exists. An underscore inside a name is
  // not taken for a level, while an ID that already ends in one, like Bat_03, keeps it whatever
  // level is asked for.
  EXPECT_EQ(metaData_->Items.GetItemIDAndLevelString("Big_Bat", 7), "Big_Bat_07");
  EXPECT_EQ(metaData_->Items.GetItemIDAndLevelString("Bat", 12), "Bat_12");
  EXPECT_EQ(metaData_->Items.GetItemIDAndLevelString("Bat_03", 7), "Bat_03");
}

}  // namespace
}  // namespace Game
