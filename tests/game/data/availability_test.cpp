/*
 * Checks what a player is offered to build, research, equip or buy. A test ships JSON rows, reads
 * them into the tables of metaData_ and calls a GetAvailable function, which takes no arguments
 * and finds tables and player facts by itself. Several sequences are walked again after profile_
 * has changed and then give a new answer, except for the armory level and the workbench, which
 * stay as they were at the call. In the printed results a plus marks what can be built.
 */
#include "game/data/available_items.h"
#include "game/data/player_facts.h"
#include "game/data/records/buildings/building_item_data.h"
#include "game/data/records/buildings/building_limit.h"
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
#include "table_fixture.h"

namespace Game {
namespace {

// A building of level 2 whose visibility and end of construction a test can set. It is under
// construction as long as the time is before End.
class Workbench : public IOwnedBuilding {
 public:
  CategoryData* SubCategory() const override { return nullptr; }
  int Level() const override { return 2; }
  bool Revealed() const override { return IsRevealed; }
  bool IsBuilding(Engine::DateTime currentTime) const override { return currentTime < End; }

  bool IsRevealed = true;
  Engine::DateTime End;
};

// The player, with facts that tests change directly. Counts and levels are kept by subcategory ID,
// and an ID that isn't listed counts as 0. The time stands still at 1 January 2026.
class Profile : public Engine::Component, public IPlayerFacts {
 public:
  int HQLevel() const override { return Headquarters; }
  int GetBuildingLevel(CategoryData* subCategory) const override {
    return BuildingLevels.ValueOr(subCategory->ID(), 0);
  }
  int GetBuildingCount(CategoryData* subCategory) const override { return Buildings.ValueOr(subCategory->ID(), 0); }
  int GetWeaponUnlockLevel(CategoryData* subCategory) const override {
    return Blueprints.ValueOr(subCategory->ID(), 0);
  }
  // The workbench is the only building it can find, and without a Bench even that is missing.
  const IOwnedBuilding* FindBuilding(CategoryData* subCategory) const override {
    return subCategory->ID() == "Workbench" ? Bench : nullptr;
  }
  Engine::DateTime GetServerTime() const override { return Engine::DateOf(2026, 1, 1); }
  bool UnlocksAllBuildings() const override { return IsTester; }

  int Headquarters = 1;
  bool IsTester = false;
  // Not owned: the test keeps the workbench, and changing it there changes what the profile
  // reports.
  const Workbench* Bench = nullptr;
  Engine::OrderedMap<std::string, int> Buildings;
  Engine::OrderedMap<std::string, int> BuildingLevels;
  Engine::OrderedMap<std::string, int> Blueprints;
};

class Availability : public TableFixture {
 protected:
  // The profile is a component of the object that holds the metadata, which is how functions
  // without arguments come to see it.
  Availability() : profile_(metaData_->Object().Add<Profile>()) {
    Ship("CategoryDefinitionData", R"([{
        "Armory": "Armory", "Punch": "Punch", "Startup": "Startup", "EnemyWeapon": "Enemy", "Tool": "Tool",
        "Consumable": "Consumable", "Workbench": "Workbench"}])");
    // The definition row says which category plays which role. The names must match those in the
    // test rows; the role EnemyWeapon, for example, is played by the category Enemy.
    metaData_->CategoryDefinitions = (*Read<CategoryDefinitionData>("CategoryDefinitionData"))[0];
  }
  // A table has to be shipped before it is read, and the result assigned to metaData_, where the
  // functions look for it.
  template <class T>
  Table<T>* Read(const std::string& table) {
    return Initialized().GetTable<T>(table);
  }
  BuildingLimits LimitsOf(const char* subCategory) {
    return metaData_->Buildings.GetBuildingLimits(metaData_->GetCategory(subCategory));
  }

