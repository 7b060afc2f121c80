/*
 * Checks single buildings apart from the operations on them: which class a record leads to, how a
 * building is saved and loaded, what its level unlocks and which cells it takes up. Several tests
 * change a record first and build from it afterwards, since the record decides the class and the
 * shape. The footprint is computed in two ways, as a list of cells and as a test of one cell, and
 * the two have to agree.
 */
#include "game/data/records/weapons/weapon_data.h"
#include "game/profile/buildings/footprint.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/player_state_fixture.h"

namespace Game {
namespace {

using BuildingInstance = PlayerStateFixture;

TEST_F(BuildingInstance, EachInventoryTypeHasItsClassWhichTheSaveNames) {
  const std::pair<const char*, std::string> classes[] = {
      {"craft", "CraftBuildingInstance"},         {"repair", "RepairBuildingInstance"},
      {"upgradeItem", "UpgradeBuildingInstance"}, {"repairUpgradeItem", "RepairUpgradeBuildingInstance"},
      {"transform", "TransformBuildingInstance"}, {"recoverItem", "RodivBuildingInstance"},
      {"stash", "HomebaseItemInstance"}};
  for (const auto& [type, name] : classes) {
    Change(BuildingRow("Gunsmith_1"), Engine::Format(R"({{"InventoryType": "{0}"}})", type));
    // Empties the homebase so that the building at index 0 after loading is the one from this
    // round.
    Profile().Homebase.Buildings.clear();
    const bool hadQueue = Build("Gunsmith_1", {3, 4})->GetQueue() != nullptr;
    SaveAndReload();
    const HomebaseItemInstance& loaded = *Profile().Homebase.Buildings.at(0);
    EXPECT_EQ(Engine::ShortTypeName(typeid(loaded)), name);
    EXPECT_EQ(loaded.GridPosition, Engine::Vector2(3, 4));
    EXPECT_EQ(loaded.GetQueue() != nullptr, hadQueue);
    // Only the classes that repair, upgrade or transform have a queue. The combined RepairUpgrade
    // class is covered by its first word.
    EXPECT_EQ(hadQueue, name.starts_with("Repair") || name.starts_with("Upgrade") || name.starts_with("Transform"));
  }
}

TEST_F(BuildingInstance, SavedFormHasTheKeysThatOtherGamesRead) {
  const std::string ofRecord = " ID Level UpgradeNeedClientConfirmation";
  const auto well = Build("Well_1");
  well->SetTimer(TimerInstance());
  const Engine::Json saved = Saved(well);
  // Compares one string, so the order of the keys counts as well as their names. The keys of the
  // record come after those of the building.
  EXPECT_EQ(KeysOf(saved),
            "$id instanceID timer GridPosition Rotation m_revealed UserCheckedUpgrades "
            "ProductionResourcesInstance characterOnSiteVisible" +
                ofRecord);
  EXPECT_EQ(KeysOf(saved["ProductionResourcesInstance"]), "$id instanceID Resources" + ofRecord);
  EXPECT_TRUE(KeysOf(saved["ProductionResourcesInstance"]["Resources"][0]).ends_with("Timer ResourceID"));

  const Engine::Json sawpit = Saved(Build("Sawpit_1"));
  EXPECT_TRUE(KeysOf(sawpit).ends_with("characterOnSiteVisible Queue" + ofRecord));
  // The queue is saved without the name of its class.
  EXPECT_FALSE(sawpit["Queue"].contains("$type"));
}

TEST_F(BuildingInstance, OneWhoseRecordIsGoneIsLeftOutOfTheLoadedProfile) {
  Engine::Json saved = Saved(Build("Sawpit_1"));
  // No record has this ID. The loaded building still exists in memory, with a null subcategory,
  // until the next save and load drops it and leaves just the sawpit that Build() added.
  saved["ID"] = "Sawmill_9";
  Profile().Homebase.Buildings.push_back(Loaded<HomebaseItemInstance>(saved));
  EXPECT_EQ(Profile().Homebase.Buildings.back()->SubCategory(), nullptr);
  SaveAndReload();
  EXPECT_EQ(Profile().Homebase.Buildings.size(), 1u);
}

TEST_F(BuildingInstance, TellWhatALevelUnlocks) {
  const auto idsOf = [](const auto& records) {
    std::set<std::string> ids;
    for (const auto* record : records) ids.insert(record->ID());
    return ids;
  };
  const auto headquarters = Build("Headquarters_2");
  using IDs = std::set<std::string>;
  // Without a level the call uses that of the building, here 2. The answer holds what this level
  // adds, not all that is allowed so far: Furnace_1 is missing again at level 3.
  const IDs second = idsOf(headquarters->GetUpgrades(Data()).Buildings);
  EXPECT_TRUE(second.contains("Furnace_1") && second.contains("WarRoom_1"));
  for (const char* other : {"Sawpit_1", "Sawpit_2", "Caravan_1"}) EXPECT_FALSE(second.contains(other)) << other;
  const IDs third = idsOf(headquarters->GetUpgrades(Data(), 3).Buildings);
  EXPECT_TRUE(third.contains("Caravan_1") && !third.contains("Furnace_1"));
  EXPECT_TRUE(headquarters->GetUpgrades(Data(), 0).IsEmpty()) << "never the headquarters themselves";

  const IDs weapons = idsOf(Build("Workbench_2")->GetUpgrades(Data()).CraftableItems);
  EXPECT_TRUE(weapons.contains("Revolver_01") && !weapons.contains("Billhook_01"));

  const auto furnace = Build("Furnace_2")->GetUpgrades(Data());
  EXPECT_EQ(idsOf(furnace.TransformationDatas), (IDs{"Brick", "IronBar", "Powder"}));
  // IsEmpty() leaves transformations out of account, so it is true here despite the three found
  // above.
  EXPECT_TRUE(furnace.IsEmpty());
}

TEST_F(BuildingInstance, AFootprintIsMirroredAroundItsAnchor) {
  const HomebaseItemData& corner =
      Change(BuildingRow("Bench_1"), R"({"GridOccupation": "[[true,true],[true,false]]"})");
  using Cells = std::vector<Engine::Vector2>;
  // A turn flips the signs of the offsets and does not swap the axes. The cell (9, 9) lies at (-1,
  // -1) from the anchor and becomes (-1, +1) at 90, (+1, +1) at 180 and (+1, -1) at 270. An angle
  // between these steps gives no cells.
  const std::pair<int, Cells> cases[] = {{0, {{10, 10}, {10, 9}, {9, 9}}},
                                         {90, {{10, 10}, {10, 11}, {9, 11}}},
                                         {180, {{10, 10}, {10, 11}, {11, 11}}},
                                         {270, {{10, 10}, {10, 9}, {11, 9}}},
                                         {45, {}}};
  for (const auto& [rotation, expected] : cases) {
    Cells cells, covered;
    for (const auto cell : HomebaseItemInstance::GridOccupationsList(&corner, {10, 10}, rotation)) {
      cells.push_back(cell);
    }
    EXPECT_EQ(cells, expected) << rotation;
    // Asks for each cell in a square around the anchor. The scan meets the cells in another order
    // than the list, so only their set is compared.
    for (int x = 7; x < 14; ++x) {
      for (int y = 7; y < 14; ++y) {
        if (Footprint(&corner, {10, 10}, rotation).Covers({x, y})) covered.emplace_back(x, y);
      }
    }
    EXPECT_TRUE(std::ranges::is_permutation(covered, expected)) << rotation;
  }
  // A record without a shape still covers its own anchor, even at an angle that gives a shaped one
  // no cells.
  const HomebaseItemData shapeless;
  EXPECT_TRUE(Footprint(&shapeless, {1, 2}, 45).Covers({1, 2}));
}

TEST_F(BuildingInstance, OnlyOthersOfTheSameLayerAreInTheWay) {
  const auto well = Build("Well_1", {10, 10});  // two by two
  const auto isInUse = [](const char* id, Engine::Vector2 cell, int rotation, const HomebaseItemInstance* moved) {
    return IsPlaceInUse(Profile().Homebase.Buildings, BuildingRow(id), cell, rotation, moved);
  };
  // At rotation 0 the well reaches from its anchor towards smaller numbers and covers 9 to 10 on
  // both axes. The stash reaches the same way from 11 and meets it, while the bench turned by 180
  // reaches away from it.
  EXPECT_TRUE(isInUse("Stash_1", {11, 9}, 0, nullptr));
  EXPECT_FALSE(isInUse("Bench_1", {11, 9}, 180, nullptr));
  EXPECT_FALSE(isInUse("Wall_1", {10, 10}, 0, nullptr));
  // Shifted by one cell the well would overlap its old place, which does not count because it is
  // the building being moved.
  EXPECT_FALSE(isInUse("Well_1", {9, 10}, 0, well.get()));

  const auto cells = HomebaseItemInstance::GridOccupationsList(well);
  well->GridPosition = {2, 2};
  EXPECT_EQ(*cells.begin(), Engine::Vector2(2, 2)) << "the list follows the building";
}

}  // namespace
}  // namespace Game