  // Common and enabled, unless the row says otherwise.
  void ShipWeapons(std::initializer_list<const char*> rows) {
    Engine::Json table = Engine::Json::array();
    for (const char* row : rows) {
      table.push_back(Engine::ParseJson(R"({"Rarity": "Common", "Enabled": "True", "Category": "Weapon"})"));
      // The row replaces the defaults it names and keeps the rest, so {"Rarity": "Rare"} turns
      // Common into Rare and leaves the weapon enabled.
      table.back().update(Engine::ParseJson(row));
    }
    Ship("CharacterWeaponData", Engine::PrintJson(table));
    metaData_->Items.weaponData = Read<WeaponData>("CharacterWeaponData");
  }

  Profile& profile_;
};

TEST_F(Availability, CountsBuildingsAgainstTheirLimits) {
  Ship("BuildingLimit", R"([
      {"SubCategory": "Wall", "HQLevel": "1", "Max": "1"}, {"SubCategory": "Wall", "HQLevel": "2", "Max": "2"},
      {"SubCategory": "Wall", "HQLevel": "3", "Max": "2"},
      {"SubCategory": "Wall", "HQLevel": "4", "Max": "9", "Enabled": "False"},
      {"SubCategory": "Tent", "HQLevel": "1", "Max": "5", "Enabled": "False"}])");
  metaData_->Buildings.buildingLimitData = Read<BuildingLimit>("BuildingLimit");
  profile_.Buildings = {{"Wall", 7}};
  // The four numbers are the count, the limit at the present level, the highest limit of the
  // enabled rows, and the first level whose limit exceeds the present one, or 0 if there is none.
  const auto limits = [](int count, int forLevel, int maximum, int next) {
    return BuildingLimits{count, forLevel, maximum, next};
  };
  // At level 1 one wall is allowed and level 2 raises that to 2. The 9 of level 4 doesn't count
  // since its row is disabled. The count of 7 is reported as it is, not cut to the limit.
  EXPECT_EQ(LimitsOf("Wall"), limits(7, 1, 2, 2));
  EXPECT_EQ(LimitsOf("Tent"), limits(0, 1, 1, 0)) << "disabled rows are as good as none";
  profile_.Headquarters = 2;
  // Level 3 allows 2 as well, which is no rise, so no next level is named.
  EXPECT_EQ(LimitsOf("Wall"), limits(7, 2, 2, 0));
  profile_.Headquarters = 4;
  // The limit here is 0, and the first level with more than that is level 1, hence the 1 at the
  // end.
  EXPECT_EQ(LimitsOf("Wall"), limits(7, 0, 2, 1)) << "above the last row there is no limit";
  EXPECT_EQ(metaData_->Buildings.GetBuildingLimit(metaData_->GetCategory("Wall"), 2), 2);
  EXPECT_EQ(metaData_->Buildings.GetBuildingLimit(metaData_->GetCategory("Wall"), 4), 0);
}

TEST_F(Availability, OffersBuildingsThatStillHaveRoom) {
  Ship("BuildingData", R"([
      {"ID": "Wall_02", "SubCategory": "Wall", "Level": "2", "HQLevel": "1"},
      {"ID": "Late", "SubCategory": "Wall", "Level": "1", "HQLevel": "3"},
      {"ID": "Wall_01", "SubCategory": "Wall", "Level": "1", "HQLevel": "2"},
      {"ID": "Tent_01", "SubCategory": "Tent", "Level": "1", "HQLevel": "1"},
      {"ID": "Bed_01", "SubCategory": "Bed", "Level": "1", "HQLevel": "1"},
      {"ID": "Off", "SubCategory": "Off", "Level": "1", "Enabled": "False"},
      {"ID": "Loose", "Level": "1"}])");
  Ship("BuildingLimit", R"([{"SubCategory": "Bed", "HQLevel": "1", "Max": "1"},
                            {"SubCategory": "Bed", "HQLevel": "2", "Max": "2"}])");
  metaData_->Buildings.buildingData = Read<HomebaseItemData>("BuildingData");
  metaData_->Buildings.buildingLimitData = Read<BuildingLimit>("BuildingLimit");
  // The sequence is made once and captured; each call of offers walks it anew and sees the profile
  // of that moment.
  const auto offers = [recipes = GetAvailableRecipes()] {
    std::string offers;
    for (const BuildingItemData& item : recipes) offers += item.ID() + (item.IsBuildable() ? "+ " : " ");
    return offers;
  };
  // What can be built comes first. A subcategory is offered once, at level 1: of the two walls of
  // that level, Wall_01 wins over Late with the lower HQLevel, 2 against 3, though it comes later
  // in the table. It has no plus because the headquarters are at level 1. The disabled row and the
  // one without a subcategory are left out.
  EXPECT_EQ(offers(), "Bed_01+ Tent_01+ Wall_01 ");
  profile_.Buildings = {{"Bed", 1}};
  EXPECT_EQ(offers(), "Tent_01+ Bed_01 Wall_01 ") << "the limit of this level is reached, not yet the highest one";
  profile_.Buildings = {{"Bed", 2}, {"Tent", 1}};
  // Two beds are the highest limit of all levels, and one tent is the limit of a building without
  // limit rows, so both disappear instead of losing their plus.
  EXPECT_EQ(offers(), "Wall_01 ");
  profile_.IsTester = true;
  // A tester may build the wall in spite of the low headquarters, but buildings that have reached
  // their highest limit don't come back.
  EXPECT_EQ(offers(), "Wall_01+ ");
}

TEST_F(Availability, OffersTheNextResearchOfEachWeapon) {
  Ship("ResearchData", R"([
      {"ID": "Bow_02", "SubCategory": "Bow", "Level": "2", "HQLevel": "1", "ArmoryLevel": "2"},
      {"ID": "Bow_01", "SubCategory": "Bow", "Level": "1", "HQLevel": "1", "ArmoryLevel": "1"},
      {"ID": "Axe_01", "SubCategory": "Axe", "Level": "1", "HQLevel": "2", "ArmoryLevel": "1"},
      {"ID": "Club_01", "SubCategory": "Club", "Level": "1", "HQLevel": "1", "ArmoryLevel": "3"},
      {"ID": "Free_01", "SubCategory": "Free", "Level": "1"},
      {"ID": "Punch_01", "SubCategory": "Punch", "Level": "1", "ArmoryLevel": "1"}])");
  metaData_->Recipes.researchData = Read<ResearchData>("ResearchData");
  profile_.BuildingLevels = {{"Armory", 1}};
  const auto offers = [research = GetAvailableResearch()] {
    std::string offers;
    for (const ResearchItemData& item : research) {
      // The first sign stands for the headquarters, the second for the armory.
      offers += item.Research->ID() + (item.HasHQLevel ? "+" : "-") + (item.HasArmoryLevel ? "+ " : "- ");
    }
    return offers;
  };
  // Without blueprints the next level is 1. Bow_01 meets both demands, Club_01 lacks the armory,
  // Axe_01 the headquarters, and they are sorted in that order. Free_01, which names no armory
  // level, and Punch_01 are not offered.
  EXPECT_EQ(offers(), "Bow_01++ Club_01+- Axe_01-+ ");
  profile_.Blueprints = {{"Bow", 1}, {"Axe", 1}};
  profile_.BuildingLevels = {{"Armory", 3}};
  // The bow moves on to level 2, and the axe has no further row and drops out. Bow_02 needs armory
  // 2 and Club_01 needs 3: the profile now has 3, but the sequence still holds the 1 it began
  // with, so both show a minus.
  EXPECT_EQ(offers(), "Bow_02+- Club_01+- ") << "with the blueprints of now, but the armory of the call";
}

static std::string Print(const Sequence<WeaponItemData>& weapons) {
  std::string text;
  for (const WeaponItemData& item : weapons) text += item.ID() + (item.IsBuildable() ? "+ " : " ");
  return text;
}

TEST_F(Availability, OffersEachWeaponAtTheLevelOfItsBlueprint) {
  ShipWeapons({R"({"ID": "Bow_01", "SubCategory": "Bow", "Level": "1", "HQLevel": "2"})",
               R"({"ID": "Bow_02", "SubCategory": "Bow", "Level": "2", "HQLevel": "3"})",
               R"({"ID": "Bow_01_Rare", "SubCategory": "Bow", "Level": "1", "Rarity": "Rare"})",
               R"({"ID": "Axe_01", "SubCategory": "Axe", "Level": "1", "HQLevel": "1"})",
               R"({"ID": "Claw_01", "SubCategory": "Claw", "Level": "1", "Category": "Enemy"})",
               R"({"ID": "Fist_01", "SubCategory": "Punch", "Level": "1"})",
               R"({"ID": "Gift_01", "SubCategory": "Gift", "Level": "1", "Category": "Startup"})",
               R"({"ID": "Off_01", "SubCategory": "Off", "Level": "1", "Enabled": "False"})"});
  const auto weapons = GetAvailableWeapons();
  // Without a blueprint a weapon is offered at level 1. Bow_01 needs headquarters 2 and gets no
  // plus. The rare, enemy, punch, startup and disabled rows are left out.
  EXPECT_EQ(Print(weapons), "Axe_01+ Bow_01 ");
  profile_.Blueprints = {{"Bow", 2}, {"Axe", 2}};
  profile_.Headquarters = 3;
  // With blueprints of level 2 the bow moves to Bow_02, while the axe has no row for that level
  // and isn't offered, not even at level 1.
  EXPECT_EQ(Print(weapons), "Bow_02+ ");
}

TEST_F(Availability, OffersToolsAsTheWorkbenchAllows) {
  ShipWeapons({R"({"ID": "Rope_02", "SubCategory": "Rope", "Level": "2", "HQLevel": "2", "Category": "Tool"})",
               R"({"ID": "Rope_01", "SubCategory": "Rope", "Level": "1", "HQLevel": "1", "Category": "Tool",
                   "Enabled": "False", "Rarity": "Rare"})",
               R"({"ID": "Trap_01", "SubCategory": "Trap", "Level": "1", "HQLevel": "2", "Category": "Consumable"})",
               R"({"ID": "Trap_02", "SubCategory": "Trap", "Level": "2", "HQLevel": "1", "Category": "Consumable"})",
               R"({"ID": "Axe_01", "SubCategory": "Axe", "Level": "1"})"});
  const auto none = GetAvailableTools();
  // Tools appear at their lowest level, whatever the order of the rows: Trap_01 is chosen over
  // Trap_02 although it needs the higher HQLevel. Rope_01 is offered although it is disabled and
  // rare, unlike a weapon. Without a workbench neither can be built.
  EXPECT_EQ(Print(none), "Rope_01 Trap_01 ");
  Workbench bench;
  profile_.Bench = &bench;
  // For tools HQLevel is measured against the workbench: its level 2 is enough for Trap_01, though
  // the headquarters are at level 1.
  EXPECT_EQ(Print(GetAvailableTools()), "Rope_01+ Trap_01+ ");
  EXPECT_EQ(Print(none), "Rope_01 Trap_01 ") << "the workbench is that of the call";
  bench.IsRevealed = false;
  // A hidden workbench counts for less than its level but for more than none: the rope, which
  // needs 1, can still be made, the trap, which needs 2, can't.
  EXPECT_EQ(Print(GetAvailableTools()), "Rope_01+ Trap_01 ");
  bench.IsRevealed = true;
  // One day after the server time, so the workbench is still under construction, with the same
  // effect as being hidden.
  bench.End = Engine::DateOf(2026, 1, 2);
  EXPECT_EQ(Print(GetAvailableTools()), "Rope_01+ Trap_01 ");
}

TEST_F(Availability, OrdersTheTabsOfTheShop) {
  Ship("StoresData", R"([{"ID": "Last", "OrderID": "3"}, {"ID": "First", "OrderID": "1"}, {"ID": "Off", "OrderID": "0",
                          "Enabled": "False"}, {"ID": "Second", "OrderID": "1"}])");
  metaData_->Prices.stores = Read<StoreInfoData>("StoresData");
  const Table<StoreInfoData>& rows = *metaData_->Prices.stores;
  // Sorted by OrderID. First and Second share the 1 and keep the order of the table, and Off would
  // lead with its 0 if it weren't disabled.
  EXPECT_EQ(GetAvailableStores(), (std::vector{rows[1], rows[3], rows[0]}));
}

}  // namespace
}  // namespace Game
